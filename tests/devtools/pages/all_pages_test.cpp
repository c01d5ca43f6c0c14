/*
 * Works the developer console as a person would, opening pages, picking from lists, typing and
 * clicking, then checks the outcome in the managers, the player's record, the preferences, the log
 * or the page's own labels. One long test walks through the pages in a single session, so coins,
 * level, clock and open table carry over from step to step and the order of the calls matters. A
 * second test moves the clock and starts a sale whose time is over. Both run once for each island,
 * and the parameter gives the table that the steps expect to find open.
 */
#include "backend/client/api_user_id.h"
#include "backend/config/game_config.h"
#include "backend/config/remote_config_manager.h"
#include "backend/player/api_pending_actions.h"
#include "backend/records/merge_player.h"
#include "backend/records/player.h"
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "catalogue/records/player_chain_tasks.h"
#include "catalogue/tasks/i_task_package.h"
#include "data/records/record_lists.h"
#include "data/storage/key_value_reader.h"
#include "data/time/backend_time_manager.h"
#include "data/time/time_utils.h"
#include "devtools/console/u_game_test_core.h"
#include "devtools/console_test.h"
#include "devtools/pages/shop/sales_game_test.h"
#include "economy/records/currency_actions.h"
#include "engine/device/ads.h"
#include "engine/device/system_services.h"
#include "engine/files/preferences.h"
#include "engine/ui/sprite.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/records/weekend_tournament.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "features/bubbles/bubble_extension.h"
#include "features/delivery/object_delivery_controller.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "features/records/objects_delivery.h"
#include "kit/scripted_player/careful_hand.h"
#include "kit/scripted_player/pop_up_manners.h"
#include "services/analytics/analytics_manager.h"
#include "services/pushes/push_notifications.h"
#include "services/records/accumulated_user_info.h"
#include "shell/widgets/gg_button.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "shop/piggy_bank/piggy_event_auto_update.h"
#include "shop/piggy_bank/piggy_event_manager.h"
#include "shop/sales/sale_manager.h"
#include "standin/settings.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/composition/merge_world_scene_base.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace quarrytide {

using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;
using testing::StartsWith;

namespace {
// Each function below tries one page on the island that the test's parameter names.
class ConsolePages : public ConsoleTest, public testing::WithParamInterface<const char*> {
public:
    // Kept as a std::string so that comparisons go by text and not by pointer. The parameter is
    // already available while the fixture is constructed.
    const std::string table = GetParam();

    // Looks the runner up on each call, so that code after waitForReload() gets the one of the
    // scene that is active then. A reference held across a reload could belong to the scene before
    // it.
    static MergeGameRunner& game() { return *MergeWorldSceneBase::getGameRunnerFromActiveScene(); }
    static IEnergyController& energy() { return *game().getController<IEnergyController>(); }
    // Returned by value, so a result kept from before a click doesn't change with the controller.
    static ExperienceLevelInfo levelInfo() { return game().getController<IExperienceController>()->getLevelInfo(); }

    // Sets up the backend first and starts the game afterwards, with two remote tests: colours has
    // the variant blue, which sets paint/coats to 2, and ferry has a variant without entries.
    // tryRemoteTests() looks for exactly these names and numbers.
    void enter()
    {
        // Starting from the configured remoteConfig keeps its other keys beside activeTests. The
        // set() on the result of getObject() has to reach the object inside changes; on a detached
        // copy the two tests would be lost before configure().
        JSONObject changes;
        changes.set("remoteConfig", StandInSettings::read().remoteConfig);
        changes.getObject("remoteConfig").set("activeTests", JSONArray(R"([
            {"testId": "colours", "audience": 2, "maxAudience": 100, "variants": [{"variantId": "blue", "entries": [
                {"key": "paint", "configLines": [{"key": "coats", "dataType": 1, "intValue": 2}]}]}]},
            {"testId": "ferry", "audience": 3, "maxAudience": 100, "variants": [{"variantId": "on"}]}])"));
        backend.local().configure(changes);
        // The level is an input of play(), so it has to be set before that call.
        level = 8;
        play({"aa"}, R"({"coreData": {"coins": 50}, "profile": {"nickname": "Robin"}})");
    }

    // Goes to the other island first and comes back, so both buttons cause a real change of scene:
    // for "main" the path is second, main, and for "second" it is main, second. The last stop is
    // the parameter's table, on which the later steps build. A failed ASSERT here leaves just this
    // function, and the test goes on.
    void tryMergeLevel()
    {
        openPage("Merge Level");
        for (const std::string goal : {table == "main" ? "second" : "main", GetParam()}) {
            click(goal == "main" ? "Open Scene Main" : "Open Scene Second");
            waitForReload();
            ASSERT_EQ(game().currentTableId(), goal);
        }
    }

