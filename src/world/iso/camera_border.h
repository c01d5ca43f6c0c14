#pragma once

#include "world/iso/iso_input.h"

namespace quarrytide {

// Marks one limit of the camera in a map scene. The object's IsoTransform tells where it lies.
class CameraBorder : public Component {
public:
    IsoInput::CameraBorder BorderType = IsoInput::CameraBorder::Top;
};

}
