/*
 * Puts the tutorial framework to the test with scripted lessons on small boards typed as rows of
 * characters. Many tests play a grid, start a Drill and then act through the drill, its mergeMap()
 * and its common(), while wait lets time run on. Pointers, masks and waits are tied either to the
 * drill's stepContext() or to its context(), and the tests look at what is left when one of these
 * ends. Progress is stored under the tutorial's name and outlasts a run, so a later Drill takes up
 * where an earlier one stopped. Errors that a test provokes are announced with expectError
 * beforehand.
 */
#include "kit/lesson_test.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item_types.h"
#include "engine/ui/panel.h"
#include "shell/messages/info_pop_up.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_base.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/population/guided_collection.h"
#include "tutorials/widgets/iso_tutorial_pointer_hand.h"
#include "tutorials/widgets/mask_overlay.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/board_view/brief_arrow.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {
using testing::ElementsAre;

// Three steps that do nothing but note that they were performed, and that they went on after a second.
class Drill final : public TutorialBase {
public:
    // Every Drill uses the name "Drill", so all drills of a test share one stored step and one
    // count of finishes.
    explicit Drill(bool isBlocking)
        : TutorialBase(make<TutorialProgress>("Drill", isBlocking))
    {
    }
    using TutorialBase::appendMessages, TutorialBase::showNextMessage, TutorialBase::takeOverScene;

    // A step that is overtaken or cancelled during its wait leaves an entry in performed but none
    // in wentOn.
    std::vector<int> performed, wentOn;
    // Tests change these while the drill runs: counts is asked for through markOnEnd, and fails is
    // read only after the wait, so setting it still takes effect on a step that is already under
    // way.
    bool counts = true, fails = false;

private:
    bool markOnEnd() const override { return counts; }
    int totalSteps() const override { return 3; }
    Task<> performStepAction(int step) override
    {
        performed.push_back(step);
        // inStep binds the delay to the step. Once the drill has moved on, the lines below are not
        // reached for the old step.
        co_await inStep(delay(1000));
        if (fails) throw std::runtime_error("The drill has failed");
        wentOn.push_back(step);
    }
};

// Its first collection fails, and the second finds nothing to collect.
class BrokenCollection final : public GuidedCollection {
public:
    BrokenCollection()
        : GuidedCollection(make<TutorialProgress>("Collection", false))
    {
    }

private:
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override
    {
        // The step is captured by value because this function is no coroutine: it returns the task
        // at once, and its parameter is gone when the task runs on. Step 0 throws, step 1 hands
        // back an empty cell.
        return collectOne([step] {
            if (step == 0) throw std::runtime_error("The collection has failed");
            return Own<MergeCell>();
        });
    }
};

class TutorialFramework : public LessonTest {
protected:
    // Needs a game that is already in play. The caller owns the drill, so it can still be
    // questioned after its run has ended.
    static Own<Drill> runDrill(bool isBlocking = false)
    {
        const auto drill = make<Drill>(isBlocking);
        drill->runTutorial();
        return drill;
    }
    // For tests with one main drill. Those that start several in turn on the same board call play
    // and wait themselves and then runDrill.
    Own<Drill> playWithDrill(const Grid& grid, bool isBlocking = false)
    {
        play(grid);
        wait(1);
        return runDrill(isBlocking);
    }
    // Takes column and row as they stand in the typed grid: in "aa.a." the cell {3, 0} is the last
    // a.
    static Own<MergeCell> cellAt(Cell cell) { return runner().getCell(cell.point()); }
    static const MergeItem* item(const char* key) { return ItemListBuilder::getItemBySerializationId(key); }
    static size_t arrows() { return SceneTree::componentsInScenes<TutorialArrow>().size(); }
};

// ---- Steps ----------------------------------------------------------------------------------------------------------

