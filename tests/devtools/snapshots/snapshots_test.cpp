/*
 * Makes snapshots of a game, stores them as text files and applies them to a player, then compares
 * boards and progress before and after. Progress is turned into one string, so the game's own
 * records and those on the backend can be compared in a single step. The other tests deal with
 * snapshots from another version, with names that point elsewhere, and with broken files or a
 * failing backend, where the existing progress has to survive.
 */
#include "backend/client/api_user_id.h"
#include "backend/player/api_pending_actions.h"
#include "backend/records/merge_player.h"
#include "backend/records/player.h"
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "devtools/snapshots/merge_snapshots_utilities.h"
#include "devtools/snapshots/snapshot_storage.h"
#include "economy/records/currencies.h"
#include "economy/records/currency_actions.h"
#include "engine/core/random.h"
#include "engine/files/files.h"
#include "engine/files/preferences.h"
#include "features/population/population_manager.h"
#include "kit/board_test.h"
#include "tutorials/framework/tutorial_manager.h"

#include <gmock/gmock.h>

#include <regex>

namespace quarrytide {

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
class Snapshots : public BoardTest {
public:
    using Utilities = MergeSnapshotsUtilities;

    // Gives "(version) name" for each snapshot, in the order in which getSnapshots() returns them.
    static std::vector<std::string> listed()
    {
        std::vector<std::string> names;
        for (const auto& snapshot : Utilities::getSnapshots()) names.push_back(snapshot->displayName());
        return names;
    }

    static std::vector<std::string> files() { return Files::list(Utilities::getPath(), ".txt"); }

    // Builds the smallest text that importSnapshot() accepts: a name and a version.
    static std::string code(const std::string& name, const std::string& version = "1.0")
    {
        JSONObject json;
        json.set("name", name);
        json.set("gameVersion", version);
        return json.ToString();
    }

    // The parts of a player's record that a snapshot gives back unchanged.
    static std::string progressIn(const PlayerCoreData& core, const MergePlayer& merge)
    {
        // Some records go in whole and others by a single part. Of the energy just the amount is
        // taken, of the locks the open zones, and of the chain tasks the completed chains, so a
        // difference elsewhere in those records isn't noticed.
        std::string text = std::to_string(core.coins) + " coins, " + std::to_string(core.crystals) + " crystals\n";
        const auto add = [&](const auto& records) { text += JSONArray::toArray(records).ToString() + "\n"; };
        add(merge.experienceInfos);
        for (const auto& lock : merge.experienceLocks)
            for (const std::string& zone : lock->unlockedLocks) text += zone + " is open\n";
        add(merge.ordersInfos);
        add(*merge.ingredients);
        add(merge.playerWorldWorkers);
        add(merge.tutorialStatuses->finishedTutorials);
        for (const auto& tasks : merge.chainTasks) add(tasks->completedChains);
        for (const auto& energy : merge.energyInfos) text += std::to_string(energy->energy) + " energy\n";
        return text;
    }

    // Reads the backend's copy, so deliverActions() has to come first for recent changes to count.
    std::string storedProgress()
    {
        const auto record = backend.player().read<ApiPlayer>();
        return progressIn(*record.coreData, *record.mergeData);
    }
};
}

