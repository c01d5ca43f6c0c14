#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Asks for a rating in the store. The device remembers when it last did, and whether the player went there.
struct RateGamePopUp {
    static constexpr auto SCENE = "RateGamePopUp";
    static void layOut(Ref<SceneObject> root);

    static MessagePopUp::Reply create(Ref<GameScene> parent); // Continue means that the player wants to rate.

    static void markShown();
    static int getLastShownLaunch(); // 0 when it was never shown.
    static void markRated();
    static bool isRated();
};

}
