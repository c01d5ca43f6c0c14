/*
 * Tells a caller which target on the scene's HUD belongs to each kind of reward, without the
 * caller knowing the scene's class. IMergeConsumablesActionsFactory::create() is handed one of
 * these.
 */
#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class IConsumablePrizeDestination;
class ISceneFlyAnimationViewer;
class TopPanel;

// The places on a world scene's HUD to which rewards fly.
class IScenePrizeDestinations : public virtual Object {
public:
    using Destination = Ref<IConsumablePrizeDestination>;

    virtual Destination coins() const = 0;
    virtual Destination energy() const = 0;
    virtual Destination experience() const = 0;
    virtual Destination crystals() const = 0;
    // Orders, objectDelivery, workers and travelItem have no value in FlyDestinationsType, so
    // showFlyDestination() cannot name them as its target.
    virtual Destination orders() const = 0;
    virtual Destination objectDelivery() const = 0;
    virtual Destination workers() const = 0;
    virtual Destination piggyEvent() const = 0;
    virtual Destination battlePass() const = 0;
    virtual Destination population() const = 0;
    virtual Destination travelItem() const = 0;
    virtual Destination tournament() const = 0;

    virtual Ref<ISceneFlyAnimationViewer> flyAnimationViewer() const = 0;
    virtual Ref<TopPanel> topPanelWidget() const = 0;
};

}
