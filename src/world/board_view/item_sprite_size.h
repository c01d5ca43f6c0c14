#pragma once

#include "board/model/merge_size.h"
#include "world/board_view/item_looks.h"

namespace quarrytide {

class Sprite;

// Sizes the sprite of an item by the cells that the item covers. The width and the height are those for one cell.
struct ItemSpriteSize {
    // The picture of an item of two cells is a square, moved towards the second cell.
    static constexpr int SPRITE_SIZE = 300;
    static constexpr float SPRITE_MOVE_DISTANCE = 50;

    static void setWidth(Sprite& sprite, int width, MergeSize size, RenderSelfMode mode);
    static void setHeight(Sprite& sprite, int height, MergeSize size, RenderSelfMode mode);

private:
    static void setSide(Sprite& sprite, int& side, int length, MergeSize size, RenderSelfMode mode);
    static void normalizeSprite(Sprite& sprite, MergeSize size);
};

}
