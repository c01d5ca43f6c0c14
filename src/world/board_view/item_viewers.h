#pragma once

#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

class Place;
struct MergeItem;

// Item pictures for the layouts of pop-ups and of the HUD.
struct ItemViewers {
    // An empty viewer that fills a square place. What the layout adds later lies above its picture.
    static Ref<MergeItemSpriteViewer> addTo(const Place& place);
    static bool show(MergeItemSpriteViewer& viewer, const MergeItem& item); // False when its group has no pictures.
};

}
