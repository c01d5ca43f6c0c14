#pragma once

#include "shell/startup/loading_scene.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

// The ways to open the world scene T, which derives from this class.
template <class T>
class MergeWorldScene : public MergeWorldSceneBase {
public:
    // Opens the scene behind the loading screen. The additional task, which may be none, runs before it loads.
    static void openScene(Own<ISceneParams> params, const std::string& sceneName, Own<IMergeWorldController> world,
        Own<ILoadingTaskV2> additionalTask)
    {
        const auto list = make<LoadingTaskListV2>(sceneName + ".Open");
        if (additionalTask) list->addTask(additionalTask, 25);
        list->addTask(getLoadingTask(sceneName, world, params), 75);
        LoadingScene::executeLoadingTaskInteractive(sceneName + "::openScene", LoadingScene::Style::Loading, list);
    }
    using MergeWorldSceneBase::openScene;

    // The callback receives the scene as soon as it knows its world.
    static Own<ILoadingTaskV2> getLoadingTask(const std::string& sceneName, Own<IMergeWorldController> world,
        Own<ISceneParams> params, Callback<T> sceneCallback = {})
    {
        return getOpenSceneLoadingTask<T>(sceneName, [=](Ref<T> scene) {
            scene->init(world, params);
            if (sceneCallback) sceneCallback(scene);
        });
    }
};

}
