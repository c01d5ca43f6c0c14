/*
 * Holds the settings that FacebookAuthenticate and FacebookFriends are built with, each with a
 * default.
 */
#pragma once

#include <string>
#include <vector>

namespace quarrytide {

// What the game asks of the social network.
struct FacebookParams {
    static inline const std::vector<std::string> GamingPermissions{
        "gaming_user_picture", "gaming_profile", "user_friends"};

    std::vector<std::string> permissions{"public_profile", "user_friends"};
    // Sizes and limits are text because they go into the query unchanged.
    std::string friendPhotoSize = "64"; // pixels
    std::string invitablePhotoSize = "64";
    std::string friendsMax = "50";
    std::string invitableFriendsMax = "500";
};

}
