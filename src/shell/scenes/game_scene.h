#pragma once

#include "backend/config/i_game_scene.h"
#include "data/loading/loading_task_v2.h"
#include "economy/records/currencies.h"
#include "runtime/app/signal.h"
#include "runtime/routes/routes_locker.h"
#include "runtime/subjects/scene_context.h"
#include "runtime/subjects/subject.h"
#include "services/analytics/in_game_event_info.h"
#include "shell/scenes/i_scene_layer.h"
#include "shell/scenes/toasts.h"

#include <typeindex>

namespace quarrytide {

class LoadingOverlay;
class Panel;
class PaymentRoute;
class PopUp;
class ProcessPendingPaymentsRoute;

// Everything on the screen that is no pop-up: the loading screen and the worlds. A new scene becomes the active one as
// soon as its objects exist, fades in over the old one and then destroys it together with the pop-ups over it.
//
// Each scene has a queue of flows. It is held while the scene fades in, while a pop-up is open or a tutorial runs, and
// once the next scene begins to load.
class GameScene : public ISceneLayer, public IGameScene {
public:
    template <class T>
    using Callback = std::function<void(Ref<T>)>;

    // Set by the scene's layout; each may be missing.
    Ref<LoadingOverlay> loading;
    Ref<IToastViewer> toastViewer;
    Ref<ILocalToastViewer> localToastViewer;

    EngineEvent<Ref<PopUp>> signalOnPopUpOpened;
    BehaviorSubject<bool> isPopUpOpen{false}; // True until the last one that has told the scene of itself is gone.
    Ref<RootSubjectContext> context; // ends with the scene
    Own<RoutesLocker> lockerRoutes;

    static Ref<GameScene> activeScene();
    static Subject<Ref<GameScene>>& signalOnStartFullyVisible(); // a scene has loaded and begins to show

    // Each layer takes the next depth when it is created, so that later ones lie above.
    static int NextDepth();
    static int TopDepth();
    static int TopMostDepth(); // above all layers: toasts, the busy sign

    // ---- Opening a scene ----

    // The loading task that opens the scene T::SCENE, whose root holds a T. The first callback receives the scene
    // before its onAwake(); the last one is called when it shows.
    template <std::derived_from<GameScene> T>
    static Own<ILoadingTaskV2> getOpenSceneLoadingTask(
        Callback<T> initSceneCallback = {}, CallbackVoid finalCallback = {})
    {
        return getOpenSceneLoadingTask<T>(T::SCENE, std::move(initSceneCallback), std::move(finalCallback));
    }
    template <std::derived_from<GameScene> T>
    static Own<ILoadingTaskV2> getOpenSceneLoadingTask(
        const std::string& name, Callback<T> initSceneCallback = {}, CallbackVoid finalCallback = {})
    {
        return openSceneTask(name, basicOpenSceneTask(name, typeid(T), untyped(initSceneCallback), finalCallback));
    }
    template <std::derived_from<GameScene> T>
    static Own<ILoadingTaskV2> getBasicOpenSceneLoadingTask(
        const std::string& name, Callback<T> initSceneCallback = {}, CallbackVoid finalCallback = {})
    {
        return basicOpenSceneTask(name, typeid(T), untyped(initSceneCallback), finalCallback);
    }
    // One scene opens at a time: another request meanwhile is logged and ends without a scene.
    template <std::derived_from<GameScene> T>
    static Task<> loadScene(std::string sceneName, Callback<T> sceneReadyCallback, Own<ILoadingTaskContext> progress)
    {
        return loadSceneOfType(std::move(sceneName), typeid(T), untyped(sceneReadyCallback), std::move(progress));
    }
    static Own<ILoadingTaskV2> getFinishLoadingTaskForScene(Ref<GameScene> scene);
    Own<ILoadingTaskV2> getFinishLoadingTask();
    void sceneFadeOut(); // shows the loaded scene

