/*
 * Runs the simple dialogs. ask() opens a design, Init() writes the texts that the caller has set
 * over those of the design, and start() connects whichever buttons the design has. Every way out
 * then goes through choose(), which reads the callback from the stored params.
 */
#include "shell/messages/message_pop_up.h"

#include "shell/widgets/candy_button.h"

namespace quarrytide {

MessagePopUp::Reply MessagePopUp::ask(
    Ref<GameScene> parent, const std::string& design, Params params, Fill<MessagePopUp> fill)
{
    const auto init = [params = std::move(params), fill = std::move(fill)](Ref<MessagePopUp> popUp) {
        popUp->Init(params);
        // The caller's fill comes after Init(), so what it changes isn't overwritten.
        if (fill) fill(popUp);
    };
    return {AnsweringPopUp::ask<MessagePopUp>(parent, init, design)};
}

void MessagePopUp::createPopUp(Ref<GameScene> parent, const std::string& design, Params params, Fill<MessagePopUp> fill)
{
    // The reply is dropped here, so the caller learns the outcome from the callbacks in its
    // params.
    ask(parent, design, std::move(params), std::move(fill));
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
    using enum MessageAnswer;
    signalOnClose.AddListener(this, [this] { choose(Close, _params.onClose); });
    if (continueButton)
        continueButton->signalOnClick.AddListener(this, [this] { choose(Continue, _params.onButtonClick); });
    if (yesButton) yesButton->signalOnClick.AddListener(this, [this] { choose(Yes, _params.onYes); });
    if (noButton) noButton->signalOnClick.AddListener(this, [this] { choose(No, _params.onNo); });
}

void MessagePopUp::choose(MessageAnswer choice, const std::function<void()>& callback)
{
    // Once hiding has begun, a further click or the close signal must neither run a second
    // callback nor answer again.
    if (hideStarted()) return;
    if (callback) callback();
    answer(choice);
}

}
