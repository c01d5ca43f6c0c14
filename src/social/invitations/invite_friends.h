#pragma once

#include "engine/core/task.h"
#include "shell/routes/mini_route.h"

namespace quarrytide {

// Asks the player, every so many launches, to invite friends through the device's share sheet.
struct InviteFriends {
    static void miniRouteInvite(Ref<GameScene> scene, MiniRouteParams& args);
    // Never when a world has just been opened, nor in a build without an address to invite friends to.
    static bool isTimeToShow(const MiniRouteParams& args);

    static Task<> showInviteAsync(Ref<GameScene> scene);
    static void showNativeInviteFriends(const std::string& placement);

private:
    static void onInviteFriendsClick();
};

}
