/*
 * Checks the tool that is dragged from its button onto a board item to remove it. The button's
 * collider tells whether the tool can be used, which depends on the first island's seventh zone.
 * During a drag a RemoveItemWidget exists, and the place where the finger lets go decides whether
 * a cell is emptied. openZones and unfinishedTutorials are set before the game starts from them.
 */
#include "board/controllers/i_experience_lock_controller.h"
#include "engine/input/collider.h"
#include "engine/scene/frame_loop.h"
#include "features/work/work_test.h"
#include "kit/screen_hint.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/merge_worlds_manager.h"
#include "world/remove_tool/remove_item_button.h"
#include "world/remove_tool/remove_item_widget.h"

namespace quarrytide {

using RemoveTool = WorkTest;

TEST_F(RemoveTool, IsHiddenUntilTheSeventhZoneOpens)
{
    openZones = {"Fog-Zone-6"};
    population = 7;
    legend['D'] = {"doctor-hero:3", legend['H'].prepare}; // The zone asks for him.
    playWith({"D"});
    const auto tool = only<RemoveItemButton>();
    EXPECT_FALSE(tool->buttonCollider->isEnabled());
    ASSERT_TRUE(runner().getController<IExperienceLockController>()->unlock("Fog-Zone-7"));
    EXPECT_TRUE(tool->buttonCollider->isEnabled());
}

TEST_F(RemoveTool, ComesToTheSecondIslandWithTheFirstOnesSeventhZone)
{
    const auto isOnTheSecondIsland = [this] {
        play({"."});
        MergeWorldsManager::Instance().secondWorldLoad();
        wait(1);
        EXPECT_TRUE(waitForScene());
        return only<RemoveItemButton>()->buttonCollider->isEnabled();
    };
    EXPECT_FALSE(isOnTheSecondIsland());
    // The lambda plays a new game with each call, so the first one is ended before other zones are
    // set.
    restart();
    openZones = {"Fog-Zone-7"};
    EXPECT_TRUE(isOnTheSecondIsland());
}

TEST_F(RemoveTool, TakesOnlyWhatMayBeRemoved)
{
    openZones = {"Fog-Zone-7"};
    unfinishedTutorials = {"RemovingItem"};
    playWith({"a.s.a"});
    const auto carryTo = [&](Cell cell) {
        lookAt(cell);
        const Vector2 target = spotOn(cell);
        press("RemoveItem/Tool");
        moveTo(target, 10);
        wait(0.3);
    };
    const auto dropInVain = [&] { // A message tells how the tool works.
        letGo();
        wait(1);
        ASSERT_TRUE(ScreenHint::read().value().follow(*this));
        wait(0.5);
    };
    // Cell {2, 0} holds a source, which the tool refuses, and {2, 2} further down is empty.
    carryTo({2, 0});
    screenshot("refused");
    dropInVain();
    carryTo({2, 2});
    dropInVain();
    EXPECT_EQ(board()[0], "a.s.a");
    // Refused drops must leave the tutorial open; the removal below finishes it.
    EXPECT_FALSE(TutorialManager::Instance().TutorialRemovingItem->isFinished());

    carryTo(first);
    screenshot("accepted");
    letGo();
    wait(0.5);
    EXPECT_EQ(board()[0], "..s.a");
    EXPECT_TRUE(TutorialManager::Instance().TutorialRemovingItem->isFinished());
    EXPECT_FALSE(only<RemoveItemWidget>());
}

TEST_F(RemoveTool, TakesNothingWhenItsDragIsCutOff)
{
    openZones = {"Fog-Zone-7"};
    playWith({"a.s"});
    const auto tool = only<RemoveItemButton>();
    const auto carryToItem = [&] {
        lookAt(first);
        const Vector2 target = spotOn(first);
        press("RemoveItem/Tool");
        moveTo(target, 10);
        wait(0.3);
        ASSERT_TRUE(only<RemoveItemWidget>());
    };
    // The finger is still down after the interruption. It moves on a little and lets go over the
    // item, which must neither revive the drag nor remove anything.
    const auto expectPutAway = [&] {
        moveTo(spotOn(first) + Vector2(5, 0), 2);
        letGo();
        wait(0.5);
        EXPECT_EQ(board()[0], "a.s");
        EXPECT_FALSE(only<RemoveItemWidget>());
    };

    carryToItem();
    FrameLoop::happened(WindowEvent::Hidden);
    // A frame runs in either state, so that the drag meets the interruption before it is undone.
    step();
    FrameLoop::happened(WindowEvent::Shown);
    step();
    expectPutAway();

    carryToItem();
    tool->object()->setActive(false); // as a lesson does with the whole HUD
    step();
    tool->object()->setActive(true);
    expectPutAway();

    carryToItem();
    tool->levelScene->isPopUpOpen.setValue(true);
    step();
    tool->levelScene->isPopUpOpen.setValue(false);
    expectPutAway();

    carryToItem(); // The game ends meanwhile.
}

}
