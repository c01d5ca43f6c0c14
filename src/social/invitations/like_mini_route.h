#pragma once

#include "engine/core/task.h"
#include "shell/routes/mini_route.h"

namespace quarrytide {

// Asks the player, once on a device, to like the maker's page on the social network.
struct LikeMiniRoute {
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& args);
    static bool isTimeToShow(const MiniRouteParams& args); // Never when a world has just been opened.

    static Task<> startLikeRoute(Ref<GameScene> scene);

    static void openGroup(const std::string& pageId); // In the network's app when it is installed, else on the web.
    static void openGameGroup();

private:
    static void startLike();
};

}
