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
        Own<Picture> picture; // none: the sprite's own
        Color color; // on top of the sprite's own
    };

    EngineEvent<> onClick; // may be raised by code, held aside and replaced
    Ref<Sprite> target; // shows the looks; at first the sprite on the same object
    std::array<Look, 4> looks{Look(), {{}, {1.06f, 1.06f, 1.06f, 1}}, {{}, {0.85f, 0.85f, 0.85f, 1}},
        {{}, {0.62f, 0.62f, 0.62f, 1}}}; // by state
    float pressedScale = 0.94f; // the object gives way a little

    Look& look(State state) { return looks[static_cast<size_t>(state)]; }
    void setPicture(const Own<Picture>& picture); // the same one for all states
    State state() const;

    void created() override;
    void enabled() override;
    void disabled() override;
    void everyFrame() override;
    void pressed(bool down) override { isDown = down; }
    void clicked() override { onClick.Invoke(); }

private:
    void showState();
    void giveWay();
    void standUp();

    bool isDown = false;
    float squeeze = 1; // how far it has given way by now
    Vector3 restingScale, squeezedScale;
};

}
