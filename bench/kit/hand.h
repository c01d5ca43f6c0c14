#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"
#include "kit/frame_times.h"

namespace quarrytide {

class PopUp;
class SceneObject;

// A player's hand on the real mouse of a PlayedGame.
class Hand {
public:
    static Times press(Vector2 position);
    static void moveTo(Vector2 position, int frames);
    static void letGo(); // The next frame sees it.

    static bool reaches(const Ref<SceneObject>& button);
    static Times tap(const Ref<SceneObject>& button);

    static Ref<PopUp> topmostPopUp();
    static bool isViewFree(); // No pop-up, dialog or lesson covers the island.
    // Closes pop-ups and skips dialogs and lessons until none has come for so many frames.
    static void clearTheView(int quietFrames = 30);
};

}
