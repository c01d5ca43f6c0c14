/*
 * Plays the energy market from the offers it computes to the energy that arrives. A route opens
 * the pop-up with its rows, a tap on a row buys for coins, shows a video or leads to the lottery,
 * and the route reports through a callback whether anything was gained. The fixture fixes the
 * clock, the coins and the energy beforehand, so that amounts and countdowns can be compared
 * exactly. Later hours are reached by moving the clock, not by waiting.
 */
#include "kit/world_test.h"

#include "board/controllers/i_energy_controller.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "economy/lottery/energy_lottery_pop_up.h"
#include "economy/rewards/coins_manager.h"
#include "engine/device/ads.h"
#include "popups/energy/energy_market_route.h"
#include "popups/energy/energy_purchase.h"
#include "popups/energy/energy_purchases_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shop/market/i_purchase_row_piece.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_worlds_manager.h"

#include <fmt/format.h>
#include <set>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct EnergyMarket : WorldTest {
    std::vector<bool> answers;
    // Shared by the routes and by the event for missing energy, so answers lists the results of
    // both in the order they came.
    const CallbackSuccess answer = [this](bool success) { answers.push_back(success); };

    // At half past seven the lottery is open. The player has spent all energy but 5.
    void enterWith(int coins, int tutorialRuns = 2)
    {
        // The countdowns expected below are worked out from this time.
        setTime({2024, 5, 15, 7, 30});
        Ads::current().available = true;
        // The doubled braces are literal ones for fmt. The second number says how many times the
        // free energy tutorial has been completed.
        enterWorld(fmt::format(R"({{"coreData": {{"coins": {}}}, "mergeData": {{"tutorialStatuses":
            {{"completedTutorials": [{{"tutorialId": "Free-energy", "timesCompleted": {}}}]}}}}}})",
            coins, tutorialRuns));
        energyController().useEnergy(energy() - 5, nullptr);
        wait(1.5);
    }
    // Without ids the market shows its usual rows. With ids it shows just those.
    void open(EnergyMarketRoute::OfferIds offers = {})
    {
        EnergyMarketRoute::startRoute({RefererCategory::EnergyPopUp}, std::move(offers), nullptr, answer);
        wait(1.5);
    }
    void close()
    {
        tap("CloseButton");
        wait(1.5);
    }
    static void startTutorial() { TutorialManager::Instance().TutorialFreeEnergy->markAsStarted(0); }

    static IEnergyController& energyController() { return controller<IEnergyController>(); }
    static int energy() { return energyController().getCurrentEnergyAmount(); }
    static int coins() { return player().coreData->coins; }
    static std::vector<std::string> rows()
    {
        std::vector<std::string> ids;
        for (const auto& row : only<EnergyPurchasesPopUp>()->instantiatedOffers) ids.push_back(row->itemID);
        return ids;
    }
    static Ref<SceneObject> buttonOf(const std::string& id)
    {
        for (const auto& row : only<EnergyPurchasesPopUp>()->instantiatedOffers)
            if (row->itemID == id) return row->currentButton->object();
        // No such row gives an empty reference.
        return {};
    }
    void enterLottery()
    {
        tap(buttonOf("energyLottery"));
        wait(1.5);
    }
};

TEST_F(EnergyMarket, TurnsSmallChangeIntoEnergy)
{
    logIn();
    const struct {
        // Four coins buy one energy, rounded down: 250 / 4 = 62.5 gives 62 and 349 / 4 = 87.25
        // gives 87. Below 5 coins and above 350 there is no such offer.
        int coins, energy, price;
    } cases[] = {{4, 0, 0}, {5, 1, 5}, {250, 62, 250}, {349, 87, 350}, {350, 87, 350}, {351, 0, 0}};
    for (const auto& expected : cases) {
        CoinsManager::Instance().coinsQuantity.setValue(expected.coins);
        // The small change offer has the first place in the list, and that place holds null when
        // the offer doesn't apply.
        const auto offer = EnergyPurchase::getCorrectPurchases("main").front();
        EXPECT_EQ(offer ? offer->getAmount() : 0, expected.energy) << expected.coins;
        EXPECT_EQ(offer ? offer->price : 0, expected.price) << expected.coins;
    }
    EXPECT_THAT(EnergyPurchase::getCorrectPurchases("third"), IsEmpty());
}

