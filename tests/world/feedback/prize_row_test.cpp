/*
 * Fills a row of prize icons from a list of benefits and follows the prizes as they fly from a
 * pop-up to the counters of the world. The fixture starts a board with 100 coins and puts the row
 * into a framed panel; tests then call show, start the flight as a task and look at the scene
 * while it runs. A counter is lifted into the top panel for the time of its flight, and its parent
 * tells whether that has happened. Tests either finish the task or check that it is done.
 */
#include "board/game/merge_game_runner.h"
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/currency_prize_viewer.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "economy/rewards/scene_prize_destination_extension.h"
#include "kit/board_test.h"
#include "shell/layouts/place.h"
#include "shell/widgets/consumable_auto_update.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/i_consumable_prize_destination.h"
#include "world/hud/top_panel.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using Benefit = TransactionBenefit;

class PrizeRow : public BoardTest {
public:
    void SetUp() override
    {
        play({"."}, R"({"coreData": {"coins": 100}})");
        const auto panel = SceneObject::create("Reward", scene()->object())->addComponent<Panel>();
        panel->depth = GameScene::NextDepth();
        const auto frame = Place(panel->object(), {}).middle(1000, 340).picture(StockArt::frame());
        row = CurrencyPrizesViewer::addTo(Place::within(frame).inset(50));
    }

    void show(const std::vector<Benefit>& parts)
    {
        // The benefits are merged before the row gets them, and the icons need not keep the order
        // of the arguments: coins passed before crystals show up after them.
        row->init(BonusGiftExtensions::mergeBenefits(parts), *runner().worldIconStorage);
    }
    std::vector<std::string> icons() const
    {
        std::vector<std::string> all;
        // Joins the name of the icon's object and its label, as in "prize_Coins 1 500", so that
        // one comparison covers kind, amount and order.
        for (const auto& [currency, icon] : row->viewers())
            all.push_back(icon->object()->name() + " " + icon->label->text());
        return all;
    }
    Task<> fly() const { return row->showFlyAnimation(PrizeAnimationStyle::Apply, DestinationPositions::Default, 200); }
    static Ref<MergeWorldSceneBase> world() { return as<MergeWorldSceneBase>(scene()); }
    static Ref<ConsumableAutoUpdate> coins() { return as<ConsumableAutoUpdate>(world()->coins()->autoUpdate()); }
    // Tells the counter's state by its place in the scene tree, since lifting moves its object
    // under the top panel's target.
    static bool areCoinsLifted() { return coins()->object()->isInside(*world()->topPanel->targetPanel->object()); }

    Ref<CurrencyPrizesViewer> row;
};

TEST_F(PrizeRow, ShowsCurrenciesDurationsAndItemsOfBothWorlds)
{
    // The worker's time is in milliseconds, so 3,600,000 gives "1h". Items of the two worlds get
    // different icon names.
    show({Benefit::coinsBenefit(1500), Benefit::crystalsBenefit(10), Benefit::energyBenefit(5, "main"),
        Benefit::workersBenefit(3'600'000, "main"), Benefit::mergeItemBenefit("wood-chest", 1, 2, "main"),
        Benefit::mergeItemBenefit("banana-chest", 0, 1, "second")});
    EXPECT_THAT(icons(),
        ElementsAre("prize_Crystals 10", "prize_Coins 1 500", "prize_Energy 5", "prize_TemporaryWorker 1h",
            "prize_Item x2", "prize_TravelItem x1"));
    // Index 3 is the worker. The number of pieces that fly is separate from the label, which reads
    // "1h" here.
    EXPECT_EQ(row->viewers()[3].viewer->getFlyAmount(), 12);
    screenshot("six");
    finish(fly());

    show({Benefit::coinsBenefit(5)}); // The old icons are gone, also without clear().
    EXPECT_THAT(icons(), ElementsAre("prize_Coins 5"));
}

TEST_F(PrizeRow, FliesIconByIconAndLiftsEachCounterMeanwhile)
{
    // Nothing has been shown yet, so the row is empty. Its task must be done on return, without a
    // frame passing.
    EXPECT_TRUE(fly().done());
    show({Benefit::crystalsBenefit(40), Benefit::coinsBenefit(300),
        Benefit::mergeItemBenefit("wood-chest", 1, 3, "main")});
    const auto parcels = world()->objectDelivery()->destination();

    const auto flight = fly();
    // The icons start one after another. At 0.18 seconds crystals are in the air and the coin
    // counter is still at home; at 0.48 seconds the notes fly and it is lifted.
    wait(0.18);
    EXPECT_EQ(findAll("FlyingPrizeCrystals").size(), 2u);
    EXPECT_FALSE(areCoinsLifted());
    wait(0.3);
    EXPECT_EQ(findAll("FlyingPrizeBanknotes").size(), 3u);
    EXPECT_TRUE(areCoinsLifted());
    EXPECT_EQ(parcels->childCount(), 3u);
    EXPECT_TRUE(parcels->isInside(*world()->topPanel->object())); // or the items would fly behind the pop-up
    screenshot("flying");

    finish(flight);
    EXPECT_FALSE(areCoinsLifted());
    // The 100 coins from the start and the prize of 300 make 400.
    EXPECT_EQ(coins()->displayedCount, 400);
}

TEST_F(PrizeRow, KeepsASharedWidgetLiftedUntilTheLastItemHasLanded)
{
    // Both prizes fly to the same widget, one item of the first kind and eight of the second. The
    // landing of the single one must not send the widget home under the others.
    show(
        {Benefit::mergeItemBenefit("wood-chest", 0, 1, "main"), Benefit::mergeItemBenefit("wood-chest", 1, 8, "main")});
    const auto parcels = world()->objectDelivery()->destination();
    const auto isLifted = [&] { return parcels->isInside(*world()->topPanel->object()); };

    const auto flight = fly();
    // Stops at the first moment the widget is down, when the flight must already be over. Had it
    // not been lifted at all, the wait would end at once, with the flight still running.
    ASSERT_TRUE(waitUntil([&] { return !isLifted(); }));
    EXPECT_TRUE(flight.done());
}

TEST_F(PrizeRow, EndsItsFlightWhenItsPopUpIsDestroyed)
{
    show({Benefit::crystalsBenefit(40), Benefit::coinsBenefit(300), Benefit::energyBenefit(5, "main")});
    const auto flight = fly();
    wait(0.3);
    // Destroys the panel that holds the row in mid-flight. The task must still come to an end, and
    // a lifted counter must go home although the row is gone.
    find("Reward")->destroy();
    finish(flight);
    EXPECT_FALSE(areCoinsLifted());
}

TEST_F(PrizeRow, FliesWhatWasCreditedWhileTheCountersWereBlocked)
{
    // The order matters: with the counters blocked first, the credit of 300 leaves the display at
    // 100 until the flight has ended and they are unblocked.
    ScenePrizeDestinationExtension::blockAutoUpdate(*world());
    CoinsManager::Instance().cheatAddCoins(300);
    step();
    const auto flight = row->showFlyAnimationAndHide(
        Benefit::coinsBenefit(300), *runner().worldIconStorage, DestinationPositions::Default);
    // The row hides at once, while its flight goes on.
    EXPECT_FALSE(row->object()->active());
    EXPECT_EQ(coins()->displayedCount, 100);
    finish(flight);
    ScenePrizeDestinationExtension::unblockAutoUpdate(*world());
    wait(1.5);
    // The total is 400 and not 700, so the flight adds nothing to what was credited before it.
    EXPECT_EQ(coins()->displayedCount, 400);
}

}
}
