#pragma once

#include <array>

namespace quarrytide {

// Spaces out a request that the game repeats, such as the one for a rating. It counts in launches, and the gaps grow
// the longer somebody plays.
struct LaunchSpacing {
    // The gaps for a launch count up to 19, up to 49, up to 99, and above.
    std::array<int, 4> gaps, gapsAfterConsent;

    // True when the request was never made, which is a last launch of 0, or more launches than the gap have passed.
    bool isDue(int lastShownLaunch, bool hasConsented) const;

    static int launchToStore(); // The current launch. It is never 0.
};

}
