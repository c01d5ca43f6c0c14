#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class UTweenable;
class UTweenManager;

// Lets its object swell and shrink for ever, from its start on.
class AnimationPulseBigSmall : public Component {
public:
    static constexpr float HALF_PERIOD = 0.9f; // In seconds.

    float maxScale = 1.05f;

    void startAnimation();
    void stopAnimation(); // The object returns to scale 1. A pulse that is stopped before its start never begins.
    void setMaxScale(float scale); // Starts the pulse anew.

    void start() override;

private:
    Ref<UTweenManager> tween() const;
    Ref<UTweenable> node() const;
    void stopScaling() const;

    bool isStopped = false;
};

}
