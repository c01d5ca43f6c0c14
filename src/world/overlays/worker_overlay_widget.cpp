/*
 * Switches the two worker badges, which are never turned on together, and stacks them over the
 * glow.
 */
#include "world/overlays/worker_overlay_widget.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"

namespace quarrytide {

void WorkerOverlayWidget::showBadges(bool needed, bool assigned)
{
    needWorkerItem->object()->setActive(needed);
    workerItem->object()->setActive(assigned);
}

void WorkerOverlayWidget::hideAssignedWorker()
{
    workerItem->object()->setActive(false);
}

void WorkerOverlayWidget::setDepth(int depth)
{
    workerItem->depth = needWorkerItem->depth = depth + 6;
    // The glow is laid within a badge, so it needs a lower depth to stay behind it.
    energyAnimation->depth = depth + 5;
}

}
