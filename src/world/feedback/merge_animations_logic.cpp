/*
 * Carries out the board's operations for items that appear, go or change. An operation looks up
 * the content's view through the game runner at the moment it is called, and starts an animation
 * on it; play and playAndWait do both in one step. New views come from the table renderer, and a
 * content that goes is released there after its last animation has been started. The coroutines
 * take their arguments by value, which keeps them alive across the waits, and two of them also
 * mark the content as busy until they end.
 */
#include "world/feedback/merge_animations_logic.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "engine/core/waits.h"
#include "runtime/util/scope_exit.h"
#include "shell/tools/sound_manager.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/i_merge_item_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

namespace {
constexpr float PRODUCTION_ANIM_FLY = 10.5f; // The speed multiplier of items that are produced or dropped.
constexpr float mergedLightsDelay = 0.15f; // s
constexpr float reappearDelay = 0.5f; // s
constexpr int pauseBeforeWorking = 1500; // ms of real time
constexpr int sameSoundGap = 30; // ms

bool isOfType(const Own<MergeCellContent>& content, SpecialItemType type)
{
    // No content is of no type, so callers may pass an empty one. A content that is there must
    // have its item.
    return content && content->item->specialItemType == type;
}

// How a produced item lands; none when it doesn't fly at all.
std::optional<MergeItemAnimationType> landingOf(const Own<MergeCellContent>& content)
{
    // The blocking layer is tested first, so a mine that is blocked but visible still flies and
    // lands with the unlock animation. The content must not be empty here.
    if (content->blockingLayers == BlockingLayerType::BlockedVisible) return MergeItemAnimationType::BlockedUnlock;
    if (isOfType(content, SpecialItemType::SourceMine)) return {};
    return MergeItemAnimationType::JustProducedWhirl;
}

// Marks the content as busy for as long as the answer lives.
auto markAnimated(const Own<MergeCellContent>& content)
{
    content->isOnAnimation.setValue(true);
    // The caller has to keep the answer in a named variable, or the mark is cleared at once. The
    // lambda holds the content itself, so the mark can be cleared however the caller is left, also
    // by an exception.
    return ScopeExit([content] { content->isOnAnimation.setValue(false); });
}
}

TableContentRenderer& MergeAnimationsLogic::tableRenderer() const
{
    const auto views = gameRunner->tableRenderer();
    // Throwing here spares the callers a null check. An operation that may run without a view must
    // ask before it comes here.
    if (!views) throw std::logic_error("Table renderer is not initialized");
    return *views;
}

Ref<CellContentRenderer> MergeAnimationsLogic::viewOf(const Own<MergeCellContent>& content) const
{
    return gameRunner->getCellContentRenderer(content);
}

Ref<CellContentRenderer> MergeAnimationsLogic::viewOf(const Own<MergeCell>& cell) const
{
    // A cell has no view of its own. What is drawn there belongs to its content, and is found
    // through it.
    return viewOf(contentOf(cell));
}

void MergeAnimationsLogic::play(const Own<MergeCellContent>& content, MergeItemAnimationType type) const
{
    if (const auto view = viewOf(content)) view->activeCellItemPlayAnimation(type);
}

Task<> MergeAnimationsLogic::playAndWait(const Own<MergeCellContent>& content, MergeItemAnimationType type) const
{
    const auto view = viewOf(content);
    // Either the view or its active overlay may be missing. A finished task lets the waiting flow
    // go on at once instead of stopping it.
    if (!view || !view->activeCellItemOverlay) return finishedTask();
    return view->activeCellItemOverlay->playAnimationAsync(0, type);
}

// One move may ask for a sound many times: a merge of five has two results, and each pays two rewards. Played on top of
// itself, the sound would only be louder, until it distorts.
void MergeAnimationsLogic::playSound(SoundType type) const
{
    // The sounds come from the table renderer's assets, so this throws when there is no view.
    const AudioClip clip = tableRenderer().renderingApi->animationAssets().getSoundByType(type);
    SoundManager::playEffectOnce(clip, sameSoundGap, 1);
}

// ---- Items that appear ----------------------------------------------------------------------------------------------

void MergeAnimationsLogic::renderInitialTable(const Own<MergeTable>& table)
{
    tableRenderer().renderInitialTable(table);
}

