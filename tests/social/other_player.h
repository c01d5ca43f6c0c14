/*
 * Lets a test put a second player on its backend through the same endpoints the game uses, with a
 * client and an access token of its own.
 */
#pragma once

#include "backend/client/api_v2.h"
#include "backend/config/game_config.h"
#include "kit/play_test.h"

namespace quarrytide {

// Somebody else who plays on the test's backend, on another device.
class OtherPlayer {
public:
    OtherPlayer(PlayTest& test, const std::string& deviceId)
        : test(test)
        , device(SocialAuthData::of("device", deviceId, GameConfig::deviceToken(deviceId)))
    {
        // Authenticates with the device alone. The token must be stored before link() is called,
        // so that its request is made as this player.
        AuthenticateEndpointRequest request;
        request.authenticationInformation = ApiV2::createAuthenticationInformation({device});
        const auto answer = ask<AuthenticateEndpointResponse>("/api/authenticate/", request);
        client->accessToken = answer.accessToken;
        id = answer.player->id;
    }

    void link(const SocialAuthData& account)
    {
        ApiMergeProfileRequest request;
        // Sends the account together with the device, which ties the account to this profile.
        request.authenticationInformation = ApiV2::createAuthenticationInformation({account, device});
        ask<ApiMergeProfileResponse>("/api/merge-profile/", request);
    }

    template <class Answer, class Request>
    Answer ask(const std::string& route, Request request)
    {
        BackendRequestBody<Request> body;
        body.data = std::move(request);
        // Runs the test until the answer is there; value() relies on the answer carrying data.
        return test.finish(client->sendRequest<Answer>(route, {}, body))->data.value();
    }

    std::string id;

private:
    // Only a reference, so the test must outlive this object.
    PlayTest& test;
    SocialAuthData device;
    Own<BackendClient> client = make<BackendClient>(*GameConfig::NewBackendConfig());
};

}
