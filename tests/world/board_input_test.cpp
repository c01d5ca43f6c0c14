/*
 * Drives the board with presses, moves, touches and window events, and checks which of them move
 * an item, pan the map, select or click. A test lays out a board with play, aims gestures at cells
 * through the fixture's conversions from board to screen, and then reads the board, the camera or
 * the recorded moves. Much of it is about gestures that are cut off by a pause, a pop-up, a lost
 * focus or a new log-in. Those tests often end with an ordinary drag or tap, to show that the
 * board still listens.
 */
#include "board/game/i_draggable_widget.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell_content.h"
#include "board/view/iso_merge_cell.h"
#include "board/view/pointer_button_click_handler.h"
#include "data/time/backend_time.h"
#include "engine/input/collider.h"
#include "engine/ui/widget.h"
#include "kit/board_test.h"
#include "shell/spare/in_work_pop_up.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_input.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_table_camera_logic.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

struct BoardInput : BoardTest {
    static MergeUserInput& input() { return *runner().userInput; }
    static Vector2 camera() { return input().isoInput->getCameraPosition(); }
    static bool isDragging() { return runner().inputHandler->isDragActive.value(); }
    // A board point is flat: its y becomes the z of the iso space, and the height between them
    // stays 0.
    static Vector3 worldPointOf(Vector2 point) { return Isometric::IsoToScreen({point.x, 0, point.y}); }
    // Holds for the camera's present position, so a point taken before the map moved no longer
    // means the same place.
    static Vector2 screenPointOf(Vector2 point) { return input().cam()->worldToScreen(worldPointOf(point)); }

    // Something with a collider of a cell's size above the board.
    static Ref<SceneObject> thingOver(Cell cell)
    {
        const auto object = SceneObject::create("Thing");
        object->setLayer(BoardCamera::boardLayer());
        object->setLocalPosition(worldPointOf(cell.point()));
        object->addComponent<BoxCollider>()->size = {3, 3};
        return object;
    }
};

TEST_F(BoardInput, FindsThePlaceOnTheBoardThatShowsAtAScreenPoint)
{
    play({"."});
    // Pairs of an exact place and the cell point expected for it. Cell points are even and the
    // border lies at the odd numbers: 14.9 goes to 14 and 15.1 to 16, -8.9 to -8 and -9.1 to -10.
    const std::pair<Vector2, MergePoint> cases[] = {
        {{2, 0}, {2, 0}}, {{14.9f, -8.9f}, {14, -8}}, {{15.1f, -9.1f}, {16, -10}}, {{40.5f, -0.5f}, {40, 0}}};
    for (const auto& [exact, cell] : cases) {
        const DragCoordinates found = input().getCalculatedWorldPosition(screenPointOf(exact));
        EXPECT_EQ(found.dragPoint, cell);
        EXPECT_NEAR(found.nonroundedIso.x, exact.x, 0.01);
        EXPECT_NEAR(found.nonroundedIso.z, exact.y, 0.01);
    }

    lookAt({3, 1});
    EXPECT_EQ(input().getCentralIsoMergeCell()->mergeTableCoordinates(), (Cell{3, 1}.point()));
    EXPECT_EQ(input().getDragCoordinatesByCamPoint().dragPoint, (Cell{3, 1}.point()));
}

TEST_F(BoardInput, APressOnAPictureMeansItsItemAndADropMeansTheGround)
{
    play({".....", ".L+..", ".++.."});
    lookAt({2, 2});
    const Vector2 roof = screenPointOf(Cell{3, 3}.point()); // The cell behind the building.
    // The press goes by the picture: the roof covers the cell {3, 3}, but it belongs to the
    // building at {1, 1}.
    EXPECT_EQ(input().getCellFromRay(roof, allLayers)->mergeTableCoordinates(), (Cell{1, 1}.point()));

    press(roof);
    // The detour of 60 pixels is longer than the 48 that turn a press into a drag. Without it the
    // release at the same spot would be a tap.
    moveTo(roof + Vector2{60, 0});
    moveTo(roof);
    drop();
    // The pointer is back where it was pressed, yet the building has moved: the drop goes by the
    // ground there, so its L lands on {3, 3}.
    EXPECT_EQ(board(), (Grid{".....", ".....", ".....", "...L+", "...++"}));
}

