#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class GGButton;

// Explains the daily objectives.
class DailyObjectivesInfoPopUp final : public PopUp {
public:
    static constexpr auto SCENE = "DailyObjectivesInfoPopUp";
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent); // It does nothing while one is open or opening.

    Ref<GGButton> closeButton; // Set by the layout.

private:
    void init();
};

}
