/*
 * Composes flower pots, meadows and straw hives for one resource, and a hive the size of a hill
 * for its mine. One bunch of flowers and one hive are drawn around the origin and reused at
 * different counts and scales throughout. The exported functions wrap pointers to the scenes in a
 * look and build it for a level.
 */
#include "world/art/families/families.h"
#include "world/art/kit/nature.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"

// The retired beehive resource: flowers for the bees, and hives in meadows and on rocks. Its mine is a giant skep.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

void meadowFlowers(Model& m, int count)
{
    rosette(m, {}, 5, {18, 9}, 9, Tint::green);
    for (int i = 0; i < count; ++i) {
        // Stems share the origin and get shorter with the index, so a bunch has a clear tallest
        // flower: three of them rise to 31, 28 and 25.
        const Vector3 top = spread(i, 11, 22 + 3.0f * (count - i));
        m.rod({}, top, 1.6f, leaf);
        blossom(m, top, 10, i % 2 ? Tint::white : Tint::violet);
    }
}

void boxWithFlower(Model& m)
{
    inPlantingBox(m, [&] { meadowFlowers(m, 1); });
}

void basketWithFlowers(Model& m)
{
    inPlantingBasket(m, [&] { meadowFlowers(m, 3); });
}

void barrelWithFlowers(Model& m)
{
    inPlantingBarrel(m, [&] { meadowFlowers(m, 5); });
}

void strawSkep(Model& m, Vector3 foot, float radius)
{
    m.placed(foot, radius / 21, 25, [&] {
        constexpr std::array radii{20.0f, 21.0f, 19.5f, 16.0f, 10.0f};
        // Dividing 7 by the radius flattens each ball to a half height of 7, whatever its width.
        // With centres 8 apart, neighbours overlap by 6 and read as coiled rings.
        for (int i = 0; i < 5; ++i) m.ball({0, 5 + 8.0f * i, 0}, radii[i], straw, 7 / radii[i]);
        m.egg({0, 18, 18}, {5, 5.5f, 3.5f}, soot);
    });
}

void beeMeadow(Model& m, int size)
{
    mound(m, 30 + 7.0f * size);
    strawSkep(m, {-5, 6, -5}, 21 + 6.0f * size);
    m.placed({20, 3, 18}, 0.7f, 0, [&] { meadowFlowers(m, 1 + size); });
    bee(m, {14, 52 + 12.0f * size, -16}, 0.7f);
}

void wildHives(Model& m, int size)
{
    m.placed({}, 0.85f + 0.07f * size, 0, [&] {
        boulders(m, stone, 2 + size, size);
        strawSkep(m, {-6, 40, -6}, 16 + 2.0f * size);
    });
}

void giantSkep(Model& m)
{
    // The hive already turns itself by 25 degrees; the 180 added here point its dark entrance away
    // from z.
    m.placed({-16, 0, -30}, 1, 180, [&] { strawSkep(m, {}, 62); });
    m.placed({58, 0, -30}, 1.5f, 0, [&] { meadowFlowers(m, 5); });
    bee(m, {30, 124, -44}, 1.3f);
}

void skepCargo(Model& m)
{
    for (const float x : {-11.0f, 11.0f}) strawSkep(m, {x, 0, 0}, 12);
}
}

void beehiveSource(Model& m, int level)
{
    SourceLook{{&boxWithFlower, &basketWithFlowers, &barrelWithFlowers}, &beeMeadow, &wildHives, &weeds, Medium}.build(
        m, level);
}

void beehiveMine(Model& m, int level)
{
    MineLook{&giantSkep, &timberPortal, &skepCargo, Tint::violet}.build(m, level);
}

}
