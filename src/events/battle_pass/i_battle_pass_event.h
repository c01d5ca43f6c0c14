#pragma once

#include "data/time/backend_time.h"
#include "engine/core/task.h"
#include "events/battle_pass/battle_pass_rewards_info.h"
#include "events/battle_pass/battle_pass_types.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

class BattlePassManager;
class IMergeTableController;
class MergeGameRunner;
struct InGameEventInfo;
struct MergeCellContent;
struct MergeItem;
struct StageAdditionalPrizeParams;
struct TableEvent;

// One kind of battle pass: how long it lasts, what earns points in it, and what its stages pay. It holds no progress;
// that belongs to the manager's status.
class IBattlePassEvent : public virtual Object {
public:
    virtual std::string battlePassId() const = 0;
    virtual std::string battlePassDisplayName() const = 0; // It is translated.
    virtual BattlePassType battlePassType() const = 0;
    // Both count from the start of the stored pass. They are Unknown without one, and without the backend's time.
    virtual BackendTime getBattlePasEndTime() const = 0;
    virtual BackendTime getBattlePasChargeEndTime() const = 0;
    virtual Ref<BattlePassManager> connectedManager() const = 0;
    // Its board gets the rewards that name no other. Setting it renews the list of prizes.
    virtual Ref<IMergeTableController> tableController() const = 0;
    virtual void setTableController(Ref<IMergeTableController> rewardedTable) = 0;
    virtual int64_t battlePassDuration() const = 0; // In milliseconds.
    virtual bool hasInitialRewards() const = 0; // True when the first stage needs no points.

    // Opens the main pop-up. The result is true once it has closed, and false when it went down with its scene.
    virtual Task<bool> startBattlePassRoute(
        MergeBattlePassRoutePlacement placement, Ref<MergeGameRunner> gameRunner) = 0;

    virtual int evaluatePoints(const TableEvent& tableEvent) const = 0;
    virtual bool isParticipatingItem(const MergeItem& item) const = 0;
    virtual bool shouldShowPin(const Own<MergeCellContent>& content) const = 0; // Asked for items that take part.
    virtual bool shouldSpawnFlyingExp() const = 0; // When true, points lie on the board until they are tapped.

    virtual const BattlePassRewardsInfo* getRewardInfo(int rewardId) const = 0; // Null for a stage that doesn't exist.
    virtual const std::vector<BattlePassRewardsInfo>& getPrizesList() const = 0;
    virtual bool additionalRewardAvailable() const = 0;
    virtual std::optional<StageAdditionalPrizeParams> getAdditionalRewardParams(
        const MergeGameRunner& gameRunner) const = 0;
};

struct BattlePassExtensions {
    static Own<InGameEventInfo> getInGameEvent(const IBattlePassEvent& event); // The pass as analytics know it.
};

}
