#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// Scales an object on the board so that the widgets below it count in the units of the items' pictures.
class Iso2dTile : public Component {
public:
    static constexpr float baseScale = 0.01415f;

    void applyScale() { object()->setLocalScale({baseScale, baseScale, baseScale}); } // also after a change of parent
    void created() override { applyScale(); }
};

}
