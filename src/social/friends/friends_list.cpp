/*
 * Splits the backend's answer into lists without overlaps, and answers questions about membership
 * by the player's full id.
 */
#include "social/friends/friends_list.h"

#include "runtime/util/u_random.h"

namespace quarrytide {

FriendsList::FriendsList(const Answer& answer, const std::string& ownId)
{
    // The order decides where a player who was sent twice ends up: social comes before game, and
    // game before random. knownFriends carries over from one call to the next.
    socialFriends = removeDuplicates(answer.social, ownId);
    gameFriends = removeDuplicates(answer.game, ownId);
    randomFriends = removeDuplicates(answer.random, ownId);
    URandom::shuffleArray(randomFriends);
    allFriends = socialFriends;
    allFriends.insert(allFriends.end(), gameFriends.begin(), gameFriends.end());
}

FriendsList::Players FriendsList::removeDuplicates(const Players& list, const std::string& ownId)
{
    Players kept;
    for (const auto& player : list) {
        // An empty id can't be told from another, so such players are dropped.
        if (player->fullId.empty() || player->fullId == ownId || knownFriends.contains(player->fullId)) continue;
        knownFriends.set(player->fullId, player);
        kept.push_back(player);
    }
    return kept;
}

bool FriendsList::containsFriend(const Players& list, const std::string& playerId)
{
    return std::ranges::any_of(list, [&](const auto& player) { return player->fullId == playerId; });
}

void FriendsList::removeFriend(const std::string& playerId)
{
    // allFriends is a list of its own, so the player has to leave it as well.
    for (Players* list : {&socialFriends, &gameFriends, &allFriends}) removeFriendFromList(playerId, *list);
}

void FriendsList::removeFriendFromList(const std::string& playerId, Players& list)
{
    std::erase_if(list, [&](const auto& player) { return player->fullId == playerId; });
}

}
