#pragma once

#include "board/view/fly_destinations_type.h"
#include "engine/core/object.h"

#include <vector>

namespace quarrytide {

class IConsumableAutoUpdate;
class SceneObject;

// One of the places at which a destination's button can stand.
struct DestinationContainer {
    DestinationPositions positions = DestinationPositions::Default;
    Ref<SceneObject> parent;
};

// A place on the HUD to which rewards fly, and the counter that counts them as they land.
class IConsumablePrizeDestination : public virtual Object {
public:
    virtual Ref<SceneObject> destination() const = 0;
    virtual const std::vector<DestinationContainer>& positions() const = 0;
    virtual Ref<IConsumableAutoUpdate> autoUpdate() const = 0; // None for a place that counts nothing.
};

}
