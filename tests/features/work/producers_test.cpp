/*
 * Plays through the board items that work against a timer: sources, mines, fields and community
 * buildings. The tests lay out a small grid, tap cells or pointers through the WorkTest helpers
 * and then read the pointer, workers, energy, crystals and board. The pointer tells which stage an
 * item is in, so a typical run follows it from the offer through the work to the product. A first
 * tap on a waiting item selects it and shows its offer. Free-cell numbers start from a board of 25
 * cells.
 */
#include "board/rules/table_event_manager.h"
#include "features/work/work_test.h"
#include "popups/contents/content_overview_pop_up.h"
#include "services/pushes/push_notifications_manager.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/overlays/worker_overlay_renderer.h"

#include <gmock/gmock.h>

namespace quarrytide {

using testing::HasSubstr;

// ---- Sources ----

using Sources = WorkTest;

TEST_F(Sources, AreWorkedDownStepByStep)
{
    playWith({"s"});
    const int fullEnergy = energy();
    tapCell(first);
    wait(0.5);
    EXPECT_EQ(pointerAt(first), "SourceRemoving");
    EXPECT_EQ(energy(), fullEnergy) << "The first tap only selects";
    screenshot("offer");

    // The cell is selected by now, so this tap on it pays 5 energy and does the first of the two
    // steps.
    tapCell(first);
    EXPECT_EQ(energy(), fullEnergy - 5);
    EXPECT_EQ(busyWorkers(), 0) << "A step without a duration ends within the tap";
    ASSERT_TRUE(waitUntil([&] { return pointerAt(first) == "ProducedItem"; }));
    tapCell(first);
    wait(1.5);
    // The source takes one of 25 cells, which leaves 24, and at least two products have landed on
    // those.
    EXPECT_LE(freeCells(), 24 - 2);
    EXPECT_EQ(contentAt(first)->remainingProductionLimit, 1);

    startWork(first);
    EXPECT_EQ(pointerAt(first), "Timer");
    EXPECT_EQ(busyWorkers(), 1);
    screenshot("timer");
    wait(19);
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_EQ(pointerAt(first), "ProducedItem");
    // This collects the second and last step, which uses the source up, so it leaves the board.
    tapPointer(first);
    wait(1.5);
    EXPECT_EQ(countOf('s'), 0);
}

// lastItemRespawn holds the moment at which the step ends. tapWith sets it relative to now and
// calls the click handler directly, so next to no time passes in between. With 31,000 ms left the
// tap leads to the pop-up, with 30,999 ms it ends the step and all 100 crystals stay.
TEST_F(Sources, FinishForFreeBelow31Seconds)
{
    playWith({"S"});
    startWork(first);
    const auto tapWith = [&](int64_t timeLeft) {
        contentAt(first)->lastItemRespawn = BackendTime::Now() + timeLeft;
        runner().triggerFeatureOnCellClick(runner().getCell(first.point()), CellClickType::Second, viewAt(first));
    };
    // Both taps come before the first pop-up has opened. Once that one is closed, no other may
    // follow.
    tapWith(31'000);
    tapWith(31'000);
    wait(1.5);
    EXPECT_EQ(busyWorkers(), 1);
    tap("CloseButton");
    wait(2);
    EXPECT_FALSE(isPopUpOpen()) << "The second tap has planned a pop-up of its own";

    tapWith(30'999);
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_EQ(crystals(), 100);
}

TEST_F(Sources, CanBeStoppedOrFinishedForCrystals)
{
    playWith({"S"});
    startWork(first);
    openPopUp(first);
    screenshot("pop-up");
    // Drops the moves made so far, so that the next call sees only those of the stop.
    takeMoves();
    confirmStop();
    EXPECT_THAT(takeMoves(), HasSubstr("SourceCancel"));
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_EQ(contentAt(first)->remainingItems, 0);
    EXPECT_EQ(pointerAt(first), "SourceRemoving");

    // The cell is still selected after the stop, so its pointer can be tapped without a tap on the
    // cell first.
    tapPointer(first);
    openPopUp(first);
    choose("Crystals");
    EXPECT_EQ(crystals(), 99);
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_TRUE(waitUntil([&] { return pointerAt(first) == "ProducedItem"; }));
}

// With 0 crystals the choice leads to the shop. After the purchase of 100 the interrupted payment
// of 1 goes on by itself and leaves 99.
TEST_F(Sources, AreFinishedWithCrystalsFromTheShop)
{
    playWith({"S"}, 0);
    startWork(first);
    openPopUp(first);
    choose("Crystals");
    buyCrystals();
    EXPECT_EQ(crystals(), 100 - 1);
    EXPECT_EQ(busyWorkers(), 0);
}

TEST_F(Sources, CostNothingWhenTheirStepEndsWhileTheShopIsOpen)
{
    playWith({"S"}, 0);
    startWork(first);
    openPopUp(first);
    choose("Crystals");
    // The step of one minute runs out behind the open shop. The purchase then resumes a flow that
    // has nothing left to pay for, so all 100 crystals stay.
    skip(60);
    buyCrystals();
    EXPECT_EQ(crystals(), 100);
    EXPECT_FALSE(isPopUpOpen());
    EXPECT_EQ(pointerAt(first), "ProducedItem");
}

TEST_F(Sources, MayStillMoveWhenTheGameEnds)
{
    playWith({"S"});
    startWork(first);
    // later moves the clock without the pause that skip adds, so the wait below can catch the
    // source while its animation runs. The restart then ends the game in mid-movement.
    later(60);
    ASSERT_TRUE(waitUntil([] { return contentAt(first)->isOnAnimation.value(); }));
    restart();
}

TEST_F(Sources, NeverHaveMoreStepsThanTheirKind)
{
    // The board is set up with 9 steps left, more than the 2 that this kind has, and the game has
    // to cap them.
    legend['s'].prepare = [](MergeCellContent& content) { content.remainingProductionLimit = 9; };
    playWith({"s"});
    EXPECT_EQ(contentAt(first)->remainingProductionLimit, 2);
}

// ---- Mines ----

using Mines = WorkTest;

// Unlike a source, a mine does nothing on a second tap on its cell: energy stays full until the
// pointer itself is tapped, which costs 4.
TEST_F(Mines, AreDugThroughTheirPointerOnly)
{
    playWith({"m+", "++"});
    const int fullEnergy = energy();
    tapCell(first);
    wait(0.5);
    tapCell(first);
    wait(0.5);
    EXPECT_EQ(energy(), fullEnergy);
    EXPECT_EQ(pointerAt(first), "MineRemoving");
    screenshot("offer");

    tapPointer(first);
    EXPECT_EQ(energy(), fullEnergy - 4);
    EXPECT_EQ(busyWorkers(), 0);
    ASSERT_TRUE(waitUntil([&] { return pointerAt(first) == "MineRemovingReady"; }));
    tapCell(first);
    wait(1.5);
    EXPECT_EQ(contentAt(first)->remainingProductionLimit, 4);
    // The mine covers 4 of the 25 cells, so 21 are free before at least two products drop.
    EXPECT_LE(freeCells(), 21 - 2);
    EXPECT_EQ(pointerAt(first), "MineRemoving");
    screenshot("second step");
}

TEST_F(Mines, ReloadLikeAConstructionAndYieldTheNextLevel)
{
    playWith({"R+", "++"});
    // The badge asks for attention while nobody works here and has to go once the worker has
    // started.
    EXPECT_EQ(contentAt(first)->idleBehaviourInfo.buildingWidgetIconType, BuildingWidgetIconType::Attention);
    tapCell(first);
    wait(0.5);
    EXPECT_EQ(pointerAt(first), "Build");
    EXPECT_TRUE(shows("10:00"));
    screenshot("offer");
    tapPointer(first);
    EXPECT_EQ(busyWorkers(), 1);
    EXPECT_EQ(contentAt(first)->idleBehaviourInfo.buildingWidgetIconType, BuildingWidgetIconType::None);

    skip(600);
    EXPECT_EQ(busyWorkers(), 0);
    // The worker is free before this tap. The tap collects the result, after which the cell holds
    // level 2.
    tapCell(first);
    wait(2);
    EXPECT_EQ(contentAt(first)->item->serializeId(), "mine-wood:2");
}

// ---- Fields ----

using Crops = WorkTest;

// Each harvest gives 4 items, 12 in all. The first two are followed by 240 minutes of growth, the
// third leaves a withered field in the same cell.
TEST_F(Crops, GiveThreeHarvestsAndThenWither)
{
    playWith({"f"});
    EXPECT_EQ(pointerAt(first), "ProducedItem");
    tapCell(first);
    wait(1.5);
    EXPECT_EQ(countOf('e'), 4);
    EXPECT_NEAR(timeLeftAt(first), 240 * minute, 3000);
    EXPECT_EQ(pointerAt(first), "None");

    tapCell(first);
    wait(0.5);
    EXPECT_EQ(pointerAt(first), "CropsHarvest");
    screenshot("growing");
    skip(2 * 3600);
    openPopUp(first);
    EXPECT_EQ(only<CompleteNowPopUp>()->currentStyle(), CompleteNowStyles::OnlyCrystalsButton);
    screenshot("pop-up");
    choose("Crystals");
    // Two of the four hours are left when the pop-up opens, and finishing them costs 72 crystals.
    EXPECT_EQ(crystals(), 100 - 72);
    EXPECT_EQ(pointerAt(first), "ProducedItem");

    tapCell(first);
    wait(1.5);
    skip(4 * 3600);
    tapCell(first);
    wait(1.5);
    EXPECT_EQ(countOf('e'), 12);
    EXPECT_EQ(board()[0][0], 'w');
}

TEST_F(Crops, KeepWhatDoesNotFitOnTheBoard)
{
    playWith({"f..xx", "xxxxx", "xxxxx", "xxxxx", "xxxxx"});
    tapCell(first);
    wait(1.5);
    // The two free cells take 2 of the 4 items and the field keeps the rest. Growth must not start
    // again before the field is empty, so the time left is still negative.
    EXPECT_EQ(contentAt(first)->remainingItems, 2);
    EXPECT_LT(timeLeftAt(first), 0);

    for (const Cell cell : {Cell{3, 0}, Cell{4, 0}})
        runner().mergeMechanics->removeCell(runner().getCell(cell.point()), {});
    tapCell(first);
    wait(1.5);
    EXPECT_EQ(board()[0], "feeee");
    EXPECT_GT(timeLeftAt(first), 0);
}

TEST_F(Crops, AreClearedByAWorkerOnceWithered)
{
    const auto showsHammer = [] {
        const auto badge = as<WorkerOverlayRenderer>(viewAt(first)->getOverlay(MergeOverlayType::Worker));
        return badge->itemWidget->workerItem->activeAndEnabled();
    };
    playWith({"w"});
    tapCell(first);
    wait(0.5);
    EXPECT_EQ(pointerAt(first), "Remove");
    EXPECT_FALSE(showsHammer());
    tapPointer(first);
    EXPECT_EQ(pointerAt(first), "Timer");
    EXPECT_EQ(busyWorkers(), 1);
    EXPECT_TRUE(showsHammer());
    screenshot("worker");
    tapCell(first);
    EXPECT_EQ(busyWorkers(), 0) << "Fifteen seconds are free";
    EXPECT_FALSE(showsHammer());
    screenshot("cleared");
    tapPointer(first);
    wait(1.5);
    EXPECT_EQ(countOf('w'), 0);
    EXPECT_EQ(countOf('a'), 3);
    EXPECT_EQ(countOf('b'), 1);
}

TEST_F(Crops, ShowALockUntilTheTutorialHasIntroducedThem)
{
    unfinishedTutorials = {"FirstProduceItems"};
    playWith({"w"});
    tapCell(first);
    EXPECT_EQ(pointerAt(first), "FeatureLocked");

    TutorialManager::Instance().markProgression("FirstProduceItems", 1);
    // Raises the cell's update by hand, so that its pointer is chosen anew after the tutorial's
    // progress.
    runner().triggerFeatureOnCellUpdated(runner().getCell(first.point()));
    EXPECT_EQ(pointerAt(first), "Remove");
}

// ---- Community buildings ----

using CommunityBonus = WorkTest;

TEST_F(CommunityBonus, IsReadyOnceBuiltAndThenOnceADay)
{
    playWith({"h+", "++"});
    startWork(first);
    skip(60);
    EXPECT_EQ(pointerAt(first), "ProducedItem");

    tapCell(first);
    wait(1.5);
    // Closing the overview takes nothing: the five items stay until the open button is used.
    tap("CloseButton");
    wait(1.5);
    EXPECT_EQ(contentAt(first)->remainingItems, 5);

    tapCell(first);
    wait(1.5);
    tap(only<ContentOverviewPopUp>()->openButton->object());
    wait(3);
    EXPECT_EQ(freeCells(), 21 - 5);
    EXPECT_NEAR(timeLeftAt(first), 24 * 60 * minute, 4000);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("productionBuldings"));
    EXPECT_EQ(pointerAt(first), "None");

    tapCell(first);
    wait(0.5);
    EXPECT_EQ(pointerAt(first), "CommunityReloading");
    screenshot("reloading");
    tapPointer(first);
    wait(1.5);
    EXPECT_TRUE(isPopUpOpen());
    // The pop-up stays open over the whole day, since it has to notice the end of the wait by
    // itself.
    skip(24 * 3600);
    wait(2);
    EXPECT_FALSE(isPopUpOpen()) << "It closes when the time is up";
    EXPECT_EQ(contentAt(first)->remainingItems, 5);
    EXPECT_EQ(pointerAt(first), "ProducedItem");
}

}
