#pragma once

#include "backend/client/backend_client.h"
#include "backend/records/api_messages.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

enum class ApiAuthenticateResult {
    Failed,
    UpdateNeeded,
    Success,
    WentBack, // The game is logged in, but the player's newest state was lost.
};

// Turns the short-lived token of a log-in into one that lasts.
class IAppleTokenExchange : public virtual Object {
public:
    virtual Task<std::optional<SocialAuthData>> exchangeAppleLogInTemporaryToken(SocialAuthData temporaryToken) = 0;
};

// The game's only door to the backend. Failed attempts are repeated with longer time-outs; no operation throws when the
// network or the backend fails. Every player record that comes back is published, with the waiting actions applied.
class ApiV2 : public Manager<ApiV2>, public IAppleTokenExchange {
public:
    void init() override; // Creates the backend client. Requests fail until it has been called.
    void onRelogin() override;
    Subject<> logInNeeded; // Fires when the backend no longer knows this log-in.
    // False before the log-in has ended, and while a reset is on its way: a backend that resets the player at once
    // would count what it gets now as part of the new progress.
    bool canDeliver() const { return mainBackend && !mainBackend->accessToken.empty() && !isResetting; }

    template <class Answer, class Request>
    Task<Own<BackendPlayerResponse<Answer>>> makeRequest(
        std::string route, Request request, BackendRequestConfig config = {})
    {
        if (!mainBackend) {
            const auto response = make<BackendPlayerResponse<Answer>>();
            response->requestStatus = RequestResultStatus::NetworkFailed;
            co_return response;
        }
        BackendRequestBody<Request> body;
        body.data = std::move(request);
        for (int attempt = 1;; ++attempt) {
            const auto response = co_await mainBackend->sendRequest<Answer>(route, config, body);
            if (response->success || attempt >= config.retries) co_return response;
            prepareRetry(config, attempt + 1);
        }
    }

    Task<ApiAuthenticateResult> authenticate(AuthenticationInformation authenticationInformation);
    // Sends the queued actions and takes the player record from the answer.
    Task<bool> updatePlayerFromBackend(int timeoutSeconds);
    // Has the player's progress end with the next log-in. When the answer is false it goes on, whatever has become of
    // the request.
    Task<bool> resetProgress();
    Task<std::optional<PaymentFullInfo>> createPayment(CreatePaymentRequest paymentRequest);

    // Links a social account to this player. Where it belongs to another one, the backend first tells of both, and the
    // player chooses who goes on.
    Task<std::optional<MergeProfileResult>> softMergeProfile(SocialAuthData credential);
    Task<std::optional<MergeProfileResult>> hardMergeProfile(SocialAuthData credential, MergeProfileDiff chosenAccount);
    Task<std::optional<SocialAuthData>> exchangeAppleLogInTemporaryToken(SocialAuthData temporaryToken) override;

    static AuthenticationInformation createAuthenticationInformation(std::vector<SocialAuthData> providers);

private:
    static void prepareRetry(BackendRequestConfig& config, int attempt);
    Task<std::optional<MergeProfileResult>> mergeProfile(
        SocialAuthData credential, std::optional<std::string> preferedId);
    void readAndSavePlayer(const ApiPlayer& answer);

    Own<BackendClient> mainBackend;
    bool isResetting = false;
};

}
