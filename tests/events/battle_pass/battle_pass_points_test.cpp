/*
 * Plays a board while a pass runs and checks which points finished work, a hero's order and chests
 * bring, and on which cells the pin shows. A test calls playDuring first: it plays the grid, saves
 * an active status and comes back, so that the rest happens in a game that began with the pass.
 * Points are then read from the manager or from the button's label.
 */
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/screens/battle_pass_button.h"
#include "events/battle_pass/screens/stage_additional_prize_pop_up.h"
#include "features/orders/orders_test.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

namespace {
// Earns the points of each kind by playing. The pass has begun three hours ago.
struct PassPoints : OrdersTest {
    void playDuring(const char* passId, const Grid& grid)
    {
        playWith(grid);
        const auto status = make<BattlePassStatus>();
        status->eventId = passId;
        status->isActive = true;
        status->startTime = BackendTime::BackendNow() - 180 * minute;
        BattlePassManager::Instance().saveNewStatus(status);
        comeBackAfter(0);
        wait(2);
        push("CloseButton");
    }

    void comeBackAfter(double seconds)
    {
        // What was done so far is delivered before the restart, since the next game begins from
        // what was stored.
        deliverActions();
        restart();
        later(seconds);
        playOn();
    }

    static int points() { return BattlePassManager::Instance().currentProgress(); }
    static std::string onButton() { return only<BattlePassButton>()->stageProgressLabel->text(); }
    static bool showsPin(Cell cell)
    {
        const auto pin = viewAt(cell)->object()->find("BattlePassPin");
        return pin && pin->active();
    }
};

TEST_F(PassPoints, WorkersEarnThemOnceEvenWhileThePlayerIsAway)
{
    const Cell barn{4, 0}, mine{0, 3};
    playDuring("battle-pass-workers", {"h+..B", "++...", ".....", "R+...", "++..."});
    EXPECT_TRUE(showsPin(first) && showsPin(barn) && showsPin(mine));
    startWork(first);
    skip(60);
    wait(2);
    EXPECT_EQ(points(), 12);
    EXPECT_FALSE(showsPin(first));

    startWork(barn);
    startWork(mine);
    comeBackAfter(900);
    wait(4);
    // At one point for five seconds, 180 points are 900 seconds of building and 120 are 600
    // seconds in the mine.
    EXPECT_EQ(points(), 12 + 180 + 120);
    EXPECT_EQ(onButton(), "312/320");
    EXPECT_TRUE(only<StageAdditionalPrizePopUp>());
    EXPECT_FALSE(showsPin(barn));

    // A second return finds the same finished work and must not count it again.
    comeBackAfter(1);
    EXPECT_EQ(points(), 312);
}

TEST_F(PassPoints, AHeroEarnsThemAndWearsNoPinWhileResting)
{
    playDuring("battle-pass-orders", {"M"});
    EXPECT_TRUE(showsPin(first));
    startOrder(first, of44Seconds);
    skip(44);
    push("Execute");
    wait(1);
    // 44 seconds hold eight full fives; the remaining four seconds bring nothing.
    EXPECT_EQ(points(), 8);
    EXPECT_EQ(statusAt(first), "Reloading");
    EXPECT_FALSE(showsPin(first));
    skip(5);
    EXPECT_TRUE(showsPin(first));
}

TEST_F(PassPoints, ChestsEarnThemWhenMergedAndWhenOpened)
{
    legend['C'] = {"wood-chest:0"};
    playDuring("battle-pass-chest", {"CCC"});
    dragCell({0, 0}, {1, 0});
    wait(2);
    EXPECT_EQ(points(), 3);
    EXPECT_TRUE(showsPin({1, 0}));

    tapCell({1, 0});
    wait(1.5);
    push("OpenButton");
    wait(3);
    // Merging three chests gave 3, and opening the resulting chest of level 1 adds 30.
    EXPECT_EQ(points(), 3 + 30);
    EXPECT_EQ(onButton(), "33/120");
}
}

}
