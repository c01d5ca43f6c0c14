/*
 * Composes the hay models, from pots of grass through ricks to weathered bales, and a hill with a
 * windmill for the mine. The exported functions at the end pass function pointers to a look, whose
 * build draws into the model for a level. Scenes that take a size add ricks or bales at
 * thresholds, so a larger size mostly extends the smaller scene. The bales come from the shared
 * materials, while tufts, ricks and sails are built here and reused at several scales.
 */
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"

// Hay begins as grass, dries in ricks and is found as forgotten bales in tall weeds. Its mine lies under a windmill.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr unsigned lushGrass = 0x48b830, dryGrass = 0xd8b050;

// Each tuft is 3 percent shorter than the one before: five at height 27 end at 23.76. A count
// above 34 would make the height negative.
void grassTufts(Model& m, Vector3 centre, int count, float height)
{
    for (int i = 0; i < count; ++i)
        sprout(m, centre + spread(i, 7.5f), height * (1 - 0.03f * i), mixed(lushGrass, 0xb0e040, scatter(i)));
}

void pailWithGrass(Model& m)
{
    pail(m, lacquer(Tint::violet));
    m.ball({0, 28, 0}, 19, soil, 0.2f);
    grassTufts(m, {0, 29, 0}, 5, 27);
}

void trayWithGrass(Model& m)
{
    tray(m, {}, {72, 17, 46}, planks.tinted(0xa078e8), soil);
    for (const float x : {-17.0f, 17.0f}) grassTufts(m, {x, 13, 0}, 5, 29);
    blossom(m, {2, 36, 12}, 7, Tint::white);
}

void artificialLawn(Model& m)
{
    const Stuff turf{0x38b048, Grain::Fur};
    m.box({}, {80, 7, 78}, lacquer(Tint::violet));
    m.box({0, 7, 0}, {74, 5, 72}, turf);
    for (const float z : {-6.0f, 22.0f}) m.paint(Shape::box({-40, z, 80, 14}), 0x78d850, Model::From::Top);
    // The rolled turf has radius 18 around height 29, so its underside at 11 dips one below the
    // lawn's top at 12 and leaves no gap. The spiral rings below are painted from the side around
    // the same axis.
    m.rod({-37, 29, -20}, {37, 29, -20}, 18, turf);
    for (const float radius : {15.0f, 8.0f}) m.paint(Shape::ring({-20, 29}, radius, 3.5f), 0x7c4c2c, Model::From::Side);
    for (const Vector3 at : {Vector3{-22, 15, 22}, {2, 15, 10}, {14, 15, 26}}) blossom(m, at, 7, Tint::white);
}

// Drawn for a radius of 30 and scaled to the one asked for, so the height follows: radius 45 gives
// a rick 96 high. The tiers overlap by 4, at 22 to 26 and 42 to 46, to hide the joints.
void hayRick(Model& m, Vector3 foot, float radius)
{
    m.placed(foot, radius / 30, 0, [&] {
        m.rod({}, {0, 26, 0}, 27, 30, straw.tinted(0xe8b43c).rounded(4));
        m.rod({0, 22, 0}, {0, 46, 0}, 33, 20, straw);
        m.rod({0, 42, 0}, {0, 64, 0}, 23, 4, straw.tinted(0xfcd860));
        m.drum({0, 58, 0}, 2.4f, 17, darkTimber);
        m.drum({0, 59, 0}, 7, 4, {Tint::violet});
    });
}

void hayMeadow(Model& m, int size)
{
    patch(m, {}, 36 + 5.0f * size, {0xf0d880});
    hayRick(m, {-5, 2, -5}, 25 + 5.5f * size);
    if (size >= Medium) hayRick(m, {-12, 2, 28}, 16);
    if (size >= Big) hayRick(m, {28, 2, -10}, 19);
    pitchfork(m, {24.0f + 2 * size, 2, 22.0f + 2 * size}, {18, 56, 12});
}

