/*
 * Decides which tournament pop-up the player sees and what follows it. performFirstAction picks a
 * branch by occasion: the start leads through the welcome, the name and the rules, while an
 * expired tournament leads to an offer of more time or straight to its end. The leaderboard is
 * planned as a separate flow, and its signals leave a follow-up task in afterLeaderboard. The
 * player may leave the world during a wait, so isWorldOpen is asked again at the steps that follow
 * one.
 */
#include "events/tournament_views/tournament_route.h"

#include "board/game/merge_game_runner.h"
#include "economy/rewards/crystals_payment.h"
#include "events/tournament/i_tournament_manager.h"
#include "events/tournament_views/tournament_info.h"
#include "events/tournament_views/tournament_leaderboard_pop_up.h"
#include "events/tournament_views/tournament_start_pop_up.h"
#include "popups/profile/ensure_player_name_route.h"
#include "runtime/subjects/subject_extensions.h"
#include "runtime/util/scope_exit.h"
#include "shell/scenes/busy_sign.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_button.h"

#include <utility>

namespace quarrytide {

namespace {
constexpr auto addTimeProductId = "tournament_add_time";
using StartState = TournamentStartPopUp::TournamentStartPopUpState;
}

Task<> TournamentRoute::startRoute(Ref<ITournamentManager> manager, TournamentRoutePlacement placement)
{
    return make<TournamentRoute>(manager)->performFirstAction(placement);
}

TournamentRoute::TournamentRoute(Ref<ITournamentManager> tournamentManager)
    : tournamentManager(tournamentManager)
    , gameRunner(tournamentManager->gameRunner())
    , scene(GameScene::activeScene())
{
}

bool TournamentRoute::isWorldOpen() const
{
    return scene && gameRunner && gameRunner->isOpen();
}

Task<> TournamentRoute::performFirstAction(TournamentRoutePlacement placement)
{
    // An earlier flow may have finished the tournament while this one waited for its turn.
    if (!isWorldOpen() || tournamentManager->isTournamentFinished() || !tournamentManager->arePointsCounted())
        co_return;
    switch (placement) {
    case TournamentRoutePlacement::SceneOpen:
    case TournamentRoutePlacement::TimeUp:
        co_return co_await showIfEventFinished();
    case TournamentRoutePlacement::TournamentStart:
        co_return co_await openStartPopUp();
    case TournamentRoutePlacement::StickerClick:
        co_return openLeaderboardPopUp();
    }
}

// ---- The start ----------------------------------------------------------------------------------------------------

Task<> TournamentRoute::openStartPopUp()
{
    const auto wire = [](Ref<TournamentStartPopUp> popUp) {
        // The button only hides the pop-up. The flow goes on from the result of createPopUp, which
        // is why closing it another way can lead on too.
        popUp->playButton->signalOnClick.AddListener(popUp, [popUp] { popUp->hide(); });
    };
    if (co_await TournamentStartPopUp::createPopUp(scene, tournamentManager, StartState::Start, wire))
        co_await onStartPress();
}

// Closing the pop-up leads on as well as its button.
Task<> TournamentRoute::onStartPress()
{
    if (!isWorldOpen()) co_return;
    co_await EnsurePlayerNameRoute::startRoute();
    if (isWorldOpen() && co_await TournamentInfo::createPopUp(scene)) openLeaderboardPopUp();
}

// ---- The extra hour -----------------------------------------------------------------------------------------------

Task<> TournamentRoute::showIfEventFinished()
{
    // A tournament that still has time needs nothing when the scene opens. Once expired, only a
    // player with points is offered more time; with a score of 0 it ends without a pop-up.
    if (!tournamentManager->isTournamentExpired()) co_return;
    if (tournamentManager->getMainPlayerScore() > 0)
        co_await openAddTimePopUp();
    else
        finishTournament();
}

Task<> TournamentRoute::openAddTimePopUp()
{
    const auto wire = [this](Ref<TournamentStartPopUp> popUp) {
        popUp->buyButton->signalOnClick.AddListener(this, [this, popUp] { forget(onAddTimeClick(popUp)); });
    };
    // The leaderboard follows whether or not time was bought, and picks its state from the manager
    // when it starts.
    if (co_await TournamentStartPopUp::createPopUp(scene, tournamentManager, StartState::AddTime, wire))
        openLeaderboardPopUp();
}

Task<> TournamentRoute::onAddTimeClick(Ref<TournamentStartPopUp> popUp)
{
    // The payment gets this test as well, because the pop-up or the world can go away while it is
    // pending.
    const auto isOffered = [this, popUp] { return popUp && !popUp->hideStarted() && isWorldOpen(); };
    // A second click during a payment stops here. It must return before the guard below exists, or
    // it would clear the flag that belongs to the first click.
    if (!isOffered() || std::exchange(isBuyingTime, true)) co_return;
    const ScopeExit done([this] { isBuyingTime = false; });

    const CrystalsPayment price{tournamentManager->tournamentAddTimePrice(),
        {RefererCategory::WeekendTournament, addTimeProductId}, tournamentManager->eventInfo()};
    if (!co_await CrystalsPayment::pay(price, isOffered)) co_return;
    // Time is added only after a successful payment, and before hiding, since the leaderboard that
    // comes next asks whether the tournament has expired.
    tournamentManager->addTournamentAdditionalTime();
    popUp->hideInitiated();
}

// ---- The leaderboard and the prize --------------------------------------------------------------------------------

// The window may have been open for days, and at the end the scores decide on the prize.
Task<> TournamentRoute::loadNewestScores()
{
    // The sign lasts as long as this scope, so it covers the whole reload.
    const BusySign busy(scene);
    co_await tournamentManager->reloadMatchMaking();
}

// The flow that holds the queue ends right after this call, so no other one comes in between.
void TournamentRoute::openLeaderboardPopUp()
{
    if (!isWorldOpen()) return;
    // The planned action owns the route and so keeps it alive until its turn. The token ties the
    // plan to the scene's context.
    scene->lockerRoutes->addPlanActionFirstAsync(
        "OpenLeaderboardPopUp", [self = ownOf(*this)] { return self->planOpenLeaderBoard(); },
        SubjectExtensions::getCancellationToken(scene->context));
}

Task<> TournamentRoute::planOpenLeaderBoard()
{
    // The reload comes before the pop-up, whose init reads the players just once. The world is
    // checked again afterwards because the reload takes time.
    if (isWorldOpen()) co_await loadNewestScores();
    if (!isWorldOpen()) co_return;
    const auto wire = [this](Ref<TournamentLeaderboardPopUp> popUp) {
        popUp->SignalOnGetRewardsClick.AddListener(this, [this] { afterLeaderboard = openRewardPopUp(); });
        popUp->SignalOnTimeUp.AddListener(this, [this] { afterLeaderboard = openAddTimePopUp(); });
    };
    co_await TournamentLeaderboardPopUp::createPopUp(scene, tournamentManager, wire);
    // The exchange empties the member before waiting. The follow-up may plan the leaderboard again
    // on this same route, and that round must not find the old task.
    if (const Task<> next = std::exchange(afterLeaderboard, {})) co_await next;
}

// The prize is credited before it is shown, so it can't get lost with its pop-up.
Task<> TournamentRoute::openRewardPopUp()
{
    if (!isWorldOpen()) co_return;
    // The gift is read before the tournament is finished, and this copy is what the reward pop-up
    // shows.
    const auto gift = tournamentManager->getCurrentPlayerGift();
    finishTournament();
    if (!gift) co_return;
    co_await TournamentStartPopUp::createPopUp(scene, tournamentManager, StartState::RewardsClaim, {}, *gift);
}

void TournamentRoute::finishTournament()
{
    // The reward is given while the tournament is still there, and only then is the tournament
    // finished.
    tournamentManager->giveRewardToPlayer();
    tournamentManager->finishTournament();
}

}
