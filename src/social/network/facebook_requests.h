#pragma once

#include "social/network/social_requests.h"
#include <optional>

namespace quarrytide {

// A request goes to its first 50 recipients. What it sends or asks for is enciphered with a key that all copies of the
// game share.
class FacebookRequests final : public SocialRequests {
public:
    Task<bool> sendTurnRequest(std::string message, Ids ids) override;
    Task<bool> askForObject(std::string message, Ids ids, std::string objectId) override;
    Task<bool> sendObject(std::string message, Ids ids, std::string objectId) override;
    Task<bool> inviteFriends(std::string message, Ids ids) override;

    Task<std::vector<ObjectRequest>> getPendingRequestsWithPayload() override;
    Task<std::vector<Request>> getPendingRequests() override;
    Task<bool> deleteRequests(std::vector<Request> requests) override; // One by one; true when all are gone.
    static Task<bool> deleteRequest(Request request);

    static std::string encodePayload(const std::string& type, const std::string& objectId);
    static std::optional<ObjectRequest> readObjectRequest(const Request& request);
};

}
