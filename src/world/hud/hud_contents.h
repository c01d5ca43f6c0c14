#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

// Knows where something stands on the HUD. Tasks, sales and events come and go, so much of a column may be free.
class HudContents : public Component {
public:
    static bool standsIn(const Rect& area); // In the interface's units.

    void everyFrame() override;

private:
    int frame = 0;
};

}
