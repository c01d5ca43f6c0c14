#pragma once

#include "engine/core/engine_event.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quarrytide {

// Calls onClick once for each click. While it is disabled it takes none, and its collider is off as well. An object
// without a collider gets one that covers its widget.
class Button : public Component, public PointerListener {
public:
    enum class State { Normal, Hover, Pressed, Disabled };
    struct Look {
        Own<Picture> picture; // Without a picture, the sprite keeps its own.
        Color color; // Tints the sprite on top of its own colour.
    };

    EngineEvent<> onClick; // Code may also invoke this event, or swap it for another one.
    Ref<Sprite> target; // The sprite that shows the looks. It defaults to the one on the same object.
    std::array<Look, 4> looks{Look(), {{}, {1.06f, 1.06f, 1.06f, 1}}, {{}, {0.85f, 0.85f, 0.85f, 1}},
        {{}, {0.62f, 0.62f, 0.62f, 1}}}; // by state
    float pressedScale = 0.94f; // The object's scale while the button is pressed.

    Look& look(State state) { return looks[static_cast<size_t>(state)]; }
    void setPicture(const Own<Picture>& picture); // Uses one picture for all states.
    State state() const;
    double pressedAt() const { return lastPress; } // When the last press began, on the game's clock.

    void created() override;
    void enabled() override;
    void disabled() override;
    void everyFrame() override;
    void pressed(bool down) override;
    void clicked() override { onClick.Invoke(); }

private:
    void showState();
    void giveWay();
    void standUp();

    bool isDown = false;
    double lastPress = 0;
    float squeeze = 1; // The current scale factor, between pressedScale and 1.
    Vector3 restingScale, squeezedScale;
};

}
