#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Turns its object once every four seconds.
class RotateForever : public Component {
public:
    void start() override;
};

}
