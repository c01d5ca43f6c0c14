/*
 * Keeps each event as JSON text in a queue under one lock, and parses the text anew for whoever
 * asks, so readers get trees of their own.
 */
#include "standin/event_log.h"

#include <algorithm>

namespace quarrytide {

void EventLog::note(std::string_view event, std::initializer_list<std::pair<std::string_view, JSONType>> details)
{
    JSONObject line;
    line.set("event", event);
    for (const auto& [key, value] : details) line.set(key, value);
    const std::lock_guard guard(lock);
    lines.push_back(line.ToString());
    if (lines.size() > kept) lines.pop_front();
}

JSONArray EventLog::events() const
{
    const std::lock_guard guard(lock);
    JSONArray all;
    for (const std::string& line : lines) all.Add(JSONObject(line));
    return all;
}

size_t EventLog::count(std::string_view event) const
{
    // No lock here: events() takes it, and one thread can't lock a std::mutex twice.
    JSONArray all = events();
    return static_cast<size_t>(std::count_if(
        all.begin(), all.end(), [&](const JSONType& line) { return line.toObject().getString("event") == event; }));
}

}
