/*
 * Shows the offered and active subscriptions, and runs the store's purchases and restores. Each
 * draw reads the manager's lists again; the chosen product and the subscription whose details are
 * open stay in the page. Purchases and restores run as detached tasks through runBehindBusySign,
 * so a draw doesn't wait for them. drawInfo comes after drawCommands, so details show in the same
 * draw in which Show Info is pressed.
 */
#include "devtools/pages/shop/subscriptions_game_test.h"

#include "devtools/console/game_test_api.h"
#include "devtools/pages/page_texts.h"
#include "runtime/util/scope_exit.h"
#include "shell/tools/time_format.h"
#include "shop/store/in_app_subscription.h"
#include "shop/store/subscriptions_core_manager.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// The callable comes by value and stays in the coroutine, so its captures last until the awaited
// task ends.
template <class Start>
Task<> runBehindBusySign(Start start)
{
    const auto loading = *GameTestApi::loading;
    if (loading) loading->show();
    // Hides the sign on an exception too. The captured handle is the one that was shown, even if
    // GameTestApi::loading changes meanwhile.
    const ScopeExit done([loading] {
        if (loading) loading->hide();
    });
    co_await start();
}
}

bool SubscriptionsGameTest::isActive() const
{
    return isPlaying() && SubscriptionsCoreManager::Instance().isEnabled();
}

void SubscriptionsGameTest::drawWidget()
{
    drawAvailable();
    drawActive();
    drawCommands();
    if (currentSubscription) drawInfo(*currentSubscription);
}

void SubscriptionsGameTest::drawAvailable() const
{
    // Two products with one subscriptionId end up under one heading; the first of them creates the
    // group.
    OrderedMap<std::string, Texts> subscriptionGroups;
    for (const RealMoneySubscription& offer : SubscriptionsCoreManager::Instance().offeredSubscriptions())
        subscriptionGroups[offer.subscriptionId].push_back(
            fmt::format("- {} / ${}", offer.productId, offer.dollarPrice));

    Header("Available Subscriptions");
    for (const auto& [group, lines] : subscriptionGroups) {
        Label(group, StyleBoldLabel);
        for (const std::string& line : lines) Label(line);
    }
}

void SubscriptionsGameTest::drawActive() const
{
    const auto& statuses = SubscriptionsCoreManager::Instance().subscriptionStatuses();
    Header("Active Subscriptions");
    if (statuses.empty()) Label("NONE");
    // Remaining times need a valid clock; until then only the heading and a possible NONE are
    // drawn.
    if (!BackendTime::isTimeValid()) return;
    for (const auto& [id, subject] : statuses) {
        const PlayerActiveSubscription status = subject.value();
        Label(fmt::format("- {} [{}]", status.subscriptionId,
            status.isValid() ? PageTexts::timeUntil(status.validUntil) : "Expired"));
    }
}

void SubscriptionsGameTest::drawCommands()
{
    SubscriptionsCoreManager& manager = SubscriptionsCoreManager::Instance();
    Header("Test Subscriptions");
    if (Button("Restore Subscriptions")) forget(runBehindBusySign([&manager] { return manager.restorePurchases(); }));

    Texts productIds;
    for (const RealMoneySubscription& offer : manager.offeredSubscriptions()) productIds.push_back(offer.productId);
    productId = Dropdown("Product Id", productId, productIds);
    if (!productId) return;

    const auto subscription = manager.getSubscription(*productId);
    // The subscription is captured by value because the task can outlive this draw; the manager is
    // a shared instance, so a reference is enough.
    if (Button("Buy product"))
        forget(runBehindBusySign([&manager, subscription] { return manager.buySubscriptionAsync(subscription, ""); }));
    if (Button("Show Info")) currentSubscription = subscription;
}

void SubscriptionsGameTest::drawInfo(const InAppSubscription& subscription) const
{
    const SubscriptionMetadata& metadata = subscription.subscriptionMetadata;
    Header("Subscription Info");
    Label("Id: " + subscription.id);
    Label("StoreId: " + subscription.storeId);
    Label("Price: " + subscription.price.ToString());
    Label("Duration:");
    drawDuration(metadata.subscriptionDuration);
    // Without a trial the details end here, before the trial's price and duration are read.
    if (!metadata.trialDuration) return Label("NO TRIAL");

    Label("Trial Price: " + (metadata.trialPrice ? metadata.trialPrice->ToString() : ""));
    Label("Trial Duration: ");
    drawDuration(*metadata.trialDuration);
}

void SubscriptionsGameTest::drawDuration(const SubscriptionDuration& duration) const
{
    Label("  ToString: " + duration.ToString());
    Label("  TimeFormatMS: " + TimeFormatMS::formatTimeSingleComponent(duration.getDuration()));
    Label("  displayText: " + duration.displayText());
}

}