void MergeAnimationsLogic::createMergeResult(
    const Own<MergeCell>& cell, MergePoint targetPoint, bool isInitial, bool delayedAppear)
{
    // Without a view only the animations are left out: the sound and the vibration below don't
    // depend on it.
    if (const auto view = tableRenderer().createCellContentRenderer(cell, targetPoint)) {
        view->showAppearAnimation(targetPoint, delayedAppear);
        view->activeCellItemPlayAnimation(MergeItemAnimationType::MergedLights, mergedLightsDelay);
    }
    // Items that are there from the start appear without the sound and the vibration of a merge.
    if (isInitial) return;
    playSound(SoundType::SoundMerge);
    MergeVibrations::playVibration(MergeVibrationType::MergeItems);
}

Task<> MergeAnimationsLogic::createProducedItem(
    Own<MergeCellContent> producer, Own<MergeCell> toCell, MergePoint fromPoint, MergePoint toPoint)
{
    const auto content = contentOf(toCell);
    const auto landing = landingOf(content);
    // An item that flies is made where it comes from, and one that doesn't is made at its target,
    // as nothing will move it there afterwards.
    const auto view = tableRenderer().createCellContentRenderer(toCell, landing ? fromPoint : toPoint);
    // The mark lasts through the flight below and is cleared when the coroutine ends. An item that
    // doesn't fly is marked only for the moment that the rest takes.
    const auto busy = markAnimated(content);
    if (view && landing) {
        const DragCoordinates target = tableRenderer().getDragCoordinates(toPoint);
        co_await view->showProductionAnimation(target, PRODUCTION_ANIM_FLY, {*landing});
    }
    // The board may have closed during the flight, so it is asked here, after the wait; playSound
    // needs the table renderer. Items from a chest land without this sound, while an empty
    // producer counts as any other.
    if (isBoardOpen() && !isOfType(producer, SpecialItemType::Chest)) playSound(SoundType::SoundDroppingItems);
}

void MergeAnimationsLogic::createFlyBonusDrop(const Own<MergeCell>& cell, MergePoint fromPoint, MergePoint toPoint)
{
    // The view is made at its target and shown there, then put at the start of the flight, and
    // finally sent back to the target. The jump to the start must come before the flight begins.
    const auto view = tableRenderer().createCellContentRenderer(cell, toPoint);
    if (!view) return;
    view->showAppearAnimation(toPoint, false);
    const Vector2 start = fromPoint; // It may lie over the sea, where there is no tile to ask.
    // The board's two axes become x and z, and y is 0. A start of (3, 5) gives (3, 0, 5).
    view->setIsoPositionImmediately({.isoCellCoordinates = {start.x, 0, start.y}});
    // Nobody waits for this flight, and the content isn't marked as busy during it.
    forget(view->showProductionAnimation(
        tableRenderer().getDragCoordinates(toPoint), PRODUCTION_ANIM_FLY, {MergeItemAnimationType::JustProducedWhirl}));
}

void MergeAnimationsLogic::onItemsProducedFromCell(const Own<MergeCell>&)
{
    MergeVibrations::playVibration(MergeVibrationType::OnItemsProduced);
}

// ---- Items that go --------------------------------------------------------------------------------------------------

void MergeAnimationsLogic::destroyContent(
    const Own<MergeCellContent>& content, Vector2 destroyPoint, bool overUi, std::optional<DragCoordinates> flyTo)
{
    // The view is looked up and its animation started before the renderer is released, as the
    // release gives up the content's view. The release is asked for even when no view was found.
    if (const auto view = viewOf(content)) view->destroyAnimated(destroyPoint, overUi, flyTo);
    tableRenderer().releaseContentRenderer(content);
}

void MergeAnimationsLogic::destroyContent(
    const Own<MergeCellContent>& content, MergePoint destroyPoint, const Own<MergeCell>& flyToCell)
{
    // Without a cell this stays empty, and the content goes without flying anywhere.
    std::optional<DragCoordinates> flyTo;
    if (flyToCell) flyTo = tableRenderer().getDragCoordinates(flyToCell->coordinates);
    // The four arguments pick the other overload, so this doesn't call itself.
    destroyContent(content, destroyPoint, false, flyTo);
}

void MergeAnimationsLogic::destroyContentOverUi(const Own<MergeCellContent>& content, Vector2 destroyPoint)
{
    destroyContent(content, destroyPoint, true, std::nullopt);
}

void MergeAnimationsLogic::destroyChest(const Own<MergeCellContent>& content, MergePoint destroyPoint)
{
    // The order is that of destroyContent, with the opening of the chest in place of the usual
    // end.
    if (const auto view = viewOf(content)) view->playOpenedChestAnimation(destroyPoint);
    tableRenderer().releaseContentRenderer(content);
}

// ---- Items that change ----------------------------------------------------------------------------------------------