TEST_F(TutorialFramework, ACancelledRunResumesAtItsStepAndAFinishedOneCountsOnce)
{
    const auto first = playWithDrill({"a"});
    // Step 0 is left in its wait and step 1 begins. The call for step 0 below doesn't go back but
    // performs step 1 afresh, which makes 0, 1, 1.
    first->moveToNextStep();
    first->moveToStep(0); // It never goes back.
    wait(1.5);
    EXPECT_THAT(first->performed, ElementsAre(0, 1, 1));
    EXPECT_THAT(first->wentOn, ElementsAre(1)); // The two that were overtaken have ended in their wait.

    // A cancelled drill keeps its stored step and ignores the call to move on, so the step stays 1
    // and no finish is counted.
    first->cancel();
    first->moveToNextStep();
    EXPECT_EQ(storedStep("Drill"), 1);
    EXPECT_EQ(timesFinished("Drill"), 0);

    // The new run begins at the stored step 1. The first call leads to step 2, the last of three,
    // and the second goes past it and finishes the drill. The skip then comes too late to count
    // again, and the stored step is back at 0.
    const auto second = runDrill();
    second->moveToNextStep();
    second->moveToNextStep();
    second->skip();
    EXPECT_THAT(second->performed, ElementsAre(1, 2));
    EXPECT_EQ(storedStep("Drill"), 0);
    EXPECT_EQ(timesFinished("Drill"), 1);

    // With markOnEnd answering false, finish ends the run without raising the count, and the
    // tutorial may start again.
    const auto uncounted = runDrill();
    uncounted->counts = false;
    uncounted->finish();
    EXPECT_EQ(timesFinished("Drill"), 1);
    EXPECT_TRUE(uncounted->tutorialProgress->canStart());
}

TEST_F(TutorialFramework, TheNextFlowBeginsOnlyWhenEveryRestrictionIsLifted)
{
    play({"a"});
    wait(1);
    expectError("The drill has failed");
    // The three ways a run can end: finished, cancelled, or broken by an exception. The last one
    // is set half a second into the step's wait of one second, so the drill throws midway through
    // the wait(1) that follows.
    const std::function<void(Drill&)> endings[] = {
        &Drill::finish, &Drill::cancel, [](Drill& drill) { drill.fails = true; }};
    for (const auto& end : endings) {
        const auto drill = runDrill(true);
        drill->takeOverScene();
        // Empty means that the route hasn't run. The first check below is therefore for emptiness,
        // while the later comparison with false demands both that the route ran and that it found
        // the camera free.
        std::optional<bool> wasBlocked;
        // The route has to stay in the queue while the blocking drill runs. If it began before the
        // restrictions were lifted, it would record a blocked camera.
        scene()->planInGameRoute("Next", scene()->context, [&] {
            wasBlocked = runner().userInput->isCameraBlocked();
            return finishedTask();
        });
        wait(0.5);
        EXPECT_FALSE(wasBlocked);

        end(*drill);
        wait(1);
        EXPECT_EQ(wasBlocked, false);
        expectFreeGame();
    }
}

TEST_F(TutorialFramework, AnErrorCostsAGuidedLessonOnlyTheCollectionInWhichItHappens)
{
    play({"a"});
    expectError("The collection has failed");
    // The exception in step 0 is logged and the lesson goes on to step 1. There the empty cell
    // ends it without a second error, so step 1 stays stored and no finish is counted.
    make<BrokenCollection>()->runTutorial();
    wait(6);
    EXPECT_EQ(log.errors().size(), 1);
    EXPECT_EQ(storedStep("Collection"), 1);
    EXPECT_EQ(timesFinished("Collection"), 0);
    expectFreeGame();
}

TEST_F(TutorialFramework, TheScenesEndCancelsRunningAndWaitingTutorialsAndClearsTriggers)
{
    const auto running = playWithDrill({"a"}, true);
    running->takeOverScene();
    // The first drill blocks, so this one is put off and performs no step.
    const auto waiting = runDrill(true);
    EXPECT_EQ(waiting->tutorialProgress->currentStatus, TutorialCurrentStatus::DelayedStart);
    // Firing hands back a trigger that is set, here without any event behind it, so only the end
    // of the scene can clear it.
    const TriggersHelper trigger = TutorialBase::onTriggerFired(TutorialBase::initiateTrigger());
    EXPECT_TRUE(trigger.isTriggerSet());

    // Logging in again ends the scene. The waiting drill must not get its turn as the running one
    // is cancelled, and its status has to return from DelayedStart, or it would stay marked as
    // waiting.
    logInAgain();
    EXPECT_TRUE(waiting->performed.empty());
    EXPECT_EQ(waiting->tutorialProgress->currentStatus, TutorialCurrentStatus::CanStartNow);
    EXPECT_EQ(timesFinished("Drill"), 0);
    EXPECT_FALSE(trigger.isTriggerSet());
    expectFreeGame();
}

