#pragma once

#include "runtime/routes/routes_locker.h"

namespace quarrytide {

// Keeps the queue's next flow from beginning until the context ends. The flow that runs goes on. Holds may overlap.
void holdLaunches(const Ref<RoutesLocker>& queue, const Ref<ISubjectContext>& context);

}
