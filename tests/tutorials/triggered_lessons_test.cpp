/*
 * Checks lessons that are set off by what happens in play: a level gained, energy or workers
 * running out, a parcel arriving or the market being opened. A test names the lessons it wants,
 * causes the event through the fixture's helpers, follows or disobeys the hints, and then compares
 * the count of finishes and whether the game is free again. Several tests kill the game while a
 * hint is up, to see the lesson come back after loading. Others hold the scene with a second flow
 * and remove the cause meanwhile, so that the lesson has lost its reason when its turn comes.
 */
#include "kit/lesson_test.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_table.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_move_result.h"
#include "data/storage/key_value_reader.h"
#include "features/delivery/merge_object_delivery_logic.h"
#include "features/delivery/object_delivery_renderer.h"
#include "kit/scripted_player/careful_hand.h"
#include "kit/scripted_player/pop_up_manners.h"
#include "popups/energy/energy_purchases_pop_up.h"
#include "popups/levels/level_up_pop_up.h"
#include "popups/market/market_pop_up.h"
#include "popups/travel/travel_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shop/build_bundle/build_bundle_main_pop_up.h"
#include "shop/daily_objectives/daily_objectives_pop_up.h"
#include "shop/market/i_market_routing.h"
#include "shop/market/i_purchase_row_piece.h"
#include "shop/store/store_sheet.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/merge_worlds_manager.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// The helpers act on the running game, so playWithLessons has to come first. Those that cause an
// event leave it to the test to deal with the lesson that follows.
class TriggeredLessons : public LessonTest {
protected:
    void killAndPlayOn()
    {
        killGame();
        playOn();
    }
    void tapAndWait(const Spot& spot)
    {
        tap(spot);
        wait(1.5);
    }
    // Adds one point more than nextLevelExperience, so that the threshold is passed and not just
    // met: for 100 it adds 101. The level-up pop-up is left open, which lets a test earn a level
    // in the middle of another lesson.
    static void earnLevel()
    {
        const auto experience = runner().getController<IExperienceController>();
        experience->addExperience(experience->getLevelInfo().nextLevelExperience + 1, RefererCategory::Unknown,
            GameEconomyAnalyticsType::Standalone, {});
    }
    void gainLevel()
    {
        earnLevel();
        dismissLevelUp();
    }
    void dismissLevelUp() // And whatever the new level brings up, such as the wheel.
    {
        ASSERT_TRUE(waitUntil([] { return static_cast<bool>(only<LevelUpPopUp>()); }));
        CarefulHand hand(*this);
        PopUpManners manners(hand);
        // Ends at the first round in which there is nothing left to answer. The bound of ten keeps
        // a pop-up that won't go away from holding the test forever.
        for (int tries = 0; tries < 10 && manners.answer(); ++tries) wait(1.5);
    }

    // Needs a lesson whose first hint points at a button. The error is announced beforehand
    // because the lesson reports it during the long wait. The button is remembered from the hint
    // and switched on again afterwards, so the rest of the test can use it.
    void keepButtonOutOfReach(const std::string& lesson) // Until the lesson gives way.
    {
        expectError(fmt::format("The tutorial {} leaves the player nothing to do in step 0", lesson));
        const auto button = waitForHint().button;
        button->setActive(false);
        wait(12);
        button->setActive(true);
    }

    // The free chest has to be among the offers, as the row found is used directly. The short wait
    // lets the scrolling come to rest, so that a tap on the answered button hits it.
    Ref<SceneObject> scrollToFreeChest() // In the open market. Answers its button.
    {
        const auto market = only<MarketPopUp>();
        const auto chest =
            *std::ranges::find(market->instantiatedOffers, "free_chest", [](const auto& row) { return row->itemID; });
        market->animateScroll(0.1f, chest->currentButton->object());
        wait(0.5);
        return chest->currentButton->object();
    }

