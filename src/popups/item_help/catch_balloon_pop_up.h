#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class GGButton;

// Sends the player after the flying bonuses, when nothing on the board leads to a missing item.
class CatchBalloonPopUp : public PopUp {
public:
    static constexpr auto SCENE = "CatchBalloonPopUp";
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent);

    // Set by the layout.
    Ref<CandyLabel> infoLabel;
    Ref<GGButton> okButton;

private:
    void init();
};

}
