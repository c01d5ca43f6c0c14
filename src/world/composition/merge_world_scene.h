#pragma once

#include "board/game/i_merge_world_controller.h"
#include "data/time/backend_time.h"
#include "shell/scenes/every_scene_loading.h"
#include "shell/startup/loading_scene.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

// The ways to open the world scene T. It derives from this class and names its scene in SCENE, its first-scene task in
// FIRST_TASK and its world in world().
template <class T>
class MergeWorldScene : public MergeWorldSceneBase {
public:
    struct Params : ISceneParams {
        Callback<T> customRoute; // When set, it runs once the scene shows, and this visit makes no offers.
    };

    // Opens the scene behind the loading screen. The additional task, which may be none, runs before it loads.
    static void openScene(Own<ISceneParams> params, const std::string& sceneName, Own<IMergeWorldController> world,
        Own<ILoadingTaskV2> additionalTask)
    {
        const auto list = make<LoadingTaskListV2>(sceneName + ".Open");
        if (additionalTask) list->addTask(additionalTask, 25);
        list->addTask(getLoadingTask(sceneName, world, params), 75);
        LoadingScene::executeLoadingTaskInteractive(sceneName + "::openScene", LoadingScene::Style::Loading, list);
    }
    static void openSceneCustom(Own<Params> args, Own<ILoadingTaskV2> additionalTask = {})
    {
        openScene(args, T::SCENE, T::world(), additionalTask);
    }
    void openScene(Own<ILoadingTaskV2> additionalTask) override { openSceneCustom(make<Params>(), additionalTask); }

    // The callback receives the scene as soon as it knows its world.
    static Own<ILoadingTaskV2> getLoadingTask(const std::string& sceneName, Own<IMergeWorldController> world,
        Own<ISceneParams> params, Callback<T> sceneCallback = {})
    {
        return getOpenSceneLoadingTask<T>(sceneName, [=](Ref<T> scene) {
            scene->init(world, params);
            if (sceneCallback) sceneCallback(scene);
        });
    }

    // The task with which a log-in ends. It opens nothing while the backend's time is not valid.
    static Own<ILoadingTaskV2> createOpenSceneTask()
    {
        const auto list = make<LoadingTaskListV2>(T::FIRST_TASK);
        const Own<IMergeWorldController> world = BackendTime::isTimeValid() ? T::world() : nullptr;
        if (const auto open = world ? world->getSceneOpenLoadingTask(make<Params>(), {}) : nullptr) {
            list->addTask(open, 99);
            list->addTask(EverySceneLoading::getOnFirstLoadingFinishedTask(), 1);
        }
        return list;
    }
    // The same task, built when its turn comes: the log-in before it builds the worlds anew.
    static Own<ILoadingTaskV2> getOpenSceneTaskStatic() { return LoadingTaskV2::createDelayed(&createOpenSceneTask); }
    Own<ILoadingTaskV2> getOpenSceneTask() override { return getOpenSceneTaskStatic(); }

    std::string sceneName() const override { return T::SCENE; }

protected:
    void startLaunchTasks() override
    {
        const auto params = as<Params>(sceneParams);
        if (params && params->customRoute) return params->customRoute(static_cast<T*>(this));
        MergeWorldSceneBase::startLaunchTasks();
    }
};

}
