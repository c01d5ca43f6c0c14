/*
 * Composes magnolias at several scales, from single twigs in pots to a tree that crowns the mine's
 * hill. A flower is the smallest unit; crowns combine foliage balls with a few flowers, and boughs
 * end in a crown, so a change to the flower shows in almost all scenes. Colour is passed down as
 * an argument, which lets garden and wild trees share the same code. The exported functions hand
 * the scenes to a look and build it for a level.
 */
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"

// Magnolias are raised pink and grow wild in purple, on crooked trunks. Their mine lies under a tree full of birds.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr unsigned gardenPink = 0xff9cc8, wildPurple = 0xc058c8;
constexpr Stuff magnoliaBark{0x8c6458};

// A cup of petals that opens towards the player.
void magnoliaFlower(Model& m, Vector3 at, float radius, unsigned rgb)
{
    // Within this frame y is the flower's own axis, so the petals below need no knowledge of the
    // tilt.
    m.aimed(at, at + Vector3{0.25f, 1, 0.35f}, [&] {
        // Outer petals lean far out. Stretched by 1.9 they have a half length of 0.57 radius
        // around a centre at 0.55, so they start at the heart and reach about 1.12 radii.
        for (int i = 0; i < 6; ++i)
            m.aimed(
                {}, around(i / 6.0f, 1, 0.55f), [&] { m.ball({0, radius * 0.55f, 0}, radius * 0.3f, {rgb}, 1.9f); });
        // The inner three rise more steeply and are paler, which forms the cup around the yellow
        // heart.
        for (int i = 0; i < 3; ++i)
            m.aimed({}, around(i / 3.0f, 0.45f, 1),
                [&] { m.ball({0, radius * 0.45f, 0}, radius * 0.26f, {mixed(rgb, Tint::white, 0.65f)}, 1.9f); });
        m.ball({0, radius * 0.62f, 0}, radius * 0.17f, {Tint::yellow});
    });
}

void floweringCrown(Model& m, Vector3 centre, float radius, unsigned rgb)
{
    // A darker, flattened core fills the gaps between the lighter balls and gives them depth.
    m.ball(centre, radius * 0.9f, {mixed(rgb, 0x902868, 0.3f)}, 0.66f);
    for (int i = 0; i < 12; ++i)
        m.ball(centre + spread(i, radius * 0.23f, radius * (0.36f - 0.036f * i)), radius * 0.36f,
            {mixed(rgb, Tint::white, 0.2f * scatter(i))}, 0.8f);
    // The three flowers sit at -0.16, 0.14 and 0.44 of a turn, on one side of the crown instead of
    // all round it. Their size has a fixed part, so small crowns keep readable flowers: crown 20
    // gives 11, crown 50 gives 17.
    for (int i = 0; i < 3; ++i)
        magnoliaFlower(m, centre + around(0.14f + 0.3f * (i - 1), radius * 0.62f, radius * 0.42f), 7 + radius * 0.2f,
            mixed(rgb, Tint::white, 0.62f));
    for (const float turns : {0.0f, 0.3f})
        blade(m, centre + around(turns, radius * 0.7f), centre + around(turns, radius + 11, -3), 10, 0x30a050);
}

void magnoliaTwig(Model& m, Vector3 tip, float radius)
{
    // The bend lies straight above the root at 0.6 of the tip's height, so the twig rises upright
    // before it swings out to the tip.
    m.curve({}, {0, tip.y * 0.6f, 0}, tip, 3, 2, magnoliaBark);
    for (const float turns : {0.4f, 0.85f}) blade(m, tip, tip + around(turns, radius * 1.3f, -3), 10, 0x40b048);
    magnoliaFlower(m, tip, radius, gardenPink);
}

void boxWithMagnolia(Model& m)
{
    inPlantingBox(m, [&] { magnoliaTwig(m, {0, 16, 0}, 18); });
}

void basketWithMagnolia(Model& m)
{
    inPlantingBasket(m, [&] {
        magnoliaTwig(m, {8, 30, -10}, 18);
        magnoliaTwig(m, {-8, 18, 12}, 17);
    });
}

void barrelWithMagnolia(Model& m)
{
    inPlantingBarrel(m, [&] {
        magnoliaTwig(m, {-3, 44, -3}, 19);
        magnoliaTwig(m, {17, 24, -11}, 17);
        magnoliaTwig(m, {-10, 21, 18}, 17);
    });
}

void magnoliaGarden(Model& m, int size)
{
    const float height = 52 + 16.0f * size;
    mound(m, 30 + 7.0f * size);
    m.rod({-3, 0, -3}, {-3, height, -3}, 7 + size, 4.5f, magnoliaBark);
    // The crown's centre is 6 above the trunk's end, which buries that end in the foliage.
    floweringCrown(m, {-3, height + 6, -3}, 28 + 5.0f * size, gardenPink);
    if (size >= Medium) magnoliaFlower(m, {6, 8, 27}, 13, gardenPink);
    if (size >= Big) m.placed({26, 6, 8}, 1, 0, [&] { magnoliaTwig(m, {3, 18, 0}, 15); });
}

