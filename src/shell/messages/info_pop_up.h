#pragma once

#include "shell/scenes/pop_up.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

// What the settings say about the game.
class InfoPopUp : public PopUp {
public:
    static constexpr auto SCENE = "InfoPopUp";
    static void layOut(Ref<SceneObject> root);
    static void createPopUp(Ref<GameScene> parent, std::function<void(Ref<InfoPopUp>)> callback = {});

    // Set by the layout.
    Ref<CandyLabel> labelRightReserved, labelGameVersion, labelPlayerID, _labelSubscriptionInfo;
    Ref<CandyButton> privacyPolicyButton, termsOfUseButton;

    void init();
};

}
