#pragma once

#include "engine/draw/painter.h"

namespace quarrytide {

// The wave that runs through the game's name: first the tail of its Q, in the end a crest that breaks.
class TitleWave {
public:
    TitleWave();
    TitleWave(const TitleWave&) = delete;
    void paintShadow(Painter& painter) const;
    void paint(Painter& painter) const;

private:
    struct Bead { // The wave is a string of these.
        Vector2 at;
        float radius;
        friend Bead operator+(Bead a, Bead b) { return {a.at + b.at, a.radius + b.radius}; }
        friend Bead operator*(Bead a, float factor) { return {a.at * factor, a.radius * factor}; }
    };
    struct Place {
        float distance = 1e9f; // from the wave's edge, below zero inside
        float along = 0; // in beads from the beginning
        float side = 0; // -1 at the lower edge, 1 at the upper one
    };
    static std::vector<Bead> course();
    Place placeOf(Vector2 point) const;
    Color colorAt(const Place& place) const;
    Shape foam() const;

    std::vector<Bead> beads;
    Shape water, froth;
};

}
