#pragma once

#include "events/battle_pass/i_battle_pass_event.h"

#include "data/translations/translation_key.h"

#include <array>

namespace quarrytide {

// The constants of one kind of battle pass.
struct BattlePassTerms {
    static constexpr int STAGES = 10;

    const char* id;
    BattlePassType type;
    TranslationKey displayName;
    int64_t duration, chargeDuration; // In milliseconds from the start.
    const char* remoteSwitch; // The flag of the remote configuration that switches the kind off.
    std::array<int, STAGES> pointsRequired;
};

// What all kinds share: their times and the rewards of their stages. A kind adds its terms and its rules for points.
class BattlePassEventBase : public IBattlePassEvent {
public:
    void init(Ref<BattlePassManager> owner, Ref<IMergeTableController> rewardedTable);
    void startNewBattlePass(); // Starts this kind at this very moment, not at the manager's hour.

    std::string battlePassId() const final { return terms.id; }
    std::string battlePassDisplayName() const final;
    BattlePassType battlePassType() const final { return terms.type; }
    int64_t battlePassDuration() const final { return terms.duration; }
    int64_t battlePassChargeDuration() const { return terms.chargeDuration; }
    BackendTime getBattlePasEndTime() const final { return afterStart(battlePassDuration()); }
    BackendTime getBattlePasChargeEndTime() const final { return afterStart(battlePassChargeDuration()); }
    Ref<BattlePassManager> connectedManager() const final { return manager; }
    Ref<IMergeTableController> tableController() const final { return table; }
    void setTableController(Ref<IMergeTableController> rewardedTable) final;

    Task<bool> startBattlePassRoute(MergeBattlePassRoutePlacement placement, Ref<MergeGameRunner> gameRunner) final;
    bool shouldSpawnFlyingExp() const override { return false; }

    bool hasInitialRewards() const final { return prizes.front().pointsRequired == 0; }
    const BattlePassRewardsInfo* getRewardInfo(int rewardId) const final;
    const std::vector<BattlePassRewardsInfo>& getPrizesList() const final { return prizes; }
    bool additionalRewardAvailable() const final;
    std::optional<StageAdditionalPrizeParams> getAdditionalRewardParams(const MergeGameRunner& gameRunner) const final;

protected:
    static constexpr int SECONDS_TO_POINT = 5000; // Where waiting earns points, these milliseconds earn one.

    explicit BattlePassEventBase(const BattlePassTerms& terms)
        : terms(terms)
    {
    }

private:
    BackendTime afterStart(int64_t milliseconds) const;
    void initPrizes();
    TransactionBenefit energy(int amount) const;
    TransactionBenefit mergeItem(const char* groupId, int level, int amount) const;
    TransactionBenefit unlimitedEnergy(int minutes) const;
    static TransactionBenefit crystals(int amount);

    const BattlePassTerms terms;
    Ref<BattlePassManager> manager;
    Ref<IMergeTableController> table;
    std::vector<BattlePassRewardsInfo> prizes;
};

}