TEST_F(EnergyMarket, SellsEnergyForCoinsAndStaysOpen)
{
    enterWith(660);
    EXPECT_TRUE(find("Energy/Button/AnimatedIcon/Sign/Picture")) << "The lottery has a prize";
    screenshot("hud");
    tap("Energy/Button");
    wait(1.5);
    EXPECT_THAT(rows(), ElementsAre("energyLottery", "coins2energy_75", "coins2energy_ad"));
    screenshot("three rows");

    // The second tap must not buy again: 660 coins less 320 leave 340, and 5 energy plus 80 make
    // 85.
    doubleTap(buttonOf("coins2energy_75"));
    wait(0.5);
    screenshot("flight");
    wait(3);
    EXPECT_EQ(coins(), 340);
    EXPECT_EQ(energy(), 85);
    // With 340 coins the player is now below the limit of 350, so the small change row joins the
    // others.
    EXPECT_THAT(rows(), ElementsAre("energyLottery", "coins2energy_1", "coins2energy_75", "coins2energy_ad"));
    screenshot("four rows");

    // Takes all 340 coins for 340 / 4 = 85 energy, and 85 + 85 = 170.
    tap(buttonOf("coins2energy_1"));
    wait(3);
    EXPECT_EQ(coins(), 0);
    EXPECT_EQ(energy(), 170);
}

