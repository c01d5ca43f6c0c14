#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Turns its object slowly, such as the rays behind a prize.
class Turning : public Component {
public:
    float degreesPerSecond = 12;
    void everyFrame() override;
};

// Swells its object now and then: the one button that the player should see.
class Beckoning : public Component {
public:
    float every = 3; // The period in seconds.
    float by = 0.06f;
    void everyFrame() override;

private:
    bool moving = false;
};

// Swings its object up and down, as if it floated.
class Floating : public Component {
public:
    float height = 8; // The amplitude in units.
    float every = 2.4f; // The period in seconds.
    void everyFrame() override;

private:
    float offset = 0;
};

// Keeps a panel inside another one above it, whatever depth that one gets when it opens.
class PanelInFront : public Component {
public:
    void start() override;
};

}
