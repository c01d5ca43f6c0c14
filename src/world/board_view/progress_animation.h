#pragma once

#include "shell/tween/custom_action.h"

namespace quarrytide {

// Moves the value of the progress bar on the node's object.
class ProgressAnimation final : public UCustomActionComponent<ProgressAnimation, float, ProgressBar> {
    float readValue() override { return component->value(); }
    void writeValue(float value) override { component->setValue(value); }
};

}
