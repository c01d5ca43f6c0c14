#include "app/start_game.h"

#include "app/game_managers.h"
#include "app/game_scenes.h"
#include "engine/scene/scenes.h"
#include "shell/startup/launcher.h"
#include "shell/startup/manager_loading.h"

namespace quarrytide {

void startGame()
{
    addGameScenes();
    ManagerLoading::use(gameManagers());
    Scenes::load(Launcher::SCENE);
}

}
