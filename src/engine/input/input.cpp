/*
 * Queues the reported events and turns them, once a frame, into the state that others ask for.
 * Input::beginFrame clears what lasts a single frame and then takes events from the front of the
 * queue until one has to wait. The Gui is offered each event first; what it leaves changes the
 * state and joins the events of the frame. An event that waits holds back all behind it, so the
 * order is kept.
 */
#include "engine/input/input.h"

#include "engine/core/clock.h"
#include "engine/core/per_run.h"
#include "engine/gui/gui.h"

#include <algorithm>
#include <deque>

namespace quarrytide {

namespace {
using Kind = InputEvent::Kind;

struct InputState {
    // Outlives the frame, as events may wait here, while the list below starts empty in each
    // frame.
    std::deque<InputEvent> coming;
    std::vector<InputEvent> now;
    std::vector<Touch> touches;
    Vector2 mouse;
    bool mouseWentDown = false, mouseHeld = false, mouseWentUp = false;
    bool secondButtonHeld = false;
    float wheel = 0;
    std::vector<std::string> keys;
};
PerRun<InputState> input;

Touch* touchOf(int finger)
{
    const auto touch = std::ranges::find(input->touches, finger, &Touch::fingerId);
    return touch == input->touches.end() ? nullptr : &*touch;
}

// A press that began in this frame ends in a later one, and a finger that just left comes back in a later one.
bool mustWait(const InputEvent& event)
{
    switch (event.kind) {
    case Kind::MouseDown:
        // Two quick clicks that arrive together thus spread over four frames: down, up, down, up.
        return input->mouseWentUp;
    case Kind::MouseUp:
        return input->mouseWentDown;
    case Kind::FingerDown: {
        const Touch* touch = touchOf(event.finger);
        // Relies on Ended and Canceled being the last phases of the enum.
        return touch && touch->phase >= TouchPhase::Ended;
    }
    case Kind::FingerUp: {
        const Touch* touch = touchOf(event.finger);
        return touch && touch->phase == TouchPhase::Began;
    }
    case Kind::Lost:
        // Waits until it would be the first event kept in its frame, so that a press just begun is
        // seen before it is cancelled.
        return !input->now.empty();
    default:
        return false;
    }
}

void moveTouch(const InputEvent& event, TouchPhase phase)
{
    Touch* touch = touchOf(event.finger);
    // A finger that isn't known, for instance because its press never got here, is ignored.
    if (!touch) return;
    // Several moves in one frame add up: from 100 to 104 to 110 makes 10.
    touch->movement += event.position - touch->position;
    touch->position = event.position;
    // A new touch stays Began for its whole first frame, even if it moves. An end would be lost
    // here as well, which is why mustWait holds it back.
    if (touch->phase != TouchPhase::Began) touch->phase = phase;
}

void take(const InputEvent& event)
{
    switch (event.kind) {
    case Kind::MouseMoved:
        input->mouse = event.position;
        break;
    case Kind::MouseDown:
        input->mouse = event.position;
        input->mouseWentDown = input->mouseHeld = true;
        break;
    case Kind::MouseUp:
        input->mouse = event.position;
        // A release counts only if the button was held here, so one without a known press leaves
        // mouseWentUp false.
        input->mouseWentUp = std::exchange(input->mouseHeld, false);
        break;
    case Kind::SecondButtonDown:
    case Kind::SecondButtonUp:
        input->mouse = event.position;
        input->secondButtonHeld = event.kind == Kind::SecondButtonDown;
        break;
    case Kind::Wheel:
        input->wheel += event.steps;
        break;
    case Kind::FingerDown:
        // Nobody may have reported that it left.
        std::erase_if(input->touches, [&](const Touch& touch) { return touch.fingerId == event.finger; });
        input->touches.push_back({event.finger, event.position});
        break;
    case Kind::FingerMoved:
        moveTouch(event, TouchPhase::Moved);
        break;
    case Kind::FingerUp:
        moveTouch(event, TouchPhase::Ended);
        break;
    case Kind::KeyDown:
        input->keys.push_back(event.text);
        break;
    case Kind::Text:
        break;
    case Kind::Lost:
        input->mouseWentUp = std::exchange(input->mouseHeld, false);
        input->secondButtonHeld = false;
        // The cancelled touches stay visible for this frame and are removed at the start of the
        // next.
        for (Touch& touch : input->touches) touch.phase = TouchPhase::Canceled;
        break;
    }
}
}

void Input::beginFrame()
{
    // Has to come before the loop, which would turn ended touches into resting ones.
    std::erase_if(input->touches, [](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : input->touches) {
        // Reads the phase of the last frame, so it must precede the reset. At 0.02 seconds a
        // frame, a touch that has just moved gets 0.02 and, if it rests, 0.04 in the next frame.
        touch.timeStep = Clock::frameSeconds() + (touch.phase == TouchPhase::Stationary ? touch.timeStep : 0);
        touch.phase = TouchPhase::Stationary;
        touch.movement = {};
    }
    // Must be cleared before events are taken, since mustWait reads these flags to learn what this
    // frame has already seen.
    input->mouseWentDown = input->mouseWentUp = false;
    input->wheel = 0;
    input->keys.clear();
    input->now.clear();
    while (!input->coming.empty() && !mustWait(input->coming.front())) {
        // An event that the Gui takes is dropped here: it neither changes the state nor appears
        // among the events of the frame.
        if (!Gui::takes(input->coming.front())) {
            take(input->coming.front());
            input->now.push_back(std::move(input->coming.front()));
        }
        input->coming.pop_front();
    }
}

void Input::happened(InputEvent event)
{
    input->coming.push_back(std::move(event));
}
const std::vector<InputEvent>& Input::eventsOfFrame()
{
    return input->now;
}
const std::vector<Touch>& Input::touches()
{
    return input->touches;
}
Vector2 Input::mousePosition()
{
    return input->mouse;
}
bool Input::mouseWentDown()
{
    return input->mouseWentDown;
}
bool Input::mouseHeld()
{
    return input->mouseHeld;
}
bool Input::mouseWentUp()
{
    return input->mouseWentUp;
}
bool Input::secondButtonHeld()
{
    return input->secondButtonHeld;
}
float Input::wheel()
{
    return input->wheel;
}
bool Input::keyWentDown(std::string_view key)
{
    return std::ranges::find(input->keys, key) != input->keys.end();
}

}
