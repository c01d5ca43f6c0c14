/*
 * Stores the chosen avatar, putting 1 in place of a negative number.
 */
#pragma once

#include "backend/records/player.h"

namespace quarrytide {

struct AvatarPendingActionUtils {
    static void setAvatar(Player& player, int avatar) { player.profile.avatar = avatar < 0 ? 1 : avatar; }
};

}
