/*
 * Turns the pop-up's buttons and its closing into the one provider that the awaiting caller
 * receives.
 */
#include "social/log_in/social_log_in_pop_up.h"

#include "shell/widgets/candy_button.h"

namespace quarrytide {

Task<std::optional<LogInProvider>> SocialLogInPopUp::createPopUp(Ref<GameScene> parent)
{
    return ask<SocialLogInPopUp>(parent);
}

void SocialLogInPopUp::start()
{
    // Any stands for "no choice" here, so callers can tell a skip from a real provider.
    const auto skip = [this] { answer(LogInProvider::Any); };
    signalOnClose.AddListener(this, skip);
    logInButton->signalOnClick.AddListener(this, [this] { answer(LogInProvider::Facebook); });
    if (skipButton) skipButton->signalOnClick.AddListener(this, skip);
    if (okButton) okButton->signalOnClick.AddListener(this, &PopUp::hideInitiated);
}

}
