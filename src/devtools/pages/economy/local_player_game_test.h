#pragma once

#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// The commands that a tester needs most, for the player on the running board.
class LocalPlayerGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Local Player"; }
    bool isActive() const override { return hasPlayer() && runningGame(); }
    void drawWidget() override;

private:
    void drawEnergy(const MergeGameRunner& gameRunner) const;
    void drawInformation(const MergeGameRunner& gameRunner) const;
    void drawExperience(const MergeGameRunner& gameRunner) const;
    void drawTutorials();
    void drawFinishedTutorials();
    void drawDailyDeals() const;

    bool showTutorials = false;
    Choice currentTutorialIndex; // The id of the tutorial to reset.
};

}
