/*
 * Reads one promoted game from JSON, preferring the more specific entry where there are several:
 * the text in the player's language, the _v2 pictures and, above those, the wide ones.
 */
#include "social/spare/promo_game.h"

#include "data/translations/translation.h"

namespace quarrytide {

void PromoGame::fromJSON(const JSONObject& json)
{
    title = json.getString("title").value_or("");
    description = json.getString("description").value_or("");
    if (const JSONObject localized = json.getObject("descriptionLocalized"))
        description = localized.getString(Translation::Instance().language()).value_or(description);

    // The presence of the _v2 key decides, not its value, so the plain key doesn't step in for an
    // unreadable one.
    smallIcon = json.getString(json.hasKey("image_v2") ? "image_v2" : "image");
    bigIcon = json.getString(json.hasKey("bigImage_v2") ? "bigImage_v2" : "bigImage");
    // The wide pictures replace both, even when one of them is missing; PromoGames then rejects
    // the game.
    if (const JSONObject wide = json.getObject("widePromo")) {
        smallIcon = wide.getString("icon");
        bigIcon = wide.getString("background");
    }

    package = readPackage(json.getObject("package"));
    customId = json.getString("customId").value_or("");
}

ApplicationPackage PromoGame::readPackage(const JSONObject& json)
{
    if (!json) return {};
    const auto text = [&json](std::string_view key) { return json.getString(key).value_or(""); };
    return {
        .iosSchema = text("iosSchema"),
        .androidPackage = text("androidPackage"),
        .iosAppStoreId = text("iosAppStoreId"),
        .fbLink = text("fbLink"),
    };
}

}
