/*
 * Builds a worried message with a Stay and a Leave button, and opens it through MessagePopUp::ask
 * with the caller's title, message and callbacks.
 */
#include "popups/offers/sure_offer_pop_up.h"

#include "shell/layouts/hero_message.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void SureOfferPopUp::layOut(Ref<SceneObject> root)
{
    HeroMessage message(root, _("Last Chance"), HeroType::Mayor, MessageTone::Worried);
    message.popUp->noButton = message.buttons.column(0, 2).button(_("Stay"));
    message.popUp->yesButton = message.buttons.column(1, 2).button(_("Leave"), {.color = Palette::red});
    message.show(Icons::of(Icon::Gift));
    message.say(_("Are you sure? If you leave now, you will miss this offer."));
}

MessagePopUp::Reply SureOfferPopUp::create(
    Ref<GameScene> scene, CallbackVoid onYes, CallbackVoid onNo, std::string title, std::optional<std::string> message)
{
    // onNo fills two fields, so it is copied while the other arguments are moved. Moving it into
    // onClose would leave nothing dependable for the no button.
    return MessagePopUp::ask(scene, SCENE,
        {.title = std::move(title),
            .message = std::move(message),
            .onClose = onNo,
            .onYes = std::move(onYes),
            .onNo = onNo});
}

}
