#pragma once

#include "shell/scenes/game_scene.h"

namespace quarrytide {

class LoadingBar;
class LoadingTaskRunner;
class Sprite;

// The screen behind which everything long happens: the start, a new log-in, the way to another world. One such loading
// runs at a time. Each opens a fresh loading screen and runs its task there; the task's last step opens the next scene.
class LoadingScene : public GameScene {
public:
    enum class Style {
        LoadingDoNotCover = 0,
        Loading = 1 // lies above all pop-ups
    };

    static constexpr auto SCENE = "Loading";
    static void layOut(Ref<SceneObject> root);

    // Starts now. While another one runs it is refused and logged, and its callback is never called.
    static void executeLoadingTaskInteractive(
        const std::string& loadingTag, Style style, Own<ILoadingTaskV2> task, CallbackVoid callback = {});
    // Starts now, or after those that run or wait.
    static void planLoadingTaskForNowOrLater(
        const std::string& loadingTag, Style style, Own<ILoadingTaskV2> task, CallbackVoid callback = {});
    static void whenNoneRuns(CallbackVoid action); // Acts now, or after the loadings that run or wait.
    static bool isReplacing(const Ref<GameScene>& scene); // Such a scene takes no touches and gets no more pop-ups.
    static bool IsInteractiveLoadingActive();
    static Own<ILoadingTaskV2> getLoadingTask(Style style, Callback<LoadingScene> initCallback);

    // Set by the layout.
    Ref<LoadingBar> loadingBar; // may be missing
    Ref<Panel> rootPanel; // of all that the screen shows
    Ref<Sprite> gameLogo;
    Own<Picture> logoEn, logoCn;

    Style style = Style::Loading;

    PurchaseReferer referer() const override { return {}; }
    Own<InGameEventInfo> inGameEventInfo() const override { return make<InGameEventInfo>(); }
    std::string sceneName() const override { return "LoadingScene"; }
    void onAwake() override;

protected:
    void moveToDepth(int depth) override;

private:
    static Task<> runInteractive(Style style, Own<ILoadingTaskV2> task, CallbackVoid callback);
    static Task<> load(Style style, Own<ILoadingTaskV2> task);
    Task<> runTask(Own<ILoadingTaskV2> task);
    void adjustDepth(Ref<PopUp> popUp);

    bool this_arrived = false; // the scene has set itself up
    Own<LoadingTaskRunner> latestTask;
};

}
