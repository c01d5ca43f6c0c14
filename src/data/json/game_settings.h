#pragma once

#include "data/json/json.h"

namespace quarrytide {

// Values that belong to a build rather than to the code: keys, salts, addresses. They stand in assets/settings.json,
// section by section. A missing one stops the start with a message that names it.
struct GameSettings {
    static std::string text(std::string_view section, std::string_view key);
    static JSONObject section(std::string_view name);
};

}
