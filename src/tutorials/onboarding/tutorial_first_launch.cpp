/*
 * Plays the opening lesson as nine steps, from the first merge to the first cleared fog. onStart
 * either sends the player through a progress reset or calls setUp, and performStepAction picks the
 * step. A step typically finds a move, frames it with mask and camera, waits for it and moves on,
 * or gives up when the board doesn't offer it. What lasts for the whole lesson is tied to
 * context(), what lasts for one step to stepContext(). initialPoint is carried along: each wheat
 * merge moves it, and later searches start from it.
 */
#include "tutorials/onboarding/tutorial_first_launch.h"

#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/rules/merge_rules.h"
#include "services/analytics/first_session_event.h"
#include "shell/startup/reset_progress_route.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {
// The three wheat steps climb this chain from level 0 to level 3, merging levels 0, 1 and 2 into
// 1, 2 and 3.
constexpr auto FIRST_CROPS_GROUP = "wheat-crops-tutorial";

// Level 0 is what the first step merges, level 1 is the mayor that findMayor looks for.
const MergeItem* mayorOfLevel(int level)
{
    return ItemListBuilder::getItem("mayor-hero", level);
}

const MergeItem* firstCropsOfLevel(int level)
{
    return ItemListBuilder::getItem(FIRST_CROPS_GROUP, level);
}

const MergeItem* firstPopulationBuilding()
{
    return ItemListBuilder::getItem("population-buildings", 0);
}
}

Own<TutorialProgress> Tutorial_FirstLaunch::tutorialId()
{
    return TutorialManager::Instance().TutorialFirstLaunch;
}

// ---- Start and end --------------------------------------------------------------------------------------------------

// The island fades in before the tutorial's turn comes. A HUD that shows first and then goes would look like a mistake.
void Tutorial_FirstLaunch::startTutorial()
{
    const auto tutorial = make<Tutorial_FirstLaunch>(tutorialId());
    tutorial->runTutorial();
    // A lesson that is already finished must not take the HUD away. setUp, for one, finishes at
    // once for a player who has passed the old tutorial.
    if (!tutorial->isFinished()) tutorial->common().disableMainUI(tutorial->context());
}

void Tutorial_FirstLaunch::onStart()
{
    if (mustResetProgress())
        resetProgress();
    else
        setUp();
}

bool Tutorial_FirstLaunch::mustResetProgress() const
{
    // A step above 0 in an unfinished lesson means that an earlier run was broken off. At step 0
    // the lesson simply starts, unless the old tutorial calls for the reset.
    return TutorialManager::Instance().isOldTutorialOnStart(oldTutorialId, oldTutorialStep)
        || (!tutorialProgress->isFinished() && tutorialStep() > 0);
}

// When the backend can't reset the player, the tutorial goes on where it was left.
void Tutorial_FirstLaunch::resetProgress()
{
    // Set before the route starts: while it is true, performStepAction returns at once and no step
    // touches the board.
    isResettingProgress = true;
    // The callback shares ownership of the tutorial, so it is still there however long the route
    // takes. By then the lesson may be finished or the board gone, so both are checked before
    // anything is set up.
    const auto goOn = [self = ownOf(*this)] {
        if (self->isFinished() || !self->mergeMap().isMergeMapAvailable()) return;
        self->isResettingProgress = false;
        self->setUp();
        // The step was passed over while the flag was set, so it has to be entered again. setUp
        // goes first, because it blocks the game and adds the messages.
        self->moveToStep(self->tutorialStep());
    };
    ResetProgressRoute::startResetProgressRoute(mergeMap().scene, goOn, /* force */ true);
}

void Tutorial_FirstLaunch::setUp()
{
    // This comes before the game is blocked, so a player who has passed the old tutorial gets no
    // block, mask or messages.
    if (TutorialManager::Instance().isPassedOldTutorial(oldTutorialId, {oldTutorialStep})) return finish();

    blockGame(context());
    mergeMap().getMaskOverlay(context())->smoothBlend(0, 0.5f);
    appendMessages();
}

Task<> Tutorial_FirstLaunch::performStepAction(int step)
{
    if (isResettingProgress) return finishedTask();
    // Each step starts without a message and shows its own where it has one.
    showNextMessage(FirstLaunchMessages::None);
    // clang-format off
    switch (step) {
    case 0: return mergeMayor();
    case 1: return showMayorMonolog();
    // Steps 2 to 4 share one method, which takes the crop level to merge. The default case is step
    // 8, the last of the nine.
    case 2: return showSecondActMerges(0);
    case 3: return showSecondActMerges(1);
    case 4: return showSecondActMerges(2);
    case 5: return showMayorProduce();
    case 6: return buildingBuild();
    case 7: return showDialog(HOUSE_BUILD_DIALOG);
    default: return waitForZoneOpen();
    }
    // clang-format on
}

