#pragma once

#include "engine/core/vector.h"

namespace quarrytide {

class IslandChart;
struct Climate;

// The colour of the bare ground at any point: cells, meadows, ponds, cliffs, beaches and the sea.
class GroundColors {
public:
    // The size of a pixel in world units decides how wide a smooth edge is.
    GroundColors(const IslandChart& chart, float pixelSize);

    Color at(Vector2 world) const; // as the board shows it
    // The end of a line of sight. It passes the height of the cells at the first flat point, and that of the sea at the
    // second.
    Color between(Vector2 high, Vector2 low) const;

private:
    Color highGround(Vector2 flat) const;
    Color cell(Vector2 flat, const Climate& climate) const;
    Color meadow(Vector2 flat, float toCells) const;
    Color pond(Vector2 flat, float distance, Color bank) const;
    Color withDaisies(Color color, Vector2 flat, Color petals) const;
    Color withTufts(Color color, Vector2 flat, float density) const;
    Color cliff(Vector2 top, float drop) const;
    Color lowGround(Vector2 flat) const;
    Color water(Vector2 flat, float shore) const;
    Color withReefs(Color color, Vector2 flat, float depth) const;
    Color withBeach(Color color, Vector2 flat, float shore) const;
    float inside(float distance) const; // 1 inside an outline, 0 outside, and smooth across it

    const IslandChart& chart;
    float edge;
};

}
