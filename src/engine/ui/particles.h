#pragma once

#include "engine/ui/widget.h"

namespace quarrytide {

// Little pictures that fly out of the widget's rectangle and fade. They are for the eye only and take no draw from the
// game's random generators.
class Particles : public Widget {
public:
    Own<Picture> picture;
    float perSecond = 30;
    int burst = 0; // The number of particles that are emitted at once at the start.
    float lifetime = 1; // In seconds.
    float size = 30; // A particle's size at its birth. It shrinks to nothing.
    Vector2 direction{0, 1}; // The direction of the middle of the spread.
    float spread = 360; // In degrees.
    float speed = 150; // In units a second.
    float gravity = 0; // The downward acceleration.
    bool playsAtStart = true;

    void play();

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
    float chance(); // A random number from 0 to 1.

    std::vector<Particle> flying;
    bool emitting = false;
    float owed = 0; // The fraction of a particle that is carried over to the next frame.
    uint32_t seed = 1;
};

}
