/*
 * Builds clay and bricks as a source and as a hill with a kiln. Three shapes carry most of it:
 * clayTerrace for the pit and the hill, brokenWall and brokenTower for the ruins. The source and
 * the mine pass builders to SourceLook and MineLook, and brickCargo serves both as the mine's load
 * and as a pile on top of the hill. Terraces have flat tops at exactly foot.y + height, and
 * whatever stands on them uses that number.
 */
#include "world/art/kit/nature.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"
#include "world/art/resources/works_parts.h"

// Bricks are dug from soft red clay, and are found as ruins under ivy. Their mine is a terraced clay hill.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr Stuff wetClay{0xdc7c50, Grain::Plain, 0.3f, 5}, oldBricks{0xbc5038, Grain::Bricks};

void clayLump(Model& m, Vector3 foot, float radius)
{
    // One large ball in the middle ties six smaller ones together, which sit at 0.62 of the radius
    // and vary in size and tone.
    m.ball(foot, radius * 0.85f, wetClay, 1.15f);
    for (int i = 0; i < 6; ++i)
        m.ball(foot + around(i / 6.0f, radius * 0.62f), radius * (0.4f + 0.12f * scatter(i)),
            wetClay.tinted(mixed(wetClay.rgb, 0xf0a070, scatter(i, 3))));
}

void bagOfClay(Model& m)
{
    m.placed({}, 0.92f, 0, [&] {
        openSack(m, 0xe8cc98);
        clayLump(m, {0, 32, 0}, 16);
    });
}

void brickForm(Model& m)
{
    tray(m, {}, {68, 17, 48}, planks, wetClay);
    for (const float x : {-11.0f, 11.0f}) m.box({x, 0, 0}, {3.5f, 17, 46}, timber);
    m.mirrored([&] { pipework(m, {{33, 11, -10}, {41, 11, -10}, {41, 11, 10}, {33, 11, 10}}, 2.2f, darkTimber); });
    // The bars at -11 and 11 part the tray into three, and 21.5 is close to the middle of the
    // outer parts. The left brick is raised by 8, as if just lifted from its form.
    for (int i = -1; i <= 1; ++i) put(m, &brick, {21.5f * i, i < 0 ? 14.0f : 6.0f, 0}, 0.9f);
}

void brickCargo(Model& m)
{
    m.placed({}, 0.76f, 0, [&] { stacked(m, &brick, 3, {21, 13}); });
}

void troughWithBricks(Model& m)
{
    trough(m, staves.tinted(0x58b8d0), wetClay);
    m.placed({0, 28, 0}, 0.9f, 0, [&] { stacked(m, &brick, 3, {21, 13}); });
}

// A bank of clay with a flat top, in layers of two tones.
void clayTerrace(Model& m, Vector3 foot, float radius, float height)
{
    // The rock is made 2.3 times as high as needed and cut at the height, where it is still broad.
    // A terrace of 48 comes from a rock of 110.4. The radius is also the seed, so terraces of
    // different radius differ in shape.
    m.clipped(foot + Vector3{0, height, 0}, {0, 1, 0},
        [&] { m.rock(foot, {2.2f * radius, 2.3f * height, 2.2f * radius}, below(radius), stone.tinted(0xdc7048)); });
    m.band(foot.y + height * 0.35f, foot.y + height * 0.52f, 0xb85034);
    m.band(foot.y + height - 1.5f, foot.y + height + 1, 0xf09c68);
}

void clayPit(Model& m, int size)
{
    // The shovel and the brick are placed from this point, so they stay on the terrace while it
    // grows with the size. The shovel starts 5 below it and is stuck in the clay.
    const Vector3 top{-10, 26 + 17.0f * size, -10};
    patch(m, {}, 37 + 5.0f * size, wetClay.tinted(0xf0bc88));
    clayTerrace(m, {top.x, 0, top.z}, 25 + 2.5f * size, top.y);
    if (size >= Medium) clayTerrace(m, {-14, 0, 20}, 19, 12 + 8.0f * size);
    if (size >= Big) clayTerrace(m, {20, 0, -14}, 21, 38);
    shovel(m, top + Vector3{4, -5, -4}, top + Vector3{14, 36, -12});
    put(m, &brick, top + Vector3{-5, 0, 7}, 0.6f, 60);
    m.placed({20, 2, 20}, 0.62f, 10, [&] { stacked(m, &brick, size == Big ? 3 : 2, {21, 13}); });
}

// It climbs from the foot and thins out towards its top.
void ivy(Model& m, Vector3 foot, float height)
{
    // With a height of 42 there are 19 leaves. A height below 2.2 gives none, and the loop that
    // divides by the count doesn't run.
    const int leaves = static_cast<int>(height / 2.2f);
    for (int i = 0; i < leaves; ++i) {
        const float share = static_cast<float>(i) / leaves, aside = (scatter(i, 1) - 0.5f) * 26 * (1 - 0.7f * share);
        // Squaring the share crowds the leaves near the ground: half of them lie in the lowest
        // quarter. The spread shrinks to less than a third on the way up, while the sine bends the
        // stem.
        const Vector3 at =
            foot + Vector3{aside + 5 * std::sin(6 * share), 3 + height * share * share, 3 * scatter(i, 2)};
        m.egg(at, {4.8f, 4.8f, 2.6f}, {mixed(0x2c9844, 0x88d444, scatter(i))});
    }
}

