/*
 * Opens scenes one at a time, replaces the active scene with the new one and holds each scene's
 * queue of flows while it must wait. loadSceneOfType() leaves the expected type and callback in
 * the shared scenery, and created() of the new scene picks them up there. The finishing task then
 * calls sceneFadeOut(), and fadeIn() destroys the old scene and frees the new one's queue.
 */
#include "shell/scenes/game_scene.h"

#include "engine/core/clock.h"
#include "engine/scene/scenes.h"
#include "engine/ui/panel.h"
#include "runtime/subjects/subject_extensions.h"
#include "runtime/util/scene_object_extensions.h"
#include "shell/scenes/every_scene_loading.h"
#include "shell/scenes/loading_overlay.h"
#include "shell/scenes/pop_up.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/process_pending_payments_route.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

namespace {
constexpr float fadeSeconds = 0.3f;

struct Scenery {
    Ref<GameScene> _active_scene;
    Subject<Ref<GameScene>> onStartFullyVisible;
    int _next_depth = 10;
    // The scene that is on its way.
    bool _is_scene_pending = false;
    // Compared with the exact dynamic type in created(), so a class derived from the requested one
    // doesn't match.
    std::optional<std::type_index> _next_scene_type;
    std::function<void(Ref<GameScene>)> _next_callback;
};
PerRun<Scenery> scenery;

Task<> fadePanel(Ref<Panel> panel, float from, float to)
{
    // The panel may be destroyed between two frames, so it is checked each time. Fading from 0 to
    // 1, alpha is 0.5 after 0.15 seconds; the line after the loop sets the exact end value, which
    // the loop itself stops short of.
    for (float t = 0; t < fadeSeconds && panel; t += Clock::frameSeconds()) {
        panel->alpha = from + (to - from) * t / fadeSeconds;
        co_await nextFrame();
    }
    if (panel) panel->alpha = to;
}
}

// Null until a planned scene has been created. The program's first scene, which nobody planned,
// doesn't become the active one.
Ref<GameScene> GameScene::activeScene()
{
    return scenery->_active_scene;
}
Subject<Ref<GameScene>>& GameScene::signalOnStartFullyVisible()
{
    return scenery->onStartFullyVisible;
}

// Each call uses up a depth: the first returns 30, the second 50.
int GameScene::NextDepth()
{
    return scenery->_next_depth += 20;
}
// Takes no depth and moves up with the layers. After the first layer at 30 it is 130, which
// NextDepth() itself reaches five layers later, so ask again rather than keep the value.
int GameScene::TopDepth()
{
    return scenery->_next_depth + 100;
}
int GameScene::TopMostDepth()
{
    return scenery->_next_depth + 1000;
}

// ---- Opening a scene ----------------------------------------------------------------------------------------------

Own<ILoadingTaskV2> GameScene::openSceneTask(const std::string& name, Own<ILoadingTaskV2> basicTask)
{
    const auto list = make<LoadingTaskListV2>("OpenSceneLoadingTask." + name);
    list->addTask(EverySceneLoading::getEverySceneLoadingTask(name), 1);
    list->addTask(std::move(basicTask), 99);
    return list;
}

Own<ILoadingTaskV2> GameScene::basicOpenSceneTask(
    const std::string& name, std::type_index type, SceneCallback initSceneCallback, CallbackVoid finalCallback)
{
    // Carries the scene from the loading step to the finishing step. It stays null when the load
    // was refused.
    const auto loaded = std::make_shared<Ref<GameScene>>();
    const SceneCallback onSceneReady = [loaded, initSceneCallback](Ref<GameScene> scene) {
        *loaded = scene;
        // Comes before onAwake(), so that onAwake() can rely on what the callback has set up.
        if (initSceneCallback) initSceneCallback(scene);
        scene->onAwake();
    };

    const auto list = make<LoadingTaskListV2>("LoadScene." + name);
    list->addTask(LoadingTaskV2::create("GameScene.preloadScene",
                      [=](Own<ILoadingTaskContext> context) {
                          return loadSceneOfType(name, type, onSceneReady, std::move(context));
                      }),
        35);
    // Delayed because *loaded is still null while this list is being built.
    list->addTask(LoadingTaskV2::createDelayed([loaded] { return getFinishLoadingTaskForScene(*loaded); }), 64);
    list->addTask(LoadingTaskV2::create("LoadScene.callFinalCallback",
                      [finalCallback] {
                          if (finalCallback) finalCallback();
                      }),
        1);
    return list;
}

// Claims the single place for a coming scene. A refused call leaves the earlier plan as it was.
bool GameScene::planSceneOpen(std::type_index type, SceneCallback callback)
{
    if (std::exchange(scenery->_is_scene_pending, true)) return false;
    scenery->_next_scene_type = type;
    scenery->_next_callback = std::move(callback);
    return true;
}

void GameScene::dropPlannedSceneOpen()
{
    scenery->_is_scene_pending = false;
    scenery->_next_scene_type.reset();
    scenery->_next_callback = nullptr;
}

