#pragma once

#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// The steps of the start-up, area by area. Whoever runs the game joins them into one tree.

struct EssentialLoading {
    static Own<ILoadingTaskV2> getPreConsentLoadingTasks();
    static Own<ILoadingTaskV2> getPostConsentLoadingTasks();
};

struct TranslationLoading {
    static Own<ILoadingTaskV2> getLoadingTask(); // the texts themselves load beside all that follows

private:
    static void configureGameTranslation();
};

// Fonts, icons and dialogs. Once in a run.
struct ResourcesLoading {
    static const LoadingRequirement loadingRequirement;
    static bool isResourcesReady();
    static Own<ILoadingTaskV2> getResourcesLoadingTask();
};

struct SocialLoading {
    static const LoadingRequirement loadingRequirement;
    static Own<ILoadingTaskV2> getLoadingTask();
};

struct AnalyticsLoading {
    static const LoadingRequirement loadingRequirement;
    static Own<ILoadingTaskV2> getLoadingTask();
    static Own<ILoadingTaskV2> getReloadingTask();
    static Own<ILoadingTaskV2> getAfterManagersLoadedTask();
};

struct PushNotificationLoading {
    static Own<ILoadingTaskV2> getLoadingTask();
};

}
