/*
 * Runs a two-step lesson in which the first merge makes the piece that the second one uses. Three
 * tape items of level 2 become one of level 3, which is then merged with two gold items of level 0
 * to give gold of level 1. Each step secures its move with a mask, shows its message and passes
 * the awaited result to moveOnIfMerged with the item it expects. A step that finds no move skips
 * the lesson.
 */
#include "tutorials/onboarding/tutorial_super_tape.h"

#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "engine/core/waits.h"
#include "services/analytics/first_session_event.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

namespace {
const MergeItem* tapeOfLevel(int level)
{
    return ItemListBuilder::getItem("tape-item", level);
}

const MergeItem* goldOfLevel(int level)
{
    return ItemListBuilder::getItem("gold-item", level);
}
}

Own<TutorialProgress> Tutorial_SuperTape::tutorialId()
{
    return TutorialManager::Instance().TutorialSuperTape;
}

bool Tutorial_SuperTape::canStartTutorial()
{
    return isDue(*tutorialId()) && !cellIsIgnored();
}

Tutorial_SuperTape::Tutorial_SuperTape(bool onGameStart)
    : TutorialBase(tutorialId())
    , onGameStart(onGameStart)
{
}

void Tutorial_SuperTape::onStart()
{
    takeOverScene();
    appendMessages();
    mergeMap().changeArrowsState(context(), false);
}

Task<> Tutorial_SuperTape::secureTapeMerge()
{
    const auto move = utilities().getGameMove(initialPoint, tapeOfLevel(2), 3, nullptr, true);
    if (!move) co_return skip();

    co_await inStep(mergeMap().focusCameraOnMove(move, CAMERA_OFFSET));
    // The pause of 1500 ms follows the camera flight and precedes the mask; it is left out when
    // the world has just opened.
    if (!onGameStart) co_await inStep(delay(PAUSE_AFTER_MOVE));
    mergeMap().secureMerge(move, stepContext(), MASK_SIZE);
    showNextMessage(SuperTapeMessages::MergeTape);
    moveOnIfMerged(co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::CellMerge)), tapeOfLevel(3));
}

Task<> Tutorial_SuperTape::secureMergeWithTape()
{
    const auto tape = utilities().findNearestCellWithItem(initialPoint, tapeOfLevel(3));
    // The tape's own cell is both the place to search from and the piece to use, so without a tape
    // there is no move.
    const auto move = tape ? utilities().getGameMove(tape->coordinates, goldOfLevel(0), 2, tape, true) : std::nullopt;
    // An empty move has to come back as false here, because the move is dereferenced further down.
    if (!mergeMap().secureMerge(move, stepContext(), MASK_SIZE)) co_return skip();

    showNextMessage(SuperTapeMessages::MergeWithTape);
    moveOnIfMerged(co_await focusAndWaitForMerge(*move, CAMERA_OFFSET), goldOfLevel(1));
}

void Tutorial_SuperTape::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_tape_tutorial);
}

}
