#pragma once

#include "board/model/merge_size.h"
#include "engine/scene/component.h"

namespace quarrytide {

class Picture;
class Place;
class Sprite;
class StateLayout;

enum class TileItemViewerTileSizeType { OneXOne = 0, OneXTwo = 1, TwoXOne = 2, TwoXTwo = 3 };

// An item on a patch of grass with as many cells as it covers on the board.
class TileItemViewer : public Component {
public:
    static Ref<TileItemViewer> addTo(const Place& place);

    // Set by the layout.
    Ref<StateLayout> stateLayout; // It has a state for each TileItemViewerTileSizeType.
    Ref<Sprite> itemSprite;

    void init(MergeSize itemSize) { init(getTileState(itemSize)); }
    void init(TileItemViewerTileSizeType state);
    void setSprite(const Own<Picture>& sprite);
    static TileItemViewerTileSizeType getTileState(MergeSize size);
};

}
