#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// Completes, adds and redraws the objectives of the day.
class DailyObjectivesGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Daily Objectives"; }
    bool isActive() const override { return hasPlayer(); }
    void drawWidget() override;

private:
    void drawCompleteTask();
    void drawAddTask();

    Choice currentTask, taskDescription; // Both are descriptions with their amounts.
};

}