TEST_F(BoardInput, APressBecomesADragAfterAFortiethOfTheScreen)
{
    play({"a"});
    const Vector2 spot = spotOn({0, 0}), before = camera();
    press(spot);
    // The screen is 1920 pixels wide, and a fortieth of that is 48: 47 is still a press, 48.01 is
    // a drag.
    moveTo(spot + Vector2{47, 0});
    EXPECT_FALSE(isDragging());
    moveTo(spot + Vector2{48.01f, 0});
    EXPECT_TRUE(isDragging());
    moveTo(spot + Vector2{200, 0}, 5);
    drop();
    EXPECT_FALSE(isDragging());
    // The drag began on a movable item, so it carried the item and left the map alone.
    EXPECT_EQ(camera(), before);
}

TEST_F(BoardInput, GroundAndImmovableItemsPanTheMap)
{
    legend['o'] = {"wood-source-tutorial:0"};
    play({"o.a"});
    tapCell({2, 0});
    ASSERT_TRUE(runner().mergeMechanics->selectedCell);

    // First the immovable item, then bare ground outside the row that was laid out.
    for (const Cell cell : {Cell{0, 0}, Cell{1, 3}}) {
        const Vector2 spot = spotOn(cell), before = camera();
        drag(spot, spot + Vector2{200, 0});
        wait(3);
        // Pulling the map 200 pixels to the right moves the camera to the left, hence the smaller
        // x.
        EXPECT_LT(camera().x, before.x - 1);
    }
    EXPECT_EQ(board(), Grid{"o.a"});
    EXPECT_TRUE(runner().mergeMechanics->selectedCell) << "A pan deselects nothing";

    // A tap on the same ground does clear the selection that the pan left untouched.
    tapCell({1, 3});
    EXPECT_FALSE(runner().mergeMechanics->selectedCell);
}

TEST_F(BoardInput, WherePointersOverlapATapMeansTheButtonThatIsDrawnAbove)
{
    play({"."});
    std::vector<int> tapped;
    // Neither rising nor falling, so that being made first or last can't pass for being drawn
    // above: 30 is the one in the middle.
    for (const int depth : {10, 30, 20}) {
        const auto thing = thingOver({1, 1});
        thing->addComponent<Widget>()->depth = depth;
        thing->addComponent<PointerButtonClickHandler>()->onClick.AddListener(
            thing, [&tapped, depth] { tapped.push_back(depth); });
    }
    tap(reach(worldPointOf(Cell{1, 1}.point())));
    EXPECT_THAT(tapped, ElementsAre(30));
}

TEST_F(BoardInput, ADragFromTheHudPansNothingEvenRightAfterTheCameraWasBlocked)
{
    play({"a"});
    const Vector2 before = camera();
    // Blocking and freeing in a row must not make the input forget that the next drag starts on
    // the HUD and not on the map.
    input().setCameraMovementAllowed(false);
    input().setCameraMovementAllowed(true);
    drag("Experience/Button", Vector2{900, 500});
    EXPECT_EQ(camera(), before);
}

TEST_F(BoardInput, AFingerScrollsTheMapNearTheEdgeAndLosesTheItemOutsideTheWindow)
{
    play({"L+.", "++.", "..."});
    touch(0, spotOn({1, 1}));
    const Vector2 before = camera();
    // The finger holds an item 100 pixels from the left edge. While the camera is blocked the map
    // stays; once it is free, the same resting finger scrolls it without a new touch event.
    input().setCameraMovementAllowed(false);
    touch(0, {100, 540});
    wait(0.3);
    EXPECT_EQ(camera(), before);

    input().setCameraMovementAllowed(true);
    wait(0.3);
    EXPECT_LT(camera().x, before.x - 1);
    EXPECT_NEAR(camera().y, before.y, 0.01);

    // Outside the window the touch is over at once. The lift that follows is therefore no drop,
    // and the building stays in its cell.
    touch(0, {-5, 540});
    EXPECT_FALSE(input().isTouchActive());
    lift(0);
    EXPECT_EQ(board(), (Grid{"L+.", "++.", "..."}));
}

