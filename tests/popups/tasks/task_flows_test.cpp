/*
 * Drives the flows that present tasks on the board: a move starts them, dialogs and cards follow
 * one another, and a tap on a prize card pays when the prize has flown. The tests put down pieces
 * that advance a task, make a move and compare what seeAll reports, or what the icons of the strip
 * count, with what is due. InterruptedTaskFlows crosses four moments of a flow with five upsets
 * and demands the same totals from each pair.
 */
#include "popups/tasks/task_test.h"

#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/audio/audio.h"
#include "shell/tween/tweenable.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/second_level_scene.h"

namespace quarrytide {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct TaskFlows : TaskTest {
    template <class World>
    void travelTo()
    {
        // Holding on to the old scene tells when it is gone; waiting for a scene right away could
        // find the old one still standing. A failed ASSERT leaves just this helper, not the test.
        const Ref<GameScene> from = scene();
        World::openSceneCustom(make<typename World::Params>());
        ASSERT_TRUE(waitUntil([&from] { return !from; }));
        ASSERT_TRUE(waitForScene());
        wait(1);
    }
};

TEST_F(TaskFlows, AChainOpensCountsPaysAndGoesOn)
{
    // Chain 101 starts with nothing unlocked, so it has no icon until its card is tapped. The
    // three pieces merge into the one that its first task asks for.
    playWith({"ppp.."}, {{ITEMS, 101, 0}});
    EXPECT_EQ(seeAll(), "") << "Nothing is offered before the first move";
    EXPECT_FALSE(find("HUD/Tasks"));

    makeAMove();
    wait(0.8);
    EXPECT_EQ(card()->tapToContinue->getAlphaWidget(), 0);
    wait(1);
    EXPECT_GE(card()->tapToContinue->getAlphaWidget(), 0.8f);
    EXPECT_THAT(Audio::takePlayed(), testing::Contains(PlayedSound{"SoundNewTaskCard"}));
    screenshot("new task");
    EXPECT_THAT(icons(), IsEmpty()) << "Only the tap opens the chain";
    EXPECT_EQ(seeAll(), "new 101.0");
    EXPECT_THAT(icons(), ElementsAre("101.0 0/1"));

    dragCell({0, 0}, {1, 0});
    wait(1.5);
    EXPECT_THAT(icons(), ElementsAre("101.0 1/1"));
    screenshot("prize");
    const auto coins = player().coreData->coins;
    tapCard();
    wait(0.6);
    // A second tap during the flight must neither pay early nor twice: the coins stand until the
    // card is gone and then have risen by 15.
    tapCard();
    screenshot("flying");
    EXPECT_EQ(player().coreData->coins, coins) << "The prize is paid when it has flown";
    ASSERT_TRUE(waitUntil([] { return !card(); }));
    EXPECT_EQ(player().coreData->coins, coins + 15);
    EXPECT_EQ(seeAll(), "dialog, new 101.1");
    EXPECT_THAT(icons(), ElementsAre("101.1 0/1"));
    EXPECT_EQ(textOf("Coins/Amount"), std::to_string(coins + 15));
}

TEST_F(TaskFlows, WhatTheNextLevelHasOvertakenIsPaidWithoutBeingPresented)
{
    // One piece of level 3 completes both 101.0 and 101.1, so the second is paid without a card
    // that announces it.
    playWith({"D...."}, {{ITEMS, 101}});
    makeAMove();
    EXPECT_EQ(seeAll(), "prize 101.0, dialog, prize 101.1");
    EXPECT_FALSE(find("HUD/Tasks"));
}

TEST_F(TaskFlows, ACardCanSendItsIconToTheStrip)
{
    playWith({"q...."}, {{ITEMS, 101}});
    makeAMove();
    wait(1);
    finish(card()->showRequirementFly());
    EXPECT_FALSE(card()->completeTaskIcon);
    EXPECT_EQ(seeAll(), "prize 101.0, dialog, new 101.1");
    EXPECT_TRUE(find("HUD/Tasks"));
}

TEST_F(TaskFlows, ACardWhoseActionFailsClosesAndComesAgain)
{
    playWith({"q...."}, {{ITEMS, 101}});
    makeAMove();
    wait(1);
    expectError("The prize is lost");
    card()->args.completeAction = [] { throw std::runtime_error("The prize is lost"); };
    EXPECT_EQ(seeAll(), "prize 101.0");

    makeAMove();
    EXPECT_EQ(seeAll(), "prize 101.0, dialog, new 101.1");
}

TEST_F(TaskFlows, ABuildingCountsOnlyOnceItIsBuilt)
{
    legend['s'] = {"chicken-animal-factory:3"};
    legend['S'] = {"chicken-animal-factory:3",
        [](MergeCellContent& sawmill) { sawmill.tag = MergeCellContentTag::ConstructionDone; }};
    playWith({"s.S.."}, {{ITEMS, 200, 1, 2}});
    EXPECT_THAT(icons(), ElementsAre("200.2 1/2"));
}

TEST_F(TaskFlows, MovesAreCountedAcrossARestart)
{
    playWith({"aaaaa", ".....", "bbb.."}, {{MOVES, 501, 1, 1, 8}});
    // Joining the three leaves the count at 8, and joining the five raises it to 9, so the size of
    // the merge matters.
    dragCell({0, 2}, {1, 2});
    EXPECT_THAT(icons(), ElementsAre("501.1 8/10"));
    dragCell({0, 0}, {2, 0});
    EXPECT_THAT(icons(), ElementsAre("501.1 9/10"));
    wait(0.5);
    killGame();
    playOn();
    wait(1);
    EXPECT_THAT(icons(), ElementsAre("501.1 9/10"));
}

TEST_F(TaskFlows, StrangeStoredProgressStopsNothing)
{
    // Records such as 99 or -3 completed tasks and a chain -1 get no icon, and the flow of 101
    // goes on beside them.
    playWith({"q...."},
        {{ITEMS, 101}, {ITEMS, 102, 1, 99}, {ITEMS, 103, 1, -3}, {ITEMS, 7777, 1, 1}, {MOVES, 501, 1, 2}, {MOVES, -1}});
    EXPECT_THAT(icons(), ElementsAre("101.0 1/1"));
    makeAMove();
    EXPECT_EQ(seeAll(), "prize 101.0, dialog, new 101.1");
}

TEST_F(TaskFlows, TheSecondIslandHasTasksOfItsOwn)
{
    playWith({"....."}, {{ITEMS, 101}, {"second-create-object", 401}, {"second-merge-move", 1}});
    travelTo<SecondLevelScene>();
    EXPECT_THAT(icons(), ElementsAre("401.0 0/3", "1.0 0/1"));
}

// Two tasks are ready. The doctor's shows a dialog and a card, while the flow of the merges waits behind it.
enum class Moment { InTheDialog, AtTheCard, InTheFlight, JustPaid };
enum class Upset { Restart, Kill, Trip, BackendAnswer, NewLogIn };

struct InterruptedTaskFlows : TaskFlows, testing::WithParamInterface<std::tuple<Moment, Upset>> {
    // The moments lie on one path in the order of the enum, and each return stops a bit further
    // along it. JustPaid waits for crystals above 100, as the doctor's prize pays 5 of them.
    void goOnUntil(Moment moment)
    {
        wait(1);
        ASSERT_TRUE(isDialogRunning());
        if (moment == Moment::InTheDialog) return;
        skipDialog();
        wait(1);
        if (moment == Moment::AtTheCard) return;
        tapCard();
        wait(0.3);
        if (moment == Moment::JustPaid) ASSERT_TRUE(waitUntil([] { return player().coreData->crystals > 100; }));
    }

