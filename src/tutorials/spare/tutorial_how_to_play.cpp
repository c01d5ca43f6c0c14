/*
 * Runs a scripted onboarding in which the step number picks a coroutine. A typical one shows a
 * message, unlocks one item, enforces a single move, and calls moveToNextStep after a move, a
 * dialog or a camera flight. Listeners and restrictions hang on stepContext(), so they end with
 * the step, while masks hang on context() and outlast it. Item searches start from initialPoint,
 * which firstSourceHit shifts to the wood source, so the steps after it depend on that one having
 * run.
 */
#include "tutorials/spare/tutorial_how_to_play.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/game/merge_production_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "engine/ui/panel.h"
#include "popups/contents/content_overview_pop_up.h"
#include "popups/orders/orders_pop_up.h"
#include "popups/orders/orders_route.h"
#include "services/analytics/first_session_event.h"
#include "services/analytics/in_game_event_info.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_dialogs.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/block_gui.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>

namespace quarrytide {

namespace {
using Funnel = FirstSessionEvent;

// clang-format off
const MergeItem* firstField() { return ItemListBuilder::getItem("wheat-crops-tutorial", 3); }
const MergeItem* ripeWheat() { return ItemListBuilder::getItem("wheat-crops", 4); }
const MergeItem* firstMayor() { return ItemListBuilder::getItem("mayor-hero", 1); }
const MergeItem* firstHouse() { return ItemListBuilder::getItem("population-buildings", 0); }
const MergeItem* firstSource() { return ItemListBuilder::getItem("wood-source-tutorial", 1); }
// The level counts from 0: secureMergeX5 merges five pieces of level 0 and expects level 1.
const MergeItem* woodOfLevel(int level) { return ItemListBuilder::getItem("chicken-animal-factory", level); }
const MergeItem* firstChest() { return ItemListBuilder::getItem("wood-chest-tutorial", 0); }
// clang-format on

Own<MergeCell> middleCellOf(const std::vector<Own<MergeCell>>& cells)
{
    // Picks the cell closest to the average of all coordinates. For (2,0), (3,0) and (7,0) the
    // average is (4,0), the distances are 2, 1 and 3, and (3,0) wins. On a tie the earlier cell is
    // taken. The list must not be empty, because std::ranges::min needs an element.
    std::vector<MergePoint> points;
    for (const auto& cell : cells) points.push_back(cell->coordinates);
    const MergePoint average = TutorialMergeMap::getAveragePoint(points);
    return std::ranges::min(
        cells, {}, [average](const auto& cell) { return Vector2(cell->coordinates - average).length(); });
}
}

Own<TutorialProgress> Tutorial_HowToPlay::tutorialId()
{
    return TutorialManager::Instance().TutorialHowToPlay;
}

Tutorial_HowToPlay::Tutorial_HowToPlay()
    : TutorialBase(tutorialId())
{
}

void Tutorial_HowToPlay::made()
{
    TutorialBase::made();
    // Kept in a field because waitForZoneOpen later has to let the cloud sign through this block.
    blocker = takeOverScene();
    mergeMap().getMaskOverlay(context());
    appendMessages();
}

Task<> Tutorial_HowToPlay::performStepAction(int step)
{
    switch (step) {
    case 6:
        co_return co_await collectFirstCrops();
    case 7:
        FirstSession::logFirstSessionStep(Funnel::click_crops_tier_4);
        showNextMessage(HarvestCrops);
        co_return co_await setArrowToItemAndAwait(ripeWheat(), MoveType::CellConsumeContent, 5);
    case 8:
        FirstSession::logFirstSessionStep(Funnel::claim_crops_tier_5);
        showNextMessage(HeroesNeed);
        co_return co_await setArrowToItemAndAwait(firstMayor(), MoveType::CellClicked, 1, /* secondClick */ true);
    case 10:
        co_return co_await secureOrdersPopUp();
    case 11:
        showNextMessage(WowHouse);
        co_return co_await showItemAndMoveToNext(firstHouse(), {});
    case 12:
        co_return co_await buildHouse();
    case 13:
        FirstSession::logFirstSessionStep(Funnel::complete_build_PB_tier_1);
        showNextMessage(None);
        // Not awaited, so the camera flies while the dialog is already open.
        forget(mergeMap().focusCameraOnPoint(zone1IsoPoint));
        co_return co_await showDialog(HOUSE_BUILD_DIALOG);
    case 14:
        co_return co_await waitForZoneOpen();
    case 15:
        FirstSession::logFirstSessionStep(Funnel::open_zone_2);
        co_return co_await explainAt(ZoneWasCleared, zone2IsoPoint);
    case 16:
        co_return co_await strikeFirstSource();
    case 17:
        FirstSession::logFirstSessionStep(Funnel::destroy_source_lvl_1);
        co_return co_await explainAt(SourceHelp, firstSourceIso);
    case 18:
        co_return co_await firstSourceHit();
    case 19:
        co_return co_await secureMergeX5();
    case 20:
        co_return co_await explainAt(Merge5General, firstSourceIso);
    case 21:
        co_return co_await clearFirstSource();
    case 22:
        co_return co_await secureChestOpen();
    default:
        co_return;
    }
}

void Tutorial_HowToPlay::onTutorialFinished()
{
    // Several steps log the success of the step before them when they begin. The last step has no
    // successor, so its event is logged here.
    FirstSession::logFirstSessionStep(Funnel::open_first_chest);
}

// ---- The harvest, the order and the house ---------------------------------------------------------------------------

Task<> Tutorial_HowToPlay::collectFirstCrops()
{
    FirstSession::logFirstSessionStep(Funnel::merge_crops_tier_3);
    showNextMessage(ClickOnField);
    const Cell field = findNearest(firstField());
    // A missing field and a missing move both end up as nullopt, so the one check below covers
    // them.
    const auto move = field ? utilities().getGameMoveForContentInteraction(field->coordinates) : std::nullopt;
    if (!move) co_return skipForLackOfMove();

    // The field is activated and the move enforced before the wait begins, so the player can act
    // while the camera is still on its way.
    activateItem(field);
    mergeMap().enforceMove(stepContext(), *move);
    mergeMap().showMaskForClick(context(), field, defaultMaskSize);
    forget(mergeMap().focusCameraOnMove(move));
    co_await waitForMoveAndMoveToNext(MoveType::CellProduceContent);
}

Task<> Tutorial_HowToPlay::secureOrdersPopUp()
{
    const Cell cell = findNearest(firstMayor());
    if (!cell) co_return skipForLackOfMove();
    const auto mayor = cell->content();
    const Ref<MergeOrdersLogic> orders = gameRunner().mergeOrdersLogic;

    common().getOverlayRoot(context())->depth += GameScene::NextDepth();
    orders->tutorialTime = ORDER_TIME;
    // The short order time sits in logic that the rest of the game shares, so it is put back when
    // the step ends. Otherwise later orders would run with it too.
    mergeMap().undoAtEnd(stepContext(), [orders] { orders->tutorialTime = MergeOrdersLogic::NO_TUTORIAL_TIME; });
    // The tutorial holds the scene's queue of routes. A planned pop-up would wait for ever, and so would the camera.
    orders->onOrdersOpen.AddListener(stepContext(), [orders] { orders->openedPopUp->skipCameraFocus = true; });
    // A completed order is handled by a click on its cell; in other states the orders route is
    // started. It is not awaited, because the messages and waits below have to run while the
    // pop-up is open.
    if (MergeOrdersLogic::orderCompleted(mayor))
        orders->onOrdersItemClick(cell);
    else
        forget(OrdersRoute::startRouteAsync(mayor, mergeMap().scene, make<InGameEventInfo>()));
    FirstSession::logFirstSessionStep(Funnel::click_mayor);

    // The two checks are separate and read the order anew. An order started in the first block can
    // go on to the second, while one that was already running when the step began enters only the
    // second.
    if (MergeOrdersLogic::orderIsEmpty(mayor)) {
        showNextMessage(StartOrder);
        co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::HeroStartOrder));
        FirstSession::logFirstSessionStep(Funnel::make_order);
    }
    if (MergeOrdersLogic::orderInProgress(mayor)) {
        showNextMessage(CollectReward);
        co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::HeroProduceRewards));
        FirstSession::logFirstSessionStep(Funnel::claim_orders_reward);
    }
    moveToNextStep();
}

