#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class Label;

// The counter into which task stars fly. No amount of the player's stands behind it: it rests at 1, and returns there
// when the last flight lets go of it.
class StarsQuantityAutoupdate : public Component {
public:
    Ref<Label> starsLabel;

    void enableAnimationMode();
    void disableAnimationMode();
    void updateCount(int count); // Ignored while a flight holds the counter.
    void addCount(int count);
    void substractCount(int count) { addCount(-count); }
    void updateText() const;

    void start() override { updateCount(RESTING_COUNT); }

private:
    static constexpr int RESTING_COUNT = 1;

    int animationModeRequests = 0;
    int starsCount = 0;
};

}
