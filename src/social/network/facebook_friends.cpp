/*
 * Loads two lists of friends through getGraphList() and keeps them as SocialFriend records. Both
 * loaders share loadFriendsFromEndpoint() and differ in the endpoint, the photo size and the
 * limit.
 */
#include "social/network/facebook_friends.h"

#include "services/bridge/anr_check.h"
#include "social/network/graph_list.h"

namespace quarrytide {

namespace {
SocialFriend readFriend(const JSONObject& entry)
{
    const JSONObject picture = entry.getObject("picture");
    // The photo's address lies at picture.data.url. If a level is missing, the photo is empty and
    // the friend is still kept.
    const JSONObject data = picture ? picture.getObject("data") : nullptr;
    return {.id = entry.getString("id").value_or(""),
        .name = entry.getString("name").value_or(""),
        .firstName = entry.getString("first_name").value_or(""),
        .photo = data ? data.getString("url").value_or("") : ""};
}
}

Task<std::optional<FacebookFriends::Friends>> FacebookFriends::loadFriendsFromEndpoint(
    std::string photoSize, std::string limit, std::string endpoint)
{
    // With a photo size of 64 this gives "name,first_name,picture.width(64).height(64)".
    const std::string fields = "name,first_name,picture.width(" + photoSize + ").height(" + photoSize + ")";
    const auto entries = co_await getGraphList(endpoint, {{"fields", fields}, {"limit", limit}});
    if (!entries) co_return std::nullopt;
    Friends friends;
    for (const JSONObject& entry : *entries) friends.push_back(readFriend(entry));
    co_return friends;
}

Task<bool> FacebookFriends::initFriendsAsync()
{
    AnrCheck::setMessage("FB.loadFr");
    const auto loaded =
        co_await loadFriendsFromEndpoint(facebookParams.friendPhotoSize, facebookParams.friendsMax, "/me/friends");
    // A failed load empties the list instead of keeping the old one; the answer tells a failure
    // from a player without friends.
    _game_friends = loaded.value_or(Friends());
    co_return loaded.has_value();
}

Task<bool> FacebookFriends::initInvitableFriends()
{
    const auto loaded = co_await loadFriendsFromEndpoint(
        facebookParams.invitablePhotoSize, facebookParams.invitableFriendsMax, "/me/invitable_friends");
    _invitable_friends = loaded.value_or(Friends());
    co_return loaded.has_value();
}

}