TEST_F(Snapshots, GiveARichGameToANewPlayer)
{
    // Ten minutes ahead, and so still to come when the snapshot is applied four minutes later.
    const BackendTime due = BackendTime::createFromBackendTime(Clock::utcMilliseconds() + 600'000);
    legend['H'] = {"mayor-hero:1"};
    legend['t'] = {"wheat-crops:3", [due](MergeCellContent& content) { content.lastItemRespawn = due; }};
    level = 7;
    population = 30;
    const Grid grid{"abct.a", "xH...b"};
    play(grid, R"({"coreData": {"coins": 777, "crystals": 55}})");
    runner().getController<IEnergyController>()->addEnergy({}, 400, RefererCategory::Unknown, {}, "");
    runner().getController<IOrdersController>()->addIngredient(9, ItemListBuilder::getItem("wheat-crops", 4), {}, {});
    deliverActions();
    const int energy = runner().getController<IEnergyController>()->getCurrentEnergyAmount();
    const std::string rich = storedProgress();
    const auto snapshot = Utilities::createSnapshot("rich");
    const std::string exported = snapshot->toJSON().ToString();
    ASSERT_EQ(snapshot->ingredients.size(), 1u);
    ASSERT_EQ(snapshot->orders.at(0)->heroes.size(), 1u);

    // Time passes between making and applying, and the lost device id turns the next login into a
    // new player.
    later(240);
    ApiUserId::removeUserDeviceId();
    finish(Utilities::applySnapshot(snapshot));
    const int64_t elapsed = BackendTime::Now().timeSince(snapshot->snapshotTime);
    ASSERT_TRUE(waitForScene());

    // The first round checks the running game, the second the same game after a restart, when it
    // has to come from what was stored.
    for (const bool isAfterRestart : {false, true}) {
        SCOPED_TRACE(isAfterRestart);
        EXPECT_EQ(board(), grid);
        // Column 3 of the first row is the cell marked t. Its due time has to move by the time
        // spent in the snapshot, about 240,000 ms, so that the remaining wait stays the same. Two
        // seconds are allowed for the loading.
        EXPECT_NEAR(
            static_cast<double>(contentAt({3, 0})->lastItemRespawn.timeSince(due)), static_cast<double>(elapsed), 2000);
        EXPECT_EQ(runner().currentPlayerLevel(), 7);
        EXPECT_EQ(runner().getController<IEnergyController>()->getCurrentEnergyAmount(), energy);
        EXPECT_EQ(player().coreData->balances->getBalance("population.main"), 0);
        EXPECT_EQ(progressIn(*player().coreData, *player().mergeData), rich);
        deliverActions();
        EXPECT_EQ(storedProgress(), rich);
        // Applying must not alter the snapshot, so that it can be used again.
        EXPECT_EQ(snapshot->toJSON().ToString(), exported);
        if (isAfterRestart) break;
        restart();
        playOn();
    }
}

TEST_F(Snapshots, OneFromAnotherVersionGivesWhatThisGameKnows)
{
    expectError("Find outdated item gone-item:");
    legend['t'] = {"tape-item:3"};
    play({"at"});
    JSONObject json = Utilities::createSnapshot("old")->toJSON();
    // Renames the item inside the tables alone. Its cell must come out empty while the known item
    // beside it stays, hence "a." below.
    json.set("tables",
        JSONArray(std::regex_replace(json.getArray("tables").ToString(), std::regex("tape-item:"), "gone-item:")));
    const auto snapshot = SnapshotStorage::parse(json.ToString());
    // Removes the time and the discoveries and adds a board that the game doesn't have. None of
    // this may keep the known board from being restored.
    snapshot->snapshotTime = BackendTime::Unknown;
    snapshot->discoveriesInfoStorage = nullptr;
    snapshot->tables.push_back(make<PlayerMergeTable>());
    snapshot->tables.back()->tableId = "third";

    finish(Utilities::applySnapshot(snapshot));
    ASSERT_TRUE(waitForScene());
    EXPECT_EQ(board(), Grid{"a."});
    EXPECT_TRUE(log.has("The snapshot holds a board that the game doesn't have: third"));
}

TEST_F(Snapshots, DoNotChangeWithPlayAndKeepTheirKeysInOrder)
{
    play({"aa"});
    const auto snapshot = Utilities::createSnapshot("first");
    const std::string before = snapshot->toJSON().ToString();
    // Play goes on after the snapshot was made. If it shared records with the player, these two
    // changes would show up in its text.
    TutorialManager::Instance().markAsFinished("Workers");
    runner().getController<IOrdersController>()->addIngredient(9, ItemListBuilder::getItem("wheat-crops", 4), {}, {});

    EXPECT_EQ(snapshot->toJSON().ToString(), before);
    // Fixes the order as well as the names, so a new key has to be entered here at its place.
    EXPECT_THAT(snapshot->toJSON().Keys(),
        ElementsAre("name", "gameVersion", "snapshotTime", "flyBonusRespawn", "orders", "ingredients", "chainTasks",
            "energy", "experience", "population", "playerWorldWorkers", "gold", "banknotes", "tables",
            "experienceLocks", "discoveriesInfoStorage", "objectsDelivery", "dailyObjectivesStorage",
            "tutorialStatuses"));
}

TEST_F(Snapshots, AreKeptAsOneFileForEachName)
{
    // An older list in the preferences has to move into files, after which the preference is
    // empty. The second b is refused although its version differs, because the name alone decides
    // the file.
    Preferences::set(Utilities::KEY, "[" + code("b") + "," + code("Z", "0.9") + "]");
    Utilities::importSnapshot(code("A"));
    Utilities::importSnapshot(code("b", "2.0"));
    EXPECT_TRUE(log.has("File b has already been created!"));
    EXPECT_THAT(listed(), ElementsAre("(0.9) Z", "(1.0) A", "(1.0) b"));
    EXPECT_EQ(Preferences::text(Utilities::KEY), "");

    // Index 1 is "(1.0) A" in the order checked above.
    Utilities::deleteSnapshot(Utilities::getSnapshots()[1]);
    restart();
    EXPECT_THAT(listed(), ElementsAre("(0.9) Z", "(1.0) b"));
    EXPECT_THAT(files(), ElementsAre("Z.txt", "b.txt"));
}

TEST_F(Snapshots, ANameNeverLeadsOutOfTheFolder)
{
    expectError("[Json]");
    const std::string outside = Files::persistentFolder() + "/precious.txt";
    Files::write(outside, "keep");
    // The explicit length of 7 keeps the zero character inside the last name. Without it the
    // string would end at "cut", which is a valid name.
    for (const std::string& name : {std::string("../precious"), std::string("../new"), std::string("a\\b"),
             std::string(".."), std::string("."), Files::persistentFolder() + "/new", std::string("cut\0off", 7)}) {
        Utilities::importSnapshot(code(name));
        // Deleting takes a name as well, so it is tried with the same ones: "../precious" must
        // neither overwrite the file outside nor remove it.
        Utilities::deleteSnapshot(SnapshotStorage::parse(code(name)));
    }
    for (const char* text : {"nonsense", R"({"name": "versionless"})"}) Utilities::importSnapshot(text);

    EXPECT_THAT(listed(), IsEmpty());
    EXPECT_THAT(files(), IsEmpty());
    EXPECT_THAT(Files::list(Files::persistentFolder(), ".txt"), ElementsAre("precious.txt"));
}

TEST_F(Snapshots, NothingIsWipedWhenOneIsBrokenOrTheBackendRefuses)
{
    expectError("Snapshot failed");
    expectError("[Json]");
    // One file breaks off in the middle, the other is complete but has an object where the time
    // belongs.
    Files::write(Utilities::getPath() + "cut.txt", R"({"name": "cut", "gameVersion": "1.0", "tables": [{)");
    Files::write(Utilities::getPath() + "odd.txt", R"({"name": "odd", "gameVersion": "1.0", "snapshotTime": {}})");
    logIn(R"({"coreData": {"coins": 500}})");
    ApiPendingActions::addAction(make<AddCoinsAction>(1));
    // Both are still listed, with empty version and name, so they can be picked and applied.
    ASSERT_THAT(listed(), ElementsAre("() ", "() "));
    for (const auto& broken : Utilities::getSnapshots()) finish(Utilities::applySnapshot(broken));
    // A snapshot has to be found readable before the reset is requested, or the player would lose
    // his progress for nothing.
    EXPECT_THAT(backend.requests("/api/reset-progress/"), IsEmpty());

    backend.fail("/api/reset-progress/", FaultKind::Drop);
    finish(Utilities::applySnapshot(Utilities::createSnapshot("sound")));
    deliverActions();
    EXPECT_EQ(player().coreData->coins, 501);
    // Two broken files and one dropped request make three failures, and the 500 + 1 coins are
    // still there.
    EXPECT_EQ(std::ranges::count(log.errors(), "Snapshot failed"), 3);
}

}
