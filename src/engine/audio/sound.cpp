/*
 * Mixes voices into a buffer of floats, left and right in turn, and turns it into 16-bit samples.
 * The voices work out a mono wave frame by frame and hand it to add(), which spreads it over both
 * sides and wraps or drops what lies past the end. echo() and repeat() change only what the mix
 * already holds, so their place among the calls matters. samples() scales into a new buffer and
 * leaves the mix alone.
 */
#include "engine/audio/sound.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace quarrytide {

namespace {
constexpr double fullTurn = 2 * std::numbers::pi;
constexpr double lastFade = 0.3; // the part of a sound in which what still rings dies away
}

Sound::Sound(double length, bool loops)
    : mix(2 * static_cast<size_t>(length * rate))
    , frames(static_cast<int64_t>(mix.size() / 2))
    , loops(loops)
{
}

void Sound::add(int64_t frame, double sample, double side)
{
    // A start must not be negative, and a loop needs at least one frame, or this would never end.
    while (frame >= frames) {
        if (!loops) return;
        frame -= frames;
    }
    const auto at = static_cast<size_t>(2 * frame);
    mix[at] += static_cast<float>(sample * (1 - side) / 2);
    mix[at + 1] += static_cast<float>(sample * (1 + side) / 2);
}

void Sound::ring(double at, double frequency, double volume, double fading, double rising, double side)
{
    const auto first = static_cast<int64_t>(at * rate);
    const auto count = static_cast<int64_t>((rising + 7 * fading) * rate); // by then it is a thousandth as loud
    // A pointer that turns and shrinks a little with every sample; its height is the wave.
    const double shrink = std::exp(-1 / (fading * rate)), turn = fullTurn * frequency / rate;
    const double stepX = shrink * std::cos(turn), stepY = shrink * std::sin(turn);
    const double rise = 1 / (rising * rate);
    double x = volume, y = 0;
    for (int64_t i = 0; i < count; ++i) {
        add(first + i, y * std::min(1.0, static_cast<double>(i) * rise), side);
        const double nextX = x * stepX - y * stepY;
        y = x * stepY + y * stepX;
        x = nextX;
    }
}

void Sound::slide(double at, double length, double from, double to, double volume)
{
    const auto first = static_cast<int64_t>(at * rate);
    const auto count = static_cast<int64_t>(length * rate);
    double turn = 0;
    for (int64_t i = 0; i < count; ++i) {
        const double done = static_cast<double>(i) / static_cast<double>(count);
        // The phase adds up, so the wave stays unbroken while its frequency moves by equal ratios:
        // from 900 to 100 it passes 300 halfway.
        turn += fullTurn * from * std::pow(to / from, done) / rate;
        add(first + i, volume * std::sin(turn) * (1 - done) * std::min(1.0, 20 * done));
    }
}

void Sound::rush(double at, double length, double from, double to, double volume)
{
    const auto first = static_cast<int64_t>(at * rate);
    const auto count = static_cast<int64_t>(length * rate);
    // The fixed seed makes the same noise each time.
    uint32_t random = 1;
    double low = 0, band = 0;
    for (int64_t i = 0; i < count; ++i) {
        const double done = static_cast<double>(i) / static_cast<double>(count);
        random = random * 1664525 + 1013904223;
        const double noise = random / 2147483648.0 - 1;
        const double tuning = 2 * std::sin(fullTurn / 2 * from * std::pow(to / from, done) / rate);
        low += tuning * band;
        band += tuning * (noise - low - 0.7 * band);
        // The swell peaks after a quarter of the length, where the root is one half.
        add(first + i, volume * band * std::sin(fullTurn / 2 * std::sqrt(done)));
    }
}

void Sound::echo(double delay, double share)
{
    const auto distance = 2 * static_cast<size_t>(delay * rate) + 1; // the echo comes from the other side
    if (loops)
        for (size_t i = 0; i < distance; ++i) mix[i] += static_cast<float>(share) * mix[mix.size() - distance + i];
    // Running forward, it also picks up echoes written before, so they return at share, then at
    // share squared.
    for (size_t i = distance; i < mix.size(); ++i) mix[i] += static_cast<float>(share) * mix[i - distance];
}

void Sound::repeat()
{
    const size_t once = mix.size();
    mix.resize(2 * once);
    std::copy_n(mix.begin(), once, mix.begin() + static_cast<std::ptrdiff_t>(once));
    // add() wraps at this count, so it must grow along with the mix.
    frames *= 2;
}

std::vector<int16_t> Sound::samples(double loudness) const
{
    // Keeps a silent mix from being divided by zero.
    float loudest = 1e-9f;
    for (const float sample : mix) loudest = std::max(loudest, std::abs(sample));
    std::vector<int16_t> result(mix.size());
    for (size_t i = 0; i < mix.size(); ++i) {
        // A one-shot of 1 s begins to fade at 0.7 s and reaches zero with its last sample.
        const double toEnd = static_cast<double>(mix.size() - 1 - i) / (lastFade * static_cast<double>(mix.size()));
        const double fade = loops ? 1 : std::min(1.0, toEnd);
        result[i] = static_cast<int16_t>(mix[i] / loudest * loudness * fade * 32767);
    }
    return result;
}

}
