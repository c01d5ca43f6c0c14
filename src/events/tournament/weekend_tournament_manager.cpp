/*
 * Adds to the shared course of a tournament what is special to the weekend: its window, its record
 * and the counting of merges. initOnGameStart() runs for each world and ties the subscriptions to
 * that world's context. A merge on the board then passes through onMoveMade() into the points of
 * the current record, which is fetched from the player record on each use and saved after a
 * change. timeSettings mirrors parts of that record and has to change along with it.
 */
#include "events/tournament/weekend_tournament_manager.h"

#include "backend/config/game_features.h"
#include "backend/config/remote_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "data/time/time_utils.h"
#include "economy/records/currencies.h"
#include "events/records/event_actions.h"
#include "events/tournament/weekend_tournament_rewards.h"
#include "runtime/subjects/subject_extensions.h"
#include "services/analytics/in_game_event_info.h"
#include "services/pushes/push_notifications_manager.h"
#include "shop/payments/payments_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

// ---- The kind -----------------------------------------------------------------------------------------------------

bool WeekendTournamentManager::isFeatureEnabled() const
{
    return GameFeatures::weekendTournamentFeature;
}

Own<InGameEventInfo> WeekendTournamentManager::eventInfo() const
{
    return make<InGameEventInfo>(InGameEventInfo{"WeekendTournament", "WeekendTournament"});
}

const ITournamentRewards& WeekendTournamentManager::tournamentRewards() const
{
    static const WeekendTournamentRewards rewards;
    return rewards;
}

int64_t WeekendTournamentManager::tournamentAddTimeDuration() const
{
    return TimeUtilsMS::hours(1);
}

int64_t WeekendTournamentManager::leaderboardUpdateTime() const
{
    return TimeUtilsMS::hours(3);
}

RefererCategory WeekendTournamentManager::refererCategory() const
{
    return RefererCategory::WeekendTournament;
}

// ---- The record ---------------------------------------------------------------------------------------------------

Own<WeekendTournament> WeekendTournamentManager::currentTournament() const
{
    const Own<Player>& player = Api::Instance().currentPlayer();
    return player ? player->ongoingEvents->weekendTournament : nullptr;
}

Own<ITournament> WeekendTournamentManager::getNewTournament() const
{
    const auto tournament = make<WeekendTournament>();
    tournament->id = newGuid();
    // The easings are saved with the record, because getPlayerScore() hands it to the simulation
    // each time it needs a simulated score.
    tournament->playerEasings = SimulatedOpponents::getEasingForPlayerIndexes(opponentsCount());
    return tournament;
}

void WeekendTournamentManager::saveTournament(const Own<ITournament>& tournament)
{
    ApiPendingActions::addAction(make<UpdateWeekendTournamentAction>(as<WeekendTournament>(tournament)));
}

void WeekendTournamentManager::initOnGameStart(Ref<MergeGameRunner> runner)
{
    simulatedOpponents.initRemoteConfigValues(PaymentsManager::Instance().getTotalCheck());
    // The base class comes last, so a signal that it emits finds these subscriptions in place, and
    // the window is known before it asks for times.
    signalOnTournamentLoaded.subscribe(runner->gameRunnerContext, [this] { initMoveMade(); });
    signalOnTournamentCharged.subscribe(runner->gameRunnerContext, [this] { initMoveMade(); });
    signalOnTournamentFinished.subscribe(runner->gameRunnerContext, [this] { stopCountingMoves(); });
    initTime();
    TournamentManager::initOnGameStart(runner);
}

// ---- Time ---------------------------------------------------------------------------------------------------------

// The extra hour ends with its tournament. Otherwise it would stand in for the weekly window for ever.
void WeekendTournamentManager::initTime()
{
    // This needs a logged-in player, since the record is read here. Without additional time the
    // window runs from Saturday 00:00 for two days, to Monday 00:00.
    timeSettings = {
        .eventStartTime = {DayOfWeek::Saturday, 0, 0},
        .duration = TimeUtilsMS::days(2),
        .additionalTime = tournamentAddTimeDuration(),
        .isAdditionalUsed = isAdditionalTimeAdded() && !isTournamentFinished(),
        .additionalTimeStart = currentTournament()->startTime,
    };
}

