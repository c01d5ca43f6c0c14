#pragma once

#include "engine/core/object.h"

#include <string>
#include <vector>

namespace quarrytide {

class Picture;

// A background of the story's dialogs: the place that the heroes talk about, as it looks to those who stand there.
struct StageSet {
    std::string key; // The phrases name it.
    Own<Picture> picture; // It is 16:9 and covers the screen.
};

struct StageSets {
    static std::vector<StageSet> all(); // Asking is cheap: a set is painted when it is first shown.
};

}
