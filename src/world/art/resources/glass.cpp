/*
 * Composes the models of one resource from primitive solids and painted shapes. The two functions
 * outside the anonymous namespace hand pointers to the drawing functions to a look and let its
 * build run with the level, so the pieces are not called from there. Two scenes take a size and
 * add pieces as it passes thresholds; globe and shard are shared between source and mine. Paint
 * and band calls come straight after the shape they decorate, so a new solid must not be put in
 * between.
 */
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"

// Glass is blown into globes on white sand and is found as great shards. Its mine is a dune full of them.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr Stuff quartzSand{0xfce8b0};

void aquarium(Model& m)
{
    // The tail starts at x 4, inside a body that reaches x 6, so the union has no gap.
    const Shape fish = Shape::ellipse({-9, 17, 15, 10}) | Shape::polygon({{4, 22}, {11, 27}, {11, 17}});
    m.box({}, {48, 4, 34}, lacquer(Tint::blue));
    m.box({0, 4, 0}, {45, 32, 31}, bottleGlass.tinted(0xc8f4f8));
    // The water stops at 31 while the glass reaches 36, which leaves a clear rim. The sand starts
    // at the same height 4 and must be banded after the water to show.
    m.band(4, 31, 0x50c8ec);
    m.band(4, 10, quartzSand.rgb);
    m.paint(Shape::box({-19.5f, -12.5f, 39, 25}), 0x68d8f4, Model::From::Top);
    m.paint(fish, Tint::orange);
    m.paint(Shape::disc({-5, 23}, 1.2f), Tint::ink);
    m.paint(Shape::line({-16, 10}, {-17, 22}, 3) | Shape::line({15, 10}, {17, 17}, 3), 0x28a858);
    m.paint(Shape::line({-6, 10}, {-8, 25}, 3) | Shape::line({0, 10}, {2, 20}, 3), 0x28a858, Model::From::Side);
}

void sandbag(Model& m)
{
    m.placed({-2, 0, -2}, 1.15f, 0, [&] {
        openSack(m, 0xd0a060);
        heap(m, {0, 30, 0}, 19, 18, quartzSand);
    });
    heap(m, {8, 0, 30}, 14, 11, quartzSand);
    m.ball({-12, 6, 32}, 6, bottleGlass);
}

void vatOfSand(Model& m)
{
    m.rod({}, {0, 36, 0}, 31, 36, staves.tinted(0x48b8c8));
    for (const float y : {6.0f, 26.0f}) m.band(y, y + 4.5f, silver.rgb);
    m.ring({0, 36, 0}, {0, 1, 0}, 34, 3, silver);
    // The heap starts one below the rim at 36, so no gap opens between sand and vat.
    heap(m, {0, 35, 0}, 32, 27, quartzSand);
    shovel(m, {10, 46, 4}, {26, 84, -8});
}

// The centre lies 0.9 of a radius above the foot, so the globe sinks slightly into its ground. At
// radius 20 the neck ends 30 above the centre, and the lip from 28 to 31 closes over it.
void blownGlobe(Model& m, Vector3 foot, float radius, unsigned rgb)
{
    const Vector3 centre = foot + Vector3{0, radius * 0.9f, 0};
    m.ball(centre, radius, bottleGlass.tinted(rgb));
    m.spot(centre + Vector3{0.8f, -0.05f, 0.45f} * radius, radius * 0.62f, mixed(rgb, Tint::white, 0.45f));
    m.rod(centre, centre + Vector3{0, radius * 1.5f, 0}, radius * 0.27f, bottleGlass.tinted(rgb));
    m.drum(centre + Vector3{0, radius * 1.4f, 0}, radius * 0.36f, 3, bottleGlass.tinted(mixed(rgb, Tint::white, 0.5f)));
}

