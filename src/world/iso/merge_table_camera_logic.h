#pragma once

#include "board/game/board_logic.h"
#include "engine/core/task.h"

namespace quarrytide {

// Moves the camera to a hero whose order is complete.
class MergeTableCameraLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    Task<> focusCameraOnHero(Own<MergeCellContent> content);
};

}
