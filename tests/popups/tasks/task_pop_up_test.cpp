/*
 * Opens the window of a task from its icon in the strip and checks what it shows, what its find
 * button does and when it closes, and then the strip itself. The find button leads either to an
 * arrow on a piece, which goes after three seconds, or to a text that tells the player to go on
 * merging. The chains given to playWith decide which tasks the icons and the window show.
 * TaskStrip covers hiding, dragging and the mouse wheel.
 */
#include "popups/tasks/task_test.h"

#include "board/game/merge_game_runner.h"
#include "engine/input/pointer.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "kit/screen_hint.h"
#include "popups/discoveries/one_source_block.h"
#include "popups/tasks/task_pop_up.h"
#include "popups/tasks/task_pop_up_route.h"
#include "shell/text/ui_rich_label.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/iso/iso_input.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {

using testing::ElementsAre;

struct TaskPopUps : TaskTest {
    void open(const std::string& taskId)
    {
        doubleTap(taskId + "/Button"); // It opens once all the same.
        wait(1.5);
    }

    static std::vector<std::string> chainBlocks()
    {
        std::vector<std::string> modes;
        for (const auto& block : SceneTree::componentsInScenes<OneSourceBlock>())
            modes.push_back(block->layout->activeState());
        return modes;
    }

    // How far the middle of the texts, of which this is the last, stands above that of their page.
    static float offCentre(const Ref<UIRichLabel>& last)
    {
        const auto popUp = only<TaskPopUp>();
        const Rect upper = popUp->description->printedRect(), lower = last->printedRect();
        // A printed rectangle is relative to its label, so the label's position is added. The
        // first text gives the upper edge and the last one the lower, and their mean is compared
        // with the page. Passing the description itself measures a single text.
        const float top = popUp->description->object()->localPosition().y + upper.y + upper.height;
        const float bottom = last->object()->localPosition().y + lower.y;
        return (top + bottom) / 2 - popUp->notePage->localPosition().y;
    }
    static bool hasArrow(Cell cell) { return !runner().getCellContentRenderer(cell.point())->canShowAutoHintArrow(); }
};

TEST_F(TaskPopUps, ShowTheWayToTheGoalAndThePrize)
{
    playWith({"....."}, {{ITEMS, 101, 1, 1}, {ITEMS, 2033, 1, 8}, {ITEMS, 2022}, {MOVES, 501, 1, 0, 2}});
    screenshot("strip");
    open("task.main-create-object.101.1");
    EXPECT_THAT(chainBlocks(), ElementsAre("None", "None", "None", "LastItem"));
    EXPECT_EQ(textOf("Grid/Experience") + ' ' + textOf("Grid/Crystals"), "25 5");
    EXPECT_FALSE(find("Grid/Coins"));
    screenshot("short chain");

    const auto reopen = [this](const std::string& taskId, const std::string& picture) {
        tap("CloseButton");
        wait(1);
        open(taskId);
        screenshot(picture);
    };
    reopen("task.main-create-object.2033.8", "long chain");
    // Task 2033.8 lies far along its chain, so the window must open already scrolled close to the
    // end.
    EXPECT_NEAR(only<TaskPopUp>()->scrollView->dragAmount().x, 0.95, 0.01);
    reopen("task.main-create-object.2022.0", "first item");
    EXPECT_THAT(chainBlocks(), ElementsAre());
    EXPECT_NEAR(offCentre(only<TaskPopUp>()->description), 0, 1);
    reopen("task.main-merge-move.501.0", "note");
    EXPECT_TRUE(shows("to remove obstacles if you have enough"));
    EXPECT_NEAR(offCentre(only<TaskPopUp>()->taskNote), 0, 1);
}

TEST_F(TaskPopUps, FindTheBestItemOnTheBoardForThreeSeconds)
{
    legend['o'] = {"doctor-hero:0"};
    playWith({"o...p"}, {{ITEMS, 101, 1, 1}, {ITEMS, 102}});
    open("task.main-create-object.101.1");
    tap("Find");
    // At 2.8 seconds after the tap the arrow is still there and at 3.1 it is gone. Of the two
    // pieces on the board, level 1 in column 4 is chosen over level 0 in column 0.
    wait(2.8);
    EXPECT_FALSE(only<TaskPopUp>());
    EXPECT_TRUE(hasArrow({4, 0}));
    EXPECT_FALSE(hasArrow({0, 0}));
    screenshot("found");
    wait(0.3);
    EXPECT_FALSE(hasArrow({4, 0}));

    open("task.main-create-object.102.0");
    tap("Find");
    wait(0.5);
    EXPECT_TRUE(shows("Continue to merge objects to complete this task"));
}

TEST_F(TaskPopUps, ExplainMergingWhenThereIsNothingToFind)
{
    playWith({"....."}, {{MOVES, 501, 1, 0, 2}});
    const auto ask = [this] {
        open("task.main-merge-move.501.0");
        tap("Find");
        wait(2);
        EXPECT_TRUE(shows("Keep merging"));
    };
    // ask runs again after a kill to show that having read the text once doesn't keep it from
    // coming back.
    ask();
    killGame();
    playOn();
    wait(1);
    ask();
    ASSERT_TRUE(ScreenHint::read()->follow(*this));
    wait(0.5);
    EXPECT_FALSE(shows("Keep merging"));
}

