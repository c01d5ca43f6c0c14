#pragma once

#include "engine/core/object.h"

#include <string>
#include <vector>

namespace quarrytide {

class Picture;

// A background of the story's dialogs: the thing that the heroes talk about, on a little island of its own.
struct StageSet {
    std::string key; // The phrases name it.
    Own<Picture> picture;
    bool fillsScreen = false; // Such a set has a sky and a sea, and is 16:9. The others are square.
};

struct StageSets {
    static std::vector<StageSet> all(); // Asking is cheap: a set is rendered when it is first painted.
};

}
