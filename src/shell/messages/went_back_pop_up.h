#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Says that the player's newest state was lost, and that the game goes on from an older one.
struct WentBackPopUp {
    static constexpr auto SCENE = "WentBackPopUp";
    static void layOut(Ref<SceneObject> root);

    static MessagePopUp::Reply create(Ref<GameScene> parent);
};

}
