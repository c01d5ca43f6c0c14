#pragma once

#include "board/model/merge_point.h"

namespace quarrytide {

// The position of a drag on the board. The vectors are board x, tile height and board y.
struct DragCoordinates {
    Vector3 isoCellCoordinates; // Snapped to a cell.
    Vector3 nonroundedIso;
    MergePoint dragPoint; // The point under the finger.

    friend bool operator==(const DragCoordinates&, const DragCoordinates&) = default;
};

}
