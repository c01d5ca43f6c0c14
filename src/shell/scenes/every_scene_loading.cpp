/*
 * Numbers the scene openings of a run and puts that number into the messages given to AnrCheck.
 * Pop-ups use the number of the latest scene opening, so their ids can be matched to it.
 */
#include "shell/scenes/every_scene_loading.h"

#include "backend/player/api_pending_actions.h"
#include "engine/core/per_run.h"
#include "services/bridge/anr_check.h"

namespace quarrytide {

namespace {
PerRun<bool> isFirstLoadingFinished;
PerRun<int> lastSceneId;
}

Own<ILoadingTaskV2> EverySceneLoading::getEverySceneLoadingTask(const std::string& sceneName)
{
    // Counted when the task is made, not when it runs. If the count was 4, the scene's id ends in
    // 5, and so do pop-up ids until the next scene task is made.
    ++*lastSceneId;
    const std::string id = "ScL." + AnrCheck::shortenName(sceneName) + std::to_string(*lastSceneId);
    return LoadingTaskV2::create("EverySceneLoadingTask",
        {LoadingTaskV2::create("setSceneMark", [id] { AnrCheck::setMessage(id); }),
            ApiPendingActions::createForceSaveLoadingTask()});
}

std::string EverySceneLoading::getPopUpId(const std::string& popUpName)
{
    return "P." + AnrCheck::shortenName(popUpName) + std::to_string(*lastSceneId);
}

Own<ILoadingTaskV2> EverySceneLoading::getOnFirstLoadingFinishedTask()
{
    // The flag changes only when the task below runs; from then on callers get an empty task.
    if (*isFirstLoadingFinished) return LoadingTaskV2::empty();
    return LoadingTaskV2::create("OnFirstLoadingFinished", {LoadingTaskV2::create("markFirstLoadingFinished", [] {
        *isFirstLoadingFinished = true;
        AnrCheck::setMessage("FirstLd.fn");
    })});
}

}
