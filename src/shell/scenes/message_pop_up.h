#pragma once

#include "shell/scenes/pop_up.h"
#include "shell/widgets/candy_button.h"

#include <optional>

namespace quarrytide {

// Most simple dialogs: a title, up to two texts and up to three buttons. Each dialog is a design of its own, a pop-up
// scene that holds the parts it needs.
class MessagePopUp : public PopUp {
public:
    // What isn't set stays as the design has it.
    struct Params {
        std::optional<std::string> title, message, secondaryMessage;
        std::optional<std::string> buttonTitle; // of the continue button
        std::function<void()> onClose, onButtonClick, onYes, onNo;
    };
    static void createPopUp(Ref<GameScene> parent, const std::string& design, Params params,
        std::function<void(Ref<MessagePopUp>)> callback = {});

    // Set by the design; each may be missing.
    Ref<CandyButton> continueButton, yesButton, noButton;
    Ref<CandyLabel> label, secondaryLabel;

    void Init(Params params);
    void start() override;

private:
    void answer(const std::function<void()>& callback); // the first one closes the pop-up

    Params _params;
};

struct NotificationPopUp {
    static void create(Ref<GameScene> parent, std::function<void()> onYes, std::function<void()> onNo);
};

struct InWorkPopUp {
    static void create(
        Ref<GameScene> parent, std::function<void()> onClose, std::function<void(Ref<MessagePopUp>)> callback = {});
};

struct TransactionProcessingPopUp {
    static void create(
        Ref<GameScene> parent, std::function<void()> onClose, std::function<void(Ref<MessagePopUp>)> callback = {});
};

}
