#pragma once

#include "engine/core/object.h"

#include <functional>

namespace quarrytide {

class CloudWidget;
class IPopulationController;
class IRenderingApi;
class WorldIconStorage;
struct CloudInfoParameters;
struct TableCloudInfo;

// The view of one fog zone. It binds the zone's record to the widget that the map scene holds for it, and draws the
// zone as soon as it is made.
class CloudRenderer : public Object {
public:
    // The record belongs to the table's map, which outlives the board's views.
    CloudRenderer(Ref<IRenderingApi> renderingApi, Ref<CloudWidget> widget, const TableCloudInfo& cloudInfo);

    const TableCloudInfo& cloudInfo;
    const Ref<CloudWidget> widget;

    void updateCloudInfoParameters(const CloudInfoParameters& parameters,
        Ref<IPopulationController> populationController, const WorldIconStorage& worldIconStorage);
    void showCanUnlockAnimation(bool isExtraIsland);
    void runHighlightAnimation();

    void unlockCloud(); // For a zone that was open before the board was drawn.
    void unlockCloud(std::function<void()> callbackVoid); // The callback is called when the fog begins to lift.
    void runDestroyAnimation(); // Only the first call has an effect.

    void made() override { renderInitialCloud(); }

private:
    void renderInitialCloud();

    const Ref<IRenderingApi> renderingApi;
    bool isDestroyed = false;
};

}
