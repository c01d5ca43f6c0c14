/*
 * Drives the camera of an isometric map with simulated mouse, wheel and fingers, and checks where
 * it ends up and how far it is zoomed. Most tests first open a map wide enough that its borders
 * don't get in the way, then act and wait, because moves and zooms take several frames. Positions
 * are on the projected plane, and the zoom is half the height that the camera shows.
 */
#include "world/iso/iso_input.h"

#include "engine/ui/panel.h"
#include "kit/game_test.h"
#include "world/iso/board_camera.h"

namespace quarrytide {
namespace {

SerCameraBorderInfo borderAt(IsoInput::CameraBorder type, Vector3 position)
{
    SerCameraBorderInfo border;
    border.type = static_cast<int>(type);
    border.position = position;
    return border;
}

class BoardCameraInput : public GameTest {
protected:
    using enum IsoInput::CameraBorder;

    BoardCameraInput()
    {
        // The view stays inactive while it is put together, so the input already has its camera
        // when it wakes up.
        const auto view = SceneObject::create("View");
        view->setActive(false);
        input = view->addComponent<IsoInput>();
        camera = input->_camera = BoardCamera::add(view);
        view->setActive(true);
    }
    void openWideMap() { input->setCameraBorders({borderAt(Top, {200, 0, 0}), borderAt(Bottom, {-200, 0, 0})}); }
    Vector2 place() const { return input->getCameraPosition(); }
    float zoom() const { return input->getCameraZoom(); }

