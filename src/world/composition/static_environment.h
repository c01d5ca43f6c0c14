#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Marks a part of a map scene that never changes its place. Lower layers are drawn first.
class StaticEnvironment : public Component {
public:
    enum class Layer { WaterOcean = 100, UnderTilesDecor = 300, Tiles = 400, OverTilesDecor = 500, Default = 5000 };

    Layer mapLayer = Layer::Default;
};

}
