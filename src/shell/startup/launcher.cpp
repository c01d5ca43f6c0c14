/*
 * Sets up what the whole run needs and hands over to the initial loading. The component works only
 * in its creation: it raises the camera flag, starts the game and destroys its own object. The
 * flags live outside it, so they outlast it and a second Launcher finds the set-up done.
 */
#include "shell/startup/launcher.h"

#include "data/time/backend_time_manager.h"
#include "data/time/time_utils.h"
#include "engine/device/system_services.h"
#include "engine/ui/ui_rect.h"
#include "services/bridge/anr_check.h"
#include "shell/messages/no_browser_pop_up.h"
#include "shell/scenes/one_camera.h"
#include "shell/scenes/pop_up.h"
#include "shell/startup/initial_game_loader.h"
#include "shell/tools/device_input.h"

namespace quarrytide {

namespace {
struct LauncherState {
    bool _ininted = false;
    bool disableCameras = false;
};
PerRun<LauncherState> launcher;

// On a screen that is squarer than 16:9 the interface keeps to a band in the middle.
void configureAspectRatio()
{
    // 9.0f / 16 is 0.5625; with two whole numbers the division would give 0.
    UiScreen::limitAspect(9.0f / 16);
}
}

void Launcher::layOut(Ref<SceneObject> root)
{
    OneCamera::add(root, true);
    SceneObject::create("Launcher", root)->addComponent<Launcher>();
}

bool Launcher::disableCameras()
{
    return launcher->disableCameras;
}

void Launcher::created()
{
    // Set before the loading starts, so the scenes it opens already find it.
    launcher->disableCameras = true;
    AnrCheck::setShowDebug(false);
    initGame();
    object()->destroy();
}

void Launcher::initGame()
{
    // The first call gets the old value false and goes on; later ones get true and leave, so no
    // listener is added twice.
    if (std::exchange(launcher->_ininted, true)) return;
    BackendTimeManager::setMinimumPauseTimeTillBackendUpdate(TimeUtilsMS::minutes(5));
    BackendTimeManager::start();
    configureAspectRatio();
    DeviceInput::Instance().onBackPressed.subscribe(
        GlobalSubjectContext::Instance(), [] { forget(PopUp::clickTopmostCloseButton()); });
    SystemServices::current().addressNotOpened.AddListener(&NoBrowserPopUp::create);
    InitialGameLoader::startInitialLoading();
}

}
