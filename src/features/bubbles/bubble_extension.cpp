/*
 * Runs a bubble's life after it has appeared: the tap that opens the offer, the release of the
 * item, the expiry and the drop on an invalid point. A tap pauses the bubble, waits for the
 * pop-up's result, resumes the bubble and then releases it unless the purchase failed. Expiry is
 * checked only when a cell is refreshed, through recalculateBubble. The content's tag holds back
 * one bubble, allBubblesPaused holds back all of this extension's bubbles, and lastItemRespawn
 * holds the moment of expiry.
 */
#include "features/bubbles/bubble_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "catalogue/item_groups.h"
#include "data/translations/translation.h"
#include "engine/core/log.h"
#include "features/bubbles/pop_bubble_route.h"
#include "features/building/building_extension.h"
#include "features/work/item_timer.h"
#include "services/ads/rewarded_video_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"

#include <utility>

namespace quarrytide {

namespace {
constexpr auto rvOperationTitle = _("Bubble reward");
constexpr auto rvOperationInfo = _("Collect item from bubble?");

bool hasPopUpOpen(const MergeCellContent& bubble)
{
    return bubble.tag == MergeCellContentTag::BubbleIgnoreTime;
}
}

PerRun<bool> BubbleExtension::isCleared{true};

BubbleExtension::BubbleExtension()
    : WorkExtension(FeatureId::Bubble)
    , replaceWithItem(ItemListBuilder::getItem(BanknotesItem::ID, 0))
{
}

BubbleExtension& BubbleExtension::of(const MergeGameRunner& runner)
{
    return *runner.getLogicExtension<BubbleExtension>(FeatureId::Bubble);
}

bool BubbleExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    return MergeRules::isBubbleContent(content);
}

// ---- Buying an item free ------------------------------------------------------------------------------------------

// A pop-up takes a few frames to load, and a second tap must not bring another one.
bool BubbleExtension::onCellClick(const Own<MergeCell>& cell, CellClickType, Ref<CellContentRenderer>)
{
    if (!hasPopUpOpen(*cell->content())) forget(tryToReleaseBubbleContent(cell->content()));
    refresh(cell);
    return false;
}

Task<> BubbleExtension::tryToReleaseBubbleContent(Own<MergeCellContent> bubble)
{
    using enum BubblesPopUpStyles;
    // Taken before the wait, because releaseBubble clears the blocking layer from which the unlock
    // type is read, and the result is logged after that.
    const BubbleInfo info = BubbleInfo::of(*bubble);
    info.log(BubbleAction::BuyOutClick);
    pauseBubble(*bubble);

    // Both must hold: a bubble made for video is offered for crystals alone if no video is ready
    // at the moment of the tap.
    const bool offersVideo = info.allowsVideo() && GameRewardedVideo::Manager().isReadyToShow();
    const BubblesPopUp::Params params{offersVideo ? CrystalsAndAd : OnlyCrystalsButton, info.item,
        Translation::_(rvOperationTitle), Translation::_(rvOperationInfo)};
    releaseResult(
        co_await PopBubbleRoute::startRoute(params, GameScene::activeScene(), gameRunner, bubble), bubble, info);
}

void BubbleExtension::releaseResult(BubbleAction result, const Own<MergeCellContent>& bubble, const BubbleInfo& info)
{
    // Comes before the early return, so that the tag is taken off even when the board was closed
    // during the wait. Otherwise the bubble would stay exempt from bursting.
    resumeBubble(*bubble);
    if (!gameRunner || !gameRunner->isOpen()) return;
    // After a failed purchase the bubble stays, with the time that it had.
    if (result != BubbleAction::BuyOutFailed) releaseBubble(gameRunner->getCell(bubble), result);
    if (result == BubbleAction::BuyOutFinishedRV) MonetizationManager::Instance().logRewardedVideoBubble();
    info.log(result);
}

void BubbleExtension::releaseBubble(const Own<MergeCell>& cell, BubbleAction result)
{
    const auto content = contentOf(cell);
    // The bubble may have left the board while the pop-up was open.
    if (!content) return;
    // Announced while the blocking layer is still on and the content is still in its cell. The
    // animation extension finds the view through that cell.
    gameRunner->triggerFeatureChangeItemPhase(ItemPhaseType::BubblePopped, cell);
    // The field held the bubble's expiry, which must not be taken for a timer of the freed item.
    content->lastItemRespawn = BackendTime::Unknown;
    content->blockingLayers = BlockingLayerType::None;
    // Zero is not the same as no entry: the item now has the lowest possible count. With A at 2
    // and B at 1, buying A makes it 0, and the next choice between the two drops B and keeps A.
    itemBubbleAppearanceMap[content->item] = 0;

    // Crystals also pay for the construction, if a worker is free to start it.
    BuildingExtension& buildings = BuildingExtension::of(*gameRunner);
    if (result == BubbleAction::BuyOutFinishedCrystals && buildings.isCorrectFeature(content)) {
        buildings.buildItemOnClick(cell, true);
        buildings.updateBuildTime(cell, 0, true, 0);
    }

    const auto view = gameRunner->getCellContentRenderer(content);
    if (!view)
        return logError("ReleaseBubble contentRenderer == null " + cell->coordinates.ToString() + ' '
            + content->item->serializeId());
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::BubblePopped, cell));
    if (cell->content() != content) return; // A task has taken the item.
    gameRunner->triggerFeatureInitCell(cell);
}

