#pragma once

#include "engine/core/vector.h"

#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

// What a player's hand did. The window reports it, or a test in its place. Positions are screen pixels.
struct InputEvent {
    enum class Kind {
        MouseMoved,
        MouseDown, // the left button
        MouseUp,
        SecondButtonDown, // the right or the middle button
        SecondButtonUp,
        Wheel,
        FingerDown,
        FingerMoved,
        FingerUp,
        KeyDown,
        Text,
        Lost // The window lost the pointer: whatever was pressed ends without a click or a drop.
    };
    Kind kind;
    Vector2 position{};
    int finger = 0;
    float steps = 0; // The mouse wheel's steps. Up is positive.
    std::string text{}; // what was typed, or the key's name
};

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int fingerId = 0;
    Vector2 position;
    Vector2 movement; // The movement since the last frame, in pixels.
    float timeStep = 0; // seconds since it last changed
    TouchPhase phase = TouchPhase::Began;
};

// The state of all input, as it stands in this frame. It tells of every touch, also of those that the UI takes. The
// mouse is no touch. Each press, however short, is seen in two frames at least: in one it begins, in a later one it
// ends.
class Input {
public:
    // The touches in the order in which they began. An ended touch stays for one frame.
    static const std::vector<Touch>& touches();
    static Vector2 mousePosition();
    static bool mouseWentDown();
    static bool mouseHeld();
    static bool mouseWentUp();
    static bool secondButtonHeld(); // It presses nothing (see Pointer). The board's camera follows it.
    static float wheel();
    // True for one frame at each press. "Escape" is also a device's back button.
    static bool keyWentDown(std::string_view key);

    static void happened(InputEvent event); // Queues an event for the next frame.

    // For the frame loop.
    static void beginFrame();
    static const std::vector<InputEvent>& eventsOfFrame();
};

}
