/*
 * Makes the parts that Social::init() installs, a new object at each call. The log-in and the
 * friends each get their own copy of the parameters.
 */
#include "social/network/facebook_social.h"

#include "social/network/facebook_authenticate.h"
#include "social/network/facebook_friends.h"
#include "social/network/facebook_requests.h"
#include "social/network/facebook_share.h"

namespace quarrytide {

Own<SocialAuthenticate> FacebookSocial::getAuthenticate() const
{
    return make<FacebookAuthenticate>(_params);
}

Own<SocialFriends> FacebookSocial::getFriends() const
{
    return make<FacebookFriends>(_params);
}

Own<SocialRequests> FacebookSocial::getRequests() const
{
    return make<FacebookRequests>();
}

Own<SocialShare> FacebookSocial::getShare() const
{
    // BackendShareUrl is empty in a new part.
    return make<FacebookShare>();
}

}
