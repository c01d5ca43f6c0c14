#pragma once

#include "backend/records/player_profile.h"
#include "data/time/backend_time.h"
#include "social/records/social_friend.h"

namespace quarrytide {

// Who a friend is at which network.
struct FriendSocialId : JSONSupport {
    std::string providerId;
    std::string userId;

    std::string key() const { return providerId + ':' + userId; }
    void fields(Fields& f) override
    {
        f("providerId", providerId);
        f("userId", userId);
    }
};

// What is known of anybody who plays.
struct IFriendInfo {
    PlayerProfile profile;

    virtual ~IFriendInfo() = default;
    virtual const std::string& friendId() const = 0; // the full id
};

// A player as lists and names show them, the current one included.
struct IPlayerShort : IFriendInfo {
    std::string fullId;
    Own<SocialFriend> socialAccount; // friends may have one
    std::optional<FriendSocialId> socialId;
    BackendTime updated;
    bool isMe = false;

    const std::string& friendId() const override { return fullId; }
};

// Another player, as the backend describes them.
struct PlayerShort : IPlayerShort, JSONSupport {
    int weekendTournamentScore = 0;

    void fields(Fields& f) override
    {
        f("fullId", fullId);
        f("profile", profile);
        f("updated", updated);
        f("weekendTournamentScore", weekendTournamentScore);
    }
};

}
