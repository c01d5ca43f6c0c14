/*
 * Lets the tester narrow the catalogue to one item, in steps that feed each other on every draw.
 * The table decides which groups are listed, the search thins them out, the picked group supplies
 * the levels, and getItem joins group and level. The update methods must keep that order, since
 * each step reads what the one before left in the fields. The costly steps remember their last
 * input and rerun when it changes.
 */
#include "devtools/pages/board/items_game_test_helper.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_item_quantity.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/merge_tables_manager.h"
#include "devtools/pages/page_texts.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "shop/monetization/monetization_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace quarrytide {

namespace {
// An item that is meant to fly by, but is too cheap for it, is a mistake in the catalogue.
bool isOfferedAsExtraObject(const MergeItem& item)
{
    if (!item.useAsExtraObject) return false;
    if (MergeRules::canBeUsedForExtraObject(&item)) return true;
    const MonetizationManager& monetization = MonetizationManager::Instance();
    logError(
        fmt::format("Failed use as extraObject: {} / {} /  itemRarity: {} itemPrice: {} < extraObjectMinRarity: {}",
            item.displayName.untranslated(), item.level, item.rarity, monetization.getCrystalsPriceExtraObject(item),
            monetization.policy().extraObjectMinRarity));
    return false;
}

bool isOfferedInBubble(const MergeItem& item)
{
    if (!MergeRules::canBeUsedForBubble(&item)) return false;
    const MonetizationPolicy policy = MonetizationManager::Instance().policy();
    // The lower bound is excluded and the upper one included: with bounds of 2 and 5, a rarity of
    // 2 is refused and 5 passes. A negative level difference refuses every item.
    return item.rarity > static_cast<float>(policy.minRarityForBubble)
        && item.rarity <= static_cast<float>(policy.maxRarityForBubble) && policy.maxLevelDifferenceBubble >= 0;
}
}

// ---- The pickers --------------------------------------------------------------------------------------------------

void ItemsGameTestHelper::updatedForCraftItemsGameTest()
{
    // The running table has to be known first, because the dropdown compares it with the last one
    // and may then replace tableId before the groups are listed.
    initTableId();
    baseTableDropDown();
    baseFillItemsDictionary();
    drawItemPicker();
}

void ItemsGameTestHelper::updateForSaleGameTest()
{
    initTableId();
    baseFillItemsDictionary();
    drawItemPicker();
}

void ItemsGameTestHelper::updateForExtraObjectGameTest()
{
    Label("");
    initTableId();
    fillItemsDictionaryFlyBonusExtraObject();
    drawItemPicker();
}

void ItemsGameTestHelper::updateForBubbleGameTest()
{
    Label("");
    initTableId();
    fillItemsDictionaryBubble();
    drawItemPicker();
}

// ---- What they offer ----------------------------------------------------------------------------------------------

bool ItemsGameTestHelper::groupCondition(const MergeItemGroup& group) const
{
    // A group without a table id fits any table. One with an id is listed for that table alone, so
    // none of these appear while tableId is empty.
    return (group.itemGroupTableId.empty() || group.itemGroupTableId == tableId) && group.showGroupAtGameTest;
}

void ItemsGameTestHelper::baseFillItemsDictionary()
{
    fill([this](const MergeItem& item) { return itemCondition(item); }, EmptyGroups::Listed);
}

void ItemsGameTestHelper::fillItemsDictionaryFlyBonusExtraObject()
{
    // With no running game the fill is skipped, and the groups listed earlier stay.
    if (runningGame()) fill(&isOfferedAsExtraObject, EmptyGroups::LeftOut);
}

void ItemsGameTestHelper::fillItemsDictionaryBubble()
{
    if (runningGame()) fill(&isOfferedInBubble, EmptyGroups::LeftOut);
}