// The bough thins to half its thickness, and the crown is centred 4 above its end to cover it.
void crookedBough(Model& m, Vector3 from, Vector3 bend, Vector3 to, float thickness, float crown, unsigned rgb)
{
    m.curve(from, bend, to, thickness, thickness * 0.5f, magnoliaBark.tinted(0x98706c));
    floweringCrown(m, to + Vector3{0, 4, 0}, crown, rgb);
}

void wildMagnolia(Model& m, int size)
{
    const float height = 58 + 17.0f * size;
    m.rock({-2, 0, -2}, {64 + 4.0f * size, 22 + 2.0f * size, 64 + 4.0f * size}, 6, lavaRock);
    crookedBough(m, {0, 12, 0}, {-22, height * 0.55f, 16}, {-2, height, -8}, 9 + size, 26 + 1.5f * size, wildPurple);
    if (size >= Medium) crookedBough(m, {-4, 24, 2}, {16, 26, -10}, {19, height * 0.6f, -12}, 6, 19, wildPurple);
    if (size >= Big) crookedBough(m, {-6, 30, 6}, {-16, 34, 22}, {-13, height * 0.62f, 19}, 6, 20, wildPurple);
    // This bough has fixed coordinates because it appears at one size; the others follow the
    // tree's height.
    if (size == Huge) crookedBough(m, {4, 14, 6}, {18, 14, 16}, {20, 36, 18}, 5, 17, wildPurple);
}

// It perches on the origin, looks along z and is 42 high.
void perchedParrot(Model& m)
{
    m.limb({0, 6, -5}, {0, -16, -13}, 4.5f, 2, {Tint::blue});
    m.egg({0, 14, 0}, {9, 14, 9}, {Tint::red});
    // The wing spans heights 1 to 25, so the yellow band from 14 colours its upper half. It must
    // stay in the group, right after the wing.
    m.mirrored([&] {
        m.egg({8, 13, -2}, {3.5f, 12, 7}, {Tint::blue});
        m.band(14, 26, Tint::yellow);
    });
    m.ball({0, 31, 2}, 9, {Tint::red});
    for (const float x : {-6.0f, 6.0f}) m.spot({x, 34, 8}, 3.8f, Tint::white), m.spot({x, 34, 8}, 1.9f, Tint::ink);
    m.limb({0, 31, 10}, {0, 26, 14}, 4, 1.2f, {Tint::cream});
}

void birdHouse(Model& m)
{
    m.drum({}, 3, 62, darkTimber);
    m.box({0, 60, 0}, {24, 24, 22}, staves.tinted(0x48c8c0));
    m.paint(Shape::disc({0, 74}, 5.5f), soot.rgb);
    m.gable({0, 84, 0}, {24, 11, 22}, plaster);
    roof(m, {0, 84, 0}, {24, 11, 18}, Tint::yellow);
}

void parrotTree(Model& m)
{
    m.rock({-18, 0, -28}, {128, 92, 112}, 3, lavaRock);
    m.rock({-64, 0, 10}, {50, 50, 50}, 12, lavaRock);
    m.rock({36, 0, -16}, {56, 46, 56}, 5, lavaRock);
    // The boughs start at 70 to 84, inside the main rock of height 92, so their cut ends stay
    // hidden. Lowering that rock means lowering these points too.
    crookedBough(m, {-18, 70, -28}, {-40, 110, -16}, {-20, 150, -36}, 16, 50, gardenPink);
    crookedBough(m, {-18, 84, -28}, {20, 84, -40}, {36, 118, -52}, 10, 36, gardenPink);
    crookedBough(m, {-24, 84, -22}, {-50, 84, 0}, {-60, 114, 14}, 10, 32, gardenPink);
    put(m, &birdHouse, {68, 0, -50}, 0.9f, 20);
    put(m, &perchedParrot, {42, 42, -8}, 1.35f, 5);
}

void magnoliaCargo(Model& m)
{
    rosette(m, {0, 2, 0}, 6, {24, 4}, 12, 0x40b048);
    for (const Vector3 at : {Vector3{-12, 3, 2}, {12, 3, 2}, {0, 11, -3}}) magnoliaFlower(m, at, 15, gardenPink);
}
}

void magnoliaSource(Model& m, int level)
{
    SourceLook{
        {&boxWithMagnolia, &basketWithMagnolia, &barrelWithMagnolia}, &magnoliaGarden, &wildMagnolia, &jungleFloor, Big}
        .build(m, level);
}

void magnoliaMine(Model& m, int level)
{
    MineLook{&parrotTree, &thatchedPortal, &magnoliaCargo, 0xb058c8, tropicalYard}.build(m, level);
}

}
