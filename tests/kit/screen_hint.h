#pragma once

#include "board/model/merge_point.h"
#include "engine/core/object.h"

#include <optional>
#include <vector>

namespace quarrytide {

class BoardTest;
class SceneObject;
class TutorialArrow;

// What the screen asks the player to do right now. It is read from the scene's objects alone, never from a tutorial.
struct ScreenHint {
    // In the order in which they catch a player's eye.
    enum class Kind { TapToContinue, Dialog, ContinueButton, ArrowAtButton, Hand, ArrowAtItem };

    Kind kind;
    Ref<SceneObject> button; // What to tap. For an item it is the button of its pointer, if one shows.
    MergePoint from, to; // The hand's drag. An arrow's item stands at `from`.

    static std::optional<ScreenHint> read();
    static std::vector<Ref<TutorialArrow>> arrowsInSight();

    // Makes the one gesture. False when it can't be made, because its aim is covered or out of sight.
    bool follow(BoardTest& game) const;
};

}
