/*
 * Turns the game's price list into store subscriptions and keeps one observable status for each
 * game subscription id. createManager() has to run first, as it brings the api and the list that
 * initSubscriptions() registers with the provider. A subscription that the store reports without a
 * waiting buyer only raises hasUnprocessedSubscriptions. processPendingSubscriptions() later
 * confirms those that have a receipt but no valid status.
 */
#include "shop/store/subscriptions_core_manager.h"

#include "data/loading/loading_task_v2.h"
#include "engine/core/log.h"
#include "shell/startup/api_auth.h"
#include "shell/tools/time_format.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Unknown, lapsed and missing subscriptions all get this same status, in which only the id is
// filled in.
PlayerActiveSubscription notSubscribed(const std::string& id)
{
    PlayerActiveSubscription status;
    status.subscriptionId = id;
    return status;
}

std::string durationLine(const SubscriptionDuration& duration)
{
    return fmt::format("{} | {} | {}", duration.ToString(),
        TimeFormatMS::formatTimeSingleComponent(duration.getDuration()), duration.displayText());
}
}

// ---- Setting up ---------------------------------------------------------------------------------------------------

Own<ILoadingTaskV2> SubscriptionsCoreManager::getLoadingTask(Own<ISubscriptionsApi> api)
{
    return LoadingTaskV2::create("SubscriptionsCoreManager", [api] { createManager(api); });
}

void SubscriptionsCoreManager::createManager(Own<ISubscriptionsApi> api)
{
    // The old instance goes first, so that its statuses, list and flag don't reach the new one.
    removeInstance();
    Instance().init(std::move(api));
}

void SubscriptionsCoreManager::init(Own<ISubscriptionsApi> newApi)
{
    api = std::move(newApi);
    // The list is taken once. A changed price list needs a new manager.
    subscriptions = api->getSubscriptionsList();
}

void SubscriptionsCoreManager::initSubscriptions(PaymentProvider& provider) const
{
    for (const RealMoneySubscription& entry : subscriptions) {
        // addSubscription() would throw on a repeated id and end the loop, so the entry is logged
        // and skipped while the rest still gets registered. The provider lives longer than this
        // manager, so entries from an earlier registration are skipped in the same way.
        if (provider.allSubscriptions().contains(entry.productId)) {
            logError("[Subscriptions] The price list names " + entry.productId + " twice");
            continue;
        }
        const auto subscription = InAppSubscription::create(InAppPrice::centBelow(entry.dollarPrice));
        // The entry is copied, because the title is asked for long after the loop. The title "VIP"
        // with a duration shown as "1 month" gives "VIP, 1 month", put together anew at each call.
        subscription->title = [entry] {
            return entry.title + ", " + entry.subscriptionMetadata.subscriptionDuration.displayText();
        };
        subscription->subscriptionMetadata = entry.subscriptionMetadata;
        subscription->gameSubscriptionId = entry.subscriptionId;
        provider.addSubscription(entry.productId, subscription);
    }
}

void SubscriptionsCoreManager::onInitMade(PaymentProvider& provider)
{
    // The provider calls this after each successful start, which may come before createManager().
    // Without the api there is no context to tie the listener to. A repeated start subscribes
    // again, which changes nothing, since the listener only raises a flag.
    if (!api) return;
    provider.onNewActiveSubscription.subscribe(
        api->context(), [this](const PaymentProvider::PurchaseResult&) { hasUnprocessedSubscriptions = true; });
}

// ---- What the player has --------------------------------------------------------------------------------------------

IBehaviorSubject<PlayerActiveSubscription> SubscriptionsCoreManager::statusOf(const std::string& id)
{
    // The status is created at the first request, so a listener can subscribe before the player's
    // subscriptions are known. The returned handle shares its value with the map, and later
    // changes reach that listener.
    if (const auto* known = activeSubscriptions.get(id)) return *known;
    return activeSubscriptions.set(id, BehaviorSubject<PlayerActiveSubscription>(notSubscribed(id)));
}

IBehaviorSubjectReadonly<PlayerActiveSubscription> SubscriptionsCoreManager::getSubscriptionStatus(
    const std::string& id)
{
    return statusOf(id);
}

// The list counts as complete: a known id that it leaves out is reset. With "vip" and "pro" known
// and only "vip" listed, "pro" becomes not subscribed.
void SubscriptionsCoreManager::setActiveSubscriptions(const std::vector<PlayerActiveSubscription>& list)
{
    // One moment is used for the whole list, so entries with the same end are judged alike. An
    // entry that ends exactly now counts as over.
    const BackendTime now = BackendTime::Now();
    for (const PlayerActiveSubscription& entry : list)
        statusOf(entry.subscriptionId).setValue(entry.validUntil > now ? entry : notSubscribed(entry.subscriptionId));

    std::vector<std::string> missing; // A listener may ask for another status, which adds to the map.
    for (const auto& [id, status] : activeSubscriptions)
        if (std::ranges::find(list, id, &PlayerActiveSubscription::subscriptionId) == list.end()) missing.push_back(id);
    for (const std::string& id : missing) statusOf(id).setValue(notSubscribed(id));
}

