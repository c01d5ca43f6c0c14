#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

enum class SubscriptionDurationUnit { Day, Week, Month, Year };

struct SubscriptionDuration : JSONSupport {
    SubscriptionDurationUnit unit = SubscriptionDurationUnit::Day;
    int periods = 0;

    void fields(Fields& f) override
    {
        f("unit", unit);
        f("periods", periods);
    }
};

struct SubscriptionMetadata : JSONSupport {
    SubscriptionDuration subscriptionDuration;
    std::optional<SubscriptionDuration> trialDuration;
    JSONObject trialPrice; // none without a trial

    void fields(Fields& f) override
    {
        f("subscriptionDuration", subscriptionDuration);
        f("trialDuration", trialDuration, ifSet);
        f("trialPrice", trialPrice, ifSet);
    }
};

// A subscription as the price list offers it.
struct RealMoneySubscription : JSONSupport {
    std::string subscriptionId; // the game's name for it, such as vip
    std::string productId; // at the store, without its prefix
    int dollarPrice = 0;
    std::string title;
    std::string description;
    SubscriptionMetadata subscriptionMetadata;

    void fields(Fields& f) override
    {
        f("subscriptionId", subscriptionId);
        f("productId", productId);
        f("dollarPrice", dollarPrice);
        f("title", title);
        f("description", description);
        f("subscriptionMetadata", subscriptionMetadata);
    }
};

}
