/*
 * Builds the milk models as a series of calls on one Model, which is the sole thing the functions
 * change. milkSource and milkMine are the entry points: each fills a look with pointers to the
 * functions above it and passes the model and the level to that look's build. Bags, trays and
 * troughs have a fixed form, while the fountain and the coconuts take a size and derive their
 * heights and radii from it. Lambdas given to placed, aimed and clipped draw in the frame or
 * within the cut that the outer call sets up.
 */
#include "world/art/kit/nature.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"

// Milk springs from fountains and is found in giant coconuts. Its mine lies beside a fall of milk.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr Stuff freshMilk{0xffffff, Grain::Plain, 0.6f, 2.2f, 0.35f}, husk{0x98603c, Grain::Straw},
    fountainTiles = lacquer(0x58a0f0);

void bagOfMilk(Model& m)
{
    m.placed({}, 0.9f, 0, [&] {
        openSack(m, 0x78b0f0);
        m.ball({0, 29, 0}, 17, {0x3c68b0}, 0.2f);
        m.aimed({-5, 18, 5}, {-12, 60, 12}, [&] { milkBottle(m); });
        m.aimed({6, 21, -5}, {12, 60, -11}, [&] { milkBottle(m); });
    });
}

void milkForm(Model& m)
{
    tray(m, {}, {70, 16, 50}, planks, darkTimber);
    // The index gives the column by its remainder and the row by its half: bottle 4 stands in the
    // middle column, at x 0, in the front row, at z 11.
    for (int i = 0; i < 6; ++i) put(m, &milkBottle, {21.0f * (i % 3 - 1), 6, i < 3 ? -11.0f : 11.0f}, 0.88f);
}

void milkTrough(Model& m)
{
    trough(m, staves.tinted(0x68a8f0), freshMilk);
    m.aimed({-30, 66, -6}, {20, 62, 2}, [&] { m.placed({0, -10, 0}, 0.95f, 0, [&] { milkCan(m); }); });
    m.box({-28, 34, -6}, {8, 20, 26}, darkTimber);
    // The stream ends at y 32, just below the ring at 33, so the ring reads as the ripple where
    // the milk lands. Move both together.
    m.curve({2, 62, -1}, {14, 60, 1}, {14, 32, 1}, 5, 4, freshMilk);
    m.ring({14, 33, 1}, {0, 1, 0}, 9, 2.2f, freshMilk);
}

// Milk that runs over a round rim, in drops of several lengths.
void overflow(Model& m, Vector3 centre, float radius, float length)
{
    for (int i = 0; i < 7; ++i) {
        const Vector3 rim = centre + around(i / 7.0f + 0.1f, radius);
        // A scatter value of 0.5 makes the factor 0.725, so a length of 16 gives a drop of 11.6.
        // The fixed 0.45 keeps a drop visible when the scatter is 0.
        m.limb(rim, rim - Vector3{0, length * (0.45f + 0.55f * scatter(i, 7)), 0}, 2.6f, 3.4f, freshMilk);
    }
}

void milkFountain(Model& m, int size)
{
    const float basin = 31 + 5.0f * size;
    m.drum({}, basin, 15, fountainTiles.grained(Grain::Blocks));
    m.drum({0, 14, 0}, basin - 3, 2, freshMilk);
    m.ring({0, 15, 0}, {0, 1, 0}, basin - 1, 3, fountainTiles.tinted(0x88c0f8));
    // This is the running level on which the next stem or the bottle stands. Size 2 has a basin of
    // 41 and bowls of radius 27 and 18 at heights 43 and 71.
    float height = 15;
    for (int bowl = 0; bowl < size; ++bowl) {
        // The topmost bowl comes to a radius of 26 - 4 * size, so the sizes must stay small for it
        // to remain wider than its stem.
        const float radius = basin - 14 - 9.0f * bowl;
        m.drum({0, height, 0}, 6, 20, fountainTiles);
        height += 28;
        // The funnel starts 17 above the stem's foot and the stem is 20 high, so they overlap by 3
        // and leave no gap.
        m.rod({0, height - 11, 0}, {0, height, 0}, 7, radius, fountainTiles);
        m.ball({0, height, 0}, radius - 1, freshMilk, 0.16f);
        overflow(m, {0, height, 0}, radius, 16);
    }
    put(m, &milkBottle, {0, height, 0}, size == Small ? 1.05f : 0.8f);
    if (size == Small) m.ring({0, 17, 0}, {0, 1, 0}, 18, 1.6f, freshMilk.tinted(0xdce8fc));
}

void wholeCoconut(Model& m, Vector3 centre, float radius)
{
    m.ball(centre, radius, husk);
    for (int i = 0; i < 3; ++i)
        m.spot(centre + around(i / 3.0f, radius * 0.24f, radius * 0.97f), radius * 0.11f, 0x482818);
}

