#pragma once

#include "social/network/social_part.h"
#include "social/records/social_friend.h"

namespace quarrytide {

// The player's friends at a social network. Each loading replaces its list and answers whether it succeeded.
class SocialFriends : public SocialPart<SocialFriends> {
public:
    virtual Task<bool> initFriendsAsync() { return finishedTask(false); }
    virtual Task<bool> initInvitableFriends() { return finishedTask(false); }
    virtual std::vector<SocialFriend> gameFriends() const { return {}; } // Those who play the game.
    virtual std::vector<SocialFriend> invitableFriends() const { return {}; }
    virtual bool isExternalSocialId(const std::string& id) const { return SocialFriend::hasRightSocialPrefix(id); }
};

}
