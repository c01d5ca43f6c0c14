/*
 * Shapes the JSON bodies of the friends routes: what is asked about friends and pending requests,
 * what is sent or closed, and what comes back. In each struct, fields() pairs a member with its
 * JSON key, so a key must change together with whatever stands at the other end of the route. The
 * structs hold data only and keep no rules of their own.
 */
#pragma once

#include "social/friends/friends_list.h"
#include "social/records/request_data.h"
#include "social/records/request_info.h"

namespace quarrytide {

// What travels as "data" on the routes for friends.

struct ApiGetFriendsRequest : JSONSupport {
    std::vector<FriendSocialId> socialFriends;
    void fields(Fields& f) override { f("socialFriends", socialFriends); }
};

struct ApiGetFriendsResponse : JSONSupport {
    FriendsList::Answer friendsList;
    void fields(Fields& f) override { f("friendsList", friendsList); }
};

struct ApiGetPendingRequestsResponse : JSONSupport {
    std::vector<RequestInfo> requests;
    void fields(Fields& f) override { f("requests", requests); }
};

struct ApiSendRequests : JSONSupport {
    std::vector<RequestData> requests;
    void fields(Fields& f) override { f("requests", requests); }
};

struct ApiDeleteFriend : JSONSupport {
    std::string friendId;
    void fields(Fields& f) override { f("friendId", friendId); }
};

// Closing needs nothing but the ids; RequestsManager::cancelRequests strips its records down to
// them before it calls.
struct ApiConfirmRequests : JSONSupport {
    std::vector<std::string> requestIds;
    void fields(Fields& f) override { f("requestIds", requestIds); }
};

struct ApiConfirmRequest : JSONSupport {
    std::string requestId;
    void fields(Fields& f) override { f("requestId", requestId); }
};

struct ApiConfirmFriendResponse : JSONSupport {
    // Both flags start as false, so a fresh answer claims neither outcome.
    bool friendAdded = false;
    bool tooManyFriends = false;
    void fields(Fields& f) override
    {
        f("friendAdded", friendAdded);
        f("tooManyFriends", tooManyFriends);
    }
};

}
