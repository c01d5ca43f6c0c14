#pragma once

#include "kit/game_test.h"
#include "kit/queued_action.h"
#include "kit/test_backend.h"

namespace quarrytide {

class GameScene;

// The whole game, started as the program starts it and logged in to a backend of the test's own.
//
//     using Coins = PlayTest;
//     TEST_F(Coins, PayForAnItem)
//     {
//         logIn(R"({"coreData": {"coins": 500}})");
//         …
//         EXPECT_EQ(player().coreData->coins, 475);
//         EXPECT_THAT(takeActions(), ElementsAre(R"(economics.coins.use-coins {"coins": 25})"));
//     }
//
// After restart() or killGame(), logIn() and enterWorld() bring the same player back. Nothing is painted unless the
// test takes a screenshot.
class PlayTest : public GameTest {
public:
    ~PlayTest() override;

    bool withDesk = false; // With this, the store asks on its sheet and videos play as films, as players see them.
    bool withTasks = false; // Unless this is set, the player enters the world with every chain of tasks completed.
    std::vector<std::string> withSales; // The ids of the sales that may start. All others are put off.
    bool withTournament = false; // Unless this or everythingOn is set, no tournament starts at the weekend.
    bool withTutorials = false; // Unless this or everythingOn is set, no tutorial starts by itself in the world.
    bool withBonuses = false; // Unless this or everythingOn is set, there are no balloons and no bubbles.
    bool withPiggyBank = false; // Unless this or everythingOn is set, no piggy bank starts in the next three days.

    // Both accept the terms and return when the scene is visible and nothing loads any more; they throw when that
    // doesn't happen. logIn() sets up all managers, but opens an empty scene in place of the world: that is cheap, and
    // pop-ups and flows work over it. enterWorld() goes the whole way.
    void logIn(const PlayerDescription& description = {});
    void enterWorld(const PlayerDescription& description = {});
    void logInAgain(); // In the same run, as after a long pause. Managers are dropped and made anew.

    // For tests of the start itself: launch() begins it and returns at once.
    void launch();
    bool waitForScene(); // Waits until a scene other than the loading screen is visible.

    static Player& player(); // The game's record. Each answer of the backend replaces it, so don't keep it.
    static Ref<GameScene> scene();

    // All actions that the game has queued since the log-in ended or since the last call, replaced ones included.
    std::vector<QueuedAction> takeActions();
    static std::vector<QueuedAction> waitingActions(); // Those that the backend hasn't confirmed yet.
    void deliverActions(); // Sends them now, and waits for the record that comes back.
    std::vector<QueuedAction> actionsAtLogIn; // What the last log-in queued by itself.

    TestBackend backend;

protected:
    bool everythingOn = false; // A description has asked for it. It holds for the rest of the test.

private:
    void startAs(const PlayerDescription& description);
    void finishLoggingIn();

    bool opensWorld = true;
    std::vector<QueuedAction> actions;
};

}
