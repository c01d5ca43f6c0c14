#pragma once

#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// The one loading tree that brings the game from nothing to its first scene: what needs no backend, the player's
// consent, the log-in, the managers, the scene.
struct InitialGameLoader {
    // What happens once in a run of the program. A later log-in finishes all of them at its beginning.
    static const LoadingRequirement maxConsent;
    static std::vector<LoadingRequirement> heavyTasks(); // texts and resources
    static std::vector<LoadingRequirement> oneTimeTasks();

    static void startInitialLoading();
    static Own<ILoadingTaskV2> getInitialGameLoadingTask();
    // For tests that need no world: the start ends with the task that this function builds.
    static void replaceFirstScene(Own<ILoadingTaskV2> (*getLoadingTask)());

private:
    static void configureRewardedVideo();
    static Own<ILoadingTaskV2> createFirstLoadingTasks();
    static Own<ILoadingTaskV2> getConsentTask();
    static Own<ILoadingTaskV2> checkConsentLater();
    static Own<ILoadingTaskV2> createFinalLoadingTasks();
};

}
