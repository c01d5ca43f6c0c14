/*
 * Sends a balloon with a few random rewards across the board and gives one of them for a video. A
 * move of the player triggers the check for a launch, so a balloon that is due waits for the next
 * move. It ends in one of two ways, at the edge of the map or with a collected reward, and each
 * sets its own pause until the next launch. A pop-up that is closed without a reward ends nothing.
 */
#include "features/video_bonus/merge_fly_rv_bonus_logic.h"

#include "backend/config/game_features.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/fly_bonus_items.h"
#include "data/translations/translation.h"
#include "economy/experience/experience_manager.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "engine/core/random.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "features/video_bonus/fly_rv_bonus_route.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

namespace {
using FlyRvAction = AnalyticsManager::FlyRvAction;

constexpr auto flyRvBonusOperationTitle = _("Ad bonus");
constexpr auto flyRvBonusOperationInfo = _("Get your reward by watching a short video");
}

void MergeFlyRvBonusLogic::onGameStart(Ref<MergeGameRunner> gameRunner)
{
    FlyBonusBase::onGameStart(gameRunner);
    // A new game starts with the same pause as after a balloon that was missed, so none appears at
    // once.
    pauseAfterTrip(COOLDOWN_ON_UNCOLLECTED);
    runner->mergeMechanics->lastMove.subscribe(
        runner->gameRunnerContext, [this](const MergeMoveResult&) { checkCooldown(); }, true);
}

// ---- Launching ----------------------------------------------------------------------------------------------------

void MergeFlyRvBonusLogic::checkCooldown()
{
    // One balloon at a time: while one is flying, a launch that is due has to wait.
    if (GameFeatures::flyRvBonus && !hasObjectsInFlight() && isLaunchDue()) launchFlyBonus();
}

void MergeFlyRvBonusLogic::launchFlyBonus()
{
    // Rewards are only drawn when a launch is possible. Either failure leaves the launch time
    // alone, so the next move tries again.
    const auto info = canLaunch() ? getRandomItems() : std::nullopt;
    if (!info) return;
    AnalyticsManager::Instance().logFlyRvBonusAction(FlyRvAction::Appear, info->flyRvBonusItems);
    launchFlyBonus(*info);
}

std::optional<ExtraObjectInfo> MergeFlyRvBonusLogic::getRandomItems() const
{
    Items remaining = entriesForLevel(ExperienceManager::Instance().mainExperienceLevel());
    // With too few entries for the level there is no balloon at all, rather than one with fewer or
    // repeated entries. It also keeps the loop below from drawing from an empty list.
    if (remaining.size() < ITEMS_FLY_RV_BONUS) return std::nullopt;

    Items chosen;
    while (chosen.size() < ITEMS_FLY_RV_BONUS) {
        const auto drawn = remaining.begin() + Random::range(0, static_cast<int>(remaining.size()));
        chosen.push_back(*drawn);
        // A drawn entry is taken out, so it can't come twice. With 5 entries the first draw picks
        // index 0 to 4, the second 0 to 3.
        remaining.erase(drawn);
    }
    return ExtraObjectInfo{
        .flyBonusType = FlyBonusType::FlyRvBonus, .flyRvBonusItems = getMergeItemQuantityFromFlyRvItem(chosen)};
}

// The world's list for this bonus holds nothing but entries for videos.
std::vector<MergeItemQuantity> MergeFlyRvBonusLogic::getMergeItemQuantityFromFlyRvItem(const Items& chosen) const
{
    std::vector<MergeItemQuantity> rewards;
    for (const IFlyBonusItems* entry : chosen)
        if (const ItemRef item = itemOf(static_cast<const FlyRvBonusItem&>(*entry)))
            rewards.push_back(MergeItemQuantity::set(entry->itemDropQuantities.getDropAmount(), item));
    return rewards;
}

ItemRef MergeFlyRvBonusLogic::itemOf(const FlyRvBonusItem& entry) const
{
    // An entry names its item directly or leaves it to an elector. The elector either gives its
    // current item or, when the entry asks for a level, the first of its items with that level:
    // for level 3, items of level 2 or 4 are passed over. If none has it, there is no item.
    if (!entry.getItemByElector) return entry.item;
    const auto electors = runner->getController<IElectorsController>();
    if (!entry.getItemWithCurrentLevel) return electors->getAdaptiveItem(entry.producedItemsElector);
    for (const MergeItem* candidate : electors->getAllAdaptiveItems(entry.producedItemsElector))
        if (candidate->level == entry.electorItemLevel) return candidate;
    return {};
}

void MergeFlyRvBonusLogic::launchFlyBonus(const ExtraObjectInfo& info)
{
    const auto balloon = createRenderer(info, initialPos);
    // The arrival at the far side counts as a miss. A collected balloon is removed by
    // releaseResult instead.
    balloon->launchFlyingAnimation(1, targetPos, 1, [this](auto arrived) { flyRvBonusReachedMapEdge(arrived); });
    addRenderer(balloon);
}

void MergeFlyRvBonusLogic::flyRvBonusReachedMapEdge(Ref<FlyBonusRenderer> renderer)
{
    removeRenderer(renderer);
    setNextLaunchTime(COOLDOWN_ON_UNCOLLECTED);
}

// ---- The offer ----------------------------------------------------------------------------------------------------

void MergeFlyRvBonusLogic::clickedOnBonus(Ref<FlyBonusRenderer> renderer)
{
    // A tap may still reach a balloon that has already been removed.
    if (!isInFlight(renderer)) return;
    renderer->noteTap();
    AnalyticsManager::Instance().logFlyRvBonusAction(FlyRvAction::BuyOutClick, renderer->extraObject->flyRvBonusItems);
    GameScene::activeScene()->planRouteIfNotScheduled("ClickedOnFlyRvBonus", runner->gameRunnerContext,
        [self = Ref(this), renderer] { return self->offerRewards(renderer); });
}

Task<> MergeFlyRvBonusLogic::offerRewards(Ref<FlyBonusRenderer> renderer)
{
    // The route is only planned by the tap and may start later, when the balloon has left the map.
    if (!isInFlight(renderer)) co_return;
    const FlyRvBonusPopUp::Params params{Translation::_(flyRvBonusOperationTitle),
        Translation::_(flyRvBonusOperationInfo), renderer->extraObject->flyRvBonusItems};
    // Without a reward the balloon is not removed and no pause is set, so it can be tapped again
    // while it flies.
    if (const auto reward = co_await FlyRvBonusRoute::startRouteAsync(params, GameScene::activeScene(), runner))
        releaseResult(renderer, *reward);
}

void MergeFlyRvBonusLogic::releaseResult(Ref<FlyBonusRenderer> renderer, const TransactionBenefit& reward)
{
    removeRenderer(renderer);
    // The balloon may have reached the edge while the video was running. The reward is given all
    // the same, and this pause replaces the one that was set there.
    setNextLaunchTime(COOLDOWN_ON_COLLECTED);
    applyRewardOnClient(reward);
    AnalyticsManager::Instance().logFlyRvBonusAction(FlyRvAction::BuyOutFinishedRvBonus, reward);
    playClickFeedback();
}

void MergeFlyRvBonusLogic::applyRewardOnClient(const TransactionBenefit& reward)
{
    // The event info is a new one and not the board's, which the route has used for the referer of
    // the video.
    TransactionBenefitProcessor::give(reward, RefererCategory::FlyRVBonus, make<InGameEventInfo>());
}

}
