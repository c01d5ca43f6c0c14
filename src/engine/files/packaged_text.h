#pragma once

#include "engine/core/task.h"

#include <optional>
#include <string>

namespace quarrytide {

// The texts that ship with the game, by name without ending, such as "translations/en". A missing one reads as none.
// Nothing is kept: a text is released by dropping it.
class PackagedText {
public:
    static Task<std::optional<std::string>> load(std::string name); // read by a worker
    static std::optional<std::string> read(const std::string& name);
    static bool exists(const std::string& name);
    static void useFolder(std::string path); // in place of the one that the build knows
};

}
