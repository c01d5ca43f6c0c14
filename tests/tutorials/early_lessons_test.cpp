/*
 * Plays the first lessons on a running board and checks what they leave behind. Zones and legend
 * are set before playWithLessons starts the game; then the test follows the hints on screen. Where
 * a lesson should begin later, the test starts with none, prepares the board, resets the lesson
 * and reports a move, upon which the lessons are looked through again.
 */
#include "kit/lesson_test.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {
using Kind = ScreenHint::Kind;

class EarlyLessons : public LessonTest {
protected:
    void openZonesUpTo(int last)
    {
        // Counting starts at 2: a last zone of 3 gives Fog-Zone-2 and Fog-Zone-3, and 1 gives
        // nothing.
        for (int zone = 2; zone <= last; ++zone) openZones.push_back("Fog-Zone-" + std::to_string(zone));
    }
    static size_t lying(const std::string& key)
    {
        return runner().tableController->getItemLocations(ItemListBuilder::getItemBySerializationId(key)).size();
    }
};

TEST_F(EarlyLessons, FiveLogsMergeIntoTwoAndThenTheCrownsFollowWithoutAMove)
{
    openZonesUpTo(5);
    playWithLessons({"Merge-x5", "Super-tape"});
    EXPECT_TRUE(waitUntil([] { return message() == "Initial"; }, 1)); // There is no pause at the world's start.
    // The world may already hold items of this kind, so the merge is measured by the difference.
    const size_t before = lying("chicken-animal-factory:1");

    ScreenHint merge = waitForHint();
    screenshot("five");
    std::swap(merge.from, merge.to); // Any of the five may be dragged.
    ASSERT_TRUE(merge.follow(*this));
    EXPECT_EQ(lying("chicken-animal-factory:1"), before + 2);
    waitForHint();
    screenshot("bonus");
    EXPECT_EQ(message(), "GeneralInfo");

    doubleTap(Vector2{100, 100}); // Anywhere on the dimmed screen.
    EXPECT_EQ(timesFinished("Merge-x5"), 1);
    EXPECT_TRUE(waitUntil([] { return TutorialManager::activeTutorial() == "Super-tape"; }));
    wait(1.4);
    EXPECT_EQ(message(), "");
    followUntilFinished("Super-tape");
    expectFreeGame();
}

TEST_F(EarlyLessons, LeavingBeforeTheMergeOfFiveTeachesNothing)
{
    openZonesUpTo(4);
    playWithLessons({"Merge-x5"});
    waitForHint();
    logInAgain();
    // Logging in again before the merge finds no step stored, so the lesson starts over with the
    // hand.
    EXPECT_EQ(storedStep("Merge-x5"), 0);
    EXPECT_EQ(followHint().kind, Kind::Hand);

    // This time the merge has been made, so after the kill the lesson goes on with its button
    // instead of asking for the merge again.
    killGame();
    playOn();
    EXPECT_EQ(followHint().kind, Kind::ContinueButton);
    EXPECT_EQ(timesFinished("Merge-x5"), 1);
    expectFreeGame();
}

TEST_F(EarlyLessons, ThreeCrownsMakeOneThatMergesWithGems)
{
    openZonesUpTo(5);
    playWithLessons({"Super-tape"});

    ScreenHint backwards = waitForHint();
    // Unlike in the merge of five, the reversed drag must do nothing: follow succeeds as a
    // gesture, yet all three pieces still lie there.
    std::swap(backwards.from, backwards.to);
    ASSERT_TRUE(backwards.follow(*this));
    EXPECT_EQ(lying("tape-item:2"), 3); // Only the piece under the hand may be dragged.
    EXPECT_TRUE(runner().mergeMechanics->isArrowsBlocked.value());

    followHint("crowns");
    EXPECT_EQ(lying("tape-item:3"), 1);
    waitForHint();
    screenshot("gems");
    // Killed between the two merges, the game must come back with the second one still to do.
    killGame();
    playOn();
    followHint();
    EXPECT_EQ(lying("gold-item:1"), 1);
    EXPECT_EQ(timesFinished("Super-tape"), 1);
    expectFreeGame();
}

// The lesson's light has to fall on both.
TEST_F(EarlyLessons, TheCrownIsInReachAlsoWhenTheGemsLieFarAway)
{
    legend['g'] = {"gold-item:0"};
    openZonesUpTo(5);
    playWithLessons({}, {"..gg."});
    // Takes away the gems in negative columns, so the lesson has to use those on the other side.
    for (const auto& cell : runner().mergeMechanics->getCellsOccupiedByGroup("gold-item"))
        if (Cell::at(cell->coordinates).column < 0) runner().mergeMechanics->destroyItem(cell);
    TutorialManager::Instance().resetTutorial("Super-tape");
    // No move was really made here; the result just lets the game look for lessons that can begin.
    runner().mergeMechanics->onMoveMade(MergeMoveResult(MoveType::CellDeleteContent));

    followHint();
    followHint("far-gems");
    EXPECT_EQ(lying("gold-item:1"), 1);
    expectFreeGame();
}

