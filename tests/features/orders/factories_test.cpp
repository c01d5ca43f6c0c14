/*
 * Checks animal factories, which give a batch of items, rest for six hours and gain levels from
 * items of their own chain. A test lays out a board in which F and its plus signs are one factory
 * of two by two cells, taps or drags on it, and skips time to reach the next batch. The pointer
 * above the factory, the time left and the free cells show which phase it is in.
 */
#include "board/rules/merge_rules.h"
#include "board/view/pointer_button_click_handler.h"
#include "features/orders/orders_test.h"
#include "services/pushes/push_notifications_manager.h"
#include "world/overlays/level_overlay_renderer.h"

namespace quarrytide {

using Factories = OrdersTest;

TEST_F(Factories, GiveABatchAndRestSixHoursUnlessSpedUp)
{
    playWith({"F+", "++"}, 1000);
    EXPECT_EQ(pointerAt(first), "AnimalFactoryProducedItem");
    EXPECT_TRUE(viewAt(first)->getOverlay(MergeOverlayType::Level));
    lookAt(first);
    wait(0.5);
    screenshot("ready");

    const int before = freeCells();
    tapCell(first);
    wait(1);
    // A batch without level bonus has five items, and each takes a free cell.
    EXPECT_EQ(freeCells(), before - 5);
    EXPECT_EQ(pointerAt(first), "None");
    EXPECT_NEAR(timeLeftAt(first), 360 * minute, 2000);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("productionBuldings"));

    openPopUp(first);
    // Opening the window during the rest gives nothing; paying ends the rest, and the next tap
    // brings the second batch.
    EXPECT_EQ(freeCells(), before - 5);
    choose("Crystals");
    EXPECT_LT(crystals(), 1000);
    tapPointer(first);
    EXPECT_EQ(freeCells(), before - 10);

    skip(6 * 3600);
    EXPECT_EQ(pointerAt(first), "AnimalFactoryProducedItem");
}

TEST_F(Factories, KeepWhatFindsNoRoomAndRestOnlyAfterIt)
{
    // Two cells are free, so two of the five items come out and three are kept.
    playWith({"F+..x", "++xxx", "xxxxx", "xxxxx", "xxxxx"});
    tapCell(first);
    wait(1);
    EXPECT_EQ(contentAt(first)->remainingItems, 3);
    // A negative time means that no rest is running: it starts when the batch is used up.
    EXPECT_LT(timeLeftAt(first), 0);
    EXPECT_EQ(pointerAt(first), "AnimalFactoryProducedItem");
}

TEST_F(Factories, TakeItemsOfTheirOwnChainAndThenMakeMore)
{
    // Shares the preparation of F, so the item dropped on the factory is of the same chain and
    // equally ready.
    legend['4'] = {"chicken-animal-factory:3", legend['F'].prepare};
    playWith({"F+..4", "++..x"});
    const auto experience = [] { return orders().getAnimalFactoryObject(contentAt(first)->id)->factoryExperience; };
    takeMoves();
    dragCell({4, 0}, first);
    wait(1);
    EXPECT_THAT(takeMoves(), testing::HasSubstr("StepWiseBuild"));
    EXPECT_EQ(countOf('4'), 0);
    EXPECT_EQ(experience(), 30);

    // Half a level, 675 points, adds one item to the batch that follows the rest.
    tapCell(first);
    EXPECT_EQ(contentAt(first)->remainingItems, 0);
    // These go straight to the orders logic, as 22 more items would not fit the board. With the 30
    // points from the drag they make 30 + 22 * 30 = 690, just over the 675 that are needed.
    for (int delivery = 0; delivery < 22; ++delivery)
        orders().updateFactoryLevel(contentAt(first), MergeRules::createCellContent(item(legend['4'].key)));
    skip(6 * 3600);
    EXPECT_EQ(experience(), 690);
    EXPECT_EQ(contentAt(first)->remainingItems, 6);

    takeMoves();
    // An item from outside the chain is neither taken nor used up.
    dragCell({4, 1}, first);
    EXPECT_THAT(takeMoves(), testing::Not(testing::HasSubstr("StepWiseBuild")));
    EXPECT_EQ(countOf('x'), 1);
}

TEST_F(Factories, TheirStarsLeadToWhatRaisesThem)
{
    legend['5'] = {"chicken-animal-factory:5", legend['F'].prepare};
    playWith({"F+...", "++...", "....5"});
    wait(1);
    takeMoves();
    // Taps the button on the stars and not the factory's cell, which would release a batch.
    tapOnBoard(as<LevelOverlayRenderer>(viewAt(first)->getOrCreateOverlay(MergeOverlayType::Level))
            ->itemWidget->button->object());
    wait(1);
    EXPECT_TRUE(shows("onto the platform"));
    EXPECT_FALSE(viewAt({4, 2})->canShowAutoHintArrow()) << "An arrow points at it";
    EXPECT_EQ(takeMoves(), "") << "The factory itself isn't touched";
    screenshot("stars");
}

TEST_F(Factories, StartToWorkWhenTheyAreBuilt)
{
    // Without its preparation the factory is still to be built, so it has to be worked on first.
    legend['F'].prepare = {};
    playWith({"F+", "++"});
    EXPECT_NE(pointerAt(first), "AnimalFactoryProducedItem");
    startWork(first);
    skip(48 * 3600);
    wait(4);
    EXPECT_EQ(pointerAt(first), "AnimalFactoryProducedItem");
    // The orders logic knows the factory once it is finished, and its stars can be read from then
    // on.
    EXPECT_TRUE(orders().getAnimalFactoryObject(contentAt(first)->id));
    const auto stars = as<LevelOverlayRenderer>(viewAt(first)->getOverlay(MergeOverlayType::Level))->itemWidget->stars;
    EXPECT_GT(stars[0].front->drawDepth(), stars[0].back->drawDepth()) << "The filled star is hidden";
}

}
