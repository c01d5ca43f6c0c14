#pragma once

#include <string>

namespace quarrytide {

// How far a LevelTutorial has come. It isn't stored.
struct TutorialStatus {
    std::string tutorialId;
    int active_step = 1;
    bool finished = false;

    // The status keeps no record of a start or of a result.
    void startTutorial() { }
    void endTutorial(bool) { }

    int getStep() const { return active_step; }
    void moveToStep(int id) { active_step = id; }
    void fullTutorialPassed() { finished = true; }
    void fullTutorialSkipped() { finished = true; }
};

}
