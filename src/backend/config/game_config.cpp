/*
 * Tells what the build is called, where its pages are and which backend it talks to. The values
 * come from the settings, but what useBackend and useOwnBackend store goes before them. A backend
 * that the program brought along changes the page addresses too, since addressOf asks ownPage
 * first.
 */
#include "backend/config/game_config.h"

#include "backend/config/game_config_ads.h"
#include "backend/protocol/protocol_settings.h"
#include "data/json/game_settings.h"
#include "data/storage/crypto.h"
#include "data/translations/translation.h"
#include "engine/core/per_run.h"
#include "engine/device/device_info.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// While this is empty, NewBackendConfig takes the address from the settings.
PerRun<std::string> chosenBackend;
PerRun<std::optional<std::string>> ownBackendsKey; // None unless the program has brought its backend along.

std::string addressOf(std::string_view page, std::string_view setting)
{
    const auto own = GameConfig::ownPage(page);
    return own ? *own : GameSettings::text("game", setting);
}
}

std::string GameConfig::GameName()
{
    return GameSettings::text("game", "name");
}
std::string GameConfig::PrivacyPolicyUrl()
{
    return addressOf("privacy", "privacyPolicyUrl");
}
std::string GameConfig::TermsOfServiceUrl()
{
    return addressOf("terms", "termsOfServiceUrl");
}
std::string GameConfig::Platform()
{
    return DeviceInfo::current().platform;
}

ApplicationPackage GameConfig::PackageId()
{
    ApplicationPackage package;
    package.installUrl = addressOf("store", "installUrl");
    package.androidPackage = GameSettings::text("game", "packageId");
    return package;
}

std::string GameConfig::StorePrefix()
{
    return IsPackageInstalled::CurrentGameStore() == GameStore::Amazon ? "vzk." : "";
}
bool GameConfig::isAvailibleSubscriptionByStore()
{
    return IsPackageInstalled::CurrentGameStore() != GameStore::Amazon;
}

JSONObject GameConfig::RewardedAdsId()
{
    return GameConfigAds::applovinConfig();
}

std::optional<std::string> GameConfig::InviteUrl()
{
    return GameSettings::section("game").getString("inviteUrl");
}

std::string GameConfig::InviteText()
{
    return Translation::_(
        "Hi! I think you would like this game. An earthquake destroyed Deverarur, and the townspeople "
        "need help to rebuild it! They are waiting for you!");
}

std::string GameConfig::ApplicationVersion()
{
    return GameSettings::text("game", "version");
}
std::string GameConfig::GameVersion()
{
    constexpr size_t length = sizeof "1.01.100" - 1;
    return ApplicationVersion().substr(0, length);
}

std::string GameConfig::deviceToken(const std::string& userId)
{
    // The same id gives the same token at each log-in for as long as the salt stays the same.
    return Crypto::hash64(userId + ProtocolSettings::read().deviceSalt);
}

void GameConfig::useBackend(std::string apiBaseUrl)
{
    *chosenBackend = std::move(apiBaseUrl);
    // Without this, the key and the pages of an earlier own backend would be used with the new
    // address.
    ownBackendsKey->reset();
}

void GameConfig::useOwnBackend(std::string apiBaseUrl, std::string encryptionKey)
{
    // Must come first, because it clears the key that is set next.
    useBackend(std::move(apiBaseUrl));
    *ownBackendsKey = std::move(encryptionKey);
}

std::optional<std::string> GameConfig::ownPage(std::string_view name)
{
    // The key marks an own backend. One chosen by useBackend has none, so the pages of the
    // settings stay in force.
    if (!*ownBackendsKey) return std::nullopt;
    return fmt::format("{}/{}/{}", *chosenBackend, name, Translation::Instance().language());
}

std::optional<BackendConfig> GameConfig::NewBackendConfig()
{
    const std::string url = chosenBackend->empty() ? GameSettings::text("backend", "url") : *chosenBackend;
    if (url.empty()) return {};
    // An own backend's key goes before the one in the protocol settings.
    return BackendConfig{url, ownBackendsKey->value_or(ProtocolSettings::read().encryptionKey)};
}

}