// ---- Time ---------------------------------------------------------------------------------------------------------

void BubbleExtension::resetBubbleTimers(MergeCellContent& bubble)
{
    // Holds the end of the minute, not its start: a bubble made at 12:00:00 gets 12:01:00.
    bubble.lastItemRespawn = BackendTime::Now() + BUBBLE_EXPIRE_TIME;
}

void BubbleExtension::pauseBubble(MergeCellContent& bubble)
{
    // Only the bursting is held back, and the timer runs on. A bubble whose minute ends behind the
    // pop-up bursts at its first refresh after resumeBubble, unless it was bought.
    bubble.tag = MergeCellContentTag::BubbleIgnoreTime;
}

void BubbleExtension::resumeBubble(MergeCellContent& bubble)
{
    // Other tags must survive, since initCell calls this for contents that had no pop-up open.
    if (hasPopUpOpen(bubble)) bubble.tag = MergeCellContentTag::None;
}

void BubbleExtension::activatePause()
{
    // The flag stops the bursting at once. Clearing isCleared leaves a note for the first refresh
    // after the pause, which then renews the timers.
    allBubblesPaused = true;
    *isCleared = false;
}

bool BubbleExtension::recalculateBubble(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    const auto content = contentOf(cell);
    if (!isCorrectFeature(content)) return false;
    if (allBubblesPaused) {
        if (ItemTimer::isOver(*content)) resetBubbleTimers(*content); // No second tick would come for it.
        return false;
    }
    // The exchange reads the old value and sets the flag in one step, so the loop runs once for
    // each pause. It must come before the expiry check below, or a bubble that ran out during the
    // video would burst instead of getting its new minute.
    if (!std::exchange(*isCleared, true))
        for (const auto& bubble : getBubbles()) resetBubbleTimers(*bubble);
    if (hasPopUpOpen(*content) || !ItemTimer::isOver(*content)) return false;
    burst(cell, view);
    return true;
}

// ---- Bursting -----------------------------------------------------------------------------------------------------

// A bubble that has expired in the player's absence bursts while its view is being made, before the registry knows that
// view. So the view is told directly.
void BubbleExtension::burst(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // Kept in a local because removeContent empties the cell, and the renderer is still to be
    // released by this content.
    const auto bubble = cell->content();
    mergeMechanics().removeContent(cell);
    if (view) {
        view->destroyOverlay(MergeOverlayType::Bubble);
        view->destroyAnimated(cell->coordinates, false);
    }
    gameRunner->tableRenderer()->releaseContentRenderer(bubble);

    // The banknote goes in only after the bubble's content and renderer are gone, as it takes the
    // same cell.
    mergeMechanics().putContent(cell, MergeRules::createCellContent(replaceWithItem));
    gameRunner->animationsLogic->createMergeResult(cell, cell->coordinates, false, false);
}

bool BubbleExtension::processInvalidPointDrop(
    const Own<MergeCell>& fromCell, const Own<MergeCellContent>& content, MergePoint pointTo)
{
    // Must come before removeContent, because the handler finds the view through the cell's
    // content.
    gameRunner->triggerFeatureChangeItemPhase(ItemPhaseType::BubblePopped, fromCell);
    gameRunner->animationsLogic->destroyContent(content, fromCell->coordinates);
    mergeMechanics().removeContent(fromCell);
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::CellSwapTo, fromCell));

    // Searched after the bubble has gone, so its own cell may serve too. The banknote then flies
    // there from the point of the drop.
    const auto cell = gameRunner->mergeProductionLogic->findMostSuitableCell(replaceWithItem, true);
    if (!cell) return true; // A producer that waited for room has taken the last cell.
    mergeMechanics().putContent(cell, MergeRules::createCellContent(replaceWithItem));
    gameRunner->animationsLogic->createFlyBonusDrop(cell, pointTo, cell->coordinates);
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::BubblePopped, cell));
    return true;
}

}
