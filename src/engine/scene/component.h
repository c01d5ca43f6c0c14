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

// The order of paused() calls: at a pause the ticker is first and the time tracker last, at a resume the tracker is
// first.
enum class PauseRole { Ticker, Usual, TimeTracker };

// A piece of behaviour on a scene object. The engine calls the callbacks below; each may deactivate or destroy the
// component's own object. A component works from its constructor on: fields set before created() or start() hold.
class Component : public virtual Object {
public:
    ~Component() override
    {
        if (countOfClass) --*countOfClass;
    }

    // Once, when the object is first active in the tree; then enabled(), again after each time it was disabled.
    virtual void created() { }
    virtual void enabled() { }
    // Once, before the first frame callback and before the object is first drawn.
    virtual void start() { }
    virtual void everyFrame() { }
    virtual void late() { } // Called every frame, after tasks and routines have run.
    virtual void disabled() { }
    virtual void destroyed() { }
    virtual void paused(bool pause) { } // Called on every enabled component when the game pauses or resumes.
    virtual void focused(bool focus) { }

    // A component chooses another group or role by declaring its own constant of the same name.
    static constexpr FrameGroup frameGroup = FrameGroup::Usual;
    static constexpr PauseRole pauseRole = PauseRole::Usual;

    // The component's scene object, or none once the component is destroyed.
    Ref<SceneObject> object() const { return host; }
    SceneObject* hostOrLingering() const { return host.lingering(); }
    bool isEnabled() const { return on; }
    void setEnabled(bool enable);
    bool activeAndEnabled() const { return live; }
    void destroy(); // Destroys only this component. Its callbacks follow at the end of the frame.

private:
    friend class SceneObject;
    friend class SceneTree;
    enum Callback : uint8_t { Frame = 1, Late = 2, Paused = 4, Focused = 8 };
    template <class T>
    void describe(); // Records which callbacks T overrides, so that the engine skips the others.
    template <class T>
    static inline int count = 0; // The components that were made as a T and not as something derived from it.

    Ref<SceneObject> host;
    bool on = true; // The component's own enabled flag, whether or not its object is active.
    bool live = false; // True between enabled() and disabled().
    bool wasCreated = false;
    bool wasStarted = false;
    uint8_t callbacks = 0;
    int number = 0; // Orders components by their creation.
    int* countOfClass = nullptr;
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
    countOfClass = &count<T>;
    ++*countOfClass;
}

}
