#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Asks the player to like the game's page on the social network. The device remembers that it did, and the answer.
struct LikeGamePopUp {
    static constexpr auto SCENE = "LikeGamePopUp";
    static void layOut(Ref<SceneObject> root);

    static MessagePopUp::Reply create(Ref<GameScene> parent); // Continue means that the player likes the game.

    static void markShown();
    static bool isShown();
    static void markLiked();
    static bool isLiked();
};

}