TEST_F(TutorialFramework, AFiredTriggerListensNoMoreAndStaysSetUntilItsTutorialIsOver)
{
    const auto drill = playWithDrill({"a"});
    Subject<> event;
    int firings = 0;
    const TriggersHelper trigger = TutorialBase::initiateTrigger();
    // The subscription hangs on the trigger's own context, and firing ends that context. The
    // second emit therefore finds no listener, and firings stays at 1.
    event.subscribe(trigger.triggerContext, [&] {
        ++firings;
        TutorialBase::onTriggerFired(trigger);
    });
    // Ties the clearing of the trigger to the end of the drill, whichever way it ends; here it is
    // cancelled.
    drill->secureTriggerClear(trigger);
    event.emit();
    event.emit();
    EXPECT_EQ(firings, 1);
    EXPECT_TRUE(trigger.isTriggerSet());
    drill->cancel();
    EXPECT_FALSE(trigger.isTriggerSet());
}

// ---- The net below the lessons --------------------------------------------------------------------------------------

TEST_F(TutorialFramework, OnlyALessonThatLeavesThePlayerNothingToDoIsCancelled)
{
    enum class Messages { GeneralInfo };
    // Longer than the time after which an idle lesson is cancelled, which the end of this test
    // finds to lie between 9 and 11 seconds. A drill that outlasts this pause must have left the
    // player something to do.
    constexpr double longPause = 15; // In seconds.
    const auto drill = playWithDrill({"a.b"}, true);
    drill->takeOverScene();
    drill->common().appendMessagesRoot(drill->context(), "Merge-x5");
    drill->showNextMessage(Messages::GeneralInfo);
    // The message with its button is what keeps the lesson alive here. Following the hint closes
    // it and leads on to step 1.
    wait(longPause);
    followHint();
    EXPECT_EQ(message(), "") << "A button that has done its work would keep the player waiting";

    // An item the player may use is enough as well. It is activated for this step only, so the
    // move to step 2 takes it away again.
    drill->mergeMap().activateCell(drill->stepContext(), Cell{0, 0}.point());
    wait(longPause);
    drill->moveToNextStep();
    // Now only the dialog is left, and closing it counts as something to do even though the lesson
    // itself offers nothing.
    InfoPopUp::createPopUp(scene());
    wait(longPause);
    EXPECT_FALSE(drill->isFinished());

    expectError("The tutorial Drill leaves the player nothing to do in step 2");
    only<InfoPopUp>()->hide();
    // The time counts from the closing of the dialog, not from the start of the step: 9 seconds
    // are still too few, 11 are enough.
    wait(9);
    EXPECT_FALSE(drill->isFinished());
    wait(2);
    // isFinished speaks of this run, timesFinished of the stored count. The run is over but counts
    // as cancelled, with step 2 kept.
    EXPECT_TRUE(drill->isFinished());
    EXPECT_EQ(storedStep("Drill"), 2);
    EXPECT_EQ(timesFinished("Drill"), 0);
    EXPECT_FALSE(drill->tutorialProgress->isStillDue()) << "A tap on a counter would lock the player in again";
    expectFreeGame();
}

// ---- Over the HUD ---------------------------------------------------------------------------------------------------

