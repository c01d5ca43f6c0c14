#pragma once

#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// What each opening of a scene or a pop-up records.
struct EverySceneLoading {
    static Own<ILoadingTaskV2> getEverySceneLoadingTask(const std::string& sceneName);
    static Own<ILoadingTaskV2> getOnFirstLoadingFinishedTask();
    static std::string getPopUpId(const std::string& popUpName);
};

}
