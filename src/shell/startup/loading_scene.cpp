/*
 * Runs one long loading at a time behind a fresh loading screen. executeLoadingTaskInteractive
 * claims the shared state in `interactive`, then starts two coroutines side by side:
 * holdWhileReplacing blocks the old scene, while runInteractive opens the screen through load,
 * runs the task there and releases the state. Requests that were planned in between wait in
 * pendingCallbacks and ask again when the loading ends.
 */
#include "shell/startup/loading_scene.h"

#include "backend/config/game_config.h"
#include "data/loading/loading_task_runner.h"
#include "engine/input/pointer.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "runtime/routes/hold_launches.h"
#include "runtime/util/u_build.h"
#include "shell/startup/loading_bar.h"

namespace quarrytide {

namespace {
constexpr int aboveAllPopUps = 5000;

struct InteractiveLoading {
    bool isInteractiveLoadingActive = false;
    // Stays set after the loading has ended, so isReplacing tests the flag as well.
    Ref<GameScene> replacedScene;
    std::vector<CallbackVoid> pendingCallbacks; // each plans its loading again
};
PerRun<InteractiveLoading> interactive;

// The old scene shows until the loading screen has faded in, but its managers and its player may be gone already.
// So it takes no touches and starts no more flows.
Task<> holdWhileReplacing(Ref<GameScene> scene)
{
    const auto replacing = make<ManualSubjectContext>();
    // Taken now, because the queue has to be closed after the scene is gone, when it can't be
    // asked any more.
    const Ref<RoutesLocker> queue = scene ? scene->lockerRoutes : nullptr;
    holdLaunches(queue, replacing);
    Pointer::ignoreAll(true);
    while (interactive->isInteractiveLoadingActive && interactive->replacedScene) co_await nextFrame();
    Pointer::ignoreAll(false);
    // When the loading ends with the old scene still there, its queue stays open and only the hold
    // is lifted.
    if (!scene && queue) queue->close();
    replacing->unsubscribeAll();
}

void logTrace(const std::string& title, const LoadingTaskRunner& runner)
{
    if (UBuild::isDebugBuild()) logInfo(title + runner.mainTrace->toStringTrace());
}
}

// ---- One loading at a time ----------------------------------------------------------------------------------------

bool LoadingScene::IsInteractiveLoadingActive()
{
    return interactive->isInteractiveLoadingActive;
}

bool LoadingScene::isReplacing(const Ref<GameScene>& scene)
{
    return interactive->isInteractiveLoadingActive && scene && scene == interactive->replacedScene;
}

void LoadingScene::executeLoadingTaskInteractive(
    const std::string& loadingTag, Style style, Own<ILoadingTaskV2> task, CallbackVoid callback)
{
    if (interactive->isInteractiveLoadingActive)
        return logError(loadingTag + ": LoadingScene multiple interactive tasks");
    // Set before the coroutines start, since holdWhileReplacing would otherwise end its wait at
    // once and give the touches back.
    interactive->isInteractiveLoadingActive = true;
    interactive->replacedScene = activeScene();
    forget(holdWhileReplacing(interactive->replacedScene));
    forget(runInteractive(style, std::move(task), std::move(callback)));
}

void LoadingScene::planLoadingTaskForNowOrLater(
    const std::string& loadingTag, Style style, Own<ILoadingTaskV2> task, CallbackVoid callback)
{
    whenNoneRuns([=] { executeLoadingTaskInteractive(loadingTag, style, task, callback); });
}

void LoadingScene::whenNoneRuns(CallbackVoid action)
{
    if (!interactive->isInteractiveLoadingActive) return action();
    // The wrapper asks again instead of acting. With A and B waiting, A starts a loading when its
    // turn comes, so B finds the flag set and queues once more.
    interactive->pendingCallbacks.push_back([action] { whenNoneRuns(action); });
}

Task<> LoadingScene::runInteractive(Style style, Own<ILoadingTaskV2> task, CallbackVoid callback)
{
    try {
        co_await load(style, std::move(task));
    } catch (const std::exception& error) { // the next loading still gets its turn
        logException(error);
    }
    // Released before the callback, so that the callback can start a loading itself; that one then
    // goes ahead of those that wait.
    interactive->isInteractiveLoadingActive = false;
    if (callback) guarded(callback);
    // The list is taken out first, because a plan that has to wait again pushes into
    // pendingCallbacks during this loop.
    for (const auto& plan : std::exchange(interactive->pendingCallbacks, {})) plan();
}

Own<ILoadingTaskV2> LoadingScene::getLoadingTask(Style style, Callback<LoadingScene> initCallback)
{
    return getOpenSceneLoadingTask<LoadingScene>([style, initCallback](Ref<LoadingScene> scene) {
        scene->style = style;
        if (initCallback) initCallback(scene);
    });
}

Task<> LoadingScene::load(Style style, Own<ILoadingTaskV2> task)
{
    // Filled by the init callback, and still null below when the scene did not open; the task then
    // runs without a screen.
    const auto opened = std::make_shared<Ref<LoadingScene>>();
    const auto opening = make<LoadingTaskRunner>(
        "LoadingScene.Open", getLoadingTask(style, [opened](Ref<LoadingScene> scene) { *opened = scene; }));
    co_await opening->execute();
    logTrace("Loading Scene:", *opening);

    if (const Ref<LoadingScene> scene = *opened) {
        if (scene->gameLogo) scene->gameLogo->object()->setActive(true);
        co_await scene->runTask(std::move(task));
        co_return;
    }
    logError("Failed to open Loading Scene");
    const auto runner = make<LoadingTaskRunner>("LoadingScene.Background", std::move(task));
    co_await runner->execute();
    logTrace("Loading Scene2:", *runner);
}

Task<> LoadingScene::runTask(Own<ILoadingTaskV2> task)
{
    const auto runner = latestTask = make<LoadingTaskRunner>("Load", std::move(task));
    runner->onProgressPercents.subscribe(context, [this](int percents) {
        if (loadingBar) loadingBar->updatePercents(static_cast<float>(percents));
    });
    co_await runner->execute();
    logTrace("Load Result:", *runner);
    while (!this_arrived) co_await nextFrame();
}

// ---- The screen ---------------------------------------------------------------------------------------------------

void LoadingScene::onAwake()
{
    this_arrived = true;
    // The style is read only here, so it has to be set before the scene awakes. Loading lifts the
    // panel by 5000, and adjustDepth takes that away when a pop-up opens.
    rootPanel->depth = style == Style::Loading ? myDepth + aboveAllPopUps : myDepth;
    if (gameLogo) {
        gameLogo->object()->setActive(false);
        gameLogo->picture = GameRegionConfig::isRegion(GameRegion::China) ? logoCn : logoEn;
    }
    signalOnPopUpOpened.AddListener(this, &LoadingScene::adjustDepth);
    block(context, "LoadingScene_OnAwake_" + object()->name());
}

// A pop-up over the loading screen is for the player to read.
void LoadingScene::adjustDepth(Ref<PopUp>)
{
    rootPanel->depth = myDepth;
}

void LoadingScene::moveToDepth(int depth)
{
    GameScene::moveToDepth(depth);
    // The panel has a depth of its own, so it has to be moved along with the scene; a lift from
    // onAwake ends here.
    rootPanel->depth = depth;
}

}
