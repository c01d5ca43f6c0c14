/*
 * Carries the player's log-in, updates, payments and profile merges to the main backend. Log-in
 * and update take the pending actions along: they are taken before the request, returned if it
 * fails and confirmed once it succeeds. An accepted answer then goes through readAndSavePlayer,
 * which puts the actions queued meanwhile on top and hands the player to Api and MergeApi. The
 * other requests carry no actions, and a failed one gives false or an empty result.
 */
#include "backend/client/api_v2.h"

#include "backend/client/credentials.h"
#include "backend/config/game_config.h"
#include "backend/config/pricelist_manager.h"
#include "backend/config/remote_config_manager.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "data/time/backend_time_manager.h"
#include "engine/core/waits.h"
#include "runtime/util/scope_exit.h"

#include <fmt/format.h>

#include <cmath>

namespace quarrytide {

void ApiV2::init()
{
    // A second call keeps the existing client, and with it the access token. Without a config
    // there is no client, and authenticate answers Failed.
    if (mainBackend) return;
    if (const auto config = GameConfig::NewBackendConfig()) mainBackend = make<BackendClient>(*config);
}

void ApiV2::onRelogin()
{
    ApiPendingActions::dropRecordsUnderWay();
}

void ApiV2::prepareRetry(BackendRequestConfig& config, int attempt)
{
    logInfo(fmt::format("Retrying [{}/{}]", attempt, config.retries));
    // Each retry waits half as long again, rounded to whole seconds: 10 becomes 15, then 22, as
    // 22.5 goes to the even neighbour.
    config.timeoutSeconds = static_cast<int>(std::nearbyint(config.timeoutSeconds * 1.5));
}

Task<ApiAuthenticateResult> ApiV2::authenticate(AuthenticationInformation authenticationInformation)
{
    const std::string route = "/api/authenticate/";
    if (!mainBackend) co_return ApiAuthenticateResult::Failed;
    AuthenticateEndpointRequest request;
    request.authenticationInformation = std::move(authenticationInformation);
    // Taken before the request is sent, so each way out below has to either return or confirm this
    // delivery.
    const auto delivery = co_await ApiPendingActions::takePendingActions();
    request.pendingActions = delivery.parcels;
    request.givenUp = delivery.givenUpProgress;
    const auto response = co_await makeRequest<AuthenticateEndpointResponse>(
        route, std::move(request), {.timeoutSeconds = BackendClient::LONG_TIMEOUT, .retries = 3});
    // Puts the actions back first, so that a failed log-in loses none of them.
    const auto fail = [&] {
        ApiPendingActions::returnPendingActions(delivery, route);
        logException("[ApiV2] authenticate no player returned");
        return ApiAuthenticateResult::Failed;
    };
    if (!response->success || !response->data) co_return fail();
    const AuthenticateEndpointResponse& data = *response->data;
    // Asked before the player is looked at, so an answer that demands an update needn't contain
    // one.
    if (data.forceUpdate) { // The next start sends the actions again.
        ApiPendingActions::returnPendingActions(delivery, route);
        co_return ApiAuthenticateResult::UpdateNeeded;
    }
    if (response->backendTime > 0) BackendTimeManager::Instance()->setBackendTime(response->backendTime);
    if (!data.player || data.accessToken.empty()) co_return fail();

    // Nothing else goes out before a log-in has ended, so its record is always the newest.
    ApiPendingActions::confirmDelivery(delivery);
    // Has to happen before readAndSavePlayer, which would apply the remaining actions to the older
    // state.
    if (data.wentBack) ApiPendingActions::removeAllPendingActions(); // They belong to the state that was lost.
    mainBackend->accessToken = data.accessToken;
    readAndSavePlayer(*data.player);
    PricelistManager::Instance().setNewPriceList(data.priceList);
    RemoteConfigManager::Instance().setRemoteConfig(data.remoteConfig);
    co_return data.wentBack ? ApiAuthenticateResult::WentBack : ApiAuthenticateResult::Success;
}

Task<bool> ApiV2::updatePlayerFromBackend(int timeoutSeconds)
{
    const std::string route = "/api/update-me/";
    if (!canDeliver()) co_return false;
    UpdateEndpointRequest request;
    const auto delivery = co_await ApiPendingActions::takePendingActions();
    request.pendingActions = delivery.parcels;
    const auto response = co_await makeRequest<UpdateEndpointResponse>(
        route, std::move(request), {.timeoutSeconds = timeoutSeconds, .retries = 2});
    // An answer without a player counts as a failure too, and the actions go back to wait for the
    // next request.
    if (!response->success || !response->data || !response->data->player) {
        ApiPendingActions::returnPendingActions(delivery, route);
        const bool needsLogIn = response->error && response->error->needsLogIn;
        // Checked again after the wait, since the instance may have been replaced or delivery
        // stopped in the meantime.
        if (needsLogIn && isInstanceActive() && canDeliver()) logInNeeded.emit();
        co_return false;
    }
    // When the delivery can't be confirmed, a newer record is on its way. This answer is then
    // dropped, so it can't overwrite the newer one, and the caller gets that record's result.
    if (!ApiPendingActions::confirmDelivery(delivery)) co_return co_await ApiPendingActions::newerRecord(delivery);
    readAndSavePlayer(*response->data->player);
    co_return true;
}

void ApiV2::readAndSavePlayer(const ApiPlayer& answer)
{
    std::vector<Own<PlayerMergeTable>> oldBoards;
    // Held here so that replacing the player below doesn't free the boards on this thread. At the
    // first log-in there is no old player and the list stays empty.
    if (const Own<Player>& old = Api::Instance().currentPlayer()) oldBoards = old->mergeData->mergeTables;
    const Own<Player> player = PlayerReader::readPlayerFromResponse(answer);
    ApiPendingActions::applyPendingActions(*player); // queued while the request was under way
    // Both get the same player object's data, with the pending actions already applied, so they
    // can't differ in what they show.
    Api::Instance().setPlayerFromBackend(player);
    MergeApi::Instance().setPlayerFromBackend(player->mergeData);
    // Boards take as long to free as to read. Nobody follows what is on a stored one, so any thread may free it.
    if (!oldBoards.empty()) quarrytide::forget(onWorker([boards = std::move(oldBoards)]() mutable { boards.clear(); }));
}

Task<bool> ApiV2::resetProgress()
{
    isResetting = true;
    // Clears the flag on every way out, also when the request fails or throws.
    const ScopeExit done([this] { isResetting = false; });
    const auto response =
        co_await makeRequest<ResetProgressEndpointResponse>("/api/reset-progress/", ResetProgressEndpointRequest());
    if (!response->success || !response->data) co_return false;
    // Reached only after the backend has agreed. A failed reset leaves the progress and the
    // backend time as they were.
    ApiPendingActions::giveProgressUp(response->data->givenUp);
    BackendTimeManager::Instance()->markTimeAsInvalid(); // nothing is delivered until the next log-in
    co_return true;
}

Task<std::optional<PaymentFullInfo>> ApiV2::createPayment(CreatePaymentRequest paymentRequest)
{
    ApiCreatePaymentRequest request;
    request.paymentRequest = std::move(paymentRequest);
    const auto response = co_await makeRequest<ApiCreatePaymentResponse>("/api/create-payment/", std::move(request));
    if (!response->success || !response->data) co_return std::nullopt;
    co_return response->data->paymentInfo;
}

Task<std::optional<MergeProfileResult>> ApiV2::softMergeProfile(SocialAuthData credential)
{
    // No preferred id goes along, whereas hardMergeProfile names the account that the player
    // chose.
    return mergeProfile(std::move(credential), std::nullopt);
}

Task<std::optional<MergeProfileResult>> ApiV2::hardMergeProfile(
    SocialAuthData credential, MergeProfileDiff chosenAccount)
{
    return mergeProfile(std::move(credential), std::move(chosenAccount.playerId));
}

Task<std::optional<MergeProfileResult>> ApiV2::mergeProfile(
    SocialAuthData credential, std::optional<std::string> preferedId)
{
    ApiMergeProfileRequest request;
    // The credential is completed before the request is sent, so this waits twice: here and for
    // the answer.
    request.authenticationInformation = co_await Credentials::getAuthData(std::move(credential));
    request.preferedId = std::move(preferedId);
    const auto response = co_await makeRequest<ApiMergeProfileResponse>("/api/merge-profile/", std::move(request));
    if (!response->success || !response->data) co_return std::nullopt;
    co_return response->data->playerMergeProfileResult;
}

Task<std::optional<SocialAuthData>> ApiV2::exchangeAppleLogInTemporaryToken(SocialAuthData temporaryToken)
{
    ApiAppleTokenRequest request;
    request.token = std::move(temporaryToken);
    // The answer has the same shape as the request: a token goes out and the exchanged one comes
    // back in the same field.
    const auto response = co_await makeRequest<ApiAppleTokenRequest>(
        "/api/apple-token/", std::move(request), {.timeoutSeconds = BackendClient::LONG_TIMEOUT, .retries = 2});
    if (!response->success || !response->data) co_return std::nullopt;
    co_return response->data->token;
}

AuthenticationInformation ApiV2::createAuthenticationInformation(std::vector<SocialAuthData> providers)
{
    AuthenticationInformation information;
    information.providers = std::move(providers);
    information.platform = GameConfig::Platform();
    information.version = GameConfig::GameVersion();
    return information;
}

}
