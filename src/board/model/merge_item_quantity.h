#pragma once

#include "board/model/item_ref.h"
#include "data/json/json_support.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

// An amount of one item type, named by its stored key, so that it can be read before the catalogue is needed.
struct MergeItemQuantity : JSONSupport {
    std::string mergeItemSerializationId;
    int amount = 0;

    MergeItemQuantity() = default;
    MergeItemQuantity(std::string key, int amount)
        : mergeItemSerializationId(std::move(key))
        , amount(amount)
    {
    }
    static MergeItemQuantity set(int amount, const MergeItem* item);

    // None when the key is empty or unknown.
    ItemRef item() const;
    // The board that owns the item; the current one when both do. The key must be known.
    std::string getItemGroupTableId(const std::string& currentTableId) const;
    void fields(Fields& f) override;

    friend bool operator==(const MergeItemQuantity& a, const MergeItemQuantity& b)
    {
        return a.amount == b.amount && a.mergeItemSerializationId == b.mergeItemSerializationId;
    }
};

// An amount that is delivered to one board.
struct MergeItemBenefit : MergeItemQuantity {
    std::optional<std::string> tableId;

    MergeItemBenefit() = default;
    MergeItemBenefit(std::string key, int amount, std::optional<std::string> tableId = {})
        : MergeItemQuantity(std::move(key), amount)
        , tableId(std::move(tableId))
    {
    }
    void fields(Fields& f) override;

    friend bool operator==(const MergeItemBenefit& a, const MergeItemBenefit& b)
    {
        return static_cast<const MergeItemQuantity&>(a) == b && a.tableId == b.tableId;
    }
};

// What a step-wise building still needs of one item.
struct MergeItemRequirement : MergeItemQuantity {
    int currentAmount = 0;
    int sequenceId = 0; // The number of the round of requirements that this one belongs to.

    MergeItemRequirement() = default;
    MergeItemRequirement(std::string key, int amount, int sequenceId)
        : MergeItemQuantity(std::move(key), amount)
        , sequenceId(sequenceId)
    {
    }
    bool isRequirementComplete() const { return currentAmount >= amount; }
    // False when nothing more is needed.
    bool addOneItem();
    void fields(Fields& f) override;

    // The round doesn't count.
    friend bool operator==(const MergeItemRequirement& a, const MergeItemRequirement& b)
    {
        return static_cast<const MergeItemQuantity&>(a) == b && a.currentAmount == b.currentAmount;
    }
};

struct MergeItemRequirementExtensions {
    using List = std::vector<MergeItemRequirement>;

    // Counts a delivery on the first requirement of the item, never on a later one.
    static bool addOneItem(List& list, const MergeItem& item);
    // Counts all that the building itself asks for as delivered.
    static void fillRequirement(List& list, const MergeItem& targetItem);
    static bool isRequirementComplete(const List& list);
    static bool atLeastOneItem(const List& list);
};

}
