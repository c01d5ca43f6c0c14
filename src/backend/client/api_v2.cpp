#include "backend/client/api_v2.h"

#include "backend/config/game_config.h"
#include "backend/config/remote_config_manager.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "data/time/backend_time_manager.h"
#include "economy/rewards/pricelist_manager.h"
#include "engine/core/per_run.h"
#include "engine/core/waits.h"
#include "shell/startup/api_loading.h"
#include "shell/startup/load_game.h"

#include <fmt/format.h>

#include <cmath>

namespace quarrytide {

namespace {
using Turn = std::shared_ptr<int>;
PerRun<std::weak_ptr<int>> lastTurn;

// One request at a time asks for the player record. Of two, the answer to one would lack what the other has just
// delivered, and the game would go on from there. Whoever comes second waits for the first, but not for ever.
Task<Turn> takeTurn()
{
    const double patienceEnds = Clock::gameSeconds() + BackendClient::SHORT_TIMEOUT;
    while (!lastTurn->expired() && Clock::gameSeconds() < patienceEnds) co_await nextFrame();
    const auto turn = std::make_shared<int>();
    *lastTurn = turn;
    co_return turn;
}
}

void ApiV2::init()
{
    if (mainBackend) return;
    if (const auto config = GameConfig::NewBackendConfig()) mainBackend = make<BackendClient>(*config);
}

void ApiV2::prepareRetry(BackendRequestConfig& config, int attempt)
{
    logInfo(fmt::format("Retrying [{}/{}]", attempt, config.retries));
    config.timeoutSeconds = static_cast<int>(std::nearbyint(config.timeoutSeconds * 1.5));
}

Task<ApiAuthenticateResult> ApiV2::authenticate(AuthenticationInformation authenticationInformation)
{
    const std::string route = "/api/authenticate/";
    if (!mainBackend) co_return ApiAuthenticateResult::Failed;
    const Turn turn = co_await takeTurn();
    AuthenticateEndpointRequest request;
    request.authenticationInformation = std::move(authenticationInformation);
    const ParcelList taken = request.pendingActions = co_await ApiPendingActions::takePendingActions();
    const auto response = co_await makeRequest<AuthenticateEndpointResponse>(
        route, std::move(request), {.timeoutSeconds = BackendClient::LONG_TIMEOUT, .retries = 3});
    const auto fail = [&] {
        ApiPendingActions::returnPendingActions(taken, route);
        logException("[ApiV2] authenticate no player returned");
        return ApiAuthenticateResult::Failed;
    };
    if (!response->success || !response->data) co_return fail();
    const AuthenticateEndpointResponse& data = *response->data;
    if (data.forceUpdate) co_return ApiAuthenticateResult::UpdateNeeded; // the next start sends the actions again
    if (response->backendTime > 0) BackendTimeManager::Instance()->setBackendTime(response->backendTime);
    if (!data.player || data.accessToken.empty()) co_return fail();

    ApiPendingActions::confirmDelivery(taken);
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
    if (!mainBackend) co_return false;
    const Turn turn = co_await takeTurn();
    UpdateEndpointRequest request;
    const ParcelList taken = request.pendingActions = co_await ApiPendingActions::takePendingActions();
    const auto response = co_await makeRequest<UpdateEndpointResponse>(
        route, std::move(request), {.timeoutSeconds = timeoutSeconds, .retries = 2});
    if (!response->success || !response->data || !response->data->player) {
        ApiPendingActions::returnPendingActions(taken, route);
        if (response->error && response->error->needsLogIn) LoadGame::updateBackendTime(true);
        co_return false;
    }
    ApiPendingActions::confirmDelivery(taken);
    readAndSavePlayer(*response->data->player);
    co_return true;
}

void ApiV2::readAndSavePlayer(const ApiPlayer& answer)
{
    std::vector<Own<PlayerMergeTable>> oldBoards;
    if (const Own<Player>& old = Api::Instance().currentPlayer()) oldBoards = old->mergeData->mergeTables;
    const Own<Player> player = PlayerReader::readPlayerFromResponse(answer);
    ApiPendingActions::applyPendingActions(*player); // queued while the request was under way
    Api::Instance().setPlayerFromBackend(player);
    MergeApi::Instance().setPlayerFromBackend(player->mergeData);
    // Boards take as long to free as to read. Nobody follows what is on a stored one, so any thread may free it.
    if (!oldBoards.empty()) quarrytide::forget(onWorker([boards = std::move(oldBoards)]() mutable { boards.clear(); }));
}

Task<bool> ApiV2::resetProgress()
{
    const auto response = co_await makeRequest<EmptyData>("/api/reset-progress/", EmptyData());
    if (!response->success || !response->data) co_return false;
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
    request.authenticationInformation = co_await ApiLoading::getAuthData(std::move(credential));
    request.preferedId = std::move(preferedId);
    const auto response = co_await makeRequest<ApiMergeProfileResponse>("/api/merge-profile/", std::move(request));
    if (!response->success || !response->data) co_return std::nullopt;
    co_return response->data->playerMergeProfileResult;
}

Task<std::optional<SocialAuthData>> ApiV2::exchangeAppleLogInTemporaryToken(SocialAuthData temporaryToken)
{
    ApiAppleTokenRequest request;
    request.token = std::move(temporaryToken);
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
