#pragma once

#include "board/model/item_drop_quantities.h"
#include "board/model/item_ref.h"
#include "data/translations/translation_key.h"
#include "engine/core/checked_optional.h"
#include "engine/core/guid.h"
#include "engine/core/per_run.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace quarrytide {

class ItemsList;
struct MergeCellContent;

// Changes a board content that was just created from an entry.
using MergeContentPostProcessor = void (*)(MergeCellContent&);

// The weights of some levels of one group. A level below 0 stands for a draw that yields nothing.
struct ProducedGroup {
    std::string groupId;
    std::vector<std::pair<int, int>> levelProbabilityMap; // level and weight, in the order in which they were added
    MergeContentPostProcessor postProcessor = nullptr;
};

struct ProducedFixedItem {
    std::string groupId;
    int level = 0;
    MergeContentPostProcessor postProcessor = nullptr;

    friend bool operator==(const ProducedFixedItem& a, const ProducedFixedItem& b)
    {
        return a.level == b.level && a.groupId == b.groupId;
    }
};

// One entry of a draw list.
struct ItemProbabilityPair {
    ItemRef item;
    int probability = 0;
    float percentage = 0; // The entry's share of the total weight. Only weighted tables set it.
    MergeContentPostProcessor postProcessor = nullptr;
};

// What a draw yields.
struct NewMergeItem {
    ItemRef item;
    MergeContentPostProcessor postProcessor = nullptr;
};

// Weighted picks, shared by drop tables and required items.
struct ProbabilityManager {
    // One entry for each level of each group, shuffled anew in each run. Throws when a group is not registered.
    static std::vector<ItemProbabilityPair> getProbabilityPairs(
        const std::vector<ProducedGroup>& producedGroups, const ItemsList& allItems);
    static int getTotalProbability(const std::vector<ItemProbabilityPair>& probabilityPairs);
    // The entry whose range of the running sum holds the target; the first one when none does. An empty list
    // throws.
    static const ItemProbabilityPair& getRandomElement(
        const std::vector<ItemProbabilityPair>& probabilityPairs, int targetProbability);
};

// What a producer, a set of a chest or a removal phase can yield: weighted groups, or else a fixed list in payout
// order. The catalogue turns it into a draw list once, at the start; from then on it never changes.
struct MergeProducedItems {
    ItemDropQuantities dropQuantities = ItemDropQuantities::minAmount(1);
    TranslationKey setAlias; // The heading of a chest's set in the item information.
    std::vector<ProducedGroup> producedGroups;
    std::vector<ProducedFixedItem> fixedItems;

    std::vector<ItemProbabilityPair> probabilityPairs;
    bool fixedItemsMode = false;
    int totalProbability = 0;

    // Throws when a group is not registered.
    void generateProbabilityPairs(const ItemsList& allItems);
    int getFixedItemsCount() const { return static_cast<int>(fixedItems.size()); }

    // The drop number `creatingIndex` of the content with this id. Within a run it is always the same; the next run
    // shuffles the draw lists anew. A preferred item is taken whenever the table holds it.
    NewMergeItem getNext(int creatingIndex, const MergeItem* preferredGeneratedItem, const Guid& seed) const;
    // A free draw; a fixed list still goes by the index.
    NewMergeItem getNext(int creatingIndex, const MergeItem* preferredGeneratedItem = nullptr) const;
    // The item with the lowest weight in what is left of the content's batch, or else in its next one, and its index;
    // none and 0 without drops.
    std::pair<ItemRef, int> getRarestDrop(const MergeCellContent& content) const;

    // The distinct items of the draw list.
    std::vector<const MergeItem*> getProducedItems() const;

    // For entries whose item comes to the board blocked.
    static void switchToBlockedItem(MergeCellContent& content);

    // For developers: every draw writes a line into the log.
    static PerRun<bool> debugProbabilities;

private:
    NewMergeItem draw(int creatingIndex, int target, const MergeItem* preferred) const;
};

// The tables of a chest. They are paid out from the last one to the first.
struct MergeProducedItemsSets {
    std::vector<MergeProducedItems> producedSets;

    static MergeProducedItemsSets init() { return {}; }
    MergeProducedItemsSets& add(MergeProducedItems set) &
    {
        producedSets.push_back(std::move(set));
        return *this;
    }
    MergeProducedItemsSets&& add(MergeProducedItems set) && { return std::move(add(std::move(set))); }
};

// One step of clearing an obstacle.
struct PhaseData {
    int64_t phaseDuration = 0; // In milliseconds.
    int energyCount = 0;
    int removingExperience = 0;
    ItemDropQuantities itemQuantity;
    CheckedOptional<MergeProducedItems> producedItems;
};

struct ItemRemovingPhase {
    std::vector<PhaseData> phases;

    // An index below 0 counts as 0. One past the end is logged and answers the last phase.
    const PhaseData& getPhaseData(int index) const;
    bool isLastPhase(int index) const { return index >= static_cast<int>(phases.size()) - 1; }
};

}
