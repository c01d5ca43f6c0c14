/*
 * Ties a world's table, features and tasks to its scene and plays the flows that are queued for
 * it. requestSceneRoute() plans a flow at once in the active scene, while flows in pendingRoutes
 * wait until miniRoute() has showPendingRoutes() planned as an action of a visited scene.
 * setScene() must have supplied the factory before a scene loading task runs.
 */
#include "world/composition/merge_world_controller.h"

#include "board/game/i_extra_merge_feature_factory.h"
#include "catalogue/tasks/i_task_controller.h"
#include "runtime/subjects/subject_extensions.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>

namespace quarrytide {

MergeWorldController::MergeWorldController(Own<WorldBundle> worldBundle, FeatureFactories featureFactoriesList)
    : bundle(std::move(worldBundle))
    , featureFactories(std::move(featureFactoriesList))
{
}

void MergeWorldController::init(Ref<ISubjectContext> context, Own<IMergeTableController> tableController)
{
    table = std::move(tableController);
    // A world may have no tasks. If it has, setTasksController() must come before this call, or
    // they miss their context.
    if (tasks) tasks->init(context);
}

bool MergeWorldController::hasFeature(FeatureId id) const
{
    return std::ranges::any_of(featureFactories, [id](const auto& feature) { return feature->featureId() == id; });
}

Own<ILoadingTaskV2> MergeWorldController::getSceneOpenLoadingTask(Own<ISceneParams> args, SceneCallback sceneCallback)
{
    // The factory is called only when the task runs. Holding self keeps the controller alive until
    // then, which matters because the factory from setScene() captures a plain pointer to it.
    return LoadingTaskV2::createDelayed(
        [self = ownOf(*this), args, sceneCallback] { return self->factory(args, sceneCallback); });
}

Ref<MergeWorldSceneBase> MergeWorldController::getMyScene()
{
    return as<MergeWorldSceneBase>(GameScene::activeScene());
}

bool MergeWorldController::requestSceneRoute(
    const std::string& id, Ref<ISubjectContext> context, std::function<Task<>()> route)
{
    const auto scene = getMyScene();
    // False tells the caller that nothing was planned; the route is not kept for later.
    if (!scene) return false;
    scene->planInGameRoute("MergeWorldController_requestSceneRoute_" + id, context, std::move(route));
    return true;
}

Task<> MergeWorldController::showPendingRoutes()
{
    const auto scene = getMyScene();
    if (!scene) co_return;
    const CancellationToken sceneEnded = SubjectExtensions::getCancellationToken(scene->context);
    // When the scene ends, the loop stops before the next route, and those left on the stack wait
    // for another visit.
    while (!pendingRoutes.empty() && !sceneEnded.cancelled()) {
        // The route leaves the stack before it runs, so one that is pushed meanwhile can't be
        // popped in its place. The newest goes first: after pushing A and then B, B is shown
        // before A.
        const PendingRoutes route = std::move(pendingRoutes.top());
        pendingRoutes.pop();
        if (!route.cancellationToken.cancelled()) co_await route.task();
    }
}

void MergeWorldController::miniRoute(Ref<GameScene> scene, MiniRouteParams&)
{
    scene->lockerRoutes->addPlanActionLastAsync(
        "MergeWorldController_miniRoute_processMiniRoute", [scene] { return processMiniRoute(scene); });
}

Task<> MergeWorldController::processMiniRoute(Ref<GameScene> scene)
{
    const auto worldScene = as<MergeWorldSceneBase>(scene);
    return worldScene ? worldScene->worldController->showPendingRoutes() : finishedTask();
}

}
