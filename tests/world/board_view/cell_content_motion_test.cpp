/*
 * Measures how a cell's view moves: flights, jumps, pop-ins, leaning, merging and being destroyed.
 * A test takes the view of a cell, starts a motion and lets frames pass until a condition holds,
 * then compares the seconds with the expected ones. The panel a view hangs in, its scale and its
 * offset tell which phase it is in. Whoever waits for a motion must be released even if the view
 * goes away in the midst of it.
 */
#include "view_test.h"

#include "shell/tween/easing.h"
#include "world/board_view/arrow_type.h"

namespace quarrytide {

using ViewMotion = ViewTest;

TEST_F(ViewMotion, AFlightTakesItsTimeFromTheDistanceAndEndsOnTheGround)
{
    play({"a"});
    const View view = viewAt({0, 0});
    EXPECT_FLOAT_EQ(view->showFlyAnimationSegment(placeOf({1, 0}), Easing::Linear(), 12.5f), 0.4f);
    EXPECT_FLOAT_EQ(view->showFlyAnimationSegment(placeOf({1, 0}), Easing::Linear(), 1, {}, 0), 0);

    view->startItemDrag();
    bool hasLanded = false;
    // The returned value is the flight's time in seconds, and the landing has to keep to it: not
    // yet after 0.9, then about 0.1 later.
    EXPECT_FLOAT_EQ(view->showFlyAnimationSegment(placeOf({3, 0}), Easing::Linear(), 2, [&] { hasLanded = true; }), 1);
    wait(0.9);
    // In the air the view hangs in the panel for dragged things. The landing puts it back among
    // the tiles.
    EXPECT_EQ(panelOf(view), "Panel_DragZone");
    EXPECT_THAT(secondsUntil([&] { return hasLanded; }), about(0.1));
    EXPECT_EQ(panelOf(view), "Panel_TilesZone");
    EXPECT_EQ(view->currentPositionPoint(), (Cell{3, 0}.point()));
    EXPECT_EQ(view->widget->getLastLocation(), (Cell{3, 0}.point()));
}

TEST_F(ViewMotion, AProductJumpsWithATrailAndCelebratesAfterItsLanding)
{
    play({"a"});
    const View view = viewAt({0, 0});
    using enum MergeItemAnimationType;
    const Task<> flight = view->showProductionAnimation(placeOf({0, 3}), 4.0f / 3, {JustProducedWhirl, JustMerged});

    wait(0.75);
    EXPECT_TRUE(view->isFlying());
    // Half of the flight's 1.5 seconds are over, and the jump has lifted the picture by about 200.
    EXPECT_NEAR(offsetOf(view).y, 200, 1);
    EXPECT_TRUE(view->transform()->find("ItemTrail"));
    EXPECT_FALSE(view->widget->getLastLocation()); // A tap on it must not mean the board's origin.
    screenshot("jump");

    EXPECT_THAT(secondsUntil([&] { return flight.done(); }), about(0.75));
    EXPECT_FALSE(view->isFlying());
    // The shine comes about 0.7 seconds after the landing and the whirl 0.8 after that, although
    // the whirl stands first in the list.
    EXPECT_THAT(secondsUntil([&] { return !!effectOn(view, "JustMergedShine"); }), about(0.7));
    EXPECT_THAT(secondsUntil([&] { return !!effectOn(view, "WhirlItem"); }), about(0.8));
    EXPECT_THAT(secondsUntil([&] { return !view->transform()->find("ItemTrail"); }), about(0.5));
}

TEST_F(ViewMotion, WhoeverWaitsForAViewGoesOnWhenItIsDestroyed)
{
    play({"a"});
    const View view = viewAt({0, 0});
    const Task<> flight = view->showProductionAnimation(placeOf({0, 3}), 1, {MergeItemAnimationType::JustMerged});
    const Task<> dust = view->activeCellItemOverlay->playAnimationAsync(0, MergeItemAnimationType::SourceProduction);
    // Lets both tasks begin to wait. The step after the destruction gives them the chance to end.
    step();
    view->destroy();
    step();
    EXPECT_TRUE(flight.done());
    EXPECT_TRUE(dust.done());
}

TEST_F(ViewMotion, ANewLogInCutsEveryMotionShort)
{
    play({"axb"});
    const View flying = viewAt({0, 0});
    // So slow a flight, and a pop-in with a delay of 100, can't end by themselves during this
    // test; the log-in has to end them.
    const Task<> flight = flying->showProductionAnimation(placeOf({0, 3}), 0.01f, {});
    viewAt({1, 0})->showAppearAnimation({}, 100.0f);
    viewAt({2, 0})->createHintArrow(ArrowType::ItemAndNearPointer);

    logInAgain();
    wait(1);
    EXPECT_FALSE(flying);
    EXPECT_TRUE(flight.done());
    EXPECT_FLOAT_EQ(scaleOf(viewAt({1, 0})), 1);
}

TEST_F(ViewMotion, PopsInAfterItsDelayAndBouncesWhenSelected)
{
    play({"a"});
    const View view = viewAt({0, 0});
    view->showAppearAnimation({}, false);
    EXPECT_FLOAT_EQ(scaleOf(view), 1);

    view->showAppearAnimation({}, true);
    // Hidden for 0.15 seconds, then larger than its final size at about 0.35, and at rest at 0.5.
    EXPECT_THAT(secondsUntil([&] { return scaleOf(view) > 0; }), about(0.15));
    wait(0.2);
    EXPECT_GT(scaleOf(view), 1);
    wait(0.15);
    EXPECT_FLOAT_EQ(scaleOf(view), 1);

    view->showSelectedAnimation();
    EXPECT_FLOAT_EQ(scaleOf(view), 0.8f);
    wait(0.85);
    EXPECT_FLOAT_EQ(scaleOf(view), 1);

    view->showHideAnimation();
    EXPECT_THAT(secondsUntil([&] { return scaleOf(view) == 0; }), about(0.15));
}

TEST_F(ViewMotion, ADestroyedViewLeavesWhateverElseIsAskedOfIt)
{
    play({"axb"});
    const View still = viewAt({0, 0}), flying = viewAt({1, 0}), chest = viewAt({2, 0});
    still->showAppearAnimation({}, 0.1f);
    // The pop-in is still waiting when the view begins to vanish. Neither it nor the selection
    // afterwards may bring the view back or delay its end.
    still->destroyAnimated(Cell{0, 0}.point(), false);
    still->showSelectedAnimation();
    EXPECT_THAT(secondsUntil([&] { return !still; }), about(0.15));

    flying->destroyAnimated(Cell{1, 0}.point(), true, placeOf({1, 3}));
    EXPECT_EQ(panelOf(flying), "Panel_DragZone");
    // The view is already on its last way, to {1, 3}. Both calls ask for {4, 0} and must not turn
    // it round.
    flying->setDragPosition(placeOf({4, 0}));
    flying->flyAndAttach(placeOf({4, 0}));
    wait(0.2);
    EXPECT_EQ(flying->currentPositionPoint(), (Cell{1, 3}.point()));
    EXPECT_THAT(secondsUntil([&] { return !flying; }), about(0.1));

    chest->playOpenedChestAnimation(Cell{2, 0}.point());
    EXPECT_THAT(secondsUntil([&] { return !chest; }), about(0.15));
}

TEST_F(ViewMotion, EqualItemsLeanTowardsTheHandForAsLongAsItHovers)
{
    play({"a.aa"});
    const View neighbour = viewAt({3, 0});
    // The lean changes from frame to frame, so it takes the widest of several frames instead of
    // trusting a single one.
    const auto widestLean = [&](int frames) {
        Vector2 widest;
        for (; frames > 0; --frames, step())
            if (offsetOf(neighbour).length() > widest.length()) widest = offsetOf(neighbour);
        return widest;
    };

    pickUp({0, 0});
    holdOver({2, 0});
    wait(2);
    const Vector2 lean = widestLean(40);
    // That is (0.612 + 0.25) * 25, or about 21.6.
    EXPECT_NEAR(lean.length(), (1 / 1.633 + 0.25) * 25, 0.1); // Neighbours are 1.633 apart on the screen's plane.
    EXPECT_LT(lean.x, 0);
    EXPECT_LT(lean.y, 0);

    holdOver({2, 3});
    wait(0.8);
    // Not a single one of the 40 frames may show a rest of the lean.
    EXPECT_EQ(widestLean(40), Vector2());
}

TEST_F(ViewMotion, AMergeEndsInABurstOfLight)
{
    play({".....", "a.aaa", "...a."});
    // Five equal items merge, and the result appears where the dragged one was dropped.
    dragCell({0, 1}, {2, 1});
    const View result = viewAt({2, 1});
    ASSERT_TRUE(waitUntil([&] { return !!effectOn(result, "MergeLights"); }, 0.3));
    wait(0.2);
    screenshot("burst");
    wait(1);
    EXPECT_FALSE(effectOn(result, "MergeLights"));
    EXPECT_FLOAT_EQ(scaleOf(result), 1);
    // The merge must leave nothing behind in the panel for flying things.
    EXPECT_EQ(runner().renderingApi()->getPanel(ZDepth::FlyingDepth)->childCount(), 0u);
}

}
