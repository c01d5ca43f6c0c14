/*
 * Emits, moves and draws short-lived pictures. play() sends out the burst and switches on the
 * steady stream, which everyFrame() feeds after it has moved the old particles and removed the
 * expired ones. Disabling drops the particles in flight but leaves the stream switched on.
 */
#include "engine/ui/particles.h"

#include "engine/core/clock.h"

#include <cmath>

namespace quarrytide {

float Particles::chance()
{
    seed = seed * 1664525 + 1013904223;
    // The upper 24 bits fit a float exactly, so the result can be 0 but never reaches 1.
    return static_cast<float>(seed >> 8) / static_cast<float>(1 << 24);
}

void Particles::play()
{
    emitting = true;
    for (int i = 0; i < burst; ++i) emit();
}

void Particles::start()
{
    Widget::start();
    if (playsAtStart) play();
}

void Particles::disabled()
{
    Widget::disabled();
    flying.clear();
}

void Particles::emit()
{
    const Rect box = rect();
    const float angle = std::atan2(direction.y, direction.x) + radians((chance() - 0.5f) * spread);
    const float fast = speed * (0.6f + 0.4f * chance());
    flying.push_back({{box.x + box.width * chance(), box.y + box.height * chance()},
        {std::cos(angle) * fast, std::sin(angle) * fast}, 0, lifetime * (0.7f + 0.3f * chance())});
}

void Particles::everyFrame()
{
    const float seconds = Clock::frameSeconds();
    for (Particle& particle : flying) {
        particle.age += seconds;
        particle.velocity.y -= gravity * seconds;
        particle.position += particle.velocity * seconds;
    }
    std::erase_if(flying, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (!emitting) return;
    // At 30 a second and 60 frames a second, `owed` grows by 0.5 a frame, so a particle leaves
    // every second frame.
    for (owed += perSecond * seconds; owed >= 1; --owed) emit();
}

void Particles::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    if (!picture) return;
    for (const Particle& particle : flying) {
        // Few sizes and alphas, so that most of them are plain copies.
        const float rest = std::ceil((1 - particle.age / particle.lifetime) * 6) / 6;
        // `rest` goes down in sixths: 1 at birth, 0.5 at half the lifetime, and 1/6 at the end,
        // where the length is still half of `size`.
        const float length = size * (0.4f + 0.6f * rest);
        canvas.draw(*picture, {particle.position.x - length / 2, particle.position.y - length / 2, length, length},
            toPixels, {.color = finalColor.withAlpha(finalColor.a * rest)});
    }
}

}
