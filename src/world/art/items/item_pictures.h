#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <vector>

namespace quarrytide {

class Picture;
struct MergeItem;

// The pictures of an item, made from its model. Asking for one is cheap and always gives the same picture; the model
// is rendered once, by a worker, when it is first drawn. The game finds them through AllMergeItemsRendering.
struct ItemPictures {
    static Own<Picture> onBoard(const MergeItem& item); // In its ItemFrame, with shadow, base and level badge.
    static Own<Picture> growing(const MergeItem& item); // A field before its harvest. Other items have none.
    // What lies behind a building that isn't finished and looks pale: soil, a scaffold and the building's plain shape.
    static Own<Picture> site(const MergeItem& item);
    static Own<Picture> icon(const MergeItem& item); // The bare model, fitted into a square.

    // The outline for taps of what one of the first three shows, from the middle of its frame, in hundreds of its
    // units. It is empty for any other picture.
    static std::vector<Vector2> colliderPath(const Own<Picture>& boardPicture);
    static bool hasBadge(const MergeItem& item);
};

}