    static IEnergyController& energy() { return *runner().getController<IEnergyController>(); }
    // Spends everything and then asks for one point more, which must be refused: from 60, the
    // first call leaves 0 and the second fails. The player thus runs into the shortage, and is not
    // merely at zero. The pause leaves time for the pop-up or lesson that follows.
    void runOutOfEnergy()
    {
        energy().useEnergy(energy().getCurrentEnergyAmount(), {});
        EXPECT_FALSE(energy().useEnergy(1, {}));
        wait(1.5);
    }
    static void gainEnergy()
    {
        energy().addEnergy(GameEconomyAnalyticsType::Standalone, 50, RefererCategory::Unknown, {}, "");
    }
    // Closing the offer matters as much as the shortage: the lesson of the second world comes
    // after the player has turned the energy down.
    void declineEnergy()
    {
        runOutOfEnergy();
        tapAndWait("CloseButton");
    }
    // Between two worlds the active scene may have no game yet, so the runner is checked before
    // its table is compared. The right table alone is not enough, and the scene is awaited as
    // well.
    void arriveIn(const std::string& tableId)
    {
        ASSERT_TRUE(waitUntil([&] {
            const auto game = MergeWorldSceneBase::getGameRunnerFromActiveScene();
            return game && game->currentTableId() == tableId;
        }));
        ASSERT_TRUE(waitForScene());
        wait(1);
    }

    // Looks at the first delivery under way, so a parcel has to be granted before this is called.
    static Ref<SceneObject> parcel()
    {
        return runner().mergeObjectDeliveryLogic->launchedObjectDeliveriesFlyRenderers.at(0)->itemWidget->object();
    }
    static void grantParcel() { ControllersExtensions::addItemsToObjectDelivery(runner(), {{"wheat-crops:2", 1}}); }
};

// ---- The free chest -------------------------------------------------------------------------------------------------

TEST_F(TriggeredLessons, TheFreeChestIsThreeTapsAway)
{
    level = 4;
    playWithLessons({"Free-Chest", "Currency"});
    followHint("market-button");
    waitForHint();
    killAndPlayOn();

    // After loading, the lesson begins again at the market button, although the kill came when the
    // market was already open.
    followHint();
    waitForHint();
    tapAndWait("ChestTab");
    EXPECT_EQ(only<MarketPopUp>()->currentTab.value(), ItemsTabs::Banknotes);
    // Having left the tab, the player needs one hint more than usual: back to the special tab, and
    // then to the chest.
    followHint("special-tab");
    followHint("chest");
    EXPECT_EQ(timesFinished("Free-Chest"), 1);
    EXPECT_TRUE(waitUntil([] { return !only<MarketPopUp>(); }));
    EXPECT_TRUE(parcel());
    EXPECT_EQ(timesFinished("Free-Chest"), 1);
    expectFreeGame();
}

TEST_F(TriggeredLessons, ClosingTheMarketEndsTheChestsLessonAndGivesTheButtonBack)
{
    level = 3;
    playWithLessons({"Free-Chest", "Currency"});
    // At level 3 the lesson keeps quiet. The level gained next, the fourth, brings it.
    EXPECT_FALSE(waitUntil([] { return ScreenHint::read().has_value(); }, 2));
    gainLevel();
    followHint();
    waitForHint();
    tapAndWait("CloseButton");
    // Closing the market counts as a finish even though the chest was not taken.
    EXPECT_EQ(timesFinished("Free-Chest"), 1);
    expectFreeGame();
    tapAndWait("Market/Button");
    EXPECT_EQ(only<MarketPopUp>()->currentTab.value(), ItemsTabs::Special);
}

TEST_F(TriggeredLessons, NewStockLeavesTheFreeChestInReach)
{
    level = 4;
    playWithLessons({"Free-Chest", "Currency"}, {}, R"({"coreData": {"crystals": 49}})");
    for (int hints = 0; hints < 2; ++hints) followHint();
    waitForHint();
    tapAndWait("RefreshButton");
    waitForHint();
    // Twelve hours are 43,200 seconds, enough for the stock to change while the hint is up. The
    // hint is then looked up anew, since it has to point at the chest as it is now offered.
    later(12 * 3600);
    followHint("new-stock");
    EXPECT_TRUE(waitUntil([] { return !only<MarketPopUp>(); }));
    EXPECT_TRUE(parcel());
    expectFreeGame();
}

