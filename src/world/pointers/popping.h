#pragma once

#include "engine/scene/component.h"

#include <optional>

namespace quarrytide {

// Lets its object spring up whenever it appears. One that is hidden and shown again within a frame stays still.
class Popping : public Component {
public:
    void enabled() override;
    void disabled() override;
    void everyFrame() override;
    void popAgain();

private:
    void showAge();

    float age = 0; // The seconds since the object appeared.
    std::optional<int64_t> hiddenInFrame;
};

}
