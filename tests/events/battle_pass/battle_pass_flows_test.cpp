/*
 * Walks through the battle pass from its start to its end by tapping pop-ups as a player would,
 * and checks prizes, crystals and stored state on the way. A test first describes the stored pass
 * by its kind, its points and the last stage already paid, then enters the game and waits for
 * pop-ups in the order in which they must come. Moving the clock on lets a pass open or run out. A
 * finished pass makes way for another, so the status read at the end of a test can belong to the
 * new one.
 */
#include "events/battle_pass/pass_test.h"

#include "board/controllers/i_energy_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "events/battle_pass/screens/battle_pass_button.h"
#include "events/battle_pass/screens/battle_pass_buyout_offer.h"
#include "events/battle_pass/screens/battle_pass_golden_ticket.h"
#include "events/battle_pass/screens/battle_pass_info.h"
#include "shell/widgets/candy_button.h"
#include "shop/crystals/crystals_market_pop_up.h"

namespace quarrytide {

namespace {
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using Placement = MergeBattlePassRoutePlacement;

struct PassFlows : PassTest {
    void buyCrystalsInShop()
    {
        tap(waitFor<CrystalsMarketPopUp>()->instantiatedOffers[1]->currentButton->object()); // The first is VIP.
        // A failed ASSERT leaves only this helper and not the test that called it, so the test
        // goes on and fails at its next check as well.
        ASSERT_TRUE(waitUntil([] { return find("ContinueButton") != nullptr; }, 30));
        wait(1.1);
        tap("ContinueButton");
    }
};

struct Kind {
    const char* id;
    // These are totals from the start of the pass and not the points a single stage needs.
    std::array<int, 10> points;
};

struct WholePass : PassTest, testing::WithParamInterface<Kind> { };

TEST_P(WholePass, PaysEveryPrizeOnceAndMakesWayForTheNext)
{
    const auto& [id, points] = GetParam();
    running(id);
    crystalsAtStart = 300;
    enter();
    waitFor<MainBattlePassPopUp>();
    screenshot("start");
    tap(mainPopUp()->buyRoyalButton->object());
    closeMain();
    takeActions();

    for (int stage = 0; stage < 10; ++stage) {
        // Stops one point short of the stage and then crosses it. For the merge pass at stage 2,
        // with 100 points, this adds 225 - 1 - 100 = 124; the stage is still 1 at 224 points and
        // becomes 2 at 225.
        passes().addProgress(points[stage] - 1 - status().currentProgress);
        EXPECT_EQ(passes().getCurrentStage(), stage - 1);
        passes().addProgress(1);
        ASSERT_TRUE(waitUntil([&] { return shows(fmt::format("Progress: {}/10", stage + 1)); }));
        takeStagePrize();
    }
    EXPECT_EQ(waitFor<MainBattlePassPopUp>()->currentParams.placement, Placement::OnTimeUp);
    waitUntilGone<MainBattlePassPopUp>();
    EXPECT_EQ(waitFor<MainBattlePassPopUp>()->currentParams.placement, Placement::OnEventStart);

    deliverActions();
    // The ticket took all 300 crystals, so these 25 came in while the pass was played. Of the
    // items, 14 belong to the free track and 13 to the royal one.
    EXPECT_EQ(crystals(), 25);
    EXPECT_THAT(parcelItems(), SizeIs(14 + 13));
    EXPECT_NE(status().eventId, id);
    EXPECT_EQ(status().currentProgress, 0);
    EXPECT_FALSE(status().isRoyalPassBought);
    EXPECT_THAT(passes().battlePassInfo()->finishedEvents, SizeIs(1));
    closeMain();
    EXPECT_EQ(only<BattlePassButton>()->battlePassId, status().eventId);
}

// The tests are named after the ids without their first 12 characters. A shorter id would make
// substr() throw, and what remains must be unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(, WholePass,
    testing::Values(Kind{PassTest::workers, {140, 320, 640, 1130, 1820, 2680, 3570, 4520, 6680, 8640}},
        Kind{PassTest::orders, {250, 740, 1290, 2120, 3260, 4340, 6270, 8430, 9820, 11520}},
        Kind{PassTest::chest, {120, 425, 780, 1160, 1480, 1880, 2390, 2840, 3420, 4000}},
        Kind{PassTest::merge, {50, 100, 225, 550, 950, 1400, 1800, 2200, 2600, 3120}}),
    [](const auto& info) { return std::string(info.param.id).substr(12); });

// ---- The start ----------------------------------------------------------------------------------------------------

TEST_F(PassFlows, TheFirstPassShowsItsLastPrizesAndExplainsItself)
{
    enter();
    const auto popUp = waitFor<MainBattlePassPopUp>();
    EXPECT_EQ(status().eventId, workers);
    EXPECT_EQ(popUp->currentParams.placement, Placement::OnEventStart);
    // The list opens scrolled towards its last prizes and glides back to the first ones within two
    // seconds, so this has to be read before the wait.
    EXPECT_GT(popUp->stagesScroll->dragAmount().x, 0.3f);
    wait(2);
    EXPECT_NEAR(popUp->stagesScroll->dragAmount().x, 0, 0.01);
    EXPECT_EQ(textOf("ToNextReward"), "0/140");
    screenshot("new");

    tap("HowToPlay");
    waitFor<BattlePassInfo>();
    screenshot("info");
    tap("Got it!");
    waitUntilGone<BattlePassInfo>();

    tap("AboutTicket");
    EXPECT_EQ(waitFor<BattlePassGoldenTicket>()->table->object()->childCount(), 10u);
    wait(3);
    screenshot("ticket");
    close<BattlePassGoldenTicket>();
    EXPECT_FALSE(find("SureOfferPopUp"));
}

TEST_F(PassFlows, AMorningPassChargesQuietlyAndOpensAtNoon)
{
    setTime({2024, 5, 16, 9});
    enter({"aaa"});
    wait(1);
    EXPECT_FALSE(mainPopUp());
    EXPECT_EQ(onButton(), "Charging");
    screenshot("charging");
    tap(find("BattlePass")->find("Button"));
    EXPECT_TRUE(waitUntil([] { return shows("The event hasn’t started yet"); }));

    // It is noon now, and the pop-up has to come without another tap. It carries the placement of
    // a tap on the button and not that of a new event.
    later(3 * hour);
    EXPECT_EQ(waitFor<MainBattlePassPopUp>()->currentParams.placement, Placement::OnStickerClick);
    EXPECT_EQ(onButton(), "0/140");
}

// ---- Rewards ------------------------------------------------------------------------------------------------------

TEST_F(PassFlows, StagesThatWereReachedTogetherPayOneByOneAndSurviveAKill)
{
    running(merge, 225);
    enter();
    waitFor<StageAdditionalPrizePopUp>();
    screenshot("stage");
    tap(Vector2{900, 500}); // The second tap falls into the flight.
    takeStagePrize();
    waitFor<StageAdditionalPrizePopUp>();
    EXPECT_EQ(status().lastAdditionalReward, 0);

    // The first of three stages is paid and the pop-up for the second is open. Since only the
    // first has been stored as paid, the game must show the second and third again after the
    // restart, and not the first.
    killGame();
    playOn();
    for (const char* progress : {"Progress: 2/10", "Progress: 3/10"}) {
        EXPECT_TRUE(waitUntil([&] { return shows(progress); }));
        takeStagePrize();
    }
    wait(2);
    EXPECT_EQ(status().lastAdditionalReward, 2);
    EXPECT_FALSE(only<PopUp>());
}

TEST_F(PassFlows, RewardsAreTappedOneAtATimeAndArriveInOneParcel)
{
    running(merge, 160, 1);
    enter();
    ASSERT_TRUE(waitUntil([] { return mainPopUp() != nullptr; }));
    const auto fill = [](int stage) { return mainPopUp()->instantiatedStages[stage]->stageProgressSprite->fillAmount; };
    wait(1.5);
    EXPECT_EQ(fill(0), 1);
    EXPECT_NEAR(fill(1), 0.5, 0.05);
    EXPECT_EQ(fill(2), 0);
    wait(1.5);
    // 160 points lie between the totals 100 and 225, so the third stage is filled by 60 / 125 =
    // 0.48. The stages fill one after the other, which is why the second is caught half full
    // above.
    EXPECT_FLOAT_EQ(fill(2), 0.48f);
    EXPECT_TRUE(cell(0)->arrow->active() && !cell(1)->arrow->active());
    screenshot("ready");

    // Just one of these five taps may count. The third stage is not reached, the royal prize is
    // not paid for, the second tap on the first prize comes too late, and the second prize has to
    // wait while the first is still on its way.
    for (const auto& tapped : {cell(2), cell(0, true), cell(0), cell(0), cell(1)}) tap(tapped->collectButton->object());
    EXPECT_THAT(status().prizesGot, ElementsAre(0));
    EXPECT_THAT(status().prizesGotGold, IsEmpty());
    EXPECT_TRUE(!cell(0)->arrow->active() && cell(1)->arrow->active());
    wait(2);
    screenshot("taken");
    tap(cell(1)->collectButton->object());
    EXPECT_THAT(parcelItems(), IsEmpty());

    // The prizes are on record already, but they are sent when the pop-up closes, and then all in
    // one parcel.
    closeMain();
    EXPECT_THAT(parcelItems(), ElementsAre("ingredient-chest:0", "ingredient-chest:0", "tape-item:0"));
    EXPECT_THAT(findAll("ObjectDeliveryIsoNode"), SizeIs(1));
}

TEST_F(PassFlows, WhatComesDueBehindThePopUpIsShownWhenItCloses)
{
    running(merge, 2599, 7);
    enter();
    waitFor<MainBattlePassPopUp>();
    // This makes 2600 points and completes the ninth stage while the pop-up covers the board. Its
    // prize must come once on closing, and opening and closing again must not bring it back.
    passes().addProgress(1);
    closeMain();
    takeStagePrize();
    wait(2);
    EXPECT_FALSE(only<PopUp>());

    tap(find("BattlePass")->find("Button"));
    closeMain();
    wait(2);
    EXPECT_FALSE(only<PopUp>()) << "Nothing is due";

    tap(find("BattlePass")->find("Button"));
    waitFor<MainBattlePassPopUp>();
    // 2600 + 520 = 3120 completes the last stage, so after its prize the pass ends.
    passes().addProgress(520);
    closeMain();
    takeStagePrize();
    EXPECT_EQ(waitFor<MainBattlePassPopUp>()->currentParams.placement, Placement::OnTimeUp);
}

TEST_F(PassFlows, PrizesGoToTheIslandOnWhichThePlayerIs)
{
    // The controller is fetched anew on each call, because travelling changes the island and with
    // it the energy that counts.
    const auto energy = [] { return runner().getController<IEnergyController>(); };
    running(merge, 40);
    enterAndClose();
    travelTo<SecondLevelScene>();
    energy()->useEnergy(40, {});
    const int left = energy()->getCurrentEnergyAmount();
    passes().addProgress(10);
    takeStagePrize();
    EXPECT_EQ(energy()->getCurrentEnergyAmount(), left + 20);

    tap(find("BattlePass")->find("Button"));
    waitFor<MainBattlePassPopUp>();
    tap(cell(0)->collectButton->object());
    wait(2);
    closeMain();
    EXPECT_THAT(findAll("ObjectDeliveryIsoNode"), SizeIs(1));

    travelTo<ChooseLevelScene>();
    const int onMainIsland = energy()->getCurrentEnergyAmount();
    passes().addProgress(50);
    takeStagePrize();
    EXPECT_EQ(energy()->getCurrentEnergyAmount(), onMainIsland + 20);
}

TEST_F(PassFlows, TheFifthStageGivesTheIslandsOwnEnergy)
{
    running(merge, 950, 4);
    stored.isRoyalPassBought = true;
    enterAndClose();
    const auto takeFifthStage = [this](bool isRoyal) {
        tap(find("BattlePass")->find("Button"));
        waitFor<MainBattlePassPopUp>();
        wait(1);
        screenshot(isRoyal ? "main island" : "second island");
        tap(cell(4, isRoyal)->collectButton->object());
        wait(2);
        closeMain();
        EXPECT_THAT(findAll("ObjectDeliveryIsoNode"), SizeIs(1)) << "The bottles have gone to the other island";
    };
    travelTo<SecondLevelScene>();
    takeFifthStage(false);
    travelTo<ChooseLevelScene>();
    takeFifthStage(true);
    // The free prize was taken on the second island and the royal one on the main island. Each
    // turned into the energy items of the island on which it was tapped.
    EXPECT_THAT(parcelItems(), ElementsAre("enegry-item:2", "enegry-item:2", "enegry-second-item:2"));
}

TEST_F(PassFlows, TheRoyalTrackIsPaidForOnce)
{
    running(merge, 50, 0);
    crystalsAtStart = 600;
    enter();
    waitFor<MainBattlePassPopUp>();
    EXPECT_TRUE(cell(0, true)->itemLocked->active());
    // The spot is remembered so that it can be tapped after the ticket has been bought in the
    // other pop-up. With the direct call of onBuyRoyal() the purchase is tried three times, yet
    // the 600 crystals may drop by 300 only once.
    const Spot button = Spot(mainPopUp()->buyRoyalButton->object()).point;
    tap("AboutTicket");
    tap(waitFor<BattlePassGoldenTicket>()->buyButton->object());
    waitUntilGone<BattlePassGoldenTicket>();
    tap(button);
    finish(mainPopUp()->onBuyRoyal());

    deliverActions();
    EXPECT_EQ(crystals(), 300);
    EXPECT_TRUE(status().isRoyalPassBought);
    EXPECT_TRUE(cell(0, true)->itemReady->active());
    drag(cell(3)->collectButton->object(), Vector2{0, 500});
    wait(3);
    EXPECT_GT(mainPopUp()->stagesScroll->dragAmount().x, 0.5f);
    screenshot("royal");
}

// ---- The end ------------------------------------------------------------------------------------------------------

TEST_F(PassFlows, APassWithoutPointsEndsUnseen)
{
    running(orders);
    later(72 * hour);
    enter();
    EXPECT_EQ(waitFor<MainBattlePassPopUp>()->currentParams.placement, Placement::OnEventStart);
    closeMain();
    wait(2);
    EXPECT_FALSE(mainPopUp());
    EXPECT_EQ(passes().battlePassInfo()->finishedEvents.at(0).pastBattlePassId, orders);
}

// After a sleep of the machine, one save brings the market's new stock, and that save the end of the pass.
TEST_F(PassFlows, TheEndDoesNotBeginInsideASave)
{
    running(orders);
    enter();
    waitFor<MainBattlePassPopUp>();
    closeMain();
    wait(2);
    later(72 * hour);
    runner().mergeMechanics->updateActiveTable(PendingActionMode::SaveAndNotifyImmediately);
    // The save has noticed that the time is up but must not end the pass while it is still
    // running. The end follows in the next frames.
    EXPECT_THAT(passes().battlePassInfo()->finishedEvents, IsEmpty());
    step(2);
    EXPECT_THAT(passes().battlePassInfo()->finishedEvents, SizeIs(1));
}

TEST_F(PassFlows, TheEndWaitsForABuyoutThatNeedsTheShop)
{
    running(merge, 60, 0);
    later(96 * hour);
    enter();
    waitFor<BattlePassBuyoutOffer>();
    screenshot("buyout");
    close<BattlePassBuyoutOffer>();
    // Staying brings the offer back instead of ending the pass. The player has no crystals for it,
    // so buying leads to the shop, and for as long as that is open no prize may be paid.
    answerLastChance("Stay");
    tap(waitFor<BattlePassBuyoutOffer>()->buyButton->object());
    waitFor<CrystalsMarketPopUp>();
    wait(10);
    EXPECT_THAT(status().prizesGot, IsEmpty());

    buyCrystalsInShop();
    takeStagePrize();
    // The pass stood at 60 points, 40 short of the second stage. The buyout completes that stage,
    // so its prize is paid as well as the first.
    EXPECT_EQ(status().lastAdditionalReward, 1);
    ASSERT_TRUE(waitUntil([] { return status().prizesGot.size() == 2; }, 20));
    screenshot("ended");
    waitUntilGone<MainBattlePassPopUp>();
    EXPECT_THAT(parcelItems(), ElementsAre("ingredient-chest:0", "ingredient-chest:0", "tape-item:0"));
    EXPECT_NE(status().eventId, merge);
}

TEST_F(PassFlows, ABuyoutCostsTheRarityOfItsItemsInStepsOfFive)
{
    logIn();
    const auto tiaras = [](int amount) { return TransactionBenefit::mergeItemBenefit("tape-item", 1, amount, "main"); };
    // Prices go to the nearest multiple of five: 2 x 11 = 22 becomes 20, and 3 x 11 = 33 becomes
    // 35.
    EXPECT_EQ(BattlePassBuyoutOffer::priceOf(tiaras(2)), 20) << "A tiara's rarity is 11";
    EXPECT_EQ(BattlePassBuyoutOffer::priceOf(tiaras(3)), 35);
    EXPECT_EQ(BattlePassBuyoutOffer::priceOf(TransactionBenefit::unlimitedEnergyBenefit(60'000, "main")), 5);
}

TEST_F(PassFlows, AFinishedTrackOffersTheTicketOneLastTime)
{
    running(merge, 3120, 9);
    // With the free track fully taken, no stage is left to buy, so the end offers the ticket
    // instead. Buying it pays all ten royal prizes after the fact.
    stored.prizesGot = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
    crystalsAtStart = 300;
    enter();
    close<BattlePassGoldenTicket>();
    answerLastChance("Stay");
    tap(waitFor<BattlePassGoldenTicket>()->buyButton->object());
    ASSERT_TRUE(waitUntil([] { return status().prizesGotGold.size() == 10; }, 60));
    screenshot("last stages");
    waitUntilGone<MainBattlePassPopUp>();
    EXPECT_EQ(crystals(), 0);
    EXPECT_THAT(parcelItems(), SizeIs(13));
}

TEST_F(PassFlows, TimeThatRunsOutUnderThePlayersEyesEndsThePass)
{
    running(merge, 60, 0);
    enter();
    waitFor<MainBattlePassPopUp>();
    // 60 + 40 = 100 points.
    passes().addProgress(40); // The second stage is reached behind the pop-up.
    later(96 * hour);
    close<BattlePassBuyoutOffer>();
    answerLastChance("Leave");
    takeStagePrize();
    EXPECT_EQ(status().lastAdditionalReward, 1);
    EXPECT_EQ(textOf("TimeLeft"), "Ended");
    // While the end plays out, a tap beside the pop-up must not close it, or the prizes would lose
    // the place where they are shown.
    tap(Vector2{10, 10});
    EXPECT_FALSE(mainPopUp()->hideStarted());

    waitUntilGone<MainBattlePassPopUp>();
    EXPECT_THAT(parcelItems(), ElementsAre("ingredient-chest:0", "ingredient-chest:0", "tape-item:0"));
    EXPECT_THAT(passes().battlePassInfo()->finishedEvents, SizeIs(1));
    EXPECT_EQ(waitFor<MainBattlePassPopUp>()->currentParams.placement, Placement::OnEventStart);
    EXPECT_NE(status().eventId, merge);
    closeMain();
    wait(2);
    EXPECT_FALSE(only<PopUp>());
}

TEST_F(PassFlows, PointsThatComeAsThePopUpGoesAreCountedWithoutIt)
{
    running(merge, 60, 0);
    enter();
    // The pop-up vanishes without closing in the usual way, and points arrive before another frame
    // has run. They have to be counted although nothing is left to show them: 60 + 10 = 70.
    waitFor<MainBattlePassPopUp>()->object()->destroy();
    passes().addProgress(10);
    EXPECT_EQ(status().currentProgress, 70);
}

TEST_F(PassFlows, TheEndWaitsForATicketThatIsStillOnOffer)
{
    running(merge, 60, 0);
    crystalsAtStart = 300;
    enter();
    waitFor<MainBattlePassPopUp>();
    tap("AboutTicket");
    const auto ticket = waitFor<BattlePassGoldenTicket>();
    // The time runs out while the ticket is still open. The buyout offer has to hold back until
    // the player has decided, so that a ticket bought now still earns the royal prize of the stage
    // that was reached.
    later(96 * hour);
    wait(5);
    ASSERT_FALSE(only<BattlePassBuyoutOffer>());

    tap(ticket->buyButton->object());
    close<BattlePassBuyoutOffer>();
    answerLastChance("Leave");
    waitUntilGone<MainBattlePassPopUp>();
    EXPECT_EQ(crystals(), 0);
    EXPECT_THAT(parcelItems(), ElementsAre("tape-item:0", "tape-item:1"));
}

TEST_F(PassFlows, AnEndThatIsCutShortIsPlayedAgain)
{
    running(merge, 225, 2);
    enterAndClose();
    later(96 * hour);
    waitFor<BattlePassBuyoutOffer>();
    // The first break comes before the player has answered the offer, the second after two of the
    // three prizes have been recorded. Each time the end starts again with the offer, and the last
    // check shows that no prize was lost or paid twice.
    logInAgain();

    close<BattlePassBuyoutOffer>();
    answerLastChance("Leave");
    ASSERT_TRUE(waitUntil([] { return status().prizesGot.size() == 2; }));
    logInAgain();

    close<BattlePassBuyoutOffer>();
    answerLastChance("Leave");
    waitUntilGone<MainBattlePassPopUp>();
    deliverActions();
    EXPECT_THAT(
        parcelItems(), ElementsAre("banknotes-item:4", "ingredient-chest:0", "ingredient-chest:0", "tape-item:0"));
}
}

}
