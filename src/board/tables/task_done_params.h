#pragma once

#include "board/model/merge_point.h"

namespace quarrytide {

struct MergeItem;

// One item that a task takes off the board. It is taken only if it still stands at these coordinates.
struct TaskDoneParams {
    MergePoint coordinates;
    const MergeItem* concreteItem = nullptr;
};

}
