/*
 * Declares a scene that shows one merge board and owns its runner. Callers enter by openScene() or
 * getLoadingTask(), and both hand over the world through init(). The runner comes later, from the
 * task that getBeforeStartLoadingTask() returns, and onStartFullyVisible() relies on that task
 * being over.
 */
#pragma once

#include "board/view/i_merge_scene.h"
#include "shell/scenes/game_scene.h"

namespace quarrytide {

class IMergeWorldController;
class IsoMergeBasicAnimation;
class MergeGameRunner;
class MergeUserInput;

// The main island's board by itself, without a HUD and without the flows that greet the player.
class IsoMergeLevelScene final : public GameScene, public IMergeScene {
public:
    static constexpr auto SCENE = "MergeLocation_Main";
    static void layOut(Ref<SceneObject> root);

    static void openScene(Own<IMergeWorldController> world);
    // The callback is optional. It receives the scene after init(), so it finds worldController
    // set but can't count on the runner.
    static Own<ILoadingTaskV2> getLoadingTask(
        Own<IMergeWorldController> world, Callback<IsoMergeLevelScene> sceneCallback = {});

    // Set by the layout.
    Ref<IsoMergeBasicAnimation> mergeAnimation;
    Ref<MergeUserInput> userInput;

    Own<IMergeWorldController> worldController;
    // Null until delayAndContinueInit() creates it, which is why paused() and disabled() test it
    // first.
    Own<MergeGameRunner> manager;

    void init(Own<IMergeWorldController> world) { worldController = std::move(world); }

    void blockUI() { } // There is no HUD to block.
    void unblockUI() { }

    PurchaseReferer referer() const override { return {}; }
    Own<InGameEventInfo> inGameEventInfo() const override { return make<InGameEventInfo>(); }
    std::string sceneName() const override { return SCENE; }
    Own<ILoadingTaskV2> getBeforeStartLoadingTask() override;
    void onStartFullyVisible() override;
    void paused(bool pause) override;
    void disabled() override;

private:
    bool drawsBelowInterface() const override { return true; }
    Task<> delayAndContinueInit();
};

}
