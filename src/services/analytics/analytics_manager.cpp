/*
 * Reports log-ins, purchases and currency movements to the analytics services and keeps the
 * player's running statistics. Currency events meet in logGameEconomyEvent(), which sends them,
 * adds them to userInfo and saves it, but does nothing until init() has set isInit. Payments are
 * judged against the transactions already in the player record. One switch, set from a stored flag
 * and from test purchases, decides whether anything is reported.
 */
#include "services/analytics/analytics_manager.h"

#include "backend/config/pricelist_manager.h"
#include "backend/config/trellis_analytics.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "data/storage/secured_key_value.h"
#include "data/time/time_utils.h"
#include "economy/records/amounts.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "services/analytics/delta_dna_analytics.h"
#include "services/analytics/statistics_providers.h"
#include "services/game_hooks.h"
#include "services/records/user_info_save_action.h"

#include <numeric>

namespace quarrytide {

namespace {
constexpr auto STORAGE_PLAYER_STATS_PERSISTENT = "analytics.stats.user"; // where older clients kept the statistics
constexpr auto EVENT_ID_FIRST_PURCHASE = "First Purchase";
constexpr int ANALYTICS_VERSION = 2;
constexpr int ANALYTICS_BIG_PURCHASE = 10; // dollars
constexpr int ANALYTICS_TOTAL_BIG_PURCHASE = 100;
constexpr int MAX_CRYSTALS_TRANSACTION = 50000; // nobody who plays fair gets more at once

constexpr int64_t hour = 3'600'000;

const std::vector<PaymentBriefInfo>& transactions()
{
    return Api::Instance().currentPlayer()->coreData->transactions;
}

// Whole hours make days, and the nearest day counts.
int roundedDays(int64_t milliseconds)
{
    // Dividing first makes the number small enough for 32 bits, which hold less than 25 days of
    // milliseconds. 35 h 59 min becomes 35 hours, 1.46 days and so 1; 37 hours become 1.54 days
    // and so 2.
    return roundToInt(static_cast<float>(static_cast<int32_t>(milliseconds / hour)) / 24.f);
}

// More than a year, or less than nothing, counts as unknown.
int timestampDiffToDays(int64_t timePassed)
{
    // 365 days stay 365, and 366 become -1. A clock that is five hours behind still gives 0,
    // because the rounding comes before the check.
    const int days = roundedDays(timePassed);
    return days > 365 || days < 0 ? -1 : days;
}

int daysSinceInstall()
{
    // Counts from the creation of the player record, not from the installation on this device.
    return timestampDiffToDays(BackendTime::Now().timeSince(Api::Instance().currentPlayer()->created));
}

StatisticsParameters getBasicTransactionParameters(RefererCategory referer, const std::string& refererId)
{
    return {{"referer", enumName(referer)}, {"refererId", refererId}};
}

StatisticsParameters getPaymentStatisticsParameters(
    RefererCategory referer, const std::string& refererId, const std::string& fullId)
{
    StatisticsParameters parameters = getBasicTransactionParameters(referer, refererId);
    // The number of transactions in the record so far, thus 0 for a first payment that is not in
    // it yet. Without a valid time it is 0 as well.
    parameters.setInt("purchaseIndex", BackendTime::isTimeValid() ? static_cast<int>(transactions().size()) : 0);
    parameters.setInt("daysSinceInstall", daysSinceInstall());
    parameters.setString("fullId", fullId);
    return parameters;
}

// The product id is a parameter because callers report different forms of it; price and store
// transaction always come from the product.
RealMoneyPayment paymentOf(const PaymentBriefInfo& payment, const std::string& productId, const PaidProduct& product)
{
    return {payment.transactionId.toString(), productId, product.price, "InApp", product.storeTransactionId};
}
}

// ---- Life cycle ---------------------------------------------------------------------------------------------------

Routine AnalyticsManager::init()
{
    // Comes first because logAppLogin() below already sends an event through it.
    DeltaDnaAnalytics::Instance().init();

    const auto stored = SecuredKeyValue::readAsync<AccumulatedUserInfo>(STORAGE_PLAYER_STATS_PERSISTENT);
    while (!stored.done()) co_yield nextStep;
    // Moves the old statistics over once: they are handed to the save before the old key is
    // deleted. If reading fails or finds nothing, the key and userInfo stay as they are.
    if (!stored.failed() && stored.result()) {
        userInfo = stored.result();
        saveUser();
        SecuredKeyValue::deleteKey(STORAGE_PLAYER_STATS_PERSISTENT);
    }

    auto& context = MergeApi::ManagersContext();
    Api::Instance().playerUpdate.subscribe(&context, [this](const Own<Player>& player) {
        if (player) onPlayerUpdated(*player);
    });
    logAppLogin();
    isInit = true;
    // Gives a player who has no level-up time yet a starting point. Without a valid time this is
    // left to a later init().
    if (!userInfo->lastLevelUp.isTimeSet() && BackendTime::isTimeValid()) {
        userInfo->lastLevelUp = BackendTime::Now();
        saveUser();
    }
    // The new value is ignored since refreshNoAnalytics() reads it again, together with the
    // device's own flag.
    GameHooks::current->hasSandboxTransactions().subscribe(&context, [this](bool) { refreshNoAnalytics(); });
}

void AnalyticsManager::onPlayerUpdated(const Player& player)
{
    // Points at the statistics of the newest record; otherwise counting would go on in those of
    // the record before it.
    userInfo = player.coreData->userInfo;
}

void AnalyticsManager::logAppLogin()
{
    if (!BackendTime::isTimeValid()) return;
    // A failure in here is only logged, so the balance event below and the rest of init() still
    // follow.
    try {
        reportRetentionDays();
        const int64_t now = BackendTime::Now().asBackendTime();
        Statistics2::logEvent("Activity Date",
            {{"dayId", roundedDays(now)}, {"date", TimeUtilsMS::getDateString(now)},
                {"analyticsVersion", ANALYTICS_VERSION}});
    } catch (...) {
        logException(std::current_exception());
    }
    DeltaDnaAnalytics::Instance().logEvent("game_open_balance");
}

void AnalyticsManager::reportRetentionDays()
{
    constexpr auto key = "retentionDays";
    auto& store = TrellisAnalytics::Instance();
    const int64_t age = BackendTime::Now().timeSince(Api::Instance().currentPlayer()->created);
    // Counts full days that have passed, unlike roundedDays(), which rounds to the nearest.
    const int days = static_cast<int>(age / TimeUtilsMS::days(1));
    const int reported = store.getIntDataKey(key);
    // The store keeps the highest day handled so far, so each mark is sent once. With 2 stored, a
    // player who returns on day 8 sends both events and stores 8; another log-in that day ends
    // here.
    if (reported >= days) return;
    if (days >= 3 && reported < 3) logAttributionEvent("d3_retained");
    if (days >= 7 && reported < 7) logAttributionEvent("d7_retained");
    store.setDataKey(key, days);
}

void AnalyticsManager::logAttributionEvent(const std::string& eventId, StatisticsParameters args)
{
    Statistics2_Adjust::logDirectEvent(eventId, args);
    Statistics2::logEvent(eventId, &args);
}

// ---- Statistics ---------------------------------------------------------------------------------------------------

Own<AccumulatedUserInfo> AnalyticsManager::getUserInfo() const
{
    // Before a player update or old statistics have set userInfo, the current player's record
    // answers directly.
    return userInfo ? userInfo : Api::Instance().currentPlayer()->coreData->userInfo;
}

void AnalyticsManager::saveUser(PendingActionMode mode)
{
    ApiPendingActions::addAction(make<UserInfoSaveAction>(getUserInfo()), mode);
}

void AnalyticsManager::reset()
{
    // Puts a new object in place instead of clearing the old one, to which others may still point.
    userInfo = make<AccumulatedUserInfo>();
    saveUser();
}

int AnalyticsManager::getTodayWatchedRewardedVideos() const
{
    // Nothing resets the counter at midnight; it just counts as 0 once the last video was on
    // another day. Testing isInit first also keeps userInfo from being read too early.
    const bool today = isInit && BackendTime::isSameDeviceDay(userInfo->lastRewardedVideo, BackendTime::Now());
    return today ? userInfo->rewardedVideosToday : 0;
}

void AnalyticsManager::saveRewardedVideoImpression()
{
    if (!userInfo) return; // a video that ends between two log-ins
    // The count must be taken before the time is renewed. After 5 videos yesterday, today's first
    // gives 0 + 1 = 1; with the time set first it would give 6.
    userInfo->rewardedVideosToday = getTodayWatchedRewardedVideos() + 1;
    userInfo->lastRewardedVideo = BackendTime::Now();
    saveUser();
}

void AnalyticsManager::setNotAnalytics(bool value)
{
    // Set before the refresh, which reads the flag back.
    noAnalyticsFlag.setValue(value);
    refreshNoAnalytics();
}

void AnalyticsManager::refreshNoAnalytics()
{
    // Either reason is enough, so the end of test purchases doesn't bring back a device that is
    // excluded by its flag.
    Statistics2::setDoNotReport(noAnalyticsFlag.value() || GameHooks::current->hasSandboxTransactions().value());
}

void AnalyticsManager::checkMaxTransaction(PaymentCurrency currency, int priceAmount)
{
    // Exactly 50000 crystals still pass, 50001 exclude. This only ever sets the flag; a later
    // normal amount doesn't clear it.
    if (currency == PaymentCurrency::Crystals && priceAmount > MAX_CRYSTALS_TRANSACTION) setNotAnalytics(true);
}

// ---- Purchases with real money ------------------------------------------------------------------------------------

void AnalyticsManager::logRealMoneyPaymentInitiated(
    const PaymentBriefInfo& payment, const PaidProduct& product, RefererCategory referer, const std::string& refererId)
{
    // Here the payment carries the plain product id, and the full one travels in the parameters.
    // Cancelled and completed payments carry a full id in both places.
    Statistics2::logRealMoneyPaymentInitiated(paymentOf(payment, product.id, product),
        getPaymentStatisticsParameters(referer, refererId, payment.fullProductId()));
}

void AnalyticsManager::logRealMoneyPaymentCancel(
    const PaymentBriefInfo& payment, const PaidProduct& product, RefererCategory referer, const std::string& refererId)
{
    const std::string fullId = payment.fullProductId();
    Statistics2::logRealMoneyPaymentCancel(
        paymentOf(payment, fullId, product), getPaymentStatisticsParameters(referer, refererId, fullId));
    logAttributionEvent("purchase_failed", {{"SKU", fullId}});
}

void AnalyticsManager::logRealMoneyPayment(const PaymentBriefInfo& payment, const PaidProduct& product,
    RefererCategory referer, const std::string& refererId, const Event& currentEvent)
{
    // Must run before the payment is added to the player's transactions: the first-purchase,
    // big-purchase and total checks below all take that list as what was bought earlier.
    const std::string productId = payment.fullGameProductId();
    auto& prices = PricelistManager::Instance();
    RealMoneyPayment paid = paymentOf(payment, productId, product);
    // Drops the "InApp" that paymentOf() fills in, so a product without a known benefit is
    // reported without a category.
    paid.category.clear();
    PaymentProductId id{payment.gameProductId};
    if (!payment.variationId.empty()) id.childProductId = payment.variationId;
    // Without a benefit there is no economy event for the contents, but the payment itself is
    // still reported.
    if (const auto* benefit = prices.getPurchaseBenefit(id)) {
        paid.category = benefit->category;
        logProductPurchase(GameEconomyType::Purchased, *benefit, productId, referer, currentEvent);
    }
    Statistics2::logRealMoneyPayment(paid, getPaymentStatisticsParameters(referer, refererId, productId));

    NewAnalyticsManager::Instance().logRealMoneyTransaction(paid);
    madePurchaseDuringSession = true;
    const auto& earlier = transactions();
    if (earlier.empty()) {
        madeFirstPurchaseDuringSession = true;
        logPurchaseEvent(productId, EVENT_ID_FIRST_PURCHASE);
    }
    const int price = prices.getDollarPrice(productId);
    // Looks for an earlier payment of 10 dollars or more. After payments of 5 and 9, one of 12 is
    // the first big one; the next of 12 finds it in the list and sends nothing.
    const bool hadBigOne = std::ranges::any_of(
        earlier, [](const PaymentBriefInfo& one) { return one.dollarPrice >= ANALYTICS_BIG_PURCHASE; });
    if (!hadBigOne && price >= ANALYTICS_BIG_PURCHASE) logPurchaseEvent(productId, "First Big Purchase");
    const int total = std::accumulate(
        earlier.begin(), earlier.end(), 0, [](int sum, const PaymentBriefInfo& one) { return sum + one.dollarPrice; });
    // True only for the payment that crosses the limit: 95 + 10 = 105 sends the event, and the
    // following one starts from 105 and doesn't.
    if (total < ANALYTICS_TOTAL_BIG_PURCHASE && total + price >= ANALYTICS_TOTAL_BIG_PURCHASE)
        logPurchaseEvent(productId, "Total Big Purchase");
}

void AnalyticsManager::logPurchaseEvent(const std::string& productId, const std::string& eventName)
{
    Statistics2::logEvent(eventName, {{"purchaseId", productId}});
}

void AnalyticsManager::logRealMoneySubscriptionRenewal(const PaidProduct& subscription)
{
    constexpr auto renewal = "SubscriptionRenewal";
    // There is no PaymentBriefInfo for a renewal, so the store's transaction id fills both id
    // fields. The session flags and the first-purchase checks are left alone.
    Statistics2::logRealMoneyPayment({subscription.storeTransactionId, subscription.id, subscription.price, renewal,
                                         subscription.storeTransactionId},
        getPaymentStatisticsParameters(RefererCategory::SubscriptionRenewal, renewal, subscription.id));
    Statistics2::logEvent("subscription_renewal", {{"productId", subscription.id}});
    logPurchaseEvent(subscription.id, "subscription_renewal"); // readers know it by either parameter
}

// ---- Currencies ---------------------------------------------------------------------------------------------------

void AnalyticsManager::logInnerCurrencyUsage(const std::string& productId, const TransactionBenefit* prize,
    int priceAmount, PaymentCurrency currency, const PurchaseReferer& referer, const Event& currentEvent)
{
    const std::string name = enumName(currency);
    auto parameters = getBasicTransactionParameters(referer.referer, referer.refererId);
    Statistics2::logInnerMoneyPayment(productId, 1, priceAmount, name, enumName(referer.referer), parameters);
    // Added only after logInnerMoneyPayment(), which gets the price and product as arguments and
    // needs just the referer here. The key is the currency's name in lower case.
    parameters.setInt(lowerCase(name), priceAmount);
    parameters.setString("productId", productId);
    Statistics2::logEvent(name + " Usage", &parameters);
    // With a prize, the spending is reported together with it by logInAppPurchase() below.
    // PartOfEvent keeps logGameEconomyEvent() from also reporting it alone; the statistics count
    // it either way.
    logGameEconomyEvent(prize ? GameEconomyAnalyticsType::PartOfEvent : GameEconomyAnalyticsType::Standalone,
        GameEconomyType::Consumed, currency, priceAmount, referer.referer, currentEvent, productId);
    if (prize)
        NewAnalyticsManager::Instance().logInAppPurchase(
            NewAnalyticsManager::getBenefitSpentForCurrency(GameEconomyType::Consumed, currency, priceAmount, {}),
            *prize);
}

void AnalyticsManager::logProductPurchase(GameEconomyType type, const TransactionBenefit& benefit,
    const std::string& fullProductId, RefererCategory category, const Event& eventInfo)
{
    GameHooks::current->logBenefit(
        GameEconomyAnalyticsType::PartOfEvent, benefit, category, eventInfo, fullProductId, type);
}

void AnalyticsManager::logGameEconomyEvent(GameEconomyAnalyticsType analyticsType, GameEconomyType type,
    PaymentCurrency currency, int priceAmount, RefererCategory referer, const Event& currentEvent,
    const std::string& productId, const std::string& parentId)
{
    if (!isInit) return;
    // Comes before the event is sent, so that an exclusion is already in force for the amount that
    // caused it.
    checkMaxTransaction(currency, priceAmount);

    const std::string resource = lowerCase(enumName(currency));
    // A parent id goes in front of the resource: coins from a parent "chest" are named
    // "chest.coins".
    DeltaDnaAnalytics::Instance().logEvent("game_economy",
        {{"resource_name", parentId.empty() ? resource : parentId + '.' + resource}, {"resource_quantity", priceAmount},
            {"source_type", lowerCase(enumName(type))}, {"source_context", enumName(referer)},
            {"source_context_detail", productId}},
        currentEvent);
    // Counted before saveUser(), so that the save includes this amount.
    countCurrency(type, currency, priceAmount);
    saveUser();
    if (analyticsType == GameEconomyAnalyticsType::Standalone
        && NewAnalyticsManager::shouldReportCurrency(type, currency))
        NewAnalyticsManager::Instance().logMergeItemCollected(
            productId, NewAnalyticsManager::getBenefitReceivedForCurrency(type, currency, priceAmount, parentId));
}

void AnalyticsManager::countCurrency(GameEconomyType type, PaymentCurrency currency, int amount)
{
    const auto count = [amount](int& sum) { sum = addAmount(sum, amount); };
    const bool earned = type == GameEconomyType::Earned;
    if (currency == PaymentCurrency::Coins) count(earned ? userInfo->coinsEarned : userInfo->coinsSpent);
    if (currency == PaymentCurrency::Crystals) count(earned ? userInfo->crystalsEarned : userInfo->crystalsSpent);
    // Energy has a sum only for spending, so earned energy ends here and never reaches a
    // milestone.
    if (currency != PaymentCurrency::Energy || earned) return;
    count(userInfo->energySpent);
    for (const int milestone : {140, 220, 340, 580})
        if (userInfo->energySpent == milestone) logAttributionEvent("energy_" + std::to_string(milestone));
}

RefererCategory AnalyticsManager::getReferer(MergeConsumableSource source)
{
    // None and RemovePhase have no case of their own and give Unknown, as will a new source until
    // it gets one.
    switch (source) {
    case MergeConsumableSource::PickFromBoard:
        return RefererCategory::MergePickFromBoard;
    case MergeConsumableSource::SellUndo:
        return RefererCategory::MergeSellUndo;
    case MergeConsumableSource::MarketOffer:
        return RefererCategory::Market;
    default:
        return RefererCategory::Unknown;
    }
}

}
