#pragma once

#include "social/records/player_short.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

struct FriendSocialIdExtensions {
    // By this the backend knows the friend, whichever network is installed.
    static FriendSocialId getFriendSocialId(const SocialFriend& socialFriend)
    {
        FriendSocialId id;
        id.providerId = SocialAuthData::ID_FACEBOOK;
        id.userId = socialFriend.id;
        return id;
    }
};

}
