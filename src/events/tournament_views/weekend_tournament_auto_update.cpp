/*
 * Runs the tournament's HUD button as a small state machine: hidden, grey while the tournament
 * charges, and normal until its end. The manager's signals move it between hidden and shown, and
 * the end of a countdown moves it on from there. Both countdowns use one timer, so countDownTo
 * drops the old subscription before it sets a new end. Flows are not started directly but queued
 * by planRoute on the active world's locker routes.
 */
#include "events/tournament_views/weekend_tournament_auto_update.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "events/tournament_views/tournament_route.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "world/composition/merge_world_scene_base.h"

#include <utility>

namespace quarrytide {

namespace {
WeekendTournamentManager& weekendTournament()
{
    return WeekendTournamentManager::Instance();
}
}

void WeekendTournamentAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    refresh();
    UIButtonAutoUpdate::onGameStart(runner);
    weekendTournament().signalOnTournamentLoaded.subscribe(context, [this] { startTournament(); });
    weekendTournament().signalOnTournamentFinished.subscribe(context, [this] { disableButton(); });
    // The tournament may have been loaded before the subscriptions above were made, so the present
    // state is read once here as well.
    if (weekendTournament().isTournamentActive())
        startTournament();
    else
        disableButton();
}

void WeekendTournamentAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    if (isTournamentWasNotCharged)
        chargeClick(*scene);
    else
        planRoute(TournamentRoutePlacement::StickerClick, "onClick");
}

void WeekendTournamentAutoUpdate::chargeClick(GameScene& scene)
{
    scene.showToast(Translation::_("Wait this event is not started yet"));
}

// ---- States -------------------------------------------------------------------------------------------------------

void WeekendTournamentAutoUpdate::startTournament()
{
    stopWaiting();
    object()->setActive(true);
    if (weekendTournament().arePointsCounted())
        onCharged();
    else
        startCharging();
}

void WeekendTournamentAutoUpdate::startCharging()
{
    isTournamentWasNotCharged = true;
    stateLayout->setState(WeekendTournamentButtonState::Gray);
    countDownTo(weekendTournament().getTournamentChargeTime(), [this] { onCharged(); });
}

void WeekendTournamentAutoUpdate::onCharged()
{
    initNormalState();
    weekendTournament().signalOnTournamentCharged.emit();
    // The flag is true only if startCharging ran before. A tournament that is already charged when
    // the game starts comes here with false, and its start flow isn't planned.
    if (std::exchange(isTournamentWasNotCharged, false))
        planRoute(TournamentRoutePlacement::TournamentStart, "onCharged");
}

void WeekendTournamentAutoUpdate::initNormalState()
{
    stateLayout->setState(WeekendTournamentButtonState::Default);
    countDownTo(weekendTournament().tournamentEndTime(), [this] { onTimeUp(); });
}

void WeekendTournamentAutoUpdate::onTimeUp()
{
    // After added time the end leads to the same placement as a tap, and the button goes.
    // Otherwise the button stays in view with its text, and the TimeUp flow is planned.
    if (weekendTournament().isAdditionalTimeAdded()) {
        planRoute(TournamentRoutePlacement::StickerClick, "onTimeUpAfterAddedAdditional");
        disableButton();
    } else {
        timer->timerLabel->setText(Translation::_("Finished"));
        planRoute(TournamentRoutePlacement::TimeUp, "onTimeUp");
    }
}

void WeekendTournamentAutoUpdate::disableButton()
{
    stopWaiting();
    // A charge may be cut short. If the flag stayed set, the next tournament that is already
    // charged would plan the start flow in onCharged.
    isTournamentWasNotCharged = false;
    object()->setActive(false);
}

// ---- Countdowns and flows -----------------------------------------------------------------------------------------

// An end that has passed already is not reported: the flow at the world's opening deals with it.
void WeekendTournamentAutoUpdate::countDownTo(BackendTime end, std::function<void()> atTheEnd)
{
    stopWaiting();
    timer->startTimer(end + 1); // At the very end the tournament is not yet charged or expired.
    // A context of its own lets stopWaiting end this subscription alone. The manager's signals are
    // subscribed on the parent context and stay connected.
    onTimeUpContenxt = SubjectExtensions::createChildContext(context);
    timer->signalOnTimeUp.subscribe(onTimeUpContenxt, [this, atTheEnd = std::move(atTheEnd)] {
        if (gameRunner->isOpen()) atTheEnd();
    });
}

void WeekendTournamentAutoUpdate::stopWaiting()
{
    // There is no context until the first countdown has begun.
    if (onTimeUpContenxt) onTimeUpContenxt->unsubscribeAll();
}

void WeekendTournamentAutoUpdate::planRoute(TournamentRoutePlacement placement, const std::string& action)
{
    const auto world = as<MergeWorldSceneBase>(GameScene::activeScene());
    if (!world) return;
    // The action is part of the id, so a planned "onClick" route holds back further taps but not
    // an "onTimeUp" route.
    const std::string id = world->sceneName() + "_WeekendTournamentAutoUpdate_" + action;
    if (world->lockerRoutes->isPlanned(id)) return; // Several taps open one leaderboard.
    // The lambda captures the placement and not the button, and the token ties the plan to the
    // button's context.
    world->lockerRoutes->addPlanActionLastAsync(
        id, [placement] { return TournamentRoute::startRoute(&weekendTournament(), placement); },
        SubjectExtensions::getCancellationToken(context));
}

}
