#pragma once

#include "engine/ui/widget.h"

namespace quarrytide {

// Little pictures that fly out of the widget's rectangle and fade. They are for the eye only and take no draw from the
// game's random generators.
class Particles : public Widget {
public:
    Own<Picture> picture;
    float perSecond = 30;
    int burst = 0; // so many at the start
    float lifetime = 1; // seconds
    float size = 30; // at birth; each shrinks to nothing
    Vector2 direction{0, 1}; // of the middle one
    float spread = 360; // degrees
    float speed = 150; // units a second
    float gravity = 0; // downwards
    bool playsAtStart = true;

    void play();
    void stop(); // those that fly fly on

    void start() override;
    void disabled() override;
    void everyFrame() override;
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    struct Particle {
        Vector2 position, velocity;
        float age = 0, lifetime = 1;
    };
    void emit();
    float chance(); // from 0 to 1

    std::vector<Particle> flying;
    bool emitting = false;
    float owed = 0; // parts of the next one
    uint32_t seed = 1;
};

}
