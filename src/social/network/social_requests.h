#pragma once

#include "social/network/social_part.h"
#include "social/records/social_friend.h"

namespace quarrytide {

// Requests that travel through a social network. Sending answers false when the player has cancelled it.
class SocialRequests : public SocialPart<SocialRequests> {
public:
    enum class RequestMode { Send = 0, Ask = 1 };
    struct Request {
        std::string id;
        SocialFriend sender;
        std::string payload;
    };
    // A request that sends a thing, or asks for one.
    struct ObjectRequest {
        Request request;
        std::string objectId;
        RequestMode mode;
    };
    using Ids = std::vector<std::string>; // User ids at the network.

    virtual Task<bool> sendTurnRequest(std::string message, Ids ids) { return finishedTask(false); }
    virtual Task<bool> askForObject(std::string message, Ids ids, std::string objectId) { return finishedTask(false); }
    virtual Task<bool> sendObject(std::string message, Ids ids, std::string objectId) { return finishedTask(false); }
    virtual Task<bool> inviteFriends(std::string message, Ids ids) { return finishedTask(false); }

    virtual Task<std::vector<ObjectRequest>> getPendingRequestsWithPayload() { co_return {}; }
    virtual Task<std::vector<Request>> getPendingRequests() { co_return {}; }
    virtual Task<bool> deleteRequests(std::vector<Request> requests) { return finishedTask(false); }
};

}
