/*
 * Lets a flow wait for a flight that reports its end through a callback. Each function has endOf
 * put a callback into its own copy of the parameters, starts the flight with them, and returns the
 * task that the callback completes.
 */
#include "world/feedback/i_scene_fly_animation_viewer.h"

#include "world/feedback/i_consumable_prize_destination.h"

namespace quarrytide {

namespace {
Task<> endOf(SceneAnimationViewerParams& params)
{
    const Completion<> finished;
    // The callback holds its own copy of the completion, since it runs after this function has
    // returned.
    params.onAnimationFinished = [finished] { finished.set(); };
    return finished.task();
}
}

Task<> SceneFlyAnimationViewerExtensions::startAnimationAsync(ISceneFlyAnimationViewer& viewer, int amount,
    Destination destination, SceneAnimationViewerParams params, DestinationPositions positions)
{
    // This must come before the parameters are moved into the flight, or the flight would start
    // without the callback.
    const Task<> finished = endOf(params);
    viewer.startAnimation(amount, destination, std::move(params), positions);
    return finished;
}

Task<> SceneFlyAnimationViewerExtensions::startReverseAnimationAsync(
    ISceneFlyAnimationViewer& viewer, int amount, Destination destination, SceneAnimationViewerParams params)
{
    const Task<> finished = endOf(params);
    viewer.startReverseAnimation(amount, destination, std::move(params));
    return finished;
}

Task<> SceneFlyAnimationViewerExtensions::startItemsAnimationAsync(ISceneFlyAnimationViewer& viewer, int amount,
    ISceneFlyAnimationViewer::Pictures pictures, Destination destination, SceneAnimationViewerParams params,
    DestinationPositions positions)
{
    const Task<> finished = endOf(params);
    viewer.startItemsAnimation(amount, std::move(pictures), destination, std::move(params), positions);
    return finished;
}

}
