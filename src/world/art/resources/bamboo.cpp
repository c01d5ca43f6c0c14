/*
 * Builds bamboo as a source that grows with its level and as a mine. canes does most of the work:
 * the containers, the bed, the thicket and the peaks call it with their own count, height, radius
 * and color. The two public functions hand the local builders to SourceLook and MineLook, whose
 * build takes the level. A builder with a size parameter gets larger by fixed amounts per step of
 * size.
 */
#include "world/art/kit/nature.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"
#include "world/art/resources/works_parts.h"

// Bamboo is raised as slim bright canes and grows wild as thick dark ones. Its mine lies between steep peaks.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr unsigned oldBamboo = 0x2c9c60;

// Canes that fan out a little. The first is the highest.
void canes(Model& m, int count, float height, float radius, unsigned rgb)
{
    for (int i = 0; i < count; ++i) {
        // The spacing grows with the radius, so thick canes don't run into each other.
        const Vector3 foot = spread(i, 5 + radius * 0.95f);
        // Canes towards +x and +z are kept low and bare so that they don't hide the others. With
        // radius 5 and foot.x + foot.z = 14 nearness is 0.2: the cane loses 8% of its height,
        // besides 3.5% for each one before it, and gets no leaves as 0.2 is above 0.15.
        const float nearness = (foot.x + foot.z) / (radius * 14);
        const Vector3 top = foot * 1.25f + Vector3{0, height * (1 - 0.035f * i - 0.4f * std::max(0.0f, nearness)), 0};
        bambooPole(m, foot, top, radius, mixed(rgb, 0xd8e060, 0.35f * scatter(i, count)));
        if (nearness < 0.15f)
            bambooLeaves(m, foot + (top - foot) * 0.84f, foot.x > foot.z ? 0.87f : 0.38f, 14 + 1.8f * radius);
    }
}

void bambooShoot(Model& m)
{
    // Three tapering sheaths overlap: they span 0 to 14, 7 to 20 and 14 to 26, and the last one
    // ends in a point of 0.5.
    for (int i = 0; i < 3; ++i)
        m.rod({0, 7.0f * i, 0}, {0, 14 + 6.0f * i, 0}, 8 - 1.8f * i, i == 2 ? 0.5f : 5.0f - i,
            {mixed(0xb87848, 0xe8e078, 0.5f * i)});
}

void boxWithBamboo(Model& m)
{
    inPlantingBox(m, [&] { canes(m, 2, 46, 5, freshBamboo); });
}

void basketWithBamboo(Model& m)
{
    inPlantingBasket(m, [&] { canes(m, 4, 60, 5, freshBamboo); });
}

void barrelWithBamboo(Model& m)
{
    inPlantingBarrel(m, [&] { canes(m, 6, 72, 4.6f, freshBamboo); });
}

void bambooBed(Model& m, int size)
{
    mound(m, 30 + 7.0f * size);
    canes(m, 4 + 3 * size, 72 + 19.0f * size, 4.6f, freshBamboo);
    put(m, &bambooShoot, {12.0f + 3 * size, 3, 22.0f + 3 * size}, 0.8f);
}

void bambooThicket(Model& m, int size)
{
    patch(m, {}, 38 + 3.0f * size, soil.tinted(0xb88850));
    m.placed({-4, 0, -4}, 1, 0, [&] { canes(m, 3 + 2 * size, 76 + 16.0f * size, 6.2f, oldBamboo); });
    bambooPole(m, {36, 6, 14}, {-4, 18, 30}, 6, driedBamboo);
    // The size also serves as the seed, so the stone changes its shape as the thicket grows.
    m.rock({24, 0, 26}, {26, 17, 24}, size, stone);
}

void mossyPeak(Model& m, Vector3 foot, float width, float height, int seed)
{
    // The moss is measured in shares of the peak, so it fits any size. On a peak 112 wide and 160
    // high the spots have a radius of 22.4 and lie in turn at 128 and 115.2.
    m.rock(foot, {width, height, width}, seed, stone.tinted(0xb4c0c8));
    for (int i = 0; i < 6; ++i) // Moss hangs from its top in rounded tongues.
        m.spot(foot + around(i / 6.0f, width * 0.2f, height * (0.8f - 0.08f * (i % 2))), width * 0.2f, 0x58b048);
}

void bambooPeaks(Model& m)
{
    mossyPeak(m, {-30, 0, -34}, 112, 160, 3);
    foliage(m, {-30, 140, -34}, 24, 0x48a840, 2, 14);
    mossyPeak(m, {30, 0, -46}, 80, 122, 8);
    mossyPeak(m, {-64, 0, 6}, 52, 84, 12);
    m.placed({52, 0, -22}, 1, 0, [&] { canes(m, 8, 132, 5.2f, freshBamboo); });
    // These canes start at 56 on the peak that is 84 high, so a change to its height or place must
    // be made here too.
    m.placed({-64, 56, 2}, 1, 0, [&] { canes(m, 4, 84, 5, freshBamboo); });
    put(m, &bambooShoot, {26, 0, 12}, 1.1f);
}

void lacquerGate(Model& m)
{
    m.box({0, 0, -20}, {46, 54, 42}, soot);
    m.mirrored([&] {
        // The side walls start at x = 22, 1 inside the dark block that ends at 23, which closes
        // the gap between them.
        m.box({25, 0, -20}, {6, 54, 40}, staves.tinted(driedBamboo));
        m.drum({27, 0, 2}, 5.5f, 56, lacquer(Tint::red));
    });
    m.box({0, 46, 2}, {68, 6, 6}, gold);
    pagodaRoof(m, {0, 55, -14}, {78, 20, 54}, Tint::red);
}

void bambooCargo(Model& m)
{
    // In these pairs x is the z of a pole and y its height. Poles of radius 5.5 lie 11 apart and
    // touch; the upper two rest in the hollows, half a step aside and 9.5 higher.
    for (const Vector2 at : {Vector2{-11, 6}, {0, 6}, {11, 6}, {-5.5f, 15.5f}, {5.5f, 15.5f}})
        bambooPole(m, {-25, at.y, at.x}, {25, at.y, at.x}, 5.5f, freshBamboo);
}
}

void bambooSource(Model& m, int level)
{
    SourceLook{{&boxWithBamboo, &basketWithBamboo, &barrelWithBamboo}, &bambooBed, &bambooThicket, &weeds, Big}.build(
        m, level);
}

void bambooMine(Model& m, int level)
{
    MineLook{&bambooPeaks, &lacquerGate, &bambooCargo, Tint::red}.build(m, level);
}

}
