#pragma once

#include "runtime/app/manager.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

// The switch of the social log-in. It is off in the game as players get it.
class FBLoginManager : public Singleton<FBLoginManager> {
public:
    static void relogin() { removeInstance(); }

    bool isFacebookAllowed() const { return *isSwitchedOn; }
    bool hasAppleLogIn() const { return false; }

    // A button that pays coins for a log-in. No log-in pays any, so it does nothing.
    void initFbLoginCoinsButton(const Ref<GGButton>& fbLoginCoins)
    {
        fbLoginCoins->signalOnClick.AddListener(this, &FBLoginManager::logInForCoins);
    }
    void logInForCoins() { }
    void refreshFbLoginCoinsButton() { }

    static void switchOnForThisRun() { *isSwitchedOn = true; } // For tests; it outlasts a new log-in.

private:
    static inline PerRun<bool> isSwitchedOn;
};

}