void Tutorial_FirstLaunch::onTutorialFinished()
{
    startNextTutorial();
    FirstSession::logFirstSessionStep(FirstSessionEvent::first_launch_tutorial_finish);
}

// ---- The mayor ------------------------------------------------------------------------------------------------------

Task<> Tutorial_FirstLaunch::mergeMayor()
{
    mergeMap().hideItemsFromGroup(stepContext(), FIRST_CROPS_GROUP, true);
    hideSign(FogZone2ID);
    mergeMap().animationsLogic().disableFlyAnimations(stepContext());
    // With the mayor already on the board there is nothing to merge, so he is only introduced,
    // without the selection that presentMayor makes. Neither way calls moveToNextStep here.
    if (findMayor()) {
        setMaskMode(MaskingMode::SolidMask);
        co_return showNextMessage(FirstLaunchMessages::ItsMeMayor);
    }

    const auto move = utilities().getGameMove(initialPoint, mayorOfLevel(0), 3, nullptr, true);
    if (!mergeMap().secureMerge(move, stepContext(), defaultMaskSize)) co_return skip();
    showNextMessage(FirstLaunchMessages::Initial);
    const auto result = co_await focusAndWaitForMerge(*move, CAMERA_OFFSET);
    if (!isMergeResultValid(result, MoveType::CellMerge, mayorOfLevel(1))) co_return skip();

    // presentMayor ties its selection and its listener to the step context. The reset comes first,
    // so they hang on a fresh context and not on the one that served the merge.
    resetStepContext();
    FirstSession::logFirstSessionStep(FirstSessionEvent::MergeMayor);
    presentMayor(result->newItemsProduced);
}

void Tutorial_FirstLaunch::presentMayor(const std::vector<Own<MergeCell>>& producedCells)
{
    for (const auto& cell : producedCells) {
        const auto content = cell->content();
        mergeMap().makeCellSelected(content);
        // A drag can take the selection away, so it is set again when one ends. Listener and undo
        // share the step context: once the step is over, the content is deselected and no longer
        // selected anew.
        gameRunner().inputHandler->isDragActive.subscribe(stepContext(), [this, content](bool isDragging) {
            if (!isDragging) mergeMap().makeCellSelected(content);
        });
        mergeMap().undoAtEnd(stepContext(), [this, content] { mergeMap().deselectCell(content); });
    }
    setMaskMode(MaskingMode::TextureClip);
    showNextMessage(FirstLaunchMessages::ItsMeMayor);
}

Task<> Tutorial_FirstLaunch::showMayorMonolog()
{
    const auto mayor = findMayor();
    // A missing mayor costs only the monologue here, and the lesson goes on. showMayorProduce
    // can't do without him and gives up.
    if (!mayor) co_return moveToNextStep();
    const auto move = utilities().getGameMoveForContentInteraction(mayor->coordinates);
    if (!move) co_return skipForLackOfMove();

    setMaskMode(MaskingMode::TextureClip);
    co_await inStep(mergeMap().focusCameraOnMove(move, CAMERA_OFFSET));
    co_await showDialog(FIRST_ACT_DIALOG);
}

// ---- The wheat field ------------------------------------------------------------------------------------------------

Task<> Tutorial_FirstLaunch::showSecondActMerges(int level)
{
    static constexpr std::pair<FirstLaunchMessages, FirstSessionMilestone> tiers[] = {
        {FirstLaunchMessages::Tier0, FirstSessionEvent::merge_crops_tier_1},
        {FirstLaunchMessages::Tier1, FirstSessionEvent::merge_crops_tier_2},
        {FirstLaunchMessages::Tier2, FirstSessionEvent::merge_crops_tier_3},
    };
    // The level indexes tiers and has to be 0, 1 or 2. For level 1 the step shows Tier1, logs
    // merge_crops_tier_2, asks for three crops of level 1 and expects level 2 from the merge.
    const auto [message, milestone] = tiers[level];
    showNextMessage(message);
    FirstSession::logFirstSessionStep(milestone);

    setMaskMode(MaskingMode::TextureClip);
    mergeMap().animationsLogic().disableFlyAnimations(stepContext());
    const auto move = utilities().getGameMove(initialPoint, firstCropsOfLevel(level), 3, nullptr, true);
    if (!mergeMap().secureMerge(move, stepContext(), defaultMaskSize)) co_return skip();

    const auto result = co_await focusAndWaitForMerge(*move, CAMERA_OFFSET);
    if (!isMergeResultValid(result, MoveType::CellMerge, firstCropsOfLevel(level + 1))) co_return skip();
    // The next search starts where this merge left its product, so it favours the new crop and its
    // surroundings over the old starting point.
    initialPoint = result->newItemsProduced.front()->coordinates;
    moveToNextStep();
}

