/*
 * Brings up the backend and then the client, and offers the log-in and a look at both records. The
 * backend is a member, so it is there before the constructor calls start(), which needs its
 * address, and it outlives a game that a test kills and starts again.
 */
#pragma once

#include "backend/client/api_user_id.h"
#include "backend/client/api_v2.h"
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/storage/secured_key_value.h"
#include "data/time/backend_time_manager.h"
#include "kit/game_test.h"
#include "kit/test_backend.h"

namespace quarrytide {

// The game's backend client against a real local backend, as far as the start-up gets before the first scene.
struct ConnectedTest : GameTest {
    TestBackend backend;

    ConnectedTest() { start(); }

    void start()
    {
        KeyValue::setPrefix(GameConfig::GameId);
        SecuredKeyValue::init(ApiUserId::getUserDeviceId());
        BackendTimeManager::start();
        GameConfig::useBackend(backend.url());
        ApiV2::Instance().init();
        finish(ApiPendingActions::init());
    }

    ApiAuthenticateResult logIn()
    {
        // The device itself is the account, so logging in again from it finds the same player.
        SocialAuthData device;
        device.providerId = SocialAuthData::ID_DEVICE;
        device.userId = ApiUserId::getUserDeviceId();
        device.token = GameConfig::deviceToken(*device.userId);
        return finish(ApiV2::Instance().authenticate(ApiV2::createAuthenticationInformation({device})));
    }

    const Own<Player>& player() { return Api::Instance().currentPlayer(); }
    // Read at the backend itself, so it shows what really arrived there.
    int serversCoins() { return backend.player().getObject("coreData").getInt("coins"); }
};

}
