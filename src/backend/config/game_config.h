#pragma once

#include "backend/client/backend_client.h"
#include "backend/config/game_region_config.h"
#include "runtime/util/is_package_installed.h"

#include <optional>
#include <string>

namespace quarrytide {

// The build's constants: names, addresses, store and backend. Their values stand in assets/settings.json.
struct GameConfig {
    static constexpr auto GameId = "quarry-tide"; // The game's id. It is also the prefix of every stored key.

    static std::string GameName();
    static std::string ApplicationVersion(); // The version with the build number, such as 1.01.100.1.
    static std::string GameVersion(); // The version without the build number, such as 1.01.100.
    static std::string Platform();
    static std::string PrivacyPolicyUrl();
    static std::string TermsOfServiceUrl();
    static ApplicationPackage PackageId(); // the game itself, as the stores know it
    static std::string StorePrefix(); // The prefix of product ids in the store that the game came from.
    static bool isAvailibleSubscriptionByStore();

    static JSONObject RewardedAdsId(); // The account with the advertisement service.

    static std::optional<std::string> InviteUrl(); // None in a build without a page to invite friends to.
    static std::string InviteText();

    // The backend that the program was told to use, or the build's own; none in a program without one.
    static std::optional<BackendConfig> NewBackendConfig();
    // What proves a device's log-in to the backend.
    static std::string deviceToken(const std::string& userId);
    static void useBackend(std::string apiBaseUrl);
    // A backend that the program brings along has a key of its own. It also serves the game's pages, in place of those
    // that the settings name.
    static void useOwnBackend(std::string apiBaseUrl, std::string encryptionKey);
    static std::optional<std::string> ownPage(std::string_view name); // In the player's language (see WebPages).
};

}
