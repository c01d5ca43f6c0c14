/*
 * Checks the daily objectives from the draw of a day's tasks, through progress, claims and skips,
 * to the payment of a day that has ended. Most tests put a made-up day into the player's record
 * with playDay, act on the board, the managers or the pop-up, and then compare balances, parcels
 * and the objectives' level. The clock is part of the input: the stored day ends at a fixed
 * midnight, so a test starts seconds before it or comes back a day later. Restarts in between show
 * what was saved and that a reward is not paid again.
 */
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "engine/ui/table.h"
#include "kit/reported_events.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shop/daily/daily_feature_test.h"
#include "shop/daily_objectives/daily_objectives_info_pop_up.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_pop_up.h"
#include "shop/daily_objectives/daily_objectives_task_piece.h"
#include "shop/daily_objectives/progress_handlers.h"

#include <algorithm>
#include <set>

namespace quarrytide {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;
using Kind = TaskSpecialization;

// Rows of the table of tasks.
constexpr int mainTask = 0, spend7Crystals = 1, spend150Coins = 2, buyInMarket = 3, spend25Energy = 5,
              gain150Experience = 8, chopSixTimes = 11, mergeFive = 13, merge15Times = 15;

// After playDay the balances start at 200 coins and 20 crystals, and the expected sums build on
// these. Claiming spend7Crystals pays 10 crystals, and merge15Times pays 5 coins, hence the 30 and
// 205 in many tests.
class DailyObjectives : public DailyFeatureTest {
public:
    enum Stage { Open, Completed, Claimed };
    // The progress matters for an open task alone, since recordOf gives the other stages the full
    // count.
    struct Stored {
        int row;
        Stage stage = Open;
        int progress = 0;
    };

    // Level 6 is the first at which the objectives are open. A test that needs another level must
    // set it before play.
    DailyObjectives() { level = 6; }

    // Enters with a day that ends at the next midnight, 200 coins and 20 crystals.
    void playDay(std::vector<Stored> tasks, int objectivesLevel = 0, const Grid& grid = {"x"})
    {
        play(grid, [=](ApiPlayer& player) {
            player.coreData->coins = 200;
            player.coreData->crystals = 20;
            auto& day = *player.mergeData->dailyObjectivesStorage.emplace_back(make<DailyObjectivesStorage>());
            day.tableId = "main";
            day.level = objectivesLevel;
            // Midnight UTC at the start of 16 May 2024, in milliseconds. The tests that set the
            // clock to 15 May begin seconds before it.
            day.timeToRefresh = BackendTime::createFromBackendTime(1'715'817'600'000);
            for (const Stored& stored : tasks) day.dailyObjectivesTasks.push_back(recordOf(stored));
        });
    }
    static Own<DailyObjectivesTaskInfo> recordOf(const Stored& stored)
    {
        const auto record = make<DailyObjectivesTaskInfo>();
        record->taskId = "daily-objectives-task:" + std::to_string(stored.row);
        record->actionType = task(stored.row).actionType;
        // A completed or claimed task carries the count its task requires, so that the number
        // agrees with the two flags below.
        record->actionCompleted = stored.stage == Open ? stored.progress : task(stored.row).requireAction;
        record->isTaskCompleted = stored.stage != Open;
        record->isRewardClaimed = stored.stage == Claimed;
        return record;
    }

    static DailyObjectivesManager& objectives() { return DailyObjectivesManager::Instance(); }
    static const DailyObjectivesTask& task(int row) { return DailyObjectivesTaskList::tasks().at(row); }
    // The day must hold a task of this kind, because the lookup finds nothing otherwise and its
    // result is used unchecked.
    static int progress(Kind kind) { return objectives().getTaskInfoByAction(kind)->actionCompleted; }
    static int coins() { return player().coreData->coins; }
    // With inMarket the spending also counts as a purchase in the market, besides the coins
    // themselves.
    static void spendCoins(int amount, bool inMarket = false)
    {
        CoinsManager::Instance().subtractCoins({}, amount, RefererCategory::Market, nullptr, nullptr, inMarket);
    }
    static void spendCrystals(int amount, bool inMarket = false)
    {
        CrystalsManager::Instance().subtractCrystals("", amount, RefererCategory::Market, nullptr, nullptr, inMarket);
    }

