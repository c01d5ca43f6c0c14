#pragma once

#include "social/network/social_part.h"

namespace quarrytide {

// Posts to the player's feed at a social network.
class SocialShare : public SocialPart<SocialShare> {
public:
    struct Share {
        std::string title, description, caption;
        std::string image, url; // Both are addresses.
        std::string refId;
    };
    virtual Task<bool> share(Share shareInfo) { return finishedTask(false); }
};

}
