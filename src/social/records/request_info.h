#pragma once

#include "social/records/player_short.h"
#include <algorithm>

namespace quarrytide {

// A request from another player, who is described by its profile.
struct RequestInfo : IFriendInfo, JSONSupport {
    std::string requestId;
    std::string fromId;
    BackendTime requestDate;
    std::string requestType;

    const std::string& friendId() const override { return fromId; }
    void fields(Fields& f) override
    {
        f("requestId", requestId);
        f("fromId", fromId);
        f("requestDate", requestDate);
        f("profile", profile);
        f("requestType", requestType);
    }
};

struct SocialPendingActionsUtils {
    // Removes the first request with this id, if there is one.
    static void deleteRequest(std::vector<RequestInfo>& requests, const std::string& id)
    {
        const auto found = std::ranges::find(requests, id, &RequestInfo::requestId);
        if (found != requests.end()) requests.erase(found);
    }
};

}
