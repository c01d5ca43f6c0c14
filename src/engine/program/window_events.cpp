/*
 * Turns SDL's events into calls to Input, FrameLoop, Window and Audio. Once a frame,
 * readWindowEvents() empties SDL's queue, where readOne() hands each event to the reader for its
 * kind, and then searches for presses that SDL has hidden. The search comes last because it
 * compares the display with the buttons that SDL takes for held after those events. What it finds
 * goes through readMouse() like a reported press, and its state lasts from frame to frame.
 */
#include "engine/program/window_events.h"

#include "engine/audio/audio.h"
#include "engine/core/per_run.h"
#include "engine/draw/window.h"
#include "engine/input/input.h"
#include "engine/program/hidden_presses.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"

#include <SDL.h>

namespace quarrytide {

namespace {
using Kind = InputEvent::Kind;

// From the upper left corner, as shares of the window.
Vector2 toPixels(float right, float down)
{
    const Vector2 share = Window::toCanvasShare({right, down});
    // Heights count upwards from here on: on a canvas 1080 high, a share of 0.25 from the bottom
    // as SDL sees it, 0.75 down, would stay 270 only through this flip when the canvas share runs
    // downwards.
    return {share.x * static_cast<float>(Screen::width()), (1 - share.y) * static_cast<float>(Screen::height())};
}

Vector2 mouseAt(int x, int y)
{
    int width = 1, height = 1;
    SDL_GetWindowSize(Window::handle(), &width, &height);
    // The half aims at the middle of the pixel: in a window 800 wide, x = 0 gives 0.000625 and x =
    // 799 gives 0.999375, so no pixel lies on the edge.
    return toPixels((static_cast<float>(x) + 0.5f) / static_cast<float>(width),
        (static_cast<float>(y) + 0.5f) / static_cast<float>(height));
}

InputEvent finger(Kind kind, const SDL_TouchFingerEvent& event)
{
    return {kind, toPixels(event.x, event.y), static_cast<int>(event.fingerId & 0x7fffffff)};
}

Kind kindOfButton(const SDL_MouseButtonEvent& event)
{
    const bool down = event.type == SDL_MOUSEBUTTONDOWN;
    if (event.button == SDL_BUTTON_LEFT) return down ? Kind::MouseDown : Kind::MouseUp;
    // readMouse() lets buttons 1 to 3 through, so the middle one counts as the second button, too.
    return down ? Kind::SecondButtonDown : Kind::SecondButtonUp;
}

void readMouse(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_MOUSEMOTION:
        if (event.motion.which == SDL_TOUCH_MOUSEID) return; // a finger, which reports itself
        return Input::happened({Kind::MouseMoved, mouseAt(event.motion.x, event.motion.y)});
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button > SDL_BUTTON_RIGHT) return;
        return Input::happened({kindOfButton(event.button), mouseAt(event.button.x, event.button.y)});
    case SDL_MOUSEWHEEL:
        return Input::happened({.kind = Kind::Wheel,
            .position = mouseAt(event.wheel.mouseX, event.wheel.mouseY),
            .steps = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -event.wheel.preciseY : event.wheel.preciseY});
    }
}

// ---- Presses that SDL hides ---------------------------------------------------------------------------------------

PerRun<HiddenPresses> hiddenPresses;

// Whoever presses a button elsewhere, or to come back to this window, doesn't mean the game.
void readHiddenPresses()
{
    // After the focus returns, the fresh state knows of no hanging button, so a press that is
    // already held at the first search isn't reported.
    if (SDL_GetKeyboardFocus() != Window::handle()) {
        *hiddenPresses = {}; // The game has lost whatever was pressed.
        return;
    }
    SDL_Event press{.type = SDL_MOUSEBUTTONDOWN};
    const uint32_t heldForSdl =
        SDL_GetMouseFocus() == Window::handle() ? SDL_GetMouseState(&press.button.x, &press.button.y) : 0;
    const uint32_t held = heldForSdl != 0 ? SDL_GetGlobalMouseState(nullptr, nullptr) : 0; // It may ask the display.
    // Say the left button, mask 1, hangs: SDL has 1 and the display 0. When the display says 1 in
    // the next frame, the search returns 1 as pressed. Once the display is back at 0 while SDL
    // still has 1, the press is lost in the second such frame, not the first.
    const auto [pressed, isLost] = hiddenPresses->search(heldForSdl, held);
    // This goes out ahead of the new presses, so it can only mean an earlier one.
    if (isLost) Input::happened({Kind::Lost});
    for (press.button.button = SDL_BUTTON_LEFT; press.button.button <= SDL_BUTTON_RIGHT; ++press.button.button)
        if (pressed & SDL_BUTTON(press.button.button)) readMouse(press);
}

// ---- Keys and the window ------------------------------------------------------------------------------------------

// A maximised window that is being minimised reports at last that it is maximised.
bool isHidden()
{
    return SDL_GetWindowFlags(Window::handle()) & SDL_WINDOW_HIDDEN;
}

// Backspace and Enter bring no text event from SDL, so they are sent as text here. They repeat
// while the key is held, but KeyDown comes once: holding Enter gives many "\n" and a single
// "Return".
void readKey(const SDL_KeyboardEvent& event)
{
    const SDL_Keycode key = event.keysym.sym;
    if (key == SDLK_BACKSPACE) Input::happened({.kind = Kind::Text, .text = "\b"});
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) Input::happened({.kind = Kind::Text, .text = "\n"});
    if (!event.repeat) Input::happened({.kind = Kind::KeyDown, .text = SDL_GetKeyName(key)});
}

void readWindow(uint8_t event)
{
    switch (event) {
    case SDL_WINDOWEVENT_HIDDEN:
    case SDL_WINDOWEVENT_MINIMIZED:
        return FrameLoop::happened(WindowEvent::Hidden);
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED: // A window that was maximised comes back this way.
        if (!isHidden()) FrameLoop::happened(WindowEvent::Shown);
        return;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        return Window::followSize();
    case SDL_WINDOWEVENT_FOCUS_LOST:
        return FrameLoop::happened(WindowEvent::FocusLost);
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        return FrameLoop::happened(WindowEvent::FocusGained);
    }
}

void readOne(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT:
        return FrameLoop::happened(WindowEvent::Closed);
    case SDL_WINDOWEVENT:
        return readWindow(event.window.event);
    case SDL_FINGERDOWN:
        return Input::happened(finger(Kind::FingerDown, event.tfinger));
    case SDL_FINGERMOTION:
        return Input::happened(finger(Kind::FingerMoved, event.tfinger));
    case SDL_FINGERUP:
        return Input::happened(finger(Kind::FingerUp, event.tfinger));
    case SDL_AUDIODEVICEREMOVED:
        if (event.adevice.which != 0) Audio::deviceRemoved(); // 0 stands for one that the game doesn't use.
        return;
    case SDL_KEYDOWN:
        return readKey(event.key);
    case SDL_TEXTINPUT:
        return Input::happened({.kind = Kind::Text, .text = event.text.text});
    case SDL_MOUSEBUTTONUP:
        // Without this the press would stay noted as found, and a button that hangs later would be
        // reported as the loss of a press that ended long ago.
        hiddenPresses->released(SDL_BUTTON(event.button.button));
        return readMouse(event);
    default:
        return readMouse(event);
    }
}
}

void readWindowEvents()
{
    SDL_Event event;
    while (SDL_PollEvent(&event)) readOne(event);
    readHiddenPresses();
}

}