TEST_F(BoardInput, TheMouseScrollsTheMapOnlyAfterARestAtTheRim)
{
    play({"a"});
    const Vector2 before = camera();
    pickUp({0, 0});
    moveTo(Vector2{100, 540});
    wait(1);
    EXPECT_EQ(camera(), before) << "Here the player aims at a cell";

    for (const float x : {20.0f, -300.0f}) { // Outside the window counts as at its rim.
        moveTo(Vector2{x, 540});
        // A rest of 0.2 seconds is too short to scroll. The way back to the middle ends the visit
        // before the next one starts.
        wait(0.2);
        EXPECT_EQ(camera(), before);
        moveTo(Vector2{960, 540});
    }
    moveTo(Vector2{-300, 540});
    wait(1);
    const Vector2 after = camera();
    EXPECT_LT(after.x, before.x - 2);
    EXPECT_GT(after.x, before.x - 10) << "That is calm enough to stop in time";
    EXPECT_EQ(after.y, before.y);
    // Unlike a finger, the mouse keeps its item when it leaves the window.
    EXPECT_TRUE(isDragging());

    moveTo(Vector2{960, 540});
    wait(1);
    // Back in the middle the map stands still at once, without gliding on.
    EXPECT_EQ(camera(), after);
}

TEST_F(BoardInput, AHeldItemShowsWhereItWouldLandAlsoWhileTheMapMoves)
{
    play({"a....", ".....", "....."});
    const auto item = contentAt({0, 0});
    pickUp({0, 0});
    holdOver({2, 2});
    const Vector3 oneCellOn = worldPointOf(Cell{3, 2}.point()) - worldPointOf(Cell{2, 2}.point());
    // The pointer rests while the camera moves on by exactly one cell, so the hand is now above
    // {3, 2} though no move was reported.
    input().setCameraPosition(input().isoInput->getCameraPosition() + oneCellOn, false);
    wait(0.5);
    EXPECT_EQ(runner().getCellContentRenderer(item)->currentPositionPoint(), (Cell{3, 2}.point()));
    drop();
    EXPECT_EQ(contentAt({3, 2}), item);
}

TEST_F(BoardInput, TheSecondButtonPansFromAnywhereAndNeverMovesAnItem)
{
    play({"a...."});
    const auto pansFrom = [this](Vector2 from) {
        const Vector2 before = camera();
        dragWithSecondButton(from, from + Vector2{0, 200});
        wait(3);
        // As on the other axis, the camera goes against the drag: 200 pixels towards a greater y
        // lower its own y.
        return camera().y < before.y - 1;
    };
    EXPECT_TRUE(pansFrom(spotOn({0, 0})));
    // The press was on an item that can be moved, but the second button has recorded no move for
    // it.
    EXPECT_EQ(takeMoves(), "");
    lookAt({2, 2});
    // This drag ends on the button of the HUD, having begun 200 pixels away from it.
    EXPECT_TRUE(pansFrom(Spot("Experience/Button").point - Vector2{0, 200}));

    // From here on nothing may pan: first the camera is blocked, then it is free but a pop-up is
    // open.
    input().setCameraMovementAllowed(false);
    EXPECT_FALSE(pansFrom({960, 540}));
    input().setCameraMovementAllowed(true);
    forget(InWorkPopUp::create(scene()));
    wait(1);
    EXPECT_FALSE(pansFrom({960, 540}));
}

TEST_F(BoardInput, APanThatBeganOnAnImmovableItemIsNoDropWhenItLeavesTheWindow)
{
    legend['o'] = {"wood-source-tutorial:0"};
    play({"o"});
    press(spotOn({0, 0}));
    // The press holds the map and not the item, so leaving the window must neither count as a
    // failed drop nor bring the message that one would show.
    moveTo(Vector2{-5, 540}, 10);
    drop();
    EXPECT_EQ(takeMoves(), "");
    EXPECT_FALSE(shows("Not enough space!"));
}

TEST_F(BoardInput, APauseCutsADragOffAndTheBoardStillListens)
{
    play({"aaa"});
    pickUp({0, 0});
    holdOver({1, 0});
    // The item is held above an equal one. If the drag outlived the pause, the drop would merge
    // the three items, just as the fresh drag at the end does.
    FrameLoop::pause(true);
    FrameLoop::pause(false);
    drop();
    EXPECT_EQ(board(), Grid{"aaa"});
    EXPECT_FALSE(isDragging());

    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(board(), Grid{".b."});
}

