#pragma once

#include "engine/core/per_run.h"

namespace quarrytide {

// Every window of the immediate-mode interface takes its id from here. The first one is 0.
class GuiWindowIdProvider {
public:
    static int getUniqueId() { return ++*_id; }

private:
    static inline PerRun<int> _id{-1};
};

}
