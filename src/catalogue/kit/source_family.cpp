#include "catalogue/kit/source_family.h"

namespace quarrytide {

namespace {

PhaseData drawingPhase(const SourceGroup& source, const DrawRow& row)
{
    const SourceWeights& w = row.weights;
    std::vector<ProducedGroup> groups;
    groups.reserve(8);
    groups.push_back(levels(source.animalFactory, {w.factory[0], w.factory[1], w.factory[2]}));
    groups.push_back(levels(source.id, {w.own}));
    groups.push_back(levels(BanknotesItem::ID, {w.banknotes[0], w.banknotes[1]}));
    groups.push_back(levels(HeroElector::ID, {w.hero}));
    groups.push_back(levels(BonusWorker::ID, {w.bonusWorker}));
    if (row.banknotesTwice) groups.push_back(levels(BanknotesItem::ID, {w.banknotes[0], w.banknotes[1]}));
    groups.push_back(levels(CropsIngredientElector::ID, {w.ingredient}));
    groups.push_back(levels(TapeItem::ID, {w.tape}));
    return {.energyCount = row.energy,
        .removingExperience = row.experience,
        .itemQuantity = ItemDropQuantities::minAmount(row.min).maxAmount(row.max),
        .producedItems = weighted(std::move(groups))};
}

ItemRemovingPhase removingPhase(const SourceGroup& source, const SourcePhases& plan)
{
    ItemRemovingPhase removing;
    for (const char* row = plan.drawRows; *row; ++row)
        removing.phases.push_back(drawingPhase(source, source.drawRows[static_cast<size_t>(*row - '1')]));
    std::vector<ProducedFixedItem> drops;
    if (plan.crate != SourcePhases::NONE) drops.push_back({source.id, plan.crate});
    drops.push_back({source.chest, plan.chest});
    removing.phases.push_back(
        closingPhase(plan.closingDuration, plan.closingEnergy, plan.closingExperience, std::move(drops)));
    return removing;
}

MergeItem sourceItem(const SourceLevel& level)
{
    MergeItem item{.displayName = level.displayName,
        .rarity = level.rarity,
        .productionLimit = level.productionLimit,
        .creationExperience = level.creationExperience,
        .removingExperience = level.removingExperience,
        .itemPointerYOffset = level.itemPointerYOffset,
        .creationBanknotes = level.creationBanknotes};
    if (level.role == SourceRole::Crate) {
        item.allowSelling = true;
        return item;
    }
    item.mergeAbility = MergeAbility::NonMergeable;
    item.productionMode = ProductionMode::WorkerAndEnergy;
    item.productionStartEmpty = true;
    item.produceOnDeath = true;
    item.specialItemType = SpecialItemType::Source;
    item.allowMoving = level.role != SourceRole::Obstacle;
    item.hideInDiscoveries = level.role == SourceRole::Obstacle;
    return item;
}

}

MergeItemGroup buildSource(const SourceGroup& source)
{
    MergeItemGroup group{.id = source.id,
        .displayName = source.displayName,
        .itemDiscoveriesTab = source.tab,
        .discoveriesGroupsOrder = source.order,
        .itemGroupTableId = source.tableId,
        .showGroupAtGameTest = source.showGroupAtGameTest};
    for (const SourceLevel& level : source.levels) group.add(sourceItem(level));
    for (const SourcePhases& plan : source.phases)
        group.records[static_cast<size_t>(plan.level)]->removingPhase = removingPhase(source, plan);
    return group;
}

}
