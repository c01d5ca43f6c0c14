#pragma once

#include "board/game/board_fwd.h"
#include "board/game/i_draggable_node.h"

namespace quarrytide {

// A component of something that flies above the board and can be touched, such as a parcel. The board's input finds it
// by the collider on its object, and prefers it to whatever lies below.
class IDraggableWidget : public virtual Object {
public:
    virtual Own<IDraggableNode> createDraggableNode(Ref<MergeGameRunner> gameRunner) = 0;
};

}
