#pragma once

#include "engine/scene/routine.h"

#include <functional>

namespace quarrytide {

class EachSecond;

// Callbacks for the main thread, from any thread. Those that are queued together run in their order, one a frame, and
// begin one or two frames later. What is queued afterwards doesn't wait for them.
class UIThread {
public:
    static void switchToUiThread(std::function<void()> callback);
    static bool isUiThread();
    static int getThreadId(); // a number of the current thread's own

    static void init(Ref<EachSecond> newExecutor); // the ticker that runs the queue
    static void processActionsInQueue(); // once a frame

private:
    static Routine processAsyncTasksInQueue();
};

}