TEST_F(TaskPopUps, TakeAwayOnlyTheirOwnArrow)
{
    playWith({"....p"}, {{ITEMS, 101, 1, 1}});
    open("task.main-create-object.101.1");
    tap("Find");
    wait(1);
    const auto view = runner().getCellContentRenderer(Cell{4, 0}.point());
    // Swaps the window's arrow for a foreign one on the same cell. When the three seconds are
    // over, the newcomer must not be taken away.
    view->destroyHintArrow();
    view->createHintArrow(ArrowType::ItemWithoutPointer);
    wait(3);
    EXPECT_TRUE(hasArrow({4, 0}));

    open("task.main-create-object.101.1");
    tap("Find");
    wait(4);
    EXPECT_TRUE(hasArrow({4, 0})) << "It was there first";
}

TEST_F(TaskPopUps, FindNothingOnceTheyAreClosing)
{
    playWith({"....p"}, {{ITEMS, 101, 1, 1}});
    open("task.main-create-object.101.1");
    const auto popUp = only<TaskPopUp>();
    // The signal is raised by hand once the closing has begun, as a late tap on the button would
    // do.
    popUp->hideInitiated();
    popUp->signalOnFindButtonClick.Invoke();
    wait(1);
    EXPECT_FALSE(hasArrow({4, 0}));
}

TEST_F(TaskPopUps, CloseWhenTheirTaskIsComplete)
{
    playWith({"....."}, {{MOVES, 501, 1, 0, 2}});
    open("task.main-merge-move.501.0");
    // The task is taken out of the window now, since the test goes on changing its progress after
    // the window has closed.
    const auto task = only<TaskPopUp>()->args.task;
    task->progress.setValue(5);
    wait(1);
    EXPECT_FALSE(only<TaskPopUp>());

    open("task.main-merge-move.501.0");
    EXPECT_FALSE(only<TaskPopUp>()) << "A full icon takes no taps";
    // The task asks for 5. A progress of 7 is shown as 5/5, and a route started for a full task
    // must end by itself.
    task->progress.setValue(7);
    EXPECT_THAT(icons(), ElementsAre("501.0 5/5"));
    finish(TaskPopUpRoute::startRoute(task, scene()));
}

using TaskStrip = TaskTest;

TEST_F(TaskStrip, HidesWithTheRestOfTheHud)
{
    playWith({"....."}, {{ITEMS, 2022}});
    const auto lesson = make<ManualSubjectContext>();
    world()->hideAllItemsOnUiPanel(lesson);
    EXPECT_FALSE(only<TaskIcon>());
    lesson->unsubscribeAll();
    wait(1);
    const auto icon = only<TaskIcon>();
    ASSERT_TRUE(icon);

    world()->onDialogStarted();
    wait(0.25);
    EXPECT_EQ(icon->background->finalAlpha(), 0);
    // The faded icon is still an object in the scene, so the tap goes to the point where it lies,
    // and the listener turns any answer into a failure.
    icon->button->signalOnClick.AddListener([] { ADD_FAILURE() << "An unseen icon has taken a tap"; });
    tap(Spot(icon->button->object()).point);
}

TEST_F(TaskStrip, HoldsFourTasksWithoutScrolling)
{
    playWith({"q...."}, {{ITEMS, 101}, {ITEMS, 102, 1, 4}, {MOVES, 2, 1, 1}, {MOVES, 501, 1, 1}});
    EXPECT_FALSE(find("ScrollHint"));
}

TEST_F(TaskStrip, ScrollsWhenMoreThanFourTasksAreActive)
{
    playWith({"q...."},
        {{ITEMS, 101}, {ITEMS, 102, 1, 4}, {MOVES, 2, 1, 1}, {MOVES, 501, 1, 1}, {MOVES, 600}, {MOVES, 700}});
    EXPECT_TRUE(find("ScrollHint"));
    screenshot("six");
    const Spot first("task.main-create-object.102.4/Button");
    // The drag starts on an icon: it must move the strip without opening that icon's window.
    drag(first.point, first.point + Vector2{0, 400}, 30);
    wait(1.5);
    EXPECT_GT(world()->tasksList->scrollView->dragAmount().y, 0.9);
    EXPECT_FALSE(only<TaskPopUp>());

    makeAMove();
    seeAll();
    // 101.0 has been paid, and its successor 101.1 joins at the end of the strip.
    EXPECT_THAT(icons(), ElementsAre("102.4 0/1", "2.1 0/2", "501.1 0/10", "600.0 0/5", "700.0 0/5", "101.1 0/1"));
}

TEST_F(TaskStrip, TakesTheWheelFromTheIslandWhileItCanScroll)
{
    const auto zoom = [] { return world()->userInput->isoInput->getCameraOrthographicSize(); };
    playWith({"q...."}, {{ITEMS, 101}, {ITEMS, 102, 1, 4}, {MOVES, 2, 1, 1}, {MOVES, 501, 1, 1}, {MOVES, 600}});
    const Vector2 middle = Spot(world()->tasksList->object()).point;
    const float before = zoom();
    for (float y = -60; y <= 60; y += 10) { // also between two icons
        // Each of the 13 heights begins with the strip back at its start, so that the wheel has
        // something left to scroll.
        world()->tasksList->scrollView->reset();
        scroll(middle + Vector2{0, y}, -1);
        wait(0.5);
        EXPECT_GT(world()->tasksList->scrollView->dragAmount().y, 0.5) << y;
    }
    EXPECT_EQ(zoom(), before);
    const auto icon = find("task.main-merge-move.501.1/Button");
    EXPECT_EQ(Pointer::under(Spot(icon).point), icon);

    playWith({"q...."}, {{ITEMS, 101}});
    // One icon leaves nothing to scroll, so the same turn of the wheel reaches the island and
    // changes the zoom.
    scroll(Spot("task.main-create-object.101.0/Button"), -1);
    wait(0.5);
    EXPECT_NE(zoom(), before);
}

}

}
