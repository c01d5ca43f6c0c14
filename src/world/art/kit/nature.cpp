/*
 * Grows plants, soil and stones by repeating simple solids around a centre or along a curve.
 * Angles are given to around in whole turns, and scatter varies size and tone by index and seed.
 * Leaves are made in two ways: frond joins cut pieces along a bent spine, while blade is a single
 * egg, which rosette repeats.
 */
#include "world/art/kit/nature.h"

#include <algorithm>
#include <array>

namespace quarrytide::toy {

void foliage(Model& m, Vector3 centre, float radius, unsigned rgb, int seed, int tufts)
{
    m.ball(centre, radius * 0.86f, {mixed(rgb, 0x14603c, 0.3f)}, 0.9f);
    for (int i = 0; i < tufts; ++i) {
        // The height falls from nearly 1 to about -0.42 with 26 tufts, so the crown is left open
        // underneath. Steps of 0.382 of a turn keep tufts from lining up, and the square root
        // holds them on a sphere.
        const float rise = 1 - 1.45f * (i + 0.5f) / tufts, chance = scatter(seed, i);
        const Vector3 at =
            around(i * 0.382f + seed * 0.1f, std::sqrt(1 - rise * rise), rise * 0.88f) * (radius * 0.72f);
        // Tufts above 0.2 turn yellower the higher they sit, as if lit from above.
        const unsigned tone = rise > 0.2f ? mixed(rgb, 0xf2f68a, 0.32f * rise * (0.6f + 0.4f * chance)) : rgb;
        m.ball(centre + at, radius * (0.3f + 0.1f * chance), {tone}, 0.88f);
    }
}

void tree(Model& m, unsigned rgb, int seed)
{
    m.rod({0, 0, 0}, {0, 10, 0}, 12, 7.5f, bark);
    m.rod({0, 8, 0}, {0, 52, 0}, 7.8f, 6, bark);
    foliage(m, {0, 70, 0}, 39, rgb, seed);
}

void pine(Model& m, unsigned rgb)
{
    m.rod({0, 0, 0}, {0, 26, 0}, 8, 6, bark);
    for (int tier = 0; tier < 4; ++tier) {
        // Tiers start at 19, 40, 61 and 82 and are 38 high, so each reaches 17 into the next and
        // the top is at 120.
        const float low = 19 + 21 * tier, radius = 33 - 6.8f * tier;
        const Stuff needles{mixed(rgb, 0xc4ec72, 0.1f * tier), Grain::Plain, 0, 4};
        m.rod({0, low, 0}, {0, low + 38, 0}, radius - 2, 1, needles);
        for (int i = 0, count = 11 - tier; i < count; ++i)
            m.rod(
                around((i + 0.5f * tier) / count, radius - 6, low - 1), {0, low + 34, 0}, 8 - tier * 0.8f, 1, needles);
    }
}

namespace {
// A flat piece of a leaf, whose ends differ in width.
void taperedPiece(Model& m, Vector3 from, Vector3 to, Vector2 widths, const Stuff& stuff)
{
    const Vector3 way = unit(to - from), side = sideOf(way);
    // Half the change in width for each unit of length. From 6 to 10 over a length of 10 it is
    // 0.2, so a side moves from 3 out to 5. The ends must not coincide.
    const float widening = (widths.y - widths.x) / 2 / (to - from).length();
    const auto trimmed = [&](float hand, const Model::Build& build) {
        m.clipped(from + side * (hand * widths.x / 2), side * hand - way * widening, build);
    };
    // A beam of the greater width is cut by a slanted plane on either side; the planes lean by the
    // widening above.
    trimmed(1, [&] { trimmed(-1, [&] { m.beam(from, to, std::max(widths.x, widths.y), 2, stuff); }); });
}
}

void frond(Model& m, Vector3 from, float turns, Vector2 lengthAndRise, unsigned rgb, unsigned tipRgb)
{
    constexpr int pieces = 10;
    const auto [length, rise] = lengthAndRise;
    const auto spine = [&](float along) {
        // With a rise of 0.2 the leaf peaks at 0.46 of its length and ends a tenth of its length
        // below its root. With 0.15 it peaks at 0.35 and ends 0.4 below.
        return from + around(turns, along, along * (6 * rise - 1.3f * along)) * length;
    };
    // The leaf is 1 wide at both ends and widest in the middle. The overlap takes the last piece
    // to 1.004, where the sine would turn negative, hence the limit.
    const auto width = [&](float along) { return 0.32f * length * std::sin(radians(180 * std::min(along, 1.0f))) + 1; };
    for (int i = 0; i < pieces; ++i) {
        const float begin = 1.0f * i / pieces, end = (i + 1.04f) / pieces; // A hair of overlap closes the joints.
        const unsigned tone = mixed(rgb, tipRgb, begin);
        taperedPiece(m, spine(begin), spine(end), {width(begin), width(end)}, {tone, Grain::Plain, 0, 0.01f});
        // The midrib is painted piece by piece, before the next piece becomes the last solid. Seen
        // from the top, its coordinates are x and z.
        m.paint(Shape::line(Vector2{spine(begin).x, spine(begin).z}, Vector2{spine(end).x, spine(end).z}, 1.2f),
            mixed(tone, 0xf2f68a, 0.35f), Model::From::Top);
    }
}

void palm(Model& m, int seed)
{
    // The trunk leans more the higher it gets and ends at {18, 84, -7.2}, where leaves and nuts
    // are fixed.
    const auto trunk = [](int i) { return Vector3{0.5f * i * i, 14.0f * i, -0.2f * i * i}; };
    // Each piece widens upwards and the next starts narrower, which gives the trunk its rings.
    for (int i = 0; i < 6; ++i) m.rod(trunk(i), trunk(i + 1), 5.2f - 0.25f * i, 6.6f - 0.3f * i, {0xb9824a});
    for (int i = 0; i < 8; ++i) {
        const unsigned green = i & 1 ? 0x6cc83c : 0x44a83c;
        frond(m, trunk(6), i / 8.0f + seed * 0.05f, {50, i & 1 ? 0.2f : 0.15f}, green, mixed(green, 0xc4ec52, 0.3f));
    }
    for (int i = 0; i < 3; ++i) m.ball(trunk(6) + around(i / 3.0f, 6, -5), 4.5f, darkTimber);
}

void sprout(Model& m, Vector3 at, float height, unsigned rgb)
{
    for (int i = 0; i < 5; ++i) {
        // The first stalk stands almost upright at full height and four lean around it. Adding
        // at.x turns tufts differently from place to place.
        const Vector3 out = around(i / 5.0f + at.x, height * (i ? 0.42f : 0.05f), height * (i ? 0.8f : 1));
        m.rod(at, at + out * 0.6f, height * 0.05f, height * 0.12f, {rgb});
        m.rod(at + out * 0.6f, at + out * 1.1f, height * 0.12f, 0.4f, {rgb});
    }
}

void blade(Model& m, Vector3 from, Vector3 tip, float width, unsigned rgb)
{
    const Vector3 way = tip - from;
    const float length = way.length();
    // Turning to the heading first and tipping afterwards keeps the leaf's width level. For a way
    // of {10, 10, 0} that is 90 degrees, then 45. The tip must differ from the root, or the
    // division fails.
    m.placed(from, 1, std::atan2(way.x, way.z) / radians(1), [&] {
        m.tilted({}, {1, 0, 0}, std::acos(way.y / length) / radians(1), [&] {
            m.egg({0, length / 2, 0}, {width / 2, length / 2, 0.8f + width * 0.09f}, {rgb});
            m.paint(Shape::line({0, 0}, {0, length * 0.8f}, width * 0.08f), mixed(rgb, 0xf2f68a, 0.45f));
        });
    });
}

void rosette(Model& m, Vector3 at, int leaves, Vector2 reachAndRise, float width, unsigned rgb)
{
    for (int i = 0; i < leaves; ++i) {
        // The reach shifts the starting angle, so rings of different reach in one plant do not
        // hide each other.
        const Vector3 out = around((i + 0.37f * reachAndRise.x) / leaves, reachAndRise.x, reachAndRise.y);
        blade(m, at, at + out * (0.9f + 0.2f * scatter(i, leaves)), width, mixed(rgb, 0xc4ec52, 0.25f * scatter(i)));
    }
}

void blossom(Model& m, Vector3 centre, float radius, unsigned rgb)
{
    m.aimed(centre, centre + Vector3{0.5f, 1, 0.7f}, [&] {
        for (int i = 0; i < 5; ++i) m.ball(around(i / 5.0f, radius * 0.58f), radius * 0.45f, {rgb}, 0.45f);
        m.ball({0, radius * 0.15f, 0}, radius * 0.33f, {Tint::yellow}, 0.7f);
    });
}

void mound(Model& m, float radius)
{
    // The ball is centred on the ground, so its lower half is buried and about 0.29 of the radius
    // shows.
    m.ball({0, 0, 0}, radius * 0.86f, soil, 0.34f);
    for (int i = 0; i < 11; ++i)
        m.ball(around(i / 11.0f, radius * (0.66f + 0.12f * scatter(i, 2))), radius * (0.2f + 0.12f * scatter(i)),
            soil.tinted(mixed(soil.rgb, 0xc8945c, scatter(i, 1) * 0.6f)), 0.62f);
}

void boulders(Model& m, const Stuff& stuff, int count, int seed)
{
    // Each row holds x, z, width and height, with the largest stone first. A count above five
    // would read past the end.
    constexpr std::array<std::array<float, 4>, 5> all{
        {{-6, -6, 62, 56}, {22, 6, 40, 32}, {-4, 26, 36, 25}, {20, -24, 36, 38}, {-28, 14, 30, 34}}};
    for (int i = 0; i < count; ++i)
        m.rock({all[i][0], 0, all[i][1]}, {all[i][2], all[i][3], all[i][2]}, seed + 5 * i, stuff);
}

void cluster(Model& m, unsigned rgb, int count, float height)
{
    const Stuff gem = jewel(rgb);
    // The tall crystal in the middle is built even for a count of zero.
    m.crystal({0, 0, 0}, {2, height, -2}, height * 0.22f, gem);
    for (int i = 1; i < count; ++i) {
        // Steps of just over half a turn put neighbours on opposite sides. The third would come to
        // 0.92, next to the first at 0.86; the extra 0.2 moves it to 0.12. The share stays
        // positive up to a count of 14.
        const float turns = 0.33f + i * 0.53f + (i > 2 ? 0.2f : 0), share = 0.72f - 0.055f * i;
        m.crystal(
            around(turns, height * 0.13f), around(turns, height * 0.5f, height * share), height * share * 0.21f, gem);
    }
}

}
