#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// Brings touches, clicks and text to the scene objects that listen (see PointerListener).
class Pointer {
public:
    // Where the finger or the mouse was at the last event that went to an object. Stays while nothing is pressed. A
    // mouse that leaves the picture with its button down counts as on its edge.
    static Vector2 position();
    static bool isMouse(); // Whether the mouse made that event, and no finger.
    static bool isDown(); // True while a finger or the mouse button is down.

    static Ref<SceneObject> under(Vector2 screenPoint); // The object that would receive a press at this point.
    static Ref<SceneObject> hovered(); // The object under the mouse. It is looked up once a frame.
    static void ignoreAll(bool ignore); // While this is set, new presses reach no object, and old ones click none.
    static bool isInReach(const Ref<SceneObject>& object); // A press on its middle would reach it right now.
    // Clicks an object for a key, unless the player couldn't do so right now.
    static void clickIfInReach(const Ref<SceneObject>& object);

    // Typed text goes to the object that took the last press, until this names another one, or none.
    static void sendTextTo(Ref<SceneObject> object);
    static Ref<SceneObject> textTarget();

    static void deliver(); // Delivers this frame's events. The frame loop calls it.
};

}
