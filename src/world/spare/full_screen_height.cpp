/*
 * Frees the background's aspect once, so that adjust can set its height alone, and skips frames
 * where the height is unchanged.
 */
#include "world/spare/full_screen_height.h"

#include "engine/ui/sprite.h"

namespace quarrytide {

void FullScreenHeight::created()
{
    background->fixedAspect = false;
    background->aspect = Widget::Aspect::Free;
}

void FullScreenHeight::adjust()
{
    if (parentToAdjust->height == lastHeightAdjusted) return;
    lastHeightAdjusted = parentToAdjust->height;
    background->height = lastHeightAdjusted;
}

}
