#pragma once

#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

// The scene in which the game begins.
class FirstScene : public GameScene {
public:
    static Own<ILoadingTaskV2> getLoadingTask(); // nothing opens while the backend's time isn't valid

    static constexpr auto SCENE = "FirstScene";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyButton> messageButton, logInButton;

    PurchaseReferer referer() const override { return {}; }
    Own<InGameEventInfo> inGameEventInfo() const override { return make<InGameEventInfo>(); }
    std::string sceneName() const override { return SCENE; }
    void onAwake() override;
};

}