TEST_F(BoardInput, WhateverThePlayerHoldsIsLostWithTheFocus)
{
    openZones = {"Fog-Zone-7"}; // There he gets the tool that removes items.
    play({"a.."});
    lookAt({1, 2});
    const Vector2 item = spotOn({0, 0}), free = spotOn({2, 0}), ground = spotOn({1, 3});
    const Vector2 tool = Spot("RemoveItem/Tool").point, button = Spot("Settings/Button").point;
    const auto leave = [this] {
        FrameLoop::happened(WindowEvent::FocusLost);
        wait(3); // The map glides on.
    };
    const auto comeBack = [this] {
        FrameLoop::happened(WindowEvent::FocusGained);
        step();
    };

    // An item on its way to a free cell, the tool above an item, and a button. Had the release
    // after the return still counted, the item would have moved or vanished, or a pop-up would
    // have opened.
    for (const auto& [from, to] : {std::pair(item, free), {tool, item}, {button, button}}) {
        press(from);
        moveTo(to, 10);
        leave();
        comeBack();
        letGo();
        wait(1);
        EXPECT_EQ(board(), Grid{"a.."});
        EXPECT_FALSE(only<PopUp>());
    }
    for (const auto down : {InputEvent::Kind::MouseDown, InputEvent::Kind::SecondButtonDown}) {
        // Sent as a bare event and not followed by a release, so the button is still down when the
        // focus goes. Both buttons begin a pan here.
        Input::happened({down, ground});
        moveTo(ground + Vector2{50, 0}, 10);
        leave();
        // Taken after the map has come to rest, so a later difference could only come from the
        // move that follows.
        const Vector2 before = camera();
        moveTo(ground, 10);
        EXPECT_EQ(camera(), before);
        comeBack();
    }

    tap(button);
    wait(1);
    EXPECT_TRUE(only<PopUp>()) << "The first click counts again";
}

TEST_F(BoardInput, APressWhoseReleaseNobodyReportsLeavesTheBoardAlive)
{
    play({"aaa.."});
    for (const Cell cell : {Cell{0, 0}, Cell{4, 0}}) { // an item, and free ground
        const Vector2 spot = spotOn(cell);
        press(spot);
        moveTo(spotOn({1, 0}), 5);
        // A second press without a release before it shows that the first one's end got lost. Its
        // own release above {1, 0} must not complete the old drag, which would merge the three
        // items.
        press(spotOn({1, 0}));
        letGo();
        wait(1);
        EXPECT_EQ(board(), Grid{"aaa.."});
        EXPECT_FALSE(isDragging());
    }
    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(board(), Grid{".b..."});
}

TEST_F(BoardInput, AnItemWhoseLiftingBringsALessonStaysInItsCell)
{
    play({"a.x"});
    tapCell({2, 0}); // So the drag begins with a move: the other item is no longer selected.
    const auto view = runner().getCellContentRenderer(contentAt({0, 0}));
    // Fires as the drag begins, so the press is cut off while the item is just being lifted. The
    // view must then be back in its cell and not hang at the pointer.
    runner().mergeMechanics->lastMove.subscribe(runner().gameRunnerContext, [] { input().cutOffPress(); });
    const Vector2 spot = spotOn({0, 0}), next = spotOn({1, 0});
    press(spot);
    moveTo(next);
    drop();
    wait(1);
    EXPECT_EQ(view->currentPositionPoint(), (Cell{0, 0}.point()));
    EXPECT_EQ(board(), Grid{"a.x"});
}

TEST_F(BoardInput, APopUpCutsADragOff)
{
    play({"aaa"});
    pickUp({0, 0});
    holdOver({1, 0});
    forget(InWorkPopUp::create(scene()));
    wait(1);
    // The pop-up is open by now. Above the equal item at {1, 0} this drop would otherwise merge.
    drop();
    EXPECT_EQ(board(), Grid{"aaa"});

    only<MessagePopUp>()->hide();
    wait(1);
    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(board(), Grid{".b."});
}

