/*
 * Takes nine kinds of prizes through kills of the game and checks that each is paid exactly once.
 * A Prize holds three steps as pointers to methods of ShownPrizes: earn enters a prepared world,
 * show opens the screen and take sends the prize off. The test runs earn once, repeats show and
 * take between kills, and compares the holdings before and after as text. A new prize needs its
 * steps in ShownPrizes and a row in the table.
 */
#include "board/controllers/i_experience_controller.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "economy/lottery/energy_lottery_pop_up_route.h"
#include "events/battle_pass/screens/main_battle_pass_pop_up.h"
#include "events/battle_pass/screens/singular_bp_item.h"
#include "events/battle_pass/screens/singular_bp_stage.h"
#include "features/delivery/object_delivery_controller.h"
#include "features/orders/orders_test.h"
#include "popups/discoveries/discoveries_route.h"
#include "popups/market/market_pop_up.h"
#include "popups/market/market_route.h"
#include "popups/workers/workers_pop_up_route.h"
#include "shell/widgets/gg_button.h"
#include "shop/daily_objectives/daily_objectives_pop_up.h"
#include "shop/daily_objectives/daily_objectives_task_list.h"
#include "shop/daily_objectives/daily_objectives_task_piece.h"
#include "shop/piggy_bank/piggy_event_goal.h"
#include "shop/piggy_bank/piggy_event_pop_up.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {
namespace {

// Declared ahead because Prize points to its methods, while the struct itself needs the complete
// Prize as its test parameter.
struct ShownPrizes;

// A prize that shows itself first, and flies to its counter when it is taken.
struct Prize {
    using Step = void (ShownPrizes::*)();

    // Becomes part of the test's name, so it must be unique and made of letters, digits or
    // underscores.
    const char* name;
    Step earn; // Enters the world.
    Step show; // Puts the prize on the screen.
    Step take; // Sends it to its counter.
    // The exact text that gainSince returns, with kinds in its order and no singular: "1 items".
    const char* gain;
};

struct ShownPrizes : OrdersTest, testing::WithParamInterface<Prize> {
    // In milliseconds, like the hours added to it or taken from it below.
    static constexpr int64_t anHourAgo = 1'715'770'800'000;
    static constexpr int objective = 15; // The row of the objective that is done.

    struct Holdings {
        // The items count starts from minus the free cells and is usually no real count; only the
        // difference between two holdings means something.
        int coins = 0, crystals = 0, energy = 0, workers = 0, items = 0;
        bool operator==(const Holdings&) const = default;
    };
    static Holdings holdings()
    {
        // The values must follow the order of the fields. Using the negative number of free cells
        // makes an item that moves from a parcel to the board neutral: the parcel loses one, and
        // one cell fewer is free.
        Holdings held{player().coreData->coins, player().coreData->crystals, energy(),
            runner().getController<IWorkersController>()->maxWorkers().value(), -freeCells()};
        const auto& delivery = runner().tableController->objectDeliveryController()->objectsDelivery();
        // Items in a parcel may be in either list, so both are counted.
        for (const auto& parcel : delivery->objectDeliveryInfo)
            held.items += static_cast<int>(parcel->deliveryItems.size() + parcel->waitingItems.size());
        return held;
    }
    // Kinds that didn't change are left out, so no change at all gives an empty text, and a loss
    // would appear with a minus sign.
    static std::string gainSince(const Holdings& before)
    {
        const Holdings now = holdings();
        std::vector<std::string> gains;
        const auto add = [&](const char* name, int amount) {
            if (amount != 0) gains.push_back(fmt::format("{} {}", amount, name));
        };
        add("coins", now.coins - before.coins);
        add("crystals", now.crystals - before.crystals);
        add("energy", now.energy - before.energy);
        add("workers", now.workers - before.workers);
        add("items", now.items - before.items);
        return fmt::format("{}", fmt::join(gains, ", "));
    }

    // The level is set before play starts the world. The description lets a step change the
    // player's data that the world is started from.
    void enterAt(int playerLevel, const PlayerDescription& description = {})
    {
        level = playerLevel;
        play({"M.c.."}, description);
        wait(1);
    }
    void enter() { enterAt(30); }
    void tapAndWait(const Spot& spot)
    {
        tap(spot);
        wait(1.5);
    }

    // ---- A new level ----