void Tutorial_HowToPlay::pointAtExecuteButton()
{
    // With no pop-up open, this does nothing.
    if (const auto popUp = gameRunner().mergeOrdersLogic->openedPopUp)
        common().appendUIArrowToTarget(stepContext(), popUp->executeButton->object(), {100, 0, 0}, -90, 145);
}

Task<> Tutorial_HowToPlay::buildHouse()
{
    FirstSession::logFirstSessionStep(Funnel::start_build_PB_tier_1);
    const Cell house = findNearest(firstHouse());
    // The house may already stand, for example after an earlier run of this step. There is nothing
    // left to build then, so neither message nor pointer is shown.
    if (house && house->content()->tag == MergeCellContentTag::ConstructionDone) co_return moveToNextStep();
    showNextMessage(BuildNow);
    co_await showItemAndMoveToNext(firstHouse(), {.forcePopUp = true});
}

// ---- The fog and the wood -------------------------------------------------------------------------------------------

Task<> Tutorial_HowToPlay::waitForZoneOpen()
{
    const auto sign = mergeMap().getCloudInfoWidget(FogZone2ID);
    if (sign) sign->showInfo();
    showNextMessage(ClearTheClouds);
    if (!sign) co_return;

    sign->object()->setActive(true);
    // The blocker holds back input to the scene, so the sign must be exempted or the player could
    // not tap it.
    blocker->ignoreLayer(sign->object());
    common().appendUIArrowToTarget(stepContext(), sign->fogDestructionPointer->object(), {100, 0, 0}, -90, 145);
    mergeMap().showMaskForPoint(context(), zone2IsoPoint, {18, 18});
    forget(mergeMap().focusCameraOnPoint(zone2IsoPoint));
    co_await waitForMoveAndMoveToNext(MoveType::CloudsCleared);
}