TEST_F(TutorialFramework, AMessageLeadsOnOnceForEachShowing)
{
    enum class Messages { GeneralInfo = 7, None };
    const auto drill = playWithDrill({"a"});
    drill->common().appendMessagesRoot(drill->context(), "Merge-x5");
    const SignalVoid signal;

    // With false as the second argument neither the tap nor the signal moves the drill, so it
    // stays in step 0.
    drill->showNextMessage(Messages::GeneralInfo, false, signal);
    followHint();
    signal.Invoke();
    EXPECT_EQ(drill->tutorialStep(), 0);

    // With true the tap leads on and uses up this showing. The signal that follows would otherwise
    // lead on again, to step 2.
    drill->showNextMessage(Messages::GeneralInfo, true, signal);
    followHint();
    signal.Invoke();
    EXPECT_EQ(drill->tutorialStep(), 1);
    EXPECT_EQ(message(), "");

    drill->showNextMessage(Messages::GeneralInfo);
    // None takes away the message that was requested just before, without a tap of the player.
    drill->showNextMessage(Messages::None);
    wait(0.3);
    EXPECT_EQ(message(), "");

    // Both errors come from the single call of appendMessages below, which looks for messages
    // under the drill's own name and finds none.
    expectError("Key is missing Drill");
    expectError("Storage for the Drill not found!");
    drill->appendMessages();
    EXPECT_EQ(log.errors().size(), 2);
}

TEST_F(TutorialFramework, ArrowsAndMasksGoWithTheContextOfTheirFirstRequest)
{
    const auto drill = playWithDrill({"a"});
    TutorialCommon& common = drill->common();
    const auto market = as<MergeWorldSceneBase>(scene())->marketButton()->object();
    // The first request names the step's context. The second, for the same button, names the
    // longer-lived context of the drill but only gets the same arrow back, whose end remains that
    // of the step.
    const auto arrow = common.appendUIArrowToTarget(drill->stepContext(), market, {0, 75, 0}, 0, 145);
    EXPECT_EQ(common.appendUIArrowToTarget(drill->context(), market, {}, 0, 145), arrow);
    EXPECT_EQ(ScreenHint::read()->button, market);
    EXPECT_EQ(common.getOverlayRoot(drill->context())->depth, GameScene::TopDepth());
    const auto mask = common.getUIMask(drill->stepContext());
    EXPECT_EQ(common.getUIMask(drill->context()), mask);

    drill->moveToNextStep();
    // Both references turn empty once their objects are destroyed, so this demands that neither
    // has survived the step.
    EXPECT_FALSE(arrow || mask);
    EXPECT_EQ(runner().mergeMechanics->otherActiveArrowCount(), 0);

    // After the old mask has gone, a request makes a new one, this time for the whole run.
    common.getUIMask(drill->context());
    common.appendSkipLogic(drill->context(), [drill = Ref<Drill>(drill)] { drill->skip(); });
    step();
    screenshot("skip");
    tap(Vector2{300, 800});
    // Skipping counts as a finish, unlike cancelling.
    EXPECT_EQ(timesFinished("Drill"), 1);
    expectFreeGame();
}

// ---- On the board ---------------------------------------------------------------------------------------------------

TEST_F(TutorialFramework, FindsItemsAndMovesByDistance)
{
    const auto drill = playWithDrill({"aa.a.", ".....", "b...b"});
    const MergeTutorialUtilities& utilities = *drill->mergeMap().utilities;
    // Seen from here, the items a of the first row lie 1, 3 and 4 columns away.
    const MergePoint corner = Cell{4, 0}.point();
    const MergeItem* sprout = item("wheat-crops:0");

    EXPECT_EQ(utilities.findNearestCellWithItem(corner, sprout), cellAt({3, 0}));
    EXPECT_FALSE(utilities.findNearestCellWithItem(corner, item("wheat-crops:2")));
    // The cells of a batch have to touch each other. The item in column 3 is nearest but stands
    // alone, so the pair in columns 0 and 1 is found.
    EXPECT_THAT(
        *utilities.findBatchOfNearestCellsWithItem(corner, sprout, 2), ElementsAre(cellAt({0, 0}), cellAt({1, 0})));

    // For a merge of three, the lone item in column 3 is dragged to the pair, onto its nearer half
    // in column 1.
    const auto move = utilities.getGameMove(corner, sprout, 3, nullptr, true);
    EXPECT_EQ(move->pointA, (Cell{3, 0}.point()));
    EXPECT_EQ(move->pointB, (Cell{1, 0}.point()));
    EXPECT_FALSE(utilities.getGameMove(corner, sprout, 3, cellAt({0, 0}), true)); // The other two lie apart.
    // Only three of these items are on the board, so no move can bring five together.
    EXPECT_FALSE(utilities.getGameMove(corner, sprout, 5, nullptr, true));

    // The expected values fit a sum divided by one more than the number of points: 3 / 3 is 1 in
    // the first case; in the second, 10 / 4 is 2.5 and 6 / 4 is 1.5, and both round to 2.
    EXPECT_EQ(TutorialMergeMap::getAveragePoint({{0, 0}, {3, 0}}), MergePoint(1, 0));
    EXPECT_EQ(TutorialMergeMap::getAveragePoint({{0, 0}, {4, 2}, {6, 4}}), MergePoint(2, 2)); // Halves go to even.
}

