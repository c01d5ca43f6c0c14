/*
 * Keeps no state: each call asks GameScene, MergeApi or Api afresh, so the answers follow a change
 * of scene or player. playerId() needs a current player.
 */
#include "shell/startup/trellis_game_api.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "shell/scenes/game_scene.h"

namespace quarrytide {

Ref<IGameScene> TrellisGameApi::activeScene() const
{
    return GameScene::activeScene();
}
Ref<ISubjectContext> TrellisGameApi::context() const
{
    return &MergeApi::ManagersContext();
}
std::string TrellisGameApi::playerId() const
{
    return Api::Instance().currentPlayer()->fullId;
}

}
