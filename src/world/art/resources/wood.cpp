/*
 * Builds the models of wood at its levels, both as a source and as a mine. The two public
 * functions fill a SourceLook or a MineLook with the local builders and let its build() choose by
 * level. The source's kits put the same sapling into bigger vessels, while grove and pineStand
 * grow with the size they are given by adding trees to those of the smaller sizes.
 */
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"

// Wood is raised as bright round trees and grows wild as dark pines. Its mine lies in a giant oak.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

// Leaf pairs are set from the tip downwards, 13 apart: a height of 34 with 2 pairs has them at 34
// and 21. Lower pairs reach further out, rise less and are darker. The height has to exceed 13 *
// (leafPairs - 1), or the lowest pair sinks below the foot.
void sapling(Model& m, float height, int leafPairs)
{
    m.rod({}, {0, height, 0}, 3.2f, 2.2f, leafPairs > 1 ? darkTimber : leaf);
    for (int i = 0; i < leafPairs; ++i) {
        const Vector3 node{0, height - 13.0f * i, 0};
        // The two leaves of a pair are half a turn apart. Odd pairs turn a little further so that
        // they don't hide behind the pair above.
        for (const float turns : {0.36f, 0.86f})
            blade(m, node, node + around(turns + 0.07f * (i % 2), 23 + 2.0f * i, 14 - 4.0f * i), 15,
                mixed(0x98dc40, 0x40a838, 0.4f * i));
    }
}

void boxWithSapling(Model& m)
{
    inPlantingBox(m, [&] { sapling(m, 17, 1); });
}

void basketWithSapling(Model& m)
{
    inPlantingBasket(m, [&] { sapling(m, 34, 2); });
}

void barrelWithSapling(Model& m)
{
    inPlantingBarrel(m, [&] {
        sapling(m, 32, 2);
        foliage(m, {0, 46, 0}, 20, 0x68c038, 2, 16);
    });
}

void grove(Model& m, int size)
{
    mound(m, 30 + 7.0f * size);
    m.placed({-4, 3, -4}, 0.74f + 0.16f * size, 0, [&] { tree(m, 0x4fb238, size); });
    // These checks add up, so a Big grove also has the tree of a Medium one.
    if (size >= Medium) m.placed({24, 3, -10}, 0.56f, 0, [&] { tree(m, 0x88cc34, 4); });
    if (size >= Big) m.placed({-14, 3, 27}, 0.6f, 0, [&] { tree(m, 0x88cc34, 5); });
    m.placed({18.0f + 3 * size, 4, 16.0f + 3 * size}, 0.55f, 20, [&] { logs(m, 2, 44, bark.tinted(0xc88448)); });
}

// A pine on a thick bare trunk, which the scenery's firs don't have.
void oldPine(Model& m, Vector3 foot, float scale, unsigned rgb)
{
    m.placed(foot, scale, 0, [&] {
        put(m, &rootedStump, {}, 0.62f);
        m.drum({}, 10, 34, bark);
        m.placed({0, 14, 0}, 0.95f, 0, [&] { pine(m, rgb); });
    });
}

void pineStand(Model& m, int size)
{
    patch(m, {}, 38 + 3.0f * size, soil.tinted(0xb88850));
    // Small has this pine alone, and each larger size adds one, up to four for Huge. The main pine
    // also grows, from a scale of 0.78 to 1.08.
    oldPine(m, {-8, 0, -8}, 0.78f + 0.1f * size, 0x1f8458);
    if (size >= Medium) oldPine(m, {20, 0, -22}, 0.5f + 0.08f * size, 0x2c9c64);
    if (size >= Big) oldPine(m, {-24, 0, 19}, 0.5f + 0.09f * size, 0x2c9c64);
    if (size == Huge) oldPine(m, {4, 0, 26}, 0.55f, 0x44ac60);
    put(m, &rootedStump, {22, 0, 16}, 0.58f);
    axe(m, {16, 25, 19}, {37, 41, 2});
}

void giantOak(Model& m)
{
    const Vector3 foot{-20, 0, -22};
    const Stuff oakBark = bark.tinted(0xb07848);
    m.ball({-12, 0, -26}, 66, {0x5cac3c}, 0.25f);
    m.rod(foot, foot + Vector3{0, 130, 0}, 47, 27, oakBark);
    // The roots start 26 from the axis, well inside the trunk, whose radius is still about 40 at
    // that height, so their upper ends stay hidden.
    for (const float turns : {0.0f, 0.42f, 0.6f, 0.85f})
        m.curve(foot + around(turns, 26, 44), foot + around(turns, 42, 10), foot + around(turns, 64, 4), 16, 6,
            oakBark.grained(Grain::Plain));
    oldPine(m, {60, 0, -52}, 0.8f, 0x1f8458);
    foliage(m, {-22, 146, -24}, 60, 0x44a838, 1, 40);
    foliage(m, {26, 122, -46}, 38, 0x5cb838, 2);
    foliage(m, {-56, 122, 14}, 38, 0x6cc038, 3);
    put(m, &toadstool, {30, 6, 4}, 1.2f);
}

void logCargo(Model& m)
{
    m.placed({}, 0.85f, 0, [&] { logs(m, 2, 42, bark.tinted(0xb87844)); });
}
}

void woodSource(Model& m, int level)
{
    // The values fill SourceLook's fields by position, so their order has to follow the struct.
    // Medium is secondObstacle, which makes level 9 a Medium stand and level 10 a Huge one.
    SourceLook{{&boxWithSapling, &basketWithSapling, &barrelWithSapling}, &grove, &pineStand, &weeds, Medium}.build(
        m, level);
}

void woodMine(Model& m, int level)
{
    MineLook{&giantOak, &timberPortal, &logCargo, 0x3fa8e0}.build(m, level);
}

}