// Three stalks stand a third of a turn apart around a green sprout. For height 100 they rise 100,
// 90 and 80, and the thick ear covers the last fifth of each stalk.
void dryWeeds(Model& m, Vector3 foot, float height)
{
    sprout(m, foot, height * 0.7f, 0xb0a840);
    for (int i = 0; i < 3; ++i) {
        const Vector3 top = foot + around(i / 3.0f + foot.x, height * 0.2f, height * (1 - 0.1f * i));
        m.rod(foot, top, 1.5f, {dryGrass});
        m.limb(foot + (top - foot) * 0.8f, top, 3.6f, 1.8f, {0xf0d488});
    }
}

void forgottenBales(Model& m, int size)
{
    patch(m, {}, 37 + 3.0f * size, soil.tinted(0xc8a060));
    dryWeeds(m, {-24, 0, -14}, 58 + 12.0f * size);
    dryWeeds(m, {8, 0, -28}, 52 + 12.0f * size);
    // The lone bale belongs to the smallest size and is replaced, not joined, by the pair from
    // Medium on.
    if (size == Small) put(m, &roundBale, {2, 0, 4}, 1.15f, 15);
    if (size >= Medium)
        for (const float x : {-19.0f, 21.0f}) put(m, &roundBale, {x, 0, 0}, 1.02f);
    // The lower bales have radius 20.4 and centres 40 apart. A third that just touched them would
    // stand about 35.6 up, so 34 presses it a little into both.
    if (size >= Big) put(m, &roundBale, {1, 34, -2}, 1.02f);
    if (size == Huge) {
        put(m, &roundBale, {22, 0, 30}, 0.72f, 30);
        facingPlayer(m, {-24, 0, 26}, 1, [&] { spokedWheel(m, {0, 20, 0}, 20, 3, darkTimber, timber); });
    }
}

void windmillSails(Model& m)
{
    // The extra 30 degrees keep the four sails off an upright cross. Each cloth spans x 1 to 17,
    // starting inside the beam, so it hangs on one side of it.
    for (int i = 0; i < 4; ++i)
        m.tilted({}, {0, 0, 1}, 90.0f * i + 30, [&] {
            m.box({}, {4, 56, 4}, darkTimber);
            m.box({9, 14, 0}, {16, 41, 2}, {Tint::cream, Grain::Planks});
        });
    m.ball({0, 0, 2}, 6, lacquer(Tint::violet));
}

void windmillHill(Model& m)
{
    m.ball({-16, 0, -28}, 66, straw, 1.15f);
    m.rod({-22, 58, -34}, {-22, 132, -34}, 28, 19, plaster);
    m.rod({-22, 130, -34}, {-22, 162, -34}, 25, 2, {Tint::violet, Grain::Shingles});
    // The group turns about the tower's axis, so window, axle and sails face the same way. The
    // tower's radius is about 24.8 at height 84, which sets the window at 23 into the wall, and
    // the sails at 31 clear the cap of radius 25.
    m.placed({-22, 0, -34}, 1, 25, [&] {
        window(m, {0, 84, 23});
        m.rod({0, 128, 0}, {0, 128, 30}, 4, darkTimber);
        put(m, &windmillSails, {0, 128, 31});
    });
    hayRick(m, {54, 0, -46}, 31);
    put(m, &roundBale, {36, 0, 4}, 0.75f, 20);
    put(m, &roundBale, {-70, 0, 18}, 0.7f);
}

void barnPortal(Model& m)
{
    m.box({0, 0, -20}, {66, 52, 42}, staves.tinted(0xa070e0));
    m.gable({0, 52, -20}, {66, 20, 42}, plaster);
    roof(m, {0, 52, -20}, {66, 20, 40}, 0x7c50c8);
    m.box({0, 0, 0}, {52, 51, 4}, plaster);
    // Half a unit further forward than the plaster of equal depth; without that step the two front
    // faces would coincide and the dark doorway would not show.
    m.box({0, 0, 0.5f}, {44, 47, 4}, soot);
}

void baleCargo(Model& m)
{
    m.placed({}, 0.78f, 0, [&] { stacked(m, &hayBale, 2, {27, 20}); });
}
}

void haySource(Model& m, int level)
{
    SourceLook{{&pailWithGrass, &trayWithGrass, &artificialLawn}, &hayMeadow, &forgottenBales, &weeds, Medium}.build(
        m, level);
}

void hayMine(Model& m, int level)
{
    MineLook{&windmillHill, &barnPortal, &baleCargo, Tint::violet}.build(m, level);
}

}
