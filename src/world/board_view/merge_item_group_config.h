#pragma once

#include "engine/scene/component.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

// The other looks of one level on the board, such as a field while it grows.
struct SubItemSpritesConfig {
    int parentLevel = 0;
    std::vector<Own<Picture>> subItemSprites;

    Own<Picture> getSpriteBySubLevel(int subLevel) const;
};

// The pictures of one item group. A level past the end takes the last entry; a negative one has none.
class MergeItemGroupConfig : public Component {
public:
    std::vector<SpritesParameters> levelSpritesParameters;
    std::vector<SubItemSpritesConfig> subItemSprites;
    std::vector<SpritesParameters> marketSprites;

    const SpritesParameters* getSpriteParamsForLevel(int level) const;
    Own<Picture> getSpriteForLevel(int level) const;
    const SpritesParameters* getMarketSpriteParamsForLevel(int level) const; // The usual one stands in.
    Own<Picture> getSpriteForSubItem(int parentLevel, int subLevel) const;
};

}
