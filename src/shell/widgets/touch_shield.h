#pragma once

#include "engine/input/pointer_listener.h"
#include "engine/scene/component.h"

namespace quarrytide {

// Keeps the touches on its object from what lies behind it.
class TouchShield final : public Component, public PointerListener { };

}
