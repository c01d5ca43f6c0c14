#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class GGButton;

// Explains what inhabitants are for.
class PopulationPopUp : public PopUp {
public:
    static constexpr auto SCENE = "PopulationSystemPopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(Ref<GameScene> parent, Fill<PopulationPopUp> callback = {});

    Ref<GGButton> acceptButton; // Set by the layout.

    void init();
};

struct PopulationRoute {
    static void startRoute(CallbackVoid callback); // The callback runs once, when the pop-up has gone.
};

}