    // Follows one amount through the buttons: refilled to full, minus 20, plus 5 makes full - 15,
    // then full again. The refill before the first use makes the result independent of the energy
    // the player came with.
    void tryEnergy()
    {
        openPage("Energy Controller");
        const int full = energy().maxEnergy().value();
        click("Use Energy"); // Nothing is chosen yet.
        choose("Table", {table});
        choose("Quantity", {"20"});
        click("Refill Energy");
        click("Use Energy");
        EXPECT_EQ(energy().getCurrentEnergyAmount(), full - 20);
        choose("Quantity", {"5"});
        click("Add Energy");
        EXPECT_EQ(energy().getCurrentEnergyAmount(), full - 15);
        click("Refill Energy");
        EXPECT_EQ(energy().getCurrentEnergyAmount(), full);
        click("Add unlimited energy 1m");
        EXPECT_EQ(energy().unlimitedEnergyAmount().value(), 60'000);
        // Lets the unlimited minute of 60,000 ms run out with a second to spare. While it lasted,
        // the energy spent in tryLocalPlayer() might not be taken off.
        later(61);
    }

    // Both resets come first, so that 5 points give level 1 with 5 experience whatever the player
    // had before. This lowers the level that enter() set, and the steps that follow in the test
    // have to live with that.
    void tryExperience()
    {
        openPage("Experience Controller");
        choose("Table", {table});
        choose("Quantity", {"5"});
        click("Reset level");
        click("Reset experience");
        click("Add experience");
        EXPECT_EQ(levelInfo().currentLevel, 1);
        EXPECT_EQ(levelInfo().currentLevelExperience, 5);
        click("Level Up");
        EXPECT_EQ(levelInfo().currentLevel, 2);
    }

    // Adds 50 of an ingredient, then changes the quantity and uses 5, which leaves 45 in the same
    // entry. The size is asserted before stock[0] is read, as indexing an empty list would be
    // undefined.
    void tryOrders()
    {
        openPage("Orders Controller");
        choose("Table", {table});
        choose("Quantity", {"50"});
        choose("Group", {"wheat-crops"});
        // The item is picked by its place in the list, so its level isn't known here. That is why
        // the check below compares just the group in front of the colon.
        chooseAt("Item", 1);
        click("Add Ingredient");
        choose("Quantity", {"5"});
        click("Use Ingredient");
        const auto& stock = game().getController<IOrdersController>()->getIngredients();
        ASSERT_THAT(stock, SizeIs(1));
        EXPECT_THAT(stock[0].mergeItemSerializationId, StartsWith("wheat-crops:"));
        EXPECT_EQ(stock[0].amount, 45);
    }

    // Clicks once with nothing chosen, then sends 75 items to either table, whichever one is open.
    // The goods are looked for in the delivery record of the chosen table, not on the board.
    void tryCraftItem()
    {
        openPage("Craft Item");
        EXPECT_EQ(valueOf("Current Table: "), table);
        click("Add To Table");
        // Typed in capitals on purpose: the list has to offer gold-item for GOLD-IT, so the filter
        // must ignore case and accept a part of the name.
        write("GOLD-IT");
        EXPECT_EQ(chooseAt("Group", 1), "gold-item");
        choose("Item Level", {"1"});
        choose("Count", {"75"});
        for (const std::string goal : {"main", "second"}) {
            choose("Table", {goal});
            click("Add To Table");
            // Looking the record up by table id keeps the two rounds apart. If both deliveries
            // went to one table, its count would reach 150 and the other would have none.
            const auto delivery = findRecord(player().mergeData->objectsDelivery, &ObjectsDelivery::tableId, goal);
            int delivered = 0;
            // The items may be spread over several parcels, and one parcel may hold the same item
            // many times, so the matches are summed over the whole list.
            for (const auto& parcel : delivery->objectDeliveryInfo)
                delivered += static_cast<int>(std::ranges::count(parcel->deliveryItems, "gold-item:1"));
            EXPECT_EQ(delivered, 75) << goal;
        }
    }

    // Joins the chosen group and level with a colon, the form in which items are serialized, as in
    // gold-item:1, and compares that with the content of the bubble. Exactly one bubble may exist,
    // so an earlier step mustn't leave one behind.
    void tryBubble()
    {
        openPage("Bubble");
        write("-animal-factory");
        const std::string group = chooseAt("Group", 1), key = group + ":" + chooseAt("Item Level", 1);
        click("Spawn bubble");
        const auto bubbles = BubbleExtension::of(game()).getBubbles();
        ASSERT_THAT(bubbles, SizeIs(1));
        EXPECT_EQ(bubbles[0]->item->serializeId(), key);
    }

    // Launches three kinds of bonus and asks the controller of each kind for its active renderers.
    // The lambda queries again on each call, so it sees what the latest click added.
    void tryFlyBonus()
    {
        const auto flying = [](FlyBonusType type) { return game().getFlyBonusController(type)->activeRenderers(); };
        // Announced before the page is used, so that this error in the log is already expected
        // when it comes.
        expectError("Failed use as extraObject: ");
        openPage("FlyBonus");
        click("Launch fly object");
        wait(3);
        EXPECT_THAT(flying(FlyBonusType::FlyBonus), Not(IsEmpty()));
        EXPECT_THAT(labels(), Contains("Bonus is on its way!"));
        const auto balloon = flying(FlyBonusType::FlyBonus).at(0)->itemWidget->object();
        // Checked before the click as well, so that the arrow found afterwards must come from the
        // button and not from the balloon itself.
        EXPECT_FALSE(balloon->componentInChildren<TutorialArrow>(true));
        click("Attach arrow to fly object");
        EXPECT_TRUE(balloon->componentInChildren<TutorialArrow>(true));
        click("Launch fly rv bonus");
        EXPECT_THAT(flying(FlyBonusType::FlyRvBonus), SizeIs(1));
        chooseAt("Group", 1);
        chooseAt("Item Level", 1);
        click("Launch extra object bonus");
        EXPECT_THAT(flying(FlyBonusType::ExtraObject), SizeIs(1));
    }

    // Adds a short-term worker directly, then buys one for seven days, which goes through the
    // game's own purchase and its pop-ups.
    void tryWorkers()
    {
        openPage("Workers");
        click("Add temporary worker(15:00)");
        EXPECT_EQ(valueOf("Temporary workers count: "), "1");
        EXPECT_EQ(valueOf("Max workers count: "), "3");
        click("Purchase 7 days worker");
        click("x");
        // The manners work through the hand, so the hand is declared first and destroyed last.
        CarefulHand hand(*this);
        PopUpManners manners(hand);
        // The condition has a side effect: each round answers whatever pop-up is open before it
        // looks at the log. Merely waiting would leave the purchase standing at its first
        // question.
        EXPECT_TRUE(waitUntil([&] {
            manners.answer();
            return log.has("Buy 7 days worker result :True");
        }));
        // The bought worker is expected in the team of "main" even when the test runs on "second".
        // New workers are appended, so back() is the latest one and not the one for 15 minutes.
        const auto mainTeam = findRecord(player().mergeData->playerWorldWorkers, &PlayerWorkers::tableId, "main");
        EXPECT_EQ(mainTeam->temporaryWorkers.back()->workerDuration, TimeUtilsMS::days(7));
    }

    // Resets a finished chain and follows its counter from 0 to 1. Unlocking the chain afterwards
    // must leave the counter at 1, even once the change has been delivered.
    void tryChainTasks()
    {
        // Finds the chain's button by its place on the page, because its text changes with the
        // progress. A control added above it would shift the index 5.
        const auto chain = [] { return buttons().at(5); };
        openPage("Chain Tasks");
        EXPECT_THAT(chooseAt("Tasks", 1), StartsWith("main."));
        EXPECT_THAT(chooseAt("Chain", 0), EndsWith("[Done]"));
        click("Reset chain");
        EXPECT_THAT(chain(), HasSubstr("[0 of "));
        click("Complete next task");
        EXPECT_THAT(chain(), HasSubstr("[1 of "));
        click("Unlock chain");
        deliverActions();
        step();
        EXPECT_THAT(chain(), HasSubstr("[1 of "));
        click("Reset all tasks");
        openDropdown("Chain");
        EXPECT_THAT(buttons(), Not(Contains(EndsWith("[Done]"))));
        // The list was opened just to read its entries, so it is closed without a choice.
        click("X");
    }

    // Compares counts with the number of records that one day brings, taken right after "Get new
    // tasks", so the number itself may change with the game's data. Completing one task, adding
    // one and adding the rest are told apart by their effect on that base.
    void tryDailyObjectives()
    {
        DailyObjectivesManager& manager = DailyObjectivesManager::Instance();
        const auto records = [&] { return manager.dailyObjectivesTasksInfo().size(); };
        openPage("Daily Objectives");
        click("Get new tasks");
        const size_t ofADay = records();
        openDropdown("Complete task: ");
        EXPECT_THAT(buttons(), SizeIs(ofADay)); // The closing button stands there, and the main task doesn't.
        click(buttons().back());
        click("Complete");
        EXPECT_EQ(manager.getCompletedTaskCount(), 1);
        chooseAt("Add task by description: ", 1);
        click("Add");
        EXPECT_EQ(records(), ofADay + 1);
        click("Add all task");
        // How many tasks the game knows isn't fixed here, so it is enough that more than the
        // single added one appear.
        EXPECT_GT(records(), ofADay + 1);
        click("Complete all tasks");
        EXPECT_TRUE(manager.isAllTaskCompleted());
        // The level goes 1, 2, 1, 0, so it has to be 0 at the start. The first entry spells out
        // std::pair because the element type is deduced from it; the bare braces that follow can't
        // supply one.
        for (const auto& [button, expected] :
            {std::pair{"Add level", 1}, {"Add level", 2}, {"Remove level", 1}, {"Reset level", 0}}) {
            click(button);
            EXPECT_EQ(manager.getCurrentLevel(), expected) << button;
        }
    }

    // Starts the second kind and then the first without finishing in between, so a start has to
    // replace a running event. The amounts add up to 100 + 50 + 25 + 10 + 5 + 1 = 191, which holds
    // just when the new event begins with no crystals.
    void tryPiggyEvent()
    {
        PiggyEventManager& piggy = PiggyEventManager::Instance();
        openPage("Piggy Event");
        click("Start Second");
        EXPECT_EQ(valueOf("Buy out type: "), "SecondBuyout");
        click("Start First");
        for (const std::string amount : {"100", "50", "25", "10", "5", "1"}) click("Add " + amount + " crystals");
        EXPECT_EQ(piggy.getCurCrystalsAmount(), 191);
        // Fetched while the event runs and kept, so that the same icon can be seen to disappear
        // once the event is finished.
        const auto icon = as<MergeWorldSceneBase>(scene())->piggyEventAutoUpdate->button->object();
        EXPECT_TRUE(icon->activeSelf());
        click("Finish piggy event");
        EXPECT_FALSE(piggy.isPiggyEventActive());
        EXPECT_FALSE(icon->activeSelf());
    }

    // Takes a pass from its start through one stage to its end, then starts another. The kind is
    // picked by place, and the text that chooseAt() returns gives both the name of the start
    // button and the expected event id.
    void tryBattlePass()
    {
        BattlePassManager& manager = BattlePassManager::Instance();
        openPage("Battle Pass");
        // Whether a pass already runs depends on the player's state, and the check for the missing
        // "Forced start" label needs a stopped one.
        if (manager.isBattlePassActive()) click("Stop Battle Pass");
        EXPECT_THAT(labels(), Not(Contains("Forced start")));
        const std::string kind = chooseAt("Battle Pass ", 2);
        click("Start " + kind);
        EXPECT_EQ(manager.activeStatus()->eventId, kind);
        const int stage = manager.getCurrentStage();
        click("Finish next stage");
        // Measured against the stage read just before, because the new pass doesn't have to begin
        // at a particular number.
        EXPECT_EQ(valueOf("Current stage: "), std::to_string(stage + 1));
        click("Skip Battle Pass Time");
        EXPECT_EQ(valueOf("Remaining time: "), "0s");
        click("Stop Battle Pass");
        EXPECT_FALSE(manager.isBattlePassActive());
        click("Try to start next bp event");
        click("Start New Battle Pass");
        EXPECT_TRUE(manager.isBattlePassActive());
    }

    // Starts a tournament with a chosen day and time, then gives it one merge and finishes it. The
    // steps after the start need a running tournament, so the wait for it is an ASSERT.
    void tryTournaments()
    {
        WeekendTournamentManager& manager = WeekendTournamentManager::Instance();
        openPage("Tournaments");
        choose("Choose day of week: ", {"Wednesday"});
        // The second argument selects the text field: field 1 takes the minute, which is read back
        // from the manager's settings below.
        write("9", 0);
        write("30", 1);
        click("Start new Weekend Tournament");
        ASSERT_TRUE(waitUntil([&] { return manager.isTournamentActive(); }));
        EXPECT_EQ(manager.timeSettings.eventStartTime.minute, 30);
        click("Try Load Exist Match Making");
        click("Load Match for register new user");
        click("Add +1 merge point");
        EXPECT_EQ(valueOf("Completed merges: "), "1");
        click("Finish tournament");
        EXPECT_TRUE(manager.isTournamentFinished());
        choose("Choose Tournament", {"TrainTournament"});
        EXPECT_EQ(buttons().back(), "TrainTournament");
    }

    // Goes through the page from top to bottom and ends with two helpers that go on clicking on
    // the same open page. They don't open it themselves, so they have to be called from here.
    void tryLocalPlayer()
    {
        openPage("Local Player");
        const int full = energy().maxEnergy().value();
        click("Refill Energy");
        click("Reset used energy");
        const int before = energy().getCurrentEnergyAmount();
        click("Use energy (10)");
        click("Add energy (5)");
        // Using 10 and adding 5 leaves before - 5, while the used energy stays at 10: the amount
        // added isn't taken off it. With 100 at the start the page would show 95.
        EXPECT_EQ(valueOf("Energy: "), std::to_string(before - 5) + "/" + std::to_string(full));
        EXPECT_EQ(valueOf("Used energy: "), "10");
        click("Add unlimited energy (1m)");
        EXPECT_TRUE(energy().isUnlimitedEnergySubject().value());

        // Makes sure that there is a merge to forget; otherwise the 0 below could have been there
        // from the start.
        MergeMechanics::increaseAndSaveMergeCount();
        click("Reset merge count");
        EXPECT_EQ(valueOf("Merges count: "), "0");
        // The click has to log exactly one more error. The count is compared with an earlier one
        // because other pages have already left expected errors in the same log.
        const size_t errors = log.errors().size();
        expectError("Planed Action");
        click("Route locker info");
        ASSERT_THAT(log.errors(), SizeIs(errors + 1));

        click("Level Up");
        const int levelBefore = levelInfo().currentLevel;
        click("Reset experience");
        EXPECT_EQ(levelInfo().currentLevelExperience, 0);
        click("Add 200 experience");
        // The 200 points may be more than the level needs. Then the level rises and the experience
        // left over is a different number, so either outcome counts.
        EXPECT_TRUE(levelInfo().currentLevelExperience == 200 || levelInfo().currentLevel > levelBefore);
        click("Reset level");
        EXPECT_EQ(levelInfo().currentLevel, 1);

        const std::string day = valueOf("Current day - ");
        click("Increase day");
        // Just the change is checked, so the test doesn't depend on the day that the player has
        // reached.
        EXPECT_NE(valueOf("Current day - "), day);
        click("Increase dollar offset by 1");
        click("Increase dollar offset by 10");
        // The two steps add up, 1 + 10 = 11, which shows that the second button adds to the offset
        // and doesn't replace it.
        EXPECT_EQ(valueOf("Current dollar offset - "), "11");
        click("Reset dollar offset");
        EXPECT_EQ(valueOf("Current dollar offset - "), "0");
        click("Test SecuredKeyValue");
        EXPECT_TRUE(waitUntil([&] { return log.has(" [OK]"); }));
        tryTutorials();
        tryResetTable();
    }

    // Resets one tutorial and checks that another stays finished, then resets the rest.
    void tryTutorials()
    {
        click("Show finished tutorials");
        // The button's text ends with the chosen name, so a bare "Reset " is the button before a
        // choice, and "Reset Workers" is the same one after it.
        click("Reset ");
        choose("Reset tutorial", {"Workers"});
        click("Reset Workers");
        EXPECT_FALSE(TutorialManager::Instance().isFinishedTutorial("Workers"));
        EXPECT_TRUE(TutorialManager::Instance().isFinishedTutorial("Orders"));
        // Puts the switch into a known state, so that the click turns it on and the preference
        // becomes 1. The step lets the page take note of the new value first.
        TutorialManager::disableTutorials().setValue(false);
        step();
        click("Disable tutorials");
        EXPECT_EQ(Preferences::integer("disableTutorials"), 1);
        click("Reset tutorials");
        EXPECT_FALSE(TutorialManager::Instance().isFinishedTutorial("Orders"));
    }

    // Puts a recognizable item on the board, resets the table and looks for the item again after
    // the reload. The ASSERT before the click makes sure that its absence at the end means
    // something.
    void tryResetTable()
    {
        const auto freeCell = game().mergeMechanics->findNearestFreeCell({}, {});
        game().mergeMechanics->putContent(freeCell, make<MergeCellContent>(ItemListBuilder::getItem("tape-item", 3)));
        game().mergeMechanics->updateActiveTable();
        ASSERT_TRUE(game().tableController->getItemFromTable("tape-item:3"));
        click("Reset table");
        waitForReload();
        EXPECT_EQ(game().currentTableId(), table);
        EXPECT_FALSE(game().tableController->getItemFromTable("tape-item:3"));
    }

    // Plants known values and reads them back through the page. The user's info is fetched anew on
    // each call, so changes made by a click are seen.
    void tryMonetization()
    {
        const auto userInfo = [] { return AnalyticsManager::Instance().userInfo; };
        // One reading of the clock goes into both variables. The button's six hours can therefore
        // be compared exactly: 6 x 3,600 x 1,000 = 21,600,000 ms, with no time lost between two
        // readings.
        const BackendTime now = userInfo()->lastRewardedVideo = BackendTime::Now();
        MonetizationManager::Instance().playerSegmentation.segmentRewardedVideo.currentSegment = "odd";
        openPage("Monetization");
        click("Last rewarded minus 6h");
        EXPECT_EQ(now.timeSince(userInfo()->lastRewardedVideo), 21'600'000);
        // Clears away the actions that have gathered so far, so that those found after the next
        // click come from that click.
        takeActions();
        click("Reset status date");
        EXPECT_FALSE(userInfo()->todayMonetizationStatus->lastUpdate.isTimeSet());
        EXPECT_THAT(takeActions(), Not(IsEmpty()));
        EXPECT_EQ(valueOf("RV Segment: "), "odd");
        click("Reset segments");
        EXPECT_NE(valueOf("RV Segment: "), "odd");
    }

    // Restores, inspects and buys a subscription of seven days, then waits for it to show up on
    // the page.
    void trySubscriptions()
    {
        openPage("Subscriptions");
        EXPECT_THAT(labels(), Contains("- subscriptionvip / $7"));
        click("Restore Subscriptions");
        EXPECT_TRUE(waitUntil([&] { return log.has("restoring purchases result=True"); }));
        choose("Product Id", {"subscriptionvip"});
        click("Show Info");
        EXPECT_EQ(valueOf("  ToString: "), "7 (Day)");
        EXPECT_THAT(labels(), Contains("NO TRIAL"));
        click("Buy product");
        wait(1);
        // Using zero coins gives deliverActions() something to send without changing the balance.
        ApiPendingActions::addAction(make<UseCoinsAction>(0));
        deliverActions();
        step();
        // Moments after the purchase slightly less than seven full days remain, so the text begins
        // with 6d.
        EXPECT_THAT(valueOf("- vip ["), StartsWith("6d"));
    }

    // Covers four small pages whose effects show up mostly in the log.
    void tryServices()
    {
        openPage("AppLovin MAX");
        // Has to be set before the two videos are asked for. The result of the rewarded one must
        // be True, while for the interstitial any result will do.
        Ads::current().available = true;
        click("Show MAX Debugger");
        EXPECT_TRUE(log.has("Show MAX Debugger"));
        click("Show Rewarded Video");
        EXPECT_TRUE(waitUntil([&] { return log.has("[Applovin GameTest] rewarded video result: True"); }));
        click("Show Interstitial");
        EXPECT_TRUE(waitUntil([&] { return log.has("[Applovin GameTest] interstitial result: "); }));

        openPage("Vibrations Test");
        choose("Select vibration type", {"RigidImpact"});
        click("Play vibration");
        EXPECT_TRUE(log.has("[Haptics] RigidImpact"));

        // Both records are made before the page opens. The one with two ids appears as "(2)
        // first", and the one without ids gets no label.
        PushNotifications::offlinePushStorage()->getOrCreate({"full"}).pushIds = {"first", "second"};
        PushNotifications::offlinePushStorage()->getOrCreate({"bare"});
        openPage("Push notifications");
        EXPECT_THAT(labels(), Contains("(2) first"));
        EXPECT_THAT(labels(), Not(Contains("Push: bare")));
        click("Debug mode");
        EXPECT_TRUE(PushNotifications::isPushDebugMode());

        const auto output = [] { return texts(GuiKind::TextArea).back(); };
        openPage("Rich Labels");
        click("Show system fonts");
        EXPECT_TRUE(waitUntil([&] { return output().find(".ttf\n") != std::string::npos; }));
        chooseAt("Font", 0);
        // U+10FFF0 lies in a private use area, so an ordinary font has no glyph for it. The output
        // has to end with this character alone, which also shows that the plain "a" was found.
        write("a\U0010FFF0");
        click("Show missing");
        EXPECT_TRUE(waitUntil([&] { return output().ends_with("\n\nMissing:\n\U0010FFF0"); })) << output();
    }

    // Reads back what enter() configured: the variant blue, ferry's upper bound of 100, and coats
    // with the value 2 under the joined name paint/coats.
    void tryRemoteTests()
    {
        openPage("Remote AB tests");
        EXPECT_EQ(valueOf("- colours: "), "blue");
        EXPECT_THAT(valueOf("- [True] ferry stage "), EndsWith(" / 100"));
        choose("Test", {"colours"});
        EXPECT_THAT(valueOf("paint/coats: "), HasSubstr("2"));
        click("Show Config");
        EXPECT_THAT(valueOf("bubble/minLevelForBubbles: "), HasSubstr("3"));
        click("Stop colours");
        EXPECT_NE(valueOf("- colours: "), "blue");
    }

    // Runs at the end of the long test because it moves the clock for good. The first label
    // requires hour 12 on Wednesday, so the time that passes in the steps before it must stay
    // within that hour.
    void tryTime()
    {
        openPage("Time Debug");
        EXPECT_THAT(valueOf("Now is: 05/15/2024 12:"), EndsWith(" / Wednesday"));
        for (const std::string shift : {"1m", "5m", "1h", "5h", "10h", "24h"}) click("Add " + shift);
        // 1 + 5 + 10 + 24 = 40 hours and 1 + 5 = 6 minutes. The label shows the two largest units,
        // 1d 16h, without the minutes. The exact match also needs an adjustment of zero
        // beforehand, so no earlier step may leave one behind.
        EXPECT_EQ(*TimeUtilsMS::debugAdjustTime, TimeUtilsMS::hours(40) + TimeUtilsMS::minutes(6));
        EXPECT_EQ(valueOf("Time in the future: "), "1d 16h");
        click("[Debug] Use Game Focus");
        EXPECT_EQ(Preferences::integer("BackendTimeManager.focusDebug"), 1);
        click("[Debug] Immediate backend reload");
        EXPECT_EQ(BackendTimeManager::minimumPauseTimeTillBackendUpdate(), 0);
    }

    // Follows one coin to the backend, flips the switches, then saves the player as a profile,
    // logs out and returns to him. The coin spent at the start has to be missing at the end too,
    // which shows that the same player was loaded.
    void tryBackend()
    {
        openPage("Backend");
        const int coins = player().coreData->coins;
        // Reads the backend's record and not the player in the game, where the coin could be gone
        // before anything was delivered.
        const auto storedCoins = [&] { return backend.player().getObject("coreData").getInt("coins"); };
        click("Flush pending actions");
        EXPECT_TRUE(waitUntil([&] { return waitingActions().empty(); }, 1));
        click("Test pending actions");
        EXPECT_TRUE(waitUntil([&] { return storedCoins() == coins - 1; }, 1));
        // Two clicks bring each switch to 1 and back to 0, so none of them stays on for the steps
        // that follow.
        for (const auto& [toggle, key] : {std::pair{"Use Test World", "GameConfig.useTestWorld"},
                 {"[Device] Use Local Backend", "GameConfig.useLocalBackend"},
                 {"[Editor] Use Remote Backend", "GameConfig.editorUseRemoteBackend"},
                 {"Translation Test Mode", "translationsDebug"}}) {
            click(toggle);
            EXPECT_EQ(Preferences::integer(key), 1) << key;
            click(toggle);
            EXPECT_EQ(Preferences::integer(key), 0) << key;
        }

        // Profiles are listed by name and the first six characters of the id, so an id of
        // 0123456789abcdef would give "rich (012345)". The id is read before the logout, which
        // replaces it.
        const std::string userId = ApiUserId::getUserDeviceId(), profile = "rich (" + userId.substr(0, 6) + ")";
        write("rich");
        click("Save Profile");
        EXPECT_EQ(valueOf("Current Profile: "), profile);
        EXPECT_THAT(Preferences::text("gametest.profiles"), HasSubstr(userId));
        click("Log Out");
        EXPECT_THAT(labels(), Contains("Logged out"));
        EXPECT_NE(ApiUserId::getUserDeviceId(), userId);
        step();
        choose("Save", {profile});
        click("Load Save");
        waitForReload();
        EXPECT_EQ(ApiUserId::getUserDeviceId(), userId);
        EXPECT_EQ(player().coreData->coins, coins - 1);
    }

    // Sends a snapshot through the clipboard: it is exported, deleted and imported again, so the
    // copied text is the sole source of what is applied in the end.
    void trySnapshots()
    {
        const std::string name = "(" + GameConfig::GameVersion() + ") dawn";
        openPage("Snapshots Save-Load");
        click("Create new snapshot");
        write("dawn");
        click("Save");
        choose("Snapshot", {name});
        click("Export snapshot");
        click("Copy");
        // Taken in one of the two runs, so the name "export" is used once.
        if (table == "main") screenshot("export");
        click("Cancel");
        click("Delete snapshot");
        click("Delete");
        EXPECT_THAT(buttons(), Not(Contains("Apply snapshot")));
        click("Import new snapshot");
        click("Paste");
        click("Save");
        choose("Snapshot", {name});

        // Nothing has been spent since the snapshot was made, so this is also the amount it holds.
        // Applying it has to give back the 7 coins used next.
        const int coins = player().coreData->coins;
        ApiPendingActions::addAction(make<UseCoinsAction>(7));
        click("Apply snapshot");
        waitForReload();
        EXPECT_EQ(game().currentTableId(), table);
        EXPECT_EQ(player().coreData->coins, coins);
    }

    // No console lists this page, so the test hands it to one.
    void openSalesPage()
    {
        // The page gets its console as parent before it joins the list of widgets, so it is
        // complete when openPage() looks for it.
        const auto page = make<SalesGameTest>();
        page->parent = console();
        console()->core().widgets.push_back(page);
        openPage("Sales");
    }

    // Starts, cancels and forgets one sale, then puts it on stand by, which reloads the scene. The
    // page stays open across that reload, so trySpecialMergeOffer() goes on with it directly.
    void trySales()
    {
        openSalesPage();
        click("Start Sale"); // No id is chosen yet.
        // valueOf() answers with this text when no label has the given beginning, so a missing
        // label can be told from one with an empty value.
        EXPECT_EQ(valueOf("Sale id: "), "(no such label)");
        choose("Sale id", {"SuperStarterPack"});
        EXPECT_EQ(Preferences::text("Sales::saleId"), "SuperStarterPack");
        click("Start Sale");
        EXPECT_EQ(valueOf("Sale id: "), "SuperStarterPack");
        EXPECT_EQ(valueOf("Sale table id: "), table);
        click("Cancel");
        EXPECT_FALSE(SaleManager::Instance().isSaleActiveById("SuperStarterPack"));
        click("Reset sales history");
        EXPECT_FALSE(SaleManager::getSaleHistoryInfo("SuperStarterPack"));
        click("Add to stand by");
        waitForReload();
        EXPECT_EQ(game().currentTableId(), table);
        trySpecialMergeOffer();
    }

    // This sale also needs an item, picked through the filtered group and a list of levels whose
    // second entry is 4. The history has no entry before the click, so the entry found after it
    // proves that the sale was started.
    void trySpecialMergeOffer()
    {
        choose("Sale id", {"SpecialMergeOffer"});
        write("-animal-factory");
        chooseAt("Group", 1);
        EXPECT_EQ(chooseAt("Item Level", 1), "4");
        EXPECT_FALSE(SaleManager::getSaleHistoryInfo("SpecialMergeOffer"));
        click("Start Sale");
        EXPECT_TRUE(SaleManager::getSaleHistoryInfo("SpecialMergeOffer")); // It has no duration, and ends at once.
    }
};
}

// The steps share one player. tryExperience() and tryLocalPlayer() reset his level and tryTime()
// shifts the clock, so they stand at the end; a new step that needs the level from enter() belongs
// before them.
TEST_P(ConsolePages, EveryControlDoesWhatItSays)
{
    enter();
    tryMergeLevel();
    tryEnergy();
    tryOrders();
    tryCraftItem();
    tryBubble();
    tryFlyBonus();
    tryWorkers();
    tryDailyObjectives();
    tryPiggyEvent();
    tryBattlePass();
    tryTournaments();
    tryMonetization();
    trySubscriptions();
    tryServices();
    tryRemoteTests();
    trySnapshots();
    trySales();
    tryBackend();
    tryChainTasks();
    tryExperience();
    tryLocalPlayer();
    tryTime();
    // A button that was shown and not clicked makes the test fail, so a new control on one of
    // these pages needs a click in its function. This is also why some buttons are clicked without
    // a check of their own.
    EXPECT_THAT(neverClicked(), IsEmpty());
}

// The session starts at noon on Wednesday, so four days and six hours lead to 18:00 on Sunday. The
// sale then gets one day in place of its original duration, and the page says so until the sale is
// cancelled.
TEST_P(ConsolePages, ASaleWhoseTimeHasPassedRunsForADay)
{
    const auto warning = Contains(StartsWith("The sale was unable to start with original duration."));
    enter();
    tryMergeLevel();
    *TimeUtilsMS::debugAdjustTime = TimeUtilsMS::days(4) + TimeUtilsMS::hours(6); // It is Sunday evening.
    openSalesPage();
    choose("Sale id", {"HappyWeekend"});
    click("Start Sale");
    // Read right after the start, when less than a minute of the 24 hours has passed.
    EXPECT_THAT(valueOf("Remaining time: "), StartsWith("23h 59m"));
    EXPECT_THAT(labels(), warning);
    click("Cancel");
    EXPECT_THAT(labels(), Not(warning));
}

// tryMergeLevel() knows two islands and takes any name but "main" for the second, so a third value
// here would need a change there.
INSTANTIATE_TEST_SUITE_P(Islands, ConsolePages, testing::Values("main", "second"));

}
