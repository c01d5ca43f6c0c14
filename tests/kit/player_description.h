#pragma once

#include "backend/records/player.h"

#include <functional>
#include <string>

namespace quarrytide {

// How a test's player differs from the record that the backend has. It is either a JSON text, whose objects are merged
// into the record while its lists and values replace what was there, or a function that changes the record.
//
//     R"({"coreData": {"coins": 500}})"
//     [](ApiPlayer& player) { player.coreData->coins = 500; }
class PlayerDescription {
public:
    PlayerDescription() = default;
    PlayerDescription(const char* json);
    PlayerDescription(const std::string& json);
    template <std::invocable<ApiPlayer&> Change>
    PlayerDescription(Change change)
        : change(std::move(change))
    {
    }

    // The kit keeps away what starts by itself, such as balloons and bubbles. With this the game is as players get it.
    bool everythingOn = false;

    JSONObject appliedTo(JSONObject record) const;

private:
    std::string json = "{}";
    std::function<void(ApiPlayer&)> change;
};

}
