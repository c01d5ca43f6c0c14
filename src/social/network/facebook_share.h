#pragma once

#include "social/network/social_share.h"
#include <map>

namespace quarrytide {

class FacebookShare final : public SocialShare {
public:
    // When it is set, a post links to this address, followed by what the page there should show.
    std::string BackendShareUrl;

    Task<bool> share(Share shareInfo) override;
    std::map<std::string, std::string> getShareInfo(const Share& shareInfo) const; // The fields of the post.
};

}