void glassworks(Model& m, int size)
{
    patch(m, {}, 36 + 5.0f * size, quartzSand);
    // At size 2 this flattened dune has radius 38 and rises about 17, so the main globe with its
    // foot at 12 is bedded in sand.
    m.ball({-4, 0, -4}, 28 + 5.0f * size, quartzSand, 0.45f);
    blownGlobe(m, {-6, 8 + 2.0f * size, -6}, 20 + 5.0f * size, 0x38d0cc);
    if (size >= Medium) blownGlobe(m, {27, 2, 2}, 14, 0x58b0f8);
    if (size >= Big) blownGlobe(m, {-6, 2, 30}, 15, 0x78dc88);
    m.ball({18.0f + 3 * size, 7, 20.0f + 3 * size}, 6.5f, bottleGlass);
}

// The outline is 70 high and the group scales by height / 70, so the thickness grows with the
// height too. The lean happens inside the turn: a lean of -24 tips the pane in a frame turned by
// 13 degrees.
void shard(Model& m, Vector3 foot, float height, float lean, unsigned rgb)
{
    m.placed(foot, height / 70, 25 + lean / 2, [&] {
        m.tilted({}, {0, 0, 1}, lean, [&] {
            glassPane(m, Shape::polygon({{-13, 0}, {14, 0}, {19, 38}, {6, 70}, {-2, 50}, {-17, 56}}, 0.5f), rgb);
        });
    });
}

void shardRocks(Model& m, int size)
{
    patch(m, {}, 37 + 3.0f * size, quartzSand.tinted(0xe8d098));
    shard(m, {-6, 4, -8}, 66 + 16.0f * size, 2, 0x38c0c0);
    shard(m, {12, 6, -14}, 44 + 11.0f * size, -24, 0x58b0e8);
    if (size >= Medium) shard(m, {-14, 6, 12}, 40 + 11.0f * size, 24, 0x60d0a0);
    // The third argument varies with size, so the rock changes its form as well as its
    // surroundings. It hides the feet of the first shards, which start at 4 to 6.
    m.rock({2, 0, 2}, {52, 24, 50}, 2 + size, stone);
    if (size >= Big) shard(m, {22, 2, 16}, 28 + 6.0f * size, -14, 0x38c0c0);
    if (size == Huge) shard(m, {6, 2, 28}, 36, 16, 0x58b0e8);
}

void shardDune(Model& m)
{
    const Stuff dune = quartzSand.grained(Grain::Rock).rounded(9);
    m.rock({-18, 0, -30}, {134, 104, 116}, 3, dune);
    m.rock({44, 0, -36}, {82, 56, 92}, 8, dune.tinted(0xf8dc98));
    m.rock({-64, 0, 8}, {48, 42, 56}, 12, dune.tinted(0xf8dc98));
    // The feet of the tall shards lie high up but within the dune, which is 104 high, so they seem
    // to grow out of it.
    shard(m, {-22, 70, -32}, 104, 2, 0x38c8c8);
    shard(m, {8, 56, -36}, 82, -26, 0x58b0f0);
    shard(m, {-40, 56, -8}, 72, 26, 0x58d098);
    shard(m, {50, 24, -24}, 64, -18, 0x38c8c8);
    blownGlobe(m, {30, 2, 10}, 13, 0x58b0f8);
}

void glassPortal(Model& m)
{
    archedPortal(m, bottleGlass.grained(Grain::Blocks), lacquer(Tint::white));
}

void glassCargo(Model& m)
{
    heap(m, {}, 19, 12, quartzSand);
    blownGlobe(m, {-10, 2, -2}, 12, 0x38d0cc);
    blownGlobe(m, {11, 1, 3}, 10, 0x58b0f8);
}
}

void glassSource(Model& m, int level)
{
    SourceLook{{&aquarium, &sandbag, &vatOfSand}, &glassworks, &shardRocks, &weeds}.build(m, level);
}

void glassMine(Model& m, int level)
{
    MineLook{&shardDune, &glassPortal, &glassCargo, 0x4a68d8, 0xf0d8a0}.build(m, level);
}

}
