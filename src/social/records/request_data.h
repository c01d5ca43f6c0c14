/*
 * Describes a request that goes to another player, by its recipient and its kind. The kind is an
 * open text: the constants name three of them, and nothing here refuses another.
 */
#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

struct RequestType {
    static constexpr auto FRIEND_REQUEST = "friend-request";
    static constexpr auto ASK_ENERGY = "ask-energy";
    static constexpr auto SEND_ENERGY = "send-energy";
};

// A request to another player.
struct RequestData : JSONSupport {
    std::string recipientId;
    std::string requestType;

    RequestData() = default;
    RequestData(std::string recipientId, std::string requestType)
        : recipientId(std::move(recipientId))
        , requestType(std::move(requestType))
    {
    }
    void fields(Fields& f) override
    {
        f("recipientId", recipientId);
        f("requestType", requestType);
    }
};

}
