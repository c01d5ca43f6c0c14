#pragma once

#include "engine/core/engine_event.h"
#include "engine/ui/sprite.h"

namespace quarrytide {

// Shows a value from 0 to 1 as the filled part of a sprite.
class ProgressBar : public Component {
public:
    EngineEvent<> onChange;
    Ref<Sprite> foreground; // at first the sprite on the same object

    float value() const { return current; }
    void setValue(float value); // held within 0 and 1

    void created() override;

private:
    void show() const;
    float current = 0;
};

}
