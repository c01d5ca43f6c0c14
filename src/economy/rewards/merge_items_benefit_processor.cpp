/*
 * Sorts the items of a bundle by table and hands each table its share in one delivery, then has
 * the buffered actions sent. The backend path does nothing here, so the two ways of crediting
 * never add the same items twice.
 */
#include "economy/rewards/merge_items_benefit_processor.h"

#include "backend/player/api_pending_actions.h"
#include "board/electors/electors_manager.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/experience/experience_manager.h"

namespace quarrytide {

namespace {
void deliverToTable(const std::string& tableId, const std::vector<MergeItemQuantity>& items)
{
    const auto table = MergeTablesManager::Instance().getOrCreateTableController(tableId);
    if (!table) return;
    // The experience controller is that of the main table, whichever table receives the items.
    const auto experience = ExperienceManager::Instance().getOrCreateExperienceController(MAIN_TABLE_ID);
    const auto electors = ElectorsManager::Instance().getOrCreateElectorsController(tableId, table, experience);
    table->addItemsToObjectDelivery(electors, items);
}
}

// Items that the backend credits arrive with the next player record.
void MergeItemsBenefitProcessor::applyBenefit(const Guid&, Player&, const TransactionBenefit&, BackendTime) { }

void MergeItemsBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType, const TransactionBenefit& benefit,
    RefererCategory, const Own<InGameEventInfo>&, const std::string&, GameEconomyType)
{
    OrderedMap<std::string, std::vector<MergeItemQuantity>> itemsOfTables;
    // Items for tables A, B and A become two deliveries: two items for A, in their order in the
    // bundle, and one for B. Items without a table id share one group.
    for (const MergeItemBenefit& item : benefit.mergeItems) itemsOfTables[item.tableId.value_or("")].push_back(item);
    for (const auto& [tableId, items] : itemsOfTables) deliverToTable(tableId, items);
    ApiPendingActions::sendFromBuffer();
}

std::optional<PaymentConfirmationInfo> MergeItemsBenefitProcessor::getConfirmation(const TransactionBenefit& gift)
{
    return confirmationIf(!gift.mergeItems.empty());
}

}
