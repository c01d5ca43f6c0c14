/*
 * Plays the battle pass on the merge board and checks what the player meets there: points that fly
 * to the button, pins on cells that earn points, and pieces that lie on the board until they are
 * tapped. A test describes the stored pass, then enters with a small board drawn as text, in which
 * a cell is a column and a row, and drags cells to merge them. Stored progress and the view are
 * checked apart, because points are booked before the button shows them.
 */
#include "events/battle_pass/pass_test.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "events/battle_pass/board/battle_pass_animation_extension.h"
#include "events/battle_pass/board/bp_experience_renderer.h"
#include "events/battle_pass/kinds/battle_pass_merge.h"
#include "events/battle_pass/screens/battle_pass_button.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {

namespace {
using testing::IsEmpty;
using testing::SizeIs;

struct MergeWithPieces : BattlePassMerge {
    // With this switched on, a merge leaves a piece on the board, and its points count only when
    // the player taps it.
    bool shouldSpawnFlyingExp() const override { return true; }
};

struct PassOnBoard : PassTest {
    static const auto& tokens()
    {
        return as<BattlePassAnimationExtension>(runner().getAnimationExtension(FeatureId::BattlePass))
            ->launchedExperienceRenderers;
    }
    static const auto& storedPieces(const char* tableId = "main")
    {
        // A table without storage gets an empty one here, so a test may ask about an island that
        // has no pieces yet.
        return passes().battlePassInfo()->getOrCreateStorage(tableId)->experiencePieces;
    }
    static Ref<CellContentRenderer> viewAt(Cell cell) { return runner().getCellContentRenderer(contentAt(cell)); }
    static bool hasPin(Cell cell)
    {
        const auto pin = viewAt(cell)->object()->find("BattlePassPin");
        return pin && pin->active();
    }

