#pragma once

#include "economy/records/transaction_benefit.h"
#include "engine/scene/template.h"
#include "events/tournament/tournament_player.h"
#include "runtime/app/signal.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class BackwardTimer;
class CandyButton;
class GGButton;
class Panel;
class ScrollView;
class StateLayout;
class Table;
class TournamentPlayerRow;

// The player among the opponents, as they stand when it opens. At the end the prize is claimed here. Each kind of
// tournament names its scene.
class TournamentLeaderboardPopUp : public PopUp {
public:
    enum class LeaderboardState { InProgress = 0, Finished = 1, MatchesNotLoaded = 2 };

    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(
        Ref<GameScene> parent, Ref<ITournamentManager> manager, Fill<TournamentLeaderboardPopUp> callback);

    // Set by the layout.
    Ref<StateLayout> layout;
    Ref<Table> itemList;
    Ref<Panel> scrollView;
    Ref<ScrollView> scroll;
    Ref<Panel> infoWidgetPlace; // The rows open their lists of prizes in it.
    Ref<BackwardTimer> timer;
    Template playerTournamentRowInfo;
    Ref<TournamentPlayerRow> currentPlayer; // It stands below the list, so the player's row is always in view.
    Ref<GGButton> howToPlayButton;
    Ref<CandyButton> claimButton, refreshButton;

    // The pop-up closes after each of these.
    SignalVoid SignalOnGetRewardsClick;
    SignalVoid SignalOnTimeUp;

    void init(Ref<ITournamentManager> newManager);

    void start() override;
    bool tryToClose() override; // At the end the only way out is the claim.
    bool doNotStartOnInvalidTime() const override { return true; }

private:
    void showNotLoaded();
    void showFinished();
    void showInProgress();
    void setPopupState(LeaderboardState state);
    void showOnePlayer(const TournamentPlayer& player);
    void updatePlayersList();

    void onHowToPlayClick();
    void onTimeUp();
    void displayRewards();
    Task<> reloadMatches();

    Ref<ITournamentManager> manager;
    TournamentPlayers tournamentPlayers;
    std::optional<TransactionBenefit> playerGift; // None without points or opponents.
    LeaderboardState currentState = LeaderboardState::InProgress;
};

}