    static Ref<DailyObjectivesPopUp> popUp() { return only<DailyObjectivesPopUp>(); }
    static Ref<DailyObjectivesTaskPiece> piece(int row) { return popUp()->findTaskPiece(task(row)); }
    static std::vector<int> rowsFromTheTop()
    {
        auto pieces = popUp()->taskItemTable->object()->componentsInChildren<DailyObjectivesTaskPiece>();
        // The height is negated because y grows upwards: the sort then puts the highest piece
        // first.
        std::ranges::sort(pieces, {}, [](const auto& piece) { return -piece->object()->localPosition().y; });
        std::vector<int> rows;
        for (const auto& piece : pieces) rows.push_back(piece->task().taskIndex);
        return rows;
    }
    void open()
    {
        tap("DailyObjectives/Button");
        wait(1.2);
    }
    void close(const std::string& name = "DailyObjectivesPopUp")
    {
        // Searches inside the named pop-up, because the crystals market can lie over the
        // objectives and each has a CloseButton.
        tap(find(name)->find("CloseButton"));
        wait(0.6);
    }
    void returnTomorrow()
    {
        // The day ends while the game is not running, so it is settled on entry and not by the
        // open game.
        restart();
        later(24 * 3600);
        playOn();
    }
};

TEST_F(DailyObjectives, AreLockedUntilTheFirstDayIsStartedFromLevelSixOn)
{
    // This replaces the constructor's 6 before the game is entered, one level short of what the
    // feature needs.
    level = 5;
    play({"x"});
    objectives().tryActiveFirstTasks();
    open();
    EXPECT_FALSE(popUp());
    EXPECT_TRUE(shows("Reach level 6 to unlock"));
    screenshot("locked");
}

TEST_F(DailyObjectives, ADayHasTheMainTaskAndSixOthersOfDifferentKinds)
{
    play({"x"});
    const auto events = ReportedEvents::listen();
    objectives().tryActiveFirstTasks();
    EXPECT_THAT(takeActions(), Contains("merge.table.daily-objectives-update"));
    EXPECT_THAT(events->lines, Contains(StartsWith("Daily Objectives name=DailyRefreshed")));
    EXPECT_THAT(events->lines, Contains(StartsWith("daily_objectives_refresh remained_time=11")));
    EXPECT_EQ(objectives().getTimeToRefresh().asDeviceTime(), 1'715'817'600'000);

    std::set<int> seen;
    // The draw varies, so the rules are checked on 200 days. Each has seven tasks of seven kinds,
    // the main one in front, with difficulties in rising order: four of 0, two of 1 and one of 2.
    for (int day = 0; day < 200; ++day) {
        later(0.037);
        objectives().initNewDailyTasks(false);
        std::set<Kind> kinds;
        std::vector<int> difficulties;
        for (const auto& record : objectives().dailyObjectivesTasksInfo()) {
            kinds.insert(record->actionType);
            seen.insert(objectives().getTaskById(record->taskId)->taskIndex);
            difficulties.push_back(static_cast<int>(objectives().getTaskById(record->taskId)->level));
        }
        ASSERT_EQ(objectives().dailyObjectivesTasksInfo().front()->actionType, Kind::CompleteAllTask);
        ASSERT_THAT(difficulties, ElementsAre(0, 0, 0, 0, 1, 1, 2));
        ASSERT_EQ(kinds.size(), 7u);
    }
    // Shows that the draw reaches widely into the table: 17 different rows have come up, the main
    // task's among them.
    EXPECT_EQ(seen.size(), 17u);
}

TEST_F(DailyObjectives, OneMergeCountsForBothMergeTasksEvenWhenItCompletesTheFirst)
{
    playDay({{mainTask}, {merge15Times, Open, 13}, {mergeFive}}, 0, {"aaa..", ".....", "aaaaa"});
    EXPECT_THAT(textOf("DailyObjectives/Button/Caption"), testing::HasSubstr("[FC5E2D]0[-][/c]/3"));
    // A merge of three adds to the general count, 13 + 1 = 14, but not to the task for merges of
    // five.
    dragCell({0, 0}, {1, 0});
    EXPECT_EQ(progress(Kind::Merge), 14);
    EXPECT_EQ(progress(Kind::ExtraMerge), 0);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("dailyObjectives"));

