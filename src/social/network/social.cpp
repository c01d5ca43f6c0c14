/*
 * Replaces each installed part with one from the given factory, which isn't kept afterwards.
 */
#include "social/network/social.h"

namespace quarrytide {

void Social::init(const Social& fabric)
{
    SocialAuthenticate::install(fabric.getAuthenticate());
    SocialFriends::install(fabric.getFriends());
    SocialRequests::install(fabric.getRequests());
    SocialShare::install(fabric.getShare());
    SocialFriend::socialIdPrefix() = fabric.getSocialIdPrefix();
}

}
