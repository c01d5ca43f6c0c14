/*
 * Sizes, names and colours one segment of a phase bar, holding its width to a minimum.
 */
#include "world/pointers/obstacle_phase_piece.h"

#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"

namespace quarrytide {

int ObstaclePhasePiece::setWidth(float targetWidth)
{
    object()->setActive(true);
    object()->setLocalPosition({});
    const float scale = object()->localScale().x;
    // The object's scale is divided out, so a target of 30 at scale 0.5 takes 60.
    sprite->width = roundToInt(targetWidth / scale);
    if (sprite->width >= minWidth) return 0;
    // At scale 1 with a minimum of 20, a target of 12 becomes 20 and answers 20.
    sprite->width = roundToInt(static_cast<float>(minWidth) / scale);
    return sprite->width;
}

void ObstaclePhasePiece::reset()
{
    object()->setActive(true);
    sprite->color = {};
    sprite->alpha = 1;
}

void ObstaclePhasePiece::setDepth(int newDepth)
{
    sprite->depth = newDepth;
}

void ObstaclePhasePiece::setName(int phase)
{
    object()->setName("Phase " + std::to_string(phase));
}

void ObstaclePhasePiece::flip()
{
    sprite->mirroredX = true;
}

}
