#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;

// Explains the rules of the tournament.
class TournamentInfo : public PopUp {
public:
    static constexpr auto SCENE = "TournamentInfo";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Fill<TournamentInfo> callback = {});

    Ref<CandyButton> accept; // Set by the layout.

    void init();
};

}
