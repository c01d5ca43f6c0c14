#pragma once

#include "data/json/json_support.h"
#include "shop/records/in_app_price.h"

namespace quarrytide {

enum class SubscriptionDurationUnit { Day, Week, Month, Year };

struct SubscriptionDuration : JSONSupport {
    SubscriptionDurationUnit unit = SubscriptionDurationUnit::Day;
    int periods = 0;

    int64_t getDuration() const; // In milliseconds. A month has 30 days, a year 365.
    std::string displayText() const; // The translated text for a button, such as "7 days".
    std::string ToString() const; // The text for developers, such as "7 (Day)".

    void fields(Fields& f) override
    {
        f("unit", unit);
        f("periods", periods);
    }
};

struct SubscriptionMetadata : JSONSupport {
    SubscriptionDuration subscriptionDuration;
    std::optional<SubscriptionDuration> trialDuration;
    std::optional<InAppPrice> trialPrice;

    void fields(Fields& f) override
    {
        f("subscriptionDuration", subscriptionDuration);
        f("trialDuration", trialDuration, ifSet);
        if (!f.isReading()) return;
        const JSONObject price = f.json().getObject("trialPrice");
        trialPrice = price ? std::optional(InAppPrice::fromJSON(price)) : std::nullopt;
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