TEST_F(TutorialFramework, TheHandHidesWhileThePlayerDragsAndOtherItemsAreDeaf)
{
    const auto drill = playWithDrill({"aa.a.", ".....", "..x.."});
    TutorialMergeMap& map = drill->mergeMap();
    const Vector2 gem = spotOn({2, 2});
    // From here on the player can't move items unless the lesson allows it, so dragging the gem
    // leaves the board as it was.
    drill->takeOverScene();
    drag(gem, gem + Vector2{-150, -80});
    EXPECT_EQ(board(), (Grid{"aa.a.", ".....", "..x.."}));

    // Opens just the move from {3, 0} to {1, 0} and sets the hand to show it.
    map.secureMerge(map.utilities->getGameMove(Cell{4, 0}.point(), item("wheat-crops:0"), 3, nullptr, true),
        drill->stepContext(), TutorialBase::defaultMaskSize);
    const auto hand = only<IsoTutorialPointerHand>();
    pickUp({3, 0});
    EXPECT_FALSE(hand->object()->active());
    // An empty cell away from the goal: the item goes back to its place, and the hand has to
    // return to show the move again.
    holdOver({3, 1});
    drop();
    EXPECT_TRUE(hand->object()->active());
    EXPECT_EQ(board(), (Grid{"aa.a.", ".....", "..x.."}));

    // This wait is bound to the step. Moving on ends it with false, as no merge took place, and
    // removes the hand as well.
    const auto merged = map.waitForMoveEnd(drill->stepContext(), MoveType::CellMerge);
    drill->moveToNextStep();
    EXPECT_FALSE(merged.result());
    EXPECT_FALSE(hand);
    EXPECT_FALSE(findSpotOn({3, 0}));
}

TEST_F(TutorialFramework, AnArrowWaitsForATapOnItsOwnItemEvenWhenThatTapIsBlocked)
{
    const auto drill = playWithDrill({"a...b"});
    TutorialMergeMap& map = drill->mergeMap();
    // Blocks clicks on the very kind of item that the arrow will point at.
    map.addBlockClickOnCell(drill->stepContext(), "wheat-crops", 0, {});
    BriefArrow::pointAt(runner().getCellContentRenderer(Cell{0, 0}.point()), ArrowType::ItemWithoutPointer, 0.1);
    const auto tapped = map.itemArrow(cellAt({0, 0}), MoveType::CellClicked, drill->stepContext(), {});
    wait(0.2);

    // A tap on the other item selects it but doesn't end the wait for {0, 0}.
    tapCell({4, 0});
    EXPECT_FALSE(tapped.done());
    EXPECT_EQ(followHint().from, (Cell{0, 0}.point()));
    EXPECT_TRUE(tapped.result());
    // The selection is still on the cell tapped before, which proves that the tap on {0, 0} was
    // blocked although the wait accepted it.
    EXPECT_EQ(runner().mergeMechanics->selectedCell, cellAt({4, 0}));
    EXPECT_EQ(arrows(), 0);
}