    void enterAsNewcomer() { enterAt(1); }
    void reachALevel()
    {
        // At level 1 these 10 points are enough for the next level, which is why this prize enters
        // as a newcomer.
        runner().getController<IExperienceController>()->addExperience(
            10, RefererCategory::UnlockCloud, GameEconomyAnalyticsType::Standalone, nullptr);
        wait(2);
    }
    void tapAnywhere() { tap(Vector2{960, 500}); }

    // ---- A find in the book ----

    void openBook()
    {
        DiscoveriesRoute::startRoute({}, DiscoveriesTabs::Crops, &runner(), {}, {});
        wait(1.5);
    }
    void takeFind() { tap("wheat-crops:2/Reward"); }

    // ---- A daily objective ----

    void completeObjective()
    {
        enterAt(30, [](ApiPlayer& player) {
            auto& day = *player.mergeData->dailyObjectivesStorage.emplace_back(make<DailyObjectivesStorage>());
            day.tableId = "main";
            // Thirteen hours after anHourAgo, which is twelve hours ahead for a clock that stands
            // one hour past it.
            day.timeToRefresh = BackendTime::createFromBackendTime(anHourAgo + 13 * 3'600'000);
            // Three objectives are recorded, but just one is completed, with its full number of
            // actions. The other two stay at zero, so there is a single prize to claim.
            for (const int row : {0, 13, objective}) {
                const auto& record = day.dailyObjectivesTasks.emplace_back(make<DailyObjectivesTaskInfo>());
                record->taskId = "daily-objectives-task:" + std::to_string(row);
                const DailyObjectivesTask& task = DailyObjectivesTaskList::tasks().at(row);
                record->actionType = task.actionType;
                record->isTaskCompleted = row == objective;
                record->actionCompleted = row == objective ? task.requireAction : 0;
            }
        });
    }
    void openObjectives() { tapAndWait("DailyObjectives/Button"); }
    void claimObjective()
    {
        // Finds the piece by the same row that completeObjective filled in; the two must stay in
        // step.
        const auto& task = DailyObjectivesTaskList::tasks().at(objective);
        tap(only<DailyObjectivesPopUp>()->findTaskPiece(task)->buttonClaim->object());
    }

    // ---- A goal of the piggy bank ----

    void fillPiggyBank()
    {
        // Set before the world is entered, since the lambda below writes to the piggy event
        // without checking that it exists.
        withPiggyBank = true;
        enterAt(30, [](ApiPlayer& player) {
            player.ongoingEvents->piggyEvent->piggyStart = BackendTime::createFromBackendTime(anHourAgo);
            player.ongoingEvents->piggyEvent->piggyCoins = 150;
        });
    }
    void waitForPiggyBank() { wait(1.5); }
    void takeGoal() { tap(only<PiggyEventPopUp>()->prizesPositions[0]->button->object()); }

    // ---- A stage of the battle pass ----

    void reachStage()
    {
        enterAt(30, [](ApiPlayer& player) {
            // Stores a new pass in the event and keeps a reference to that same object, so the
            // lines below fill in the pass that the event holds.
            auto& pass = *(player.ongoingEvents->battlePassEvent->activeBattlePass = make<BattlePassStatus>());
            pass.eventId = "battle-pass-merge";
            pass.isActive = true;
            pass.startTime = BackendTime::createFromBackendTime(anHourAgo - 3'600'000);
            pass.currentProgress = 50;
            pass.lastAdditionalReward = 0;
        });
    }
    void waitForPass() { wait(2.5); }
    void takeStage()
    {
        tap(only<MainBattlePassPopUp>()->instantiatedStages.at(0)->freeBPRewardItem->collectButton->object());
    }

    // ---- The energy lottery, which has a single amount left ----

    void enterLottery()
    {
        enter();
        runner().getController<IEnergyController>()->useEnergy(50, nullptr);
        // Collects the amounts 10 to 90 in nine rounds, leaving 100 as the one still to win. This
        // happens while earning, before the holdings are noted, so it isn't part of the gain.
        for (int won = 1; won < 10; ++won) EnergyLotteryManager::Instance().collectReward("main", won, 10 * won);
    }
    void openLottery()
    {
        EnergyLotteryPopUpRoute::startRoute(&runner(), scene(), [](bool) { });
        wait(1.5);
    }
    // With one amount left, the choice of cell can't change the result.
    void pick() { tap("Cell0/Gift"); }

    // ---- The free worker of a lesson ----

    void openHiring()
    {
        // The lesson is marked as started before the pop-up opens, and the route names the same
        // lesson as its origin.
        TutorialManager::Instance().TutorialWorkers->markAsStarted(0);
        WorkersPopUpRoute::startRoute({RefererCategory::WorkersTutorial}, &runner(), nullptr, [](bool) { });
        wait(1.5);
    }
    void hire() { tap("HireButton"); }

