#pragma once

#include "board/model/merge_produced_items.h"
#include "engine/core/per_run.h"
#include "engine/core/task.h"
#include "features/bubbles/bubble_info.h"
#include "features/work/work_extension.h"

#include <optional>
#include <unordered_map>
#include <vector>

namespace quarrytide {

// The rules of bubbles. A bubble is an ordinary content under a blocking layer, and its timer is its expiry. The first
// refresh after the expiry bursts it, and a banknote takes its place.
class BubbleExtension final : public WorkExtension {
public:
    static constexpr int64_t BUBBLE_EXPIRE_TIME = 60'000; // In milliseconds.

    BubbleExtension();
    static BubbleExtension& of(const MergeGameRunner& runner);

    bool isCorrectFeature(const Own<MergeCellContent>& content) const override;
    bool onMoveEnd(const MergeMoveResult& moveResult) override;
    bool onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer> view) override;
    // A bubble that is dropped into the sea or the fog bursts.
    bool processInvalidPointDrop(
        const Own<MergeCell>& fromCell, const Own<MergeCellContent>& content, MergePoint pointTo) override;

    std::vector<Own<MergeCellContent>> getBubbles() const { return getAllCorrectContent(); }

    // ---- New bubbles. Both answer a content that is on no cell yet, or none. ----

    Own<MergeCellContent> spawnBubbleItems(const Own<MergeCellContent>& merged); // Counts the merge.
    // For developers: a bubble with this very item, however few merges there were.
    Own<MergeCellContent> spawnTestBubbleItems(const Own<MergeCellContent>& content);

    // The items of the merged item's chain that a bubble may hold now, with their weights.
    MergeProducedItems buildPossibleBubbleItems(const MergeItem& merged) const;

    // ---- Time ----

    // Bursts a bubble whose time is over. True when it has.
    bool recalculateBubble(const Own<MergeCell>& cell, Ref<CellContentRenderer> view);
    static void pauseBubble(MergeCellContent& bubble); // This one bubble doesn't burst until it is resumed.
    static void resumeBubble(MergeCellContent& bubble);

    // No bubble bursts while a video plays, and the first refresh afterwards gives each a new minute.
    void activatePause();
    bool allBubblesPaused = false;

private:
    using Candidates = std::vector<const MergeItem*>;

    bool hasFreeSpace() const;
    // Each answer counts as an offer, and changes the next ones.
    std::optional<BubbleInfo> getNextBubbleItem(const MergeItem& merged);
    std::optional<BubbleInfo> getTestBubbleItem(const MergeItem& item);
    BubbleInfo offer(const MergeItem& item);
    ItemRef getBubblePossibleFit(const MergeItem& merged) const;
    bool inDemand(const MergeItem& item) const;
    void removeWithMinAppearanceCount(Candidates& candidates) const;
    static bool canShowBubbleForVideo(const MergeItem& item);
    static Own<MergeCellContent> createBubbleContent(const std::optional<BubbleInfo>& info);

    Task<> tryToReleaseBubbleContent(Own<MergeCellContent> bubble);
    void releaseResult(BubbleAction result, const Own<MergeCellContent>& bubble, const BubbleInfo& info);
    void releaseBubble(const Own<MergeCell>& cell, BubbleAction result);

    static void resetBubbleTimers(MergeCellContent& bubble);
    void burst(const Own<MergeCell>& cell, Ref<CellContentRenderer> view);

    static PerRun<bool> isCleared; // False from a video until the bubbles have their new minute. Both worlds share it.
    const ItemRef replaceWithItem;
    std::unordered_map<const MergeItem*, int>
        itemBubbleAppearanceMap; // The bubbles of each item since its last purchase.
};

}
