/*
 * Adds or uses ingredients in the orders of a chosen table. The first draw sorts the order items
 * into groups; the tester then picks a group, an item by its untranslated name and a quantity. On
 * a click the name leads back to the item through its serialization id.
 */
#include "devtools/pages/economy/orders_controller_game_test.h"

#include "board/controllers/i_orders_controller.h"
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "devtools/pages/page_texts.h"
#include "economy/orders/orders_manager.h"
#include "economy/records/currencies.h"

namespace quarrytide {

void OrdersControllerGameTest::drawWidget()
{
    // Later draws find the map filled and skip the search. If no item qualified, it would run
    // again on each draw.
    if (groupsSerializatIdsPairs.empty()) listIngredients();
    drawTableAndQuantity({"1", "5", "10", "50", "100"});
    DropdownFormatted("Group", groupId, PageTexts::keysOf(groupsSerializatIdsPairs));
    DropdownFormatted("Item", name, namesInGroup());

    // A lambda, so that name is dereferenced only after the click and the test for a chosen name.
    const auto item = [this] { return ItemListBuilder::getItemBySerializationId(serializationIds.at(*name)); };
    const auto orders = controller(&OrdersManager::tryGetOrdersController);
    if (QuantityButton("Add Ingredient") && name) orders->addIngredient(amount(), item(), RefererCategory::Unknown, {});
    if (QuantityButton("Use Ingredient") && name) orders->useIngredient(amount(), item());
}

OrdersControllerGameTest::Texts OrdersControllerGameTest::namesInGroup() const
{
    Texts names;
    if (!groupId) return names;
    for (const std::string& key : groupsSerializatIdsPairs.at(*groupId))
        names.push_back(ItemListBuilder::getItemBySerializationId(key)->displayName.untranslated());
    return names;
}

void OrdersControllerGameTest::listIngredients()
{
    const auto& groups = ItemsList::Instance().itemGroups();
    // Copying into a std::map visits the groups in the order of their ids, which settles which
    // item keeps a name that several share.
    for (const auto& [id, group] : std::map<std::string, const MergeItemGroup*>(groups.begin(), groups.end())) {
        for (const MergeItem* item : group->items) {
            if (!MergeRules::isOrderItem(item->mergeConsumableType)) continue;
            // The group's entry is created only here, so a group without order items never reaches
            // the dropdown.
            groupsSerializatIdsPairs[id].push_back(item->serializeId());
            serializationIds.emplace(item->displayName.untranslated(), item->serializeId());
        }
    }
}

}
