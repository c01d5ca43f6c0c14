/*
 * Projects an iso object onto the screen plane and works out, from its box and sorting anchor, the
 * z that decides what covers it.
 */
#include "world/iso/heuristic_sorting.h"

#include "engine/core/numbers.h"
#include "world/iso/iso_transform.h"
#include "world/iso/isometric.h"

namespace quarrytide {

float HeuristicSorting::getZCoordinate(Vector3 sortingAnchor, Vector3 size, Vector3 position)
{
    const Vector3 inBox{sortingAnchor.x * size.x, sortingAnchor.y * size.y, sortingAnchor.z * size.z};
    // The position is the middle of the box, and the anchor counts in shares of the size from its
    // lowest corner.
    return Isometric::IsoToScreen(position - size / 2 + inBox).z - (position.y + size.y / 2);
}

void HeuristicSorting::Resolve(Ref<IsoTransform> isoTransform)
{
    if (!isoTransform) return;
    const Vector3 screen = Isometric::IsoToScreen(isoTransform->Position());
    const float z = getZCoordinate(isoTransform->sortingAnchor, isoTransform->Size(), isoTransform->Position());
    // The sign turns: a z of 2.5 gives depth -25, so nearer means greater.
    if (isoTransform->widget && !isoTransform->disableAutoDepth) isoTransform->widget->depth = roundToInt(z * -10);
    if (const auto object = isoTransform->object()) object->setLocalPosition({screen.x, screen.y, z});
}

}
