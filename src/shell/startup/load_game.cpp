/*
 * Keeps the ready flag and the reload flag of the run, and starts reloads. When a reload
 * completes, checkTime looks at the time and, if it is still invalid, goes through
 * updateBackendTime into the next reload.
 */
#include "shell/startup/load_game.h"

#include "data/time/backend_time.h"
#include "engine/core/log.h"
#include "shell/startup/api_auth.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

namespace {
PerRun<bool> _gameReady;
PerRun<bool> isTimeUpdateInProgress;
}

bool LoadGame::IsGameReady()
{
    return *_gameReady;
}
void LoadGame::markGameAsReady()
{
    *_gameReady = true;
}
bool LoadGame::isTimeInvalid()
{
    return !BackendTime::isTimeValid();
}

void LoadGame::reloadGame(Own<ILoadingTaskV2> task, CallbackVoid callback)
{
    if (!task) task = MergeWorldSceneBase::getCurrentSceneOpenTask();
    *isTimeUpdateInProgress = true;
    ApiAuth::reAuthenticateUsingData(std::move(task), [callback = std::move(callback)] {
        logWarning("[LoadGame] Game Reload Complete");
        *isTimeUpdateInProgress = false;
        // The flag has to be down before this call, or updateBackendTime would take the finished
        // reload for a running one and start no other.
        checkTime();
        // Called after this reload even if checkTime has just started another.
        if (callback) callback();
    });
}

void LoadGame::updateBackendTime(bool isRequired)
{
    if (!isRequired) return;
    if (ApiAuth::isGameLoadingInProcess() || *isTimeUpdateInProgress)
        return logWarning("[LoadGame] backend reload is in process");
    logWarning("[LoadGame] backend time reload required");
    reloadGame();
}

void LoadGame::checkTime()
{
    if (!isTimeInvalid()) return;
    logError("[LoadGame] game loading finished but time is still invalid. Reload again");
    updateBackendTime(true);
}

}
