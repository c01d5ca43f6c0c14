/*
 * Shows a stars count and tracks how many flights hold it, so that the reset waits for the last
 * one.
 */
#include "world/spare/stars_quantity_autoupdate.h"

#include "engine/ui/label.h"

#include <algorithm>

namespace quarrytide {

void StarsQuantityAutoupdate::enableAnimationMode()
{
    // The reset must precede the increment, because updateCount does nothing while a hold is
    // counted.
    updateCount(RESTING_COUNT);
    ++animationModeRequests;
}

void StarsQuantityAutoupdate::disableAnimationMode()
{
    --animationModeRequests;
    updateCount(RESTING_COUNT);
}

void StarsQuantityAutoupdate::updateCount(int count)
{
    if (animationModeRequests > 0) return;
    starsCount = count;
    updateText();
}

void StarsQuantityAutoupdate::addCount(int count)
{
    starsCount += count;
    updateText();
}

void StarsQuantityAutoupdate::updateText() const
{
    if (starsLabel) starsLabel->text = std::to_string(std::max(starsCount, 0));
}

}
