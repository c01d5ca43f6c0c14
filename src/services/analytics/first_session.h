#pragma once

namespace quarrytide {

struct FirstSessionMilestone {
    int id; // its place, from 1
    const char* title; // the name that analytics know
};

// Shows how far new players get. Each milestone is reported once an installation; one that comes early reports those
// before it as skipped. After the last one nothing is reported any more.
struct FirstSession {
    static void init(); // reads how far the player has got; nothing is reported before
    static void logFirstSessionStep(const FirstSessionMilestone& milestone);
    static bool isFirstSessionFinished();
};

}
