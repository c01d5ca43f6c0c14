/*
 * Builds the dialog for a lost connection and opens it in two ways. Both use the same layout, and
 * differ in the caption of the button and in what a click on it runs.
 */
#include "shell/messages/no_internet_pop_up.h"

#include "data/translations/translation.h"
#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/message_art.h"

namespace quarrytide {

void NoInternetPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Mayor,
        .tone = MessageTone::Worried,
        .picture = MessageArt::lighthouse(),
        .title = _("Error"),
        .message = _("No word from the mainland. Check your connection to the internet and try again."),
        .continueButton = _("OK"),
    };
    design.layOut(root);
}

MessagePopUp::Reply NoInternetPopUp::createWithRetry(
    Ref<GameScene> parent, CallbackVoid onRetry, CallbackVoid onClose, PopUp::Fill<MessagePopUp> fill)
{
    // The caption replaces the "OK" of the design. A click runs onRetry and not onClose, which is
    // kept for closing without a retry.
    return MessagePopUp::ask(parent, SCENE,
        {.buttonTitle = Translation::_("Retry"), .onClose = std::move(onClose), .onButtonClick = std::move(onRetry)},
        std::move(fill));
}

MessagePopUp::Reply NoInternetPopUp::createWithCancel(
    Ref<GameScene> parent, CallbackVoid onClose, PopUp::Fill<MessagePopUp> fill)
{
    // The callback is copied because both ways out need it. It still runs just once, as choose()
    // ignores what comes after the first choice.
    return MessagePopUp::ask(parent, SCENE, {.onClose = onClose, .onButtonClick = onClose}, std::move(fill));
}

}
