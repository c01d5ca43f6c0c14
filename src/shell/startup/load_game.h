#pragma once

#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// Says whether the game is ready, and begins it anew: a new log-in behind the loading screen, after which the scene
// opens again.
struct LoadGame {
    static bool IsGameReady(); // the managers were set up once
    static void markGameAsReady();
    static bool isTimeInvalid();

    // The task opens a scene; none stands for the scene that is open now.
    static void reloadGame(Own<ILoadingTaskV2> task = {}, CallbackVoid callback = {});
    // Hears whether the backend's time has to be asked for again.
    static void updateBackendTime(bool isRequired);
    static void checkTime(); // at the end of each loading
};

}
