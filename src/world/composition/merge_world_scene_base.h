#pragma once

#include "shell/scenes/game_scene.h"

namespace quarrytide {

class IMergeWorldController;
class MergeGameRunner;

// What a scene is opened with. Each scene has a class of its own.
struct ISceneParams {
    virtual ~ISceneParams() = default;
};

// What the scenes of both worlds share.
class MergeWorldSceneBase : public GameScene {
public:
    Own<MergeGameRunner> manager;
    Own<ISceneParams> sceneParams;
    Own<IMergeWorldController> worldController;

    virtual void init(Own<IMergeWorldController> world, Own<ISceneParams> params)
    {
        worldController = std::move(world);
        sceneParams = std::move(params);
    }
};

}