TEST_F(EarlyLessons, TheViewWidensWhereItDoesNotHoldBothTheCrownAndTheGems)
{
    openZonesUpTo(5);
    playWithLessons({});
    MergeMechanics& mechanics = *runner().mergeMechanics;
    // All gems go first, so the two put in the far corner are the only ones the lesson can use.
    for (const auto& cell : mechanics.getCellsOccupiedByGroup("gold-item")) mechanics.destroyItem(cell);
    for (const MergePoint corner : {MergePoint{18, -20}, {20, -20}}) {
        const auto cell = runner().getCell(corner);
        mechanics.putContent(cell, MergeRules::createCellContent(ItemListBuilder::getItem("gold-item", 0)));
        runner().animationsLogic->createFlyBonusDrop(cell, corner, corner);
    }
    TutorialManager::Instance().resetTutorial("Super-tape");
    mechanics.onMoveMade(MergeMoveResult(MoveType::CellDeleteContent));

    followHint();
    followHint("wide-view");
    EXPECT_EQ(lying("gold-item:1"), 1);
    expectFreeGame();
}

TEST_F(EarlyLessons, AreSkippedWhenTheirItemsAreGone)
{
    expectError("No suitable move was found!");
    openZonesUpTo(5);
    playWithLessons({});
    for (const char* group : {"chicken-animal-factory", "tape-item"})
        for (const auto& cell : runner().mergeMechanics->getCellsOccupiedByGroup(group))
            runner().mergeMechanics->destroyItem(cell);
    // The lessons are reset after the items are gone, so neither can begin with pieces that are
    // about to vanish.
    for (const char* lesson : {"Merge-x5", "Super-tape"}) TutorialManager::Instance().resetTutorial(lesson);

    runner().mergeMechanics->onMoveMade(MergeMoveResult(MoveType::CellDeleteContent));
    EXPECT_TRUE(waitUntil([] { return timesFinished("Merge-x5") == 1 && timesFinished("Super-tape") == 1; }));
    expectFreeGame();
}

TEST_F(EarlyLessons, TheDoctorsFirstThingIsShownWithADialogAndThenAMessage)
{
    legend['d'] = {"doctor-hero:0"};
    playWithLessons({"Hero-items"}, {"a.b", "...", "..d"});
    EXPECT_EQ(waitForHint().kind, Kind::Dialog);
    EXPECT_EQ(message(), "");
    followDialog();
    EXPECT_TRUE(only<MaskOverlay>());
    EXPECT_EQ(followHint("doctor").kind, Kind::ContinueButton);
    EXPECT_EQ(timesFinished("Hero-items"), 1);
    expectFreeGame();
}

TEST_F(EarlyLessons, ALessonThatBeginsDuringADragSendsTheItemHome)
{
    legend['d'] = {"doctor-hero:0"};
    playWithLessons({}, {"a..", "...", "..d"});
    wait(1);
    pickUp({0, 0});
    holdOver({2, 2});
    TutorialManager::Instance().resetTutorial("Hero-items");
    // The drag is still going on, so the lessons are refreshed directly, without a finished move
    // to report.
    runner().refreshTutorials(MergeMoveResult(MoveType::Unknown));
    drop();
    // The piece was held over the doctor's cell, but the board is as it began: the drop no longer
    // moves anything.
    EXPECT_EQ(board(), (Grid{"a..", "...", "..d"}));
    followUntilFinished("Hero-items");
    expectFreeGame();
}

TEST_F(EarlyLessons, TheDoctorNeedsNoIntroductionBeyondTheFifthZone)
{
    legend['d'] = {"doctor-hero:0"};
    openZonesUpTo(5);
    playWithLessons({"Hero-items"}, {"d"});
    // With no zones opened the same item brings a dialog and a message; here the lesson finishes
    // without a hint.
    EXPECT_TRUE(waitUntil([] { return timesFinished("Hero-items") == 1; }));
    EXPECT_FALSE(ScreenHint::read());
}

TEST_F(EarlyLessons, WaitWhileTheirPlacesLieUnderFog)
{
    playWithLessons({"Merge-x5", "Super-tape", "Hero-items"}, {"aaa"});
    int freeMoves = 0;
    // The signal is counted to show that the game let the move through, once for the one drag
    // below.
    runner().signalDisplayInGameRoutes.subscribe(runner().gameRunnerContext, [&] { ++freeMoves; });
    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(freeMoves, 1);
    expectFreeGame();
}
}

}
