/*
 * Gives the second island its scene: the names, world and layout are static and can be asked for
 * without a scene object, while the rest overrides the shared MergeWorldScene.
 */
#pragma once

#include "world/composition/merge_world_scene.h"

namespace quarrytide {

// The scene of the second world, the tropical island.
class SecondLevelScene final : public MergeWorldScene<SecondLevelScene> {
public:
    static constexpr auto SCENE = "SecondLevelScene";
    static constexpr auto FIRST_TASK = "SecondSceneTask";
    static Own<IMergeWorldController> world();
    static void layOut(Ref<SceneObject> root);

    PurchaseReferer referer() const override { return {RefererCategory::SecondLevelScene, {}}; }
    void onStartFullyVisible() override;

private:
    Vector2 cameraStartPosition() const override { return {1, -5}; }
};

}
