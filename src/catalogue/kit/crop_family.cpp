/*
 * Builds a crop's merge group and the group of its withered plant. The two name each other by id:
 * the field at level 3 leaves the withered plant when it is removed, and that plant drops levels 0
 * and 1 of the crop. Both groups therefore have to be in the catalogue, in either order.
 */
#include "catalogue/kit/crop_family.h"

namespace quarrytide {

namespace {

struct GrowingLevel {
    float rarity;
    int creationReward; // experience and banknotes
    int removingExperience;
};

constexpr GrowingLevel GROWING[] = {{0.06f, 0, 1}, {0.19f, 1, 2}, {0.57f, 2, 3}, {1.7f, 3, 4}};
// Positions in the group: FIELD is the last row of GROWING, and PRODUCT is the item added after
// the loop. Another row in GROWING would move both.
constexpr int FIELD = 3, PRODUCT = 4;

}

// minBatchSize is set to the whole batch, so deriveBatch doesn't compute a share of it.
MergeItem cropField(TranslationKey displayName, int itemsInBatch, const char* crop, const char* withered)
{
    return {.displayName = displayName,
        .mergeAbility = MergeAbility::NonMergeable,
        .productionMode = ProductionMode::FreeProduction,
        .productionRenewals = ProductionRenewals::TimeConstrained,
        .productionLimit = 2,
        .productionItemsInBatch = itemsInBatch,
        .productionBatchRespawn = MergeItem::hours(4),
        .minBatchSize = itemsInBatch,
        .createOnRemoveItem = ProducedFixedItem{withered, 0},
        .specialItemType = SpecialItemType::Crops,
        .itemPointerYOffset = 15,
        // The only entry: it is drawn although its weight is 0.
        .producedItems = weighted({{crop, {{PRODUCT, 0}}}})};
}

MergeItemGroup buildCrop(const CropGroup& crop)
{
    MergeItemGroup group{.id = crop.id,
        .displayName = crop.displayName,
        .parentGroupId = crop.parent,
        .linkedSubItemId = crop.withered,
        .itemDiscoveriesTab = crop.tab,
        .discoveriesGroupsOrder = crop.order,
        .itemGroupTableId = ""};
    int level = 0;
    for (const GrowingLevel& row : GROWING) {
        TranslationKey name = crop.levelNames[level];
        MergeItem& item =
            group.add(level == FIELD ? cropField(name, 4, crop.id, crop.withered) : MergeItem{.displayName = name});
        item.rarity = row.rarity;
        item.creationExperience = item.creationBanknotes = row.creationReward;
        item.removingExperience = row.removingExperience;
        item.allowSelling = true;
        ++level;
    }
    // Added after the four growing rows, which makes it level 4. Unlike them it doesn't set
    // allowSelling.
    group.add({.displayName = crop.levelNames[PRODUCT],
        .mergeAbility = MergeAbility::NonMergeable,
        .rarity = 1.7f,
        .collectionExperience = 3,
        .mergeConsumableType = MergeConsumableType::Crops,
        .consumableAmount = 1});
    return group;
}

MergeItemGroup buildWitheredCrop(const char* id, TranslationKey displayName, const char* crop)
{
    MergeItemGroup group{.id = id, .displayName = displayName};
    // The fixed list holds four items, three of level 0 and one of level 1, and
    // productionItemsInBatch states the same number, so change them together. As the group's one
    // item, this is the level 0 that cropField names.
    group.add({.displayName = displayName,
        .mergeAbility = MergeAbility::NonMergeable,
        .productionMode = ProductionMode::WorkerAndEnergy,
        .productionLimit = 1,
        .productionItemsInBatch = 4,
        .productionStartEmpty = true,
        .productionBatchRespawn = 15000,
        .energyRequired = 5,
        .produceOnDeath = true,
        .specialItemType = SpecialItemType::CropsRemoving,
        .producedItems = fixed({{crop, 0}, {crop, 0}, {crop, 0}, {crop, 1}})});
    return group;
}

}
