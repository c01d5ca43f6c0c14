#pragma once

#include "engine/scene/component.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

// The pictures of the currency offers in one world's shops, by the offers' order.
class MarketSpriteContainer : public Component {
public:
    std::vector<SpritesParameters> banknotesSprites, goldSprites, energySprites;
};

}
