#pragma once

#include <functional>
#include <string>

namespace quarrytide {

// Lets the game be killed at 200 random moments. Each time a process of its own makes step after step, from 1 on, in a
// folder of its own; some have no time to rest between them. Then the test looks at what is left there. It hears the
// last step that was made 200 ms before the kill: time in which a busy machine let the game stand still doesn't count.
// A run that the test has begun ends.
void killAgainAndAgain(std::string folder, const std::function<void(int step, bool inAHurry)>& make,
    const std::function<void(int atLeast)>& check);

}