    void startKindWithPieces()
    {
        // The last factory is swapped for the kind with pieces, and the feature is set up anew
        // before the merge pass starts from it. Tests run another kind up to then, so that this
        // start really is a new pass.
        passes().eventsFactories.back() = make<BattlePassEventFactoryBase<MergeWithPieces>>();
        passes().initFeature(runner().tableController);
        passes().forceStartNewBattlePass(merge);
        passes().shownOnStart = true;
    }
};

TEST_F(PassOnBoard, AMergeSendsItsPointsToTheButtonOnceAfterAnyTrip)
{
    running(merge, 10);
    enterAndClose({"aaaaa", ".....", "xxx.."});
    travelTo<SecondLevelScene>();
    EXPECT_EQ(onButton(), "10/50");
    travelTo<ChooseLevelScene>();
    wait(1);
    EXPECT_FALSE(mainPopUp()) << "It opens by itself once after each log-in";

    // Joining five gives 2 points, which are stored at once, 10 + 2 = 12. The button keeps the old
    // number until the flight has landed; joining three later on gives 1 point.
    dragCell({0, 0}, {2, 0});
    EXPECT_EQ(status().currentProgress, 12);
    EXPECT_EQ(onButton(), "10/50");
    wait(0.3);
    screenshot("flight");
    wait(1);
    EXPECT_EQ(onButton(), "12/50");

    logInAgain();
    closeMain();
    dragCell({0, 2}, {1, 2});
    deliverActions();
    EXPECT_EQ(status().currentProgress, 13);
}

TEST_F(PassOnBoard, TheButtonCallsWhileARewardWaits)
{
    running(merge, 50, 0);
    enterAndClose({"aaa"});
    const auto button = only<BattlePassButton>();
    wait(5);
    EXPECT_FALSE(button->arrow->active());
    dragCell({0, 0}, {1, 0});
    wait(3);
    EXPECT_TRUE(button->arrow->active());
    // The bar counts within the current stage: 51 points are 1 beyond the first 50, and the next
    // stage needs another 50. The other bar shows one stage of ten.
    EXPECT_FLOAT_EQ(button->pointsProgress->value(), 1.0f / 50);
    EXPECT_FLOAT_EQ(button->stagesProgressBar->value(), 0.1f);
    screenshot("waiting");
    wait(6);
    EXPECT_FALSE(button->arrow->active());

    doubleTap(Spot(button->button->object()).point);
    wait(2);
    EXPECT_THAT(SceneTree::componentsInScenes<MainBattlePassPopUp>(), SizeIs(1));
}

TEST_F(PassOnBoard, PinsMarkWhatEarnsPointsForAsLongAsThePassRuns)
{
    legend['C'] = {"wood-chest:0"};
    legend['I'] = {"ingredient-chest:0"};
    legend['M'] = {"mine-wood:0"};
    running(chest);
    enterAndClose({"C.I..", ".....", "a....", "M+...", "++..C"});
    EXPECT_TRUE(hasPin({0, 0}));
    EXPECT_FALSE(hasPin({2, 0}) || hasPin({0, 2}));
    screenshot("pins");

    const auto partsOf = [](Cell cell) { return viewAt(cell)->object()->componentsInChildren<Widget>().size(); };
    const size_t partsOfMine = partsOf({0, 3});
    passes().stopActiveBattlePass();
    EXPECT_FALSE(hasPin({0, 0}));
    passes().forceStartNewBattlePass(chest);
    EXPECT_TRUE(hasPin({0, 0}) && hasPin({4, 4}));
    // A bubble over the chest means that it earns nothing for now. The added point makes the board
    // draw its pins again, so the change shows.
    contentAt({4, 4})->blockingLayers = BlockingLayerType::Bubble;
    passes().addProgress(1);
    EXPECT_FALSE(hasPin({4, 4}));

    passes().stopActiveBattlePass();
    passes().forceStartNewBattlePass(workers);
    passes().stopActiveBattlePass();
    step();
    EXPECT_EQ(partsOf({0, 3}), partsOfMine) << "What other features show comes back after each redraw";
}

TEST_F(PassOnBoard, PinsAppearWhenTheChargeEndsUnderThePlayersEyes)
{
    legend['C'] = {"wood-chest:0"};
    running(chest);
    stored.startTime = stored.startTime + 2 * 3'600'000; // An hour ago.
    enter({"C"});
    wait(2);
    EXPECT_FALSE(hasPin({0, 0}));
    // The pass began one hour before the player entered, so now two hours have gone by, which is
    // when the charge ends and the pin has to appear without any action on the board.
    later(hour);
    wait(2);
    EXPECT_TRUE(hasPin({0, 0}));
}

TEST_F(PassOnBoard, APieceLiesWhereItWasLeftUntilItIsTapped)
{
    running(chest);
    enterAndClose({"aaaaa"});
    startKindWithPieces();
    dragCell({0, 0}, {2, 0});
    wait(1);
    ASSERT_THAT(tokens(), SizeIs(1));
    EXPECT_EQ(tokens()[0]->currentPosition(), Vector3(18, 0, -8));
    EXPECT_EQ(status().currentProgress, 0);
    screenshot("piece");

    const auto token = [] { return tokens()[0]->itemWidget->object(); };
    drag(token(), Spot(token()).point + Vector2{-200, -100});
    const Vector3 dropped = tokens()[0]->currentPosition();
    EXPECT_GT((dropped - Vector3(18, 0, -8)).length(), 1);
    restart();
    playOn();
    closeMain();
    ASSERT_THAT(tokens(), SizeIs(1));
    EXPECT_NEAR(tokens()[0]->currentPosition().x, dropped.x + 2, 0.01);

    // The object is kept in a variable because the list of tokens may be empty after the first
    // tap. The second tap on the same spot must not pay again: five joined items are worth 2
    // points.
    const auto tapped = token();
    tapOnBoard(tapped);
    tap(Spot(tapped).point);
    deliverActions();
    EXPECT_EQ(status().currentProgress, 2);
    EXPECT_THAT(storedPieces(), IsEmpty());
    wait(0.5);
    EXPECT_FALSE(find("BpExperienceIsoNode"));
}

TEST_F(PassOnBoard, EachIslandKeepsItsOwnPiecesAndTheEndClearsThoseInSight)
{
    running(chest);
    enterAndClose({"aaa"});
    startKindWithPieces();
    dragCell({0, 0}, {1, 0});

    travelTo<SecondLevelScene>();
    EXPECT_THAT(tokens(), IsEmpty());
    // The event stands in for a merge on the second island, so its piece is stored there. Stopping
    // the pass clears the table in play, while the piece on the main island stays in its own
    // storage.
    TableEventManager::Instance().fireEvent({TableEventType::ContentMerged, 3, runner().table->getCell({0, -4})});
    EXPECT_THAT(storedPieces("second"), SizeIs(1));

    passes().stopActiveBattlePass();
    deliverActions();
    EXPECT_THAT(tokens(), IsEmpty());
    EXPECT_THAT(storedPieces("second"), IsEmpty());
    EXPECT_THAT(storedPieces("main"), SizeIs(1));
}
}

}