Task<> GameScene::loadSceneOfType(
    std::string sceneName, std::type_index type, SceneCallback sceneReadyCallback, Own<ILoadingTaskContext> progress)
{
    // From here on the old scene's queue starts no more flows, which would be cut off by the
    // switch.
    if (const auto old = activeScene()) old->block(old->context, "loadScene_" + old->object()->text());
    if (!planSceneOpen(type, std::move(sceneReadyCallback))) {
        logException("Can't load scene " + sceneName + ". Other scene is loading");
        co_await nextFrame();
        co_return;
    }
    while (!acquireSceneLoadingLock()) co_await nextFrame();

    // The loading lock taken above is released by created() of the new scene, or below if the load
    // fails.
    const SceneLoad load = Scenes::load(sceneName, Activation::Held);
    // A held load is waited for only up to 0.9, so that value is reported as complete: 0.45
    // becomes 0.5.
    for (; load.progress() < 0.9f; co_await nextFrame()) progress->setProgress(load.progress() / 0.9f);
    load.allowActivation();
    try {
        co_await load.done();
    } catch (...) { // there will be no scene: the next one may come
        // Without a scene, created() won't clear the plan; if it stayed, planSceneOpen() would
        // refuse each later request.
        dropPlannedSceneOpen();
        releaseSceneLoadingLock();
        throw;
    }
}

void GameScene::created()
{
    releaseSceneLoadingLock();
    context = SceneObjectExtensions::getContext(*this);
    lockerRoutes = make<RoutesLocker>(Ref<ISubjectContext>(context));
    // Held until the end of fadeIn(), so flows planned during loading wait for the switch to
    // finish.
    sceneLoadingLock = block(context, "GameSceneAwake");
    // Subscribed only now because updateTutorialStatus() needs lockerRoutes.
    TutorialManager::Instance().tutorialActive.subscribe(
        context, [this](bool isActive) { updateTutorialStatus(isActive); }, true);

    if (!scenery->_is_scene_pending) {
        if (!activeScene()) return; // the first scene of the program, which only starts the game
        logError("Scene without parent");
        object()->destroy();
    } else if (scenery->_next_scene_type != std::type_index(typeid(*this))) {
        logError("Scene of wrong type created");
        object()->destroy();
    } else {
        takePlannedPlace();
    }
}

void GameScene::takePlannedPlace()
{
    scenery->_is_scene_pending = false;
    scenery->_next_scene_type.reset();
    // With no old scene, shouldFadeIn stays false and the panel keeps its alpha.
    if (const auto old = activeScene()) switchTask = {old, this, true};
    scenery->_active_scene = this;
    // Runs inside created(), when the scene is already active but myDepth isn't set yet. The plan
    // is cleared by then, so nothing here wipes out a new one made by the callback.
    if (const auto callback = std::exchange(scenery->_next_callback, nullptr)) callback(this);
    myDepth = NextDepth();
    if (const auto old = switchTask.previousScene; old && drawsBelowInterface())
        old->moveToDepth(TopMostDepth()); // It hides this scene's buttons, which lead nowhere yet.
    if (!panel()) return;
    panel()->depth = myDepth;
    if (switchTask.shouldFadeIn) panel()->alpha = 0; // it loads unseen
}

// ---- Showing it ---------------------------------------------------------------------------------------------------

Own<ILoadingTaskV2> GameScene::getFinishLoadingTaskForScene(Ref<GameScene> scene)
{
    // The scene is null after a refused load. An empty task then takes the place of the finishing
    // steps.
    if (scene) return scene->getFinishLoadingTask();
    logException("Can't finish getFinishLoadingTask scene not loaded");
    return LoadingTaskV2::empty();
}

Own<ILoadingTaskV2> GameScene::getFinishLoadingTask()
{
    const auto list = make<LoadingTaskListV2>("GameScene.FinishLoadingTask");
    // A scene with nothing to prepare returns null, which must not be added to the list.
    if (const auto beforeStart = getBeforeStartLoadingTask()) list->addTask(beforeStart, 50);
    list->addTask(
        LoadingTaskV2::create("GameScene.showLoadedScene", [self = ownOf(*this)] { self->sceneFadeOut(); }), 50);
    return list;
}

// Shows the scene, despite its name. onSetSceneDepth() is called twice, with 0 and then with the
// final depth, so overrides must cope with both. The fade isn't awaited: onStartFullyVisible() is
// called without waiting for its end.
void GameScene::sceneFadeOut()
{
    onStartBeforeVisible();
    onSetSceneDepth(0);
    if (switchTask.shouldFadeIn) forget(fadeIn());
    onSetSceneDepth(myDepth);
    onStartFullyVisible();
}

