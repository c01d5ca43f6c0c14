#pragma once

#include "engine/core/task.h"
#include "social/log_in/log_in_provider.h"

namespace quarrytide {

// Attaches a social identity to the game, and lets go of it. While FBLoginManager's switch is off, both answer false.
struct SocialLoginRoute {
    // Any provider: the player is asked first. True when the identity is held and its profile is settled; the game
    // reloads when the player had to choose between two profiles.
    static Task<bool> logIn(LogInProvider provider);
    static Task<bool> logOut();

    // Offers the log-in once on a device, to a player who has none.
    static bool shouldShowRoute();
    static Task<> miniRoute();
};

}
