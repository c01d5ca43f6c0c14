/*
 * Registers scenes, hooks and managers before it loads the launcher scene, because the template
 * and the scene are asked for by names that must be known.
 */
#include "app/start_game.h"

#include "app/game_hooks.h"
#include "app/game_managers.h"
#include "app/game_scenes.h"
#include "devtools/console/u_game_test_device.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "shell/startup/launcher.h"
#include "shell/startup/manager_loading.h"

namespace quarrytide {

void startGame()
{
    addGameScenes();
    setGameHooks();
    ManagerLoading::use(gameManagers());
    Template(UGameTestDevice::TEMPLATE).instantiate({});
    Scenes::load(Launcher::SCENE);
}

}
