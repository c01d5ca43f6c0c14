#include "world/composition/merge_worlds_manager.h"

#include "shell/startup/load_game.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/second_level_scene.h"
#include "world/composition/world_builder.h"

namespace quarrytide {

void MergeWorldsManager::init()
{
    // Two log-ins that overlap set up the same manager. Its worlds already follow the player then, and must stay.
    if (mainWorld && secondWorld) return;
    mainWorld = MainWorldBuilder::createWorld();
    secondWorld = SecondWorldBuilder::createWorld();
}

void MergeWorldsManager::mainWorldLoad()
{
    LoadGame::reloadGame(ChooseLevelScene::getOpenSceneTaskStatic());
}

void MergeWorldsManager::secondWorldLoad()
{
    LoadGame::reloadGame(SecondLevelScene::getOpenSceneTaskStatic());
}

}
