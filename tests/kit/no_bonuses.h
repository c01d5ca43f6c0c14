#pragma once

namespace quarrytide {

struct MergeTable;

// Keeps balloons and bubbles out of tests that are about something else.
struct NoBonuses {
    static void putOffBalloons(); // Both islands get a pause of years, at each log-in of this run.
    static void putOffBubbles(MergeTable& table); // The board's next bubble is a million merges away.
};

}
