#pragma once

#include "data/time/backend_time.h"
#include "social/records/request_data.h"

namespace quarrytide {

// When each kind of request last went to each player. The same request may be sent again after twelve hours.
struct RequestsHistory : JSONSupport {
    static constexpr int64_t REQUESTS_INTREVAL = 43'200'000; // milliseconds

    OrderedMap<std::string, BackendTime> lastRequests;

    static std::string getToken(const RequestData& request) { return request.requestType + "::" + request.recipientId; }
    bool canSendRequest(const RequestData& request) const;
    void onRequestSent(const RequestData& request);

    JSONObject toJSON() const override; // Leaves out what no longer holds anything back.
    void fromJSON(const JSONObject& json) override;
};

}
