#pragma once

#include "engine/core/vector.h"

namespace quarrytide {

// The pattern on a surface. Planks lie level and staves stand upright; on a rod, staves run along its axis.
enum class Grain { Plain, Planks, Staves, Bricks, Blocks, Shingles, Bark, Straw, Weave, Stripes, Fur, Rock, Facets };

// What a solid of a model is made of.
struct Stuff {
    unsigned rgb = 0xffffff;
    Grain grain = Grain::Plain;
    float gloss = 0; // 1 is polished metal or lacquer.
    float bevel = 2.2f; // How far from an edge the surface looks rounded.
    float glow = 0; // At 1 it shows its own color, whatever the light does: lamps and flames.

    constexpr Stuff tinted(unsigned other) const { return {other, grain, gloss, bevel, glow}; }
    constexpr Stuff rounded(float other) const { return {rgb, grain, gloss, other, glow}; }
    constexpr Stuff grained(Grain other) const { return {rgb, other, gloss, bevel, glow}; }

    // The color at a point of a face, where x runs sideways and y upwards.
    Color colorAt(Vector2 onFace, Vector3 faceNormal) const;
};

}