TEST_F(TriggeredLessons, ALessonWhoseButtonIsOutOfReachGivesWayUntilTheGameIsLoadedAgain)
{
    level = 3;
    playWithLessons({"Free-Chest", "Currency"}, {"a.b"});
    gainLevel();
    keepButtonOutOfReach("Free-Chest");
    EXPECT_EQ(timesFinished("Free-Chest"), 0);
    expectFreeGame();

    // A finished move does not bring the lesson back in this session; logging in again does.
    dragCell({0, 0}, {1, 0});
    EXPECT_FALSE(waitUntil([] { return ScreenHint::read().has_value(); }, 5));
    expectFreeGame();
    logInAgain();
    followHint();
    EXPECT_TRUE(waitUntil([] { return static_cast<bool>(only<MarketPopUp>()); }));
}

TEST_F(TriggeredLessons, WhoeverFindsTheChestAloneIsSparedItsLesson)
{
    level = 4;
    // With the lessons off, the market can be opened without a hint leading there. They are on
    // again before the chest is tapped, the moment at which the finish has to be counted.
    withTutorials = false;
    playWithLessons({"Free-Chest", "Currency"});
    tapAndWait("Market/Button");
    TutorialManager::disableTutorials().setValue(false);
    tap(scrollToFreeChest());
    EXPECT_TRUE(waitUntil([] { return timesFinished("Free-Chest") == 1; }));
}

TEST_F(TriggeredLessons, WhoeverFindsTheChestBeforeItsLessonsTurnIsSparedItToo)
{
    level = 4;
    withTutorials = false;
    playWithLessons({"Free-Chest", "Currency"});
    tapAndWait("Market/Button");
    const auto chest = scrollToFreeChest();
    TutorialManager::disableTutorials().setValue(false);
    runner().refreshTutorials(MergeMoveResult(MoveType::Unknown)); // A last move ends, and the lesson waits.
    tap(chest);
    EXPECT_TRUE(waitUntil([] { return timesFinished("Free-Chest") == 1; }));
    // A lesson still waiting for its turn would show up once the market is closed. None does, and
    // the count stays at 1.
    tapAndWait("CloseButton");
    EXPECT_FALSE(ScreenHint::read());
    EXPECT_EQ(timesFinished("Free-Chest"), 1);
    expectFreeGame();
}

// ---- Energy, and the second world -----------------------------------------------------------------------------------

TEST_F(TriggeredLessons, EnergyIsGivenAwayTwiceAndThenTheMarketOpensByItself)
{
    playWithLessons({"Free-energy"}, {"a.b"});
    EXPECT_FALSE(find("Energy/Button"));
    runOutOfEnergy();
    followHint("counter");
    waitForHint();
    killAndPlayOn();
    EXPECT_EQ(timesFinished("Free-energy"), 0);

    // The killed lesson was not counted, so this new shortage starts it from the beginning.
    runOutOfEnergy();
    followHint();
    followHint("offer");
    EXPECT_TRUE(waitUntil([] { return !only<EnergyPurchasesPopUp>(); }));
    EXPECT_EQ(timesFinished("Free-energy"), 1);
    EXPECT_GE(energy().getCurrentEnergyAmount(), 75);
    expectFreeGame();

    // The piece moves to column 1 here and back to column 0 later, so that each further shortage
    // comes after a completed move.
    dragCell({0, 0}, {1, 0});
    runOutOfEnergy();
    followHint();
    followHint("ticket");
    wait(1.5);
    tap("Cell2/Gift");
    wait(5);
    // The lottery may or may not still be open after the wait, so it is closed only if it is
    // found.
    if (find("EnergyLotteryPopUp")) tapAndWait("EnergyLotteryPopUp/Holder/CloseButton");
    EXPECT_EQ(timesFinished("Free-energy"), 2);
    EXPECT_GE(energy().getCurrentEnergyAmount(), 100);
    expectFreeGame();

    dragCell({1, 0}, {0, 0});
    runOutOfEnergy();
    // The third shortage has no lesson left to give: the offer opens directly and no tutorial is
    // active.
    EXPECT_TRUE(only<EnergyPurchasesPopUp>());
    EXPECT_EQ(TutorialManager::activeTutorial(), "");
}

