#pragma once

#include <optional>
#include <string>

namespace quarrytide {

// Ends the game when playing on would lose the player's progress. Main thread only.
struct FatalError {
    // Quits in the next frame, saving what can be saved. The message is one sentence for the player; the first counts.
    static void raise(const std::string& message);
    static const std::optional<std::string>& message(); // None while all is well.
};

}
