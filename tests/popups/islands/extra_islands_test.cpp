/*
 * Sells the fog-covered extra islands of the board for crystals or for money. The tests open an
 * island's offer through the clouds logic or by tapping its fog, use its buttons and then check
 * the crystals, the cleared zone and the actions reported to statistics. The reports matter
 * because they tell a failed, a cancelled and a finished purchase apart.
 */
#include "kit/board_test.h"

#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "popups/islands/extra_islands_route.h"
#include "services/analytics/statistics2.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;

// Stands in for a statistics service and keeps just the action of each island event, in the order
// reported.
struct IslandReports final : IStatisticsProvider {
    std::vector<std::string> actions;
    void logEvent(const std::string& name, Parameters parameters) override
    {
        if (name == "ExtraIsland Action")
            actions.push_back(std::get<std::string>(*parameters->getValues().get("action")));
    }
};

struct ExtraIslands : BoardTest {
    static constexpr auto frozen = "Fog-BetonIsland", diamond = "Fog-PavingIsland";
    const Own<IslandReports> reports = make<IslandReports>();

    void playWith(int crystals)
    {
        play({}, [=](ApiPlayer& player) { player.coreData->crystals = crystals; });
        // Registered only after the game has started, so a test sees the reports from here on.
        Statistics2::addProvider(reports);
    }
    void offer(const std::string& island)
    {
        // Takes the same way as a tap on the fog but needs no cell. The island must exist, because
        // its info is dereferenced.
        runner().cloudsLogic->tryUnlockCloud(*runner().cloudsLogic->getCloudInfo(island));
        wait(2);
    }
    static bool isOpen(const std::string& island) { return runner().cloudsLogic->isZoneCleared(island); }
    static int crystals() { return player().coreData->crystals; }
};

TEST_F(ExtraIslands, EachHasItsNameItsPictureAndItsPrice)
{
    playWith(0);
    // Prices with a dollar sign are paid with money, the plain numbers with crystals.
    const struct {
        const char *id, *name, *price;
    } islands[] = {
        {frozen, "Frozen Island", "750"},
        {diamond, "Diamond Island", "$14.99"},
        {"Fog-AsphaltIsland", "Ruby Island", "$7.99"},
        {"Fog-ForgottenIsland", "Forgotten Island", "$4.99"},
        {"Fog-ElDoradoIsland", "El Dorado Island", "$19.99"},
        {"Fog-CenteredIsland", "Central Island", "1 500"},
        {"Fog-WildBeachIsland", "Wild Beach Island", "$11.99"},
        {"Fog-SapphireIsland", "Sapphire Island", "$14.99"},
    };
    for (const auto& island : islands) {
        offer(island.id);
        EXPECT_EQ(textOf("Title"), island.name);
        EXPECT_EQ(textOf("BuyButton"), island.price);
        screenshot(island.name);
        tap("CloseButton");
        wait(1);
    }
}

TEST_F(ExtraIslands, ATapOnTheFogSellsOneForCrystals)
{
    playWith(1600);
    tapCell(Cell::at({-34, -26}));
    wait(2);
    // 1600 crystals would pay for two purchases of 750, so a second tap that counted would leave
    // 100 instead of 850.
    doubleTap("BuyButton");
    wait(3);
    EXPECT_EQ(crystals(), 850);
    EXPECT_TRUE(isOpen(frozen));
    EXPECT_THAT(reports->actions, testing::Contains("BuyOutFinishedCrystals"));
    EXPECT_FALSE(only<ExtraIslandsPopUp>());

    restart();
    playOn();
    EXPECT_TRUE(isOpen(frozen));
}

TEST_F(ExtraIslands, WithTooFewCrystalsTheOfferStays)
{
    // One crystal short of the price of 750.
    playWith(749);
    offer(frozen);
    tap("BuyButton");
    wait(2);
    // The failed purchase has brought up the crystals market. Once it is hidden, the island's
    // offer must still be there to be closed, which is then reported as a cancellation.
    only<CrystalsMarketPopUp>()->hideInitiated();
    wait(1.5);
    tap("CloseButton");
    wait(1.5);
    EXPECT_EQ(crystals(), 749);
    EXPECT_FALSE(isOpen(frozen));
    EXPECT_THAT(reports->actions, ElementsAre("BuyOutFailed", "BuyOutCanceled"));
    // A refused purchase must release the lock, or other routes would stay blocked.
    EXPECT_FALSE(scene()->lockerRoutes->isRouteBlocked.value());
}

TEST_F(ExtraIslands, OneIsSoldForMoneyAlsoWhileItsTutorialHoldsTheQueue)
{
    playWith(0);
    // The running tutorial holds the queue of routes, and the offer and its purchase must get
    // through regardless.
    TutorialManager::Instance().TutorialExtraIsland->markAsStarted(0);
    offer(diamond);
    tap("BuyButton");
    wait(5);
    EXPECT_TRUE(isOpen(diamond));
    EXPECT_FALSE(only<ExtraIslandsPopUp>());
    EXPECT_FALSE(find(std::string("CloudInfo_") + diamond));
    EXPECT_THAT(reports->actions, ElementsAre("BuyOutFinished"));
}

}
}