// ---- The first inhabitants ------------------------------------------------------------------------------------------

Task<> Tutorial_FirstLaunch::showMayorProduce()
{
    const auto mayor = findMayor();
    // Without a mayor there is no move either, so one test covers both cases.
    const auto move = mayor ? utilities().getGameMoveForContentInteraction(mayor->coordinates, true) : std::nullopt;
    if (!move) co_return skipForLackOfMove();

    showMask(false);
    co_await inStep(mergeMap().focusCameraOnMove(move, CAMERA_OFFSET));
    co_await inStep(realDelay(500));

    MergeMechanics& mechanics = mergeMap().mergeMechanics();
    const MergeItem* building = firstPopulationBuilding();
    // The building needs a free spot of its own size. If there is none, the step gives up before
    // anything is placed.
    const auto cell = mechanics.findNearestFreeCell(mayor->coordinates, building->size);
    if (!cell) co_return skipForLackOfMove();
    // The step puts the building down itself instead of waiting for a tap. Since no player's move
    // lies behind it, onMoveMade is called by hand to report a CellProduceContent move, after the
    // building is in its cell.
    mechanics.putContent(cell, MergeRules::createCellContent(building));
    mergeMap().animationsLogic().createFlyBonusDrop(cell, mayor->coordinates, cell->coordinates);
    mergeMap().allowPointersFor(stepContext(), building->specialItemType);
    mechanics.onMoveMade(MergeMoveResult(MoveType::CellProduceContent));
    moveToNextStep();
}

Task<> Tutorial_FirstLaunch::buildingBuild()
{
    // By now initialPoint lies where the last wheat merge ended, so the search starts at the field
    // and not at the mayor.
    const auto cell = utilities().findNearestCellWithItem(initialPoint, firstPopulationBuilding());
    if (!cell) {
        logError("Not found building!");
        co_return skip();
    }
    const auto move = utilities().getGameMoveForContentInteraction(cell->coordinates);
    if (!move) co_return skipForLackOfMove();

    showPopulation();
    showNextMessage(FirstLaunchMessages::BuildNow);
    mergeMap().enforceMove(stepContext(), *move);
    showMask(false);
    co_await inStep(mergeMap().focusCameraOnMove(move, {0, 3}));

    FirstSession::logFirstSessionStep(FirstSessionEvent::start_build_PB_tier_1);
    mergeMap().setCanHidePointer(cell, false);
    mergeMap().activateCell(stepContext(), cell->coordinates);
    mergeMap().allowPointersFor(stepContext(), firstPopulationBuilding()->specialItemType);
    // The condition turns true when the cell is empty, that is, once the building's content is
    // gone from it.
    co_await inStep(mergeMap().itemArrow(cell, MoveType::CellConsumeContent, stepContext(),
        {.type = ArrowType::ItemAndPointer, .offset = {0, 50}, .condition = [cell] { return !cell->content(); }}));

    FirstSession::logFirstSessionStep(FirstSessionEvent::complete_build_PB_tier_1);
    co_await inStep(realDelay(1300));
    moveToNextStep();
}

// ---- The first fog --------------------------------------------------------------------------------------------------

Task<> Tutorial_FirstLaunch::waitForZoneOpen()
{
    if (mergeMap().cloudsLogic().isZoneCleared(FogZone2ID)) co_return skip();
    co_await inStep(endOfFrame());

    if (const auto sign = mergeMap().getCloudInfoWidget(FogZone2ID)) co_await pointAtSign(sign, zone2IsoPoint);
    // The zone is asked again, since a return from pointAtSign alone doesn't prove that the fog is
    // gone.
    if (mergeMap().cloudsLogic().isZoneCleared(FogZone2ID)) moveToNextStep();
}

// ---- What several steps do ------------------------------------------------------------------------------------------

Own<MergeCell> Tutorial_FirstLaunch::findMayor()
{
    return utilities().findNearestCellWithItem(initialPoint, mayorOfLevel(1));
}

void Tutorial_FirstLaunch::setMaskMode(MaskingMode mode)
{
    mergeMap().getMaskOverlay(context())->mode = mode;
}

}
