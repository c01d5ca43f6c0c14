#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <string>

namespace quarrytide {

// A component that implements this hears of the pointer, a finger or the mouse. Its object needs a Collider.
//
// An event goes to one object: of those under the pointer whose collider and at least one listener are enabled, the
// one that is drawn on top. All its enabled listeners hear it. Whoever takes a press gets the drags and the release,
// too, wherever the pointer is by then; the release comes even to a listener that was disabled meanwhile. A listener
// that overrides nothing keeps touches from what lies below it.
class PointerListener : public virtual Object {
public:
    virtual void pressed(bool down) { } // Called with true at the press and with false at the release.
    // Comes in place of a release that the game never hears of, as when the window loses the pointer. Whoever drops or
    // starts something at a release overrides it, since the player hasn't let go.
    virtual void pressLost() { pressed(false); }
    // The delta is in screen pixels. A drag starts after a few pixels. When it comes to rest, one delta of zero
    // follows.
    virtual void dragged(Vector2 delta) { }
    // After the release, when the pointer is still over the object and hasn't dragged.
    virtual void clicked() { }
    virtual void scrolled(float steps) { } // the mouse wheel over the object; up is positive
    // What the player writes after a press on the object, or after Pointer::sendTextTo(): UTF-8 text, "\b" to delete
    // and "\n" to end.
    virtual void typed(const std::string& text) { }
};

}