    void suffer(Upset upset)
    {
        switch (upset) {
        case Upset::Restart:
            restart();
            return playOn();
        case Upset::Kill:
            killGame();
            return playOn();
        case Upset::Trip:
            travelTo<SecondLevelScene>();
            EXPECT_EQ(seeAll(), "") << "A flow has followed the player";
            return travelTo<ChooseLevelScene>();
        case Upset::BackendAnswer:
            return deliverActions();
        case Upset::NewLogIn:
            return logInAgain();
        }
    }
};

TEST_P(InterruptedTaskFlows, PayExactlyOnce)
{
    playWith({"D...."}, {{ITEMS, 101, 1, 1}, {MOVES, 501, 1, 1, 10}});
    makeAMove();
    goOnUntil(std::get<Moment>(GetParam()));
    suffer(std::get<Upset>(GetParam()));
    // An upset may leave a flow running or may need a move to start it again, so all that comes is
    // seen through both before and after a move.
    seeAll();
    makeAMove();
    seeAll();

    deliverActions();
    // Task 101.1 pays 5 crystals and 501.1 pays 20 coins on top of 100 each. A lost prize would
    // leave 100, and one paid twice would make 110 or 140.
    EXPECT_EQ(player().coreData->crystals, 105);
    EXPECT_EQ(player().coreData->coins, 120);
    EXPECT_THAT(icons(), IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, InterruptedTaskFlows,
    testing::Combine(testing::ValuesIn(enumValues<Moment>()), testing::ValuesIn(enumValues<Upset>())),
    [](const auto& test) { return enumName(std::get<Upset>(test.param)) + enumName(std::get<Moment>(test.param)); });

}

}
