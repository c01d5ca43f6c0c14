/*
 * Keeps the object to which rewards fly, its counter and the places for its button, and hands them
 * out through the interface. The constructor takes all three, and each may be left out. Later
 * updateDestination swaps the object and the counter together, while the places stay as they were
 * built.
 */
#pragma once

#include "world/feedback/i_consumable_prize_destination.h"

namespace quarrytide {

// A destination that a world scene's layout makes and the scene owns:
//
//     scene->coinsPrizeDestination = make<ConsumablePrizeDestination>(icon->object(), coinsCounter);
class ConsumablePrizeDestination : public IConsumablePrizeDestination {
public:
    explicit ConsumablePrizeDestination(Ref<SceneObject> destination = {}, Ref<IConsumableAutoUpdate> autoUpdate = {},
        std::vector<DestinationContainer> positions = {})
        : target(destination)
        , counter(autoUpdate)
        , containers(std::move(positions))
    {
    }

    Ref<SceneObject> destination() const override { return target; }
    // The answer refers to this object's own list, so it must not outlive the destination.
    const std::vector<DestinationContainer>& positions() const override { return containers; }
    Ref<IConsumableAutoUpdate> autoUpdate() const override { return counter; }

    void updateDestination(Ref<SceneObject> newDestination, Ref<IConsumableAutoUpdate> newCounter)
    {
        target = newDestination;
        counter = newCounter;
    }

private:
    Ref<SceneObject> target;
    Ref<IConsumableAutoUpdate> counter;
    std::vector<DestinationContainer> containers;
};

}
