/*
 * Turns the length for one cell into a sprite's size, where a square footprint scales the
 * requested side and an oblong one gets a fixed square, moved aside.
 */
#include "world/board_view/item_sprite_size.h"

#include "engine/ui/sprite.h"

namespace quarrytide {

void ItemSpriteSize::setWidth(Sprite& sprite, int width, MergeSize size, RenderSelfMode mode)
{
    setSide(sprite, sprite.width, width, size, mode);
}

void ItemSpriteSize::setHeight(Sprite& sprite, int height, MergeSize size, RenderSelfMode mode)
{
    setSide(sprite, sprite.height, height, size, mode);
}

// With a length of 150, pending content and a size of {0, 0} both give 150, while {1, 1} gives
// 300.
void ItemSpriteSize::setSide(Sprite& sprite, int& side, int length, MergeSize size, RenderSelfMode mode)
{
    if (mode == RenderSelfMode::PendingContent)
        side = length;
    else if (size.width != size.height)
        normalizeSprite(sprite, size);
    else
        side = size.height >= 1 ? 2 * length : length;
}

void ItemSpriteSize::normalizeSprite(Sprite& sprite, MergeSize size)
{
    sprite.setSize(SPRITE_SIZE, SPRITE_SIZE);
    // A size of {1, 0} puts x at 50, and {0, 1} at -50. The value replaces x instead of adding to
    // it, so the calls for width and height can both come here without a double shift.
    const float x = size.width > size.height ? SPRITE_MOVE_DISTANCE : -SPRITE_MOVE_DISTANCE;
    sprite.object()->move({x, sprite.object()->localPosition().y});
}

}
