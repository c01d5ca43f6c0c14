/*
 * Computes an opponent's score from the length of the tournament, the opponent's position in the
 * list and the time of the last leaderboard update. minutesPerPoint() sets the pace, the duration
 * divided by it gives the final score, and a curve decides how much of that is reached by now.
 * Apart from the easings no state is kept for an opponent, so the same record and configuration
 * give the same score again. initRemoteConfigValues() has to run first for the remote values to
 * count.
 */
#include "events/tournament/simulated_opponents.h"

#include "backend/config/remote_config.h"
#include "data/time/time_utils.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "shell/tween/easing.h"

#include <fmt/format.h>

#include <utility>

namespace quarrytide {

namespace {
constexpr int slowStarters = 6; // The strongest opponents begin slowly, so that the player can lead for a while.

void tune(const char* key, float& value)
{
    // The current value doubles as the default, which is why the numbers are reset before they are
    // tuned.
    value = RemoteConfig::getFloat(SimulatedOpponents::REMOTE_SECTION, key, value);
}

Ease curveOfOpponent(int playerIndex, const std::vector<TournamentPlayerEase>& easings)
{
    // A record with too few easings gives the remaining opponents a linear curve. playerIndex must
    // be at least 1, as the lookup below subtracts one.
    if (std::cmp_greater(playerIndex, easings.size())) return Easing::Linear();
    switch (easings[static_cast<size_t>(playerIndex - 1)]) {
    case TournamentPlayerEase::EaseIn:
        return Easing::EaseIn();
    case TournamentPlayerEase::EaseOut:
        return Easing::EaseOut();
    case TournamentPlayerEase::EaseInOut:
        return Easing::EaseInOut();
    default:
        return Easing::Linear();
    }
}
}

void SimulatedOpponents::initRemoteConfigValues(int totalCheck)
{
    *this = {}; // A value that the configuration no longer names goes back to its default.
    initPaymentGroupMultiplier(totalCheck);
    initRandomValueBounds();
    initBaseMinutesPerTask();
    tune("positionOffsetMultiplier", positionOffsetMultiplier);
    badOpponentsCount = RemoteConfig::getInt(REMOTE_SECTION, "badOpponentsCount", badOpponentsCount);
}

void SimulatedOpponents::initPaymentGroupMultiplier(int totalCheck)
{
    constexpr int checks[] = {0, 5, 10};
    constexpr float multipliers[] = {1.0f, 1.1f, 1.2f, 1.3f};
    const auto check = [&](int group) {
        return RemoteConfig::getInt(REMOTE_SECTION, fmt::format("group.{}.check", group), checks[group]);
    };
    // With the default bounds, 0 is group 0, 1 to 5 are group 1, 6 to 10 are group 2 and more is
    // group 3. So 7 yields a multiplier of 1.2.
    const int group = totalCheck == check(0) ? 0 : totalCheck <= check(1) ? 1 : totalCheck <= check(2) ? 2 : 3;
    paymentGroupMultiplier =
        RemoteConfig::getFloat(REMOTE_SECTION, fmt::format("group.{}.multiplier", group), multipliers[group]);
}

void SimulatedOpponents::initRandomValueBounds()
{
    tune("randValueLowerBound", randValueLowerBound);
    tune("randValueUpperBound", randValueUpperBound);
}

void SimulatedOpponents::initBaseMinutesPerTask()
{
    tune("baseMinutesPerTask", baseMinutesPerTask);
    tune("baseMinutesPerTaskBadPlayers", baseMinutesPerTaskBadPlayers);
    tune("minutesPerTaskOffsetBadPlayers", minutesPerTaskOffsetBadPlayers);
}

std::vector<TournamentPlayerEase> SimulatedOpponents::getEasingForPlayerIndexes(int opponentsCount)
{
    using enum TournamentPlayerEase;
    constexpr TournamentPlayerEase all[] = {Linear, EaseIn, EaseOut, EaseInOut};
    std::vector<TournamentPlayerEase> easings;
    // Position 0 belongs to opponent 1, so opponents 1 to 6 ease in.
    for (int index = 0; index < opponentsCount; ++index)
        easings.push_back(index < slowStarters ? EaseIn : all[Random::range(0, 4)]);
    return easings;
}

int SimulatedOpponents::getScore(int playerIndex, const Progress& progress) const
{
    const float minutes = static_cast<float>(progress.duration) / TimeUtilsMS::minutes(1);
    // Two days are 2,880 minutes, so at 60 minutes per point the target is 48.
    const float target = roundHalfEven(minutes / minutesPerPoint(playerIndex, progress));
    const Ease curve = curveOfOpponent(playerIndex, progress.tournament.playerEasings);
    return roundToInt(curve->evaluate(TournamentPassedFill(progress)) * target);
}

float SimulatedOpponents::minutesPerPoint(int playerIndex, const Progress& progress) const
{
    // With 9 opponents, 4 of them bad, opponents 1 to 5 come out below 0 and take the base pace.
    // Opponent 6 gives 0 and takes 140 minutes; opponent 9 gives 3 and takes 140 + 30 * 3 = 230.
    const int badOpponentsBefore = playerIndex - 1 - (progress.opponentsCount - badOpponentsCount);
    const float base = badOpponentsBefore < 0
        ? baseMinutesPerTask
        : baseMinutesPerTaskBadPlayers + minutesPerTaskOffsetBadPlayers * static_cast<float>(badOpponentsBefore);
    // 1 for the first opponent and 0.08 * 8 + 1 = 1.64 for the ninth, whose 230 minutes become
    // about 377.
    const float slowdown = positionOffsetMultiplier * static_cast<float>(playerIndex - 1) + 1;
    // The division lets a higher multiplier shorten the time per point: 60 / 1.2 = 50 minutes.
    return base * slowdown * RandomValue(progress.tournament.startTime) / paymentGroupMultiplier;
}

// The start is the seed, so the factor is the same for all opponents and in every run.
float SimulatedOpponents::RandomValue(BackendTime startTime) const
{
    RandomSequence dice(static_cast<uint32_t>(startTime.asBackendTime()));
    return randValueLowerBound + (randValueUpperBound - randValueLowerBound) * dice.zeroToOne();
}

// The scores move only when the leaderboard is updated. They begin a little above nothing.
float SimulatedOpponents::TournamentPassedFill(const Progress& progress)
{
    // Brings the curve to its end even if the leaderboard was last updated before the tournament
    // ran out.
    if (progress.isExpired) return 1;
    const int64_t passed = progress.tournament.lastLeaderboardUpdate.timeSince(progress.tournament.startTime);
    // Halfway through this gives 0.5 * 0.95 + 0.05 = 0.525. The duration must not be 0.
    return static_cast<float>(passed) / static_cast<float>(progress.duration) * 0.95f + 0.05f;
}

}
