/*
 * Pairs a subscription's id with the moment it runs out, and counts it as valid up to and
 * including that moment.
 */
#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

struct PlayerActiveSubscription : JSONSupport {
    std::string subscriptionId;
    BackendTime validUntil;

    /* The clock is read at each call, so the answer turns false without any change to the record. */
    bool isValid() const { return validUntil >= BackendTime::Now(); }
    friend bool operator==(const PlayerActiveSubscription& a, const PlayerActiveSubscription& b)
    {
        return a.subscriptionId == b.subscriptionId && a.validUntil == b.validUntil;
    }
    void fields(Fields& f) override
    {
        f("subscriptionId", subscriptionId);
        f("validUntil", validUntil);
    }
};

}
