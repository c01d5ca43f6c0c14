/*
 * Keeps the player's count of wheel spins, draws the winning sector and credits its reward. The
 * counts live in the player's own record, which is looked up anew through playerDailyBonus for
 * each question, so nothing here holds a copy that could go stale. A tick each second and each
 * player update refill the record once the day of the device has changed. For a spin,
 * refreshNextSector has to come first, as giveNextReward pays whatever nextSector holds and then
 * lets spinMade count the spin. Refills and counted spins both raise onSpinsChanged, which the
 * button and the pop-up listen to.
 */
#include "shop/wheel/daily_bonus_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "board/tables/table_ids.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "runtime/subjects/subject_generators.h"
#include "services/analytics/analytics_manager.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/routes/game_story.h"
#include "shop/monetization/monetization_manager.h"
#include "shop/records/player_daily_bonus.h"
#include "shop/records/shop_actions.h"
#include "shop/wheel/daily_bonus_reward_definitions.h"
#include "world/board_view/all_merge_items_rendering.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// getSpinCostCrystals subtracts the spins left from this number, so it has to agree with what a
// refill gives.
constexpr int crystalsSpinsADay = 4;
constexpr int usualSpinCost = 10; // In crystals, where the backend names no price.

// Answers a pointer into the record, so that one choice of counter serves both the question in
// hasSpins and the decrement in spinMade. Null stands for a missing record as well as for a
// currency that pays no spin.
int* spinsPaidWith(SpinCurrency currency, const Own<PlayerDailyBonus>& state)
{
    if (!state) return nullptr;
    switch (currency) {
    case SpinCurrency::Free:
        return &state->freeSpins;
    case SpinCurrency::Video:
        return &state->videoSpins;
    case SpinCurrency::Crystals:
        return &state->crystalsSpins;
    case SpinCurrency::None:
        break;
    }
    return nullptr;
}
}

// ---- The spins of a day ---------------------------------------------------------------------------------------------

void DailyBonusManager::init()
{
    if (!BackendTime::isTimeValid()) return;
    const Ref<ISubjectContext> context = &MergeApi::ManagersContext();
    Api::Instance().playerUpdate.subscribe(context, [this] { refillOnNewDay(); });
    // The tick catches a midnight that passes while the game stays open and no player update
    // arrives.
    SubjectGenerators::eachSecond().subscribe(context, [this] {
        refillOnNewDay();
        planReminder();
    });
}

void DailyBonusManager::refillOnNewDay()
{
    const auto state = playerDailyBonus();
    if (!state || !BackendTime::isTimeValid()) return;
    // This test is what keeps the tick from refilling every second. It relies on lastDailyBonus
    // moving to the present day along with a refill.
    if (BackendTime::isSameDeviceDay(state->lastDailyBonus, BackendTime::Now())) return;
    state->resetSpins();
    saveNewStatus(state, PendingActionMode::SaveAndNotifyLater);
    onSpinsChanged.Invoke();
}

// A day's reminder comes a few minutes after its spins. Until then the next one can't be planned.
void DailyBonusManager::planReminder()
{
    constexpr auto pushId = NotificationsInfoHolder::PUSH_ID_FORTUNE_WHEEL;
    const BackendTime nextDay = BackendTime::deviceNextDayTime();
    if (!BackendTime::isTimeValid() || remindedOf == nextDay || PushNotificationsManager::isScheduled(pushId)) return;
    // It is noted before the call, so a day gets one request from this run of the game, whatever
    // becomes of it. During Monday nextDay is the start of Tuesday and equals remindedOf; once
    // Tuesday begins, nextDay moves to Wednesday and the test above opens again.
    remindedOf = nextDay;
    PushNotificationsManager::scheduleSimpleNotification(pushId, nextDay, NotificationsInfoHolder::fortuneWheel);
}

bool DailyBonusManager::isEnabled() const
{
    return !MonetizationManager::Instance().policy().dailyBonusDisabled;
}

bool DailyBonusManager::canDailyBonusActive(int currentLevel) const
{
    return isEnabled() && currentLevel >= GameStory::FORTUNE_WHEEL_MIN_LEVEL;
}

Own<PlayerDailyBonus> DailyBonusManager::playerDailyBonus() const
{
    const auto& player = Api::Instance().currentPlayer();
    return player ? player->ongoingEvents->dailyBonus : nullptr;
}

bool DailyBonusManager::hasSpins(SpinCurrency currency) const
{
    // A missing player and SpinCurrency::None both count as no spins, so callers need no test of
    // their own.
    const int* spins = spinsPaidWith(currency, playerDailyBonus());
    return spins && *spins > 0;
}

bool DailyBonusManager::hasAnySpins() const
{
    return hasSpins(SpinCurrency::Free) || hasSpins(SpinCurrency::Video) || hasSpins(SpinCurrency::Crystals);
}

