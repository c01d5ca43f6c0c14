/*
 * Pairs a bubble's item with the way to open it, for the choice of pop-up and for analytics. The
 * unlock type isn't stored in the content but read from its blocking layer.
 */
#pragma once

#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

using BubbleAction = AnalyticsManager::BubbleAction;

// What a bubble holds, and whether a video can open it. Crystals always can.
struct BubbleInfo {
    ItemRef item;
    BubbleUnlockType bubbleUnlockType = BubbleUnlockType::CrystalsOnly;

    static BubbleInfo of(const MergeCellContent& bubble)
    {
        return {bubble.item, getBubbleUnlockType(bubble.blockingLayers)};
    }
    static BubbleUnlockType getBubbleUnlockType(BlockingLayerType layer)
    {
        // Each other layer, even None, counts as crystals only, so the type must be read before
        // the bubble is released.
        return layer == BlockingLayerType::VideoOnlyBubble ? BubbleUnlockType::RvOnly : BubbleUnlockType::CrystalsOnly;
    }

    bool allowsVideo() const { return bubbleUnlockType == BubbleUnlockType::RvOnly; }
    void log(BubbleAction action) const
    {
        AnalyticsManager::Instance().logBubbleAction(action, *item, bubbleUnlockType);
    }
};

}
