/*
 * Lays out and opens the message that thanks for a purchase, with the mayor as speaker and a gift
 * as picture. Only the content is chosen here, and MessagePopUp does the asking.
 */
#include "shell/spare/transaction_processing_pop_up.h"

#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void TransactionProcessingPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Mayor,
        .picture = Icons::of(Icon::Gift),
        .title = _("Purchase success!"),
        .message = _("Thank you! Your purchase is on its way to the island."),
        .continueButton = _("OK"),
    };
    design.layOut(root);
}

MessagePopUp::Reply TransactionProcessingPopUp::create(
    Ref<GameScene> parent, CallbackVoid onClose, PopUp::Fill<MessagePopUp> fill)
{
    // The same callback is given for the closing and for the button.
    return MessagePopUp::ask(parent, SCENE, {.onClose = onClose, .onButtonClick = onClose}, std::move(fill));
}

}
