#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
class StateLayout;

enum class RvOperationPopUpStyles { OnlyCrystalsButton = 0, CrystalsAndAd = 1 };

// Lets the player pay for something with crystals or with a video. What the buttons do is the business of its route.
class RvOperationPopUp : public PopUp {
public:
    struct Params {
        RvOperationPopUpStyles style = RvOperationPopUpStyles::OnlyCrystalsButton;
        std::string popUpTitle, infoText; // Both are translated already.
    };

    static constexpr auto SCENE = "RvOperationPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<RvOperationPopUp> callback);

    // Set by the layout.
    Ref<CandyButton> crystalsButton, adButton;
    Ref<CandyLabel> infoField;
    Ref<StateLayout> layout;

    SignalVoid onCrystalClick, onAdClick;

    void init(const Params& params);
};

}
