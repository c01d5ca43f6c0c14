#include "economy/lottery/energy_lottery_pop_up_route.h"

#include "economy/lottery/energy_lottery_pop_up.h"

namespace quarrytide {

EnergyLotteryPopUpRoute::EnergyLotteryPopUpRoute(Ref<GameScene> scene, CallbackSuccess resultCallback)
    : scene(scene)
    , resultCallback(std::move(resultCallback))
{
}

void EnergyLotteryPopUpRoute::startRoute(
    Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, CallbackSuccess resultCallback)
{
    forget(make<EnergyLotteryPopUpRoute>(scene, std::move(resultCallback))->showLotteryPopUp(gameRunner));
}

Task<> EnergyLotteryPopUpRoute::showLotteryPopUp(Ref<MergeGameRunner> gameRunner)
{
    co_await EnergyLotteryPopUp::createPopUp(
        scene, gameRunner, [self = ownOf(*this)](bool result) { self->report(result); });
    report(false);
}

void EnergyLotteryPopUpRoute::report(bool result)
{
    if (const auto callback = std::exchange(resultCallback, nullptr)) callback(result);
}

}
