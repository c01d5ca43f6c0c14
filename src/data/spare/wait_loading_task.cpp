/*
 * Adds up frame time until the pause is over and reports the elapsed share before each wait.
 */
#include "data/spare/wait_loading_task.h"

#include "engine/core/clock.h"
#include "engine/core/waits.h"

namespace quarrytide {

Task<> WaitLoadingTask::start(CallbackPercents newPercents)
{
    // With a pause of 2 seconds, 0.5 passed gives 25. A length of zero or less skips the loop, and
    // with it the division, and reports 100 at once.
    for (float passed = 0; passed < _wait; passed += Clock::frameSeconds()) {
        newPercents(static_cast<int>(passed * 100 / _wait));
        co_await nextFrame();
    }
    newPercents(100);
}

}
