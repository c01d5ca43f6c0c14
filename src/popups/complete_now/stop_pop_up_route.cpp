#include "popups/complete_now/stop_pop_up_route.h"

#include "popups/complete_now/stop_pop_up.h"
#include "shell/messages/message_pop_up.h"

namespace quarrytide {

Task<bool> StopPopUpRoute::confirm(Ref<GameScene> scene)
{
    co_return co_await MessagePopUp::ask(scene, StopPopUp::SCENE, {}) == MessageAnswer::Yes;
}

void StopPopUpRoute::startRoute(Ref<GameScene> scene, std::function<void()> yesAction, std::function<void()> callback)
{
    MessagePopUp::createPopUp(scene, StopPopUp::SCENE, {.onClose = std::move(callback), .onYes = std::move(yesAction)});
}

}
