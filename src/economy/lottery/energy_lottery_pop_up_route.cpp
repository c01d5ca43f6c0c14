/*
 * Opens the lottery pop-up as a route and hands its result to the caller.
 */
#include "economy/lottery/energy_lottery_pop_up_route.h"

#include "runtime/routes/call_after.h"

namespace quarrytide {

void EnergyLotteryPopUpRoute::startRoute(
    Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, CallbackSuccess resultCallback)
{
    const auto route = make<EnergyLotteryPopUpRoute>();
    forget(callAfter(route->showLotteryPopUp(gameRunner, scene), std::move(resultCallback)));
}

Task<bool> EnergyLotteryPopUpRoute::showLotteryPopUp(Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene)
{
    // The pop-up calls this only after a paid prize, and then with true.
    return openPopUp(scene, gameRunner, [this](bool hasWon) { answer(hasWon); });
}

}
