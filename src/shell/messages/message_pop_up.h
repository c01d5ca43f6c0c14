#pragma once

#include "shell/scenes/answering_pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;

// The button that ended a message; Close is the cross, or a tap beside the pop-up.
enum class MessageAnswer { Close, Continue, Yes, No };

// Most simple dialogs: a title, up to two texts and up to three buttons. Each dialog is a design of its own, a pop-up
// scene that holds the parts it needs.
class MessagePopUp : public AnsweringPopUp<MessageAnswer> {
public:
    // What isn't set stays as the design has it.
    struct Params {
        std::optional<std::string> title, message, secondaryMessage;
        std::optional<std::string> buttonTitle; // The caption of the continue button.
        std::function<void()> onClose, onButtonClick, onYes, onNo;
    };
    // The player's answer, to be awaited. Whoever has passed callbacks may drop it.
    struct Reply : Task<std::optional<MessageAnswer>> { };
    static Reply ask(Ref<GameScene> parent, const std::string& design, Params params, Fill<MessagePopUp> fill = {});
    static void createPopUp(
        Ref<GameScene> parent, const std::string& design, Params params, Fill<MessagePopUp> fill = {});

    // Set by the design; each may be missing.
    Ref<CandyButton> continueButton, yesButton, noButton;
    Ref<CandyLabel> label, secondaryLabel;

    void Init(Params params);
    void start() override;

private:
    void choose(MessageAnswer choice, const std::function<void()>& callback);

    Params _params;
};

}
