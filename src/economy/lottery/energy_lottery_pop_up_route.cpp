#include "economy/lottery/energy_lottery_pop_up_route.h"

#include "runtime/routes/call_after.h"

namespace quarrytide {

EnergyLotteryPopUpRoute::EnergyLotteryPopUpRoute(Ref<MergeGameRunner> gameRunner)
    : gameRunner(gameRunner)
{
}

void EnergyLotteryPopUpRoute::startRoute(
    Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, CallbackSuccess resultCallback)
{
    forget(callAfter(make<EnergyLotteryPopUpRoute>(gameRunner)->openPopUp(scene), std::move(resultCallback)));
}

void EnergyLotteryPopUpRoute::fillPopUp()
{
    popUp->init(gameRunner, [this](bool hasWon) { answer(hasWon); });
}

}
