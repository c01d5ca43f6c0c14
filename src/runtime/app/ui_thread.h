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
    static int getThreadId(); // A number that identifies the calling thread.

    static void init(Ref<EachSecond> newExecutor); // the ticker that runs the queue
    static void processActionsInQueue(); // The ticker calls it once a frame.

private:
    static Routine processAsyncTasksInQueue();
};

}
