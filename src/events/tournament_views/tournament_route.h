#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;
class ITournamentManager;
class MergeGameRunner;
class TournamentStartPopUp;

// The occasion on which the player meets the tournament.
enum class TournamentRoutePlacement { SceneOpen = 0, TournamentStart = 1, StickerClick = 2, TimeUp = 3 };

// Leads the player through the tournament's pop-ups. It runs in the scene's queue of flows. Whatever it shows ends in
// the leaderboard, which it plans as a flow of its own at the front of that queue.
class TournamentRoute : public Object {
public:
    static Task<> startRoute(Ref<ITournamentManager> manager, TournamentRoutePlacement placement);

    explicit TournamentRoute(Ref<ITournamentManager> tournamentManager);

private:
    bool isWorldOpen() const;
    Task<> performFirstAction(TournamentRoutePlacement placement);
    Task<> showIfEventFinished();
    Task<> openStartPopUp();
    Task<> onStartPress();
    Task<> openAddTimePopUp();
    Task<> onAddTimeClick(Ref<TournamentStartPopUp> popUp);
    void openLeaderboardPopUp();
    Task<> planOpenLeaderBoard();
    Task<> loadNewestScores();
    Task<> openRewardPopUp();
    void finishTournament();

    const Ref<ITournamentManager> tournamentManager;
    const Ref<MergeGameRunner> gameRunner;
    const Ref<GameScene> scene;
    Task<> afterLeaderboard; // The prize or the offer that has taken the leaderboard's place.
    bool isBuyingTime = false;
};

}
