#pragma once

#include <functional>
#include <string>

namespace quarrytide {

// Lets the game be killed at 200 random moments. Each time a process of its own makes step after step, from 1 on, in a
// folder of its own; some have no time to rest between them. `make` answers whether the step is known to be on the
// disk. Then the test looks at what is left there, and hears the last step of which that was known. A run that the test
// has begun ends.
void killAgainAndAgain(std::string folder, const std::function<bool(int step, bool inAHurry)>& make,
    const std::function<void(int atLeast)>& check);

}