TEST_F(EnergyMarket, ReportsAPurchaseWhenItIsClosedDuringTheFlight)
{
    enterWith(400);
    open();
    tap(buttonOf("coins2energy_75"));
    // Closes the market while the energy is still flying. The purchase must arrive and be answered
    // with true all the same.
    close();
    wait(3);
    EXPECT_EQ(energy(), 85);
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(EnergyMarket, OffersItsVideoEveryFourHours)
{
    enterWith(0, 1);
    open();
    tap(buttonOf("coins2energy_ad"));
    ASSERT_TRUE(waitUntil([&] { return !answers.empty(); }, 60));
    wait(1.5);
    // The video pays 30 on top of the 5.
    EXPECT_EQ(energy(), 35);
    EXPECT_TRUE(shows("03:59:"));
    screenshot("cooldown");

    // Just under a minute of the four hours remains, so the video must still be locked.
    later(4 * 3600 - 60);
    wait(2);
    EXPECT_FALSE(shows("Watch"));
    later(60);
    wait(3);
    EXPECT_TRUE(shows("Watch"));
    close();
    // The video was answered when it ended, and closing the market afterwards adds no second
    // answer.
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(EnergyMarket, ClosesWithATapBesideItAlsoWhenItIsNarrow)
{
    enterWith(100);
    // A single row makes the pop-up narrow, so the point tapped below lies outside it.
    open(EnergyMarketRoute::OfferIds({"coins2energy_1"}));
    tap(Vector2{520, 500});
    wait(1.5);
    EXPECT_FALSE(only<EnergyPurchasesPopUp>());
}

TEST_F(EnergyMarket, TheSecondWorldHasItsOwnOffersAndNoLottery)
{
    enterWith(100);
    const Ref<GameScene> from = scene();
    MergeWorldsManager::Instance().secondWorldLoad();
    ASSERT_TRUE(waitUntil([&] { return !from; }) && waitForScene());
    wait(1);
    open();
    EXPECT_THAT(rows(), ElementsAre("coins2energy_1_second", "coins2energy_75_second", "coins2energy_ad_second"));
    screenshot("second world");
    const int before = energy();
    tap(buttonOf("coins2energy_1_second"));
    wait(3);
    // The rate is the same here: 100 / 4 = 25.
    EXPECT_EQ(energy(), before + 25);
}

TEST_F(EnergyMarket, OpensByItselfWhenEnergyRunsShort)
{
    enterWith(400);
    energyController().onNotEnoughEnergy().subscribe(scene()->context, answer);
    const auto runShort = [&] {
        // 500 is more than the player ever has here, first 5 and later 85, so both uses fail. Two
        // failures in a row must still lead to one market and one answer.
        energyController().useEnergy(500, nullptr);
        energyController().useEnergy(500, nullptr);
        wait(2);
        // ASSERT leaves only this lambda, so the test itself goes on after a failure here.
        ASSERT_TRUE(only<EnergyPurchasesPopUp>());
    };
    runShort();
    close();
    EXPECT_FALSE(only<EnergyPurchasesPopUp>());

    runShort();
    tap(buttonOf("coins2energy_75"));
    wait(3);
    close();
    EXPECT_THAT(answers, ElementsAre(false, true));

    runShort();
    only<EnergyPurchasesPopUp>()->object()->destroy();
    wait(1);
    // The market can open again after its pop-up was destroyed. It is still open when the answers
    // are compared, so it adds none.
    runShort();
    EXPECT_THAT(answers, ElementsAre(false, true, false)) << "A market that is lost answers too";
}

TEST_F(EnergyMarket, LeadsToTheLotteryAndBack)
{
    enterWith(0);
    open();
    EXPECT_TRUE(shows("0/5") && shows("29:"));
    enterLottery();
    screenshot("lottery");
    // Leaving the lottery without opening a gift returns to the market, whose route is still
    // undecided.
    close();
    EXPECT_THAT(answers, IsEmpty()) << "The market is back";

    enterLottery();
    tap("Cell2/Gift");
    // Only the first gift may count, so this tap must not give a second claim. Closing right after
    // it must not lose the prize either.
    tap("Cell3/Gift");
    tap("EnergyLotteryPopUp/Holder/CloseButton");
    wait(0.3);
    screenshot("unwrapped");
    wait(4);
    const auto claims = EnergyLotteryManager::Instance().getCollectedData("main");
    ASSERT_EQ(claims.size(), 1u);
    EXPECT_EQ(claims[0].id, 2);
    EXPECT_EQ(energy(), 5 + claims[0].rewardAmount);
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_TRUE(shows("1/5") && shows("03:59:"));
    EXPECT_FALSE(find("Energy/Button/AnimatedIcon/Sign/Picture"));
    screenshot("reloading");

    later(4 * 3600);
    wait(2);
    enterLottery();
    EXPECT_EQ(textOf("Cell2/Won"), std::to_string(claims[0].rewardAmount));
    std::set<int> amounts;
    // The draw is random, so many are needed to see each amount that is left. The amount already
    // won must not come up again.
    for (int draw = 0; draw < 300; ++draw) amounts.insert(only<EnergyLotteryPopUp>()->getRandomReward());
    EXPECT_EQ(amounts.size(), 9u);
    EXPECT_FALSE(amounts.contains(claims[0].rewardAmount));
}

TEST_F(EnergyMarket, AfterFiveClaimsTheTicketWaitsForMidnight)
{
    enterWith(0);
    // Uses up the day's five claims at half past seven with prizes of 10 to 50.
    for (int cell = 0; cell < 5; ++cell) EnergyLotteryManager::Instance().collectReward("main", cell, 10 + 10 * cell);
    later(5 * 3600);
    open();
    // It is now half past twelve. The four hours after the last claim are over, so what the ticket
    // waits for is midnight, eleven and a half hours away.
    EXPECT_TRUE(shows("5/5") && shows("11:29:"));
    EXPECT_FALSE(buttonOf("energyLottery")->active());

    later(11.5 * 3600);
    wait(3);
    EXPECT_TRUE(shows("0/5"));
    EXPECT_TRUE(buttonOf("energyLottery")->active());
}

TEST_F(EnergyMarket, ATutorialsOfferIsFree)
{
    enterWith(0, 0);
    startTutorial();
    open({{"coins2energy_75"}});
    EXPECT_THAT(rows(), ElementsAre("coins2energy_75"));
    screenshot("tutorial");
    // The player has no coins, yet the row that otherwise costs 320 gives its 80 energy: 5 + 80 =
    // 85.
    tap(buttonOf("coins2energy_75"));
    wait(3);
    EXPECT_EQ(energy(), 85);
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(EnergyMarket, ATutorialsLotteryPaysAHundredAndAlwaysAnswers)
{
    enterWith(0, 1);
    startTutorial();
    open({{"energyLottery"}});
    EXPECT_THAT(rows(), ElementsAre("energyLottery"));
    enterLottery();
    // Outside the tutorial this would lead back to the market. Here it ends the route, and the
    // answer is false.
    close();
    EXPECT_THAT(answers, ElementsAre(false));

    open({{"energyLottery"}});
    enterLottery();
    tap("Cell0/Gift");
    wait(4);
    // The tutorial's gift pays a fixed 100 on top of the 5.
    EXPECT_EQ(energy(), 105);
    EXPECT_THAT(answers, ElementsAre(false, true));
    EXPECT_FALSE(only<EnergyPurchasesPopUp>());
}

}
}
