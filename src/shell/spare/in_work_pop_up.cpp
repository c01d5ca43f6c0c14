/*
 * Lays out and opens a message about something unfinished, spoken by the builder. The design
 * supplies the texts and pictures, and MessagePopUp does the asking.
 */
#include "shell/spare/in_work_pop_up.h"

#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void InWorkPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Builder,
        .picture = Icons::of(Icon::Timer),
        .title = _("In process"),
        .message = _("This is still being worked on. Please look in again a little later."),
        .continueButton = _("OK"),
    };
    design.layOut(root);
}

MessagePopUp::Reply InWorkPopUp::create(Ref<GameScene> parent, CallbackVoid onClose, PopUp::Fill<MessagePopUp> fill)
{
    // One callback serves both the closing and the button.
    return MessagePopUp::ask(parent, SCENE, {.onClose = onClose, .onButtonClick = onClose}, std::move(fill));
}

}
