/*
 * Drops marks at even distances along the object's way and draws them where they fell. late() ages
 * the marks, removes the spent ones and adds new ones; draw() turns each age into a size and an
 * alpha.
 */
#include "world/board_view/item_trail.h"

#include "engine/core/clock.h"
#include "world/board_view/iso_2d_tile.h"

#include <cmath>

namespace quarrytide {

void ItemTrail::late()
{
    for (Mark& mark : marks) mark.age += Clock::frameSeconds();
    std::erase_if(marks, [this](const Mark& mark) { return mark.age >= lifetime; });

    const Vector2 here = object()->worldPosition();
    const float step = spacing * Iso2dTile::baseScale;
    if (!lastPlace) lastPlace = here;
    // A fast frame may owe several marks: with a step of 2 and a way of 5, they fall at 2 and 4,
    // and the last 1 counts towards the next frame. The spacing must be above 0, or the loop would
    // not end.
    for (float left; (left = (here - *lastPlace).length()) >= step;) {
        *lastPlace += (here - *lastPlace) * (step / left);
        driftAngle += radians(137.5f); // At the golden angle no two marks drift the same way.
        marks.push_back({*lastPlace, Vector2{std::cos(driftAngle), std::sin(driftAngle)} * scatter});
    }
}

void ItemTrail::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    const Transform2& toWorld = object()->worldTransform();
    for (const Mark& mark : marks) {
        // Halfway through its life a mark has 62.5% of its size and 75% of its alpha.
        const float spent = mark.age / lifetime, side = size * (1 - 0.75f * spent);
        // The stored place is in the world, so undo() brings it into the space of the object,
        // which has moved on since.
        const Vector2 middle = toWorld.undo(mark.place) + mark.drift * (0.4f + spent);
        canvas.draw(*picture, {middle.x - side / 2, middle.y - side / 2, side, side}, toPixels,
            {.color = finalColor.withAlpha(finalColor.a * (1 - spent * spent))});
    }
}

}
