/*
 * Builds eight police badges as upright slabs with blue enamel, stars and trimmings stacked toward
 * the player in z. The entry point first makes a stand that grows with the level, then sets the
 * chosen badge on it, facing the player. Most badges start from a shared helper that enamels an
 * outline, either a disc or the shield computed near the end. Where parts overlap, their z values
 * decide which one shows, so they have to be changed together.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <array>

// The police officer's badges. Each stands upright in x and y on a small stand.
namespace quarrytide::toy {

namespace {
constexpr unsigned policeBlue = 0x3060c8;

void enamelled(Model& m, const Shape& outline, const Stuff& metal, float z = 0)
{
    m.slab({0, 0, z}, outline, 7, metal.rounded(3));
    // Shrinking the outline by 4.4 leaves a rim of bare metal around the enamel.
    m.paint(outline.grown(-4.4f), policeBlue);
}

void seal(Model& m, Vector3 centre, float radius, const Stuff& metal)
{
    // The disc uses only x and y, so the depth is passed on separately. The star then goes 3.5
    // further out, half of the slab's depth of 7, onto its front face.
    enamelled(m, Shape::disc(centre, radius), metal, centre.z);
    star(m, centre + Vector3{0, 0, 3.5f}, radius * 0.6f, metal);
}

void smallBadge(Model& m)
{
    seal(m, {0, 20, 0}, 20, copper);
}

void regularBadge(Model& m)
{
    enamelled(m, shieldOutline({0, 26}, 22), copper);
    star(m, {0, 27, 4}, 12, copper);
}

void mediumBadge(Model& m)
{
    enamelled(m, shieldOutline({0, 30}, 25), silver);
    star(m, {0, 36, 4}, 12, silver);
    m.slab({0, 0, 5}, stroke({-27, 23}, {0, 13}, {27, 23}, 9), 4, silver);
    m.paint(stroke({-17, 20}, {0, 16}, {17, 20}, 2.4f), policeBlue);
}

void bigBadge(Model& m)
{
    m.slab({}, Shape::star({0, 36}, 35, 21, 6, 1), 7, silver.rounded(3));
    // Six turns of 60 degrees around the star's centre put a ball near the tip of each point, at
    // 33 of its 35.
    for (int i = 0; i < 6; ++i) m.tilted({0, 36, 0}, {0, 0, 1}, 60.0f * i, [&] { m.ball({0, 33, 0}, 4.6f, silver); });
    seal(m, {0, 36, 3}, 17, silver);
}

void honoraryBadge(Model& m)
{
    m.mirrored([&] {
        m.slab({0, 0, -2}, Shape::polygon({{1, 40}, {18, 44}, {30, 4}, {19, 9}, {12, 0}}, 1), 4, {Tint::red});
        m.paint(Shape::line({9, 42}, {19, 8}, 4), Tint::white);
    });
    m.slab({0, 0, 1}, Shape::star({0, 51}, 31, 27, 14, 2.6f), 6, gold);
    seal(m, {0, 51, 4}, 21, gold);
}

void detectiveBadge(Model& m)
{
    const Shape wallet = Shape::box({-31, 0, 62, 82}, 9);
    m.slab({0, 0, -3}, wallet, 7, {0x8a5030});
    m.paint(wallet.grown(-3) - wallet.grown(-4.4f), 0xe0b078);
    enamelled(m, shieldOutline({0, 45}, 23), gold, 2);
    star(m, {0, 47, 6}, 13);
    m.limb({-30, 14, 11}, {-42, 1, 12}, 3.4f, rubber);
    m.ring({-21, 25, 10}, {0, 0, 1}, 13, 2.6f, silver);
    m.egg({-21, 25, 10}, {12.5f, 12.5f, 3}, glass);
}

void captainsBadge(Model& m)
{
    m.mirrored([&] {
        // The seven steps turn from 18 to 126 degrees, starting at the bottom, and lay two leaves
        // each. The mirror image completes the wreath, which stays open at the top.
        for (int i = 0; i < 7; ++i)
            m.tilted({0, 42, -1}, {0, 0, 1}, 18 + 18.0f * i, [&] {
                wisp(m, {-6, -34, 0}, {10, -44, 0}, 9, gold, 0.4f);
                wisp(m, {-6, -35, 1}, {11, -31, 1}, 8, gold, 0.4f);
            });
    });
    enamelled(m, shieldOutline({0, 44}, 28), gold, 2);
    for (const Vector3 at : {Vector3{-11, 53, 6}, {11, 53, 6}, {0, 33, 6}}) star(m, at, 10);
    star(m, {0, 84, 2}, 11, silver);
}

void chiefsBadge(Model& m)
{
    m.slab({0, 0, -3}, Shape::star({0, 44}, 45, 33, 12, 1.5f), 6, silver);
    m.mirrored([&] {
        // The feathers start 4 lower each time but end 13 lower, so they fan out: the first ends
        // at y = 80 and the fourth at 41.
        for (int i = 0; i < 4; ++i) wisp(m, {14, 52 - 4.0f * i, 1}, {53 - 3.0f * i, 80 - 13.0f * i, 2}, 12, gold, 0.5f);
    });
    enamelled(m, shieldOutline({0, 43}, 28), gold, 4);
    star(m, {0, 45, 8}, 18);
    gem(m, {0, 45, 12}, 5, Tint::red);
    m.slab(
        {0, 76, 4}, Shape::polygon({{-14, 0}, {14, 0}, {19, 20}, {8, 11}, {0, 24}, {-8, 11}, {-19, 20}}, 2), 7, gold);
    gem(m, {0, 83, 8}, 3.6f, Tint::sky);
}
}

Shape shieldOutline(Vector2 centre, float halfWidth)
{
    // This is the right side from shoulder to tip, in units of the half width around a centre of
    // 0.
    const std::vector<Vector2> flank = smoothed({{1, 0.85f}, {0.82f, 0.45f}, {1.1f, -0.55f}, {0, -1.15f}});
    std::vector<Vector2> corners{{-0.5f, 0.92f}, {0, 1.15f}, {0.5f, 0.92f}};
    corners.insert(corners.end(), flank.begin(), flank.end());
    // Walking back up with x negated gives the left side and keeps the outline in one direction.
    // It skips the tip, which both sides share and which would otherwise occur twice.
    for (auto point = flank.rbegin() + 1; point != flank.rend(); ++point) corners.push_back({-point->x, point->y});
    // With a half width of 22 the scale is 21, so the tip lies 24.15 below the centre.
    for (Vector2& corner : corners) corner = centre + corner * (halfWidth - 1);
    return Shape::polygon(std::move(corners), 1);
}

void policePiece(Model& m, int level)
{
    constexpr std::array badges{&smallBadge, &regularBadge, &mediumBadge, &bigBadge, &honoraryBadge, &detectiveBadge,
        &captainsBadge, &chiefsBadge};
    // The stand widens from 30 at level 0 to 58 at level 7. It is 7 high and the badge starts at
    // 5, so the badge sinks 2 into it and does not seem to float.
    m.placed({}, 1, 30, [&] { m.pyramid({}, {30 + 4.0f * level, 7, 18.0f + level}, lacquer(0x384070), 0.8f); });
    facingPlayer(m, {0, 5, 0}, 1, [&] { badges[level](m); });
}

}
