/*
 * Works out the colour of the ground at a single point, from the distances that the chart gives to
 * cells, rim, shore and pond. A point is taken as high ground first; if it is not, the line of
 * sight is followed to see whether it ends on a cliff or on the beach and sea below. Each kind of
 * ground then layers noise and small scattered details over its base colour. The methods are const
 * and draw on fixed noise, so neighbouring tiles meet without a seam.
 */
#include "world/art/island/ground_colors.h"

#include "world/art/island/ground_math.h"
#include "world/art/island/island_chart.h"

namespace quarrytide {

namespace {
constexpr Color coolShade{0.7f, 0.71f, 0.88f}; // factors: shade is violet, never grey

// Darker ground gets a fuller colour, not a greyer one.
Color toned(const Color& color, float by)
{
    // Dark channels lose a larger share than bright ones: with by at -0.1, a channel of 1 falls by
    // 6 percent and one of 0.5 by 17. The gap between the channels widens, and with it the
    // saturation.
    const auto part = [by](float own) { return own * (1 + by * (0.6f + 2.2f * (1 - own))); };
    return {part(color.r), part(color.g), part(color.b)};
}
}

GroundColors::GroundColors(const IslandChart& chart, float pixelSize)
    : chart(chart)
    , edge(1.5f * pixelSize)
{
}

float GroundColors::inside(float distance) const
{
    // Negative distances lie inside, as everywhere here. With a pixel of 0.02 the edge is 0.03,
    // and the result goes from 1 at -0.03 to 0 at 0.03.
    return ramp(edge, -edge, distance);
}

Color GroundColors::at(Vector2 world) const
{
    const Vector2 flat = flatOfWorld(world);
    // One point of the picture can show high ground at one place or the sea at another. Sea level
    // lies lower, so what appears here at that level is further back by the height of the cliff.
    return between(flat, flat + Vector2{0, chart.sea().cliffHeight});
}

Color GroundColors::between(Vector2 high, Vector2 low) const
{
    const float rim = chart.rimAt(high);
    if (rim < -edge) return highGround(high);

    // Where the line of sight meets high ground before it reaches the sea, it ends on that ground's cliff.
    constexpr float touching = 0.004f;
    const Vector2 way = low - high;
    const float length = quickLength(way);
    float end = 0, nearest = rim;
    for (float gone = 0, left = rim; left > touching && gone < length;) {
        // Steps by 0.7 of the distance left, so as not to leap over a narrow headland, but by 0.02
        // at least, so that a line grazing the rim still gets to its end.
        gone = std::min(length, gone + std::max(left * 0.7f, 0.02f));
        left = chart.rimAt(high + way * (gone / length));
        // The nearest approach is kept even if nothing is touched; it lets the side edges of a
        // cliff blend softly into the sea.
        if (left < nearest) nearest = left, end = gone;
    }
    const float wall = ramp(2 * edge + touching, touching, nearest);
    // The sea is skipped where the wall covers it fully, since its colour would not show.
    Color color = wall < 1 ? lowGround(low) : Color();
    if (wall > 0) {
        // The part of the way gone is also the part of the cliff seen from above: a share of 0.25
        // on a cliff of 2.3 is a drop of 0.575.
        const float share = end / length;
        color = color.mixedWith(cliff(high + way * share, chart.sea().cliffHeight * share), wall);
    }
    return rim < edge ? color.mixedWith(highGround(high), inside(rim)) : color;
}

// ---- High ground --------------------------------------------------------------------------------------------------

Color GroundColors::highGround(Vector2 flat) const
{
    const IslandChart::Island& island = chart.islandAt(flat);
    const Color lawn = Color::hex(island.climate->ground.cells);
    const float toCells = island.distanceToCells(boardOfFlat(flat));
    if (toCells <= 0) return cell(flat, *island.climate);

    // The meadow grows over a narrow border around the cells.
    const float border = 0.13f + 0.16f * hills(flat * 1.3f) + 0.09f * hills(flat * 6.0f);
    const Color grass = meadow(flat, toCells);
    const Color shaded = toned(lawn, -0.05f - 0.07f * ramp(border - 0.14f, border, toCells));
    return grass.mixedWith(shaded, inside(toCells - border));
}

// Mown squares with a soft groove between them. Every other one is a little lighter.
Color GroundColors::cell(Vector2 flat, const Climate& climate) const
{
    const Vector2 board = boardOfFlat(flat);
    // Cells are 2 board units wide, with their middles on even numbers. A board x of 3.5 gives 2,
    // thus the middle 4 and -0.5 within the cell.
    const int x = below(board.x / 2 + 0.5f), y = below(board.y / 2 + 0.5f);
    const Vector2 inCell = board - Vector2(2 * x, 2 * y);
    // A square of half width 0.74 grown by 0.228 has round corners and ends at 0.968, which leaves
    // a groove of 0.064 between neighbours.
    const float toGroove = distanceToRect({-0.74f, -0.74f, 1.48f, 1.48f}, inCell) - 0.228f;

    const float patches = 0.06f * (hills(flat * 0.21f) - 0.5f) + 0.018f * ramp(0.58f, 0.66f, hills(board * 2.9f));
    const float bevel = ramp(-0.11f, 0, toGroove) * (inCell.x + inCell.y > 0 ? 0.035f : -0.02f);
    // The lowest bit of the sum is right for negative numbers too, so the pattern runs on across
    // zero.
    const float square = ((x + y) & 1 ? 0.018f : -0.022f) + bevel + patches;
    const float tone = std::lerp(-0.05f, square, ramp(edge + 0.012f, -edge - 0.012f, toGroove));
    const Color grass = withTufts(toned(Color::hex(climate.ground.cells), tone), flat, 0.4f);
    return climate.hasDaisies ? withDaisies(grass, flat, Color::hex(climate.ground.blossoms)) : grass;
}

Color GroundColors::meadow(Vector2 flat, float toCells) const
{
    const Climate::Ground& ground = chart.islandAt(flat).climate->ground;
    const auto [rim, shore, toPond] = chart.coastAt(flat);
    const float clumps = 0.6f * hills(flat * 0.55f) + 0.3f * hills(flat * 1.7f) + 0.1f * hills(flat * 6.0f);
    // Light where the clumps exceed 0.56, dark where they stay below 0.38, and lighter again
    // towards the rim of the cliff.
    const float tone = 0.03f * inside(0.56f - clumps) - 0.04f * inside(clumps - 0.38f)
        + 0.05f * (hills(flat * 0.18f) - 0.5f) + 0.1f * ramp(-0.32f, -0.06f, rim);
    Color color = withTufts(toned(Color::hex(ground.meadow), tone), flat, 0.6f);

    // Blossoms grow in patches: where the noise is 0.8 the limit is 0.3, and below about 0.47
    // there are none. They fade out towards the cells.
    if (const Sprinkle blossom(flat, {0.42f, 0.5f}, 11); blossom.chance < 0.9f * hills(flat * 0.45f) - 0.42f) {
        const float distance = quickLength({blossom.offset.x, blossom.offset.y * 0.7f}) - 0.045f;
        color = color.mixedWith(Color::hex(ground.blossoms), inside(distance) * ramp(0.3f, 0.5f, toCells));
    }
    return toPond < 0.4f ? pond(flat, toPond, color) : color;
}

Color GroundColors::pond(Vector2 flat, float distance, Color bank) const
{
    const Climate::Ground& ground = chart.islandAt(flat).climate->ground;
    // Reading the pond 0.32 further back moves the water towards the viewer, so a strip of earth
    // shows at the far bank while the near bank hides the water's edge.
    const float level = chart.coastAt(flat + Vector2{0, 0.32f}).pond; // the water lies below the far bank
    Color color = Color::hex(0x74e4dc).mixedWith(Color::hex(0x28a8dc), ramp(-0.1f, -1.3f, level));
    color = color.mixedWith({}, 0.55f * inside(std::abs(level + 0.07f) - 0.035f));
    // The depth is tested at the middle of the pad, not at this point. A pad is thus there as a
    // whole or not at all, never cut by the shore.
    if (const Sprinkle pad(flat, {0.9f, 0.9f}, 21);
        pad.chance < 0.7f && chart.coastAt(flat - pad.offset).pond < -0.6f) {
        // Negative in a wedge to the right of the middle, which the next line cuts out of the
        // leaf.
        const float notch = std::abs(pad.offset.y) - 0.35f * pad.offset.x;
        color = color.mixedWith(Color::hex(0x48b04c), inside(std::max(quickLength(pad.offset) - 0.21f, -notch)));
        if (pad.chance < 0.2f) color = color.mixedWith(Color::hex(0xffb4d4), inside(quickLength(pad.offset) - 0.09f));
    }
    const Color earth = Color::hex(ground.rockShade).mixedWith(Color::hex(ground.rock), 0.35f);
    const Color sand = bank.mixedWith(Color::hex(ground.sand), 0.8f * inside(distance - 0.16f));
    return sand.mixedWith(earth.mixedWith(color, inside(level)), inside(distance));
}

// Daisies grow in drifts. They lie flat and have no contour, so that nobody takes them for items.
Color GroundColors::withDaisies(Color color, Vector2 flat, Color petals) const
{
    constexpr float radius = 0.105f;
    const Sprinkle daisy(flat, {0.56f, 0.66f}, 41);
    const Vector2 offset{daisy.offset.x, daisy.offset.y * 0.8f};
    const float distance = quickLength(offset);
    if (distance > radius + 0.03f || daisy.chance > 1.1f * hills((flat - daisy.offset) * 0.6f) - 0.56f) return color;

    const float size = radius * (1 - 0.8f * daisy.chance);
    // Over a full turn 2.5 times the angle makes five half waves, hence five petals, and they meet
    // without a break where atan2 jumps. The chance also turns the flower.
    const float lobes = std::abs(std::cos(2.5f * std::atan2(offset.y, offset.x) + 40 * daisy.chance));
    color = color.mixedWith(toned(color, -0.09f), inside(quickLength(offset + Vector2{-0.015f, 0.03f}) - 0.9f * size));
    color = color.mixedWith(petals, 0.92f * inside(2 * (distance - size * (0.55f + 0.45f * lobes))));
    return color.mixedWith(Color::hex(0xffc62a), inside(2 * (distance - 0.3f * size)));
}

// A tuft has three blades.
Color GroundColors::withTufts(Color color, Vector2 flat, float density) const
{
    constexpr float height = 0.15f;
    const Sprinkle tuft(flat, {0.8f, 1.2f}, 5);
    const float aside = std::abs(tuft.offset.x), up = tuft.offset.y / flatStretch;
    if (tuft.chance > density || up < 0 || up > height) return color;
    const float middle = aside - 0.022f * (1 - up / height);
    // The absolute x lets one formula draw both outer blades. They lean outwards, from 0.04 at the
    // foot to 0.09 at a height of 0.1, and end at 0.11.
    const float outer = std::abs(aside - 0.04f - up * 0.5f) - 0.02f * (1 - up / 0.11f);
    return color.mixedWith(toned(color, -0.12f), inside(2 * std::min(middle, outer)));
}

// ---- Cliffs -------------------------------------------------------------------------------------------------------

// Layers of rock under a fringe of turf. The top is the point of the rim above, and the drop the way down from there.
Color GroundColors::cliff(Vector2 top, float drop) const
{
    const Climate::Ground& ground = chart.islandAt(top).climate->ground;
    const float cliffHeight = chart.sea().cliffHeight;
    // The rim distance grows away from the land. If it is larger on the left, the wall faces left,
    // towards the light.
    const float facingLeft = (chart.rimAt(top - Vector2{0.12f, 0}) - chart.rimAt(top + Vector2{0.12f, 0})) / 0.24f;
    const float light = ramp(-1.1f, 0.9f, facingLeft);

    // A layer is 1 / 1.5 = 0.67 high, and the noise bends it. The whole part numbers the layer,
    // and the fraction runs from 0 at its top to 1 at its bottom.
    const float layers = drop * 1.5f + 1.5f * hills(top * 0.7f), inLayer = layers - below(layers);
    const float face = 0.07f * scatter(below(layers)) - 0.07f * inLayer + 0.05f * ramp(0.2f, 0.06f, inLayer);
    // Both ends of a layer fall to -0.13, which draws the dark seam between two of them.
    const float tone = std::lerp(-0.13f, face, ramp(0, 0.03f + 2 * edge, inLayer) * ramp(0.98f, 0.84f, inLayer));
    Color rock = toned(Color::hex(ground.rockShade).mixedWith(Color::hex(ground.rock), light), tone);
    rock = rock.mixedWith(rock * coolShade, 0.8f * ramp(cliffHeight * 0.7f, cliffHeight, drop));

    const float fringe =
        (0.26f + 0.2f * std::abs(std::sin(top.x * 6)) + 0.3f * hills(top * 1.3f)) * std::min(1.0f, cliffHeight / 1.8f);
    rock = rock.mixedWith(rock * coolShade, 0.8f * ramp(fringe + 0.35f, fringe, drop));
    const Color turf = toned(Color::hex(ground.meadow), -0.2f + 0.14f * light);
    return rock.mixedWith(turf, inside(drop - fringe));
}

// ---- Beaches and the sea ------------------------------------------------------------------------------------------

// The point counts at the level of the sea.
Color GroundColors::lowGround(Vector2 flat) const
{
    const auto [rim, shore, toPond] = chart.coastAt(flat);
    Color color = water(flat, shore);
    if (shore < 3) color = withBeach(color, flat, shore);
    if (rim > 3) return color;
    // Looks up and to the left, towards the light. High ground there throws its shadow on this
    // point. The look reaches less than 0.6 far, so beyond a rim distance of 3 it can be spared.
    const float inCliffShadow = ramp(0.6f, -0.3f, chart.rimAt(flat + Vector2{-0.55f, 0.2f}));
    return color.mixedWith(color * coolShade, 0.8f * inCliffShadow);
}

Color GroundColors::water(Vector2 flat, float shore) const
{
    const Sea& sea = chart.sea();
    const float depth = shore * (0.7f + 0.6f * hills(flat * 0.17f)) / sea.shelfWidth;
    Color color = Color::hex(sea.shallows)
                      .mixedWith(Color::hex(sea.lagoon), ramp(0, 1.4f, depth))
                      .mixedWith(Color::hex(sea.shelf), ramp(0.8f, 3.6f, depth))
                      .mixedWith(Color::hex(sea.deep), ramp(2.4f, 8.5f, depth));
    if (depth > 2) { // long swells
        const float swell = hills({flat.x * 0.22f, flat.y * 0.75f}) + 0.3f * hills(flat * 1.3f);
        color = color.mixedWith(Color::hex(sea.lagoon), 0.08f * ramp(0.8f, 0.86f, swell) * ramp(2, 5, depth));
    }
    // Reefs end at a depth of 4.2 and the net of sunlight at 4.5, so leaving here loses nothing
    // and spares the open sea their noise.
    if (depth > 4.5f) return color;

    if (sea.hasReefs) color = withReefs(color, flat, depth);
    // Two noises are equal along thin winding lines, and the small difference near them draws the
    // net.
    const float net = std::abs(hills(flat * 1.1f) - hills(boardOfFlat(flat) * 0.9f + Vector2{7, 7})); // of sunlight
    return color.mixedWith(Color::hex(0xd8fff4), 0.2f * ramp(0.07f, 0.01f, net) * ramp(4.5f, 1, depth));
}

Color GroundColors::withReefs(Color color, Vector2 flat, float depth) const
{
    const float reef =
        ramp(0.56f, 0.7f, hills(flat * 0.33f + Vector2{20, 4})) * ramp(0.9f, 1.5f, depth) * ramp(4.2f, 2.6f, depth);
    if (reef <= 0) return color;
    const float head = 0.75f * pebbles(flat * 1.5f) + 0.25f * hills(flat * 7.0f);
    const Color coral = Color::hex(0x0c84b0).mixedWith(Color::hex(0xd09cf0), ramp(0.62f, 0.72f, hills(flat * 1.1f)));
    color = color.mixedWith(Color::hex(0x0ca8b8), 0.4f * reef);
    // The limit shrinks with the reef: corals fill noise below 0.52 at its heart, but only below
    // 0.26 where it is half as strong, so they thin out towards its edge.
    return color.mixedWith(coral, 0.5f * ramp(0.52f * reef, 0.52f * reef - 0.12f, head));
}

// Dry sand, wet sand, and three lines of foam.
Color GroundColors::withBeach(Color color, Vector2 flat, float shore) const
{
    const float ripple = hills(flat * 1.1f), broken = hills(flat * 0.55f + Vector2{3, 8});
    const float wavy = shore + 0.22f * (ripple - 0.5f);
    const auto line = [&](float at, float width) { return inside(std::abs(wavy - at) - width); };
    // The outer lines break up, since their width turns negative: the second where the noise is
    // below 0.35, the third where it is above 0.5. The maximum keeps lines that meet from adding
    // up.
    const float foam = std::max({0.95f * line(0, 0.2f + 0.16f * broken), 0.6f * line(0.8f, 0.22f * (broken - 0.35f)),
        0.3f * line(1.65f, 0.2f * (0.5f - broken))});

    const float dunes = std::sin(wavy * 9 + 5 * broken) * ramp(-0.9f, -1.4f, wavy);
    Color sand = toned(Color::hex(chart.islandAt(flat).climate->ground.sand), -0.012f + 0.01f * dunes);
    if (const Sprinkle grain(flat, {0.3f, 0.36f}, 31); grain.chance < 0.2f)
        sand = sand.mixedWith(sand * Color{0.9f, 0.84f, 0.76f}, inside(quickLength(grain.offset) - 0.03f));
    sand = sand.mixedWith(sand * Color{0.95f, 0.89f, 0.82f}, ramp(-0.75f, -0.5f, wavy));
    // Sand goes over the foam, so the first line shows on its seaward side and hardly reaches up
    // the beach.
    return color.mixedWith({}, foam).mixedWith(sand, inside(wavy + 0.05f));
}

}
