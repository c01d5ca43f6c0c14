/*
 * Checks that work on a board goes on while the player is away and that the second level offers
 * the same kinds of work. An Absences test starts its jobs and hands them to expectToGoOn, which
 * leaves for a second, then for 25 hours, then for a second again, and compares end times,
 * pointers and busy workers after each return. The suite runs once for each way of being away. The
 * SecondIsland tests travel to the other level and work there.
 */
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "economy/orders/orders_quantity_auto_update.h"
#include "features/bubbles/bubble_widget.h"
#include "features/orders/orders_test.h"
#include "tutorials/widgets/lockable_button.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/second_level_scene.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {

// Restart and Kill end the game in different ways and come back through playOn. Trip keeps it
// running and spends the time on the second level.
enum class Absence { Restart, Kill, Trip };

struct Job {
    const char* name;
    BoardTest::Cell cell;
    // The pointer shown over the cell once the job has ended, or "None" if nothing is left to tap.
    const char* pointerWhenDone;
};

// Several timers run on one board while the player is away, first for a moment and then for a night.
struct Absences : OrdersTest, testing::WithParamInterface<Absence> {
    void beAwayFor(double seconds)
    {
        if (GetParam() == Absence::Trip) {
            travelTo<SecondLevelScene>();
            // The time has to pass between leaving and coming back, or the board would see it as
            // ordinary play.
            later(seconds);
            return travelTo<ChooseLevelScene>();
        }
        GetParam() == Absence::Restart ? restart() : killGame();
        later(seconds);
        playOn();
    }

    // The jobs must already run. workers is how many of them hold a worker, which may be fewer
    // than the jobs.
    void expectToGoOn(const std::vector<Job>& jobs, int workers)
    {
        std::vector<BackendTime> ends;
        // While a job runs, this field holds the moment it ends.
        for (const Job& job : jobs) ends.push_back(contentAt(job.cell)->lastItemRespawn);
        beAwayFor(1);
        for (size_t i = 0; i < jobs.size(); ++i) {
            // The end must be exactly the same moment, as an absence may neither pause a job nor
            // start it anew.
            EXPECT_EQ(contentAt(jobs[i].cell)->lastItemRespawn, ends[i]) << jobs[i].name;
            // Still running, so that the long absence below is really what ends it.
            EXPECT_GT(timeLeftAt(jobs[i].cell), 0) << jobs[i].name;
        }
        EXPECT_EQ(busyWorkers(), workers);

        for (const double absence : {25 * 3600, 1}) { // Coming back once more must change nothing.
            beAwayFor(absence);
            wait(3);
            for (const Job& job : jobs) EXPECT_EQ(pointerAt(job.cell), job.pointerWhenDone) << job.name;
            EXPECT_EQ(busyWorkers(), 0);
        }
    }
};

}

TEST_P(Absences, DoNotStopSourcesConstructionsAndFields)
{
    playWith({"S...B", ".....", ".....", ".....", "f...."});
    startWork({4, 0});
    startWork(first);
    tapCell({0, 4});
    wait(1);
    // The field was started by a plain tap and holds no worker, hence two workers for three jobs.
    expectToGoOn(
        {{"source", first, "ProducedItem"}, {"construction", {4, 0}, "None"}, {"field", {0, 4}, "ProducedItem"}}, 2);
    EXPECT_EQ(contentAt({4, 0})->tag, MergeCellContentTag::ConstructionDone);
    tapCell(first);
    wait(1);
    EXPECT_EQ(countOf('S'), 0);
}

TEST_P(Absences, DoNotStopMinesAndCommunityBuildings)
{
    // Only the preparation changes, the item of the legend stays. The old hall is built, empty and
    // due to refill in an hour, so it needs no worker. The mine and the new hall take one each.
    legend['H'].prepare = [](MergeCellContent& content) {
        content.tag = MergeCellContentTag::ConstructionDone;
        content.remainingItems = 0;
        content.lastItemRespawn = BackendTime::Now() + 60 * minute;
    };
    playWith({"R+.h+", "++.++", ".....", "H+...", "++..."});
    startWork({3, 0});
    startWork(first);
    expectToGoOn({{"mine", first, "MineRemovingReady"}, {"new hall", {3, 0}, "ProducedItem"},
                     {"old hall", {0, 3}, "ProducedItem"}},
        2);
    // It started with none and was refilled during the night. The second return must not add more.
    EXPECT_EQ(contentAt({0, 3})->remainingItems, 5);
}

