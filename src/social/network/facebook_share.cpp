/*
 * Posts to the player's feed through the network's graph call. getShareInfo() builds the fields,
 * and share() succeeds when the answer carries no error.
 */
#include "social/network/facebook_share.h"

#include "data/json/json.h"
#include "data/storage/crypto.h"
#include "engine/core/text.h"
#include "engine/device/social_network.h"

namespace quarrytide {

namespace {
std::string encodeSharePart(const SocialShare::Share& shareInfo)
{
    JSONObject part;
    part.set("picture", shareInfo.image);
    part.set("name", shareInfo.title);
    part.set("description", shareInfo.description);
    // Base64 has no percent sign, so the replacements can't disturb each other: "ab+/" becomes
    // "ab%2b%2f".
    std::string text = Crypto::toBase64(part.ToString());
    replaceAll(text, "+", "%2b"); // An address can't carry these three signs of Base64.
    replaceAll(text, "/", "%2f");
    replaceAll(text, "=", "%3d");
    return text;
}
}

Task<bool> FacebookShare::share(Share shareInfo)
{
    co_return (co_await SocialNetwork::current().graph("POST", "/me/feed", getShareInfo(shareInfo))).error.empty();
}

std::map<std::string, std::string> FacebookShare::getShareInfo(const Share& shareInfo) const
{
    // With a backend address, the picture, title and description travel twice: inside the link and
    // as fields of the post. Without one, the share's own url is used.
    return {
        {"link", BackendShareUrl.empty() ? shareInfo.url : BackendShareUrl + encodeSharePart(shareInfo)},
        {"picture", shareInfo.image},
        {"name", shareInfo.title},
        {"caption", shareInfo.caption},
        {"description", shareInfo.description},
    };
}

}