TEST_F(TriggeredLessons, AShortageOpensTheMarketWhileItsLessonIsPutOff)
{
    playWithLessons({"Free-energy"}, {"a.b"});
    runOutOfEnergy();
    keepButtonOutOfReach("Free-energy");
    dragCell({0, 0}, {1, 0});
    runOutOfEnergy();
    EXPECT_TRUE(only<EnergyPurchasesPopUp>());
    EXPECT_EQ(TutorialManager::activeTutorial(), "");
}

TEST_F(TriggeredLessons, EnergyThatComesBeforeItsLessonSparesThePlayerThatLessonUntilTheNextShortage)
{
    playWithLessons({"Free-energy"}, {"a.b"});
    // While this flow blocks the scene, a lesson can fall due but not be shown. Ending the flow
    // after the energy has come gives the lesson its turn when there is no shortage any more.
    const auto otherFlow = make<ManualSubjectContext>();
    scene()->block(otherFlow, "another flow");
    runOutOfEnergy();
    gainEnergy();
    otherFlow->unsubscribeAll();
    wait(2);
    EXPECT_FALSE(ScreenHint::read());
    expectFreeGame();

    dragCell({0, 0}, {1, 0});
    runOutOfEnergy();
    // The hint shows that the lesson was merely put off earlier and not marked as finished.
    followHint();
}

TEST_F(TriggeredLessons, EnergyThatComesBeforeTheSecondWorldsLessonPutsItOffUntilTheNextShortage)
{
    playWithLessons({"NewWorld"}, {"a.b"});
    runOutOfEnergy();
    const auto otherFlow = make<ManualSubjectContext>();
    scene()->block(otherFlow, "another flow");
    // The offer is closed while the scene is still blocked, so the lesson falls due before the
    // energy arrives and has to be dropped afterwards.
    tapAndWait("CloseButton");
    gainEnergy();
    otherFlow->unsubscribeAll();
    wait(2);
    EXPECT_FALSE(ScreenHint::read());
    expectFreeGame();

    dragCell({0, 0}, {1, 0});
    declineEnergy();
    followHint();
}

TEST_F(TriggeredLessons, WithoutEnergyThePlayerIsTakenToTheSecondWorldAndLaterRemindedOfIt)
{
    playWithLessons({"NewWorld", "NewWorldRemember"}, {"a.b"});
    declineEnergy();
    followHint("travel-button");
    waitForHint();
    killAndPlayOn();

    declineEnergy();
    followHint();
    waitForHint();
    // Closing the travel pop-up does not end this lesson. It goes on with a hint at the portal,
    // and following that one finishes it and takes the player across.
    tapAndWait("CloseButton");
    followHint("portal");
    EXPECT_EQ(timesFinished("NewWorld"), 1);
    arriveIn("second");
    MergeWorldsManager::Instance().mainWorldLoad();
    arriveIn("main");

    runOutOfEnergy();
    // The energy comes before the offer is closed, so closing it is no longer a sign of need and
    // must not bring the reminder.
    gainEnergy();
    tapAndWait("CloseButton");
    EXPECT_FALSE(ScreenHint::read()) << "Nobody needs the other island's energy now";
    declineEnergy();
    EXPECT_EQ(TutorialManager::activeTutorial(), "");
    followHint("reminder");
    waitForHint();
    tapAndWait("CloseButton");
    EXPECT_EQ(timesFinished("NewWorldRemember"), 1);
    expectFreeGame();

    dragCell({0, 0}, {1, 0});
    declineEnergy();
    EXPECT_FALSE(ScreenHint::read()) << "One reminder is enough for a visit";
}

TEST_F(TriggeredLessons, WhoeverTravelsAloneIsSparedTheLessonOfTheSecondWorld)
{
    playWithLessons({"NewWorld"});
    tapAndWait("Travel/Button");
    tap("Go");
    // The finish is checked right after the tap, without waiting for the arrival: setting out is
    // what counts.
    EXPECT_EQ(timesFinished("NewWorld"), 1);
}

// ---- Workers --------------------------------------------------------------------------------------------------------

