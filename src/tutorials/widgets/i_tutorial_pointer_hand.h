#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

namespace quarrytide {

class SceneObject;

enum class TutorialHandState { None = 0, MovingBackAndForth = 1 };

// A hand that shows a drag: it slides from one point to another, jumps back, and slides again.
class ITutorialPointerHand : public virtual Object {
public:
    static constexpr float MIN_SLIDE_DURATION = 0.9f; // In seconds.

    virtual Ref<SceneObject> sceneObject() const = 0;
    virtual void moveBackAndForth(Vector3 fromGlobal, Vector3 toGlobal) = 0;
    virtual void pause() = 0; // The hand stays where it is.
    virtual void resume() = 0; // Starts the last slide from its beginning, if there was one.
};

}
