#pragma once

#include "data/json/json.h"

#include <iosfwd>
#include <string>
#include <string_view>

namespace quarrytide {

// A pending action as the backend will read it. It equals a text that names its type, with or without its parameters:
//
//     EXPECT_THAT(takeActions(), ElementsAre(R"(economics.coins.use-coins {"coins": 25})", "merge.save-table"));
//
// Parameters are compared as JSON: all of them must be named, in any order.
struct QueuedAction {
    std::string type;
    std::string version;
    JSONObject data;

    bool operator==(std::string_view text) const;
    friend std::ostream& operator<<(std::ostream& stream, const QueuedAction& action);
};

}
