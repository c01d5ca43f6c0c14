#pragma once

#include "engine/core/engine_event.h"
#include "engine/ui/sprite.h"

namespace quarrytide {

// Shows a value from 0 to 1 as the filled part of a sprite.
class ProgressBar : public Component {
public:
    EngineEvent<> onChange;
    Ref<Sprite> foreground; // The sprite that fills. It defaults to the one on the same object.

    float value() const { return current; }
    void setValue(float value); // The value is clamped to the range from 0 to 1.

    void created() override;

private:
    void show() const;
    float current = 0;
};

}
