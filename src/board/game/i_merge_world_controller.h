#pragma once

#include "board/game/feature_id.h"
#include "board/game/world_bundle.h"
#include "engine/core/task.h"

#include <functional>

namespace quarrytide {

class IExtraMergeFeatureFactory;
class ILoadingTaskV2;
class IMergeTableController;
class ISubjectContext;
class ITaskController;
class MergeWorldSceneBase;
class WorldIconStorage;
struct ISceneParams;

// One of the game's worlds, as everybody else sees it. It is built at each log-in and outlives the visits of its scene.
class IMergeWorldController : public virtual Object {
public:
    using SceneCallback = std::function<void(Ref<MergeWorldSceneBase>)>;

    // The task that opens this world's scene. Nothing is built before it runs. Both arguments may be none.
    virtual Own<ILoadingTaskV2> getSceneOpenLoadingTask(Own<ISceneParams> args, SceneCallback sceneCallback) = 0;
    // Plans a flow in the open world scene, to be dropped when the context ends. False when no world scene is open.
    virtual bool requestSceneRoute(
        const std::string& id, Ref<ISubjectContext> context, std::function<Task<>()> route) = 0;
    virtual Task<> showPendingRoutes() = 0;
    virtual bool hasFeature(FeatureId id) const = 0;

    virtual Own<IMergeTableController> tableController() const = 0;
    virtual Own<WorldIconStorage> worldIconStorage() const = 0;
    virtual Own<ITaskController> tasksController() const = 0;
    virtual Own<WorldBundle> worldBundle() const = 0;
    virtual const std::vector<Own<IExtraMergeFeatureFactory>>& featureFactoriesList() const = 0;

    virtual void init(Ref<ISubjectContext> context, Own<IMergeTableController> tableController) = 0;

    template <class T>
    Own<T> getController() const
    {
        return worldBundle()->getController<T>();
    }
};

}
