#pragma once

#include "engine/core/per_run.h"

#include <utility>

namespace quarrytide {

// Runs its action on every way out of the scope, an exception included. The action must not throw. A coroutine that the
// end of the run destroys leaves its scopes without it, since what the action would touch may be gone.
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
    ~ScopeExit()
    {
        if (!PerRunBase::ending()) action();
    }
    ScopeExit(const ScopeExit&) = delete;
    ScopeExit& operator=(const ScopeExit&) = delete;

private:
    Action action;
};

}
