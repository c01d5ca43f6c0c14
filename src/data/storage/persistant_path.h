#pragma once

#include <optional>
#include <string>

namespace quarrytide {

// The folder for files that outlive the run. It is tried once, at the first use.
struct PersistantPath {
    static std::optional<std::string> persistantFolder(); // none when nothing can be written there
    static bool isAllowedEqualSign(); // whether file names there may hold "="
};

}
