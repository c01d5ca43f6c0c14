/*
 * Holds what the kinds of pass share: starting, end times and the prize list. init must come
 * before other use, since the constructor sets only the terms: the prizes are built from the
 * table, and times and additional rewards are read through the manager. Progress stays in the
 * manager's status, so the times here are worked out anew on each call.
 */
#include "events/battle_pass/kinds/battle_pass_event_base.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/tables/i_merge_table_controller.h"
#include "catalogue/item_groups.h"
#include "data/time/time_utils.h"
#include "data/translations/translation.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/main_battle_pass_pop_up_route.h"
#include "events/battle_pass/stage_additional_prize_params.h"
#include "services/analytics/in_game_event_info.h"

#include <iterator>

namespace quarrytide {

Own<InGameEventInfo> BattlePassExtensions::getInGameEvent(const IBattlePassEvent& event)
{
    return make<InGameEventInfo>(InGameEventInfo{event.battlePassId(), event.battlePassId()});
}

void BattlePassEventBase::init(Ref<BattlePassManager> owner, Ref<IMergeTableController> rewardedTable)
{
    setTableController(rewardedTable);
    manager = owner;
}

// The benefits carry the table's id, so a new table means building the list again. The table must
// not be null, because initPrizes reads its id at once.
void BattlePassEventBase::setTableController(Ref<IMergeTableController> rewardedTable)
{
    table = rewardedTable;
    initPrizes();
}

// The status gets the id of this kind and the backend's current time, from which afterStart later
// counts both ends.
void BattlePassEventBase::startNewBattlePass()
{
    const auto status = make<BattlePassStatus>();
    status->eventId = battlePassId();
    status->isActive = true;
    status->startTime = BackendTime::Now();
    manager->saveNewStatus(status);
}

std::string BattlePassEventBase::battlePassDisplayName() const
{
    return Translation::_(terms.displayName);
}

// Without a valid backend time or an active status there is no start to count from, hence Unknown.
// For a pass of 96 hours, the end is the stored start plus 345,600,000 milliseconds.
BackendTime BattlePassEventBase::afterStart(int64_t milliseconds) const
{
    const auto battlePassStatus = manager->activeStatus();
    return BackendTime::isTimeValid() && battlePassStatus ? battlePassStatus->startTime + milliseconds
                                                          : BackendTime::Unknown;
}

Task<bool> BattlePassEventBase::startBattlePassRoute(
    MergeBattlePassRoutePlacement placement, Ref<MergeGameRunner> gameRunner)
{
    // The route gets an owning reference to this event, not just a plain one.
    return MainBattlePassPopUpRoute::startRoute(ownOf(*this), gameRunner, placement);
}

// ---- Rewards ------------------------------------------------------------------------------------------------------

void BattlePassEventBase::initPrizes()
{
    // The energy item differs by table, so the fifth row takes its group from here.
    const char* bottles = energyItemOf(table->tableId());
    // clang-format off
    const struct { TransactionBenefit additional, free, royal; } rewards[BattlePassTerms::STAGES] = {
        {energy(20),   mergeItem("tape-item", 0, 1),        mergeItem("tape-item", 1, 1)},
        {energy(20),   mergeItem("ingredient-chest", 0, 2), mergeItem("ingredient-chest", 1, 1)},
        {energy(25),   mergeItem("banknotes-item", 4, 1),   mergeItem("gold-item", 4, 1)},
        {energy(25),   mergeItem("currency-chest", 0, 2),   mergeItem("currency-chest", 1, 3)},
        {energy(35),   mergeItem(bottles, 2, 1),            mergeItem(bottles, 2, 2)},
        {energy(35),   mergeItem("currency-chest", 1, 2),   mergeItem("currency-chest", 2, 1)},
        {energy(45),   mergeItem("ingredient-chest", 1, 2), mergeItem("ingredient-chest", 2, 1)},
        {energy(45),   mergeItem("gold-item", 4, 1),        mergeItem("tape-item", 3, 1)},
        {energy(80),   mergeItem("tape-item", 1, 1),        mergeItem("currency-chest", 2, 2)},
        {crystals(25), mergeItem("special-chest", 1, 1),    unlimitedEnergy(30)},
    };
    // clang-format on
    prizes.clear();
    // Rows and pointsRequired are matched by position, so their order must agree. In the chest
    // pass, the first row becomes stage 0 with 120 points and 20 energy as the additional reward.
    // The list was cleared above, or a second table would leave 20 entries.
    for (int stage = 0; const auto& [additional, free, royal] : rewards) {
        prizes.push_back({terms.pointsRequired[stage], additional, free, royal, stage});
        ++stage;
    }
}

TransactionBenefit BattlePassEventBase::energy(int amount) const
{
    return TransactionBenefit::energyBenefit(amount, table->tableId());
}

// The table comes from a lookup by group, not straight from the pass as it does for energy.
TransactionBenefit BattlePassEventBase::mergeItem(const char* groupId, int level, int amount) const
{
    return TransactionBenefit::mergeItemBenefit(
        groupId, level, amount, ItemListBuilder::getItemGroupTableId(groupId, table->tableId()));
}

// The benefit takes milliseconds as an int: 30 minutes become 1,800,000. The cast would overflow
// from about 35,800 minutes.
TransactionBenefit BattlePassEventBase::unlimitedEnergy(int minutes) const
{
    return TransactionBenefit::unlimitedEnergyBenefit(
        static_cast<int>(TimeUtilsMS::minutes(minutes)), table->tableId());
}

TransactionBenefit BattlePassEventBase::crystals(int amount)
{
    return TransactionBenefit::crystalsBenefit(amount);
}

// The pointer leads into prizes, so it must not be kept across setTableController, which rebuilds
// the list.
const BattlePassRewardsInfo* BattlePassEventBase::getRewardInfo(int rewardId) const
{
    return rewardId >= 0 && rewardId < std::ssize(prizes) ? &prizes[rewardId] : nullptr;
}

bool BattlePassEventBase::additionalRewardAvailable() const
{
    return manager->getNextAdditionalReward() >= 0;
}

std::optional<StageAdditionalPrizeParams> BattlePassEventBase::getAdditionalRewardParams(
    const MergeGameRunner& gameRunner) const
{
    // A negative number means that no additional reward is due. getRewardInfo turns it into null,
    // and the result is then empty.
    const BattlePassRewardsInfo* due = getRewardInfo(manager->getNextAdditionalReward());
    if (!due) return {};
    return StageAdditionalPrizeParams{
        due->stage, static_cast<int>(prizes.size()), due->additionalReward, gameRunner.worldIconStorage};
}

}
