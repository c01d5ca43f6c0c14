#pragma once

#include "backend/records/pending_action_mode.h"
#include "data/json/json_support.h"
#include "data/time/backend_time.h"

#include <algorithm>

namespace quarrytide {

struct Player;

// One change of the player record. It happens at once to the record in memory and, from the action's id and parameters,
// to the backend's own copy. The parameters are the action's fields. Its constructor takes all of them, so that none
// can be forgotten, and their values are written into the parcel when the action is queued.
//
//     struct UseCoinsAction : PendingActionOf<"economics.coins.use-coins"> {
//         int coins;
//
//         explicit UseCoinsAction(int coins) : coins(coins) { }
//         void fields(Fields& f) override { f("coins", coins); }
//         void updatePlayer(Player& player) override { … }
//     };
struct PendingAction {
    using enum Written;

    Guid id; // The id of the action's parcel. It is set when the action is queued.
    BackendTime actionTime; // The moment at which the action was queued.
    // The mode that addActions() uses for this action.
    PendingActionMode mode = PendingActionMode::SaveAndNotifyImmediately;

    virtual ~PendingAction() = default;

    // A new action replaces those of its id and version that still wait and have the same key. Without a key it
    // replaces none. An action that holds a whole state has one: the newest state makes older ones needless.
    virtual std::optional<std::string> replacementKey() const { return std::nullopt; }
    virtual bool allowReplacement() const { return replacementKey().has_value(); }
    virtual bool shouldReplace(const PendingAction& oldAction) const
    {
        return replacementKey() && replacementKey() == oldAction.replacementKey();
    }

    virtual std::string actionId() const = 0;
    virtual std::string apiVersion() const = 0;
    virtual void fields(Fields&) { }
    virtual void updatePlayer(Player& player) = 0;

    JSONObject getActionParams() const;
};

// The name of an action as a template parameter.
template <size_t size>
struct ActionName {
    char text[size];
    consteval ActionName(const char (&name)[size]) { std::copy_n(name, size, text); }
};

template <class Base, ActionName name, ActionName version>
struct NamedAction : Base {
    std::string actionId() const override { return name.text; }
    std::string apiVersion() const override { return version.text; }
};
template <ActionName name, ActionName version = "1.0">
using PendingActionOf = NamedAction<PendingAction, name, version>;

}