// It is tipped towards the player, so that its milk runs out in one stream.
void openCoconut(Model& m, Vector3 centre, float radius)
{
    m.aimed(centre, centre + Vector3{0.1f, 1, 0.32f}, [&] {
        const Vector3 rim{0, radius * 0.3f, 0};
        // The cut removes what lies on the side the normal points to. At 0.3 of the radius the
        // shell is still about 0.95 wide, so the white ring at 0.76 leaves an edge of husk around
        // it.
        m.clipped(rim, {0, 1, 0}, [&] { m.ball({}, radius, husk); });
        m.ring(rim, {0, 1, 0}, radius * 0.76f, radius * 0.12f, freshMilk.tinted(0xfff0d8));
        m.drum(rim, radius * 0.75f, 1, freshMilk.tinted(0xe8f2ff));
    });
    // These points are in the model's frame, not the tipped one, so that the stream falls straight
    // down. Lip and out share one turn, which carries the milk directly away from the nut.
    const Vector3 lip = centre + around(0.2f, radius * 0.8f, radius * 0.1f), out = around(0.2f, radius * 0.45f);
    m.curve(lip, lip + out, {lip.x + out.x, 2, lip.z + out.z}, radius * 0.2f, radius * 0.15f, freshMilk);
}

void giantCoconuts(Model& m, int size)
{
    const float radius = 25 + 2.5f * size, rise = 6 + 11.0f * size;
    patch(m, {8, 0, 22}, 22, freshMilk);
    m.rock({-8, 0, -8}, {62 + 4.0f * size, rise + 16, 62 + 4.0f * size}, 6, lavaRock);
    for (int i = 0; i < 5; ++i) {
        const Vector3 root{-18, rise + 8, -18};
        blade(m, root, root + around(0.42f + 0.1f * i, 36, 30 + 5.0f * size), 17, i % 2 ? 0x20a058 : 0x48b848);
    }
    // The nut's lowest point is a tenth of its radius below rise, while the rock is 16 higher than
    // rise, so the nut sits in the rock instead of on a point.
    openCoconut(m, {-6, rise + radius * 0.9f, -6}, radius);
    if (size >= Medium) wholeCoconut(m, {28, 14, 4}, 15);
    if (size >= Big) wholeCoconut(m, {-24, 15, 20}, 15);
    // This one rests on the nut added from Medium upwards: their centres are about 26 apart and
    // their radii add up to 29.
    if (size == Huge) wholeCoconut(m, {22, 36, -8}, 14);
}

void milkFalls(Model& m)
{
    const auto ledge = [&](Vector3 foot, float width, float height, int seed) {
        const Vector3 top = foot + Vector3{0, height, 0};
        m.clipped(
            top, {0, 1, 0}, [&] { m.rock(foot, {width, 2.3f * height, width}, seed, lavaRock.tinted(0x9088a8)); });
        m.band(top.y - 5, top.y + 1, 0x60b850);
        patch(m, top, width * 0.3f, freshMilk);
    };
    const auto fall = [&](Vector3 lip, Vector3 pool) {
        for (const float z : {-6.0f, 0.0f, 6.0f})
            m.curve(
                lip + Vector3{0, 0, z}, {pool.x, lip.y + 2, pool.z + z}, pool + Vector3{0, 0, z}, 4.5f, 5, freshMilk);
        for (int i = 0; i < 5; ++i) m.ball(pool + around(i / 5.0f, 11, 2), 4 + 2 * scatter(i), freshMilk);
    };
    ledge({-30, 0, -34}, 112, 98, 3);
    ledge({34, 0, -40}, 88, 46, 8);
    patch(m, {62, 1, -8}, 26, freshMilk);
    fall({0, 98, -38}, {30, 48, -38});
    // Turned by 45 degrees, the reach of 24 becomes about 17 along x and along z, which brings the
    // milk down in the pool around (62, -8).
    m.placed({44, 0, -22}, 1, -45, [&] { fall({0, 46, 0}, {24, 3, 0}); });
    put(m, &milkBottle, {-32, 98, -34}, 1.6f);
    m.placed({-76, 0, 14}, 1.1f, 0, [&] { palm(m, 1); });
}

void tiledPortal(Model& m)
{
    archedPortal(m, {0xf4f8ff, Grain::Blocks}, fountainTiles);
}

void milkCargo(Model& m)
{
    for (const float x : {-12.0f, 12.0f}) put(m, &milkCan, {x, -2, 0}, 0.82f);
}
}

void milkSource(Model& m, int level)
{
    SourceLook{{&bagOfMilk, &milkForm, &milkTrough}, &milkFountain, &giantCoconuts, &jungleFloor}.build(m, level);
}

void milkMine(Model& m, int level)
{
    MineLook{&milkFalls, &tiledPortal, &milkCargo, fountainTiles.rgb, tropicalYard}.build(m, level);
}

}
