#pragma once

#include "backend/records/pending_action_mode.h"
#include "board/tables/table_ids.h"
#include "data/time/time_utils.h"
#include "economy/lottery/lottery_status_extension.h"
#include "economy/records/energy_lottery_status.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/subject.h"

#include <array>

namespace quarrytide {

// The rules of the lottery that gives free energy. A prize can be claimed in a window of two hours that comes back
// every six, five times a day at most. The windows count from the start of the device's day until the first claim, and
// from the last claim after that.
//
// Every question about a table adds a status for it to the player's record when there is none.
class EnergyLotteryManager : public Manager<EnergyLotteryManager> {
public:
    static constexpr auto RC_KEY = "energyLottery";
    static constexpr int REWARDS_AMOUNT = 5; // Claims in a day.
    static constexpr int64_t AVAILABLE_EACH_HOURS = TimeUtilsMS::hours(4); // The gap between two windows.
    static constexpr int64_t AVAILABLE_FOR_HOURS = TimeUtilsMS::hours(2); // The length of a window.
    static constexpr int64_t totalTimeSpan = AVAILABLE_EACH_HOURS + AVAILABLE_FOR_HOURS;
    static constexpr std::array<std::string_view, 1> supportedTables{MAIN_TABLE_ID};

    Subject<> onLotteryStatusChanged; // Emitted after each save.

    void init() override;

    bool isFeatureEnabled() const;
    bool availableOnTable(const std::string& tableId) const;
    LotteryStatuses* lotteryStatuses() const; // The list in the player's record, or null without a player.

    // The start of the window that is open now, or else of the next one.
    BackendTime timeToNextReclaim(const std::string& tableId);
    bool isRewardActive(const std::string& tableId);
    std::vector<LotteryRewardData> getCollectedData(const std::string& onTable);
    int getClaimedAmount(const std::string& onTable);
    bool isAllRewardsCollected(const std::string& onTable) { return getClaimedAmount(onTable) == REWARDS_AMOUNT; }

    // Starts a new day when one has come, and removes the status of a table without a lottery. Answers whether the
    // status has changed.
    bool refreshEventStatus(const std::string& onTable, bool saveNow);
    // Stores a claim. The caller credits the energy.
    void collectReward(const std::string& tableId, int arrayId, int rewardAmount);

private:
    Own<EnergyLotteryStatus> statusOf(const std::string& tableId);
    void onPlayerUpdate();
    void restartLottery(EnergyLotteryStatus& status, bool saveNow);
    void saveNewStatus(PendingActionMode mode);
    static void schedulePushNotifications(BackendTime notificationTime);
};

}
