/*
 * Builds the leaderboard: getPlayers() makes a row for the player and one for each opponent, takes
 * the scores from the manager, sorts the rows and numbers them. getMainPlayer() and getGift() then
 * read the player's row and the prize for its place.
 */
#include "events/tournament/tournament_player.h"

#include "backend/player/api.h"
#include "backend/records/player.h"
#include "events/tournament/i_tournament_manager.h"
#include "events/tournament/i_tournament_rewards.h"

#include <algorithm>
#include <functional>

namespace quarrytide {

bool TournamentPlayer::IsMainPlayer() const
{
    return Player->isMe;
}

std::vector<TournamentPlayer> TournamentPlayer::getPlayers(
    const ITournamentManager& tournamentManager, const std::vector<Own<PlayerShort>>& opponents)
{
    // The player's row is the first, and the stable sort keeps it ahead of all with the same score.
    std::vector<TournamentPlayer> rows{{Api::Instance().currentPlayer(), tournamentManager.getMainPlayerScore()}};
    // Opponents count from 1 in the order they are given, before the sort, so the same list gives
    // each the same index again.
    for (int index = 1; const Own<PlayerShort>& opponent : opponents)
        rows.push_back({opponent, tournamentManager.getPlayerScore(index++, *opponent)});
    std::ranges::stable_sort(rows, std::greater(), &TournamentPlayer::Score);
    // Equal scores don't share a place: 50, 50 and 30 become 1, 2 and 3.
    for (int place = 1; TournamentPlayer & row : rows) row.Place = place++;
    return rows;
}

std::optional<TournamentPlayer> TournamentPlayerExtensions::getMainPlayer(const TournamentPlayers& players)
{
    if (!players) return std::nullopt;
    const auto found = std::ranges::find_if(*players, &TournamentPlayer::IsMainPlayer);
    return found == players->end() ? std::nullopt : std::optional(*found);
}

std::optional<TransactionBenefit> TournamentPlayerExtensions::getGift(
    const TournamentPlayer& player, const std::string& tableId, const ITournamentRewards& rewards)
{
    return rewards.getGiftByPlace(tableId, player.Place);
}

}
