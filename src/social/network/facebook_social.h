/*
 * Binds the network's parameters, parts and id prefix together, so that Social::init() can install
 * them in one go.
 */
#pragma once

#include "social/network/facebook_params.h"
#include "social/network/social.h"

namespace quarrytide {

// The social network that the game is built with.
class FacebookSocial final : public Social {
public:
    explicit FacebookSocial(FacebookParams params)
        : _params(std::move(params))
    {
    }
    Own<SocialAuthenticate> getAuthenticate() const override;
    Own<SocialFriends> getFriends() const override;
    Own<SocialRequests> getRequests() const override;
    Own<SocialShare> getShare() const override;
    // Social::init() stores this in SocialFriend::socialIdPrefix().
    std::string getSocialIdPrefix() const override { return "fb"; }

private:
    FacebookParams _params;
};

}
