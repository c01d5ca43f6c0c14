#pragma once

#include "engine/core/task.h"

#include <functional>

namespace quarrytide {

class GameScene;
struct MiniRouteParams;

// Whether the player allows notifications. This device never has to be asked.
struct PushSupport {
    static bool hasGivenPermissions() { return true; }
    static void askForPermissions() { }
};

// Asks for the permission where it is missing: at the start, and again whenever a world is shown.
struct PushPermissionRoute {
    static void onLaunch();
    static void checkPushPermissions();
    static Task<> checkPermissionsAsync(); // The same as a flow for a scene's queue.

    static void askNonInteractive(const std::function<void()>& callback); // called at once
    // Explains first what notifications are for, and ends whatever the player answers.
    static Task<> explainAndAsk(Ref<GameScene> scene);
    static void askInteractive(const Ref<GameScene>& scene, std::function<void()> callback);
};

struct PushMiniRoute {
    // A step of a world's opening. Players who have only begun, or have just started the game, are left alone.
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& params);
};

}
