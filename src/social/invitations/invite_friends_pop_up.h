#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Asks the player to invite friends. The device remembers when it last did.
struct InviteFriendsPopUp {
    static constexpr auto SCENE = "InviteForCoinsPopUp";
    static constexpr auto STORAGE_LAST_SHOWN = "invite.shown", STORAGE_IS_INVITED = "invite.invited";
    static void layOut(Ref<SceneObject> root);

    static MessagePopUp::Reply create(Ref<GameScene> scene); // Continue means that the player wants to invite.

    static void markShown();
    static int getLastShownLaunch(); // 0 when it was never shown.
    static void markInvited();
    static bool isInvited();
};

}
