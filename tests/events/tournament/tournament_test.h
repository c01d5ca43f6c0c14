#pragma once

#include "backend/records/player.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "kit/board_test.h"
#include "standin/settings.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/second_level_scene.h"

#include <gmock/gmock.h>

namespace quarrytide {

// A player of level 3 with a name and 150 crystals, on a Saturday at ten.
class TournamentTest : public BoardTest {
public:
    static constexpr auto ROUTE = "/api/tournament/get-players/";
    static constexpr double HOUR = 3600;

    std::string nickname = "Robin";
    int crystals = 150;

    TournamentTest()
    {
        withTournament = true;
        level = 3;
        setTime({2024, 5, 18, 10});
        tune("baseMinutesPerTask", 60'000); // The best opponents take an hour for a point, so 54 points win.
    }

    static WeekendTournamentManager& manager() { return WeekendTournamentManager::Instance(); }
    static WeekendTournament& tournament() { return *player().ongoingEvents->weekendTournament; }

    void enter(const Grid& grid = {"aaa"})
    {
        play(grid, [this](ApiPlayer& player) {
            player.profile.nickname = nickname;
            player.coreData->crystals = crystals;
        });
        wait(1);
    }

    // The backend knows of the start, and the game is started anew when so many hours have passed.
    void comeBackAfter(double hours)
    {
        deliverActions();
        restart();
        later(hours * HOUR);
        playOn();
        wait(2);
    }

    void enterCharged(const Grid& grid = {"aaa"})
    {
        enter(grid);
        comeBackAfter(3);
    }

    void enterExpiredWith(int points)
    {
        enter();
        manager().addTournamentMergePoint(points);
        comeBackAfter(49);
    }

    void stayFor(double hours)
    {
        later(hours * HOUR);
        wait(3);
    }

    template <class World>
    void travelTo()
    {
        World::openSceneCustom(make<typename World::Params>());
        wait(1);
        ASSERT_TRUE(waitForScene());
        wait(2);
    }

    void tapAndWait(const Spot& spot)
    {
        tap(spot);
        wait(2);
    }

    // Changes a value of the tournament's remote configuration, from the next log-in on.
    void tune(std::string_view key, int value)
    {
        for (const JSONType& section : remoteConfig.getArray("entries"))
            if (section.toObject().getString("key") == "weekendTournament")
                for (const JSONType& line : section.toObject().getArray("configLines"))
                    if (line.toObject().getString("key") == key) line.toObject().set("intValue", value);
        JSONObject changes;
        changes.set("remoteConfig", remoteConfig);
        backend.local().configure(changes);
    }
    void simulateScores() { tune("disableRealScore", 1); }

    static std::vector<int> opponentScores()
    {
        std::vector<int> scores;
        const TournamentPlayers players = manager().getTournamentPlayers();
        for (const TournamentPlayer& row : players.value())
            if (!row.IsMainPlayer()) scores.push_back(row.Score);
        return scores;
    }

private:
    JSONObject remoteConfig = StandInSettings::read().remoteConfig;
};

}