    // ---- The market's free chest ----

    void openMarket()
    {
        MarketRoute::startRoute({}, ItemsTabs::Special, nullptr, {}, false);
        wait(1.5);
    }
    void takeChest()
    {
        // Walks over a copy of the offers, so a change to the pop-up's own list during the wait or
        // the tap can't upset the loop.
        for (const auto& row : std::vector(only<MarketPopUp>()->instantiatedOffers)) {
            if (row->itemID != "free_chest") continue;
            // The row may lie outside the visible part, so it is scrolled into view first. The
            // wait of 0.6 seconds outlasts the scroll of 0.2.
            only<MarketPopUp>()->animateScroll(0.2f, row->iconTransform());
            wait(0.6);
            tap(row->currentButton->object());
        }
    }

    // ---- A finished order, whose goods appear when the camera has found the hero ----

    void finishOrder()
    {
        enter();
        startOrder(first, of44Seconds);
        push("CloseButton");
        // Skips the full 44 seconds of the order, so that it is finished before the list of orders
        // is opened.
        skip(44);
        // Moves the camera elsewhere, so that it has a way to go before the goods appear.
        lookAt({4, 4});
    }
    void openOrder() { tapAndWait("Orders/Button"); }
    void collectOrder() { tap("Execute"); }
};

// Each row runs as a test of its own, with the gain counted from the moment its earn step has
// ended.
const Prize prizes[] = {
    {"Level", &ShownPrizes::enterAsNewcomer, &ShownPrizes::reachALevel, &ShownPrizes::tapAnywhere,
        "75 coins, 5 crystals, 1 energy"}, // There is room for more energy now, and some has come back.
    {"Find", &ShownPrizes::enter, &ShownPrizes::openBook, &ShownPrizes::takeFind, "3 coins"},
    {"Objective", &ShownPrizes::completeObjective, &ShownPrizes::openObjectives, &ShownPrizes::claimObjective,
        "5 coins"},
    {"PiggyBank", &ShownPrizes::fillPiggyBank, &ShownPrizes::waitForPiggyBank, &ShownPrizes::takeGoal, "1 items"},
    {"BattlePass", &ShownPrizes::reachStage, &ShownPrizes::waitForPass, &ShownPrizes::takeStage, "1 items"},
    {"Lottery", &ShownPrizes::enterLottery, &ShownPrizes::openLottery, &ShownPrizes::pick, "100 energy"},
    {"Worker", &ShownPrizes::enter, &ShownPrizes::openHiring, &ShownPrizes::hire, "1 workers"},
    {"FreeChest", &ShownPrizes::enter, &ShownPrizes::openMarket, &ShownPrizes::takeChest, "1 items"},
    {"Order", &ShownPrizes::finishOrder, &ShownPrizes::openOrder, &ShownPrizes::collectOrder, "3 items"},
};

// The first kill comes while the prize is shown, the second one during its flight. A prize that isn't the player's by
// then waits to be taken once more.
TEST_P(ShownPrizes, AreNeitherLostNorPaidTwiceByAKill)
{
    const Prize& prize = GetParam();
    (this->*prize.earn)();
    // Noted after the earn step, so whatever that step paid or used up doesn't count.
    const Holdings before = holdings();
    // The seconds between taking the prize and the kill. With 0.0 it is shown but not taken, with
    // 0.3 it is killed in flight, and with 8.0 the flight has time to finish.
    for (const double flight : {0.0, 0.3, 8.0}) {
        // Once a restarted game holds something new, the prize has been paid and can't be expected
        // on the screen again. An example is a prize credited at the tap, which survives the kill
        // at 0.3 and makes the third round unnecessary.
        if (holdings() != before) break;
        (this->*prize.show)();
        if (flight > 0) (this->*prize.take)();
        wait(flight);
        killGame();
        playOn();
        wait(1);
    }
    // The last round ends with a kill too, so this reads what a restarted game still knows. A lost
    // lottery prize would give an empty text and one paid twice "200 energy".
    EXPECT_EQ(gainSince(before), prize.gain);
}

// The first argument is left empty, so the suite gets no prefix, and the last one names each test
// after its prize instead of a number.
INSTANTIATE_TEST_SUITE_P(
    , ShownPrizes, testing::ValuesIn(prizes), [](const auto& info) { return std::string(info.param.name); });

}
}