TEST_P(Absences, DoNotStopOrdersAndFactories)
{
    const Cell hero{4, 0};
    playWith({"F+..M", "++..."});
    tapCell(first);
    wait(1);
    startOrder(hero, of15Minutes);
    // startOrder leaves the pop-up open, and it would cover the board.
    push("CloseButton");
    expectToGoOn({{"factory", first, "AnimalFactoryProducedItem"}, {"order", hero, "Hero"}}, 0);
    EXPECT_EQ(contentAt(first)->remainingItems, 5);

    const int before = freeCells();
    tapCell(hero);
    wait(1);
    // The player leaves a second after collecting, so the reward has to survive the departure, and
    // the hero's rest has to end meanwhile.
    beAwayFor(60);
    // This recipe pays a banknote and two houses, which fill three cells.
    EXPECT_EQ(freeCells(), before - 3);
    EXPECT_EQ(statusAt(hero), "Clear");
    openOrders(hero);
    EXPECT_TRUE(popUp()->getCurrentRecipe());
}

TEST_P(Absences, DoNotKeepBubblesFromBursting)
{
    const auto inBubble = [](MergeCellContentTag tag) {
        // The tag is captured by value, because the returned function runs only when the board is
        // built, after this call has ended.
        return [tag](MergeCellContent& content) {
            content.blockingLayers = BlockingLayerType::Bubble;
            content.lastItemRespawn = BackendTime::Now() + minute;
            content.tag = tag;
        };
    };
    legend['o'] = {"wood-source:2", inBubble(MergeCellContentTag::None)};
    legend['O'] = {"bonus-worker:4", inBubble(MergeCellContentTag::BubbleIgnoreTime)}; // Saved with its pop-up open.
    legend['$'] = {"banknotes-item:0"};
    playWith({"o.O"});

    expectToGoOn({{"bubble", first, "None"}, {"open bubble", {2, 0}, "None"}}, 0);

    // Each bubble leaves one banknote in its own cell. Comparing the whole board also rules out a
    // second one from the last return.
    EXPECT_EQ(board(), (Grid{"$.$"}));
    EXPECT_FALSE(only<BubbleWidget>());
}

// Names the runs after the absence instead of by index.
INSTANTIATE_TEST_SUITE_P(Work, Absences, testing::Values(Absence::Restart, Absence::Kill, Absence::Trip),
    [](const auto& absence) { return enumName(absence.param); });

using SecondIsland = OrdersTest;

TEST_F(SecondIsland, HasTheSameWorkButNoCommunityBuildings)
{
    playWith({"."});
    travelTo<SecondLevelScene>();
    EXPECT_FALSE(runner().hasFeature(FeatureId::CommunityBuilding));

    for (const char* key : {"banana-source:1", "mine-banana:0", "wheat-crops-sub-items:0"}) {
        const auto content = MergeRules::createCellContent(ItemListBuilder::getItemBySerializationId(key));
        // The search uses the item's size, so larger pieces get a place where they fit.
        const auto cell = runner().mergeMechanics->findNearestFreeCell({}, content->item->size);
        ASSERT_TRUE(cell) << key;
        runner().mergeMechanics->putContent(cell, content);
        runner().animationsLogic->createMergeResult(cell, cell->coordinates);
        wait(1);

        startWork(Cell::at(cell->coordinates));
        // Twenty seconds are enough for each of the three to finish, which frees the worker and
        // leaves something to collect.
        skip(20);
        EXPECT_GT(content->remainingItems, 0) << key;
        EXPECT_EQ(busyWorkers(), 0) << key;
        // Clears the place, so each item is tried on its own.
        runner().mergeMechanics->removeCell(cell, {});
    }
}

TEST_F(SecondIsland, HasAHeroWhoUnlocksItsOrders)
{
    playWith({"."});
    travelTo<SecondLevelScene>();
    const auto lock = only<OrdersQuantityAutoUpdate>()->lockableButton;
    EXPECT_FALSE(lock->isLocked);

    // He stands on the second level already, so his cell is looked up in its table and not drawn
    // with playWith.
    const Cell hero = Cell::at(runner().mergeMechanics->getElementFromTable(heroOf("hawaiian-hero"))->coordinates);
    startOrder(hero, of44Seconds);
    // Exactly the length of the recipe, so the order is ready to collect.
    skip(44);
    screenshot("order");
    push("Execute");
    wait(2);
    EXPECT_EQ(statusAt(hero), "Reloading");
}

}
