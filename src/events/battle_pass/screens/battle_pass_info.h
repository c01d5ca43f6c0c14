#pragma once

#include "events/battle_pass/battle_pass_types.h"
#include "shell/scenes/pop_up.h"

#include <string>

namespace quarrytide {

class CandyButton;
class StateLayout;

// Explains how a kind of battle pass is played.
class BattlePassInfo : public PopUp {
public:
    static constexpr auto SCENE = "BattlePassInfo";
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent, std::string sceneName, BattlePassType type);

    // Set by the layout.
    Ref<StateLayout> bpType;
    Ref<CandyButton> accept;
};

}