    // This merge of five brings the first task to 15 and completes it. The second must still get
    // its 1, although the first has just finished with the same move.
    dragCell({0, 2}, {2, 2});
    EXPECT_EQ(progress(Kind::Merge), 15);
    EXPECT_EQ(progress(Kind::ExtraMerge), 1);
    EXPECT_THAT(textOf("DailyObjectives/Button/Caption"), testing::HasSubstr("]1[-][/c]/3"));

    // Both the finished task and the count of the other must come back from the saved record.
    restart();
    playOn();
    EXPECT_TRUE(objectives().hasTaskToClaim());
    EXPECT_EQ(progress(Kind::ExtraMerge), 1);
}

TEST_F(DailyObjectives, EachChopCountsOnceAlsoTheOneThatClearsTheObstacle)
{
    legend['s'] = {"wood-source:1"}; // It takes two chops.
    playDay({{mainTask}, {chopSixTimes}}, 0, {"s"});
    // The count rises when the drop is taken, not when the chop is done. So progress equals the
    // number of earlier chops until the last tap of a pass, and is one higher after it.
    for (int chops = 0; chops < 2; ++chops) {
        tapCell({0, 0});
        tapCell({0, 0});
        later(15);
        wait(3);
        EXPECT_EQ(progress(Kind::ChopObstacle), chops) << "The drop is yet to be taken";
        tapCell({0, 0});
        EXPECT_EQ(progress(Kind::ChopObstacle), chops + 1);
        wait(1.5);
    }
    // The second chop has removed the source, and was counted all the same.
    EXPECT_NE(board()[0][0], 's');
}

