#pragma once

#include "board/model/merge_item_id.h"
#include "board/model/merge_item_types.h"
#include "board/model/merge_produced_items.h"
#include "board/model/merge_required_items.h"
#include "board/model/merge_size.h"
#include "engine/core/task.h"
#include "engine/core/vector.h"

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace quarrytide {

// An item type: one level of an item group. The catalogue makes every record once and keeps it as long as the program
// runs; everybody else holds a `const MergeItem*`, or an ItemRef where there may be none. Times are milliseconds.
struct MergeItem {
    TranslationKey displayName;
    TranslationKey generalName;
    int level = 0; // The catalogue sets the level and the group id.
    std::string groupId;
    MergeSize size;
    MergeAbility mergeAbility = MergeAbility::Mergeable;
    ProductionMode productionMode = ProductionMode::NoProduction;
    ProductionRenewals productionRenewals = ProductionRenewals::NoConstrains;
    float rarity = 0; // The item's worth. The catalogue derives it for the higher levels.
    bool forbidRarityOverride = false;
    Color highlightColor;
    int sellPrice = 0;
    int purchasePrice = 0;
    int purchasePriceCoins = 0;
    bool prohibitSelling = false;
    bool prohibitAdvertising = false;
    std::string mainChestForItemGroup; // the animal factory group that this chest feeds
    int productionLimit = 0; // A producer's total stock, or 0 for no limit.
    int productionItemsInBatch = 0;
    bool productionStartEmpty = false;
    int64_t productionBatchRespawn = 0;
    std::vector<int64_t> dynamicRespawnTimer;
    int64_t constructionDuration = 0;
    int minBatchSize = 0;
    int batchScatter = 0; // A batch holds from 0 to batchScatter - 1 extra items.
    bool giftOnly = false;
    int energyRequired = 0;
    int creationExperience = 0;
    int removingExperience = 0;
    int collectionExperience = 0;
    bool forceConsumableHighlight = false;
    bool produceOnDeath = false;
    CheckedOptional<ProducedFixedItem> createOnRemoveItem;
    SpecialItemType specialItemType = SpecialItemType::None;
    ElectorType electorType = ElectorType::None;
    FactoryType factoryType = FactoryType::None;
    HeroType heroType = HeroType::None;
    SpecialShineItemType specialShineItemType = SpecialShineItemType::None;
    float itemPointerYOffset = 50;
    float levelOverlayWidgetOffset = 0;
    int itemAnimationOffsetY = 0;
    CheckedOptional<ItemRemovingPhase> removingPhase;
    bool collectableRequiresHigherLevel = false;
    bool isSourceMineReloading = false;
    int upgradeLevel = 0;
    int complexity = 1;
    bool allowSellingIfNotLast = false;
    bool allowSelling = false;
    std::string connectedSourceGroupId;
    std::string connectedMineGroupId;
    bool allowMoving = true;
    std::string replaceWithGroupId; // the item type that old boards get in place of this one
    int replaceWithLevel = 0;
    bool deletedItem = false;
    MergeConsumableType mergeConsumableType = MergeConsumableType::None;
    int consumableAmount = 0;
    CheckedOptional<MergeProducedItems> producedItems;
    CheckedOptional<MergeProducedItemsSets> producedItemsSets;
    CheckedOptional<MergeRequiredItems> requiredItems;
    bool hideInCreatedFrom = false;
    CheckedOptional<MergeItemId> discoveriesItemLink;
    bool hideInDiscoveries = false;
    int discoveriesOrder = 0;
    TranslationKey heroDescription;
    int producedInfinityEnergy = 0;
    int extraObjectOffsetY = -55;
    bool useAsExtraObject = false;
    bool showInfo = false;
    TranslationKey itemInfo;
    Vector2 itemCenterPoint;
    bool allowSpeedUpBonusWorker = false;
    int creationBanknotes = 0;

    static constexpr float RARITY_TO_DOLLARS = 50;
    static const MergeItem DullItem; // The result of a draw that yields nothing.

    static constexpr int64_t hours(int64_t h) { return h * 3600000; }
    static constexpr int64_t minutes(int64_t m) { return m * 60000; }
    static constexpr float dollarRarity(float value) { return value * RARITY_TO_DOLLARS; }
    static constexpr float rarityToDollars(float rarity) { return rarity / RARITY_TO_DOLLARS; }

    // The stored key, such as wood-chest:2.
    std::string serializeId() const { return groupId + ':' + std::to_string(level); }
    int displayLevel() const { return level + 1; }
    bool multiCell() const { return size.width > 0 || size.height > 0; }
    bool hasRarity() const { return rarity > 0; }
    int64_t itemRespawnTime() const
    {
        return productionItemsInBatch == 0 ? 0 : productionBatchRespawn / productionItemsInBatch;
    }
    TranslationKey getGeneralName() const { return generalName.empty() ? displayName : generalName; }
    bool Equals(const MergeItem* other) const { return other && level == other->level && groupId == other->groupId; }
};

template <>
inline constexpr bool livesForever<const MergeItem*> = true;

// What the merge rules say about one item on the board.
struct MergeItemInfo {
    MergeProducedByInteraction producedByInteraction = MergeProducedByInteraction::None;
    bool hasLevel = false;
    bool isBlocked = false;
    bool isHidden = false;
    bool canConsume = false;
    int consumeAmount = 0;
    bool canRemove = false;
    bool isMaxLevel = false;
    ItemRef producedOnMerge;

    bool canMerge() const { return producedOnMerge; }
};

// The order of lists for the player: by group id, small and capital letters alike, then by level.
bool comesBefore(const MergeItem& a, const MergeItem& b);
std::vector<const MergeItem*> toMergeItemsOrderedList(std::vector<const MergeItem*> items);
// The first item of each key.
std::vector<const MergeItem*> getUniqueMergeItems(std::span<const MergeItem* const> items);

}
