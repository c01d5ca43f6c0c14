/*
 * Draws the nine steps of the pig farm chain, and pigFarmChain picks one by its level. Fence
 * panels, round huts, snout signs and silos are builders with free measures, which the later steps
 * place side by side on a plot. Everything goes straight into the given Model. The huts' measures
 * decide where their doors, windows and signs stand, so a change to a hut's length, radius or wall
 * height moves the numbers in the lines after it.
 */
#include "world/art/resources/livestock.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From a metal tile to the pigsty: corrugated fences, round pink huts, mud and pigs.
namespace quarrytide::toy {

namespace {
constexpr Stuff styStraw{0xf4dc90}, mud{0x986040, Grain::Plain, 0.7f};

// A panel of corrugated metal between two posts, along x.
void metalPanel(Model& m, Vector3 foot, float length, float height)
{
    m.placed(foot, 1, 0, [&] {
        // The sheet is made lying flat, so it is tilted upright about x. Its centre is at height /
        // 2 + 1 and it is 2 shorter than the panel, so it spans from 2 to height.
        m.tilted({0, height / 2 + 1, 0}, {1, 0, 0}, 90, [&] { corrugated(m, {length - 4, height - 2}, sheetMetal); });
        m.box({0, height - 2, 0}, {length, 4, 7}, lacquer(Tint::white));
        m.mirrored([&] {
            // The posts are centred on the panel's ends. Two panels that meet at a corner
            // therefore share the place of one post, and no gap is left.
            m.box({length / 2, 0, 0}, {7, height + 4, 8}, pinkRoofing);
            m.ball({length / 2, height + 6, 0}, 4, silver);
        });
    });
}

// The fence in front is lower, so that the pigs show.
void enclosure(Model& m, Vector3 centre, Vector2 ground, float height)
{
    for (const float way : {-0.5f, 0.5f}) {
        // The negative side stands for the back and the left, the positive one for the front and
        // the right. With a ground of 72 by 72, the panels at -36 get the full height and those at
        // 36 are 14 high.
        const float tall = way < 0 ? height : 14;
        metalPanel(m, centre + Vector3{0, 0, way * ground.y}, ground.x, tall);
        m.placed(centre + Vector3{way * ground.x, 0, 0}, 1, 90, [&] { metalPanel(m, {}, ground.y, tall); });
    }
}

// Half a ribbed barrel on low walls. Its axis runs along z.
void roundHut(Model& m, Vector3 foot, float radius, float wallHeight, float length)
{
    const Vector3 axis = foot + Vector3{0, wallHeight, 0}, half{0, 0, length / 2};
    // The walls are 2 narrower than the barrel at each side and at each end, so the roof juts out
    // over them.
    m.box(foot, {2 * radius - 4, wallHeight, length - 4}, sheetMetal.grained(Grain::Staves));
    // The normal points down, so the lower half of the barrel is cut away and the hut is
    // wallHeight + radius high.
    m.clipped(axis, {0, -1, 0}, [&] {
        m.rod(axis - half, axis + half, radius, pinkRoofing.tinted(0xd04c7c));
        // Rounding down keeps the ribs at least 10 apart: a length of 44 gives 4 gaps of 11 and 5
        // ribs. The length has to be 10 or more, since the number of gaps is a divisor below. The
        // huts here are 38 to 116 long.
        const int gaps = static_cast<int>(length / 10);
        for (int i = 0; i <= gaps; ++i) {
            const Vector3 rib = axis + half * (2.0f * i / gaps - 1), width{0, 0, 2.6f};
            m.rod(rib - width, rib + width, radius + 2, pinkRoofing.rounded(2.6f));
        }
        m.paint(Shape::disc(axis, radius - 3), 0xfff0e8);
    });
}

void snoutSign(Model& m, Vector3 centre, float radius)
{
    m.egg(centre, {radius, radius * 0.78f, radius * 0.4f}, {0xf8849c});
    for (const float way : {-1.0f, 1.0f})
        m.paint(Shape::line({0, -radius * 0.15f}, {0, radius * 0.25f}, radius * 0.3f)
                    .moved(centre + Vector3{way * radius * 0.36f, 0, 0}),
            0x984058);
}

void swillTrough(Model& m)
{
    trough(m, staves.tinted(0x8ea4c4), {0xf0c040});
    for (int i = 0; i < 4; ++i)
        m.ball({15.0f * i - 23, 35, 8 * scatter(i) - 4}, 8, lacquer(i % 2 ? Tint::green : Tint::red));
}

void feedSilo(Model& m, Vector3 foot, float radius, float height)
{
    m.drum(foot, radius, height, sheetMetal.grained(Grain::Planks));
    m.band(foot.y + height * 0.68f, foot.y + height * 0.8f, pinkRoofing.rgb);
    // The roof is a cone that starts 3 wider than the drum, for the eaves, and narrows to 3.
    m.rod(foot + Vector3{0, height, 0}, foot + Vector3{0, height + radius * 0.8f, 0}, radius + 3, 3,
        pinkRoofing.grained(Grain::Staves));
}

void oneTile(Model& m)
{
    m.tilted({0, 9, 0}, {1, 0, 0}, 16, [&] { corrugated(m, {44, 48}, sheetMetal); });
    m.box({0, 0, -16}, {34, 11, 7}, pinkRoofing);
}

void tileStack(Model& m)
{
    pallet(m, {58, 58});
    for (int i = 0; i < 4; ++i)
        m.placed({0, 10 + 7.0f * i, 0}, 1, 7.0f * (i % 2) - 4,
            [&] { corrugated(m, {56, 60}, i % 2 ? sheetMetal : pinkRoofing); });
}

void metalFence(Model& m)
{
    m.mirrored([&] { m.box({34, 0, 0}, {14, 5, 18}, masonry); });
    // The panel starts at 3 and the footings are 5 high, so the posts stand 2 deep in the masonry.
    metalPanel(m, {0, 3, 0}, 68, 48);
}

void cornerFence(Model& m)
{
    onPlot(m, {78, 78}, styStraw, [&] {
        metalPanel(m, {0, 0, -33}, 66, 44);
        // Both panels are 66 long and set back by 33, half of that, so they meet in the corner at
        // (-33, -33).
        m.placed({-33, 0, 0}, 1, 90, [&] { metalPanel(m, {}, 66, 44); });
        put(m, &swillTrough, {4, 0, 6}, 0.55f);
    });
}

void paddock(Model& m)
{
    onPlot(m, oneCell, styStraw, [&] {
        enclosure(m, {}, {72, 72}, 40);
        patch(m, {}, 29, mud);
        put(m, &farmPig, {-2, 2, -4}, 1.1f, 5);
    });
}

void pigPen(Model& m)
{
    onPlot(m, oneCell, styStraw, [&] {
        roundHut(m, {-4, 0, -16}, 33, 36, 44);
        archway(m, {-4, 0, 7}, {28, 40}, pinkRoofing);
        snoutSign(m, {-4, 54, 9}, 10);
        // The front fence ends at x -4 and the side fence stands at 36. The gap between them
        // leaves the pig in full view.
        metalPanel(m, {-20, 0, 36}, 32, 14);
        m.placed({36, 0, 14}, 1, 90, [&] { metalPanel(m, {}, 44, 14); });
        put(m, &farmPig, {10, 0, 18}, 0.85f, 20);
    });
}

void smallPigsty(Model& m)
{
    onPlot(m, twoCells, styStraw, [&] {
        roundHut(m, {-48, 0, -4}, 37, 38, 64);
        archway(m, {-48, 0, 29}, {28, 40}, pinkRoofing);
        snoutSign(m, {-48, 57, 31}, 12);
        // The fence's left side is at x -5, while the hut's ribs reach to -9, so the two stay
        // clear of each other.
        enclosure(m, {40, 0, 0}, {90, 72}, 28);
        patch(m, {46, 0, 2}, 30, mud);
        put(m, &swillTrough, {20, 0, -20}, 0.5f);
        put(m, &farmPig, {48, 2, 0}, 1.05f, 0);
    });
}

void largePigsty(Model& m)
{
    onPlot(m, twoCells, styStraw, [&] {
        roundHut(m, {-48, 0, -4}, 38, 62, 66);
        barnDoor(m, {-48, 0, 28}, {36, 38}, pinkRoofing.rgb);
        snoutSign(m, {-48, 76, 32}, 15);
        // The wall is 62 high, which leaves room for windows at 43 above a door of 38. Both stand
        // at z 28, 1 in front of the wall's face.
        windowRow(m, {-48, 43, 28}, 2, 26);
        roundHut(m, {14, 0, -20}, 23, 30, 38);
        archway(m, {14, 0, 0}, {20, 32}, pinkRoofing);
        feedSilo(m, {66, 0, -20}, 19, 82);
        metalPanel(m, {40, 0, 37}, 90, 14);
        // This panel runs from z 1 to 37 at x 85, where the front fence also ends, so they close
        // the corner.
        m.placed({85, 0, 19}, 1, 90, [&] { metalPanel(m, {}, 36, 14); });
        put(m, &farmPig, {14, 0, 15}, 0.72f, 10);
        put(m, &farmPig, {56, 0, 15}, 0.85f, 85);
    });
}

void pigsty(Model& m)
{
    onPlot(m, fourCells, styStraw, [&] {
        roundHut(m, {-38, 0, -26}, 48, 68, 116);
        barnDoor(m, {-38, 0, 31}, {46, 44}, pinkRoofing.rgb);
        windowRow(m, {-38, 49, 31}, 3, 26);
        snoutSign(m, {-38, 88, 35}, 19);
        // The pig stands on top of the hut: the wall of 68 and the radius of 48 make 116.
        put(m, &farmPig, {-38, 116, -20}, 1.6f, 0);
        feedSilo(m, {58, 0, -62}, 23, 126);
        roundHut(m, {50, 0, -14}, 32, 34, 50);
        archway(m, {50, 0, 12}, {26, 38}, pinkRoofing);
        metalPanel(m, {38, 0, 85}, 94, 14);
        m.placed({85, 0, 50}, 1, 90, [&] { metalPanel(m, {}, 70, 14); });
        patch(m, {46, 0, 50}, 32, mud);
        put(m, &farmPig, {52, 2, 48}, 1, 80);
        put(m, &farmPig, {8, 0, 58}, 0.68f, 0);
        put(m, &swillTrough, {-58, 0, 68}, 0.62f);
    });
}
}

void pigFarmChain(Model& m, int level)
{
    // The position in the array is the level. It is not checked, so callers must stay within 0 to
    // 8.
    constexpr std::array levels{
        &oneTile, &tileStack, &metalFence, &cornerFence, &paddock, &pigPen, &smallPigsty, &largePigsty, &pigsty};
    levels[level](m);
}

}