// The price depends on how many crystals spins are already gone. With 4 left, made is 0 and the
// first price of the list applies; with 1 left, made is 3 and the fourth does, or 10 if the list
// is shorter. A record with more than 4 left gives a negative number and also falls back to 10.
// There must be a player, as the record is read without a test.
int DailyBonusManager::getSpinCostCrystals() const
{
    const std::vector<int> costs = MonetizationManager::Instance().policy().wheelSpinCostCrystals;
    const int made = crystalsSpinsADay - playerDailyBonus()->crystalsSpins;
    return made >= 0 && made < std::ssize(costs) ? costs[static_cast<size_t>(made)] : usualSpinCost;
}

void DailyBonusManager::saveNewStatus(const Own<PlayerDailyBonus>& newState, PendingActionMode mode)
{
    ApiPendingActions::addAction(make<DailyBonusSaveAction>(newState), mode);
}

// ---- One spin -------------------------------------------------------------------------------------------------------

void DailyBonusManager::refreshNextSector()
{
    // The weights come from a fixed table, so they are prepared once and serve all later draws.
    // ItemsList has to be ready by the first one.
    if (!weightedSectorsCache) {
        weightedSectorsCache = DailyBonusRewardDefinitions::getWeightedRewards();
        weightedSectorsCache->generateProbabilityPairs(ItemsList::Instance());
    }
    nextSector = weightedSectorsCache->getNext(0).item->level;
}

// Expects a sector from refreshNextSector and a caller who has made sure that a spin is left,
// since the reward is credited without asking for one. An unknown sector credits nothing and uses
// up no spin.
std::optional<TransactionBenefit> DailyBonusManager::giveNextReward(SpinCurrency currency)
{
    auto reward = getRewardForSector(nextSector);
    if (!reward) return std::nullopt;
    if (currency == SpinCurrency::Crystals) reward = getX2Reward(*reward);
    TransactionBenefitProcessor::Instance().applyBenefitOnClient(GameEconomyAnalyticsType::Standalone, *reward,
        RefererCategory::FortuneWheel, InGameEventInfo::createForTable(MAIN_TABLE_ID),
        fmt::format("wheel_{0}_{1}", enumName(currency), nextSector), GameEconomyType::Earned);
    spinMade(currency);
    return reward;
}

void DailyBonusManager::spinMade(SpinCurrency currency)
{
    // Past this line the record exists and the counter is above zero, so the pointer below can be
    // used directly and the count can't turn negative.
    if (!hasSpins(currency)) return;
    const auto state = playerDailyBonus();
    --*spinsPaidWith(currency, state);
    state->lastPrizeSector = nextSector;
    saveNewStatus(state, PendingActionMode::SaveAndNotifyImmediately);
    AnalyticsManager::Instance().logDailyBonusSpin(currency, nextSector);
    onSpinsChanged.Invoke();
}

// ---- Rewards --------------------------------------------------------------------------------------------------------

std::optional<TransactionBenefit> DailyBonusManager::getRewardForSector(int sectorIndex)
{
    return DailyBonusRewardDefinitions::getRewardForLevel(sectorIndex);
}

// Works on its own copy, so the caller's reward stays as it was. Amounts double and item levels
// don't: 15 crystals become 30, and two items of level 1 become four of level 1.
TransactionBenefit DailyBonusManager::getX2Reward(TransactionBenefit reward)
{
    if (reward.crystals > 0) reward.crystals *= 2;
    if (reward.coins > 0) reward.coins *= 2;
    for (MergeItemBenefit& item : reward.mergeItems) item.amount *= 2;
    for (AdditionalBenefit& benefit : reward.additionalBenefits) benefit.amount *= 2;
    return reward;
}

// The first kind found decides. A sector of the wheel pays either one sort of item or crystals, so
// the order matters just for a mixed reward.
int DailyBonusManager::getRewardAmount(const TransactionBenefit& reward)
{
    if (reward.coins > 0) return reward.coins;
    if (reward.crystals > 0) return reward.crystals;
    if (!reward.mergeItems.empty()) return reward.mergeItems.front().amount;
    return reward.additionalBenefits.empty() ? 0 : reward.additionalBenefits.front().amount;
}

// The first item stands for the whole reward. Null also comes back while no rendering is loaded or
// the item isn't found, and the caller then turns to the currency pictures.
const SpritesParameters* DailyBonusManager::getSpriteForReward(const TransactionBenefit& reward)
{
    const auto art = MergeTablesManager::Instance().mergeItemsRendering();
    const ItemRef item = reward.mergeItems.empty() ? nullptr : reward.mergeItems.front().item();
    return art && item ? art->getSpriteParametersForItem(*item) : nullptr;
}

Own<InGameEventInfo> DailyBonusManager::getInGameEventInfo()
{
    return make<InGameEventInfo>(InGameEventInfo{"DailyBonus", "DailyBonus"});
}

}
