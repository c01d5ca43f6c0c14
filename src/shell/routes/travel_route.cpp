/*
 * Shows the travel pop-up and reports how it ended through a single callback. The close signal,
 * the end of showPopUp() and outside callers all go through onEnd(), where the first report wins.
 */
#include "shell/routes/travel_route.h"

#include "board/game/merge_game_runner.h"
#include "popups/travel/travel_pop_up.h"

namespace quarrytide {

TravelRoute::TravelRoute(Ref<MergeGameRunner> gameRunner, CallbackSuccess onRouteEnd)
    : gameRunner(gameRunner)
    , onRouteEnd(std::move(onRouteEnd))
{
}

Own<TravelRoute> TravelRoute::startRoute(Ref<MergeGameRunner> gameRunner, CallbackSuccess onRouteEnd, bool canBeClosed)
{
    const auto route = make<TravelRoute>(gameRunner, std::move(onRouteEnd));
    forget(route->showPopUp(canBeClosed));
    return route;
}

Task<> TravelRoute::startRouteAsync(Ref<MergeGameRunner> gameRunner, CallbackSuccess onRouteEnd)
{
    const Completion<> ended;
    // The callback runs before the task ends, so code that awaits the task finds the callback's
    // work done.
    const auto report = [onRouteEnd, ended](bool success) {
        if (onRouteEnd) onRouteEnd(success);
        ended.set();
    };
    startRoute(gameRunner, report, true);
    return ended.task();
}

Task<> TravelRoute::showPopUp(bool canBeClosed)
{
    co_await TravelPopUp::createPopUp(this, GameScene::activeScene(), canBeClosed, [this](Ref<TravelPopUp> popUp) {
        connectedPopUp = popUp;
        popUp->signalOnClose.AddListener(this, [this] { onEnd(false); });
        onInitialized.set();
    });
    // Releases whoever waits for onInitialized when the pop-up never came to exist.
    onInitialized.set();
    onEnd(false);
}

void TravelRoute::onEnd(bool success)
{
    // Emptied before the call, so a later report, such as the onEnd(false) that follows a success,
    // does nothing.
    if (const auto callback = std::exchange(onRouteEnd, nullptr)) callback(success);
}

}
