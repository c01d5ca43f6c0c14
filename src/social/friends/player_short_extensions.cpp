/*
 * Chooses the text by which a player is called. Two of the methods prefer the nickname and fall
 * back on something else, while getName hands out the nickname even when it is empty.
 */
#include "social/friends/player_short_extensions.h"

#include "data/translations/translation.h"
#include "engine/core/text.h"

namespace quarrytide {

namespace {
std::string startOfId(const IFriendInfo& player)
{
    // Four UTF-16 units from the start: an id "7f3a9c" gives "7f3a", so the default name becomes
    // "Player-7f3a".
    return utf16Part(player.friendId(), 0, 4);
}
}

std::string PlayerShortExtensions::getFriendName(const IFriendInfo& player)
{
    if (!player.profile.nickname.empty()) return player.profile.nickname;
    return Translation::_("Player") + ' ' + startOfId(player);
}

std::string PlayerShortExtensions::getDefaultName(const IPlayerShort& player)
{
    return "Player-" + startOfId(player);
}

std::string PlayerShortExtensions::getDialogName(const IPlayerShort& player)
{
    if (!player.profile.nickname.empty()) return player.profile.nickname;
    // The nickname wins over the social account; the id serves only when both are absent.
    return player.socialAccount ? player.socialAccount->firstNameFromName() : getDefaultName(player);
}

std::string PlayerShortExtensions::getName(const IPlayerShort& player)
{
    return player.isMe ? Translation::_("Me") : player.profile.nickname;
}

}
