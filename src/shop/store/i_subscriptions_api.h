/*
 * Declares the interface through which the subscription manager gets a context for its listeners,
 * the list of subscriptions to sell, and a log for renewals.
 */
#pragma once

#include "engine/core/object.h"

#include <vector>

namespace quarrytide {

class ISubjectContext;
class StoreNativeProduct;
struct RealMoneySubscription;

// What the subscription manager needs of the game.
class ISubscriptionsApi : public virtual Object {
public:
    virtual Ref<ISubjectContext> context() const = 0;
    virtual std::vector<RealMoneySubscription> getSubscriptionsList() const = 0;
    virtual void logSubscriptionRenewal(const StoreNativeProduct& nativeProduct) = 0;
};

}
