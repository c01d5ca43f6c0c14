/*
 * Builds a credential and turns it into JSON and back. Texts that are not set are left out on
 * writing, and a key that is missing on reading empties its field.
 */
#include "social/records/social_auth_data.h"

namespace quarrytide {

SocialAuthData SocialAuthData::of(std::string providerId, std::string userId, std::string token)
{
    SocialAuthData credential;
    credential.providerId = std::move(providerId);
    credential.userId = std::move(userId);
    credential.token = std::move(token);
    return credential;
}

JSONObject SocialAuthData::toJSON() const
{
    JSONObject json, data;
    Fields entry = Fields::writing(json), place = Fields::writing(data);
    entry.write("id", providerId, ifSet);
    entry.write("user", userId, ifSet);
    entry.write("token", token, ifSet);
    place.write("country", userCountry, ifSet);
    place.write("lang", userLanguage, ifSet);
    // Set even when neither country nor language is known, so the object is there in each
    // document.
    json.set("data", data);
    return json;
}

void SocialAuthData::fromJSON(const JSONObject& json)
{
    providerId = json.getString("id");
    userId = json.getString("user");
    token = json.getString("token");
}

}