TEST_F(TriggeredLessons, WhenAllWorkersAreBusyAThirdOneIsFree)
{
    legend['s'] = {"chicken-animal-factory:3"};
    legend['L'].prepare = [](MergeCellContent& factory) { factory.tag = MergeCellContentTag::ConstructionDone; };
    playWithLessons({"Workers"}, {"L+...", "++...", ".....", "s.s.s"});
    // The controller is fetched at each use because the game is killed halfway through, and one
    // kept from before would belong to the old game.
    const auto workers = [] { return runner().getController<IWorkersController>(); };
    const auto build = [&](int column) { workers()->useWorker(runner(), runner().getCell(Cell{column, 3}.point())); };
    EXPECT_FALSE(find("Workers/Button"));
    // Two workers are there at first, so columns 0 and 2 get one each and column 4 goes without.
    // That third request sets off the lesson, which raises the number of workers to 3.
    for (const int column : {0, 2, 4}) build(column);

    followHint("workers-button");
    waitForHint();
    killAndPlayOn();
    for (const int column : {0, 2, 4}) build(column);
    EXPECT_EQ(followHint("workers-message").kind, ScreenHint::Kind::ContinueButton);
    followUntilFinished("Workers", "hire");
    EXPECT_EQ(workers()->maxWorkers().value(), 3);
    wait(1);
    EXPECT_TRUE(find("Workers/Button"));
    expectFreeGame();
}

TEST_F(TriggeredLessons, AWorkerWhoIsFreeAgainSparesThePlayerTheWorkersLessonUntilTheNextShortage)
{
    legend['s'] = {"chicken-animal-factory:3"};
    legend['L'].prepare = [](MergeCellContent& factory) { factory.tag = MergeCellContentTag::ConstructionDone; };
    playWithLessons({"Workers"}, {"L+..a", "++...", ".....", "s.s.s"});
    const auto workers = runner().getController<IWorkersController>();
    const auto site = [](int column) { return runner().getCell(Cell{column, 3}.point()); };
    for (const int column : {0, 2}) workers->useWorker(runner(), site(column));

    const auto otherFlow = make<ManualSubjectContext>();
    scene()->block(otherFlow, "another flow");
    workers->useWorker(runner(), site(4));
    // Gives back the worker of column 0 while the scene is still blocked, so the shortage is over
    // before the lesson can show.
    workers->releaseWorker(site(0)->content(), 0, "main");
    otherFlow->unsubscribeAll();
    wait(2);
    EXPECT_FALSE(ScreenHint::read());
    expectFreeGame();

    dragCell({4, 0}, {3, 0});
    // Column 2 still has its worker. Column 0 takes the one that was freed, and column 4 again
    // finds none, which is the new shortage.
    for (const int column : {0, 4}) workers->useWorker(runner(), site(column));
    followHint();
}

// ---- Parcels --------------------------------------------------------------------------------------------------------

TEST_F(TriggeredLessons, ATapUnpacksTheFirstParcel)
{
    // The one empty cell is column 2 of row 2, so the parcel's content can land nowhere else and
    // the row must read xxcxx afterwards.
    playWithLessons({"Object-Delivery"}, {"xxxxx", "xxxxx", "xx.xx", "xxxxx", "xxxxx"});
    grantParcel();
    waitForHint();
    killAndPlayOn();

    grantParcel();
    waitForHint();
    screenshot("parcel");
    tap(Spot(parcel()).point);
    EXPECT_EQ(board()[2], "xxcxx");
    EXPECT_EQ(timesFinished("Object-Delivery"), 1);
    expectFreeGame();
}

TEST_F(TriggeredLessons, AFullBoardDoesNotTrapThePlayerInTheParcelsLesson)
{
    playWithLessons({"Object-Delivery"}, Grid(5, "xxxxx"));
    grantParcel();
    waitForHint();
    tap(Spot(parcel()).point);
    // With all 25 cells taken the tap unpacks nothing and the lesson is not finished by it. It
    // must still offer hints that lead to its end.
    EXPECT_EQ(timesFinished("Object-Delivery"), 0);
    followUntilFinished("Object-Delivery");
    expectFreeGame();
}

// ---- The daily objectives -------------------------------------------------------------------------------------------

