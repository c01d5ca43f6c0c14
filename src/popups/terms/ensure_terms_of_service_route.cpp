/*
 * Holds the start back until the terms are accepted, and keeps the acceptance as a text in the
 * key-value storage. There are two ways in, a plain route with a callback and a loading task, and
 * both pass through hasConsent and, if need be, askConsent. That one shows the pop-up, saves the
 * answer and raises the signal.
 */
#include "popups/terms/ensure_terms_of_service_route.h"

#include "data/loading/loading_tasks_extensions.h"
#include "data/storage/key_value.h"
#include "data/time/time_utils.h"
#include "data/translations/translation.h"
#include "popups/terms/terms_of_service_pop_up.h"
#include "runtime/app/each_second.h"
#include "runtime/routes/call_after.h"
#include "services/ads/rewarded_ads.h"
#include "shell/scenes/game_scene.h"

#include <fmt/format.h>

namespace quarrytide {

SignalVoid& EnsureTermsOfServiceRoute::signalOnTermsApproved()
{
    static PerRun<SignalVoid> approved;
    return *approved;
}

bool EnsureTermsOfServiceRoute::hasConsent()
{
    // Only the presence of the text counts; its content isn't parsed. Where the ads bring their
    // own consent flow, this pop-up is never asked for, so nothing is saved or signalled either.
    return RewardedAds::hasConsentFlow() || !KeyValue::readString(TERMS_KEY).empty();
}

void EnsureTermsOfServiceRoute::saveConsent()
{
    const LocalTime now = TimeUtilsMS::getLocalTime(TimeUtilsMS::DeviceNow());
    // The month comes before the day, and the time is the device's local one.
    KeyValue::writeString(TERMS_KEY,
        fmt::format(
            "{:02}/{:02}/{:04} {:02}:{:02}:{:02}", now.month, now.day, now.year, now.hour, now.minute, now.second));
    signalOnTermsApproved().Invoke();
}

Task<> EnsureTermsOfServiceRoute::askConsent()
{
    bool accepted = false;
    while (!accepted) accepted = co_await TermsOfServicePopUp::createPopUp(GameScene::activeScene());
    saveConsent();
    // The listeners of the signal have run by now. Waiting for the next frame keeps whatever
    // follows out of the frame in which they did.
    const Completion<> nextFrameBegins;
    EachSecond::onNextFrame([nextFrameBegins] { nextFrameBegins.set(); });
    co_await nextFrameBegins;
}

void EnsureTermsOfServiceRoute::startRoute(CallbackVoid callback)
{
    forget(callAfter(hasConsent() ? finishedTask() : askConsent(), std::move(callback)));
}

Task<> EnsureTermsOfServiceRoute::ensureConsent(Own<ILoadingTaskContext> context)
{
    // This check comes before the wait, so a player who has already agreed isn't held up by the
    // translations.
    if (hasConsent()) co_return;
    co_await LoadingTasksExtensions::waitFor(context, Translation::loadingRequirement); // The terms must be readable.
    co_await askConsent();
}

Own<ILoadingTaskV2> EnsureTermsOfServiceRoute::showConsentLoadingTask()
{
    return LoadingTaskV2::create("EnsureTermsRoute", &ensureConsent);
}

}
