#pragma once

#include "world/composition/merge_world_scene.h"

namespace quarrytide {

class DailyWheelAutoUpdate;

// The scene of the main world, in which the game begins.
class ChooseLevelScene final : public MergeWorldScene<ChooseLevelScene> {
public:
    static constexpr auto SCENE = "ChooseLevelScene";
    static constexpr auto FIRST_TASK = "FirstSceneTask";
    static Own<IMergeWorldController> world();
    static void layOut(Ref<SceneObject> root);

    Ref<DailyWheelAutoUpdate> dailyWheelAutoUpdate;
    Ref<Panel> UIZone; // A layer just above the HUD.

    PurchaseReferer referer() const override { return {RefererCategory::ChooseLevelScene, {}}; }
    void onStartFullyVisible() override;
    // For the book's tutorial: adds the button's usual action to its click, and unlocks it when isActive is set.
    void activateDiscoveriesButton(bool isActive);

private:
    Vector2 cameraStartPosition() const override { return {13, 3}; }
    void onInit() override;
    void onSetUiDepth(int depth) override;
};

}