void ItemsGameTestHelper::fill(const std::function<bool(const MergeItem&)>& accepts, EmptyGroups emptyGroups)
{
    // The exchange stores the new table and hands back the old one, so the groups are rebuilt when
    // the table changes and not on each draw. This also keeps isOfferedAsExtraObject from logging
    // the same mistakes on every pass. Until there is a table, both sides are empty and nothing is
    // listed.
    if (std::exchange(previousTable, tableId) == tableId) return;
    groupsLevelsPairs.clear();
    // Makes baseSearchItemsDictionary run again for an unchanged search text. Without this the
    // picker would go on showing the groups of the former table.
    previousSearch.reset();
    for (const auto& [id, group] : ItemsList::Instance().itemGroups()) {
        if (!groupCondition(*group)) continue;
        Texts levels;
        for (const MergeItem* item : group->items)
            if (accepts(*item)) levels.push_back(std::to_string(item->level));
        if (!levels.empty() || emptyGroups == EmptyGroups::Listed) groupsLevelsPairs.set(id, std::move(levels));
    }
}

// ---- Their controls -----------------------------------------------------------------------------------------------

void ItemsGameTestHelper::initTableId()
{
    const auto runner = runningGame();
    // Overwritten on each draw, so a table picked by the tester has to be put back by
    // baseTableDropDown.
    tableId = runner ? Choice(runner->currentTableId()) : std::nullopt;
    Label("Current Table: " + tableId.value_or(""));
}

void ItemsGameTestHelper::baseTableDropDown()
{
    // With A running, a pick of B holds on later draws because A is still the running table. Once
    // C runs, the pick falls back to C.
    if (std::exchange(chosenOnTable, tableId) != tableId) chosenTable = tableId;
    // Taken before the dropdown is drawn, so a new pick reaches tableId on the next draw.
    tableId = chosenTable;
    DropdownFormatted("Table", chosenTable, MergeTablesManager::Instance().activeTableIds());
}

void ItemsGameTestHelper::drawItemPicker()
{
    baseSearchItemsDictionary();
    baseGroupDropDown();
    baseItemLevelDropDown();
}

void ItemsGameTestHelper::baseSearchItemsDictionary()
{
    search = TextField("Search in group: ", search);
    // An unset previousSearch differs even from an empty text, so a fresh list is copied at least
    // once. An empty search is found in every id and keeps all groups.
    if (std::exchange(previousSearch, search) == search) return;
    groupsLevelsPairsSearch.clear();
    for (const auto& [id, levels] : groupsLevelsPairs)
        if (id.find(lowerCase(search)) != std::string::npos) groupsLevelsPairsSearch.set(id, levels);
}

void ItemsGameTestHelper::baseGroupDropDown()
{
    DropdownFormatted("Group", groupId, PageTexts::keysOf(groupsLevelsPairsSearch), [this](const std::string& id) {
        groupId = id;
        // The levels are copied at the moment of the pick, so they remain on offer when a later
        // search hides the group.
        if (const Texts* levels = groupsLevelsPairsSearch.get(id)) items = *levels;
    });
}

void ItemsGameTestHelper::baseItemLevelDropDown()
{
    DropdownFormatted("Item Level", itemLevel, items);
}

// ---- The result ---------------------------------------------------------------------------------------------------

ItemRef ItemsGameTestHelper::getItem() const
{
    // The level is text that fill wrote with to_string, so stoi can read it back.
    return groupId && itemLevel ? ItemListBuilder::getItem(*groupId, std::stoi(*itemLevel)) : nullptr;
}

std::optional<std::vector<MergeItemQuantity>> ItemsGameTestHelper::getItemQuantity(int count) const
{
    const ItemRef item = getItem();
    if (!item) return {};
    // One entry that carries the whole count, not one entry for each piece.
    return std::vector{MergeItemQuantity(item->serializeId(), count)};
}

bool ItemsGameTestHelper::inDemand(const MergeItemGroup& group, const MergeGameRunner& gameRunner)
{
    // The last item stands for the whole group, which must not be empty. Groups that do not end in
    // a factory are in demand regardless of the board.
    const MergeItem& top = *group.items.back();
    if (top.specialItemType != SpecialItemType::Factory && top.specialItemType != SpecialItemType::AnimalFactory)
        return true;
    // Only constructed buildings count, so a factory that is still being built leaves its group in
    // demand.
    const auto isBuilt = [&](MergePoint point) {
        return gameRunner.mergeRules().isBuildingConstructed(gameRunner.getCell(point));
    };
    return gameRunner.tableController->getItemsCountWithMatchingConditions(top.serializeId(), isBuilt) == 0;
}

}
