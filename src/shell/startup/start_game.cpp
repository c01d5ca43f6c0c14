/*
 * Registers the shell's scenes, then loads the Launcher, whose name has to be known by then.
 */
#include "shell/startup/start_game.h"

#include "engine/scene/scenes.h"
#include "shell/startup/shell_scenes.h"

namespace quarrytide {

void startGame()
{
    ShellScenes::add();
    Scenes::load("Launcher");
}

}
