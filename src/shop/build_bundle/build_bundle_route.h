#pragma once

#include "shell/scenes/game_scene.h"
#include "shop/build_bundle/build_bundle_manager.h"

namespace quarrytide {

class MergeGameRunner;

// The base of the two routes of the royal bundle, each of which shows one pop-up and starts the other route:
//
//     main pop-up without a gift -> choice of chests -> main pop-up with the gift -> purchase
//
// The callback is handed along this chain. It is called when the player closes a main pop-up, and after a purchase.
template <class Route, class Window>
class BuildBundleRoute : public Object {
public:
    static Own<Route> startRouteAndGet(Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner,
        Ref<BuildBundleManager> bundleManager, CallbackVoid callback, BuildBundleParams param)
    {
        const auto route = make<Route>();
        route->activeScene = scene;
        route->gameRunner = gameRunner;
        route->bundleManager = bundleManager;
        route->callbackVoid = std::move(callback);
        forget(route->openPopUp(std::move(param)));
        return route;
    }
    static void startRoute(Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner, Ref<BuildBundleManager> bundleManager,
        CallbackVoid callback, BuildBundleParams param)
    {
        startRouteAndGet(scene, gameRunner, bundleManager, std::move(callback), std::move(param));
    }

    Ref<MergeGameRunner> gameRunner;
    Ref<BuildBundleManager> bundleManager;
    Ref<Window> currentPopUp;
    Completion<> onInitialized; // Set when the pop-up is ready, or when it is certain that it never will be.

protected:
    virtual void connectSignals() = 0;

    Ref<GameScene> activeScene;
    CallbackVoid callbackVoid;

private:
    Task<> openPopUp(BuildBundleParams param)
    {
        const auto connect = [this](Ref<Window> popUp) {
            currentPopUp = popUp;
            connectSignals();
            onInitialized.set();
        };
        if (bundleManager->bundleOffer)
            co_await Window::createPopUp(activeScene, static_cast<Route*>(this), connect, std::move(param));
        onInitialized.set();
    }
};

}
