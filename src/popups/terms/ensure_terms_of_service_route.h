#pragma once

#include "data/loading/loading_task_v2.h"
#include "runtime/app/signal.h"

namespace quarrytide {

// The player accepts the terms of service once on a device; until then the start goes no further.
struct EnsureTermsOfServiceRoute {
    static constexpr auto TERMS_KEY = "terms.privacy.consent";

    static SignalVoid& signalOnTermsApproved();
    static bool hasConsent();
    static void startRoute(CallbackVoid callback); // calls back when there is consent
    static Own<ILoadingTaskV2> showConsentLoadingTask();

private:
    static Task<> ensureConsent(Own<ILoadingTaskContext> context);
    static Task<> askConsent(); // Asks again when the pop-up is lost without an answer.
    static void saveConsent();
};

}
