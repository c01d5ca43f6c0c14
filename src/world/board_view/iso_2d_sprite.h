#pragma once

#include "engine/ui/sprite.h"
#include "world/board_view/iso_2d_tile.h"

namespace quarrytide {

// A sprite on the board. Its size counts in the units of the items' pictures, of which a cell is 200 wide.
class Iso2DSprite : public Sprite {
public:
    static inline const Vector3 TilesScale = Vector3{1, 1, 1} * Iso2dTile::baseScale;

    void applyScale() { object()->setLocalScale(TilesScale); }
    void created() override
    {
        applyScale();
        Sprite::created();
    }
};

}
