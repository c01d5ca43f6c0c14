#pragma once

#include "engine/input/collider.h"
#include "engine/input/pointer_listener.h"

namespace quarrytide {

// Makes the HUD as solid as it looks. It lies below all buttons, and takes the presses on any picture there that no
// button takes: on a counter's plate, and on a button that is locked or that a lesson has switched off. What flies
// across the free middle of the screen stays open to the island.
class HudSurface : public Collider, public PointerListener {
private:
    bool coversLocal(Vector2 point) const override;
};

}