void WeekendTournamentManager::addTournamentAdditionalTime()
{
    const Own<WeekendTournament> tournament = currentTournament();
    // Record and timeSettings get the same values together: the end time is worked out through
    // timeSettings now, and initTime() fills them again from the record when the next world opens.
    // The signal at the end makes initMoveMade() count merges again.
    tournament->isAdditionalTimeAdded = timeSettings.isAdditionalUsed = true;
    tournament->startTime = timeSettings.additionalTimeStart = BackendTime::BackendNow();
    saveTournament(tournament);
    signalOnTournamentLoaded.emit();
}

void WeekendTournamentManager::schedulePushNotifications()
{
    // On a Wednesday this gives the next Wednesday, and the latest start before that is the
    // Saturday in between.
    LocalTime inAWeek = BackendTime::Now().toDeviceDate();
    inAWeek.day += 7; // Calendar days, because the week in which summer time begins is an hour short.
    PushNotificationsManager::scheduleWeekendTournamentNotification(
        timeSettings.getStartTime(BackendTime::createFromDeviceTime(inAWeek)));
}

// ---- Points -------------------------------------------------------------------------------------------------------

void WeekendTournamentManager::initMoveMade()
{
    // Both the loaded and the charged signal lead here, so an old subscription has to end first,
    // or each merge would count twice.
    stopCountingMoves();
    moveContext = SubjectExtensions::createChildContext(gameRunner()->gameRunnerContext);
    // The initial value is skipped, because that move was made before this counting began.
    gameRunner()->mergeMechanics->lastMove.subscribe(
        moveContext, [this](const MergeMoveResult& moveResult) { onMoveMade(moveResult); }, /*skipInitial=*/true);
}

void WeekendTournamentManager::stopCountingMoves()
{
    if (moveContext) moveContext->unsubscribeAll();
}

void WeekendTournamentManager::onMoveMade(const MergeMoveResult& moveResult)
{
    if (moveResult.moveType != MoveType::CellMerge || !arePointsCounted()) return;
    // A mergeCount of 3 with an extraMergeCount of 1 gives 3 + 2 * 1 = 5 points.
    const int points = moveResult.mergeCount + 2 * moveResult.extraMergeCount;
    addTournamentMergePoint(points);
    if (points > 0) showPointsFlying(moveResult, points);
}

void WeekendTournamentManager::addTournamentMergePoint(int points)
{
    // currentTournament() shares the record that the player record holds, so this changes it in
    // place.
    currentTournament()->mergePoints += points;
    saveTournament(currentTournament());
}

void WeekendTournamentManager::showPointsFlying(const MergeMoveResult& moveResult, int points) const
{
    // The flight begins at the first new item. Without an item, its content or its view, the
    // points are counted but nothing flies.
    if (moveResult.newItemsProduced.empty()) return;
    const auto content = moveResult.newItemsProduced.front()->content();
    if (const auto view = content ? gameRunner()->getCellContentRenderer(content) : nullptr)
        gameRunner()->animationsLogic->showOtherFlyDestination(
            view->object(), FlyDestinationsType::Tournament, points, DestinationPositions::Default);
}

int WeekendTournamentManager::getPlayerScore(int playerIndex, const PlayerShort& player) const
{
    // Real scores need no index. It matters only for the simulated ones.
    if (!RemoteConfig::getBool(SimulatedOpponents::REMOTE_SECTION, "disableRealScore"))
        return player.weekendTournamentScore;
    return simulatedOpponents.getScore(
        playerIndex, {*currentTournament(), opponentsCount(), timeSettings.duration, isTournamentExpired()});
}

}
