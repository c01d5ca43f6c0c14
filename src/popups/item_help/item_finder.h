#pragma once

#include "engine/core/object.h"

#include <optional>

namespace quarrytide {

class IMergeTableController;
struct MergeCellContent;
struct MergeItem;
struct MergeItemGroup;

enum class FindResultMessage {
    Unknown = 0,
    FoundParentItemCrop = 1,
    FoundParentItemPartCrop = 2,
    FoundSubItemCrop = 3,
    FoundParentItemFactory = 4,
    FoundParentItemPartFactory = 5,
    FoundParentMineFactory = 6,
    FoundParentSourceFactory = 7,
    FoundUnavaliableMineFactory = 8,
};

// Searches a board for the best way to a crop or a product: its producer, else a lower level of the producer's chain,
// else whatever drops that chain's pieces.
class ItemFinder {
public:
    struct ResultInfoData {
        Own<MergeCellContent> itemToShow; // None for a mine that the player hasn't reached yet.
        FindResultMessage resultMessageId = FindResultMessage::Unknown;
    };

    // A product comes from its factory, and a crop from the level below it. Other items have no producer.
    static const MergeItem* getParentItem(const MergeItem& item);

    ItemFinder(
        const IMergeTableController& tableController, const MergeItemGroup& wantedGroup, const MergeItem& producer);

    std::optional<ResultInfoData> getCropsInfoData() const;
    std::optional<ResultInfoData> getFactoryInfoData() const;

private:
    using Content = Own<MergeCellContent>;

    Content findItem(const MergeItem& item) const;
    Content findGroupItem(const std::string& groupId) const;
    Content findAnyItemFromGroup(const std::string& groupId) const;
    Content findSource() const;
    Content findMine() const;

    const IMergeTableController& tableController;
    const MergeItemGroup& wantedGroup;
    const MergeItem& producer;
};

}