TEST_F(BoardInput, ACardClosesWhenTheGameFliesAwayFromItsItem)
{
    // A tap on this source, which has no items left, opens the card that the test watches.
    legend['O'] = {"wood-source:6", [](MergeCellContent& source) { source.remainingItems = 0; }};
    play({"O...."});
    const auto showsCard = [] { return bool(runner().getCellContentRenderer(contentAt({0, 0}))->activePointer()); };
    const auto flyBy = [this](Vector3 way) {
        input().setCameraPosition(input().isoInput->getCameraPosition() + way, true);
        wait(1);
    };
    tapCell({0, 0});
    ASSERT_TRUE(showsCard());
    flyBy({1, 0});
    EXPECT_TRUE(showsCard());

    const Vector2 ground = spotOn({2, 3});
    // Two pans of 900 pixels take the item far from the middle, but it is the player who moves the
    // map, so the card stays.
    drag(ground, ground + Vector2{900, 0});
    drag(ground, ground + Vector2{900, 0});
    wait(1);
    EXPECT_TRUE(showsCard()) << "The player may look around and come back";
    // As short a flight as the first one, which kept the card open. The difference is that the
    // item is now far away.
    flyBy({1, 0});
    EXPECT_FALSE(showsCard());
}

TEST_F(BoardInput, ReleasesWithoutTheBackendsTimeMakeNoMoveAndLeaveNothingBehind)
{
    play({"a.."});
    const auto releaseWithoutTime = [this] {
        // The time is invalid just for the release itself, so the press before it and whatever
        // follows have a valid one.
        BackendClock::current->isTimeValid = false;
        letGo();
        BackendClock::current->isTimeValid = true;
        wait(0.1);
    };
    pickUp({0, 0});
    holdOver({2, 0});
    releaseWithoutTime();
    // The second release is on bare ground, where no item is held. It must leave nothing behind
    // either.
    press(spotOn({1, 3}));
    releaseWithoutTime();
    EXPECT_EQ(board(), Grid{"a.."});

    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(board(), Grid{".a."});
}

TEST_F(BoardInput, ANewLogInCutsADragOff)
{
    play({"aaa"});
    pickUp({0, 0});
    holdOver({1, 0});
    // The press is older than the log-in, so the drop after it must not reach the new board as a
    // merge.
    logInAgain();
    drop();
    EXPECT_EQ(board(), Grid{"aaa"});

    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(board(), Grid{".b."});
}

TEST_F(BoardInput, ASecondTapWhereACropWasCollectedCollectsTheRest)
{
    legend['w'] = {"wheat-crops:4"};
    play({"w.w.w"});
    tapCell({0, 0});
    wait(0.8);
    tapCell({0, 0});
    wait(3);
    EXPECT_EQ(board(), Grid{"..w.w"}) << "That second tap came too late";

    // Without a pause the second tap on the emptied cell collects the crop that is left at {4, 0}.
    // Above, 0.8 seconds lay between the taps and the others stayed.
    tapCell({2, 0});
    tapCell({2, 0});
    wait(3);
    EXPECT_EQ(board(), Grid{"....."});
}

TEST_F(BoardInput, APointersButtonKeepsAPressUnlessItLetsItThrough)
{
    play({"a"});
    const Vector2 spot = spotOn({0, 0});
    const auto button = thingOver({0, 0})->addComponent<PointerButtonClickHandler>();
    int clicks = 0;
    button->onClick.AddListener(button, [&clicks] { ++clicks; });

    tap(spot);
    EXPECT_EQ(clicks, 1);
    // The button has kept the tap to itself, so the item below it isn't selected.
    EXPECT_FALSE(runner().mergeMechanics->selectedCell);

    wait(1);
    button->allowClickThrough = true;
    tap(spot);
    EXPECT_EQ(clicks, 2);
    EXPECT_TRUE(runner().mergeMechanics->selectedCell);
}

// A widget and its drag node in one. It notes how each press on it ended and keeps the last
// position it was given, so a test can tell a tap, a drop and a way back apart.
struct FlyingThing : Component, IDraggableWidget, IDraggableNode {
    DragState state = DragState::None;
    DragCoordinates position;
    std::vector<std::string> endings;