    // ---- Flows ----

    // Runs when its turn comes. Dropped when the context ends before that.
    void planInGameRoute(
        const std::string& id, const Ref<ISubjectContext>& actionContext, RoutesLocker::ActionTask routeTask);
    // Nothing happens while a route with this id waits or runs.
    void planRouteIfNotScheduled(
        const std::string& id, const Ref<ISubjectContext>& actionContext, RoutesLocker::ActionTask routeTask);
    SubjectLocker::Lock block(const Ref<ISubjectContext>& blockContext, const std::string& id);
    void updateTutorialStatus(bool isTutorialActive);

    // The scene's purchase flows. Each is made at its first use.
    PaymentRoute& paymentRoute();
    ProcessPendingPaymentsRoute& processPendingPaymentsRoute();

    void registerPopUp(PopUp& popUp);
    void unregisterPopUp(PopUp& popUp);
    void onPopUpOpened(PopUp& popUp);
    void onPopUpClosed();
    void destroyPopUps(); // All that are open over this scene, inside this call.

    // ---- Toasts and the busy sign ----

    Ref<ISceneLoadingWidget> loadingIndicator() override;
    void showToast(const std::string& text) override;
    void showToast(const ToastConfig& toastConfig);
    void showLocalToast(const LocalToastConfig& localToastConfig, float delay);

    // ---- What each scene answers ----

    virtual PurchaseReferer referer() const = 0;
    virtual Own<InGameEventInfo> inGameEventInfo() const = 0;
    virtual std::string sceneName() const = 0;
    virtual bool canBakeAllPopUps() const { return false; } // Whether a snapshot may replace it below pop-ups.

    // The steps of a scene's life, in the order in which they are called. myDepth is final only after onAwake().
    virtual void onAwake() { }
    virtual Own<ILoadingTaskV2> getBeforeStartLoadingTask() { return {}; }
    virtual void onStartBeforeVisible() { }
    virtual void onSetSceneDepth(int depth) { }
    virtual void onStartFullyVisible(); // the scene begins to fade in
    virtual void onBeforeDestroy() { }

    void created() override;

protected:
    virtual void moveToDepth(int depth); // Puts the old scene of a switch below or above the new one.
    // True for a scene whose camera draws before the interface's. It can't cover the old scene, which fades out
    // instead.
    virtual bool drawsBelowInterface() const { return false; }

private:
    struct SceneSwitchTask {
        Ref<GameScene> previousScene, newScene;
        bool shouldFadeIn = false;
    };
    using SceneCallback = Callback<GameScene>;

    template <class T>
    static SceneCallback untyped(const Callback<T>& callback)
    {
        if (!callback) return {};
        return [callback](Ref<GameScene> scene) { callback(as<T>(scene)); };
    }
    static Own<ILoadingTaskV2> openSceneTask(const std::string& name, Own<ILoadingTaskV2> basicTask);
    static Own<ILoadingTaskV2> basicOpenSceneTask(
        const std::string& name, std::type_index type, SceneCallback initSceneCallback, CallbackVoid finalCallback);
    static Task<> loadSceneOfType(std::string sceneName, std::type_index type, SceneCallback sceneReadyCallback,
        Own<ILoadingTaskContext> progress);
    static bool planSceneOpen(std::type_index type, SceneCallback callback);
    static void dropPlannedSceneOpen();
    void takePlannedPlace();
    Task<> fadeIn();
    Ref<Panel> panel() const;

    std::vector<Ref<SceneObject>> _children; // the pop-ups over this scene
    int openPopUps = 0; // Those that have told this scene of themselves.
    SubjectLocker::Lock sceneLoadingLock;
    SubjectLocker::Lock tutorialLock;
    SceneSwitchTask switchTask;
    Own<PaymentRoute> _paymentRoute;
    Own<ProcessPendingPaymentsRoute> _processPendingPaymentsRoute;
};

}
