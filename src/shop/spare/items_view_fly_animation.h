#pragma once

#include "engine/scene/component.h"

#include <functional>

namespace quarrytide {

class SaleItemsView;

// Lets what a row of purchases shows fly to the HUD's counter of coins, which are the only goods that such a row knows.
class ItemsViewFlyAnimation final : public Component {
public:
    // Set by the layout.
    Ref<SaleItemsView> itemsView;
    Ref<SceneObject> animationZone;

    // The callback runs at the end of each flight. Outside the main world nothing flies.
    void startFly(float scale, std::function<void()> callback) const;
};

}
