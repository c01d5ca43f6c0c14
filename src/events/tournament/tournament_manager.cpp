/*
 * Leads a tournament from the search for opponents to its prize. initOnGameStart() comes first: it
 * loads the opponents of a running tournament or, in the time window, asks for new ones.
 * startTournament() then stamps and saves the record, and finishTournament() closes it. The
 * methods share record(), openRunner and the match making manager, which finds a match by the
 * record's id. Those that go on after waiting for the backend first check that their runner is
 * still open. The prize has to be given before finishing, as it depends on the loaded opponents.
 */
#include "events/tournament/tournament_manager.h"

#include "backend/player/api_pending_actions.h"
#include "board/game/merge_game_runner.h"
#include "data/time/time_utils.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "events/tournament/i_tournament_rewards.h"
#include "events/tournament/tournament_match_making_manager.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/delta_dna_analytics.h"
#include "shop/payments/payments_manager.h"

#include <utility>

namespace quarrytide {

namespace {
TournamentMatchMakingManager& matchMakingManager()
{
    return TournamentMatchMakingManager::Instance();
}

// While the backend answers, the player may travel on or be logged in anew. The next world then asks for itself.
bool isStillPlayed(const Ref<MergeGameRunner>& runner)
{
    return runner && runner->isOpen();
}
}

// ---- Loading the opponents ----------------------------------------------------------------------------------------

void TournamentManager::initOnGameStart(Ref<MergeGameRunner> runner)
{
    if (!isFeatureEnabled()) return;
    // Set before the branches, because the level check and the loading both read it.
    openRunner = runner;
    if (isTournamentRunning())
        forget(openingLoad = loadExistMatchMaking());
    else if (isTimeForTournament())
        loadNewMatchMaking();
}

Task<> TournamentManager::loadExistMatchMaking()
{
    // A copy, because another initOnGameStart() can replace openRunner during the waits, and the
    // check at the end is about the runner that asked.
    const Ref<MergeGameRunner> runner = openRunner;
    matchMakingManager().requestExistMatchMaking(record()->id, backendRequestEndPoint());
    co_await nextFrame(); // The runner that asks may still be building its logics, which the listeners need.
    co_await matchMakingManager().loadMatchMakings();
    if (isStillPlayed(runner)) trySignalOnLoaded();
}

Task<> TournamentManager::reloadMatchMaking()
{
    // Opponents that aren't loaded need the full load with its signal. Otherwise they are just
    // requested again, and nothing is signalled here.
    if (!isMatchLoaded()) return loadExistMatchMaking();
    return matchMakingManager().reloadMatchMaking(record()->id, backendRequestEndPoint());
}

bool TournamentManager::trySignalOnLoaded()
{
    // getTournamentPlayers() gives none until each opponent is there, so listeners can count on a
    // complete leaderboard. The call may also save a new update time.
    if (isTournamentFinished() || !getTournamentPlayers()) return false;
    signalOnTournamentLoaded.emit();
    return true;
}

bool TournamentManager::isMatchLoaded() const
{
    return matchMakingManager().isMatchLoaded(record()->id);
}

bool TournamentManager::isTournamentActive() const
{
    return isTournamentRunning() && isMatchLoaded() && isFeatureEnabled();
}

// ---- Starting -----------------------------------------------------------------------------------------------------

bool TournamentManager::isTimeForTournament()
{
    if (!isFeatureEnabled() || openRunner->currentPlayerLevel() < minLevel()) return false;
    if (timeSettings.isTimeForEvent(BackendTime::Now())) return true;
    schedulePushNotifications();
    return false;
}

// Opponents who were found before a new log-in will do: asking for others could fail, and then nothing would start.
// Nobody needs any for a record that is replaced, and each request for them could hold up the scene's flows.
void TournamentManager::loadNewMatchMaking()
{
    if (isMatchLoaded() && !isTournamentFinished()) return;
    // Must run before prepareNewTournament(), while record() still has the old id. The request
    // below then uses the new one.
    matchMakingManager().cancelRequests(record()->id);
    prepareNewTournament();
    matchMakingManager().requestNewMatchMaking(record()->id, opponentsCount(), backendRequestEndPoint());
}

Task<bool> TournamentManager::startNewTournamentIfCan()
{
    // isTimeForTournament() stands last because it can schedule push notifications, which aren't
    // wanted while a tournament runs or is being forced.
    if (isForceStartExecuted || isTournamentRunning() || !isTimeForTournament()) co_return false;
    // A world that opened in the weekend has prepared a record. One that has been open since before then has not.
    if (isTournamentFinished() || !matchMakingManager().isRequested(record()->id)) loadNewMatchMaking();
    if (!isMatchLoaded()) {
        const Ref<MergeGameRunner> runner = openRunner;
        co_await matchMakingManager().loadMatchMakings();
        // Another call may have started a tournament during the wait, and starting again would
        // reset its start time.
        if (!isStillPlayed(runner) || isTournamentRunning()) co_return false;
    }
    co_return startTournament();
}

Task<> TournamentManager::forceStartNewTournament(EventStartTime startTime)
{
    // A second call ends at once while the first one waits. The flag also keeps
    // startNewTournamentIfCan() out, and the ScopeExit below clears it on each way out.
    if (std::exchange(isForceStartExecuted, true)) co_return;
    const ScopeExit done([this] { isForceStartExecuted = false; });

    const Ref<MergeGameRunner> runner = openRunner;
    // Marks the record as finished; otherwise loadNewMatchMaking() would return early and keep
    // opponents that are already loaded.
    finishTournament();
    loadNewMatchMaking();
    co_await matchMakingManager().loadMatchMakings();
    if (!isStillPlayed(runner) || !isMatchLoaded()) co_return;

    // The values follow the order of the fields in EventTimeSettings. The two durations have the
    // same type, so swapping them would still compile.
    timeSettings = {startTime, TimeUtilsMS::days(2), tournamentAddTimeDuration(), isAdditionalTimeAdded()};
    if (timeSettings.getEndTime(BackendTime::Now()) < BackendTime::Now())
        logWarning("Can't start new tournament: End time passed");
    else
        startTournament();
}

bool TournamentManager::startTournament()
{
    if (!isMatchLoaded()) {
        logWarning("[" + readableName(typeid(*this)) + "] Can't start new tournament: matches not loaded");
        return false;
    }
    const Own<ITournament> tournament = record();
    tournament->isMatchingDone = true;
    // Both times are equal, so simulated progress begins with no time passed.
    tournament->startTime = tournament->lastLeaderboardUpdate = BackendTime::BackendNow();
    tournament->isAdditionalTimeAdded = false;
    saveTournament(tournament);
    ApiPendingActions::flush(); // The backend reckons the opponents' scores from the start.
    AnalyticsManager::Instance().logInGameEventStart(eventInfo());
    return trySignalOnLoaded();
}

// ---- The leaderboard ----------------------------------------------------------------------------------------------

bool TournamentManager::shouldUpdateLeaderboard() const
{
    return BackendTime::Now().timeSince(record()->lastLeaderboardUpdate) > leaderboardUpdateTime();
}

TournamentPlayers TournamentManager::getTournamentPlayers()
{
    // This happens even if the list then turns out to be none. Simulated scores are reckoned up to
    // this time, so it is set before the players are built.
    if (shouldUpdateLeaderboard()) {
        record()->lastLeaderboardUpdate = BackendTime::BackendNow();
        saveTournament(record());
    }
    const auto playerIds = matchMakingManager().getPlayersIds(record()->id);
    if (!playerIds) return std::nullopt;

    std::vector<Own<PlayerShort>> opponents;
    for (const std::string& playerId : *playerIds) {
        const Own<PlayerShort> opponent = matchMakingManager().getMatchedPlayer(playerId);
        // One missing opponent voids the whole list, since the places of the others could be wrong
        // without it.
        if (!opponent) return std::nullopt;
        opponents.push_back(opponent);
    }
    return TournamentPlayer::getPlayers(*this, opponents);
}

int TournamentManager::getPlace()
{
    const auto mainPlayer = TournamentPlayerExtensions::getMainPlayer(getTournamentPlayers());
    // 0 stands for no leaderboard and can't be mistaken for a place, as places count from 1.
    return mainPlayer ? mainPlayer->Place : 0;
}

// ---- The end ------------------------------------------------------------------------------------------------------

std::optional<TransactionBenefit> TournamentManager::getCurrentPlayerGift()
{
    // A late answer of the backend can load the match of a finished tournament again. It must not pay twice.
    if (getMainPlayerScore() <= 0 || isTournamentFinished()) return std::nullopt;
    const auto mainPlayer = TournamentPlayerExtensions::getMainPlayer(getTournamentPlayers());
    if (!mainPlayer) return std::nullopt;
    // The gift depends on the table that is open at the time of the call.
    return TournamentPlayerExtensions::getGift(*mainPlayer, openRunner->currentTableId(), tournamentRewards());
}

void TournamentManager::giveRewardToPlayer()
{
    const auto gift = getCurrentPlayerGift();
    // Without points, a leaderboard or a prize for the place, the analytics events are skipped
    // too.
    if (!gift) return;
    logPrize(getPlace());
    TransactionBenefitProcessor::give(*gift, refererCategory(), eventInfo());
}

void TournamentManager::logPrize(int place) const
{
    DeltaDnaAnalytics& analytics = DeltaDnaAnalytics::Instance();
    if (const auto giftId = tournamentRewards().getGiftIdByPlace(place))
        analytics.logEvent("tournament_rewards",
            {{"final_rank", place}, {"reward_quantity", 1}, {"reward_name", *giftId}}, eventInfo());
    analytics.logEvent("tournament_end",
        {{"final_rank", place}, {"final_score", getMainPlayerScore()},
            {"total_real_currency_spent", PaymentsManager::Instance().getTotalCheck()}},
        eventInfo());
}

void TournamentManager::finishTournament()
{
    const Own<ITournament> tournament = record();
    // A repeated call ends here, so the record isn't saved again and the signal isn't repeated.
    if (std::exchange(tournament->isFinished, true)) return;
    onBeforeFinish();
    // Comes after onBeforeFinish(), so that step can still use the loaded opponents.
    matchMakingManager().unloadMatchMaking(tournament->id);
    saveTournament(tournament);
    // Comes last, so that listeners meet a record that is already finished and saved.
    signalOnTournamentFinished.emit();
}

}
