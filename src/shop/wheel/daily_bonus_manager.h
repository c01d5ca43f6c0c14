#pragma once

#include "board/model/merge_produced_items.h"
#include "data/time/backend_time.h"
#include "economy/records/transaction_benefit.h"
#include "runtime/app/manager.h"
#include "runtime/app/signal.h"

namespace quarrytide {

struct InGameEventInfo;
struct PlayerDailyBonus;
struct SpritesParameters;
enum class PendingActionMode;
enum class SpinCurrency;

// The rules of the fortune wheel. Each midnight of the device brings one free spin, one for a video and four for
// crystals, which pay double. The winning sector is drawn before the wheel turns, and the spin counts once its reward
// is paid.
class DailyBonusManager : public Manager<DailyBonusManager> {
public:
    SignalVoid onSpinsChanged;
    int nextSector = 0; // It wins the spin that is under way.

    void init() override;

    bool isEnabled() const;
    bool canDailyBonusActive(int currentLevel) const;
    Own<PlayerDailyBonus> playerDailyBonus() const; // None without a player.
    bool hasSpins(SpinCurrency currency) const;
    bool hasAnySpins() const;
    int getSpinCostCrystals() const;

    void refreshNextSector();
    // Credits the reward of nextSector, counts the spin and answers what was credited.
    std::optional<TransactionBenefit> giveNextReward(SpinCurrency currency);
    void spinMade(SpinCurrency currency);

    static std::optional<TransactionBenefit> getRewardForSector(int sectorIndex);
    static TransactionBenefit getX2Reward(TransactionBenefit reward);
    static int getRewardAmount(const TransactionBenefit& reward); // The number that stands beside its picture.
    static const SpritesParameters* getSpriteForReward(const TransactionBenefit& reward); // Null for a currency.
    static Own<InGameEventInfo> getInGameEventInfo();

    void saveNewStatus(const Own<PlayerDailyBonus>& newState, PendingActionMode mode);

private:
    void refillOnNewDay();
    void planReminder();

    BackendTime remindedOf; // The day whose reminder was asked for last. It is planned once the player allows any.
    std::optional<MergeProducedItems> weightedSectorsCache; // It is built for the first draw.
};

}
