/*
 * Takes heroes through their orders: ingredients are stocked, the order runs, its rewards are paid
 * out and the hero rests until a new recipe is ready. The tests call the orders logic directly and
 * move the clock with later(). Since time passing changes no state by itself here,
 * recalculateOrdersItem() has to follow for an order to finish or a rest to end. The later tests
 * check which reminder is planned while orders of several heroes overlap.
 */
#include "backend/player/merge_api.h"
#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/merge_table.h"
#include "board/rules/table_event_manager.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/records/currencies.h"
#include "economy/records/orders_recipe.h"
#include "engine/device/notifications.h"
#include "kit/board_test.h"
#include "services/pushes/push_notifications_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;
using testing::SizeIs;

// The mayor stands in the first cell.
class HeroOrders : public BoardTest {
public:
    // Rows of the list of recipes.
    static constexpr int of44Seconds = 1; // It pays two banknotes and a house.
    // The rows aren't sorted by length: the shorter of these two orders has the higher number.
    static constexpr int of5Minutes = 5, of15Minutes = 4;

    HeroOrders()
    {
        legend['H'] = {"mayor-hero:1"};
        legend['$'] = {"banknotes-item:0"};
        legend['R'] = {"population-buildings:0"};
    }

    static MergeOrdersLogic& orders() { return *runner().mergeOrdersLogic; }
    static Own<MergeCell> heroCell() { return runner().table->getCell(Cell().point()); }
    // The content is looked up at each call, so the result also fits after a restart has built a
    // new board.
    static Own<MergeCellContent> hero() { return contentAt({0, 0}); }
    // The field holds the moment at which the order or the rest ends, so the difference is the
    // remaining time in milliseconds.
    static int64_t timeLeft() { return hero()->lastItemRespawn.timeSince(BackendTime::Now()); }

    // The ingredients are those of the recipe that is current at the call; the row is set only
    // afterwards. The default needs its class name because the parameter hides the function of the
    // same name.
    static void stockUpFor(int recipeId, const Own<MergeCellContent>& hero = HeroOrders::hero())
    {
        IOrdersController& controller = *orders().controller;
        const auto recipe = controller.getCurrentRecipe(hero);
        for (const MergeItemQuantity& ingredient : recipe->ingredients)
            controller.addIngredient(ingredient.amount, ingredient.item(), RefererCategory::CollectConsumables,
                runner().tableController->eventInfo());
        controller.getOrderObject(hero)->recipeId = recipeId;
    }
    static void startAnOrder(int recipeId, Cell place = {})
    {
        stockUpFor(recipeId, contentAt(place));
        ASSERT_TRUE(orders().startOrderFulfillment(contentAt(place)));
    }
    // The order is brought to its payout without any time passing, and the rewards are still to be
    // collected by a tap.
    static void completeAnOrder()
    {
        startAnOrder(of44Seconds);
        orders().prepareOrderItemToIssuanceResources(hero());
    }
};

