#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// Brings touches, clicks and text to the scene objects that listen (see PointerListener).
class Pointer {
public:
    // Where the finger or the mouse was at the last event that went to an object. Stays while nothing is pressed.
    static Vector2 position();
    static bool isDown(); // a finger or the mouse button

    static Ref<SceneObject> under(Vector2 screenPoint); // who would take a press there
    static Ref<SceneObject> hovered(); // who lay under the mouse when somebody first asked in this frame
    static void ignoreAll(bool ignore); // no object hears of any press that begins from now on

    // Typed text goes to the object that took the last press, until this names another one, or none.
    static void sendTextTo(Ref<SceneObject> object);
    static Ref<SceneObject> textTarget();

    static void deliver(); // the frame loop's: all events of this frame
};

}
