/*
 * Paints the icon from back to front: the sea, a pale glow, the green block and the stone block,
 * each covering what lies below it.
 */
#include "app/game_icon.h"

#include "engine/draw/painter.h"

namespace quarrytide {

namespace {
struct IconBlock {
    Vector2 top; // The middle of its upper face.
    float halfWidth, height;
    unsigned topColor, leftColor, rightColor;
};

void paintIconBlock(Painter& painter, const IconBlock& block)
{
    // Y grows upwards, so down is negative. For the green block left is (16, 56), front (64, 32)
    // and the lower front corner (64, 19).
    const Vector2 across{block.halfWidth, 0}, along{0, block.halfWidth / 2}, down{0, -block.height};
    const Vector2 left = block.top - across, right = block.top + across, front = block.top - along;
    constexpr float rounding = 1;
    painter.fill(Shape::polygon({left, front, front + down, left + down}, rounding), Color::hex(block.leftColor));
    painter.fill(Shape::polygon({front, right, right + down, front + down}, rounding), Color::hex(block.rightColor));
    painter.fill(Shape::polygon({left, front, right, block.top + along}, rounding), Color::hex(block.topColor));
}
}

Pixels gameIcon()
{
    Painter painter({128, 128}, 128, 128);
    painter.fill(Shape::box({4, 4, 120, 120}, 26), {Color::hex(0x5cc4e6), Color::hex(0x1f6fa8)});
    painter.shadow(Shape::ellipse({16, 16, 96, 50}), Color::hex(0xe9fbff, 0.7f), 6);
    paintIconBlock(painter, {{64, 56}, 48, 13, 0x8fd14f, 0xe0b574, 0xb5833f});
    // Its base is centred on (64, 92 - 32) = (64, 60), within the green face.
    paintIconBlock(painter, {{64, 92}, 27, 32, 0xfff6df, 0xd9cdb8, 0xa3978c});
    return painter.finish();
}

}
