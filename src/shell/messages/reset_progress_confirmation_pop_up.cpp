/*
 * Asks before the account is deleted, in the grave tone that makes "Delete" red and "Keep it"
 * green. It deletes nothing itself: that is up to onYes or to whoever awaits the reply.
 */
#include "shell/messages/reset_progress_confirmation_pop_up.h"

#include "shell/messages/message_pop_up_layout.h"
#include "world/art/island/postcards.h"

namespace quarrytide {

void ResetProgressConfirmationPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Mayor,
        .tone = MessageTone::Grave,
        .picture = Postcards::town(),
        .title = _("Delete Account"),
        .message = _("The tide will take your island with all that you have built, for ever. Do you want that?"),
        .yesButton = _("Delete"),
        .noButton = _("Keep it"),
    };
    design.layOut(root);
}

MessagePopUp::Reply ResetProgressConfirmationPopUp::create(Ref<GameScene> parent, CallbackVoid onYes, CallbackVoid onNo)
{
    // Only "Delete" runs onYes. Code that awaits the reply should test for Yes, since the cross
    // gives Close and not No.
    return MessagePopUp::ask(parent, SCENE, {.onClose = onNo, .onYes = std::move(onYes), .onNo = onNo});
}

}
