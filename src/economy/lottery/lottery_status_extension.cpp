/*
 * Finds or replaces a table's status in the player's list, with a linear search by table id.
 */
#include "economy/lottery/lottery_status_extension.h"

#include "economy/records/energy_lottery_status.h"

namespace quarrytide {

Own<EnergyLotteryStatus> LotteryStatusExtension::getOrCreateStatus(
    LotteryStatuses* statuses, const std::string& tableId)
{
    if (statuses)
        for (const auto& status : *statuses)
            if (status->tableId == tableId) return status;

    const auto status = make<EnergyLotteryStatus>();
    status->tableId = tableId;
    if (statuses) statuses->push_back(status);
    return status;
}

void LotteryStatusExtension::createOrReplaceLotteryData(
    LotteryStatuses& lotteryStatusList, Own<EnergyLotteryStatus> newStatus)
{
    // Removing every old entry first keeps one status for each table. The new one goes to the end,
    // and is moved only after the comparison has used its id.
    std::erase_if(lotteryStatusList, [&](const auto& status) { return status->tableId == newStatus->tableId; });
    lotteryStatusList.push_back(std::move(newStatus));
}

}