Task<> Tutorial_HowToPlay::strikeFirstSource()
{
    showNextMessage(FirstSourceStrike);
    // The source is selected first, if it is found. A missing source needs no handling here, since
    // itemAndPopUpArrows searches again and skips the tutorial.
    if (const Cell source = findNearest(firstSource())) mergeMap().mergeMechanics().makeCellSelected(source);
    return showItemAndMoveToNext(firstSource(), {.forcePopUp = true, .secondClickBlock = true});
}

Task<> Tutorial_HowToPlay::firstSourceHit()
{
    showNextMessage(None);
    const Cell source = findNearest(firstSource());
    if (!source) co_return skipForLackOfMove();
    if (source->content()->remainingItems < 1) mergeMap().mergeMechanics().removeItemOnClick(source);
    showNextMessage(CollectSourcePieces);
    // From here on, searches start at the source and no longer at (20, -4). The wood for the merge
    // and the chest are therefore looked for around it.
    initialPoint = source->coordinates;
    co_await setArrowToItemAndAwait(firstSource(), MoveType::CellProduceContent, 1);
}

Task<> Tutorial_HowToPlay::secureMergeX5()
{
    showNextMessage(None);
    const auto move = utilities().getGameMove(initialPoint, woodOfLevel(0), 5, nullptr, true);
    // A lack of five pieces is logged and only this step is passed over; the tutorial goes on. The
    // check comes before the dialog, so the player isn't told about wood that can't be merged.
    if (!move) {
        logError(TutorialMergeMap::NO_SUITABLE_MOVE);
        co_return moveToNextStep();
    }
    co_await inStep(dialogs().showDialogByID(WOOD_OBTAINED));
    FirstSession::logFirstSessionStep(Funnel::close_dialog_2);
    showNextMessage(Merge5Initial);

    mergeMap().secureMerge(move, stepContext(), defaultMaskSize);
    const auto result = co_await focusAndWaitForMerge(*move, {});
    // Another kind of move, or a merge that gave something other than level 1 wood, ends the
    // tutorial, because the messages that follow speak of this result.
    if (!isMergeResultValid(result, MoveType::CellMerge, woodOfLevel(1))) co_return skip();

    // Drops what secureMerge tied to the step. It has to come before keepSelected, which ties its
    // own listeners to the new context and would lose them in a later reset.
    resetStepContext();
    keepSelected(result->newItemsProduced);
    mergeMap().getMaskOverlay(context())->mode = MaskingMode::SolidMask;
    showNextMessage(Merge5Wow);
    FirstSession::logFirstSessionStep(Funnel::merge_x5);
}

