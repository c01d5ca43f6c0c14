#pragma once

#include "backend/records/pending_action_parcel.h"
#include "backend/records/player.h"
#include "backend/records/remote_config_package.h"
#include "economy/records/full_price_list.h"
#include "shop/records/create_payment_request.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

// What travels as "data" on the backend's routes.

// Who logs in, with which game.
struct AuthenticationInformation : JSONSupport {
    std::vector<SocialAuthData> providers;
    std::string platform;
    std::string version;

    void fields(Fields& f) override
    {
        f("providers", providers);
        f("platform", platform);
        f("version", version);
    }
};

struct AuthenticateEndpointRequest : JSONSupport {
    ParcelList pendingActions;
    std::optional<AuthenticationInformation> authenticationInformation;
    std::string givenUp; // The progress that ends with this log-in. Empty when the player goes on.

    void fields(Fields& f) override
    {
        f("pendingActions", pendingActions);
        f("authenticationInformation", authenticationInformation, ifSet);
        f("givenUp", givenUp, ifNotEmpty);
    }
};

struct UpdateEndpointRequest : JSONSupport {
    ParcelList pendingActions;
    void fields(Fields& f) override { f("pendingActions", pendingActions); }
};

// An answer that may bring the whole player record.
struct IResponseWithPlayer : JSONSupport {
    std::optional<ApiPlayer> player; // none when the answer has none
    void fields(Fields& f) override { f("player", player, ifSet); }
};
using UpdateEndpointResponse = IResponseWithPlayer;

struct AuthenticateEndpointResponse : IResponseWithPlayer {
    std::string accessToken;
    FullPriceList priceList;
    bool forceUpdate = false;
    bool wentBack = false; // The player's newest state was lost, and this is an older one.
    RemoteConfigPackage remoteConfig;

    void fields(Fields& f) override
    {
        f("accessToken", accessToken);
        f("priceList", priceList);
        f("forceUpdate", forceUpdate);
        f("wentBack", wentBack);
        f("remoteConfig", remoteConfig);
        IResponseWithPlayer::fields(f);
    }
};

struct EmptyData : JSONSupport { };

struct ResetProgressEndpointRequest : JSONSupport {
    bool namesProgressAtLogIn = true; // Without this word a backend resets the player at once.
    void fields(Fields& f) override { f("namesProgressAtLogIn", namesProgressAtLogIn); }
};

struct ResetProgressEndpointResponse : JSONSupport {
    std::string givenUp; // What the next log-in has to name. Empty when the backend has reset the player already.
    void fields(Fields& f) override { f("givenUp", givenUp, ifNotEmpty); }
};

struct ApiMergeProfileRequest : JSONSupport {
    std::optional<AuthenticationInformation> authenticationInformation;
    std::optional<std::string> preferedId; // the account that the player chose

    void fields(Fields& f) override
    {
        f("authenticationInformation", authenticationInformation, ifSet);
        f("preferedId", preferedId);
    }
};

struct ApiMergeProfileResponse : JSONSupport {
    std::optional<MergeProfileResult> playerMergeProfileResult;
    void fields(Fields& f) override { f("playerMergeProfileResult", playerMergeProfileResult, ifSet); }
};

struct ApiAppleTokenRequest : JSONSupport {
    std::optional<SocialAuthData> token;
    void fields(Fields& f) override { f("token", token, ifSet); }
};

struct ApiCreatePaymentRequest : JSONSupport {
    CreatePaymentRequest paymentRequest;
    void fields(Fields& f) override { f("paymentRequest", paymentRequest); }
};

struct ApiCreatePaymentResponse : JSONSupport {
    PaymentFullInfo paymentInfo;
    void fields(Fields& f) override { f("paymentInfo", paymentInfo); }
};

}
