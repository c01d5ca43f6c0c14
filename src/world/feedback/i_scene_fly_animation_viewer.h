#pragma once

#include "board/view/fly_destinations_type.h"
#include "engine/core/task.h"
#include "world/feedback/fly_params.h"

namespace quarrytide {

class IConsumablePrizeDestination;
class Picture;

// Flies rewards to the HUD. It credits nothing: it only moves the number that a counter shows. Every flight reports
// its end exactly once, also when its pieces, its counter or the whole scene are destroyed on the way.
class ISceneFlyAnimationViewer : public virtual Object {
public:
    using Destination = Ref<IConsumablePrizeDestination>;
    using Pictures = std::vector<Own<Picture>>;

    // The amount flies in up to five portions. The flight ends 0.6 s after the last one has landed, and holds the
    // counter for one more second.
    virtual void startAnimation(
        int amount, Destination destination, SceneAnimationViewerParams params, DestinationPositions positions) = 0;
    // The same from the counter to the origin. Each portion is taken off the counter.
    virtual void startReverseAnimation(int amount, Destination destination, SceneAnimationViewerParams params) = 0;
    virtual void setParentDepth(int depth) = 0;

    // One piece flies for each picture. These flights end with the last landing and leave the counter alone.
    virtual void startItemsAnimation(Pictures pictures, ItemsFlyViewerParams params) = 0;
    virtual void startItemsAnimation(int amount, Pictures pictures, Destination destination,
        SceneAnimationViewerParams params, DestinationPositions positions) = 0;
    // The objects themselves fly to a world position, and are destroyed there.
    virtual Task<> flyItems(std::vector<Ref<SceneObject>> objects, Vector3 destination, ItemsFlyParams params) = 0;
};

// The flights for flows that wait for them. The wait takes the place of params.onAnimationFinished.
struct SceneFlyAnimationViewerExtensions {
    using Destination = ISceneFlyAnimationViewer::Destination;

    static Task<> startAnimationAsync(ISceneFlyAnimationViewer& viewer, int amount, Destination destination,
        SceneAnimationViewerParams params, DestinationPositions positions);
    static Task<> startReverseAnimationAsync(
        ISceneFlyAnimationViewer& viewer, int amount, Destination destination, SceneAnimationViewerParams params);
    static Task<> startItemsAnimationAsync(ISceneFlyAnimationViewer& viewer, int amount,
        ISceneFlyAnimationViewer::Pictures pictures, Destination destination, SceneAnimationViewerParams params,
        DestinationPositions positions);
};

}
