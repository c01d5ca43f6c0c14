#pragma once

#include "shell/scenes/answering_pop_up.h"
#include "social/log_in/log_in_provider.h"

namespace quarrytide {

class CandyButton;

// Offers the social log-in. It answers with the chosen provider, or with Any when the player skips or closes it.
class SocialLogInPopUp : public AnsweringPopUp<LogInProvider> {
public:
    static constexpr auto SCENE = "SocialLogIn";
    static void layOut(Ref<SceneObject> root);
    static Task<std::optional<LogInProvider>> createPopUp(Ref<GameScene> parent);

    // Set by the layout; only the log-in button must be there.
    Ref<CandyButton> logInButton, skipButton, okButton;

    void start() override;
};

}
