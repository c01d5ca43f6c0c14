#pragma once

#include "board/game/i_merge_world_controller.h"
#include "engine/core/waits.h"

#include <stack>

namespace quarrytide {

class GameScene;
struct MiniRouteParams;
template <class T>
class MergeWorldScene;

// A world as its builder puts it together: the controllers of its table, its features, its tasks and its scene.
class MergeWorldController final : public IMergeWorldController {
public:
    using FeatureFactories = std::vector<Own<IExtraMergeFeatureFactory>>;
    using LoadingTaskFactory = std::function<Own<ILoadingTaskV2>(Own<ISceneParams>, SceneCallback)>;

    // A flow that waits for the next visit of the world. It is skipped when its token was cancelled meanwhile.
    struct PendingRoutes {
        CancellationToken cancellationToken;
        std::function<Task<>()> task;
    };

    // The launch flow that shows the pending routes of the scene's world.
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& params);

    // ---- For the world's builder ----

    MergeWorldController(Own<WorldBundle> worldBundle, FeatureFactories featureFactoriesList);

    template <class T>
    MergeWorldController& setScene(std::string sceneName)
    {
        factory = [this, sceneName](Own<ISceneParams> args, SceneCallback sceneCallback) {
            return MergeWorldScene<T>::getLoadingTask(sceneName, ownOf(*this), args, [sceneCallback](Ref<T> scene) {
                if (sceneCallback) sceneCallback(scene);
            });
        };
        return *this;
    }
    void setTasksController(Own<ITaskController> controller) { tasks = std::move(controller); }
    void setWorldIconStorage(Own<WorldIconStorage> storage) { icons = std::move(storage); }
    void init(Ref<ISubjectContext> context, Own<IMergeTableController> tableController) override;

    // ---- For everybody ----

    std::stack<PendingRoutes> pendingRoutes;

    Own<ILoadingTaskV2> getSceneOpenLoadingTask(Own<ISceneParams> args, SceneCallback sceneCallback) override;
    bool requestSceneRoute(const std::string& id, Ref<ISubjectContext> context, std::function<Task<>()> route) override;
    Task<> showPendingRoutes() override;
    bool hasFeature(FeatureId id) const override;

    Own<IMergeTableController> tableController() const override { return table; }
    Own<WorldIconStorage> worldIconStorage() const override { return icons; }
    Own<ITaskController> tasksController() const override { return tasks; }
    Own<WorldBundle> worldBundle() const override { return bundle; }
    const FeatureFactories& featureFactoriesList() const override { return featureFactories; }

private:
    static Ref<MergeWorldSceneBase> getMyScene(); // The active scene, if it shows either of the worlds.
    static Task<> processMiniRoute(Ref<GameScene> scene);

    const Own<WorldBundle> bundle;
    const FeatureFactories featureFactories;
    LoadingTaskFactory factory;
    Own<ITaskController> tasks;
    Own<WorldIconStorage> icons;
    Own<IMergeTableController> table;
};

}
