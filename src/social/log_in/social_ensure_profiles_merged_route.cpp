/*
 * Makes sure that the account logged in to and the player on this device belong together. A soft
 * merge asks the backend first; if it merges, the player is refreshed, and if not, the player
 * picks a profile and a hard merge carries that out. Failed calls can be repeated from a pop-up.
 * The id of the account merged last is kept in KeyValue, so the route ends at once for it next
 * time.
 */
#include "social/log_in/social_ensure_profiles_merged_route.h"

#include "backend/client/api_v2.h"
#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "data/storage/key_value.h"
#include "runtime/routes/call_after.h"
#include "shell/messages/no_internet_pop_up.h"
#include "shell/scenes/busy_sign.h"
#include "shell/startup/api_auth.h"
#include "social/log_in/merge_profiles_pop_up.h"

namespace quarrytide {

namespace {
Task<bool> playerWantsToRetry()
{
    co_return co_await NoInternetPopUp::createWithRetry(GameScene::activeScene()) == MessageAnswer::Continue;
}
}

Task<SocialEnsureProfilesMergedRoute::Result> SocialEnsureProfilesMergedRoute::startRoute(
    std::optional<SocialAuthData> credential)
{
    // No credential also counts as merged: without an account there is nothing to do. Past this
    // line the credential is surely set, which the dereference below needs.
    if (isProfileMerged(credential)) return finishedTask(Result{.success = true});
    const auto route = make<SocialEnsureProfilesMergedRoute>();
    route->fbData = *std::move(credential);
    route->scene = GameScene::activeScene();
    return route->startCheck();
}

Task<SocialEnsureProfilesMergedRoute::Result> SocialEnsureProfilesMergedRoute::startCheck()
{
    const auto verdict = co_await softMerge();
    // The player gave up retrying. Nothing is saved as merged, so a later start goes through the
    // check again.
    if (!verdict) co_return Result();
    co_return co_await performProfileMerge(*verdict);
}

Task<SocialEnsureProfilesMergedRoute::Result> SocialEnsureProfilesMergedRoute::performProfileMerge(
    MergeProfileResult verdict)
{
    // With merge set, the backend needed no choice; otherwise the verdict carries the profiles to
    // choose from.
    return verdict.merge ? refreshCurrentPlayerAndFinish() : showMergePopUp(std::move(verdict));
}

Task<SocialEnsureProfilesMergedRoute::Result> SocialEnsureProfilesMergedRoute::showMergePopUp(
    MergeProfileResult verdict)
{
    const auto chosen = co_await MergeProfilesPopUp::createPopUp(scene, verdict);
    // Closing the pop-up without a choice, or giving up on the hard merge, leaves local progress
    // and the saved id alone.
    if (!chosen || !co_await runHardMerge(*chosen)) co_return Result();
    // If this device plays "a" and "b" is chosen, the own profile is left and its progress must
    // go; if "a" is chosen, it stays. A verdict without a current player leaves nothing to reset.
    const bool isOwnLeft = verdict.currentPlayer && verdict.currentPlayer->playerId != chosen->playerId;
    if (isOwnLeft) MergeApi::resetProgress(); // Nothing of it may reach the chosen one.
    saveProfileMergedSuccessfully();
    co_return Result{.success = true, .isReloginRequired = true};
}

Task<std::optional<MergeProfileResult>> SocialEnsureProfilesMergedRoute::softMerge()
{
    // The busy sign lives in the loop's body, so it is gone before the condition asks the player
    // about a retry.
    do {
        const BusySign busy(scene);
        if (const auto verdict = co_await ApiV2::Instance().softMergeProfile(fbData)) co_return verdict;
    } while (co_await playerWantsToRetry());
    co_return std::nullopt;
}

Task<bool> SocialEnsureProfilesMergedRoute::runHardMerge(MergeProfileDiff chosen)
{
    do {
        const BusySign busy(scene);
        const auto verdict = co_await ApiV2::Instance().hardMergeProfile(fbData, chosen);
        // An answer that arrives but doesn't confirm the merge is treated like no answer: the
        // player is asked whether to try again.
        if (verdict && verdict->merge) co_return true;
    } while (co_await playerWantsToRetry());
    co_return false;
}

Task<SocialEnsureProfilesMergedRoute::Result> SocialEnsureProfilesMergedRoute::refreshCurrentPlayerAndFinish()
{
    // Saved before the refresh, because the merge is already done; a refresh that fails doesn't
    // bring it up again.
    saveProfileMergedSuccessfully();
    const BusySign busy(scene);
    co_await ApiV2::Instance().updatePlayerFromBackend(Api::SHORT_TIMEOUT);
    co_return Result{.success = true};
}

Own<ILoadingTaskV2> SocialEnsureProfilesMergedRoute::getSocialEnsureProfileMergedLoadingTask()
{
    // Passes the function, not its result, so the credential is read from ApiAuth when the task is
    // made, not when this method is called.
    return LoadingTaskV2::createDelayed(&createLoadingTask);
}

Own<ILoadingTaskV2> SocialEnsureProfilesMergedRoute::createLoadingTask()
{
    const auto credential = ApiAuth::Instance().fbData;
    if (isProfileMerged(credential)) return LoadingTaskV2::empty();
    // The lambda keeps a copy of the credential, so a later change in ApiAuth doesn't alter the
    // check that was planned.
    return LoadingTaskV2::create("SocialEnsureProfilesMerged",
        [credential](CallbackVoid done) { forget(callAfter(startRoute(credential), std::move(done))); });
}

bool SocialEnsureProfilesMergedRoute::isProfileMerged(const std::optional<SocialAuthData>& credential)
{
    // A credential without a user id equals no stored id, so it isn't taken as merged.
    return !credential || credential->userId == getMergedProfileId();
}

std::string SocialEnsureProfilesMergedRoute::getMergedProfileId()
{
    return KeyValue::readString(MERGED_PROFILE_KEY);
}

void SocialEnsureProfilesMergedRoute::setMergedProfileId(const std::string& userId)
{
    // Only one id is kept: logging in to "b" after "a" replaces it, and going back to "a" is
    // checked anew.
    KeyValue::writeString(MERGED_PROFILE_KEY, userId);
}

void SocialEnsureProfilesMergedRoute::onSuccessAuth(const std::optional<SocialAuthData>& credential)
{
    // An absent or empty id is skipped, so it can't overwrite the remembered one.
    if (credential && !credential->userId.value_or("").empty()) setMergedProfileId(*credential->userId);
}

}