TEST_F(TutorialFramework, PointsAtEachProducerUntilAllAreUsedUp)
{
    // New characters have to be in the legend before a grid uses them.
    legend['s'] = {"wood-source-tutorial:0"};
    legend['S'] = {"wood-source-tutorial:1"};
    const auto drill = playWithDrill({".....", "s....", ".....", "...S."});
    // The order of the list decides where the arrow goes first: the item of level 1 is named
    // first, so the hint starts at {3, 3} and not at {0, 1}. The wait is over only when both are
    // used up.
    const auto usedUp = drill->mergeMap().waitCellsProduceAndAttachArrow(drill->stepContext(),
        {{item("wood-source-tutorial:1"), {}}, {item("wood-source-tutorial:0"), {}}}, MoveType::CellProduceContent,
        MoveType::CellInitRemoving, ArrowType::ItemAndNearPointer, false);

    EXPECT_EQ(waitForHint().from, (Cell{3, 3}.point()));
    // The limit of 40 taps lets the test fail instead of running on for ever. After each tap, the
    // next hint may take a while to appear.
    for (int taps = 0; taps < 40 && !usedUp.done(); ++taps) {
        followHint();
        waitUntil([&] { return usedUp.done() || ScreenHint::read(); }, 60);
    }
    EXPECT_TRUE(usedUp.done());
    EXPECT_THAT(board(), testing::Each(testing::Not(testing::ContainsRegex("[sS]"))));
}

TEST_F(TutorialFramework, AnArrowHandsOverToTheButtonOfTheItemsPointer)
{
    legend['s'] = {"wood-source-tutorial:0"};
    const auto drill = playWithDrill({".....", ".....", "..s.."});
    // The wait ends when the item starts to be removed. That takes two taps, one on the item and
    // one on the button of the pointer it opens, and the arrow has to follow.
    const auto started = drill->mergeMap().itemArrow(
        cellAt({2, 2}), MoveType::CellInitRemoving, drill->stepContext(), {.type = ArrowType::ItemAndPointer});

    EXPECT_EQ(followHint().kind, ScreenHint::Kind::ArrowAtItem);
    // A second drill hides the arrows and gives them back at its end. By then the first arrow has
    // moved to the button, so only that one may come into sight.
    const auto other = runDrill(true);
    other->mergeMap().changeArrowsState(other->context(), false);
    other->finish();
    EXPECT_EQ(ScreenHint::arrowsInSight().size(), 1) << "The item's own arrow stays away";

    EXPECT_EQ(followHint("pointer").kind, ScreenHint::Kind::ArrowAtButton);
    EXPECT_TRUE(started.done());
    EXPECT_EQ(arrows(), 0);
}

// ---- Two tutorials at once ------------------------------------------------------------------------------------------

TEST_F(TutorialFramework, TheEndOfOnesCameraFlightLeavesTheCameraToTheOther)
{
    const auto pointing = playWithDrill({"a"});
    const auto flight = pointing->mergeMap().focusCameraOnMove(GameMoveInfo{.pointA = {0, 0}});
    const auto blocking = runDrill(true);
    blocking->takeOverScene();
    // The flight must still be under way when the other drill blocks the camera, or the test would
    // show nothing.
    ASSERT_FALSE(flight.done());
    ASSERT_TRUE(waitUntil([&] { return flight.done(); }));
    // The flight has ended, but the camera's block belongs to the other drill and must remain
    // until that one finishes.
    EXPECT_TRUE(runner().userInput->isCameraBlocked());

    blocking->finish();
    expectFreeGame();
}

TEST_F(TutorialFramework, PointersThatOneHasAllowedOutlastAnothersBlockAndADialog)
{
    play({"a"});
    wait(1);
    const std::function<void()> interruptions[] = {
        [] {
            const auto blocking = runDrill(true);
            blocking->takeOverScene();
            blocking->finish();
        },
        [] {
            // Switches the pointers off and on again, as a dialog does when it opens and closes.
            for (const bool areShown : {false, true}) runner().mergeMechanics->setPopUpsState(areShown);
        },
    };
    for (const auto& interrupt : interruptions) {
        const auto pointing = runDrill();
        pointing->mergeMap().allowPointersFor(pointing->stepContext(), SpecialItemType::Source);
        interrupt();
        // Whatever came in between, the end of the drill that allowed the pointers has to leave
        // the game without restrictions.
        pointing->finish();
        expectFreeGame();
    }
}
}

}