TEST_F(DailyObjectives, CountSpendingPurchasesEnergyAndExperience)
{
    playDay({{mainTask}, {spend150Coins, Open, 140}, {spend7Crystals}, {buyInMarket}, {spend25Energy},
        {gain150Experience}});
    CrystalsManager::Instance().cheatAddCrystals(30);
    // Spent outside the market, so the crystals count but no purchase does.
    spendCrystals(4);
    EXPECT_EQ(progress(Kind::UseCrystal), 4);
    EXPECT_EQ(progress(Kind::PurchaseInMarket), 0);

    deliverActions(); // The record that comes back replaces the day's records.
    // 140 + 25 would be 165, but progress stops at the 150 the task requires. The task was found
    // in the new records, not in those that were replaced.
    spendCoins(25, true);
    EXPECT_EQ(progress(Kind::UseBanknotes), 150);
    EXPECT_EQ(progress(Kind::PurchaseInMarket), 1);

    // Empties the queue first, so that an update found below could come only from the next
    // spending. The coin task is complete and this is no market purchase, so nothing has changed
    // that needs sending.
    takeActions();
    spendCoins(5);
    EXPECT_THAT(takeActions(), testing::Not(Contains("merge.table.daily-objectives-update")));

    logInAgain(); // The new manager takes the day over, and counts in the new game.
    const auto energy = runner().getController<IEnergyController>();
    energy->useEnergy(3, nullptr);
    // Energy used while it is unlimited costs nothing and is not counted: the total stays 3
    // instead of 6.
    energy->addUnlimitedEnergy(60'000);
    energy->useEnergy(3, nullptr);
    EXPECT_EQ(progress(Kind::UseEnergy), 3);

    runner().getController<IExperienceController>()->addExperience(
        12, RefererCategory::UnlockCloud, GameEconomyAnalyticsType::Standalone, nullptr);
    EXPECT_EQ(progress(Kind::GetExperience), 12);
}

TEST(DailyObjectivesMoves, CountByTheirTypeAndTheirItem)
{
    MergeItem crop, coin, source;
    crop.mergeConsumableType = MergeConsumableType::Crops;
    coin.mergeConsumableType = MergeConsumableType::Coins;
    source.specialItemType = SpecialItemType::Source;

    // The type of the move is not enough: consuming counts for crops but not for coins, and
    // deleting counts for a source alone. A missing item must give None, except for a chest, which
    // needs no item. A merge gives None here because merges are not counted through this mapping.
    const std::tuple<MoveType, const MergeItem*, Kind> cases[] = {
        {MoveType::CellConsumeContent, &crop, Kind::CollectIngredients},
        {MoveType::CellConsumeContent, &coin, Kind::None},
        {MoveType::CellConsumeContent, nullptr, Kind::None},
        {MoveType::CellDeleteContent, &source, Kind::ChopObstacle},
        {MoveType::CellDeleteContent, &crop, Kind::None},
        {MoveType::CellDeleteContent, nullptr, Kind::None},
        {MoveType::ChestOpened, nullptr, Kind::OpenAnyChest},
        {MoveType::CellMerge, &crop, Kind::None},
    };
    for (const auto& [type, item, kind] : cases) {
        MergeMoveResult move(type);
        move.lastItem = item;
        EXPECT_EQ(MergeMechanicsProgressHandler::getDailyObjectivesMode(move), kind) << static_cast<int>(type);
    }
}

TEST_F(DailyObjectives, ListWhatCanBeClaimedFirstAndPayItOnce)
{
    playDay({{mainTask}, {buyInMarket, Claimed}, {merge15Times, Open, 9}, {spend7Crystals, Completed}, {mergeFive},
                {spend150Coins, Open, 140}, {10}},
        2);
    wait(0.7);
    screenshot("hud");
    open();
    // What can be claimed comes first, then the open tasks in their stored order whatever their
    // progress, then the main task, and what has been claimed last.
    EXPECT_THAT(rowsFromTheTop(),
        ElementsAre(spend7Crystals, merge15Times, mergeFive, spend150Coins, 10, mainTask, buyInMarket));
    screenshot("list");

    const auto events = ReportedEvents::listen();
    // Taken once and kept as a point, because the piece moves away from it after the claim.
    const Vector2 hand = Spot(piece(spend7Crystals)->buttonClaim->object()).point;
    doubleTap(hand); // The next row, which offers to skip its task, moves up in between.
    // Calls the handler directly, as a click that arrives late would. 20 + 10 = 30 shows that
    // neither this nor the second tap paid or spent anything.
    piece(spend7Crystals)->buttonClaim->onClick();
    EXPECT_EQ(crystals(), 30);
    EXPECT_THAT(events->lines,
        Contains(StartsWith("Daily Objectives name=TaskCompleted description=Spend Crystals action_require=7")));
    // The request to close is refused while the reward flies, so the pop-up is still there for the
    // checks that follow.
    popUp()->hideInitiated();
    EXPECT_FALSE(popUp()->hideStarted()) << "The reward is still flying";
    expectTitleInSightDuringFlight();
    screenshot("flight");

    wait(3);
    scroll(piece(mergeFive)->object()->find("Progress"), -10);
    wait(1);
    screenshot("end-of-list");
    tap("InfoButton");
    // Asks for the info again while the tap has already opened it. One pop-up must be the result,
    // not two on top of each other.
    DailyObjectivesInfoPopUp::createPopUp(scene());
    wait(1.2);
    EXPECT_EQ(findAll("DailyObjectivesInfoPopUp").size(), 1u);
    screenshot("info");
    tap("OK");
    wait(1);
    close();
    EXPECT_FALSE(popUp());
}

TEST_F(DailyObjectives, NothingIsSkippedByClicksThatGoOnWhileAPrizeFlies)
{
    playDay({{mainTask}, {spend7Crystals, Completed}, {merge15Times}, {mergeFive}});
    open();
    // The piece is held rather than looked up again, as it tells when its animation has ended.
    const auto claimed = piece(spend7Crystals);
    const Vector2 hand = Spot(claimed->buttonClaim->object()).point;
    do {
        tap(hand);
        wait(0.1);
    } while (claimed->isPlayingAnimation);
    // The animation is over, but the row that has moved under the hand must ignore taps a little
    // longer.
    wait(0.2);
    tap(hand);
    EXPECT_EQ(crystals(), 30);

    // After the pause the same tap is meant for the new row. It skips merge15Times for 5 crystals,
    // 30 - 5 = 25.
    wait(0.3);
    tap(hand);
    EXPECT_EQ(crystals(), 25);
}

TEST_F(DailyObjectives, AClickThatWasMeantForYesterdaysTaskSkipsNoneOfToday)
{
    setTime({.year = 2024, .month = 5, .day = 15, .hour = 23, .minute = 59, .second = 55});
    playDay({{mainTask}, {spend7Crystals}, {merge15Times}, {mergeFive}, {spend150Coins}, {buyInMarket}, {10}});
    open();
    const auto first = piece(rowsFromTheTop().front());
    const auto* yesterday = &first->task();
    const Vector2 hand = Spot(first->buttonSkip->object()).point;
    // The piece is reused for the new day, so the change shows in the task it refers to. The tap
    // follows at once, when the hand still means the old task.
    ASSERT_TRUE(waitUntil([&] { return &first->task() != yesterday; }));
    tap(hand);
    EXPECT_EQ(crystals(), 20);

    wait(0.6);
    tap(hand);
    // The new task is drawn by chance and its price is not known here, so the test asks merely for
    // fewer crystals.
    EXPECT_LT(crystals(), 20);
}

TEST_F(DailyObjectives, TheMainTaskPaysThePrizeOfItsLevelAndRaisesThat)
{
    playDay({{mainTask}, {buyInMarket, Claimed}, {merge15Times, Completed}}, 4);
    open();
    // Completed is not enough for the main task: merge15Times must be claimed as well.
    EXPECT_EQ(piece(mainTask)->state(), DailyObjectivesTaskPieceMode::InProgress);
    tap(piece(merge15Times)->buttonClaim->object());
    wait(0.3);
    EXPECT_EQ(coins(), 205);
    EXPECT_EQ(rowsFromTheTop().front(), mainTask);

    tap(piece(mainTask)->buttonClaim->object());
    wait(4);
    EXPECT_THAT(deliveredItems(), ElementsAre("special-chest:1"));
    // The level after 4 is 0 again, so the prizes start over.
    EXPECT_EQ(objectives().getCurrentLevel(), 0);
    EXPECT_THAT(rowsFromTheTop(), IsEmpty());
    EXPECT_TRUE(shows("Tomorrow"));
    screenshot("all-done");

    // The whole day has been claimed by hand. Its end must neither deliver the chest again nor
    // raise the level.
    returnTomorrow();
    wait(6);
    EXPECT_THAT(deliveredItems(), ElementsAre("special-chest:1"));
    EXPECT_EQ(objectives().getCurrentLevel(), 0);
}

TEST_F(DailyObjectives, ASkipCostsCrystalsWhichCountAsSpent)
{
    playDay({{mainTask}, {merge15Times, Open, 2}, {spend7Crystals}, {spend150Coins, Open, 30}});
    open();
    // The skip costs 5 crystals, 20 - 5 = 15, and pays the task's 5 coins. The crystals also count
    // for the task to spend them, which goes from 0 to 5 of 7.
    tap(piece(merge15Times)->buttonSkip->object());
    wait(3);
    EXPECT_EQ(crystals(), 15);
    EXPECT_EQ(coins(), 205);
    EXPECT_EQ(progress(Kind::UseCrystal), 5);

    tap(piece(spend7Crystals)->buttonSkip->object());
    wait(3);
    // The second skip costs 12 and its task pays 10, which leaves 13.
    EXPECT_EQ(crystals(), 15 - 12 + 10);
    EXPECT_EQ(piece(spend7Crystals)->state(), DailyObjectivesTaskPieceMode::Claimed);

    // Leaves 3 crystals, too few for the next skip, which therefore opens the crystals market. The
    // second round shows that the button still works after the market was closed without a
    // purchase.
    spendCrystals(10);
    for (int attempt = 0; attempt < 2; ++attempt) {
        tap(piece(spend150Coins)->buttonSkip->object());
        wait(1.5);
        close("CrystalsMarketPopUp");
        EXPECT_EQ(piece(spend150Coins)->state(), DailyObjectivesTaskPieceMode::InProgressWithSkip);
    }
    EXPECT_EQ(crystals(), 3);
    EXPECT_EQ(progress(Kind::UseBanknotes), 30);
}

TEST_F(DailyObjectives, ASkipSpendsNothingWhenItsTaskHasGoneWhileTheShopWasOpen)
{
    playDay({{mainTask}, {spend150Coins}});
    // With no crystals left the skip has to wait for the market, which gives the day time to
    // change beneath it.
    spendCrystals(20);
    open();
    tap(piece(spend150Coins)->buttonSkip->object());
    wait(1.5);
    // The draw may bring the same kind again, so it is repeated until no coin task is left.
    do {
        later(0.01);
        objectives().initNewDailyTasks(false);
    } while (objectives().getTaskInfoByAction(Kind::UseBanknotes));
    // The crystals would now pay for the skip, but closing the market must not spend them on a
    // task that is gone.
    CrystalsManager::Instance().cheatAddCrystals(50);
    close("CrystalsMarketPopUp");
    EXPECT_EQ(crystals(), 50);
}

TEST_F(DailyObjectives, AFinishedDayIsPaidOnceEvenWhenTheGameEndsAgainAndAgain)
{
    playDay({{mainTask}, {spend7Crystals, Completed}, {merge15Times, Completed}, {buyInMarket, Claimed}}, 2);
    returnTomorrow();
    // The reward is saved before it is paid, so the balance is still the old one.
    ASSERT_TRUE(objectives().hasSavedReward());
    ASSERT_EQ(crystals(), 20);

    restart(); // Nothing is paid yet.
    playOn();
    // Stops in the middle of the payment: the crystals have arrived, while the level's prize has
    // not. The game ends at this point below.
    ASSERT_TRUE(waitUntil([] { return crystals() == 30; }));
    popUp()->hideInitiated();
    EXPECT_FALSE(popUp()->hideStarted());
    ASSERT_THAT(deliveredItems(), IsEmpty());

    restart(); // The level's prize is still owed.
    playOn();
    wait(6);
    close();
    // The last start finds nothing owed, so no pop-up opens by itself and the balances stay as
    // they are.
    restart();
    playOn();
    wait(3);
    EXPECT_FALSE(popUp());
    EXPECT_EQ(crystals(), 30);
    EXPECT_EQ(coins(), 205);
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:3"));
    EXPECT_EQ(objectives().getCurrentLevel(), 3);
    EXPECT_EQ(objectives().getTotalTaskQuantity(), 7);
}

TEST_F(DailyObjectives, ADayOfWhichOnlyTheMainPrizeIsLeftPaysItAndRaisesTheLevel)
{
    playDay({{mainTask}, {buyInMarket, Claimed}, {merge15Times, Completed}}, 2);
    open();
    // With this claim the main task alone is left to be paid: the 5 coins must not come again the
    // next day, but the prize of level 2 must.
    tap(piece(merge15Times)->buttonClaim->object());
    wait(2);
    returnTomorrow();
    wait(6);
    EXPECT_EQ(coins(), 205);
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:3"));
    EXPECT_EQ(objectives().getCurrentLevel(), 3);
}

TEST_F(DailyObjectives, ADayThatIsStillUnpaidWhenTheNextOneEndsIsPaidWithIt)
{
    playDay({{mainTask}, {merge15Times, Completed}}, 2);
    returnTomorrow();
    // The first day's reward is still unpaid when the second day is completed, so two rewards are
    // owed at once.
    objectives().testCompleteAllTask();
    int coinsOfSecondDay = 0;
    for (const auto& record : objectives().dailyObjectivesTasksInfo())
        coinsOfSecondDay += objectives().getTaskRewardById(record->taskId)->coins;
    returnTomorrow();
    wait(8);
    EXPECT_EQ(coins(), 205 + coinsOfSecondDay);
    // The prizes follow the level as it rises: gold-item:3 for level 2 and tape-item:1 for level
    // 3, which leaves level 4.
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:3", "tape-item:1"));
    EXPECT_EQ(objectives().getCurrentLevel(), 4);
}

TEST_F(DailyObjectives, ADayThatEndsAgainBecauseTheNextOneWasLostIsPaidOnce)
{
    playDay({{mainTask}, {spend7Crystals, Completed}}, 2);
    const auto days = [](ApiPlayer& player) -> auto& { return player.mergeData->dailyObjectivesStorage; };
    std::vector<Own<DailyObjectivesStorage>> yesterday;
    // Keeps the day as it was before it ended, to be put back later in place of the new one.
    backend.changePlayer([&](ApiPlayer& player) { yesterday = days(player); });
    returnTomorrow();
    ASSERT_TRUE(objectives().hasSavedReward());
    // The game has to end before the old day is put back. On the next start that day ends a second
    // time, while its reward is already saved from the first.
    restart();
    backend.changePlayer([&](ApiPlayer& player) { days(player) = yesterday; });
    playOn();
    wait(8);
    EXPECT_EQ(crystals(), 30);
    EXPECT_THAT(deliveredItems(), ElementsAre("gold-item:3"));
    EXPECT_EQ(objectives().getCurrentLevel(), 3);
}

TEST_F(DailyObjectives, MidnightSettlesAnUnfinishedDayInTheOpenPopUpAndKeepsTheLevel)
{
    setTime({.year = 2024, .month = 5, .day = 15, .hour = 23, .minute = 59, .second = 45});
    playDay({{mainTask}, {spend7Crystals, Completed}, {merge15Times, Open, 14}}, 1);
    open();
    ASSERT_EQ(rowsFromTheTop().size(), 3u);
    // Passes midnight by about three seconds, and the open pop-up changes to the seven tasks of
    // the new day.
    wait(18);
    EXPECT_EQ(rowsFromTheTop().size(), 7u);
    EXPECT_EQ(crystals(), 30);
    // Merge15Times stood at 14 of 15, so its 5 coins are lost. An unfinished day also gives no
    // main prize and keeps its level.
    EXPECT_EQ(coins(), 200);
    EXPECT_THAT(deliveredItems(), IsEmpty());
    EXPECT_EQ(objectives().getCurrentLevel(), 1);
    EXPECT_THAT(popUp()->timerReset->timerLabel->text(), StartsWith("23"));
    close();
    EXPECT_FALSE(popUp());
}

}
}
