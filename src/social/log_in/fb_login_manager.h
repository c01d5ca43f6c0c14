#pragma once

#include "runtime/app/manager.h"

namespace quarrytide {

// The switch of the social log-in. It is off in the game as players get it.
class FBLoginManager : public Singleton<FBLoginManager> {
public:
    static void relogin() { removeInstance(); }

    bool isFacebookAllowed() const { return *isSwitchedOn; }
    bool hasAppleLogIn() const { return false; }
    static void switchOnForThisRun() { *isSwitchedOn = true; } // For tests; it outlasts a new log-in.

private:
    static inline PerRun<bool> isSwitchedOn;
};

}
