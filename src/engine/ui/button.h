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

// A switch with a check mark.
class Toggle : public Component, public PointerListener {
public:
    EngineEvent<> onChange;
    Ref<Widget> mark; // shown while it is on

    bool value() const { return on; }
    void setValue(bool value, bool notify = true); // raises onChange only on a change

    void created() override;
    void clicked() override { setValue(!on); }

private:
    bool on = false;
};

// Shows a value from 0 to 1 as the filled part of a sprite.
class ProgressBar : public Component {
public:
    EngineEvent<> onChange;
    Ref<Sprite> foreground; // at first the sprite on the same object

    float value() const { return current; }
    void setValue(float value); // held within 0 and 1

    void created() override;

private:
    void show() const;
    float current = 0;
};

// A line of text that the player writes.
class TextInput : public Component, public PointerListener {
public:
    EngineEvent<> onChange, onSubmit;
    Ref<Label> label; // at first the one on the same object or below it
    std::string hint; // shown while there is no text
    size_t maxLength = 0; // characters; 0 is no limit

    const std::string& text() const { return written; }
    void setText(const std::string& text);
    bool hasFocus() const;
    void setFocus(bool focus);

    void created() override;
    void everyFrame() override;
    void typed(const std::string& input) override;

private:
    std::string written;
};

}
