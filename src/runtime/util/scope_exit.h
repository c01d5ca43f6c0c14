#pragma once

#include <utility>

namespace quarrytide {

// Runs its action on every way out of the scope, an exception included. The action must not throw.
//
//     isBusy = true;
//     const ScopeExit done([this] { isBusy = false; });
template <class Action>
class ScopeExit {
public:
    explicit ScopeExit(Action action)
        : action(std::move(action))
    {
    }
    ~ScopeExit() { action(); }
    ScopeExit(const ScopeExit&) = delete;
    ScopeExit& operator=(const ScopeExit&) = delete;

private:
    Action action;
};

}
