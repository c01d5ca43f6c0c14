/*
 * Plays small boards in the running game and compares the calls that two scripted features, A and
 * B, receive with the exact order expected. Hooks and extra listeners write lines into the shared
 * list heard; takeHeard returns the lines that match its filters and empties the whole list, and
 * script sets what a hook answers, keyed by its line. The first fixture covers the order of hooks,
 * what an answer or an exception stops, and the resume after a pause. The second restricts input
 * as a tutorial does and checks which drops and taps still get through.
 */
#include "board/game/merge_game_runner.h"

#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/game/scripted_board_test.h"
#include "board/rules/table_event_manager.h"
#include "board/tables/i_merge_table_controller.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/composition/second_level_scene.h"

namespace quarrytide {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

// The three static functions are values for script: a hook whose line is a key there throws or
// gives that answer.
struct FeatureHooks : ScriptedBoardTest {
    static bool fail() { throw std::runtime_error("A broken feature"); }
    static bool yes() { return true; }
    static bool no() { return false; }

    // Adds the game's other listeners of a move to the lines of the features.
    static void listenToTheRest()
    {
        // The subscriptions hang on the runner's own context, so a board must already be playing
        // when this is called.
        const auto& context = runner().gameRunnerContext;
        mechanics().onFreeCellsChange.subscribe(context, [] { heard.push_back("game: free cells"); }, true);
        runner().tableController->lastTable().subscribe(context, [] { heard.push_back("game: saved"); }, true);
        mechanics().lastMove.subscribe(context, [] { heard.push_back("game: lastMove"); }, true);
        runner().tableController->moveOnTable().subscribe(context, [] { heard.push_back("game: moveOnTable"); });
        TableEventManager::Instance().tableEvent.subscribe(context, [](const TableEvent& event) {
            heard.push_back("game: " + enumName(event.eventType) + " " + std::to_string(event.eventValue));
        });
    }
};

TEST_F(FeatureHooks, StartInRoundsAndInTheWorldsOrder)
{
    playScripted({"a"});
    // Each phase runs through both features before the next phase begins, so B's initExtension
    // precedes A's initFeatureConnections. A feature may therefore rely on every extension being
    // initialised once its connections are set up.
    EXPECT_THAT(takeHeard({".init", "onMoveEnd", "routes"}),
        ElementsAre("A.initExtension", "B.initExtension", "A.initFeatureConnections", "B.initFeatureConnections",
            "A.initAnimation", "B.initAnimation", "A.onMoveEnd OnGameStart", "B.onMoveEnd OnGameStart",
            "A.routes OnWorldLaunch", "B.routes OnWorldLaunch", "A.routes AnyMoveResult", "B.routes AnyMoveResult"));
}

TEST_F(FeatureHooks, OnTheSecondIslandTheLaunchRoutesWaitForItsIntroduction)
{
    enterWorld();
    visit<SecondLevelScene>();
    EXPECT_THAT(takeHeard({"A.routes"}), ElementsAre("A.routes AnyMoveResult"));
    // The first takeHeard has emptied the list, so the launch route found below can only have come
    // from finishing this tutorial.
    TutorialManager::Instance().TutorialFirstLaunchSecondWorld->markAsFinished();
    EXPECT_THAT(takeHeard({"A.routes"}), ElementsAre("A.routes OnWorldLaunch"));
}

TEST_F(FeatureHooks, AWorldMayListEachFeatureOnlyOnce)
{
    logIn();
    const auto usual = ChooseLevelScene::world();
    // The vector holds the same factory twice. Creating the runner must throw rather than keep one
    // of the two.
    const MergeWorldController::FeatureFactories twice(2, make<CoreFeatureFactory>());
    const auto world = make<MergeWorldController>(usual->worldBundle(), twice);
    world->init(GlobalSubjectContext::Instance(), usual->tableController());
    EXPECT_THAT([&] { MergeGameRunner::create(world); },
        testing::ThrowsMessage<std::logic_error>(testing::StrEq("Register Feature Duplication")));
}

TEST_F(FeatureHooks, AMergeIsRefreshedAndSavedBeforeAnybodyHearsOfIt)
{
    playScripted({"aaaa"});
    listenToTheRest();
    // Drops the lines of the game's start, which would otherwise stand before those of the merge.
    heard.clear();
    dragCell({0, 0}, {2, 0});
    // Four wheat items make one of the next level and give one back, hence the two new contents.
    // Free cells and the saved table are up to date before the first onMoveEnd, so a hook that
    // reads either sees the board after the merge. The routes follow the hooks, and the general
    // listeners come last.
    EXPECT_THAT(takeHeard({"game:", "A.onNew", "A.changeItemPhase", "onMoveEnd", "routes"}),
        ElementsAre("A.onNewContentCreated wheat-crops:1", "A.onNewContentCreated wheat-crops:0",
            "A.changeItemPhase ItemMerged", "game: free cells", "game: saved", "A.onMoveEnd CellMerge",
            "B.onMoveEnd CellMerge", "A.routes Merge", "B.routes Merge", "game: lastMove", "game: moveOnTable",
            "game: ContentMerged 4"));

    const MergeMoveResult& merge = mechanics().lastMove.value();
    // The upgraded item lies on the target cell and comes first; the returned one takes the next
    // cell of the figure. All four items count as figure points, while mergeCount counts the
    // single group of three.
    EXPECT_THAT(merge.newItemsProduced, ElementsAre(cellAt({2, 0}), cellAt({1, 0})));
    EXPECT_EQ(std::tuple(merge.mergeFigurePoints, merge.mergeCount, merge.extraMergeCount), std::tuple(4, 1, 0));
    EXPECT_EQ(merge.mergePointTo, Cell(2, 0).point());
    EXPECT_EQ(MergeMechanics::totalMergesCount(), 1);
}

TEST_F(FeatureHooks, AThrowingHookSkipsTheLaterOnesButRoutesAndListenersGoOn)
{
    expectError("A broken feature");
    playScripted({"a.."});
    listenToTheRest();
    const auto drop = [this](Cell from, Cell to) {
        heard.clear();
        dragCell(from, to);
        return takeHeard({"End CellDropItem", "routes", "moveOnTable"});
    };

    // Each feature's route is guarded by itself: A's exception is logged and B's route still runs.
    script = {{"A.routes AnyMoveResult", fail}};
    EXPECT_THAT(drop({0, 0}, {1, 0}),
        ElementsAre("A.onMoveEnd CellDropItem", "B.onMoveEnd CellDropItem", "A.routes AnyMoveResult",
            "B.routes AnyMoveResult", "game: moveOnTable"));
    EXPECT_TRUE(log.has("[Caught] Trigger Features In Game Routes: A broken feature"));

    mechanics().unselectActiveCell();
    // The onMoveEnd hooks share one guard with what follows them. A's exception costs B its
    // onMoveEnd and both features their routes, but moveOnTable still fires.
    script = {{"A.onMoveEnd CellDropItem", fail}};
    EXPECT_THAT(drop({1, 0}, {2, 0}), ElementsAre("A.onMoveEnd CellDropItem", "game: moveOnTable"));

    // The item is still selected after the drop, so a single tap already counts as the second one.
    script = {{"A.onCellClick Second", fail}};
    tapCell({2, 0});
    EXPECT_THAT(takeHeard({"onCellClick"}), ElementsAre("A.onCellClick Second"));
    dragCell({2, 0}, {0, 0});
    EXPECT_EQ(board(), Grid{"a.."}) << "The board still listens";
}

TEST_F(FeatureHooks, ATapGoesFromFeatureToFeatureUntilOneKeepsIt)
{
    playScripted({"a.x"});
    // A false answer means that the feature keeps the tap, so B hears of the first tap but not of
    // the second. The third tap, on the gold, reaches no onCellClick hook.
    script = {{"A.onCellClick Second", no}};
    for (const int column : {0, 0, 2}) tapCell({column, 0});
    EXPECT_THAT(
        takeHeard({"onCellClick"}), ElementsAre("A.onCellClick First", "B.onCellClick First", "A.onCellClick Second"));
    EXPECT_EQ(takeMoves(), "CellDeselected");
}

TEST_F(FeatureHooks, TheFirstAnswerDecidesADropThatDoesNotMerge)
{
    playScripted({"x.a..~"});
    script = {{"A.performCustomMerge", yes}, {"B.processInvalidPointDrop", yes}};
    const auto dropGoldOnWheat = [this](CustomMergeResult answer, Cell from) {
        customMergeAnswer = answer;
        dragCell(from, {2, 0});
        return board();
    };
    // FlyBack sends the gold to where it came from. FlyBackNearest looks for free ground around
    // the target instead: columns 1 and 3 are equally near to the wheat in column 2, and the gold
    // lands in column 1. DestroyContent removes it. A's yes settles each drop, so B isn't asked.
    EXPECT_EQ(dropGoldOnWheat(CustomMergeResult::FlyBack, {0, 0}), Grid{"x.a..~"});
    EXPECT_THAT(takeHeard({"performCustomMerge"}), ElementsAre("A.performCustomMerge"));
    EXPECT_EQ(dropGoldOnWheat(CustomMergeResult::FlyBackNearest, {0, 0}), Grid{".xa..~"});
    EXPECT_EQ(dropGoldOnWheat(CustomMergeResult::DestroyContent, {1, 0}), Grid{"..a..~"});
    EXPECT_THAT(takeMoves(), testing::EndsWith("CellDeleteContent"));

    // Column 5 is no valid place for a drop. A has no scripted answer here and the question passes
    // on to B, whose yes ends it with the wheat back in its cell.
    dragCell({2, 0}, {5, 0});
    EXPECT_EQ(board(), Grid{"..a..~"});
    EXPECT_THAT(takeHeard({"Invalid"}), ElementsAre("A.processInvalidPointDrop", "B.processInvalidPointDrop"));
}

TEST_F(FeatureHooks, ViewHooksSkipCoreAndATimersEndReachesOnlyWhoAskedForIt)
{
    playScripted({"a"});
    tapCell({0, 0});
    EXPECT_THAT(takeHeard({"onCellUpdated"}), ElementsAre("A.onCellUpdated", "B.onCellUpdated"));
    EXPECT_FALSE(contentAt({0, 0})->idleBehaviourInfo.isSelected) << "Core would have refreshed the idle flags";

    // The first timer ended a second ago and must not fire at all; the second ends in ten seconds.
    // Nothing may be heard after nine seconds, and exactly one line after thirteen. The empty
    // callback shows that the extension's own hook is called.
    for (const int64_t milliseconds : {-1000, 10'000}) {
        contentAt({0, 0})->lastItemRespawn = BackendTime::Now() + milliseconds;
        runner().getAnimationExtension(FeatureId::BuildBundle)->subscribeToTimeEnd(cellAt({0, 0}), {});
    }
    wait(9);
    EXPECT_THAT(heard, IsEmpty());
    wait(4);
    EXPECT_THAT(heard, ElementsAre("B.onCellUpdated"));
}

TEST_F(FeatureHooks, AResumeSavesTheBoardAndAFailingOneReloadsTheGame)
{
    playScripted({"a.."});
    const auto pauseBriefly = [] {
        FrameLoop::pause(true);
        FrameLoop::pause(false);
    };
    pauseBriefly();
    EXPECT_THAT(takeActions(), Contains("merge.table.table-save"));
    EXPECT_EQ(takeMoves(), "");
    wait(1);

    expectError("GAME RUNNER UNHANDLED: ");
    // This reference turns false once the old scene is destroyed, which is how the test sees that
    // the reload has begun.
    const Ref<GameScene> broken = scene();
    // Without its animation the runner can't get through the resume, which forces the unhandled
    // error.
    runner().animation = nullptr;
    pauseBriefly();
    EXPECT_TRUE(log.has("GAME RUNNER UNHANDLED: "));
    ASSERT_TRUE(waitUntil([&] { return !broken; }));
    ASSERT_TRUE(waitForScene());
    // The wheat is dragged from its old cell, so this also shows that the reloaded board kept the
    // saved position.
    dragCell({0, 0}, {2, 0});
    EXPECT_EQ(board(), Grid{"..a"});
}

// ---- What a tutorial imposes --------------------------------------------------------------------------------------

struct ImposedMoves : ScriptedBoardTest {
    static MergeMechanicsInputHandler& input() { return *runner().mechanicsInputHandler; }
};

TEST_F(ImposedMoves, AnEnforcedMergeRefusesEveryOtherDropAndTap)
{
    const Grid start{"aaa.", "x..."};
    playScripted(start);
    // The last argument sets onlyAPointIsAllowed: the merge must start from the first cell.
    input().enforcedMove = input().getMergeMoveInfo(Cell(0, 0).point(), Cell(1, 0).point(), true);

    // In turn: a drop on free ground, a drop on gold, a merge that would be valid but starts from
    // the wrong wheat, and gold dropped on the target. Each must leave the board as it was.
    const std::pair<Cell, Cell> refused[] = {{{0, 0}, {3, 1}}, {{0, 0}, {0, 1}}, {{2, 0}, {1, 0}}, {{0, 1}, {1, 0}}};
    for (const auto& [from, to] : refused) {
        dragCell(from, to);
        EXPECT_EQ(board(), start);
    }
    wait(1);
    tapCell({0, 1});
    tapCell({2, 0});
    EXPECT_THAT(takeHeard({"A.onCellClick"}), ElementsAre("A.onCellClick First"));

    // The target named above was column 1, yet column 2 is accepted too, because its wheat belongs
    // to the same figure. The new item appears where the drop was made.
    dragCell({0, 0}, {2, 0});
    EXPECT_EQ(board(), (Grid{"..b.", "x..."}));
}

TEST_F(ImposedMoves, ABlockOnTapsFollowsItsItemThroughDropsAndSwaps)
{
    playScripted({"a.b"});
    input().addBlockClickOnCell(Cell(0, 0).point());
    dragCell({0, 0}, {1, 0});
    wait(1);
    // The two items are unequal, so they swap. The block must go with the wheat to column 2 and
    // not stay behind for the item that takes column 1.
    dragCell({1, 0}, {2, 0});
    wait(1);
    ASSERT_EQ(board(), Grid{".ba"});

    tapCell({2, 0});
    EXPECT_THAT(takeHeard({"onCellClick"}), IsEmpty());
    tapCell({1, 0});
    EXPECT_THAT(takeHeard({"A.onCellClick"}), ElementsAre("A.onCellClick First"));
}

TEST_F(ImposedMoves, ADropOutsideTheAllowedPointsOrWithoutInputSendsTheItemHome)
{
    playScripted({"a.."});
    const auto view = runner().getCellContentRenderer(contentAt({0, 0}));
    MergeInputHandler& handler = *runner().inputHandler;
    handler.setOnlyClickPoints({{Cell(0, 0).point(), Cell(1, 0).point()}});
    dragCell({0, 0}, {2, 0});
    EXPECT_EQ(board(), Grid{"a.."});

    wait(1);
    pickUp({0, 0});
    // Column 1 is an allowed point, so only the loss of input can be the reason why the drop below
    // fails.
    holdOver({1, 0});
    wait(0.2);
    takeMoves();
    // Input is taken away in the middle of a drag. The release must still end the drag and bring
    // the view home, or the item would hang in the air without a move to explain it.
    handler.allowInput = false;
    drop();
    wait(1);
    EXPECT_EQ(takeMoves(), "");
    EXPECT_EQ(view->currentPositionPoint(), Cell(0, 0).point());
    EXPECT_FALSE(handler.isDragActive.value());
}

}
}