Task<> MergeAnimationsLogic::showSourceProductAnimation(Own<MergeCellContent> content)
{
    // For any other type there is nothing to wait for, and the task ends at once.
    if (isOfType(content, SpecialItemType::Source))
        co_await playAndWait(content, MergeItemAnimationType::SourceProduction);
    else if (isOfType(content, SpecialItemType::SourceMine))
        co_await playAndWait(content, MergeItemAnimationType::MineProduction);
}

// A factory that was seen working rests during its production, and for a moment after it.
Task<> MergeAnimationsLogic::startAnimalFactoryProductAnimation(Own<MergeCellContent> content)
{
    if (!isOfType(content, SpecialItemType::AnimalFactory) || !viewOf(content)) co_return;
    const auto busy = markAnimated(content);
    // This refers into the content, which the coroutine holds by value, so it stays valid across
    // both waits.
    IdleBehaviourInfo& idle = content->idleBehaviourInfo;
    // The state is remembered before it is changed. A factory that wasn't working must not be
    // switched on at the end.
    const bool wasWorking = idle.showWorkingProgress;
    if (wasWorking) idle.showWorkingProgress = idle.canShowWorkingProgress = false;

    co_await playAndWait(content, MergeItemAnimationType::AnimalFactoryProduction);
    if (!wasWorking) co_return;
    co_await realDelay(pauseBeforeWorking);
    // Both flags come back even if the board has closed in the meantime, since they belong to the
    // content and not to its view. Only the animation asks for an open board.
    idle.showWorkingProgress = idle.canShowWorkingProgress = true;
    if (isBoardOpen()) play(content, MergeItemAnimationType::ShowWorking);
}

Task<> MergeAnimationsLogic::showItemPopUpTimerDecreasing(Own<MergeCellContent> content, BackendTime endTime)
{
    if (const auto view = viewOf(content)) co_await view->showItemPopUpTimerDecreasing(endTime);
}

void MergeAnimationsLogic::changeBlockingVisual(const Own<MergeCell>& cell, BlockingLayerType layer)
{
    // Only None and BlockedVisible have a visual of their own here. Any other layer leaves the
    // view as it is.
    const auto view = viewOf(cell);
    if (!view) return;
    if (layer == BlockingLayerType::None) view->showAppearAnimation(cell->coordinates, reappearDelay);
    if (layer == BlockingLayerType::BlockedVisible)
        view->activeCellItemPlayAnimation(MergeItemAnimationType::BlockedItem);
}

void MergeAnimationsLogic::showUnblockCellAnimation(const Own<MergeCellContent>& content)
{
    play(content, MergeItemAnimationType::BlockedUnlock);
}

void MergeAnimationsLogic::hideCell(const Own<MergeCell>& cell, bool hidden)
{
    const auto view = viewOf(cell);
    if (!view) return;
    if (hidden) return view->showHideAnimation();
    view->showAppearAnimation(cell->coordinates, reappearDelay);
    // This is the animation that updateBuildingAlpha gives to a finished building, so the item
    // comes back in the look of one that can be removed.
    view->activeCellItemPlayAnimation(MergeItemAnimationType::RemoveModeCanRemove);
}

void MergeAnimationsLogic::showItem(const Own<MergeCellContent>& content)
{
    play(content, MergeItemAnimationType::ShowItem);
}

// An unfinished building is as pale as an item that the remove tool can't take.
void MergeAnimationsLogic::updateBuildingAlpha(const Own<MergeCellContent>& content, Ref<CellContentRenderer> view)
{
    if (!view || !MergeRules::hasBuildingLogic(content)) return;
    // Any tag but ConstructionDone counts as unfinished, so a building without a tag of its own is
    // pale as well.
    const bool isDone = content->tag == MergeCellContentTag::ConstructionDone;
    view->activeCellItemPlayAnimation(
        isDone ? MergeItemAnimationType::RemoveModeCanRemove : MergeItemAnimationType::RemoveModeNoRemoval);
}

void MergeAnimationsLogic::updateWidgetForItemsWithStepWiseLogic(const Own<MergeCell>& cell)
{
    const auto view = viewOf(cell);
    if (!view) return;
    // The answer isn't needed: the call is there to make sure that the overlay exists.
    view->getOrCreateOverlay(MergeOverlayType::StepWise);
    // The shader is set in both cases, so calling this again after the cell is unblocked brings
    // the colours back.
    view->changeShader(mergeRules().isBlockedContent(cell) ? EffectType::GrayScale : EffectType::Normal);
}

void MergeAnimationsLogic::playAllIdleAnimations(const Own<MergeCellContent>& content)
{
    if (const auto view = viewOf(content)) view->playIdleAnimation();
}

}
