/*
 * Asks for leave to send notifications. No tone is set, so it is Friendly, with a green yes and a
 * blue no.
 */
#include "shell/messages/notification_pop_up.h"

#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/message_art.h"

namespace quarrytide {

void NotificationPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Farmer,
        .picture = MessageArt::bell(),
        .title = _("Notifications"),
        .message = _("Shall we call you when your workers are free and your harvest is ripe?"),
        .yesButton = _("Yes"),
        .noButton = _("Later"),
    };
    design.layOut(root);
}

MessagePopUp::Reply NotificationPopUp::create(Ref<GameScene> parent, CallbackVoid onYes, CallbackVoid onNo)
{
    // The cross and "Later" share a copy of onNo. The reply still tells them apart, as Close and
    // No.
    return MessagePopUp::ask(parent, SCENE, {.onClose = onNo, .onYes = std::move(onYes), .onNo = onNo});
}

}
