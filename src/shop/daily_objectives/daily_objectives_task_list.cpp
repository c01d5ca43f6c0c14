/*
 * Holds the fixed table of objectives and finds a row by the text made of its description and
 * required count. The table is built at the first call and kept from then on, so references and
 * pointers to its rows stay valid between calls.
 */
#include "shop/daily_objectives/daily_objectives_task_list.h"

#include <algorithm>

namespace quarrytide {

// An index must keep its meaning once days have been saved with it, so a new objective takes a new
// number at the end. Row 0 is the main task, with no reward of its own and no skip.
const std::vector<DailyObjectivesTask>& DailyObjectivesTaskList::tasks()
{
    using enum TaskSpecialization;
    using enum DailyObjectivesTaskLevel;
    // Short names for the two functions that make a reward, so that a cell reads as an amount, as
    // in coins(10).
    constexpr auto coins = &TransactionBenefit::coinsBenefit, crystals = &TransactionBenefit::crystalsBenefit;

    // Saved days name their tasks by the index. The key of the flying seeds begins with a Cyrillic letter.
    // clang-format off
    static const std::vector<DailyObjectivesTask> table{
        //   description                    reward      required  kind            skip, price
        { 0, _("Complete all other tasks"), {},             1, CompleteAllTask,    false, 0, Easy},
        { 1, _("Spend Crystals"),           crystals(10),   7, UseCrystal,         true, 12, Medium},
        { 2, _("Spend Banknotes"),          crystals(7),  150, UseBanknotes,       true, 10, Easy},
        { 3, _("Purchase in Market"),       crystals(1),    1, PurchaseInMarket,   true,  5, Easy},
        { 4, _("Open the Chests"),          crystals(1),    3, OpenAnyChest,       true,  7, Medium},
        { 5, _("Spend Energy"),             crystals(1),   25, UseEnergy,          true,  5, Easy},
        { 6, _("Spend Energy"),             coins(10),     25, UseEnergy,          true, 10, Easy},
        { 7, _("Collect Ingredients"),      coins(10),     15, CollectIngredients, true, 10, Hard},
        { 8, _("Get Experience"),           coins(10),    150, GetExperience,      true,  7, Medium},
        { 9, _("Complete the Order"),       coins(10),      3, CompleteOrders,     true, 10, Hard},
        {10, _("Сatch Flying Seeds"),       coins(5),       5, CollectFlyBonus,    true,  5, Easy},
        {11, _("Chop Obstacle"),            coins(5),       6, ChopObstacle,       true,  5, Easy},
        {12, _("Collect Ingredients"),      coins(5),       6, CollectIngredients, true,  7, Medium},
        {13, _("Merge 5 items into one"),   coins(5),       3, ExtraMerge,         true,  5, Easy},
        {14, _("Start Building"),           coins(5),       5, StartBuilding,      true, 10, Hard},
        {15, _("Merge Items"),              coins(5),      15, Merge,              true,  5, Easy},
        {16, _("Spend Energy"),             coins(10),    100, UseEnergy,          true, 10, Hard},
    };
    // clang-format on
    return table;
}

const DailyObjectivesTask* DailyObjectivesTaskList::getTaskIdFromDescriptionWithAction(const std::string& description)
{
    // The text is built for each row in turn until one matches exactly. Rows 5 and 6 share
    // description and count, so their text leads to row 5, while row 16 differs by its count of
    // 100.
    const auto found = std::ranges::find(tasks(), description, &DailyObjectivesTask::getDescriptionWithAction);
    return found == tasks().end() ? nullptr : &*found;
}

}
