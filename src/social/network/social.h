#pragma once

#include "social/network/social_authenticate.h"
#include "social/network/social_friends.h"
#include "social/network/social_requests.h"
#include "social/network/social_share.h"

namespace quarrytide {

// A social network, as a factory of its four parts. The game talks only to the installed parts. Without a network it
// has the base classes, which behave as logged out and without friends.
class Social {
public:
    static void init(const Social& fabric); // Installs the network's parts for this run.

    virtual ~Social() = default;
    virtual Own<SocialAuthenticate> getAuthenticate() const { return make<SocialAuthenticate>(); }
    virtual Own<SocialFriends> getFriends() const { return make<SocialFriends>(); }
    virtual Own<SocialRequests> getRequests() const { return make<SocialRequests>(); }
    virtual Own<SocialShare> getShare() const { return make<SocialShare>(); }
    virtual std::string getSocialIdPrefix() const { return {}; }
};

}
