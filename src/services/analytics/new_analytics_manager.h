#pragma once

#include "economy/records/currencies.h"
#include "economy/records/transaction_benefit.h"
#include "runtime/app/manager.h"
#include "services/ads/video_ad_analytics.h"
#include "services/analytics/game_economy_type.h"

namespace quarrytide {

struct RealMoneyPayment;

enum class MissionType {
    LevelUp = 0,
    Orders = 1,
    FTUE = 2,
    Task = 3,
    RegularZone = 4,
    PremiumZone = 5,
    LiveOps = 6,
    ItemDiscovered = 7
};
enum class GameShopType { Energy = 0, GameStore = 1, Crystals = 2, Sale = 3 };

enum class AnalyticsEvent {
    AbCohort = 0,
    LevelComplete = 1,
    MissionStarted = 2,
    MissionCompleted = 3,
    MissionStep = 4,
    ItemCollected = 5,
    InAppPurchase = 6,
    FeatureUnlocked = 7,
    RewardVideoShow = 8,
    RewardVideoShowFail = 9,
    RewardVideoStart = 10,
    RewardVideoEnd = 11,
    RewardVideoClick = 12,
    RewardVideoCollect = 13,
    OpenShop = 14,
    ImpressionInfo = 15
};

struct AnalyticsEventDefs {
    static const char* toEventName(AnalyticsEvent event); // none for an unknown one
    static AnalyticsEvent createForRv(VideoAdAnalyticsEvent rvEvent); // throws for an unknown one
};

// Hears of missions, shops, purchases and collected items in a vocabulary of its own, for which no build has a service
// yet: these events end here. It also keeps how much energy came and went since the last such event.
class NewAnalyticsManager : public Manager<NewAnalyticsManager> {
public:
    void init() override { }

    void addEnergy(int amount);
    void useEnergy(int amount);

    void logMissionTypeEvent(int levelNum, AnalyticsEvent event, MissionType type, const std::string& missionName) { }
    void logShopOpened(GameShopType type, const std::string& shopId) { }
    void logInAppPurchase(const TransactionBenefit& spent, const TransactionBenefit& received) { }
    void logRealMoneyTransaction(const RealMoneyPayment& payment) { }
    void logEventWithReward(const std::string& eventName, const TransactionBenefit& reward) { }
    void logRewardedVideo(VideoAdAnalyticsEvent action, const RewardedVideoAnalyticsParameters& parameters) { }
    void logMergeItemCollected(const std::string& productId, const TransactionBenefit& benefit) { }

    // An amount of one currency as a bundle; an empty one when it went the other way.
    static TransactionBenefit getBenefitSpentForCurrency(
        GameEconomyType type, PaymentCurrency currency, int amount, const std::string& parentId);
    static TransactionBenefit getBenefitReceivedForCurrency(
        GameEconomyType type, PaymentCurrency currency, int amount, const std::string& parentId);
    static bool shouldReportCurrency(GameEconomyType type, PaymentCurrency currency);

    // How the main world stands, with the energy since the last call.
    struct MainWorld {
        int energy = 0, maxEnergy = 0;
        int workers = 0;
        int zones = 0; // unlocked
    };
    void appendAdditionalData(OrderedMap<std::string, int>& data, const MainWorld& world);

private:
    int addedEnergy = 0;
    int usedEnergy = 0;
};

}