    // Hands out the component itself, so the calls of the input land in the fields that the tests
    // read.
    Own<IDraggableNode> createDraggableNode(Ref<MergeGameRunner>) override { return ownOf(*this); }
    DragState currentState() const override { return state; }
    bool isFlyingNode() const override { return true; }
    bool canMove() const override { return true; }
    void setDragState(DragState newState) override { state = newState; }
    void setNewDragPosition(const DragCoordinates& coordinates) override { position = coordinates; }
    void triggerDragDrop(Vector2) override { endings.push_back("drop"); }
    void triggerClick(DragState) override { endings.push_back("tap"); }
    void triggerDropAndMoveBack() override { endings.push_back("back"); }
};

TEST_F(BoardInput, AFlyingObjectWinsOverTheItemBelowItAndMovesFreely)
{
    play({"a"});
    const Vector2 spot = spotOn({0, 0}); // The hand would reach past the flying object.
    const auto thing = thingOver({0, 0})->addComponent<FlyingThing>();
    tap(spot);
    wait(1); // The board ignores a press that comes too soon.
    drag(spot, screenPointOf({16.5f, -8}));

    EXPECT_THAT(thing->endings, ElementsAre("tap", "drop"));
    // The exact 16.5 arrives next to the cell point 16: the object can follow the hand between
    // cells, where an item would go from cell to cell.
    EXPECT_NEAR(thing->position.nonroundedIso.x, 16.5, 0.01);
    EXPECT_EQ(thing->position.dragPoint, MergePoint(16, -8));
    EXPECT_EQ(takeMoves(), "");
}

TEST_F(BoardInput, APointersButtonWinsOverTheFlyingObjectBehindIt)
{
    play({"."});
    const Vector2 spot = spotOn({0, 0});
    const auto thing = thingOver({0, 0})->addComponent<FlyingThing>();
    // Both colliders have the same size and place, so these can't be what makes the button win.
    const auto button = thingOver({0, 0})->addComponent<PointerButtonClickHandler>();
    int clicks = 0;
    button->onClick.AddListener(button, [&] { ++clicks; });
    tap(spot);
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(thing->endings, testing::IsEmpty());
}

TEST_F(BoardInput, AFlyingObjectGoesOnWhenThePressThatStoppedItIsCutOff)
{
    play({"."});
    const Vector2 spot = spotOn({0, 0}); // The hand would reach past the flying object.
    const auto thing = thingOver({0, 0})->addComponent<FlyingThing>();
    press(spot);
    FrameLoop::pause(true);
    FrameLoop::pause(false);
    drop();
    // A cut-off press ends in the way back, and the release after it adds no second ending.
    EXPECT_THAT(thing->endings, ElementsAre("back"));
}

TEST_F(BoardInput, ABlockingFlightFreesTheCameraOnlyIfItWasFree)
{
    play({"."});
    input().moveCameraToPositionWithBlock(worldPointOf({0, 0}));
    EXPECT_TRUE(input().isCameraBlocked());
    // Starts while the first flight still blocks the camera. If it took that block for one that
    // was there before, the camera would stay blocked after the landing.
    input().moveCameraToPositionWithBlock(worldPointOf({4, -10}));
    wait(3);
    EXPECT_FALSE(input().isCameraBlocked());

    // This block was set before the flight, so it must outlast it.
    input().setCameraMovementAllowed(false);
    input().moveCameraToPositionWithBlock(worldPointOf({16, -6}));
    wait(3);
    EXPECT_TRUE(input().isCameraBlocked());
}

TEST_F(BoardInput, TheCameraFindsTheHeroAndNoEqualOneInABubbleFromTheSecondLevelOn)
{
    legend['h'] = {"mayor-hero:1"};
    // The bubbles hold the same item as the hero and lie on both sides of it, so a search by the
    // item alone could end at either of them.
    legend['o'] = {"mayor-hero:1", [](MergeCellContent& bubble) {
                       bubble.blockingLayers = BlockingLayerType::Bubble;
                       bubble.lastItemRespawn = BackendTime::Now() + 600'000;
                   }};
    level = 2;
    play({"o.h.o"});
    // Looks away first, or the hero might be in the middle without the camera having found it.
    lookAt({-5, 5});
    finish(runner().cameraLogic->focusCameraOnHero(contentAt({2, 0})));
    EXPECT_EQ(input().getCentralIsoMergeCell()->mergeTableCoordinates(), (Cell{2, 0}.point()));
}

}
}
