#pragma once

#include "social/records/player_short.h"

namespace quarrytide {

// The player's friends and some strangers. Nobody stands in two of the three lists, and the player in none.
class FriendsList {
public:
    using Players = std::vector<Own<PlayerShort>>;

    // The lists as the backend sends them. A worker reads them.
    struct Answer : JSONSupport {
        Players social, game, random;
        void fields(Fields& f) override
        {
            f("social", social);
            f("game", game);
            f("random", random);
        }
    };

    FriendsList() = default;
    FriendsList(const Answer& answer, const std::string& ownId);

    Players socialFriends, gameFriends;
    Players randomFriends; // Strangers, shuffled.
    Players allFriends; // The social friends, then those made in the game.
    OrderedMap<std::string, Own<PlayerShort>> knownFriends; // Everybody of the three lists, by id.

    bool isGameFriend(const std::string& playerId) const { return containsFriend(gameFriends, playerId); }
    bool isFriend(const std::string& playerId) const { return containsFriend(allFriends, playerId); }
    void removeFriend(const std::string& playerId);

private:
    static bool containsFriend(const Players& list, const std::string& playerId);
    static void removeFriendFromList(const std::string& playerId, Players& list);
    Players removeDuplicates(const Players& list, const std::string& ownId);
};

}
