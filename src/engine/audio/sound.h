#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace quarrytide {

// A sound in the making. Everything that sounds in the game is put together from the three kinds of voices below.
// Times are in seconds, frequencies in Hz; side is -1 at the left and 1 at the right.
class Sound {
public:
    static constexpr int rate = 44100;

    explicit Sound(double length, bool loops = false); // what goes past the end of a loop sounds on at its beginning

    // A tone that rises, rings and fades away: struck wood and bells, and, rising slowly, a choir.
    void ring(double at, double frequency, double volume, double fading, double rising = 0.002, double side = 0);
    // A tone that slides: drops, bubbles, thuds.
    void slide(double at, double length, double from, double to, double volume);
    // Noise around a frequency that moves: wind, leaves, cracks.
    void rush(double at, double length, double from, double to, double volume);
    void echo(double delay, double share);
    void repeat(); // What a loop holds so far sounds twice in a row, and the loop is twice as long.

    std::vector<int16_t> samples(double loudness) const; // left and right in turn, the loudest as loud as told

private:
    void add(int64_t frame, double sample, double side = 0);
    std::vector<float> mix;
    int64_t frames;
    const bool loops;
};

// The game's sounds by name; empty for a name that there isn't. Any thread.
std::vector<int16_t> renderSound(const std::string& name);
bool soundExists(const std::string& name);
std::vector<std::string> soundNames();

}
