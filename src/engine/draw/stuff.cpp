/*
 * Finds the color of a surface point by multiplying the base color with a tone that depends on the
 * grain. The helpers split the position into rows, columns and joints and return such tones, and
 * colorAt() chooses among them. Stripes swap the color instead, and Plain leaves it alone.
 */
#include "engine/draw/stuff.h"

#include "engine/draw/model_math.h"

namespace quarrytide {

namespace {
// 1 on the joints that repeat with this step, 0 between them.
float joint(float at, float step)
{
    // This is the distance to the nearest multiple of step. At 17 with a step of 9, 17 / 9 + 0.5
    // is 2.39, so the joint at 18 is 1 away.
    return ramp(1.0f, 0.25f, std::abs(at - step * below(at / step + 0.5f)));
}

float boards(float across, float width)
{
    return (0.94f + 0.12f * scatter(below(across / width))) * (1 - 0.3f * joint(across, width));
}

float courses(Vector2 at, Vector2 stone, float jointTone)
{
    const int row = below(at.y / stone.y);
    // Odd rows are shifted by half a stone, so that upright joints do not meet from row to row.
    const float along = at.x + (row & 1) * stone.x / 2, tone = 0.9f + 0.2f * scatter(below(along / stone.x), row);
    return std::lerp(tone, jointTone, std::max(joint(along, stone.x), joint(at.y, stone.y)));
}

float shingles(Vector2 at)
{
    const int row = below(at.y / 10);
    const float along = at.x / 11 + (row & 1) * 0.5f, across = 2 * (along - below(along)) - 1;
    // The lower rim is curved: lip is 0 in the middle of a tile and 0.38 of its height at the
    // sides. Below it the dark 0.72 shows.
    const float lip = 0.38f * across * across * std::abs(across), up = at.y / 10 - row;
    const float tile = (1.1f - 0.24f * up) * (0.95f + 0.1f * scatter(below(along), row));
    return std::lerp(0.72f, tile, ramp(lip, lip + 0.14f, up));
}

float strands(Vector2 at, Vector2 strand)
{
    const int column = below(at.x / strand.x);
    return scatter(column, below(at.y / strand.y + scatter(column)));
}

float chanceOfFace(Vector3 normal)
{
    // Rounding the normal to ninths gives all points of a flat face the same number.
    return scatter(below(normal.x * 9), below(normal.y * 9), below(normal.z * 9));
}
}

Color Stuff::colorAt(Vector2 at, Vector3 faceNormal) const
{
    const Color color = Color::hex(rgb);
    switch (grain) {
    case Grain::Plain:
        break;
    case Grain::Planks:
        return color * boards(at.y, 9);
    case Grain::Staves:
        return color * boards(at.x, 10);
    case Grain::Bricks:
        return color * courses(at, {15, 7.5f}, 1.4f);
    case Grain::Blocks:
        return color * courses(at, {20, 11}, 0.72f);
    case Grain::Shingles:
        return color * shingles(at);
    case Grain::Bark:
        return color * (1 - 0.22f * joint(at.x + 1.2f * std::sin(at.y * 0.2f + at.x), 7));
    case Grain::Straw:
        return color * (0.88f + 0.22f * strands(at, {2.2f, 13}));
    case Grain::Fur:
        return color * (0.96f + 0.08f * strands(at, {1.4f, 5}));
    case Grain::Weave:
        return color * (0.95f + 0.17f * std::sin(at.x * 0.55f + (below(at.y / 5) & 1) * 3.14f) - 0.2f * joint(at.y, 5));
    case Grain::Stripes:
        return below(at.x / 9) & 1 ? Color::hex(0xfff6e6) : color;
    case Grain::Rock:
        return color * (0.93f + 0.14f * chanceOfFace(faceNormal));
    case Grain::Facets: {
        const float chance = chanceOfFace(faceNormal);
        return color.mixedWith({}, 0.3f * chance + 0.35f * ramp(0.2f, 0.9f, faceNormal.y)) * (0.93f + 0.14f * chance);
    }
    }
    return color;
}

}
