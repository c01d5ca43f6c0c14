#pragma once

#include "data/json/json.h"

#include <deque>
#include <mutex>

namespace quarrytide {

// What the backend did lately, for tests and for looking. Tokens and log-in names are masked before they come here.
class EventLog {
public:
    static constexpr size_t kept = 1000;

    // An event such as "skipped", with details such as {"id", parcelId}.
    void note(std::string_view event, std::initializer_list<std::pair<std::string_view, JSONType>> details);
    JSONArray events() const; // oldest first
    size_t count(std::string_view event) const;

private:
    mutable std::mutex lock;
    std::deque<std::string> lines;
};

}
