#pragma once

#include "data/time/backend_time.h"
#include "runtime/app/manager.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/behavior_subject.h"
#include "shop/piggy_bank/piggy_prize.h"

#include <array>

namespace quarrytide {

class IElectorsController;
class MergeGameRunner;
struct InGameEventInfo;
struct PaymentProductId;
struct Player;
struct PlayerPiggyEvent;
struct PurchaseReferer;
struct TransactionBenefit;

enum class BuyoutType { FirstBuyout = 0, SecondBuyout = 1, SpecialBuyout = 2 };

// The piggy bank, an event of three days in which merges drop crystals into a bank. Three small prizes on the way are
// free. From the minimum goal on, the player can buy the bank out for real money. A bank that ends unbought gets a last
// chance, and the next one comes three days after the end. Those who have never paid get the smaller, basic bank.
class PiggyEventManager final : public Manager<PiggyEventManager> {
public:
    using Items = std::vector<MergeItemQuantity>;

    static constexpr int PIGGY_BANK_MIN_CRYSTALS_BASIC = 120, PIGGY_BANK_MAX_CRYSTALS_BASIC = 200;
    static constexpr int PIGGY_BANK_MIN_CRYSTALS_NORMAL = 300, PIGGY_BANK_MAX_CRYSTALS_NORMAL = 350;
    // The thresholds of the small prizes. The first two lie below the minimum goal, the third above it.
    static constexpr std::array crystalsForPrizeBasic{10, 55, 155}, crystalsForPrizeNormal{75, 155, 325};
    static constexpr int64_t PIGGY_EVENT_DURATION = 259'200'000, PIGGY_EVENT_INTERVAL = 259'200'000; // ms
    // No bank starts when one of so many last payments was above so many dollars.
    static constexpr int PIGGY_EVENT_LAST_TRANSACTIONS_CHECK = 5, PIGGY_EVENT_LAST_TRANSACTIONS_MAX_LIMIT = 10;
    static constexpr auto BALANCE_STEP = "piggyStep"; // The balance that counts buy-outs.

    Ref<MergeGameRunner> gameRunner; // Set by the board's feature.
    SignalVoid signalOnPiggyEventChanged; // After a start, a buy-out or a claimed prize.
    BehaviorSubject<int> piggyCrystals{0};

    void init() override;
    Own<PlayerPiggyEvent> eventStatus() const; // None without a player. Each answer of the backend replaces it.
    bool isBoardOpen() const;
    static Own<InGameEventInfo> getInGameEventInfo();

    // ---- Times ----

    BackendTime piggyEventStart() const;
    BackendTime piggyEventEnd() const; // A buy-out ends the event.
    static int64_t getEventRemainingTime(BackendTime endTime);
    int getHoursRemaining() const; // Negative after the end.
    bool isPiggyEventActive() const;
    BackendTime getNextPiggyEventStart() const;

    // ---- Starting ----

    bool canStartPiggyEvent();
    bool tryStartPiggyIfCan(); // Before a new bank starts, the last one's due prizes are handed out.
    void startPiggyEvent();
    void startPiggyEventFirst() { startWithoutCheck(true); } // These two serve the developer's console.
    void startPiggyEventSecond() { startWithoutCheck(false); }

    // ---- Crystals and goals ----

    BuyoutType getBuyoutType() const;
    int getMinCrystal() const;
    int getMaxCrystal() const;
    int getCurCrystalsAmount() const { return piggyCrystals.value(); }
    bool hasEnoughPiggyCoins() const { return getCurCrystalsAmount() >= getMinCrystal(); }
    bool hasMaximumPiggyCoins() const { return getCurCrystalsAmount() >= getMaxCrystal(); }
    int getRemainingCoinsToFullBank() const;
    void addPiggyCrystals(int coinsToAdd); // What doesn't fit is dropped.
    int piggyMergeLogic(int mergeX3Count, int mergeX5Count); // Answers what the merges were worth.

    // The bar's first half leads to the minimum goal, and the second on to the full bank. Nothing is clamped.
    float getPiggyEventProgressFirstHalf() const { return shareOfFirstHalf(getCurCrystalsAmount()); }
    float getPiggyEventProgressSecondHalf() const { return shareOfSecondHalf(getCurCrystalsAmount()); }
    float getFreeGoalPositionFirstHalf(float progressBarWidth, int indexFreeGoal) const;
    float getFreeGoalPositionSecondHalf(float progressBarWidth, int indexFreeGoal) const;

    // ---- Small prizes. There are none before initPrizes(). ----

    void initPrizes(const IElectorsController& electorsController);
    int getCrystalsForPrize(int index) const;
    const Items* getPrizeForCrystalsByIndex(int index) const; // Null beyond the list.
    bool isRewardClaimed(int index) const;
    bool canClaimPrize(int index) const;
    int countPrizeToClaim() const; // The prizes that are reached, claimed or not.
    int getPrizeCountToClaim() const; // The same, and the two goals on top.
    bool hasPrizeForCrystalsToClaim() const { return !getDuePrizes().empty(); }
    std::vector<PiggyPrize> getDuePrizes() const; // Those that are reached and not claimed.
    TransactionBenefit getPrizes(const PiggyPrize& prize) const; // Empty once it is claimed.
    void giveReward(const PiggyPrize& prize); // Each prize is given once in an event.

    // ---- The buy-out ----

    const PaymentProductId& getPaymentProductId() const;
    int getPaymentCrystalCount() const; // The highest goal that is reached.
    static PurchaseReferer getPurchaseReferer();
    void finishPiggyEvent(); // It does nothing for a bank that is bought already.
    // Ends a bank whose payment has arrived without a flow waiting for it, and gives the prizes that are due. True when
    // it did.
    bool finishIfPaid();
    void setPiggyBankAsBought();

    // ---- When the pop-up is due. Each check remembers what it has answered. ----

    bool tryShowOnLaunch();
    bool isTimeToShowPopUp(); // After a merge: another prize or goal was reached.
    bool canShowLastChance(); // It settles an event that has left nothing to offer.
    void setLastChanceShowed();
    bool isSettled() const; // The event is over, and was bought or has had its last chance.

private:
    void onPlayerUpdated(const Own<Player>& player);
    static void updatePiggyEventOnBackend(const Own<PlayerPiggyEvent>& piggyEvent);

    void initPiggyType();
    static bool passesPriceTest();
    void startWithoutCheck(bool isBasic);

    bool isBasicBank() const { return getBuyoutType() == BuyoutType::FirstBuyout; }
    float shareOfFirstHalf(int crystals) const;
    float shareOfSecondHalf(int crystals) const;
    const std::vector<Items>& prizes() const { return isBasicBank() ? prizesBasic : prizesNormal; }
    TransactionBenefit benefitOf(const Items& items) const;
    void giveDuePrizes();
    void applyRewardOnClient(const Items& items) const;
    void logReward(const PiggyPrize& prize) const;
    void logBuyOut() const;
    bool isRunningUnsettled() const;
    void ensurePrizes();

    int piggyMergeCount = 0, piggyExtraMergeCount = 0; // Merges of three and of five that haven't paid yet.
    std::vector<Items> prizesBasic, prizesNormal;
    int lastPrizeView = 0; // What getPrizeCountToClaim() was when the pop-up was last due.
};

}
