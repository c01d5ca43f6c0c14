/*
 * Builds five crops at five levels each, and the fields in which they grow or wither. crop() lays
 * the ground for the level, then calls the crop's own function through cropModels, with the Crop
 * value as index. Both kinds of field share bed(), inRows() and seedSign(). The sign shows the
 * crop's level 4 model made small, so a change to that model also changes the signs.
 */
#include "world/art/families/families.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

#include <array>

namespace quarrytide::toy {

namespace {
// The height at which inRows() sets its plants. The flat soil ends 2 lower, and the ridges rise
// out of it.
constexpr float bedHeight = 9;

// The framed bed that all fields grow in.
void bed(Model& m, unsigned soilRgb = 0x8a5834)
{
    m.box({}, {80, bedHeight - 2, 80}, soil.tinted(soilRgb));
    // The ridges lie at the same x as the columns of inRows(3), so the plants stand on them.
    for (const float x : {-25.0f, 0.0f, 25.0f})
        m.limb({x, 2, -27}, {x, 2, 27}, 10, soil.tinted(mixed(soilRgb, 0xe0b080, 0.2f)));
    // Each turn adds one plank and the post at one of its ends; four turns close the frame without
    // doubling a corner.
    for (int side = 0; side < 4; ++side)
        m.placed({}, 1, 90.0f * side, [&] {
            m.box({0, 0, 40}, {84, 11, 5}, timber);
            m.box({40, 0, 40}, {8, 15, 8}, darkTimber);
        });
}

// Calls plant() with the place and the number of each plant of a square bed.
template <class Plant>
void inRows(int rows, const Plant& plant)
{
    // Centres the bed on 0: 3 rows stand at -25, 0 and 25, and 2 rows at -19 and 19.
    const float step = rows == 2 ? 38 : 25, first = -step * (rows - 1) / 2;
    // Counts along x first, then along z. Plant 0 is therefore at the lowest x and z, the corner
    // where seedSign() stands; the fields rely on this to leave it free.
    for (int i = 0; i < rows * rows; ++i)
        plant(Vector3{first + step * (i % rows), bedHeight, first + step * (i / rows)}, i);
}

// ---- Wheat --------------------------------------------------------------------------------------------------------

constexpr unsigned ripeWheat = 0xf8c23a, greenWheat = 0xc0e048;

// Its grains stand in a herringbone that faces the player.
void ear(Model& m, Vector3 neck, Vector3 way, float length, unsigned rgb)
{
    // Square to both the stalk and the line of sight (1, 1, 1), so the grains spread flat to the
    // viewer. way must have a length of 1 and must not run along (1, 1, 1), where the cross
    // product is zero.
    const Vector3 side = unit(cross(way, {1, 1, 1})) * (length * 0.15f);
    for (int grain = 0; grain < 9; ++grain) {
        // Halving the number gives pairs: grains 0 and 1 share the lowest place, and 8 stands
        // alone at the top, with no shift to the side. Its beard ends at 0.76 + 0.34 = 1.1 times
        // the length.
        const Vector3 at = neck + way * (length * 0.19f * (grain / 2));
        const Vector3 out = side * (grain == 8 ? 0 : grain & 1 ? 1 : -1);
        const Stuff husk{.rgb = mixed(rgb, 0xfff2a0, 0.06f * grain), .glow = 0.2f};
        m.ball(at + out * 0.6f, length * 0.125f, husk);
        m.rod(at + out * 0.6f, at + out * 1.5f + way * (length * 0.34f), length * 0.12f, 0.3f, husk);
    }
}

void wheatStalks(Model& m, Vector3 foot, float height, int count, float spacing, unsigned rgb)
{
    for (int i = 0; i < count; ++i) {
        // Each further stalk is 0.02 of the height shorter, so the ears do not end level.
        const Vector3 root = foot + spread(i, 2), neck = foot + spread(i, spacing, height * (0.66f - 0.02f * i));
        m.rod(root, neck, 1.4f, {mixed(rgb, 0x9ab83a, 0.25f)});
        // The ear carries on in the direction of its stalk. Its length stops growing at 26: a
        // height of 58 gives 24.4, but 80 would give 33.6 and is held back.
        ear(m, neck, unit(neck - root), std::min(26.0f, height * 0.42f), rgb);
    }
}

void wheatSheaf(Model& m)
{
    // Each stalk is two rods that meet here. They stand wider apart at the foot and at the neck
    // than at the waist, which gives the sheaf its pinched shape.
    const Vector3 waist{0, 22, 0};
    for (int i = 0; i < 19; ++i) {
        const Vector3 neck = spread(i, 5.4f, 68 - 1.1f * i);
        const Stuff stalk{mixed(0xf0b830, 0xffe080, scatter(i))};
        m.rod(spread(i, 4.2f), waist + spread(i, 2.2f), 2.8f, stalk);
        m.rod(waist + spread(i, 2.2f), neck, 2.4f, 1.6f, stalk);
        // The first 7 stalks get an ear and after them just the even ones, 13 in all, so that the
        // outer ears do not crowd.
        if (i < 7 || i % 2 == 0) ear(m, neck, unit(neck - waist), 26, ripeWheat);
    }
    // Runs from y 19 to 27 and so hides the joints of the stalks at 22.
    m.drum(waist - Vector3{0, 3, 0}, 13, 8, lacquer(Tint::red));
    m.placed({}, 1, 40, [&] { bow(m, {0, 24, 15}, 32, Tint::red); });
}

void wheat(Model& m, int level)
{
    // A return of a void call ends its case here, so no break is needed. The ripe harvest is the
    // default, which also takes levels above 4.
    switch (level) {
    case 0:
        m.rod({0, 5, 0}, {0, 28, 0}, 2.4f, {0x9cdc48});
        blade(m, {0, 15, 0}, {-25, 28, 6}, 17, 0x94dc40), blade(m, {0, 15, 0}, {6, 28, -25}, 17, 0x94dc40);
        return ear(m, {0, 28, 0}, {0, 1, 0}, 21, 0xd0e850);
    case 1:
        rosette(m, {0, 6, 0}, 6, {22, 20}, 7, 0x62c038);
        return wheatStalks(m, {0, 6, 0}, 62, 4, 11.5f, greenWheat);
    case 2:
        rosette(m, {0, 7, 0}, 7, {27, 22}, 7, 0xb4c83c);
        return wheatStalks(m, {0, 7, 0}, 80, 8, 10, ripeWheat);
    case 3:
        return inRows(3, [&](Vector3 at, int i) {
            sprout(m, at, 20, 0xc4c83c);
            wheatStalks(m, at, 58 + 8 * scatter(i), 4, 6.5f, mixed(ripeWheat, 0xf0a020, scatter(i, 1) * 0.6f));
        });
    default:
        wheatSheaf(m);
    }
}

// ---- Strawberries -------------------------------------------------------------------------------------------------

// At a scale of 1 it is 40 wide and hangs 44 down from its stalk.
void strawberryFruit(Model& m, Vector3 tip, float scale, float lean = 0)
{
    // Turned by 45 degrees, halfway between the two sides that show, so the seeds painted on the
    // front face the viewer.
    m.placed(tip, scale, 45, [&] {
        m.tilted({}, {-0.6f, 0, 1}, lean, [&] {
            m.lathe({}, smoothed({{0, 0}, {8, 1}, {23, 26}, {19, 42}, {0, 42}}), lacquer(0xf4343c));
            // The rows hold 2, 3, 4 and 4 seeds from the tip upwards. The last row would have 5 by
            // the same rule, but gets one less and a wider step.
            for (int row = 0; row < 4; ++row)
                for (int i = 0; i <= row + (row < 3); ++i) {
                    // Centres the row: the lowest one has seeds at -4.25 and 4.25, the highest at
                    // -14.25, -4.75, 4.75 and 14.25.
                    const float x = (i - (row + (row < 3)) / 2.0f) * (row == 3 ? 9.5f : 8.5f);
                    m.paint(Shape::ellipse({x - 1.1f, 8.0f + 7.5f * row, 2.2f, 3.6f}), 0xffe48a);
                }
            rosette(m, {0, 43, 0}, 6, {18, -2}, 9, 0x48b038);
            m.limb({0, 42, 0}, {2, 51, 0}, 2.2f, {0x48b038});
        });
    });
}

void strawberryLeaves(Model& m, Vector3 foot, float size, int count)
{
    for (int i = 0; i < count; ++i) {
        // Each next leaf forks lower, from 0.8 of the size down to 0.44 for the seventh. Up to 8
        // leaves also keep the share of the darker green below 1.
        const Vector3 fork = foot + spread(i, size * 0.2f, size * (0.8f - 0.06f * i));
        m.rod(foot, fork, 1.3f, {0x7cc43c});
        rosette(m, fork, 3, {size * 0.4f + 0.1f * i, size * 0.08f}, size * 0.34f, mixed(0x38a844, 0x208848, 0.14f * i));
    }
}

void strawberry(Model& m, int level)
{
    switch (level) {
    case 0:
        strawberryLeaves(m, {-2, 5, -2}, 40, 2);
        blossom(m, {6, 41, 0}, 9, Tint::white);
        return strawberryFruit(m, {3, 3, 20}, 0.42f);
    case 1:
        strawberryLeaves(m, {-3, 6, -3}, 44, 6);
        blossom(m, {-2, 46, 8}, 8, Tint::white), blossom(m, {16, 38, -8}, 7, Tint::white);
        return strawberryFruit(m, {10, 4, 25}, 0.56f, 10);
    case 2:
        strawberryLeaves(m, {-6, 7, -6}, 58, 7);
        blossom(m, {-6, 60, 4}, 9, Tint::white);
        strawberryFruit(m, {-12, 4, 30}, 0.62f, 14), strawberryFruit(m, {30, 5, -8}, 0.62f, -14);
        return strawberryFruit(m, {17, 12, 20}, 0.74f);
    case 3:
        inRows(2, [&](Vector3 at, int) { rosette(m, at, 7, {25, 12}, 16, 0x3ca83c); });
        // Six smaller fruits lean by turns to either side around the large one in the middle.
        for (int i = 0; i < 6; ++i) strawberryFruit(m, around(i / 6.0f + 0.04f, 24, 9), 0.66f, i & 1 ? 14 : -12);
        return strawberryFruit(m, {0, 24, 0}, 1, 6);
    default:
        strawberryFruit(m, {6, 0, 0}, 1.45f, 14);
    }
}

// ---- Blueberries --------------------------------------------------------------------------------------------------

void blueberryFruit(Model& m, Vector3 centre, float radius)
{
    // Tips the berry's own upward axis towards the viewer, so the crown on its top can be seen.
    // The heights below are measured along that axis.
    m.aimed(centre, centre + Vector3{0.2f, 1, 0.6f}, [&] {
        m.ball({}, radius, {0x5470e8, Grain::Plain, 0.6f}, 0.92f);
        // The ball is flattened to 0.92, so its top lies at that share of the radius and not at 1.
        m.spot({0, radius * 0.92f, 0}, radius * 0.3f, 0x282c78);
        for (int i = 0; i < 5; ++i)
            m.rod(around(i / 5.0f, radius * 0.26f, radius * 0.82f), around(i / 5.0f, radius * 0.42f, radius * 1.06f),
                radius * 0.16f, radius * 0.04f, {0x4050b8});
    });
}

void blueberryBush(Model& m, Vector3 foot, float size, int berries)
{
    m.rod(foot, foot + Vector3{0, size * 0.5f, 0}, size * 0.06f, bark);
    const Vector3 crownCentre = foot + Vector3{0, size * 0.62f, 0};
    foliage(m, crownCentre, size * 0.44f, 0x30a068, berries, 14);
    for (int i = 0; i < berries; ++i) {
        // Fans the berries out around an eighth of a turn, halfway between x and z. Five of them
        // lie at -0.135, -0.005, 0.125, 0.255 and 0.385 turns, the odd ones high and the even ones
        // low.
        const Vector3 out = around(0.125f + 0.13f * (i - (berries - 1) / 2.0f), 1, i & 1 ? 0.85f : 0.05f);
        // Just inside the 0.44 of the leaves, so about half of each berry stands out from the
        // crown.
        blueberryFruit(m, crownCentre + unit(out) * (size * 0.43f), 5 + size * 0.06f);
    }
}

void blueberry(Model& m, int level)
{
    switch (level) {
    case 0:
        m.rod({0, 4, 0}, {0, 24, 0}, 2, bark);
        rosette(m, {0, 20, 0}, 4, {20, 8}, 11, 0x38ac68);
        return blueberryFruit(m, {0, 31, 0}, 9);
    case 1:
        return blueberryBush(m, {0, 5, 0}, 52, 3);
    case 2:
        blueberryBush(m, {-22, 3, 14}, 34, 1), blueberryBush(m, {16, 3, -22}, 36, 1);
        return blueberryBush(m, {0, 6, 0}, 72, 5);
    case 3:
        rosette(m, {0, 10, 0}, 9, {44, 12}, 22, 0x30a068);
        for (const float turns : {-0.06f, 0.125f, 0.31f}) blueberryFruit(m, around(turns, 35, 22), 10);
        return blueberryFruit(m, {-2, 42, -2}, 32);
    default:
        blade(m, {-4, 22, -4}, {-30, 52, 6}, 22, 0x38ac68), blade(m, {-4, 22, -4}, {8, 54, -30}, 22, 0x30a068);
        blueberryFruit(m, {-15, 16, 13}, 17), blueberryFruit(m, {14, 16, -13}, 17);
        blueberryFruit(m, {14, 17, 16}, 18);
    }
}

// ---- Carrots ------------------------------------------------------------------------------------------------------

// At a scale of 1 its root reaches 58 down from its shoulder, and its leaves 42 up.
void carrotRoot(Model& m, Vector3 shoulder, float scale, float lean = 0)
{
    // The length at which the tip just meets y 0. A shoulder at 22 with a scale of 0.7 and no lean
    // shows 31.4 of the 58. The lean must stay well below 90 degrees, where the cosine is zero.
    const float shown = std::min(58.0f, shoulder.y / scale / std::cos(radians(lean))); // The rest is in the ground.
    m.placed(shoulder, scale, 45, [&] {
        m.tilted({}, {0, 0, 1}, lean, [&] {
            // The end gets thicker the less is shown: 1.4 for the full 58, but 6.7 for 31.4, as if
            // the root went on below the ground.
            m.lathe(
                {}, smoothed({{13 - 0.2f * shown, -shown}, {14, -8}, {13, 2}, {0, 3}}), {0xff8420, Grain::Plain, 0.3f});
            for (int i = 0; i < 4; ++i) {
                const float side = i & 1 ? 1 : -1, y = -8.0f - 9 * i;
                m.paint(Shape::line({14 * side, y}, {2 * side, y}, 1.4f), 0xd85c14);
            }
            for (int i = 0; i < 5; ++i) {
                const Vector3 top = spread(i, 7.5f, 27 - 2.0f * i);
                m.rod({}, top, 1.6f, {0x74c83c});
                // The blade starts within the stalk and ends at 1.55 times its top, which takes
                // the highest leaf from 27 to about 42.
                blade(m, top * 0.6f, top * 1.55f, 9, 0x30a040);
                rosette(m, top * 0.85f, 3, {8, 8}, 6, 0x40b040);
            }
        });
    });
}

void carrot(Model& m, int level)
{
    switch (level) {
    case 0:
        return carrotRoot(m, {0, 22, 0}, 0.7f);
    case 1:
        carrotRoot(m, {-10, 21, 12}, 0.72f, 8);
        return carrotRoot(m, {12, 23, -7}, 0.8f, -8);
    case 2:
        carrotRoot(m, {-8, 36, -8}, 1);
        carrotRoot(m, {-15, 24, 20}, 0.8f, 12), carrotRoot(m, {22, 24, -12}, 0.8f, -12);
        return carrotRoot(m, {17, 17, 18}, 0.62f);
    case 3:
        carrotRoot(m, {0, 54, 0}, 1.75f);
        for (const Vector3 at : {Vector3{-26, 21, 27}, {27, 21, -26}}) carrotRoot(m, at, 0.6f);
        return;
    default:
        carrotRoot(m, {10, 54, -10}, 1.25f, -36);
    }
}

// ---- Pineapples ---------------------------------------------------------------------------------------------------

// At a scale of 1 it is 36 wide and 74 high.
void pineappleFruit(Model& m, Vector3 foot, float scale, unsigned rgb = 0xffbc2c)
{
    m.placed(foot, scale, 0, [&] {
        // A darker body under the scales, which shows in the gaps between them.
        m.egg({0, 22, 0}, {17, 22, 17}, {mixed(rgb, 0x9a5418, 0.5f)});
        for (int i = 0; i < 52; ++i) {
            // Falls from 0.92 to about -0.90 over the 52 scales. It must stay between -1 and 1 for
            // the square root below, which limits the count to 54 at this step.
            const float rise = 0.92f - i / 28.0f;
            m.ball(
                around(i * 0.382f, 14 * std::sqrt(1 - rise * rise), 22 + 19 * rise), 5.2f, {rgb, Grain::Plain, 0.4f});
        }
        rosette(m, {0, 41, 0}, 6, {16, 14}, 7, 0x30a050);
        rosette(m, {0, 42, 0}, 5, {9, 29}, 7, 0x44b850);
    });
}

void pineappleLeaves(Model& m, Vector3 foot, float size)
{
    rosette(m, foot, 8, {size, size * 0.4f}, size * 0.24f, 0x2c9c5c);
    rosette(m, foot, 6, {size * 0.6f, size * 0.85f}, size * 0.22f, 0x40b45c);
}

void pineapple(Model& m, int level)
{
    // Leaves grow from 25 over 33 to 41. Level 0 is leaves alone, and level 4 is the bare fruit.
    if (level < 3) pineappleLeaves(m, {0, 6, 0}, 25 + 8.0f * level);
    if (level == 1) pineappleFruit(m, {0, 18, 0}, 0.55f, 0xa8d040);
    if (level == 2) pineappleFruit(m, {0, 18, 0}, 0.9f);
    if (level == 3)
        inRows(2, [&](Vector3 at, int) {
            pineappleLeaves(m, at, 23);
            pineappleFruit(m, at + Vector3{0, 6, 0}, 0.8f);
        });
    if (level == 4) pineappleFruit(m, {}, 1.3f);
}

// In the order of the Crop values, which index it here and in the sign. A new crop needs its place
// in both.
constexpr std::array cropModels{&wheat, &strawberry, &blueberry, &carrot, &pineapple};

// A stake with a board that tells what the bed was sown with.
void seedSign(Model& m, Crop kind)
{
    m.box({-29, 0, -29}, {5, 40, 5}, darkTimber);
    m.placed({-26, 48, -26}, 1, 36,
        [&] { m.tilted({}, {1, 0, 0}, -24, [&] { m.box({0, -20, 0}, {40, 42, 4}, planks.tinted(0xa86c3c)); }); });
    m.placed({-14, kind == Crop::Blueberry ? 48.0f : 42.0f, -14}, 0.38f, 0,
        [&] { cropModels[static_cast<int>(kind)](m, 4); });
}
}

void crop(Model& m, Crop kind, int level)
{
    // Levels 0 to 2 stand on a mound that grows from 24 to 35, level 3 on a bed, and level 4 on
    // nothing, as it is a picked harvest.
    if (level < 3) mound(m, 24 + 5.5f * level);
    if (level == 3) bed(m);
    cropModels[static_cast<int>(kind)](m, level);
}

void growingField(Model& m, Crop kind)
{
    bed(m, 0x74482c);
    seedSign(m, kind);
    inRows(3, [&](Vector3 at, int i) {
        // Plant 0 is left out because the sign stands in its corner.
        if (i > 0) rosette(m, at + Vector3{0, 2, 0}, 3, {10 + scatter(i), 11}, 8, 0x7cd43c);
    });
}

void witheredField(Model& m, Crop kind)
{
    bed(m, 0xdcbc88);
    m.tilted({}, {1, 0, 1}, 14, [&] { seedSign(m, kind); });
    inRows(3, [&](Vector3 at, int i) {
        // Leaves plants 2, 4, 6 and 8: the middle and three corners. The fourth corner belongs to
        // the sign.
        if (i == 0 || i & 1) return;
        // Bit 2 is set for plants 2 and 6 but not for 4 and 8, so the two pairs hang to different
        // sides.
        const Vector3 droop = at + around(i & 2 ? 0.36f : 0.88f, 15, 22);
        // The middle point, 52 up, pulls the stem into an arch that comes down again to its end at
        // 22.
        m.curve(at, at + Vector3{0, 52, 0}, droop, 2.6f, 1.6f, {0x6e4826});
        blade(m, droop + Vector3{0, 4, 0}, droop + Vector3{3, -14, 4}, 11, 0xb06c2c);
        rosette(m, at + Vector3{0, 4, 0}, 3, {15, 1}, 9, 0x9c6430);
    });
}

}
