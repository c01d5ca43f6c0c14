/*
 * Two pending actions that write the player's discoveries, one for the known item types and one
 * for those already rewarded. Each carries a complete list, and updatePlayer replaces the stored
 * list with it, so the caller must pass the earlier entries along with the new ones.
 */
#pragma once

#include "backend/records/merge_pending_action.h"

namespace quarrytide {

// The keys are not those of the record.
struct MergeTableKnownItemsSave : MergePendingActionOf<"merge.table.know-items-save"> {
    std::vector<std::string> knownItems;

    explicit MergeTableKnownItemsSave(std::vector<std::string> knownItems)
        : knownItems(std::move(knownItems))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("knownItems", knownItems); }
    void updatePlayer(MergePlayer& player) override { player.discoveriesInfoStorage->knownItems = knownItems; }
};

struct MergeTableKnownItemsRewardedSave : MergePendingActionOf<"merge.table.know-items-rewarded-save"> {
    std::vector<std::string> knownItemsRewarded;

    explicit MergeTableKnownItemsRewardedSave(std::vector<std::string> knownItemsRewarded)
        : knownItemsRewarded(std::move(knownItemsRewarded))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("knownItemsRewarded", knownItemsRewarded); }
    void updatePlayer(MergePlayer& player) override
    {
        // Leaves knownItems as it is, so a newly found type needs the other action as well.
        player.discoveriesInfoStorage->knownItemsRewarded = knownItemsRewarded;
    }
};

}
