#pragma once

#include "backend/records/pending_action_mode.h"
#include "board/model/merge_item_quantity.h"
#include "data/storage/key_value_reader.h"
#include "services/analytics/in_game_event_info.h"
#include "services/analytics/new_analytics_manager.h"
#include "services/analytics/statistics2.h"
#include "services/records/accumulated_user_info.h"

namespace quarrytide {

struct PaymentBriefInfo;
struct Player;
struct TransactionBenefit;
struct OrdersRecipe;

// What events tell by name; only the first of these is never sent (see getReferer()).
enum class MergeConsumableSource { None = 0, PickFromBoard = 1, SellUndo = 2, RemovePhase = 3, MarketOffer = 4 };
enum class BubbleUnlockType { RvOnly = 0, CrystalsOnly = 1 };
enum class SpinCurrency { Free = 0, Video = 1, Crystals = 2, None = 3 };
enum class SocialAnalyticsEvents { VisitFriendFarm = 0, SendFriendRequest = 1, AcceptFriendRequest = 2 };
enum class OfferReferrer { SalePopUp = 0 };

// A friend as events describe them.
struct FriendDetails {
    std::string userId;
    std::string name;
    int totalFriends = 0;
};

// The game's events for analytics: one operation for each, named after what happened. It also keeps the player's
// statistics and decides whether this player is reported at all.
//
//     AnalyticsManager::Instance().logRateGameAction(AnalyticsManager::RateType::Rate_Clicked);
class AnalyticsManager : public AsyncManager<AnalyticsManager>,
                         public IRewardedVideoAnalytics,
                         public IInterstitialVideoAnalytics {
public:
    using Event = Own<InGameEventInfo>; // the live event or the board that it happened in; may be none

    enum class BubbleAction {
        Appear = 0,
        BuyOutClick = 1,
        BuyOutFailed = 2,
        BuyOutFinishedCrystals = 3,
        BuyOutFinishedRV = 4,
        DropedOut = 5,
    };
    enum class ExtraObjectAction { Appear = 0, BuyOutClick = 1, BuyOutFailed = 2, BuyOutFinishedCrystals = 3 };
    enum class FlyRvAction { Appear = 0, BuyOutClick = 1, BuyOutFailed = 2, BuyOutFinishedRvBonus = 3 };
    enum class ExtraIslandAction {
        BuyOutClick = 0,
        BuyOutFailed = 1,
        BuyOutFinished = 2,
        BuyOutFinishedCrystals = 3,
        BuyOutCanceled = 4,
    };
    enum class OfferState { Conversion = 0, ShowOffer = 1 };
    enum class RateType { Rate_Promt_Opened = 0, Rate_Clicked = 1, Native_Rate_Opened = 2 };
    enum class InviteReferrer {
        Right_Panel_Messages = 0,
        Lives_Popup = 1,
        Invite_Friends_Popup = 2,
        FriendsPopUp = 3,
    };
    enum class InviteType { Invite_Promt_Opened = 0, Invite_Clicked = 1 };
    enum class GrowUp { StartEvent = 0, FirstPrize = 1, SecondPrice = 2, FinishEvent = 3 };

    // After each authentication, once the player record is there.
    Routine init() override;

    // The player's statistics. Until init() has ended, economy events and wheel spins are neither counted nor sent.
    Own<AccumulatedUserInfo> userInfo; // The statistics inside the player record. It is none before init().
    Own<AccumulatedUserInfo> getUserInfo() const;
    void saveUser(PendingActionMode mode = PendingActionMode::SaveAndNotifyLater);
    void reset(); // Resets the statistics to those of a new player.
    int getTodayWatchedRewardedVideos() const;
    void saveRewardedVideoImpression();
    bool madePurchaseDuringSession = false;
    bool madeFirstPurchaseDuringSession = false;

    // Whether the player is reported: not after test purchases, and never again once this device is excluded.
    void setNotAnalytics(bool value);
    void refreshNoAnalytics();
    void checkMaxTransaction(PaymentCurrency currency, int priceAmount); // excludes whoever can't have played fair

    // Purchases with real money
    void logRealMoneyPaymentInitiated(const PaymentBriefInfo& payment, const PaidProduct& product,
        RefererCategory referer, const std::string& refererId);
    void logRealMoneyPaymentCancel(const PaymentBriefInfo& payment, const PaidProduct& product, RefererCategory referer,
        const std::string& refererId);
    void logRealMoneyPayment(const PaymentBriefInfo& payment, const PaidProduct& product, RefererCategory referer,
        const std::string& refererId, const Event& currentEvent);
    void logRealMoneySubscriptionRenewal(const PaidProduct& subscription);

    // Currencies
    void logInnerCurrencyUsage(const std::string& productId, const TransactionBenefit* prize, int priceAmount,
        PaymentCurrency currency, const PurchaseReferer& referer, const Event& currentEvent);
    void logProductPurchase(GameEconomyType type, const TransactionBenefit& benefit, const std::string& fullProductId,
        RefererCategory category, const Event& eventInfo);
    void logGameEconomyEvent(GameEconomyAnalyticsType analyticsType, GameEconomyType type, PaymentCurrency currency,
        int priceAmount, RefererCategory referer, const Event& currentEvent, const std::string& productId,
        const std::string& parentId = {});
    static RefererCategory getReferer(MergeConsumableSource source);

    // Progress. Most of it goes into the funnel of the first session.
    void logTutorialStart(const std::string& tutorialId, int fromStep);
    void logTutorialStep(const std::string& tutorialId, int step);
    void logTutorialFinish(const std::string& tutorialId, int finishedOn, BackendTime startTime);
    void logLevelUp(int newLevel, const std::string& tableId);
    void logUnlockTask(const std::string& taskId, int chainSequenceId);
    // The object is that of a task that asked to create one.
    void logFinishTask(const std::string& taskId, int chainSequenceId, const MergeItem* createdObject);
    void logOrdersStart(const OrdersRecipe& recipe);
    void logOrdersFinish(const OrdersRecipe& recipe);
    void logCloudUnlock(const std::string& cloudId, bool premiumIsland);
    void logDiscovery(const MergeItem& item);
    void logExperienceOverflow(BackendTime time, int level);
    void logSkipDialog(const std::string& text, const std::string& hero);
    void logOpenScene(const std::string& name);

    // Live events and offers
    void logInGameEventStart(const Event& eventInfo);
    void logBattlePassStage(const Event& battlePass, int stageId, bool isRoyal);
    void logBattlePassFinish(const Event& battlePass, int stages);
    void logGrowUpEvent(GrowUp mainParam);
    void logOfferState(
        const std::string& offerId, const std::string& purchaseId, OfferState state, OfferReferrer referrer);
    void logSalePurchase(const std::string& saleId, const std::string& purchaseId);
    void logOpenGameStore(RefererCategory refererCategory, const Event& currentEvent);
    void logInventorySlotPurchase(int newSlotsCount, int price, const Event& currentEvent);

    // The board
    void logBubbleAction(BubbleAction action, const MergeItem& item, BubbleUnlockType type);
    void logExtraObjectAction(ExtraObjectAction action, const MergeItem& item);
    void logFlyRvBonusAction(FlyRvAction action, const std::vector<MergeItemQuantity>& items);
    void logFlyRvBonusAction(FlyRvAction action, const TransactionBenefit& benefit);
    void logExtraIslandAction(ExtraIslandAction action, const std::string& cloudId);

    // Friends and profile
    void logNameChange(const std::string& newName);
    void logFriendRequestSend(const FriendDetails& friendInfo, const std::string& requestType);
    void logFriendAccepted(const FriendDetails& friendInfo);
    void logSocialLogIn() { } // No service hears of it.
    void logSocialInvite(const std::string& placement);
    void logInviteFriendsAction(InviteReferrer referrer, InviteType type);
    void logSocialEvent(SocialAnalyticsEvents socialEvent);
    void logRateGameAction(RateType type);

    // Videos, wheel, segments
    void logRewardedVideo(VideoAdAnalyticsEvent action, const RewardedVideoAnalyticsParameters& parameters) override;
    void logInterstitialVideo(
        VideoAdAnalyticsEvent action, const InterstitialVideoAnalyticsParameters& parameters) override;
    static StatisticsParameters getFirstVideoStatistics(int mainExperienceLevel);
    void logDailyBonusSpin(SpinCurrency type, int sector);
    void logUserSegment(const std::string& segmentType, const std::string& segment);

    // For the service that finds out which advertisement brought a player, and for all others.
    void logAttributionEvent(const std::string& eventId, StatisticsParameters args = {});

private:
    void onPlayerUpdated(const Player& player);
    void logAppLogin();
    void reportRetentionDays();
    void logPurchaseEvent(const std::string& productId, const std::string& eventName);
    void countCurrency(GameEconomyType type, PaymentCurrency currency, int amount);

    bool isInit = false;
    KeyValueReaderBool noAnalyticsFlag{"no-analytics"}; // Once it is set, this device reports nothing any more.
};

}