std::vector<PlayerActiveSubscription> SubscriptionsCoreManager::getActiveSubscriptions() const
{
    std::vector<PlayerActiveSubscription> valid;
    for (const auto& [id, status] : activeSubscriptions)
        if (status.value().isValid()) valid.push_back(status.value());
    return valid;
}

// ---- What the store sells -------------------------------------------------------------------------------------------

Own<InAppSubscription> SubscriptionsCoreManager::getSubscription(const std::string& productId) const
{
    const auto* found = PaymentProvider::Instance().allSubscriptions().get(productId);
    return found ? *found : nullptr;
}

std::vector<std::string> SubscriptionsCoreManager::getSubscriptionsGroup(
    const std::string& subscriptionId, const std::optional<std::vector<std::string>>& productIdFilter) const
{
    std::vector<std::string> productIds;
    for (const RealMoneySubscription& entry : subscriptions) {
        // No filter lets every product pass, while an empty list lets none pass. The result keeps
        // the order of the price list.
        const bool passes = !productIdFilter || std::ranges::count(*productIdFilter, entry.productId) > 0;
        if (entry.subscriptionId == subscriptionId && passes) productIds.push_back(entry.productId);
    }
    return productIds;
}

std::string SubscriptionsCoreManager::getSubscriptionsDebugInfo() const
{
    std::string text;
    for (const auto& [id, subscription] : PaymentProvider::Instance().allSubscriptions()) {
        const SubscriptionMetadata& metadata = subscription->subscriptionMetadata;
        text += fmt::format("Subscription Info\nID: {}\nStoreId: {}\nPrice: {}\nDuration: {}\n{}\n{}\n", id,
            subscription->storeId, subscription->price.ToString(), durationLine(metadata.subscriptionDuration),
            metadata.trialDuration ? "Trial Duration: " + durationLine(*metadata.trialDuration) : "NO TRIAL",
            std::string(25, '='));
    }
    return text;
}

// ---- Buying and restoring -------------------------------------------------------------------------------------------

Task<PaymentProvider::PurchaseResult> SubscriptionsCoreManager::buySubscriptionAsync(
    Own<InAppSubscription> subscription, std::string paymentId, PaymentProvider::TransactionCallbacks purchaseEvents)
{
    auto result =
        co_await PaymentProvider::Instance().buyProductAsync(subscription, paymentId, std::move(purchaseEvents));
    // A failed purchase brings an empty storeProduct, so this gives false and success stays false.
    // A successful one is confirmed here, and the caller has no confirming left to do.
    if (!handleBoughtSubscription(result.storeProduct)) result.success = false;
    co_return result;
}

bool SubscriptionsCoreManager::handleBoughtSubscription(const StoreNativeProduct& nativeProduct)
{
    if (!nativeProduct) return false;
    PaymentProvider::Instance().confirmPayment(nativeProduct);
    // A free trial is confirmed like a paid period but isn't logged as a renewal. The api must be
    // set by now.
    if (!nativeProduct.getUnderlyingProduct()->inFreeTrial) api->logSubscriptionRenewal(nativeProduct);
    return true;
}

Task<bool> SubscriptionsCoreManager::restorePurchases()
{
    logInfo("[Subscriptions] starting restoring purchases");
    const bool restored = co_await PaymentProvider::Instance().restorePurchases();
    logInfo(std::string("[Subscriptions] restoring purchases result=") + (restored ? "True" : "False"));
    // The flag is raised even when restoring has failed, so receipts that the store already holds
    // are checked too. Processing has to wait for the game to load, because it compares the
    // receipts with the statuses.
    hasUnprocessedSubscriptions = true;
    co_await ApiAuth::waitWhileTheGameLoads(); // Only the player record tells which subscriptions are missing there.
    processPendingSubscriptions();
    co_return restored;
}

// Without a receipt the player has never paid for the subscription, or it has run out.
void SubscriptionsCoreManager::processPendingSubscriptions()
{
    // The flag is lowered before the work starts, so a subscription reported meanwhile raises it
    // again for the next call.
    if (!std::exchange(hasUnprocessedSubscriptions, false)) return;
    try {
        // A receipt for a "vip" product is handled while the "vip" status isn't valid, and skipped
        // once it is. Confirming doesn't change the status, which comes from
        // setActiveSubscriptions().
        for (const auto& [id, subscription] : PaymentProvider::Instance().allSubscriptions())
            if (subscription->nativeProduct.getReceipt()
                && !statusOf(subscription->gameSubscriptionId).value().isValid())
                handleBoughtSubscription(subscription->nativeProduct);
    } catch (const std::exception& error) {
        // An error ends this round and is only logged, so restorePurchases() still returns the
        // store's answer.
        logException(error);
    }
}

}
