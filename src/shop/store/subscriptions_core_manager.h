#pragma once

#include "runtime/subjects/behavior_subject.h"
#include "shop/records/player_active_subscription.h"
#include "shop/store/i_subscriptions_api.h"
#include "shop/store/in_app_subscription.h"
#include "shop/store/payment_provider.h"

namespace quarrytide {

class ILoadingTaskV2;

// Sells the price list's subscriptions through the store, and tells which of them the player has. Only the player
// record says so: a subscription that was just bought counts from the next record on. It lives for the whole run.
class SubscriptionsCoreManager final : public Singleton<SubscriptionsCoreManager> {
public:
    static Own<ILoadingTaskV2> getLoadingTask(Own<ISubscriptionsApi> api);
    static void createManager(Own<ISubscriptionsApi> api);

    void init(Own<ISubscriptionsApi> newApi);
    bool isEnabled() const { return static_cast<bool>(api); }
    void initSubscriptions(PaymentProvider& provider) const; // Registers them, before the store starts.
    void onInitMade(PaymentProvider& provider);

    // A subscription that the player doesn't have is valid until BackendTime::Unknown.
    IBehaviorSubjectReadonly<PlayerActiveSubscription> getSubscriptionStatus(const std::string& id);
    void setActiveSubscriptions(const std::vector<PlayerActiveSubscription>& list);
    std::vector<PlayerActiveSubscription> getActiveSubscriptions() const;

    // For the developer console: what the price list offers, and all statuses, the expired ones too.
    const std::vector<RealMoneySubscription>& offeredSubscriptions() const { return subscriptions; }
    const OrderedMap<std::string, BehaviorSubject<PlayerActiveSubscription>>& subscriptionStatuses() const
    {
        return activeSubscriptions;
    }

    Own<InAppSubscription> getSubscription(const std::string& productId) const;
    std::vector<std::string> getSubscriptionsGroup(
        const std::string& subscriptionId, const std::optional<std::vector<std::string>>& productIdFilter = {}) const;
    std::string getSubscriptionsDebugInfo() const;

    Task<PaymentProvider::PurchaseResult> buySubscriptionAsync(Own<InAppSubscription> subscription,
        std::string paymentId, PaymentProvider::TransactionCallbacks purchaseEvents = {});
    Task<bool> restorePurchases();
    void processPendingSubscriptions(); // Finishes those that the store holds and the player record doesn't list.

private:
    IBehaviorSubject<PlayerActiveSubscription> statusOf(const std::string& id);
    bool handleBoughtSubscription(const StoreNativeProduct& nativeProduct);

    Own<ISubscriptionsApi> api;
    std::vector<RealMoneySubscription> subscriptions;
    OrderedMap<std::string, BehaviorSubject<PlayerActiveSubscription>> activeSubscriptions;
    bool hasUnprocessedSubscriptions = true;
};

}
