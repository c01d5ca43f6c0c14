#include "shop/daily_objectives/daily_objectives_settlement.h"

#include "data/storage/secured_key_value.h"

namespace quarrytide {

namespace {
constexpr auto settlementKey = "daily-objectives.settlement";
}

DailyObjectivesSettlement DailyObjectivesSettlement::load()
{
    const auto stored = SecuredKeyValue::read<DailyObjectivesSettlement>(settlementKey);
    return stored ? *stored : DailyObjectivesSettlement();
}

// It takes the same way to the disk as the queue of actions, which holds the other half of each change.
void DailyObjectivesSettlement::save() const
{
    SecuredKeyValue::writeAsyncLater(settlementKey, *this);
}

void DailyObjectivesSettlement::fields(Fields& f)
{
    f("previousTasksBenefit", previousTasksBenefit, Written::ifSet);
    f("previousLevelRewardBenefit", previousLevelRewardBenefit, Written::ifSet);
    f("previousLevelSaved", previousLevelSaved);
    f("settledDay", settledDay);
}

}
