/*
 * Asks the stop question in two ways: confirm() waits and counts all but a yes as false, while
 * startRoute() returns at once and answers through its callbacks.
 */
#include "popups/complete_now/stop_pop_up_route.h"

#include "popups/complete_now/stop_pop_up.h"

namespace quarrytide {

Task<bool> StopPopUpRoute::confirm(Ref<GameScene> scene)
{
    co_return co_await StopPopUp::createPopUp(scene) == MessageAnswer::Yes;
}

void StopPopUpRoute::startRoute(Ref<GameScene> scene, std::function<void()> yesAction, std::function<void()> callback)
{
    StopPopUp::createPopUp(scene, std::move(yesAction), std::move(callback));
}

}
