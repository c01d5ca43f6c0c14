/*
 * Takes snapshots of sprites and draws them all from one widget, so later changes to a sprite's
 * look or position don't show.
 */
#include "world/composition/baked_sprite.h"

#include "engine/ui/sprite.h"

namespace quarrytide {

void BakedSprite::add(const Sprite& sprite)
{
    if (!sprite.picture) return;
    const Transform2 &own = object()->worldTransform(), &other = sprite.object()->worldTransform();
    const Vector2 origin = own.undo(other.origin);
    // The sprite's axes and origin, measured in this widget. With neither turned nor scaled, a
    // widget at (10, 0) and a sprite at (30, 5) give axes (1, 0) and (0, 1) and origin (20, 5).
    const Transform2 inWidget{own.undo(other.apply({1, 0})) - origin, own.undo(other.apply({0, 1})) - origin, origin};
    pieces.push_back({sprite.picture, sprite.rect(), inWidget,
        {.color = sprite.color.withAlpha(1),
            .grey = sprite.grey,
            .mirroredX = sprite.mirroredX,
            .mirroredY = sprite.mirroredY}});
}

void BakedSprite::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    for (const Piece& piece : pieces) {
        Drawing drawing = piece.drawing;
        drawing.color = drawing.color * finalColor;
        canvas.draw(*piece.picture, piece.place, toPixels * piece.inWidget, drawing);
    }
}

}
