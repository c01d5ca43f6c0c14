#pragma once

namespace quarrytide {

enum class WindowEvent { Hidden, Shown, FocusLost, FocusGained, Closed };

// What happens in a frame, in this order: reminders; window events and pauses; clocks; scene loads; start(); pointer
// and text events; frame callbacks; results of other threads, then waits that are over; routines; late callbacks;
// start() of newcomers; layout; drawing; end-of-frame waits; destroyed objects. Work that waits for "the next frame"
// never goes on in the frame in which it began to wait.
class FrameLoop {
public:
    // Runs one frame that lasts this many seconds. While the game is paused it only looks for due reminders and checks
    // for the resume.
    static void step(double seconds);

    static void happened(WindowEvent event); // Queues a window event for the next step.

    // The game pauses when its window is minimised or hidden, and before it ends. Nothing of it runs until it resumes.
    // A pause leaves nothing unsaved behind: it waits for the workers' results and writes the preferences last.
    static void pause(bool pause);
    static bool isPaused();
    static bool isInFront(); // It isn't paused, and no other window has the keyboard.

    static void quit(); // ends the game in the next step, the same way as closing its window
    static bool hasEnded(); // True once everything is saved and no more frames will run.

    // Forgets the run: no task, object, service or static state of it remains. Tests start each game this way.
    static void endRun();
};

}