// Either the old scene lies on top and fades out, or the new one fades in above it. In the second
// case a new scene at depth 50 puts the old one at 49, directly beneath.
Task<> GameScene::fadeIn()
{
    const Ref<GameScene> old = switchTask.previousScene;
    if (old && drawsBelowInterface()) {
        panel()->alpha = 1;
        co_await fadePanel(old->panel(), 1, 0);
    } else if (const auto shown = panel()) {
        if (old) old->moveToDepth(shown->depth - 1);
        co_await fadePanel(shown, 0, 1);
    }
    // Checked again because the old scene may have gone during the fade. Its pop-ups are destroyed
    // first, since only its own list knows them.
    if (old) {
        old->onBeforeDestroy();
        old->destroyPopUps();
        old->object()->destroyNow(); // Its subscriptions end here, before a tick of this frame can reach its widgets.
    }
    // Comes last, so that waiting flows begin only when the old scene is gone.
    sceneLoadingLock.unlock();
}

void GameScene::moveToDepth(int depth)
{
    if (panel()) panel()->depth = depth;
}

Ref<Panel> GameScene::panel() const
{
    return object()->component<Panel>();
}

void GameScene::onStartFullyVisible()
{
    signalOnStartFullyVisible().emit(this);
}

// ---- Flows --------------------------------------------------------------------------------------------------------

void GameScene::planInGameRoute(
    const std::string& id, const Ref<ISubjectContext>& actionContext, RoutesLocker::ActionTask routeTask)
{
    lockerRoutes->addPlanActionLastAsync(
        id, std::move(routeTask), SubjectExtensions::getCancellationToken(actionContext));
}

void GameScene::planRouteIfNotScheduled(
    const std::string& id, const Ref<ISubjectContext>& actionContext, RoutesLocker::ActionTask routeTask)
{
    if (!lockerRoutes->isPlanned(id)) planInGameRoute(id, actionContext, std::move(routeTask));
}

SubjectLocker::Lock GameScene::block(const Ref<ISubjectContext>& blockContext, const std::string& id)
{
    return lockerRoutes->block(blockContext, id);
}

// The lock itself shows whether the queue is held for a tutorial, so the same status twice neither
// stacks a second lock nor unlocks twice. It is emptied on release, ready for the next tutorial.
void GameScene::updateTutorialStatus(bool isTutorialActive)
{
    if (isTutorialActive && !tutorialLock)
        tutorialLock = block(context, "GameSceneAwake_" + object()->name());
    else if (!isTutorialActive && tutorialLock)
        std::exchange(tutorialLock, {}).unlock();
}

// The scene owns the route, so the reference must not be kept beyond the scene's life.
PaymentRoute& GameScene::paymentRoute()
{
    if (!_paymentRoute) _paymentRoute = make<PaymentRoute>(this);
    return *_paymentRoute;
}

ProcessPendingPaymentsRoute& GameScene::processPendingPaymentsRoute()
{
    if (!_processPendingPaymentsRoute) _processPendingPaymentsRoute = make<ProcessPendingPaymentsRoute>(this);
    return *_processPendingPaymentsRoute;
}

void GameScene::registerPopUp(PopUp& popUp)
{
    // The lock is bound to the pop-up's context and ends with it, so unregisterPopUp() has nothing
    // to unlock.
    block(SceneObjectExtensions::getContext(popUp), "registerPopUp_" + popUp.object()->name());
    _children.push_back(popUp.object());
}

void GameScene::unregisterPopUp(PopUp& popUp)
{
    std::erase(_children, popUp.object());
}

void GameScene::onPopUpOpened(PopUp& popUp)
{
    // Listeners are told before the count rises: for the first pop-up they still see isPopUpOpen
    // as false.
    signalOnPopUpOpened.Invoke(&popUp);
    ++openPopUps;
    isPopUpOpen.setValue(true);
}

void GameScene::onPopUpClosed()
{
    // Needs exactly one call for each onPopUpOpened(). With two open, the first close leaves a
    // count of 1 and isPopUpOpen stays true.
    if (--openPopUps == 0) isPopUpOpen.setValue(false);
}

void GameScene::destroyPopUps()
{
    // The list is moved out first, because a pop-up that unregisters while being destroyed would
    // otherwise change it during the loop. Entries may be null if their object has already gone.
    for (const auto& popUp : std::exchange(_children, {}))
        if (popUp) popUp->destroyNow();
}

// ---- Toasts and the busy sign -------------------------------------------------------------------------------------

Ref<ISceneLoadingWidget> GameScene::loadingIndicator()
{
    return loading;
}

namespace {
constexpr auto noToastViewer = "The scene should have ToastViewer to be able to display toasts";
}

void GameScene::showToast(const std::string& text)
{
    // The depth is read at the moment of the call, so the toast lies above the layers created so
    // far.
    showToast(ToastConfig{.text = text, .depth = TopMostDepth()});
}

void GameScene::showToast(const ToastConfig& toastConfig)
{
    // Without a viewer the toast is logged as an error and dropped; the caller isn't told.
    if (!toastViewer) return logError(noToastViewer);
    toastViewer->showToast(toastConfig);
}

void GameScene::showLocalToast(const LocalToastConfig& localToastConfig, float delay)
{
    if (!localToastViewer) return logError(noToastViewer);
    localToastViewer->showToast(localToastConfig, delay);
}

}
