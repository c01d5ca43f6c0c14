#pragma once

#include "shell/scenes/pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

// The terms, with links to both texts. Rejecting them only asks the player to think again; accepting closes the pop-up,
// and nothing else does.
class TermsOfServicePopUp : public PopUp {
public:
    enum class Mode { Terms = 0, Reconsider = 1 };

    static constexpr auto SCENE = "TermsOfServicePopUp";
    static void layOut(Ref<SceneObject> root);
    // True when the player has accepted and the pop-up has closed.
    static Task<bool> createPopUp(Ref<GameScene> parent, Fill<TermsOfServicePopUp> callback = {});

    // Set by the layout.
    Ref<CandyButton> buttonAccept, buttonReject, buttonReconsider;
    Ref<GGButton> linkTermsOfService, linkPrivacyPolicy;
    Ref<CandyLabel> labelTermsOfService, labelPrivacyPolicy;
    Ref<StateLayout> stateLayout;

    void init();
    bool tryToClose() override { return accepted; }

private:
    static std::string createLink(const std::string& text) { return "[u]" + text + "[/u]"; }
    bool accepted = false;
};

}