// A wall along x whose top is broken. It is as many bricks long as it has heights, which count in courses.
void brokenWall(Model& m, Vector3 foot, std::initializer_list<int> heights)
{
    // This centres the wall on its foot: six heights start at -27.5 and end at 27.5. The blocks
    // are 12 wide at a step of 11, so they overlap by 1.
    float x = -5.5f * (heights.size() - 1);
    for (const int courses : heights) {
        m.box(foot + Vector3{x, 0, 0}, {12, 7.5f * courses, 15}, oldBricks.rounded(1));
        x += 11;
    }
}

void brokenTower(Model& m, Vector3 foot, float radius, float height)
{
    m.drum(foot, radius, height, oldBricks);
    m.paint(Shape::disc({foot.x, foot.z}, radius - 8), 0x58281c, Model::From::Top);
    constexpr std::array courses{1, 2, 2, 4, 3, 3, 2, 1, 1};
    // The nine blocks stand from 112 to 336 degrees. The open part has its middle near 45, towards
    // the player, so the dark inside can be seen over the low edge. They lie within the radius,
    // flush with the outer wall.
    for (int i = 0; i < 9; ++i)
        m.placed(foot + Vector3{0, height, 0}, 1, 112 + 28.0f * i,
            [&] { m.box({0, 0, radius - 4.5f}, {radius * 0.52f, 7.5f * courses[i], 8}, oldBricks.rounded(1)); });
    m.placed(foot, 1, 25, [&] { archway(m, {0, height - 30, radius - 2}, {10, 18}, masonry); });
}

void ruin(Model& m, int size)
{
    // Small and Medium are walls, and from Big on a tower takes their place. Huge adds a side wall
    // to it.
    if (size == Small) brokenWall(m, {-2, 0, -6}, {3, 6, 7, 5, 4, 2});
    if (size == Medium) {
        brokenWall(m, {-2, 0, -10}, {5, 8, 10, 9, 8, 7, 3});
        archway(m, {0, 0, -4}, {20, 36}, masonry);
    }
    if (size >= Big) brokenTower(m, {-6, 0, -6}, 24 + 2.0f * size, size == Big ? 62 : 92);
    if (size == Huge) m.placed({28, 0, 0}, 1, 90, [&] { brokenWall(m, {}, {2, 3, 5, 7, 5}); });
    // From Big on the tower's front is at z = 18 + 2 * size, so the ivy moves out along with it.
    // Smaller ruins have a wall that stays where it is.
    ivy(m, size >= Big ? Vector3{-10, 0, 17.0f + 2 * size} : Vector3{-22, 0, 2}, 34 + 8.0f * size);
    put(m, &brick, {12, 0, 32}, 0.62f, 70);
    if (size < Big) put(m, &brick, {30, 0, 18}, 0.62f, -10);
}

void clayHill(Model& m)
{
    clayTerrace(m, {-14, 0, -30}, 64, 48);
    clayTerrace(m, {46, 0, -40}, 42, 32);
    // The terraces are stacked by their heights: 48, then 48 + 40 = 88, then 88 + 32 = 120, where
    // the bricks lie. A new height shifts everything above it, and the kiln likewise stands on the
    // 32 of the side terrace.
    clayTerrace(m, {-20, 48, -34}, 48, 40);
    clayTerrace(m, {-22, 88, -34}, 34, 32);
    put(m, &brickCargo, {-26, 120, -30}, 0.9f);
    shovel(m, {8, 84, -44}, {20, 132, -54});
    m.placed({52, 32, -40}, 1, 30, [&] { // A kiln on the lowest terrace.
        m.rod({}, {0, 46, 0}, 24, 12, brickwork);
        // The stack starts 6 below the top of the kiln, so their joint is hidden.
        smokestack(m, {0, 40, 0}, 9, 30, brickwork, Tint::cream);
        fireMouth(m, {0, 0, 21}, {14, 17});
    });
    for (const Vector3 at : {Vector3{-62, 48, -2}, {6, 88, -16}, {-74, 0, 20}}) sprout(m, at, 17);
}

void brickPortal(Model& m)
{
    archedPortal(m, brickwork, plaster);
}
}

void brickSource(Model& m, int level)
{
    SourceLook{{&bagOfClay, &brickForm, &troughWithBricks}, &clayPit, &ruin, &weeds}.build(m, level);
}

void brickMine(Model& m, int level)
{
    MineLook{&clayHill, &brickPortal, &brickCargo, 0x58b8d0}.build(m, level);
}

}