TEST_F(HeroOrders, AnOrderTakesItsIngredientsRunsPaysOutAndRests)
{
    play({"H"});
    std::vector<int> finishedOrders;
    TableEventManager::Instance().tableEvent.subscribe(runner().gameRunnerContext, [&](const TableEvent& event) {
        if (event.eventType == TableEventType::OrdersFinish) finishedOrders.push_back(event.eventValue);
    });
    // Without ingredients the start is refused and must leave no half-begun order behind.
    EXPECT_FALSE(orders().startOrderFulfillment(hero()));
    EXPECT_TRUE(MergeOrdersLogic::orderIsEmpty(hero()));

    stockUpFor(of44Seconds);
    EXPECT_TRUE(orders().startOrderFulfillment(hero()));
    // The start has used up the stock, so the same recipe can't be made again.
    EXPECT_FALSE(orders().controller->canMakeRecipe(hero(), nullptr));
    EXPECT_EQ(timeLeft(), 44'000);
    EXPECT_EQ(takeMoves(), "HeroStartOrder");

    // Half a second is missing at the first look. The next half second makes exactly 44, and the
    // end itself already counts as finished.
    later(43.5);
    EXPECT_FALSE(orders().recalculateOrdersItem(heroCell()));
    later(0.5);
    EXPECT_TRUE(orders().recalculateOrdersItem(heroCell()));
    EXPECT_TRUE(MergeOrdersLogic::orderCompleted(hero()));
    EXPECT_EQ(takeMoves(), "HeroFinishOrder");

    // The board has room for all rewards, so one tap pays them out and the rest begins. The event
    // carries the length of the order in milliseconds.
    EXPECT_TRUE(orders().onOrdersItemClick(heroCell()));
    EXPECT_THAT(takeMoves(), EndsWith("HeroProduceRewards"));
    EXPECT_THAT(finishedOrders, ElementsAre(44'000));
    EXPECT_TRUE(MergeOrdersLogic::orderIsRecharging(runner().tableController->getItemFromTable(SpecialItemType::Hero)));

    // A first rest lasts 5 seconds. After it the order is empty, but a recipe is already waiting.
    later(5);
    EXPECT_TRUE(orders().recalculateOrdersItem(heroCell()));
    EXPECT_TRUE(MergeOrdersLogic::orderIsEmpty(hero()));
    EXPECT_TRUE(orders().controller->getCurrentRecipe(hero()));
    // The whole round must leave one record for the hero, not one for each state.
    EXPECT_THAT(MergeApi::Instance().currentPlayer()->ordersInfos.front()->heroes, SizeIs(1));
}

TEST_F(HeroOrders, RewardsComeFromTheLastToTheFirstAndWaitForRoom)
{
    // One cell is free for three rewards. The house is last in the list and takes it, while the
    // two banknotes wait.
    play({"H.xxx", "xxxxx", "xxxxx", "xxxxx", "xxxxx"});
    completeAnOrder();
    EXPECT_TRUE(orders().onOrdersItemClick(heroCell()));
    EXPECT_EQ(board().front(), "HRxxx");

    // The order must still count as completed after the restart, or the waiting banknotes would be
    // lost.
    restart();
    playOn();
    EXPECT_TRUE(MergeOrdersLogic::orderCompleted(hero()));
    for (const int column : {2, 3, 4})
        runner().mergeMechanics->destroyItem(runner().table->getCell(Cell(column, 0).point()));
    EXPECT_TRUE(orders().onOrdersItemClick(heroCell()));
    EXPECT_EQ(std::ranges::count(board().front(), '$'), 2);
    EXPECT_TRUE(MergeOrdersLogic::orderIsRecharging(hero()));
}

TEST_F(HeroOrders, TheFirstFiveRestsAreShort)
{
    play({"H"});
    // The hero's view begins the rest as soon as it sees the last reward go.
    runner().mergeMechanics->lastMove.subscribe(runner().gameRunnerContext, [](const MergeMoveResult& move) {
        if (move.moveType == MoveType::HeroProduceRewards) orders().updateTimeConstraintForOrdersItem(hero());
    });
    std::vector<int64_t> rests;
    // The sixth round is the first with a long rest. Each round waits 60 seconds, which ends
    // either kind of rest before the next order starts.
    for (int order = 0; order < 6; ++order) {
        completeAnOrder();
        orders().onOrdersItemClick(heroCell());
        rests.push_back(timeLeft());
        later(60);
        orders().recalculateOrdersItem(heroCell());
    }
    EXPECT_THAT(rests, ElementsAre(5000, 5000, 5000, 5000, 5000, 60'000));
}

TEST_F(HeroOrders, AnOrderOfFiveMinutesPlansANotificationEvenWhenATutorialShortensIt)
{
    play({"H"});
    // An order of 44 seconds is too short for a notification.
    completeAnOrder();
    EXPECT_FALSE(PushNotificationsManager::isScheduled("orderFinished"));

    // The tutorial cuts the running time to one second, yet the length in the recipe decides about
    // the notification.
    orders().tutorialTime = 1000;
    stockUpFor(of5Minutes);
    EXPECT_TRUE(orders().startOrderFulfillment(hero()));
    EXPECT_EQ(timeLeft(), 1000);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("orderFinished"));
}

TEST_F(HeroOrders, ARunningOrderCanPlanItsNotificationAgain)
{
    play({"H"});
    completeAnOrder();
    orders().checkHeroesForPush();
    EXPECT_FALSE(PushNotificationsManager::isScheduled("orderFinished"));

    stockUpFor(of5Minutes);
    ASSERT_TRUE(orders().startOrderFulfillment(hero()));
    // The start has planned the notification itself. Only after this cancellation does its return
    // prove that checkHeroesForPush() plans it.
    PushNotificationsManager::cancelNotification("orderFinished");
    orders().checkHeroesForPush();
    EXPECT_TRUE(PushNotificationsManager::isScheduled("orderFinished"));
}

// When the island's one reminder will come, in seconds from now. 0 stands for none.
int64_t reminderIn()
{
    // The first notification of the group is taken. Adding 500 rounds to the nearest second, so
    // 599'700 ms count as 600 s.
    for (const auto& [id, notification] : Notifications::current().scheduled)
        if (notification.group == "orderFinished")
            return (Clock::toUtc(notification.time) - Clock::utcMilliseconds() + 500) / 1000;
    return 0;
}

TEST_F(HeroOrders, APayoutLeavesOnlyTheReminderOfAHeroWhoIsStillAtWork)
{
    constexpr Cell mayor{0, 0}, doctor{1, 0};
    // The reminder comes five minutes after the end of an order, so the first one is due in 300 +
    // 300 = 600 seconds.
    constexpr int64_t minute = 60, delay = 5 * minute;
    legend['D'] = {"doctor-hero:3"};
    play({"HD"});
    const auto collect = [](Cell place) {
        const auto cell = runner().table->getCell(place.point());
        orders().prepareOrderItemToIssuanceResources(contentAt(place));
        ASSERT_TRUE(orders().onOrdersItemClick(cell));
        ASSERT_TRUE(MergeOrdersLogic::orderIsRecharging(contentAt(place)));
    };
    startAnOrder(of5Minutes, mayor);
    startAnOrder(of15Minutes, doctor);
    EXPECT_EQ(reminderIn(), 5 * minute + delay);
    later(5 * minute);
    collect(mayor);
    // Five of the doctor's fifteen minutes are over. With the mayor paid, the reminder moves to
    // the doctor's end: 600 + 300 = 900 seconds.
    EXPECT_EQ(reminderIn(), 10 * minute + delay);

    // Three minutes of the doctor's order are left. The mayor's short order comes and goes in
    // between and must not take the doctor's reminder, due in 180 + 300 = 480 seconds, with it.
    later(7 * minute);
    startAnOrder(of44Seconds, mayor);
    collect(mayor);
    EXPECT_EQ(reminderIn(), 3 * minute + delay) << "The order was long enough, though little of it is left";
    collect(doctor);
    EXPECT_EQ(reminderIn(), 0);
}

TEST_F(HeroOrders, OnlyHeroesTakeTheTapAndNeedCrops)
{
    play({"Ha"});
    // An idle hero still takes the tap, although it makes no move. An ordinary item leaves the tap
    // to others.
    EXPECT_TRUE(orders().onOrdersItemClick(heroCell()));
    EXPECT_FALSE(orders().onOrdersItemClick(runner().table->getCell(Cell(1, 0).point())));
    EXPECT_THAT(takeMoves(), IsEmpty());

    // The ingredient is made known to the player first. The recipe then asks for crops until the
    // stock covers it.
    runner().mergeMechanics->addDiscoveriesKnownItem(
        orders().controller->getCurrentRecipe(hero())->ingredients[0].item());
    EXPECT_TRUE(orders().isHeroesRecipeRequireCrops());
    stockUpFor(of44Seconds);
    EXPECT_FALSE(orders().isHeroesRecipeRequireCrops());
}

}
}
