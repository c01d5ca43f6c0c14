/*
 * Runs the leaderboard from opening to claim. init takes the players and the gift from the
 * manager, and start then chooses one of three states: not loaded, finished or in progress. The
 * last two also fill the list with rows. Leaving goes through signals that TournamentRoute listens
 * to, and they are sent before hiding starts so that the route knows what comes next when the
 * pop-up is gone.
 */
#include "events/tournament_views/tournament_leaderboard_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "engine/core/log.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "events/tournament/i_tournament_manager.h"
#include "events/tournament_views/tournament_info.h"
#include "events/tournament_views/tournament_player_row.h"
#include "runtime/util/scene_object_extensions.h"
#include "runtime/util/scope_exit.h"
#include "shell/scenes/game_scene.h"
#include "shell/scenes/loading_overlay.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

// ---- Showing ------------------------------------------------------------------------------------------------------

Task<bool> TournamentLeaderboardPopUp::createPopUp(
    Ref<GameScene> parent, Ref<ITournamentManager> manager, Fill<TournamentLeaderboardPopUp> callback)
{
    return show<TournamentLeaderboardPopUp>(parent, initThen(callback, manager), manager->leaderboardSceneName());
}

void TournamentLeaderboardPopUp::init(Ref<ITournamentManager> newManager)
{
    manager = newManager;
    // Both are read once, here. Scores that arrive later don't change an open leaderboard, so the
    // route reloads them before it opens one.
    tournamentPlayers = manager->getTournamentPlayers();
    playerGift = manager->getCurrentPlayerGift();
}

void TournamentLeaderboardPopUp::start()
{
    if (!manager->gameRunner()->isOpen()) return; // A new log-in has dropped the record, and will drop this scene.
    // The list lies above the pop-up's own panel and the open list of prizes above the rows.
    scrollView->depth = myDepth + 1;
    infoWidgetPlace->depth = myDepth + 2;
    howToPlayButton->signalOnClick.AddListener(this, &TournamentLeaderboardPopUp::onHowToPlayClick);
    claimButton->signalOnClick.AddListener(this, &TournamentLeaderboardPopUp::displayRewards);
    // Without the player's own entry there is nothing to rank, so no rows are made. The code below
    // may then rely on tournamentPlayers being there.
    if (!TournamentPlayerExtensions::getMainPlayer(tournamentPlayers)) return showNotLoaded();

    if (manager->isTournamentExpired())
        showFinished();
    else
        showInProgress();
    for (const TournamentPlayer& player : *tournamentPlayers) showOnePlayer(player);
    updatePlayersList();
}

void TournamentLeaderboardPopUp::showNotLoaded()
{
    setPopupState(LeaderboardState::MatchesNotLoaded);
    timer->timerLabel->setText(Translation::_("Not Loaded"));
    refreshButton->signalOnClick.AddListener(this, [this] { forget(reloadMatches()); });
    currentPlayer->initNotLoaded();
}

void TournamentLeaderboardPopUp::showFinished()
{
    setPopupState(LeaderboardState::Finished);
    timer->timerLabel->setText(Translation::_("Finished"));
    // With no prize to collect, the same button only closes the leaderboard, and its text says so.
    if (!playerGift) claimButton->setButtonText(Translation::_("Finish"));
}

void TournamentLeaderboardPopUp::showInProgress()
{
    setPopupState(LeaderboardState::InProgress);
    timer->startTimer(manager->tournamentEndTime());
    timer->signalOnTimeUp.subscribe(SceneObjectExtensions::getContext(*this), [this] { onTimeUp(); });
}

void TournamentLeaderboardPopUp::setPopupState(LeaderboardState state)
{
    currentState = state;
    layout->setState(state);
}

// Opponents come from outside. One who can't be shown must not take the others along.
void TournamentLeaderboardPopUp::showOnePlayer(const TournamentPlayer& player)
{
    try {
        const auto row = playerTournamentRowInfo.instantiate<TournamentPlayerRow>(itemList->object());
        if (!row) return logException("TournamentPlayerRow is missing");
        row->createRow(player, manager, scroll, myDepth, infoWidgetPlace->object());
        // The player gets two rows, one at their place in the list and one pinned below it.
        if (player.IsMainPlayer())
            currentPlayer->createRow(player, manager, scroll, myDepth, infoWidgetPlace->object());
    } catch (const std::exception& error) {
        logException(error);
    }
}

void TournamentLeaderboardPopUp::updatePlayersList()
{
    // The rows must all exist by now, since they are lined up and given their drag handling
    // together.
    itemList->reposition();
    scroll->dragColliders(itemList->object());
    scroll->reset();
    scroll->automaticBounds = false;
}

// ---- What the player does -----------------------------------------------------------------------------------------

void TournamentLeaderboardPopUp::onHowToPlayClick()
{
    if (!hideStarted()) forget(TournamentInfo::createPopUp(parentScene()));
}

void TournamentLeaderboardPopUp::onTimeUp()
{
    // The time may run out while the pop-up is already on its way out. The offer of more time must
    // not be started then.
    if (hideStarted()) return;
    SignalOnTimeUp.Invoke();
    hideInitiated();
}

bool TournamentLeaderboardPopUp::tryToClose()
{
    // Any attempt to close a finished tournament becomes a claim. The answer is false because
    // displayRewards does the hiding itself.
    if (currentState != LeaderboardState::Finished) return true;
    displayRewards();
    return false;
}

void TournamentLeaderboardPopUp::displayRewards()
{
    if (hideStarted()) return;
    // The route stores its follow-up when this arrives, so it has to come before hide.
    if (playerGift) SignalOnGetRewardsClick.Invoke();
    hide();
    if (!playerGift) signalOnClose.Invoke();
}

Task<> TournamentLeaderboardPopUp::reloadMatches()
{
    if (hideStarted()) co_return;
    const Ref<LoadingOverlay> busySign = parentScene()->loading;
    busySign->show();
    // The overlay belongs to the parent scene and stays up while the pop-up closes. The guard
    // therefore holds its own reference, and tests it in case the scene has gone before the
    // loading ends.
    const ScopeExit done([busySign] {
        if (busySign) busySign->hide();
    });
    hideInitiated();
    co_await manager->reloadMatchMaking();
}

}
