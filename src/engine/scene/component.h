#pragma once

#include "engine/core/object.h"

#include <cstdint>
#include <string>
#include <type_traits>

namespace quarrytide {

class SceneObject;
class SceneTree;

// Frame callbacks run in these groups, in creation order within each.
enum class FrameGroup { BoardInput, CameraInput, Usual, Tweens };

// On a pause the ticker hears of it first and the time tracker last; on a resume the tracker comes first.
enum class PauseRole { Ticker, Usual, TimeTracker };

// A piece of behaviour on a scene object. The engine calls the callbacks below; each may deactivate or destroy the
// component's own object. A component works from its constructor on: fields set before created() or start() hold.
class Component : public virtual Object {
public:
    // Once, when the object is first active in the tree; then enabled(), again after each time it was disabled.
    virtual void created() { }
    virtual void enabled() { }
    // Once, before the first frame callback and before the object is first drawn.
    virtual void start() { }
    virtual void everyFrame() { }
    virtual void late() { } // after tasks and routines
    virtual void disabled() { }
    virtual void destroyed() { }
    virtual void paused(bool pause) { } // on every live component, only on a real change
    virtual void focused(bool focus) { }

    // Components that name another group or role hide these.
    static constexpr FrameGroup frameGroup = FrameGroup::Usual;
    static constexpr PauseRole pauseRole = PauseRole::Usual;

    Ref<SceneObject> object() const { return host; } // none once the component is destroyed
    SceneObject* hostOrLingering() const { return host.lingering(); }
    bool isEnabled() const { return on; }
    void setEnabled(bool enable);
    bool activeAndEnabled() const { return live; }
    void destroy(); // this component alone; its callbacks follow at the end of the frame

private:
    friend class SceneObject;
    friend class SceneTree;
    enum Callback : uint8_t { Frame = 1, Late = 2, Paused = 4, Focused = 8 };
    template <class T>
    void describe(); // notes which callbacks the type has

    Ref<SceneObject> host;
    bool on = true; // its own switch
    bool live = false; // enabled() was called, disabled() not yet
    bool wasCreated = false;
    bool wasStarted = false;
    uint8_t callbacks = 0;
    int number = 0; // in the order of creation
    FrameGroup group = FrameGroup::Usual;
    PauseRole role = PauseRole::Usual;
};

template <class T>
void Component::describe()
{
    // A member pointer names the class that declares the member: Component itself when nobody overrides it.
    if constexpr (!std::is_same_v<decltype(&T::everyFrame), void (Component::*)()>) callbacks |= Frame;
    if constexpr (!std::is_same_v<decltype(&T::late), void (Component::*)()>) callbacks |= Late;
    if constexpr (!std::is_same_v<decltype(&T::paused), void (Component::*)(bool)>) callbacks |= Paused;
    if constexpr (!std::is_same_v<decltype(&T::focused), void (Component::*)(bool)>) callbacks |= Focused;
    group = T::frameGroup;
    role = T::pauseRole;
}

}
