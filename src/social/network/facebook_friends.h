/*
 * Declares the friend lists of the network, which stay empty until their loader has succeeded.
 */
#pragma once

#include "social/network/facebook_params.h"
#include "social/network/social_friends.h"
#include <optional>

namespace quarrytide {

class FacebookFriends final : public SocialFriends {
public:
    explicit FacebookFriends(FacebookParams params)
        : facebookParams(std::move(params))
    {
    }
    Task<bool> initFriendsAsync() override;
    Task<bool> initInvitableFriends() override;
    /* Both getters return copies, so a later load doesn't change a list that a caller already
       holds. */
    std::vector<SocialFriend> gameFriends() const override { return _game_friends; }
    std::vector<SocialFriend> invitableFriends() const override { return _invitable_friends; }

private:
    using Friends = std::vector<SocialFriend>;
    /* The strings are taken by value, so the coroutine owns them while it waits. */
    static Task<std::optional<Friends>> loadFriendsFromEndpoint(
        std::string photoSize, std::string limit, std::string endpoint);

    FacebookParams facebookParams;
    Friends _game_friends, _invitable_friends;
};

}
