/*
 * Pins the four task packages to literal expectations: their chains, the sums of the two main
 * packages' prizes, hint lists and move scores. One helper folds a package into a line of text,
 * another folds a hint list, and a third wraps the stored info of one place in a live task that
 * can be asked for hints and scores. Because whole strings are compared, a change in the order of
 * chains or hints fails a test just as a change of content does.
 */
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "catalogue/task_lists/main_create_object_tasks_list.h"
#include "catalogue/task_lists/main_merge_move_tasks_list.h"
#include "catalogue/task_lists/second_create_object_tasks_list.h"
#include "catalogue/task_lists/second_merge_move_tasks_list.h"
#include "catalogue/tasks/create_object_task.h"
#include "catalogue/tasks/merge_move_task.h"
#include "kit/game_test.h"

#include <fmt/format.h>

namespace quarrytide {
namespace {

using TaskLists = GameTest;

// Lists the chains as "id:count " in package order, then the prizes summed over all their tasks.
// Any additional benefit that is not Energy lands in the experience sum, so a further entity type
// would raise that number.
std::string summaryOf(const ITaskPackage& package)
{
    std::string chains;
    int coins = 0, crystals = 0, energy = 0, experience = 0;
    for (const auto& chain : package.chainsList) {
        chains += fmt::format("{}:{} ", chain->chainId, chain->tasksCount());
        for (const auto& task : chain->tasks) {
            coins += task->prizes.coins;
            crystals += task->prizes.crystals;
            for (const auto& entry : task->prizes.additionalBenefits)
                (entry.entityType == EntityType::Energy ? energy : experience) += entry.amount;
        }
    }
    return fmt::format(
        "{}| {} coins, {} crystals, {} energy, {} experience", chains, coins, crystals, energy, experience);
}

// Writes a group's name only where it changes, followed by the levels in hint order, so
// "wood-chest 2 1 0" stands for three items.
std::string keysOf(const std::vector<const MergeItem*>& items)
{
    std::string keys, group;
    for (const MergeItem* item : items) {
        // The exchange returns the previous group by value, while the right side is bound by
        // reference and read afterwards, so the comparison is old against new.
        if (std::exchange(group, item->groupId) != group) keys += ' ' + group;
        keys += ' ' + std::to_string(item->level);
    }
    // Drops the leading space. An empty list has no such space, and substr then throws
    // std::out_of_range instead of returning an empty text.
    return keys.substr(1);
}

// Live has to be named by the caller, while Info follows from the package. The place counts from 0
// within the chain, so the last task of chain 406, which has nine, is place 8.
template <class Live, class Info>
Own<Live> taskOf(const TasksPackage<Info>& package, int chainId, int place)
{
    return make<Live>(as<Info>(package.getChainById(chainId)->getTask(place)));
}

TEST_F(TaskLists, HoldTheirChainsAndPrizes)
{
    EXPECT_EQ(summaryOf(MainCreateObjectTasksList::getPackage()),
        "101:2 102:5 103:6 104:7 105:7 106:8 107:8 200:6 2022:8 2033:9 2044:9 301:6 302:6 303:7 304:7 305:7 10:8 "
        "| 1893 coins, 70 crystals, 160 energy, 3700 experience");
    EXPECT_EQ(summaryOf(MainMergeMoveTasksList::getPackage()),
        "2:2 5:5 4:1 500:1 501:2 502:2 503:2 504:2 505:2 506:2 508:2 600:1 601:1 602:1 603:1 604:1 605:1 606:1 607:1 "
        "608:1 700:1 | 985 coins, 0 crystals, 115 energy, 2255 experience");
    // The expected text stops at the bar, so the prizes of the second packages can change without
    // touching this test, but their chains can't.
    EXPECT_THAT(summaryOf(SecondCreateObjectTasksList::getPackage()),
        testing::StartsWith("401:4 404:6 407:7 402:7 403:8 405:8 406:9 |"));
    EXPECT_THAT(summaryOf(SecondMergeMoveTasksList::getPackage()),
        testing::StartsWith("1:3 552:2 553:2 650:1 651:1 652:1 2:5 |"));
}

TEST_F(TaskLists, PointAtWhatLeadsToTheGoal)
{
    const auto chickens = taskOf<CreateObjectTask>(MainCreateObjectTasksList::getPackage(), 200, 0);
    EXPECT_EQ(chickens->taskId(), "task.main-create-object.200.0");
    EXPECT_EQ(chickens->info().alternativeMergeItem, MergeItemQuantity("chicken-animal-factory:2", 1));
    EXPECT_EQ(keysOf(chickens->getHintItems()),
        "chicken-animal-factory 0 0 wood-chest-tutorial 2 1 0 wood-source-tutorial 2 1 0 wood-chest 2 1 0 "
        "wood-source 10 9 8 7 6 5 3 1");

    const auto parrots = taskOf<CreateObjectTask>(SecondCreateObjectTasksList::getPackage(), 406, 8);
    EXPECT_FALSE(parrots->info().alternativeMergeItem);
    EXPECT_EQ(parrots->info().taskDialogs.at(0).dialogId, "factory-task13");
    EXPECT_EQ(parrots->info().prizes.additionalBenefits.at(0).parentId, "main");
    EXPECT_EQ(parrots->info().prizes.additionalBenefits.at(1).parentId, "second");

    const auto reed = taskOf<MergeMoveTask>(SecondMergeMoveTasksList::getPackage(), 552, 0);
    // Level 6 appears twice, once in the falling run and once at the end, and the icon shows the
    // same level.
    EXPECT_EQ(keysOf(reed->getHintItems()), "reed-source 9 8 7 6 5 3 1 6");
    EXPECT_EQ(reed->iconItem()->serializeId(), "reed-source:6");
}

TEST_F(TaskLists, ScoreMovesByKindItemAndSize)
{
    using enum MoveType;
    // Sets nothing but the kind of move and its last item, which is enough for the chains scored
    // by what was cleared.
    const auto on = [](MoveType type, const char* key) {
        MergeMoveResult move(type);
        move.lastItem = ItemListBuilder::getItemBySerializationId(key);
        return move;
    };
    // The number of merged items is passed separately from the cells, so one cell with the right
    // content can stand for a merge of any size.
    const auto merge = [](int items, const char* key) {
        const auto cell = make<MergeCell>();
        cell->setContent(make<MergeCellContent>());
        cell->content()->item = ItemListBuilder::getItemBySerializationId(key);
        return MergeMoveResult::createForNewItems(CellMerge, {cell}, {}, items);
    };
    // For chain 501, place 1, merges of 4, 9 and 10 items score 0, 1 and 2, which fits one point
    // for each full five. At place 0 the kind of move and the item both have to match, yet a move
    // that names no item still scores. Chain 5 tells level 2 from level 3 of one group.
    const struct {
        int chainId, place;
        MergeMoveResult move;
        int score;
    } cases[] = {
        {501, 0, on(SourceCleared, "brick-source:6"), 1},
        {501, 0, on(SourceCleared, "glass-source:6"), 0},
        {501, 0, on(CellInitRemoving, "brick-source:6"), 0},
        {501, 0, MergeMoveResult(SourceCleared), 1},
        {501, 1, merge(4, "wheat-crops:1"), 0},
        {501, 1, merge(9, "wheat-crops:1"), 1},
        {501, 1, merge(10, "wheat-crops:1"), 2},
        {5, 1, merge(3, "population-buildings:2"), 1},
        {5, 1, merge(3, "population-buildings:3"), 0},
    };
    // Each row builds its own task, so no score can depend on the rows before it.
    for (const auto& [chainId, place, move, score] : cases)
        EXPECT_EQ(taskOf<MergeMoveTask>(MainMergeMoveTasksList::getPackage(), chainId, place)->getScore(move), score)
            << chainId << '.' << place << ' ' << enumName(move.moveType);
}

}
}
