#pragma once

#include "data/json/json_support.h"

namespace quarrytide {

// One tutorial, or a plain counter that uses the same list.
struct OneTutorialState : JSONSupport {
    std::string tutorialId;
    int timesCompleted = 0;
    int recordedProgression = 0; // the step at which it goes on

    void fields(Fields& f) override
    {
        f("tutorialId", tutorialId);
        f("timesCompleted", timesCompleted);
        f("recordedProgression", recordedProgression);
    }
};

struct AllTutorialStatuses : JSONSupport {
    std::vector<Own<OneTutorialState>> finishedTutorials;

    void fields(Fields& f) override { f("completedTutorials", finishedTutorials); }
};

}
