/*
 * Builds, serializes and merges reward bundles. The factories set either a plain amount, as for
 * coins and crystals, or an entry that names its table: energy, workers and islands go through
 * onlyWith, merge items through addMergeItem. The two fields methods describe the JSON form, and
 * clone depends on them, so a member missing there is also lost in a copy. mergeBenefits folds
 * several bundles into a new one and leaves its inputs as they were.
 */
#include "economy/records/transaction_benefit.h"

#include "board/model/merge_item_id.h"
#include "data/records/or_null.h"
#include "economy/records/amounts.h"

namespace quarrytide {

void AdditionalBenefit::fields(Fields& f)
{
    f("entityType", entityType);
    f("amount", amount);
    f("parentId", orNull(parentId));
    f("extraInfo", orNull(extraInfo));
}

void TransactionBenefit::fields(Fields& f)
{
    // Amounts that aren't positive and empty lists are left out of the JSON. Reading it back
    // leaves those members at their defaults, which is why clone turns a negative amount into 0.
    f("coins", coins, ifPositive);
    f("balances", balances, ifNotEmpty);
    f("crystals", crystals, ifPositive);
    f("mergeItems", mergeItems, ifNotEmpty);
    f("category", orNull(category));
    f("additionalBenefits", additionalBenefits, ifNotEmpty);
    f("energy", energy, ifPositive);
    f("experience", experience, ifPositive);
}

// Makes a bundle with a single additional benefit and nothing else. The plain amounts stay 0: an
// energy benefit of 50 has one entry with amount 50, while its energy member is still 0.
static TransactionBenefit onlyWith(EntityType type, int amount, const std::string& table, const std::string& info = {})
{
    AdditionalBenefit entry;
    entry.entityType = type;
    entry.amount = amount;
    entry.parentId = table;
    entry.extraInfo = info;
    TransactionBenefit benefit;
    benefit.additionalBenefits = {entry};
    return benefit;
}

TransactionBenefit TransactionBenefit::coinsBenefit(int amount)
{
    TransactionBenefit benefit;
    benefit.coins = amount;
    return benefit;
}

TransactionBenefit TransactionBenefit::crystalsBenefit(int amount)
{
    TransactionBenefit benefit;
    benefit.crystals = amount;
    return benefit;
}

TransactionBenefit TransactionBenefit::energyBenefit(int amount, const std::string& table)
{
    return onlyWith(EntityType::Energy, amount, table);
}

TransactionBenefit TransactionBenefit::unlimitedEnergyBenefit(int time, const std::string& table)
{
    return onlyWith(EntityType::UnlimitedEnergy, time, table);
}

TransactionBenefit TransactionBenefit::workersBenefit(int duration, const std::string& table)
{
    return onlyWith(EntityType::TemporaryWorker, duration, table);
}

TransactionBenefit TransactionBenefit::extraIslandBenefit(const std::string& islandId, const std::string& table)
{
    // The amount is 1 because the entry stands for one island. Which island it is travels in
    // extraInfo.
    return onlyWith(EntityType::ExtraIsland, 1, table, islandId);
}

TransactionBenefit TransactionBenefit::mergeItemBenefit(
    const std::string& groupId, int level, int amount, const std::string& table)
{
    TransactionBenefit benefit;
    // The group and level are joined into one serialized id, the form in which a bundle stores its
    // items.
    BonusGiftExtensions::addMergeItem(benefit, MergeItemId{groupId, level}, amount, table);
    return benefit;
}

TransactionBenefit TransactionBenefit::clone() const
{
    return toJSON().read<TransactionBenefit>();
}

void BonusGiftExtensions::addMergeItem(
    TransactionBenefit& gift, const MergeItemId& item, int amount, const std::string& tableId)
{
    gift.mergeItems.emplace_back(item.serializeId(), amount, tableId);
}

void BonusGiftExtensions::addMergeItem(
    TransactionBenefit& gift, const MergeItemQuantity& quantity, const std::string& tableId)
{
    gift.mergeItems.emplace_back(quantity.mergeItemSerializationId, quantity.amount, tableId);
}

TransactionBenefit BonusGiftExtensions::mergeBenefits(std::span<const TransactionBenefit> benefits)
{
    TransactionBenefit sum;
    OrderedMap<std::string, OrderedMap<std::string, int>> itemsOfTables;
    for (const TransactionBenefit& benefit : benefits) {
        sum.coins = addAmount(sum.coins, benefit.coins);
        sum.crystals = addAmount(sum.crystals, benefit.crystals);
        sum.experience = addAmount(sum.experience, benefit.experience);
        sum.energy = addAmount(sum.energy, benefit.energy);
        // These entries are appended in input order and not summed, so two energy entries for one
        // table stay two entries.
        sum.additionalBenefits.insert(
            sum.additionalBenefits.end(), benefit.additionalBenefits.begin(), benefit.additionalBenefits.end());
        for (const MergeItemBenefit& item : benefit.mergeItems) {
            // Amounts are summed by table first, then by item: 2 and 3 of one item for "main"
            // become a single entry of 5, while the same item for another table keeps its own. An
            // item without a table shares the key "" with one whose table id is empty, and comes
            // out with the empty id.
            int& amount = itemsOfTables[item.tableId.value_or("")][item.mergeItemSerializationId];
            amount = addAmount(amount, item.amount);
        }
    }
    for (const auto& [table, items] : itemsOfTables)
        for (const auto& [item, amount] : items) sum.mergeItems.emplace_back(item, amount, table);
    return sum;
}

}
