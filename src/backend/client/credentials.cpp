/*
 * Gathers what a log-in needs: the social credential, if one was given, and after it the device's,
 * packed by ApiV2 into one AuthenticationInformation.
 */
#include "backend/client/credentials.h"

#include "backend/client/api_user_id.h"
#include "backend/client/api_v2.h"
#include "backend/config/game_config.h"

namespace quarrytide {

Task<AuthenticationInformation> Credentials::getAuthData(std::optional<SocialAuthData> socialData)
{
    std::vector<SocialAuthData> providers;
    if (socialData) providers.push_back(*std::move(socialData));
    providers.push_back(co_await getDeviceInfo());
    co_return ApiV2::createAuthenticationInformation(std::move(providers));
}

Task<SocialAuthData> Credentials::getDeviceInfo()
{
    const auto nativeUserId = co_await NativeUserIdProvider::getProvider()->getNativeUserId();
    SocialAuthData device;
    device.providerId = SocialAuthData::ID_DEVICE;
    device.userId = nativeUserId ? *nativeUserId : ApiUserId::getUserDeviceId();
    // The token is a hash over the user id, so the id has to be settled first.
    device.token = GameConfig::deviceToken(*device.userId);
    co_return device;
}

}
