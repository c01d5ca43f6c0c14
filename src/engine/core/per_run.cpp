/*
 * Chains per-run values through their own pointers as they are made, then unwinds that chain when
 * the run ends.
 */
#include "engine/core/per_run.h"

#include "engine/core/task.h"

namespace quarrytide {

namespace {
PerRunBase* newest = nullptr;
bool isEnding = false;
}

void PerRunBase::enlist()
{
    if (std::exchange(listed, true)) return;
    older = std::exchange(newest, this);
}

void PerRunBase::endRun()
{
    isEnding = true;
    Tasks::endRun(); // What waits goes first, since it uses the state.
    while (newest) {
        // Unlinked before clear(), so a value first used by a destructor is enlisted and cleared
        // too.
        PerRunBase* state = std::exchange(newest, newest->older);
        state->listed = false;
        state->clear();
    }
    Graveyard::empty();
    isEnding = false;
}

bool PerRunBase::ending()
{
    return isEnding;
}

}
