/*
 * Puts buildings together from boxes, beams and rods that overlap a little. Small parts are placed
 * on a wall facing z, and house turns that wall to reach its sides. Where parts share a place,
 * each is made slightly deeper or wider than the one it must cover, so that no two faces coincide.
 */
#include "world/art/kit/building_parts.h"

#include <tuple>

namespace quarrytide::toy {

void window(Model& m, Vector3 at)
{
    m.box(at, {15, 17, 3}, plaster.tinted(0xffffff));
    // The pane reaches 2.1 out of the wall, the frame 1.5 and the bar 2.5, so each shows in front
    // of the one before.
    m.box(at + Vector3{0, 2, 0.6f}, {11, 13, 3}, glass);
    m.box(at + Vector3{0, 2, 1}, {1.4f, 13, 3}, plaster);
    m.box(at - Vector3{0, 2, 0}, {18, 2.5f, 7}, darkTimber);
}

void door(Model& m, Vector3 at)
{
    // The first pass is the frame, the second the leaf, which is narrower but stands out further,
    // 2.4 against 1.5. In both, a rod across the top of the box rounds the arch.
    for (const auto& [width, depth, stuff] :
        {std::tuple{21.0f, 1.5f, plaster}, std::tuple{16.0f, 2.4f, staves.tinted(0x8a4c28)}}) {
        m.box(at, {width, 17, 2 * depth}, stuff);
        m.rod(at + Vector3{0, 17, -1}, at + Vector3{0, 17, depth}, width / 2, stuff);
    }
    m.ball(at + Vector3{4.5f, 11, 3}, 1.5f, gold);
}

void awning(Model& m, Vector3 at, float width, unsigned rgb)
{
    m.beam(at, at + Vector3{0, -8, 15}, width, 2, {rgb, Grain::Stripes});
    m.box(at + Vector3{0, -13, 15}, {width, 5.5f, 1.6f}, {rgb, Grain::Stripes, 0, 1});
}

void roof(Model& m, Vector3 eaves, Vector3 size, unsigned rgb)
{
    // The slopes are lengthened along their own line, so they overhang the walls by 6 at any
    // width: for 60 the factor is 1.2, and 30 becomes 36. The width must not be zero.
    const Vector3 ridge = eaves + Vector3{0, size.y + 2, 0};
    for (const float way : {-1.0f, 1.0f})
        m.beam(ridge, ridge + Vector3{way * size.x / 2, -size.y, 0} * (1 + 12 / size.x), size.z + 11, 5,
            {rgb, Grain::Shingles});
    m.rod(ridge + Vector3{0, 1, -size.z / 2 - 6}, ridge + Vector3{0, 1, size.z / 2 + 6}, 3.4f,
        {mixed(rgb, 0xffffff, 0.2f)});
}

void chimney(Model& m, Vector3 foot, float height)
{
    m.box(foot, {11, height, 11}, masonry);
    m.box(foot + Vector3{0, height, 0}, {14, 4, 14}, plaster);
    // The soot ends at height + 4.2, just above the plaster rim at height + 4, or it would be
    // hidden.
    m.box(foot + Vector3{0, height + 1, 0}, {8, 3.2f, 8}, soot);
}

namespace {
void upperFloor(Model& m, Vector3 size)
{
    // It is 1 wider than the wall below, which it covers. The height must exceed 39; house calls
    // this above 52.
    m.box({0, 38, 0}, {size.x + 1, size.y - 39, size.z + 1}, plaster);
    m.box({0, 36, 0}, {size.x + 4, 3.5f, size.z + 4}, darkTimber);
    for (const Vector2 corner : {Vector2{-0.5f, -0.5f}, {0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}})
        m.box({corner.x * size.x, 38, corner.y * size.z}, {4, size.y - 38, 4}, darkTimber);
}
}

void house(Model& m, Vector3 size, const Stuff& wall, unsigned roofRgb, bool hasDoor)
{
    const bool hasUpperFloor = size.y > 52;
    const Vector3 top{size.x, size.x * 0.46f, size.z};
    m.box({0, 0, 0}, {size.x + 4, 5, size.z + 4}, masonry);
    m.box({0, 0, 0}, size, wall);
    m.gable({0, size.y, 0}, top, plaster);
    m.box({0, size.y - 2, 0}, {size.x + 3, 3.5f, size.z + 3}, darkTimber);
    if (hasUpperFloor) upperFloor(m, size);
    roof(m, {0, size.y, 0}, top, roofRgb);

    const auto front = [&](float length, float out, bool withDoor) {
        // A wall gets one bay for each full 23 of its length, and at least one. A length of 70
        // gives three, at -23.3, 0 and 23.3, with the door in the middle one. An even count puts
        // the door just right of the middle.
        const int bays = std::max(1, static_cast<int>(length / 23));
        for (int i = 0; i < bays; ++i) {
            const float x = length * ((i + 0.5f) / bays - 0.5f);
            if (withDoor && i == bays / 2)
                door(m, {x, 2, out});
            else
                window(m, {x, 13, out});
            if (hasUpperFloor) window(m, {x, 43, out + 0.5f});
        }
    };
    front(size.x, size.z / 2, hasDoor);
    // The side walls swap width and depth. The back gets no windows.
    for (const float turn : {90.0f, 270.0f}) m.placed({}, 1, turn, [&] { front(size.z, size.x / 2, false); });
}

void signboard(Model& m, Vector3 centre, float radius, const char* emoji)
{
    const Vector3 front = unit({0.8f, 1, 1.1f});
    centre = centre + Vector3{13, 13, 13}; // It moves towards the eye, clear of the eaves.
    m.rod(centre - front * 3, centre, radius, darkTimber);
    // The pale disc is 2.4 smaller than the dark one, which stays visible as a rim.
    m.rod(centre, centre + front * 0.6f, radius - 2.4f, {0xf4fbff});
    m.glyph(centre + Vector3{12, 12 - 0.88f * radius, 12}, radius * 1.45f, emoji, false);
}

void diggings(Model& m, Vector3 size)
{
    m.softBox({0, -3, 0}, {size.x, 9, size.z}, 5, soil);
    const int clods = static_cast<int>((size.x + size.z) / 9);
    for (int i = 0; i < clods; ++i) {
        const float along = 2 * (i + 0.5f) / clods - 1, way = i & 1 ? 1 : -1; // They lie around the edge.
        // Clods go round in fours: two on opposite z edges, then two on opposite x edges. The
        // factor 0.94 below draws them in from the rim.
        const Vector3 at = i % 4 < 2 ? Vector3{along * size.x / 2, 3, way * size.z / 2}
                                     : Vector3{way * size.x / 2, 3, along * size.z / 2};
        m.ball(at * 0.94f, 6 + 4 * scatter(i), soil.tinted(mixed(soil.rgb, 0xc8945c, scatter(i, 1) * 0.6f)), 0.7f);
    }
}

void scaffold(Model& m, Vector3 size)
{
    // The platforms form an L along the edges at -z and -x, joined at the shared corner.
    const Vector3 corner{-size.x / 2, 0, -size.z / 2}, right{size.x / 2, 0, -size.z / 2},
        left{-size.x / 2, 0, size.z / 2};
    const auto at = [](Vector3 foot, float height) { return foot + Vector3{0, height, 0}; };
    for (const Vector3 foot : {corner, right, left}) m.rod(foot, at(foot, size.y), 3.2f, timber);
    for (const Vector3 end : {right, left}) {
        const Vector3 middle = (corner + end) / 2;
        m.rod(middle, at(middle, size.y), 3.2f, timber);
        // The brace climbs from the lower platform at mid-side to the upper one at the end: from
        // 48 to 92 for a height of 100.
        m.rod(at(middle, size.y * 0.48f), at(end, size.y * 0.92f), 1.8f, darkTimber);
        for (const float share : {0.48f, 0.92f})
            m.beam(at(corner, size.y * share), at(end, size.y * share), 11, 3, planks);
    }
}

void flag(Model& m, Vector3 foot, float height, unsigned rgb)
{
    const Vector3 top = foot + Vector3{0, height, 0};
    m.drum(foot, 1.4f, height, silver);
    m.ball(top, 2.8f, gold);
    // The cloth begins at x = 1, inside the pole's radius of 1.4, so no gap shows.
    m.placed(
        top, 1, 35, [&] { m.slab({}, Shape::polygon({{1, -3}, {26, -5}, {19, -11}, {26, -18}, {1, -18}}), 2, {rgb}); });
}

}
