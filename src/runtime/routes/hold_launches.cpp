#include "runtime/routes/hold_launches.h"

namespace quarrytide {

// Whoever lets go first would free the queue for all, so the others take hold of it again at once.
void holdLaunches(const Ref<RoutesLocker>& queue, const Ref<ISubjectContext>& context)
{
    if (!queue) return;
    queue->planedActionBlockedLaunch.subscribe(context, [queue](bool isHeld) {
        if (!isHeld) queue->planedActionBlockedLaunch.setValue(true);
    });
    lifetime(context).registerSubscription([queue] {
        if (queue) queue->planedActionBlockedLaunch.setValue(false);
    });
}

}
