#include "engine/program/real_time.h"

#include "engine/core/clock.h"
#include "engine/core/per_run.h"
#include "engine/draw/window.h"
#include "engine/program/window_events.h"
#include "engine/scene/frame_loop.h"

#include <SDL.h>

namespace quarrytide {

namespace {
PerRun<double> frameTime{1.0 / 60};
constexpr double precision = 0.002; // of a sleep; a display that keeps the time itself needs none

double now()
{
    return static_cast<double>(Clock::monotonicNanoseconds()) / 1e9;
}

// SDL ignores what it has been told already.
void letScreenSleep(bool maySleep)
{
    if (maySleep)
        SDL_EnableScreenSaver();
    else
        SDL_DisableScreenSaver();
}
}

void playInRealTime()
{
    SDL_InitSubSystem(SDL_INIT_EVENTS); // interrupts arrive as events, also without a window
    // A window that opens behind another one never reports that it lacks the keyboard.
    if (SDL_GetKeyboardFocus() != Window::handle()) FrameLoop::happened(WindowEvent::FocusLost);
    double last = now() - *frameTime;
    while (!FrameLoop::hasEnded()) {
        const double begin = now();
        readWindowEvents();
        FrameLoop::step(begin - last);
        letScreenSleep(FrameLoop::isPaused());
        last = begin;
        const double left = *frameTime - (now() - begin);
        if (left > precision) SDL_Delay(static_cast<uint32_t>(left * 1000));
    }
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

void setFrameRate(int framesPerSecond)
{
    *frameTime = 1.0 / framesPerSecond;
}

}
