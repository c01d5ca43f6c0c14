#pragma once

namespace quarrytide {

// What a board has switched on.
struct MergeTableFeatures {
    bool hasWorkers = true; // Without workers, every request for one counts as "not enough workers".
    bool mainTutorials = false; // The board runs the main chain of tutorials.
};

struct MergeTableFeatureSets {
    static constexpr MergeTableFeatures mainGame{.hasWorkers = true, .mainTutorials = true};
};

}
