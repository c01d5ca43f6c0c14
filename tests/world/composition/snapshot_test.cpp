/*
 * Checks the still picture that replaces the board below a pop-up, and that the board's camera
 * stops drawing meanwhile. A test enters a world, opens a headless window so that frames are
 * really drawn, and opens a pop-up. It then waits for the camera's culling mask to become zero,
 * the sign that the picture has taken over. The cases differ in when the window or the pop-up
 * comes and goes around that moment.
 */
#include "kit/world_test.h"

#include "engine/core/main_thread.h"
#include "engine/draw/window.h"
#include "engine/ui/sprite.h"
#include "popups/spare/population_pop_up.h"
#include "world/composition/snapshot_handler.h"
#include "world/composition/snapshot_panel.h"
#include "world/iso/board_camera.h"

namespace quarrytide {

namespace {

struct Snapshots : WorldTest {
    // Runs after a failed ASSERT too, so the window never stays open for the next test.
    ~Snapshots() override { Window::close(); }

    // Null both when there is no such object and when its sprite has no picture.
    static Own<Picture> shown() { return find("Snapshot") ? find<Sprite>("Snapshot")->picture : nullptr; }
    static bool isBoardDrawn() { return BoardCamera::current()->cullingMask != 0; }
    static void openWindow() { Window::open({.width = Screen::width(), .height = Screen::height(), .headless = true}); }
    static void openPopUp() { PopUp::openPopUp<PopulationPopUp>(scene()); }
    void closePopUp()
    {
        only<PopUp>()->hide();
        ASSERT_TRUE(waitUntil([] { return !only<PopUp>(); }));
    }
};

TEST_F(Snapshots, AreAtMost1024PixelsLong)
{
    // The longer side is brought down to 1024 and the other keeps the ratio: 1920 becomes 1024, so
    // 1080 becomes 1080 * 1024 / 1920 = 576. A size below the limit stays as it is.
    EXPECT_EQ(SnapshotHandler::getTextureSize(2048, 1536), (std::array{1024, 768}));
    EXPECT_EQ(SnapshotHandler::getTextureSize(1080, 1920), (std::array{576, 1024}));
    EXPECT_EQ(SnapshotHandler::getTextureSize(1000, 600), (std::array{1000, 600}));
}

TEST_F(Snapshots, StandInForTheBoardUntilAMomentAfterTheLastPopUp)
{
    enterAt(3, 0);
    openWindow();
    openPopUp();
    ASSERT_TRUE(waitUntil([] { return !isBoardDrawn(); }));
    const Own<Picture> first = shown();
    ASSERT_TRUE(first);
    const Pixels view = first->pixels(16, 9);
    EXPECT_TRUE(view.opaque());
    EXPECT_GT(view.color(8, 4).g, 0.5f) << "The middle shows the island, neither dimmed nor black";
    wait(0.8);
    screenshot("below a pop-up");

    closePopUp();
    // A gap of 0.2 s is too short for the picture to be dropped, so the next pop-up gets the very
    // same one. The 0.4 s in the loop below is long enough.
    wait(0.2);
    openPopUp();
    wait(0.5);
    EXPECT_EQ(shown(), first);

    for (int time = 0; time < 2; ++time) {
        closePopUp();
        wait(0.4);
        EXPECT_FALSE(shown());
        EXPECT_TRUE(isBoardDrawn());
        EXPECT_FALSE(BoardCamera::current()->clears);
        openPopUp();
        ASSERT_TRUE(waitUntil([] { return !isBoardDrawn(); }));
    }
}

TEST_F(Snapshots, AreTakenAgainWhenTheirFrameWasNotDrawn)
{
    enterAt(3, 0);
    openPopUp();
    wait(1);
    openWindow();
    step(3);
    ASSERT_TRUE(waitUntil([] { return MainThread::underWay(WorkKind::Worker) == 0; }));
    step(); // The island is painted, so this frame asks for the snapshot.
    // Closed right after the request, so the picture cannot be taken. The board must then go on
    // being drawn, and the request must be made again once a window is back.
    Window::close();
    wait(0.5);
    EXPECT_TRUE(isBoardDrawn());

    openWindow();
    ASSERT_TRUE(waitUntil([] { return !isBoardDrawn(); }));
    EXPECT_GT(shown()->pixels(16, 9).color(8, 4).g, 0.5f) << "The middle shows the island";
}

TEST_F(Snapshots, NeverFreezeTheBoardWhenThePopUpHasGoneBeforeTheyAreReady)
{
    enterAt(3, 0);
    openWindow();
    openPopUp();
    ASSERT_TRUE(waitUntil([] { return static_cast<bool>(only<SnapshotPanel>()->texture->picture); }));
    // Destroys the object instead of calling hide(), so the pop-up vanishes between the picture's
    // arrival and the switch to it.
    only<PopUp>()->object()->destroy();
    for (int frame = 0; frame < 30; ++frame) {
        step();
        ASSERT_TRUE(isBoardDrawn());
    }

    // A snapshot that came too late must not keep the next pop-up from getting its own.
    openPopUp();
    EXPECT_TRUE(waitUntil([] { return !isBoardDrawn(); }));
}

}

}