Task<> Tutorial_HowToPlay::clearFirstSource()
{
    // secureMergeX5 left the shared overlay in SolidMask. The mode is switched back before
    // itemAndPopUpArrows shows its mask around the source.
    mergeMap().getMaskOverlay(context())->mode = MaskingMode::TextureClip;
    showNextMessage(None);
    const Cell cell = findNearest(firstSource());
    if (!cell) co_return skip();

    const auto source = cell->content();
    // An exhausted source gets an extra round with its own message. One that still has items goes
    // straight to the common part below.
    if (source->remainingItems <= 0) {
        showNextMessage(DestroyThisSource);
        mergeMap().mergeMechanics().makeCellSelected(cell);
        // False means that the tutorial has already been skipped in there, so nothing more may be
        // done here.
        if (!co_await itemAndPopUpArrows(firstSource(), {})) co_return;
        // Clears the restrictions of the first round, so that the second call doesn't add its own
        // on top of them.
        resetStepContext();
    }
    // Set before the next call, whose forcePopUp makes the game refresh the item's pointer.
    source->lastItemRespawn = BackendTime::Unknown;
    if (!co_await itemAndPopUpArrows(firstSource(), {.forcePopUp = true})) co_return;
    showNextMessage(None);
    moveToNextStep();
}

Task<> Tutorial_HowToPlay::secureChestOpen()
{
    FirstSession::logFirstSessionStep(Funnel::destroy_source_lvl_2);
    // Registered before the dialog and the wait, so that it is in place by the time the chest can
    // be tapped. When the pop-up opens, the arrow moves to its open button, and closing is barred
    // because the step waits for ChestOpened.
    gameRunner().mergeProductionLogic->onContentOverviewPopUpOpened.AddListener(
        stepContext(), [this](Ref<ContentOverviewPopUp> popUp) {
            showNextMessage(None);
            common().appendUIArrowToTarget(stepContext(), popUp->openButton->object(), {150, 0, 0}, -90, 145);
            popUp->canBeClosed = false;
        });
    co_await inStep(dialogs().showDialogByID(CHEST_DIALOG));
    FirstSession::logFirstSessionStep(Funnel::close_dialog_3);
    showNextMessage(OpenChest);
    co_await setArrowToItemAndAwait(firstChest(), MoveType::ChestOpened, 1);
}

// ---- What several steps do ------------------------------------------------------------------------------------------

Task<> Tutorial_HowToPlay::setArrowToItemAndAwait(
    const MergeItem* item, MoveType awaitForMove, int itemsCount, bool secondClick)
{
    const auto batch = utilities().findBatchOfNearestCellsWithItem(initialPoint, item, itemsCount);
    // The search can give no batch or an empty one. Both must stop here, since points.front() and
    // middleCellOf need at least one cell.
    if (!batch || batch->empty()) {
        logError("Batch of nearest cells with item not was found!");
        co_return skip();
    }
    std::vector<MergePoint> points;
    // Every cell of the batch is unlocked, not only the nearest, so the player may take them in
    // any order.
    for (const Cell& cell : *batch) {
        activateItem(cell);
        points.push_back(cell->coordinates);
    }
    const auto move = utilities().getGameMoveForContentInteraction(points.front(), secondClick, points);
    if (!move) co_return skipForLackOfMove();

    // The mask grows with the number of items, but to no more than three times its size: 1 item
    // gives 1, 2 give 2, and the 5 wheat cells give 3.
    const int scale = std::clamp(itemsCount, 1, 3);
    mergeMap().enforceMove(stepContext(), *move);
    mergeMap().showMaskForClick(
        context(), middleCellOf(*batch), {defaultMaskSize[0] * scale, defaultMaskSize[1] * scale});
    forget(mergeMap().focusCameraOnMove(move)); // Moves count during its flight too.

    const auto hasContent = [](const Cell& cell) { return cell->content() != nullptr; };
    // Waits for one move per item, at most itemsCount. If the cells are all empty sooner, it
    // stops, because a further wait would have no item left to end it.
    for (int moves = 0; moves < itemsCount && std::ranges::any_of(*batch, hasContent); ++moves)
        co_await inStep(mergeMap().waitForMoveEnd(stepContext(), awaitForMove));
    moveToNextStep();
}

