#pragma once

#include "board/model/merge_item_types.h"
#include "engine/core/object.h"
#include "shell/tools/inspector_storage.h"

namespace quarrytide {

struct Clip;

// The light and dust that play around items. Each clip has the middle of the item's cell at its origin.
struct ItemEffectClips {
    static constexpr int UNIT = 100; // The size of a clip's player, for an item of one cell.
    using ByShineType = InspectorStorage<SpecialShineItemType, Own<const Clip>>;

    static Own<const ItemEffectClips> shared(); // All items play the same clips.

    Own<const Clip> shineClip, whirlItemClip, storageClip, dustClip, mergeLightsClip;
    Own<const Clip> rechargeClipLowAura, rechargeClipFullAura;
    ByShineType specialShineItemBackClips, specialShineItemFrontClips;
};

}
