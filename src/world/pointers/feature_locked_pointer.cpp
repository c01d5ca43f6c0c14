/*
 * Lifts its two labels to basicDepth + 3, after the base class has set the other depths.
 */
#include "world/pointers/feature_locked_pointer.h"

#include "engine/ui/label.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void FeatureLockedPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    setPartDepth(buttonLabel, basicDepth + 3);
    setPartDepth(pointerLabel, basicDepth + 3);
}

}
