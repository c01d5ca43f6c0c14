/*
 * Picks the catalogue entries of flying bonuses by table and passes them to a controller through
 * onInit.
 */
#include "features/fly_bonus/fly_bonus_manager.h"

#include "board/tables/table_ids.h"
#include "catalogue/fly_bonuses.h"

namespace quarrytide {

namespace {
// The list holds pointers into the table and copies no entry, so the table must outlive each
// controller that was given the list.
template <class Entry>
FlyBonusManager::Items entriesOf(const std::vector<Entry>& table)
{
    FlyBonusManager::Items entries;
    for (const Entry& entry : table) entries.push_back(&entry);
    return entries;
}
}

Own<IFlyBonusController> FlyBonusManager::createFlyBonusController(
    Own<IFlyBonusController> controller, Items items) const
{
    controller->onInit(std::move(items));
    return controller;
}

FlyBonusManager::Items FlyBonusManager::getFlyBonusesForTable(const std::string& tableId)
{
    // Elsewhere the list is empty, and a FlyBonusLogic that is given an empty list finds no
    // available bonus and launches nothing.
    return tableId == MAIN_TABLE_ID ? entriesOf(FlyBonusesMainTableConfig::mainTableFlyBonuses()) : Items();
}

FlyBonusManager::Items FlyBonusManager::getFlyRvBonusesForTable(const std::string& tableId)
{
    if (tableId == MAIN_TABLE_ID) return entriesOf(FlyRvBonusesMainTableConfig::mainTableFlyRvBonuses());
    if (tableId == SECOND_TABLE_ID) return entriesOf(FlyRvBonusesSecondTableConfig::secondTableFlyRvBonuses());
    return {};
}

}
