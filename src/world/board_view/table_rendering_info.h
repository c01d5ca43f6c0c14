#pragma once

#include "board/model/merge_size.h"
#include "engine/core/vector.h"

namespace quarrytide {

// The measures of the board's view, in the units of the items' pictures.
struct TableRenderingInfo {
    static constexpr float ITEM_SIZE_MULTIPLIER = 1.25f; // an item's height for each unit of its width

    int cellSize = 0;
    float texturesScale = 1, itemScale = 1;
    int itemWidth = 0, itemHeight = 0;
    MergeSize contentSize;

    Vector2 pointToPoint(Vector2 p) const { return pointToPointFlexible(p + Vector2{0.5f, 0.5f}); } // a cell's centre
    Vector2 pointToPointFlexible(Vector2 p) const { return p * static_cast<float>(cellSize); }
    Vector2 getTouchPoint(Vector2 v) const { return v / static_cast<float>(cellSize); }
};

}
