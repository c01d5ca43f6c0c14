#pragma once

#include "engine/core/object.h"

#include <string>
#include <vector>

namespace quarrytide {

struct EnergyLotteryStatus;

using LotteryStatuses = std::vector<Own<EnergyLotteryStatus>>; // One status for each table.

struct LotteryStatusExtension {
    // Appends a new status when the table has none. Without a list, the new status belongs to nobody.
    static Own<EnergyLotteryStatus> getOrCreateStatus(LotteryStatuses* statuses, const std::string& tableId);
    static void createOrReplaceLotteryData(LotteryStatuses& lotteryStatusList, Own<EnergyLotteryStatus> newStatus);
};

}
