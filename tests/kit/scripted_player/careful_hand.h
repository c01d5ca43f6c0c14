#pragma once

#include "board/model/merge_point.h"
#include "engine/core/object.h"

#include <functional>
#include <optional>

namespace quarrytide {

class BoardTest;
class SceneObject;

// The scripted player's hand on the mouse. Unlike a test's own gestures, each of these looks first whether it can reach
// its aim, and answers false without pressing when it can't.
class CarefulHand {
public:
    explicit CarefulHand(BoardTest& game)
        : game(game)
    {
    }

    int gestures = 0; // The taps and drags so far.
    std::function<bool()> skipsPause; // Asked before each pause. It may be none.

    bool tap(MergePoint point);
    bool drag(MergePoint from, MergePoint to);
    bool dragOnto(const Ref<SceneObject>& tool, MergePoint to); // From the HUD onto the board.
    bool tapOnBoard(const Ref<SceneObject>& object); // A pointer's button, a zone's button or something that floats.
    bool tapButton(const Ref<SceneObject>& button); // On the HUD or in a pop-up.
    void tapScreen(Vector2 position);

    // Lets the game run in long frames. Hours of play would take too long at sixty frames a second.
    void pause(double seconds);

private:
    std::optional<Vector2> spotOn(MergePoint point);
    void carryTo(MergePoint to);

    BoardTest& game;
};

}
