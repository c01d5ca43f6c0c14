#pragma once

#include "engine/core/object.h"

#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

class ITournamentManager;
struct IPlayerShort;
struct ITournamentRewards;
struct PlayerShort;
struct TransactionBenefit;

// One row of a leaderboard.
struct TournamentPlayer {
    Own<IPlayerShort> Player;
    int Score = 0;
    int Place = 0; // It counts from 1.

    bool IsMainPlayer() const; // True for the person who plays on this device.

    // The opponents and the player, best first. Among equal scores the player leads, and opponents keep their order.
    static std::vector<TournamentPlayer> getPlayers(
        const ITournamentManager& tournamentManager, const std::vector<Own<PlayerShort>>& opponents);
};

using TournamentPlayers = std::optional<std::vector<TournamentPlayer>>; // None while opponents are missing.

struct TournamentPlayerExtensions {
    static std::optional<TournamentPlayer> getMainPlayer(const TournamentPlayers& players);
    static std::optional<TransactionBenefit> getGift(
        const TournamentPlayer& player, const std::string& tableId, const ITournamentRewards& rewards);
};

}