Task<bool> Tutorial_HowToPlay::itemAndPopUpArrows(const MergeItem* item, Touch touch)
{
    const Cell cell = findNearest(item);
    const auto move =
        cell ? utilities().getGameMoveForContentInteraction(cell->coordinates, touch.secondClickBlock) : std::nullopt;
    if (!move) {
        skipForLackOfMove();
        co_return false;
    }
    // The pointer is refreshed before pointers of this item's type are allowed for the step.
    if (touch.forcePopUp) gameRunner().triggerFeatureChangeItemPhase(ItemPhaseType::UpdatePointer, cell);
    mergeMap().allowPointersFor(stepContext(), item->specialItemType);
    mergeMap().activateCell(stepContext(), cell->coordinates);
    mergeMap().enforceMove(stepContext(), *move);
    mergeMap().showMaskForClick(context(), cell, defaultMaskSize);
    // Awaited, unlike the flight in setArrowToItemAndAwait: no wait for a move follows in this
    // method that a quick tap could slip past.
    co_await inStep(mergeMap().focusCameraOnMove(move));
    co_return true;
}

Task<> Tutorial_HowToPlay::showItemAndMoveToNext(const MergeItem* item, Touch touch)
{
    if (co_await itemAndPopUpArrows(item, touch)) moveToNextStep();
}

Task<> Tutorial_HowToPlay::waitForMoveAndMoveToNext(MoveType awaitForMove)
{
    co_await inStep(mergeMap().waitForMoveEnd(stepContext(), awaitForMove));
    moveToNextStep();
}

Task<> Tutorial_HowToPlay::showDialog(std::string dialogID)
{
    co_await inStep(dialogs().showDialogByID(dialogID));
    moveToNextStep();
}

Task<> Tutorial_HowToPlay::explainAt(HowToPlayMessages message, Vector3 isoPoint)
{
    // Returns the camera's task as its own and doesn't call moveToNextStep, so the steps built on
    // it don't advance by themselves.
    showNextMessage(message);
    return mergeMap().focusCameraOnPoint(isoPoint);
}

// The end of a drag takes every selection away.
void Tutorial_HowToPlay::keepSelected(const std::vector<Cell>& cells)
{
    for (const Cell& cell : cells) {
        // The lambdas keep the coordinates and not the cell, so after a drag the selection is
        // renewed by position.
        const MergePoint point = cell->coordinates;
        gameRunner().inputHandler->isDragActive.subscribe(stepContext(), [this, point](bool isDragging) {
            if (!isDragging) mergeMap().makeCellSelected(point);
        });
        mergeMap().makeCellSelected(point);
        // The listener and this undo share the step's context. Once the step ends, the cells are
        // deselected and no later drag selects them again.
        mergeMap().undoAtEnd(stepContext(), [this, point] { mergeMap().deselectCell(point); });
    }
}

void Tutorial_HowToPlay::activateItem(const Cell& cell)
{
    // An item can cover several points. All are activated, so a tap on any part of it counts.
    for (const MergePoint point : MergeTutorialUtilities::getAllPointsForCell(cell))
        mergeMap().activateCell(stepContext(), point);
}

auto Tutorial_HowToPlay::findNearest(const MergeItem* item) -> Cell
{
    return utilities().findNearestCellWithItem(initialPoint, item);
}

}
