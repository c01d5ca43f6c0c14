#pragma once

#include "engine/core/log.h"
#include "engine/core/object.h"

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

    // Listens as long as the event lives, so it captures nothing that may go earlier.
    int AddListener(Listener listener) const { return add(std::move(listener), nullptr, false); }
    // Listens until the owner is gone.
    template <std::derived_from<Object> Owner>
    int AddListener(Owner* owner, Listener listener) const
    {
        return add(std::move(listener), owner, true);
    }
    template <std::derived_from<Object> Owner, class Class>
    int AddListener(Owner* owner, void (Class::*method)(Args...)) const
    {
        return AddListener(owner, Listener([owner, method](Args... arguments) { (owner->*method)(arguments...); }));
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
    void RemoveListener(const Object* owner) const // all that it owns
    {
        std::erase_if(state->listeners, [owner](const Entry& entry) { return entry.owner.lingering() == owner; });
    }
    void RemoveAllListeners() const { state->listeners.clear(); }

    void Invoke(Args... arguments) const
    {
        if (state->listeners.empty()) return;
        for (const Entry& entry : std::vector(state->listeners)) {
            if (entry.ownerIsGone()) continue;
            std::shared_ptr<const Object> owner = entry.owner.own().shared(); // the call may let go of it
            try {
                (*entry.call)(arguments...);
            } catch (...) {
                logException(std::current_exception());
            }
            Graveyard::bury(std::move(owner));
        }
    }
    friend bool operator==(const EngineEvent& a, const EngineEvent& b) { return a.state == b.state; }

private:
    struct Entry {
        int id;
        std::shared_ptr<const Listener> call;
        Ref<const Object> owner;
        bool owned;
        bool ownerIsGone() const { return owned && !owner; }
    };
    struct State {
        int lastId = 0;
        std::vector<Entry> listeners;
    };
    int add(Listener listener, Ref<const Object> owner, bool owned) const
    {
        std::erase_if(state->listeners, [](const Entry& old) { return old.ownerIsGone(); });
        state->listeners.push_back(
            {++state->lastId, std::make_shared<const Listener>(std::move(listener)), owner, owned});
        return state->lastId;
    }

    std::shared_ptr<State> state = std::make_shared<State>();
};

}
