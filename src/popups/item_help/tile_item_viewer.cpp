/*
 * Shows an item's picture on a patch whose state is chosen from the item's size.
 */
#include "popups/item_help/tile_item_viewer.h"

#include "shell/widgets/state_layout.h"

namespace quarrytide {

void TileItemViewer::init(TileItemViewerTileSizeType state)
{
    stateLayout->setState(state);
}

void TileItemViewer::setSprite(const Own<Picture>& sprite)
{
    itemSprite->picture = sprite;
}

// The size counts the cells beyond the first, so {1, 0} covers two cells and {0, 0} covers one.
// Sizes not listed fall back to OneXOne.
TileItemViewerTileSizeType TileItemViewer::getTileState(MergeSize size)
{
    using enum TileItemViewerTileSizeType;
    if (size == MergeSize{1, 0}) return OneXTwo;
    if (size == MergeSize{0, 1}) return TwoXOne;
    if (size == MergeSize{1, 1}) return TwoXTwo;
    return OneXOne;
}

}
