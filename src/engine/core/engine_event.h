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
//
//     closeButton->signalOnClick.AddListener(this, &SettingsPopUp::hide);
//     EachSecond::Instance().signalEachSecond.AddListener(this, [this] { showTimeLeft(); });
template <class... Args>
class EngineEvent {
public:
    using Listener = std::function<void(Args...)>;

    // Listens until the owner is destroyed: usually `this`, or a Ref or Own to whatever the listener uses. An owner
    // that is a subscription context also removes the listener when it ends. The answer is an id for RemoveListener().
    template <std::derived_from<Object> Owner>
    int AddListener(Owner* owner, Listener listener) const
    {
        if (!owner) throw NothingThere(typeid(Owner));
        const int id = add(std::move(listener), owner, true);
        if constexpr (requires { owner->registerSubscription(std::function<void()>()); })
            owner->registerSubscription([list = std::weak_ptr(state), id] {
                if (const auto present = list.lock()) present->remove(id);
            });
        return id;
    }
    template <class Owner>
    int AddListener(const Ref<Owner>& owner, Listener listener) const
    {
        return AddListener(owner.lingering(), std::move(listener));
    }
    template <class Owner>
    int AddListener(const Own<Owner>& owner, Listener listener) const
    {
        return AddListener(owner.get(), std::move(listener));
    }
    template <std::derived_from<Object> Owner, class Class>
    int AddListener(Owner* owner, void (Class::*method)(Args...)) const
    {
        return AddListener(owner, Listener([owner, method](Args... arguments) { (owner->*method)(arguments...); }));
    }

    // A function, or a lambda that captures nothing, can't dangle and needs no owner.
    int AddListener(void (*function)(Args...)) const { return AddUnownedListener(function); }
    template <std::invocable<Args...> Closure>
        requires(!std::convertible_to<Closure, void (*)(Args...)>)
    int AddListener(Closure) const = delete; // A listener that captures needs an owner: AddListener(this, ...).
    // Hands every invocation on to another event.
    int AddListener(const EngineEvent& other) const
    {
        return AddUnownedListener([other](Args... arguments) { other.Invoke(arguments...); });
    }
    // Nothing removes this listener, so all that it captures must outlive the event. Never capture `this` in it.
    int AddUnownedListener(Listener listener) const { return add(std::move(listener), nullptr, false); }

    void RemoveListener(int id) const { state->remove(id); }
    void RemoveListener(const Object* owner) const // removes every listener of this owner
    {
        std::erase_if(state->listeners, [owner](const Entry& entry) { return entry.owner.lingering() == owner; });
    }
    void RemoveAllListeners() const { state->listeners.clear(); }

    void Invoke(Args... arguments) const
    {
        if (state->listeners.empty()) return;
        for (const Entry& entry : std::vector(state->listeners)) {
            if (entry.ownerIsGone()) continue;
            // The listener may drop the last reference to its owner.
            std::shared_ptr<const Object> owner = entry.owner.own().shared();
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
        void remove(int id)
        {
            std::erase_if(listeners, [id](const Entry& entry) { return entry.id == id; });
        }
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
