#include "devtools/pages/economy/orders_controller_game_test.h"

#include "board/rules/merge_rules.h"
#include "catalogue/items_list.h"
#include "devtools/pages/page_texts.h"
#include "economy/orders/i_orders_controller.h"
#include "economy/orders/orders_manager.h"
#include "economy/records/currencies.h"

namespace quarrytide {

void OrdersControllerGameTest::drawWidget()
{
    if (namesByGroup.empty()) listIngredients();
    drawTableAndQuantity({"1", "5", "10", "50", "100"});
    DropdownFormatted("Group", groupId, PageTexts::keysOf(namesByGroup));
    DropdownFormatted("Item", name, groupId ? namesByGroup.at(*groupId) : Texts());

    const auto orders = controller(&OrdersManager::tryGetOrdersController);
    if (QuantityButton("Add Ingredient") && name)
        orders->addIngredient(amount(), itemsByName.at(*name), RefererCategory::Unknown, {});
    if (QuantityButton("Use Ingredient") && name) orders->useIngredient(amount(), itemsByName.at(*name));
}

void OrdersControllerGameTest::listIngredients()
{
    const auto& groups = ItemsList::Instance().itemGroups();
    for (const auto& [id, group] : std::map<std::string, const MergeItemGroup*>(groups.begin(), groups.end())) {
        for (const MergeItem* item : group->items) {
            if (!MergeRules::isOrderItem(item->mergeConsumableType)) continue;
            namesByGroup[id].push_back(item->displayName.untranslated());
            itemsByName.emplace(item->displayName.untranslated(), item);
        }
    }
}

}
