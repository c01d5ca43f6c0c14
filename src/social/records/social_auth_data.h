#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// Who somebody says to be, with what proves it. Texts that aren't known are left out.
struct SocialAuthData : JSONSupport {
    static constexpr auto ID_DEVICE = "device";
    static constexpr auto ID_FACEBOOK = "facebook";
    static constexpr auto ID_APPLE_LOGIN = "apple";
    static constexpr auto ID_GOOGLE = "google";

    std::optional<std::string> providerId;
    std::optional<std::string> userId;
    std::optional<std::string> token;
    std::optional<std::string> userCountry;
    std::optional<std::string> userLanguage;

    static SocialAuthData of(std::string providerId, std::string userId, std::string token);

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;
};

// What the backend says of two accounts that may belong to one player.
struct MergeProfileDiff : JSONSupport {
    std::string playerId;
    int coins = 0;
    int crystals = 0;
    int level = 0;

    void fields(Fields& f) override
    {
        f("id", playerId);
        f("coins", coins);
        f("crystals", crystals);
        f("level", level);
    }
};

struct MergeProfileResult : JSONSupport {
    bool merge = false; // True when the accounts were merged. Otherwise the player must choose one.
    std::string mergedPlayerId;
    std::optional<MergeProfileDiff> currentPlayer;
    std::optional<MergeProfileDiff> previousPlayer;

    void fields(Fields& f) override
    {
        f("merge", merge);
        f("mergedPlayerId", mergedPlayerId);
        f("currentPlayer", currentPlayer, ifSet);
        f("previousPlayer", previousPlayer, ifSet);
    }
};

}
