/*
 * Builds a factory's merge group from its rows, the position of a row being its level.
 * factoryLevel fills in what materials and buildings need, and a row with the Factory role then
 * goes through makeProducing, which adds the timed production and the weighted products.
 */
#include "catalogue/kit/factory_family.h"

namespace quarrytide {

namespace {

MergeItem factoryLevel(const FactoryLevel& row, int level)
{
    MergeItem item{.displayName = row.displayName,
        .size = row.size,
        .constructionDuration = row.constructionDuration,
        .creationExperience = level,
        .itemCenterPoint = row.itemCenterPoint,
        .creationBanknotes = level};
    if (row.role == FactoryRole::Material) {
        // Just the first level gets a rarity here. addGroup derives the others from it, so a group
        // that starts with another role would lack that base.
        if (level == 0) item.rarity = 1;
        item.removingExperience = level + 1;
        item.allowSelling = true;
        // Materials stop here, so the row's allowSelling and extra object values have no effect on
        // them.
        return item;
    }
    item.specialItemType = SpecialItemType::Buildings;
    item.allowSelling = row.allowSelling;
    item.useAsExtraObject = row.useAsExtraObject;
    item.extraObjectOffsetY = row.extraObjectOffsetY;
    return item;
}

void makeProducing(MergeItem& item, const FactoryGroup& factory)
{
    // Replaces the Buildings type that factoryLevel has set, so this has to run second.
    item.specialItemType = SpecialItemType::AnimalFactory;
    item.mergeAbility = factory.factoryMergeAbility;
    item.productionMode = ProductionMode::FreeProduction;
    item.productionRenewals = ProductionRenewals::TimeConstrained;
    item.productionItemsInBatch = 5;
    item.productionBatchRespawn = MergeItem::hours(6);
    item.complexity = 5;
    item.showInfo = true;
    item.connectedSourceGroupId = factory.source;
    item.connectedMineGroupId = factory.mine;
    std::vector<ProducedGroup> groups;
    for (const FactoryProduct& product : factory.products) groups.push_back(levels(product.groupId, {product.weight}));
    item.producedItems = weighted(std::move(groups));
}

}

MergeItemGroup buildFactory(const FactoryGroup& factory)
{
    MergeItemGroup group{.id = factory.id,
        .displayName = factory.displayName,
        .itemDiscoveriesTab = factory.tab,
        .discoveriesGroupsOrder = factory.order,
        .itemGroupTableId = factory.tableId,
        .showGroupAtGameTest = factory.showGroupAtGameTest};
    int level = 0;
    for (const FactoryLevel& row : factory.levels) {
        MergeItem& item = group.add(factoryLevel(row, level++));
        if (row.role == FactoryRole::Factory) makeProducing(item, factory);
    }
    return group;
}

}