TEST_F(TriggeredLessons, LevelSixBringsTheDailyObjectives)
{
    level = 5;
    playWithLessons({"DailyObjectives"});
    gainLevel();
    waitForHint();
    screenshot("objectives");
    tapAndWait(Vector2{960, 200}); // Anywhere on the dimmed screen.
    killAndPlayOn();

    // The level reached is kept through the kill, so the hint returns without another level-up.
    EXPECT_EQ(followHint("objectives-button").kind, ScreenHint::Kind::ArrowAtButton);
    EXPECT_EQ(timesFinished("DailyObjectives"), 1);
    wait(1.5);
    EXPECT_TRUE(only<DailyObjectivesPopUp>());
    expectFreeGame();
}

// ---- The royal bundle -----------------------------------------------------------------------------------------------

TEST_F(TriggeredLessons, ARoyalBundleIsPutTogetherWithoutAPurchase)
{
    level = 5;
    playWithLessons({"RoyalBundleTutorial"});
    // The second tap of the pair must not disturb the lesson that the opening market starts.
    doubleTap("Market/Button");
    followHint("card");
    followHint("choose");
    waitForHint();
    killAndPlayOn();

    tap("Market/Button");
    waitForHint();
    // The tab and the close button are tried while the card's hint is up. Neither leads away from
    // the lesson: the next two hints are again the card and the choice, as before the kill.
    tap("ChestTab");
    tapAndWait("CloseButton");
    followHint();
    followHint();
    followHint("first-chest");
    followHint("second-chest");
    ASSERT_TRUE(waitUntil([] { return message() == "ShowBuildedBundle"; }));
    waitForHint();
    screenshot("bundle");
    // The purchase can be made at this point, yet the lesson ends without it, by a tap beside the
    // pop-up.
    EXPECT_TRUE(only<BuildBundleMainPopUp>()->buyButton->object()->active());

    tapAndWait(Vector2{30, 540}); // Beside the pop-up.
    EXPECT_EQ(timesFinished("RoyalBundleTutorial"), 1);
    tapAndWait("ChestTab");
    EXPECT_EQ(only<MarketPopUp>()->currentTab.value(), ItemsTabs::Chest);
    tapAndWait("CloseButton");
    expectFreeGame();
}

TEST_F(TriggeredLessons, AQuickSecondTapOpensNothingOverTheBundlesLesson)
{
    withDesk = true;
    level = 5;
    playWithLessons({"RoyalBundleTutorial"});
    tap("Market/Button");
    const ScreenHint card = waitForHint();
    // The other card's button is taken before the hint is followed, so that the second tap can
    // come at once, with no wait in between for the first one to take effect.
    const auto otherCard = only<MarketPopUp>()->instantiatedOffers.at(1)->currentButton;
    ASSERT_TRUE(card.follow(*this));
    tap(Spot(otherCard->object()).point);
    wait(1);
    EXPECT_FALSE(only<StoreSheet>());
    followUntilFinished("RoyalBundleTutorial");
}

TEST_F(TriggeredLessons, LevelFiveDuringTheChestsLessonLeavesTheMarketButtonToThatLesson)
{
    level = 3;
    playWithLessons({"Free-Chest", "Currency", "RoyalBundleTutorial"}, {"a.b"});
    gainLevel();
    waitForHint();
    // Level 5 arrives while the hint of the chest's lesson is up. Its pop-up is left alone until
    // that lesson is over, so the market button still has to serve the chest's lesson first.
    earnLevel();
    followHint();
    wait(1.5);
    ASSERT_TRUE(only<MarketPopUp>());
    tapAndWait("CloseButton");
    dismissLevelUp();

    dragCell({0, 0}, {1, 0});
    tap("Market/Button");
    waitForHint();
    // With the chest's lesson ended and a move made, opening the market now starts the lesson of
    // the bundle.
    EXPECT_EQ(message(), "OpenOnMarket");
}

TEST_F(TriggeredLessons, NewStockInTheMarketDoesNotTrapThePlayerInTheBundlesLesson)
{
    level = 5;
    playWithLessons({"RoyalBundleTutorial"});
    tap("Market/Button");
    waitForHint();
    // Tells the open market directly that its stock has changed, while the hint points at a card
    // of the old stock. The lesson must find its way to the end from there.
    only<MarketPopUp>()->connectedRoute->onMarketRefreshed();
    followUntilFinished("RoyalBundleTutorial");
}
}

}
