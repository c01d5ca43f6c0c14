#pragma once

#include "engine/core/log.h"

#include <functional>
#include <memory>
#include <vector>

namespace quarrytide {

// Listeners that are called in the order in which they were added. Raising the event walks a snapshot, so a listener
// may add and remove listeners, or drop the event's owner. Copies share one list: an event can be held, put aside,
// put back, and outlives its component. A listener's exception is logged and the next one is called.
template <class... Args>
class EngineEvent {
public:
    using Listener = std::function<void(Args...)>;

    int AddListener(Listener listener) const
    {
        state->listeners.push_back({++state->lastId, std::move(listener)});
        return state->lastId;
    }
    // Hands every invocation on to another event.
    int AddListener(const EngineEvent& other) const
    {
        return AddListener([other](Args... arguments) { other.Invoke(arguments...); });
    }
    void RemoveListener(int id) const
    {
        std::erase_if(state->listeners, [id](const Entry& entry) { return entry.id == id; });
    }
    void RemoveAllListeners() const { state->listeners.clear(); }
    size_t listenerCount() const { return state->listeners.size(); }

    void Invoke(Args... arguments) const
    {
        if (state->listeners.empty()) return;
        for (const Entry& entry : std::vector(state->listeners)) {
            try {
                entry.call(arguments...);
            } catch (...) {
                logException(std::current_exception());
            }
        }
    }
    friend bool operator==(const EngineEvent& a, const EngineEvent& b) { return a.state == b.state; }

private:
    struct Entry {
        int id;
        Listener call;
    };
    struct State {
        int lastId = 0;
        std::vector<Entry> listeners;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
};

}
