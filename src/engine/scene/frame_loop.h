#pragma once

#include <functional>

namespace quarrytide {

// What happens in a frame, in this order: window events and pauses; clocks; scene loads; start(); pointer and text
// events; frame callbacks; results of other threads, then waits that are over; routines; late callbacks; start() of
// newcomers; layout; drawing; end-of-frame waits; destroyed objects. Work that waits for "the next frame" never goes
// on in the frame in which it began to wait.
class FrameLoop {
public:
    static void step(double seconds); // one frame, as long after the last one as told

    // The program is minimised, hidden or about to close. Nothing of the game runs until it resumes. A pause leaves
    // nothing unsaved behind: it waits for the workers' results and writes the preferences last.
    static void pause(bool pause);
    static bool isPaused();

    static void quit(); // asks the program to end, the same way as closing its window
    static bool isQuitting();

    // Forgets the run: no task, object, service or static state of it remains. Tests start each game this way.
    static void endRun();
};

}
