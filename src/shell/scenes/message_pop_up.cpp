/*
 * Opens a design by its name, fills it with texts and callbacks, and closes it with the first
 * answer. Init() stores the parameters before the pop-up starts, and start() then wires the
 * signals to them. Each button and the close request go through answer(), which runs the matching
 * callback and then hide().
 */
#include "shell/scenes/message_pop_up.h"

#include "data/translations/translation.h"

namespace quarrytide {

void MessagePopUp::createPopUp(
    Ref<GameScene> parent, const std::string& design, Params params, std::function<void(Ref<MessagePopUp>)> callback)
{
    openPopUp<MessagePopUp>(
        parent, design, [params = std::move(params), callback = std::move(callback)](Ref<MessagePopUp> popUp) {
            // Init() comes first, so whatever the callback changes on the pop-up wins over the
            // parameters.
            popUp->Init(params);
            if (callback) callback(popUp);
        });
}

void MessagePopUp::Init(Params params)
{
    _params = std::move(params);
    if (_params.title) setTitle(*_params.title);
    if (_params.message && label) label->setText(*_params.message);
    if (_params.secondaryMessage && secondaryLabel) secondaryLabel->setText(*_params.secondaryMessage);
    if (_params.buttonTitle && continueButton) continueButton->setButtonText(*_params.buttonTitle);
}

void MessagePopUp::start()
{
    // hideInitiated() raises this signal and then calls hide() itself; as answer() has closed the
    // pop-up by then, that second call does nothing.
    signalOnClose.AddListener(this, [this] { answer(_params.onClose); });
    // The pointer to member picks the callback out of _params at the click, not at the wiring, so
    // a later Init() still takes effect.
    const auto wire = [this](const Ref<CandyButton>& button, std::function<void()> Params::* callback) {
        if (button) button->signalOnClick.AddListener(this, [this, callback] { answer(_params.*callback); });
    };
    wire(continueButton, &Params::onButtonClick);
    wire(yesButton, &Params::onYes);
    wire(noButton, &Params::onNo);
}

void MessagePopUp::answer(const std::function<void()>& callback)
{
    // Once hide() has begun, further clicks are dropped, such as one on No while the pop-up leaves
    // after a Yes.
    if (hideStarted()) return;
    if (callback) callback();
    hide();
}

// ---- The dialogs --------------------------------------------------------------------------------------------------

void NotificationPopUp::create(Ref<GameScene> parent, std::function<void()> onYes, std::function<void()> onNo)
{
    // Closing the pop-up by its frame counts as a No.
    MessagePopUp::createPopUp(parent, "NotificationPopUp",
        {.title = Translation::_("Notifications"), .onClose = onNo, .onYes = onYes, .onNo = onNo});
}

void InWorkPopUp::create(
    Ref<GameScene> parent, std::function<void()> onClose, std::function<void(Ref<MessagePopUp>)> callback)
{
    MessagePopUp::createPopUp(parent, "InWorkPopUp",
        {.title = Translation::_("In process"), .onClose = onClose, .onButtonClick = onClose}, std::move(callback));
}

void TransactionProcessingPopUp::create(
    Ref<GameScene> parent, std::function<void()> onClose, std::function<void(Ref<MessagePopUp>)> callback)
{
    MessagePopUp::createPopUp(parent, "TransactionProcessingPopUp",
        {.title = Translation::_("Purchase success!"), .onClose = onClose, .onButtonClick = onClose},
        std::move(callback));
}

}
