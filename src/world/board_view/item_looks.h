#pragma once

namespace quarrytide {

// The shader with which an item is drawn.
enum class EffectType { Normal = 0, GrayScale = 1 };

enum class MergeItemTint { None = 0, BlockedItem = 1, UnderBubble = 2 };

enum class RenderSelfMode {
    None = 0,
    PendingContent = 1, // The picture takes the frame of one cell, whatever the item's footprint.
};

}
