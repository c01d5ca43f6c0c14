/*
 * Moves the main island's builder and order factories to their new item chains. First the order
 * records of the factories are copied to animal factories. Then each target's cells are found by
 * their stored key, lowered where the chain has shrunk, and their constructions finished or
 * refunded. Surplus animal factories and replaced keys are dealt with last, since both depend on
 * what that loop leaves behind.
 */
#include "board/migrations/builder_bakery_migration_1_16_330.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/records/record_lists.h"
#include "economy/orders/orders_manager.h"
#include "economy/records/progress_actions.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "features/delivery/object_delivery_controller.h"
#include "popups/discoveries/discoveries_manager.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/in_game_event_info.h"

#include <set>

namespace quarrytide {

struct BuilderBakeryMigration1_16_330::MigrationTarget {
    const char* ID; // A part of the key under which the content was stored.
    const char* migrateToId;
    int decreaseLevelBy = 0;
};

namespace {
// With more deliveries than this, a construction counts as finished.
constexpr int MOST_REFUNDED_DELIVERIES = 2;

// The old chain's finished builder is loaded as the new chain's finished builder already.
constexpr auto OLD_FINISHED_BUILDER = "builder-hero:6";
}

void BuilderBakeryMigration1_16_330::applyMigrations()
{
    static constexpr MigrationTarget migrationTargets[] = {
        {"builder-hero", "builder-hero", 1},
        {"bakery-factory", "bakery-animal-factory"},
        {"confectionery-factory", "confectionery-animal-factory"},
        {"dairy-plant-factory", "dairy-plant-animal-factory"},
        {"fast-food-factory", "fast-food-animal-factory"},
        {"weaving-factory", "weaving-animal-factory"},
    };

    copyFactoriesToAnimalFactories();

    // Refunds wait unseen, and become one parcel when the board next starts.
    const Own<ObjectDeliveryController> deliveries = targetController()->objectDeliveryController();
    deliveries->sendToWaiting = true;
    const ScopeExit stopWaiting([&] { deliveries->sendToWaiting = false; });

    for (const MigrationTarget& target : migrationTargets) {
        const auto suitableCell = [&](const MergeCellContent& content) {
            // A match anywhere in the key will do: "bakery-factory" is found in
            // "bakery-factory:3", but not in "bakery-animal-factory:3".
            return content.originalItemId.find(target.ID) != std::string::npos;
        };
        for (const Own<MergeCell>& cell : cellsWhere(suitableCell)) {
            if (target.decreaseLevelBy > 0) lowerLevel(*cell, target);
            // Reads the content from the cell again, because lowerLevel may have put a banknote
            // there.
            settleConstruction(*cell, target);
        }
    }
    // Has to follow the loop, which clears factories that were hardly begun. Otherwise such a one
    // could count as the first of its group and cost a finished one its place.
    removeExcessAnimalFactories();
    DiscoveriesManager::Instance().removeKnownItems(replacedItemIds);
}

void BuilderBakeryMigration1_16_330::copyFactoriesToAnimalFactories() const
{
    const Own<MergePlayer> player = MergeApi::Instance().currentPlayer();
    const auto orders = findRecord(player->ordersInfos, &PlayerOrders::tableId, targetTable());
    if (!orders) return;
    // The old entries stay in their own list and the copies are appended, so a second run would
    // add them twice.
    for (const Own<OrderObject>& factory : orders->factories) {
        const auto animalFactory = make<AnimalFactoryObject>();
        animalFactory->objectId = factory->objectId;
        animalFactory->factoryExperience = factory->factoryExperience;
        animalFactory->factoryLevel = factory->factoryLevel;
        orders->animalFactories.push_back(animalFactory);
    }
    OrdersManager::Instance().updateOrdersInPlayer(
        orders, make<IngredientSaveAction>(*player->ingredients), PendingActionMode::SaveAndNotifyImmediately);
}

// An item that falls below the first level turns into a banknote.
void BuilderBakeryMigration1_16_330::lowerLevel(MergeCell& cell, const MigrationTarget& target)
{
    MergeCellContent& content = *cell.content();
    const bool isLoweredAlready = content.originalItemId == OLD_FINISHED_BUILDER;
    // Level 3 becomes 2, and level 0 becomes -1, which no item has. A builder stored under the
    // finished key keeps the level it was loaded with.
    const int level = content.item->level - (isLoweredAlready ? 0 : target.decreaseLevelBy);
    if (level < 0) return cell.setContent(MergeRules::createCellContent(ItemListBuilder::getItem("banknotes-item", 0)));
    replacedItemIds.push_back(content.originalItemId);
    // Just the item is exchanged. The rest of the content stays, and settleConstruction still
    // needs its requirements.
    content.item = ItemListBuilder::getItem(target.migrateToId, level);
}

void BuilderBakeryMigration1_16_330::settleConstruction(MergeCell& cell, const MigrationTarget& target) const
{
    MergeCellContent& content = *cell.content();
    if (content.requiredItems.empty()) return;
    // The first requirement alone decides. With 3 delivered the construction is finished, with 1
    // or 2 they are refunded and the cell is cleared, and with 0 it is cleared without a refund.
    const int delivered = content.requiredItems.front().currentAmount;
    if (delivered > MOST_REFUNDED_DELIVERIES) {
        content.tag = MergeCellContentTag::ConstructionDone;
        content.remainingItems = 0;
        content.remainingProductionLimit = 0;
        content.lastItemRespawn = BackendTime::Unknown;
        content.requiredItems.clear();
        return;
    }
    // The refund is paid in items of the new chain, one level below the construction: 2 deliveries
    // to an item of level 5 give 2 items of level 4. It comes before the cell is cleared, because
    // content refers to what the cell holds.
    if (delivered > 0)
        TransactionBenefitProcessor::give(
            TransactionBenefit::mergeItemBenefit(target.migrateToId, content.item->level - 1, delivered, targetTable()),
            RefererCategory::Migration, InGameEventInfo::createForTable(targetTable()));
    cell.setContent({});
}

// The first animal factory of each group stays.
void BuilderBakeryMigration1_16_330::removeExcessAnimalFactories() const
{
    const auto isFactory = [](const MergeCellContent& content) {
        return content.item->specialItemType == SpecialItemType::AnimalFactory;
    };
    std::set<std::string> groups;
    // The insertion fails for a group that was seen before, so the later cells in the board's
    // order are emptied.
    for (const Own<MergeCell>& cell : cellsWhere(isFactory))
        if (!groups.insert(cell->content()->item->groupId).second) cell->setContent({});
}

}
