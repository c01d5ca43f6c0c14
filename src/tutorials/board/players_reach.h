#pragma once

#include "board/model/merge_point.h"
#include "engine/core/object.h"
#include "engine/core/vector.h"

namespace quarrytide {

class MergeGameRunner;
class SceneObject;

// Tells what a press of the player's would reach right now. On the board that is also what he can bring into view.
class PlayersReach {
public:
    explicit PlayersReach(MergeGameRunner& game);

    bool hasButton(const Ref<SceneObject>& target) const; // A button of the HUD or the board, or what holds one.
    bool hasItemOn(MergePoint point) const;

private:
    bool isBareBoard(Vector2 screenPoint) const;

    MergeGameRunner& game;
};

}
