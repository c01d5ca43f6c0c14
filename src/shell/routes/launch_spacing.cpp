/*
 * Decides from the current player's launch count whether a repeated request is due again.
 */
#include "shell/routes/launch_spacing.h"

#include "backend/player/api.h"

namespace quarrytide {

namespace {
int launchCount()
{
    return Api::Instance().currentPlayer()->launch;
}
}

bool LaunchSpacing::isDue(int lastShownLaunch, bool hasConsented) const
{
    if (lastShownLaunch == 0) return true;
    const int launch = launchCount();
    const size_t stage = launch < 20 ? 0 : launch < 50 ? 1 : launch < 100 ? 2 : 3;
    // The gap has to be exceeded: with a gap of 10 and a last request at launch 15, launch 25 is
    // too early and 26 is due.
    return launch - lastShownLaunch > (hasConsented ? gapsAfterConsent : gaps)[stage];
}

int LaunchSpacing::launchToStore()
{
    return launchCount() == 0 ? 1 : launchCount();
}

}
