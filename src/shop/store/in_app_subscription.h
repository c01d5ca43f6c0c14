#pragma once

#include "shop/records/real_money_subscription.h"
#include "shop/store/i_purchasable_product.h"

namespace quarrytide {

// Something that the store sells for a period.
struct InAppSubscription : IPurchasableProduct {
    std::string gameSubscriptionId; // The status that it gives, such as "vip". Several periods may share one.
    SubscriptionMetadata subscriptionMetadata;

    static Own<InAppSubscription> create(const InAppPrice& price)
    {
        const auto subscription = make<InAppSubscription>();
        subscription->price = subscription->virtualPrice = price;
        return subscription;
    }
};

}
