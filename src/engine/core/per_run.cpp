#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
PerRunBase* newest = nullptr;
}

void PerRunBase::enlist()
{
    if (std::exchange(listed, true)) return;
    older = std::exchange(newest, this);
}

void PerRunBase::endRun()
{
    while (newest) {
        PerRunBase* state = std::exchange(newest, newest->older);
        state->listed = false;
        state->clear();
    }
}

}
