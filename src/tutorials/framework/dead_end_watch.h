#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class TutorialBase;

// The net below all tutorials, for faults that nobody has found yet. While a tutorial restricts the player, it has to
// point at something that a press would reach. When it hasn't for ten seconds of play, the watch logs an error and lets
// it give up. A player may take as long as he likes, and nothing counts while something else covers the scene.
class DeadEndWatch {
public:
    static Task<> watch(Own<TutorialBase> tutorial); // Ends with the tutorial.

private:
    static bool isPlayerHeld(TutorialBase& tutorial);
    static bool isSceneCovered();
    static bool hasWayOn(TutorialBase& tutorial);
};

}