    Ref<IsoInput> input;
    Ref<Camera> camera;
};

TEST_F(BoardCameraInput, StaysInsideTheBorders)
{
    input->setCameraPosition({10, 2}, true); // it only notes the start
    EXPECT_EQ(place(), Vector2());
    // Of two borders of one type the later counts. Top {30, 0, 10} projects to x 14.142136, and
    // half the view is 6.123724 * 16 / 9 = 10.886621 wide, so the noted x of 10 is cut to
    // 3.255515. The lower border lies at y 0, which lifts y from 2 to 6.123724.
    input->setCameraBorders({borderAt(Top, {99, 0, 0}), borderAt(Top, {30, 0, 10}), borderAt(Bottom, {-10, 0, 10}),
        borderAt(Left, {1, 0, 1})});
    EXPECT_NEAR(place().x, 3.255515f, 1e-4f);
    EXPECT_NEAR(place().y, 6.123724f, 1e-4f);
    EXPECT_NEAR(input->getCameraPosition().z, -20.202041f, 1e-4f);
    // The left limit is -3.255515, and the first margin moves it inwards by 1.
    EXPECT_NEAR(input->fixPosition({-50, 50}, {1, 0}, {0, 2}).x, -2.255515f, 1e-4f);
    EXPECT_NEAR(input->fixPosition({-50, 50}, {1, 0}, {0, 2}).y, 14.970286f, 1e-4f);

    // A level L shows 4.898979 * (1 + L). The level is held at 1 here, which gives 9.797959.
    input->setZoomLevel(1.7f, true); // now the view is wider than the map
    wait(3);
    EXPECT_NEAR(zoom(), 9.797959f, 1e-3f);
    // Half the view is 17.42 wide and half the map only 14.14, so both sides can't be kept. The
    // right border wins.
    EXPECT_NEAR(place().x, 14.142136f - 9.797959f * 16 / 9, 1e-2f);
}

TEST_F(BoardCameraInput, EveryMoveEndsForItsCaller)
{
    openWideMap();
    // A target this near counts as reached, so the move is done before any frame runs.
    EXPECT_TRUE(input->moveCameraToAsync({0.1f, 0}).done());

    const auto first = input->moveCameraToAsync({20, 0});
    step(5);
    input->setCameraPosition({30, 0}, true); // without a callback: the first caller goes on waiting
    EXPECT_FALSE(first.done());
    // A new move that has a caller of its own finishes the one before it, so nobody is left
    // waiting.
    const auto second = input->moveCameraToAsync({-20, 10});
    EXPECT_TRUE(first.done());
    ASSERT_TRUE(waitUntil([&] { return second.done(); }));
    EXPECT_LE((place() - Vector2{-20, 10}).length(), 0.13f);

    const auto third = input->moveCameraToAsync({60, 0});
    input->blockClick = true;
    // The pointer stays down from here on. It is ignored while clicks are blocked, and stops the
    // move in the first step after that.
    press(Vector2{500, 500});
    EXPECT_FALSE(third.done());
    input->blockClick = false;
    step();
    EXPECT_TRUE(third.done());
    const Vector2 stopped = place();
    wait(0.5);
    EXPECT_EQ(place(), stopped);
}

TEST_F(BoardCameraInput, TheGroundStaysUnderASlowMouse)
{
    openWideMap();
    for (const auto& [width, height] : {std::pair{1920, 1080}, {1024, 768}}) {
        Screen::setSize(width, height);
        const Vector2 from{400, 300}, to{520, 210}, ground = camera->screenToWorld(from);
        press(from);
        // Six pixels are too few for a drag. They aren't lost, though: at the end the ground from
        // the first press lies under the last point of the mouse.
        moveTo(from + Vector2{6, 0}, 3);
        EXPECT_FALSE(input->isOnDrag());
        moveTo(to, 60);
        // Resting before letting go leaves no speed for a glide, which would carry the ground
        // away.
        wait(0.3);
        EXPECT_TRUE(input->isOnDrag());
        letGo();
        wait(1);
        EXPECT_LT((camera->worldToScreen(ground) - to).length(), 0.5f);
    }
}

TEST_F(BoardCameraInput, AQuickDragGlidesOnAndComesToRest)
{
    openWideMap();
    drag(Vector2{1000, 500}, Vector2{600, 500});
    const float released = place().x;
    wait(3);
    const float rested = place().x;
    EXPECT_GT(rested, released + 1);
    wait(0.5);
    EXPECT_EQ(place().x, rested);
}

TEST_F(BoardCameraInput, SwitchesKeepTheMapStill)
{
    openWideMap();
    for (bool* blocked : {&input->blockDrag, &input->ignoreDrag, &input->isPopUpOpen, &input->blockClick}) {
        *blocked = true;
        drag(Vector2{1000, 500}, Vector2{600, 500});
        // The second button isn't tried under blockDrag, so nothing is promised about it there.
        if (blocked != &input->blockDrag) dragWithSecondButton({1000, 500}, {600, 500});
        *blocked = false;
        EXPECT_EQ(place(), Vector2());
    }
    for (bool* blocked : {&input->ignoreZoom, &input->isPopUpOpen}) {
        *blocked = true;
        scroll(Vector2{600, 500}, 1);
        wait(0.5);
        *blocked = false;
        EXPECT_FLOAT_EQ(zoom(), 6.123724f);
    }
}

TEST_F(BoardCameraInput, ACalmFingerMovesTheMapToo)
{
    openWideMap();
    const auto swipe = [this](int frames) {
        // A finger goes 3 pixels a frame, 9 in the first swipe and 297 in the second. A drag must
        // therefore be told by the whole way, not by the step of one frame.
        for (int frame = 0; frame < frames; ++frame) touch(0, {1500 - 3 * static_cast<float>(frame), 500});
        lift(0);
        step();
    };
    swipe(4);
    EXPECT_EQ(place(), Vector2()) << "That was a tap";
    swipe(100);
    EXPECT_GT(place().x, 1);
}

TEST_F(BoardCameraInput, WheelAndFingersZoom)
{
    openWideMap();
    constexpr float closest = 4.898979f;
    // The zoom starts at closest * 1.25, so the wheel brings it to 1.55.
    scroll(Vector2{600, 500}, -1); // down is out, by 0.3 levels
    wait(3);
    EXPECT_NEAR(zoom(), closest * 1.55f, 1e-3f);

    touch(0, {500, 540}), touch(1, {1000, 540});
    step(2);
    touch(1, {1108, 540}); // spreading by a tenth of the screen's height is 0.2 levels closer
    EXPECT_NEAR(zoom(), closest * 1.35f, 1e-3f);
    EXPECT_EQ(place(), Vector2());

    const Vector2 between{750, 540}, ground = camera->screenToWorld(between);
    // The fingers are back at their first distance, which restores the level of the wheel. The
    // ground between them must not slip while the view widens.
    touch(1, {1000, 540});
    EXPECT_LT((camera->worldToScreen(ground) - between).length(), 0.5f);
    lift(0), lift(1);

    // A temporary level may exceed the limit of 1 and leaves the usual level untouched for the
    // return.
    input->setTemporaryZoomLevel(2);
    wait(3);
    EXPECT_NEAR(zoom(), closest * 3, 1e-3f);
    input->removeTemporaryZoomLevel();
    wait(3);
    EXPECT_NEAR(zoom(), closest * 1.55f, 1e-3f);
}

TEST_F(BoardCameraInput, PanelsAreClippedAnewOnlyWhenTheViewNearsTheirEdge)
{
    openWideMap();
    const auto panel = SceneObject::create("Zone")->addComponent<Panel>();
    input->attachToPanels({nullptr, panel});
    EXPECT_TRUE(panel->clips);
    // The clipped area is 1.3 times as high as the view, which leaves 1.84 spare above and below.
    // It is centred anew somewhere between 1.5 and 1.6, before the view reaches its edge.
    EXPECT_NEAR(panel->clipSize.y, 1.3f * 2 * 6.123724f, 1e-4f);
    input->setCameraPosition({0, 1.5f}, false);
    EXPECT_NEAR(panel->clipCentre.y, 0, 1e-4f);
    input->setCameraPosition({0, 1.6f}, false);
    EXPECT_NEAR(panel->clipCentre.y, 1.6f, 1e-4f);
}

}
}
