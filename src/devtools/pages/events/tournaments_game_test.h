#pragma once

#include "devtools/console/u_game_test_widget.h"
#include "events/tournament/event_time_settings.h"

namespace quarrytide {

class WeekendTournamentManager;

// Starts the weekend tournament on any day, scores in it and finishes it.
class TournamentsGameTest final : public UGameTestWidget {
public:
    enum class Tournament { WeekendTournament, TrainTournament }; // The second has no controls.

    std::string getName() const override { return "Tournaments"; }
    bool isActive() const override { return isGameReady(); }
    void drawWidget() override;

private:
    void drawWeekendTournament(WeekendTournamentManager& manager);
    void drawRunningTournament(WeekendTournamentManager& manager) const;

    Tournament tournament = Tournament::WeekendTournament;
    DayOfWeek dayOfWeek = DayOfWeek::Saturday;
    int timeHour = 0, timeMin = 0;
};

}
