#pragma once

#include "social/records/player_short.h"

namespace quarrytide {

// How players are named. The names come from outside: escape them before a label shows them.
struct PlayerShortExtensions {
    static std::string getFriendName(const IFriendInfo& player); // For lists of other players.
    static std::string getDefaultName(const IPlayerShort& player); // "Player-" and the start of the id.
    static std::string getDialogName(const IPlayerShort& player); // What the player is called to their face.
    static std::string getName(const IPlayerShort& player); // "Me", or the bare nickname.
};

}
