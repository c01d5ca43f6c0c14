/*
 * Builds the hammers of the builder's chain and sets the one for the level on a plank. The hammers
 * share hammerGrip, which slips a thicker coloured sleeve over the handle that was built before
 * it. Plank, nail and the place of the hammer grow together with the level, so their sums must be
 * changed together. The level must be 0 to 4, as it indexes the array directly.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/props.h"

#include <array>

// Each hammer is built upright from the end of its handle, with its head along x.
namespace quarrytide::toy {

namespace {
void hammerGrip(Model& m, float length, float radius, unsigned rgb)
{
    m.limb({0, 3, 0}, {0, length, 0}, radius, lacquer(rgb));
    // Darker rings start at 7 and repeat every 6, stopping 2 short of the end. A length of 24
    // gives rings at 7, 13 and 19.
    for (float y = 7; y < length - 2; y += 6) m.band(y, y + 1.6f, mixed(rgb, Tint::ink, 0.4f));
}

void mallet(Model& m)
{
    m.limb({0, 3, 0}, {0, 54, 0}, 4.4f, 3.6f, darkTimber);
    m.rod({-17, 42, 0}, {17, 42, 0}, 11.5f, timber.rounded(3));
    m.mirrored([&] { m.paint(Shape::box({10, 28, 2.4f, 28}), darkTimber.rgb); });
}

void sledgehammer(Model& m)
{
    m.rod({}, {0, 74, 0}, 4.4f, timber);
    hammerGrip(m, 24, 5.4f, Tint::blue);
    m.softBox({0, 49, 0}, {46, 22, 22}, 4, {0x7c88a4, Grain::Plain, 0.6f});
    m.mirrored([&] { m.paint(Shape::box({17, 45, 8, 30}), silver.rgb); });
}

void proHammer(Model& m)
{
    m.rod({}, {0, 60, 0}, 4.6f, silver);
    hammerGrip(m, 32, 6.4f, 0x484460);
    m.rod({0, 44, 0}, {0, 56, 0}, 5.5f, 9, lacquer(Tint::orange));
    m.rod({-20, 66, 0}, {20, 66, 0}, 14, lacquer(Tint::orange));
    // The lightning goes on the orange head, so it is painted before the silver caps are built.
    m.paint(Shape::polygon({{-2, 78}, {6, 78}, {2, 71}, {7, 71}, {-4, 60}, {-1, 68}, {-6, 68}}, 0.5f), Tint::white);
    m.mirrored([&] { m.rod({17, 66, 0}, {28, 66, 0}, 16, silver.rounded(3)); });
}

void megaHammer(Model& m)
{
    m.rod({}, {0, 60, 0}, 5.4f, gold);
    hammerGrip(m, 36, 7, Tint::violet);
    m.ball({0, 2, 0}, 8.5f, gold);
    m.softBox({0, 52, 0}, {44, 32, 30}, 6, lacquer(Tint::red));
    m.mirrored([&] {
        m.rod({17, 68, 0}, {34, 68, 0}, 17, 21, gold.rounded(3));
        m.rod({20, 68, 0}, {23, 68, 0}, 20, silver);
    });
    m.rod({0, 83, 0}, {0, 94, 0}, 7, 1.5f, gold);
    star(m, {0, 68, 16}, 13);
}
}

void clawHammer(Model& m)
{
    m.rod({}, {0, 56, 0}, 3.8f, timber);
    hammerGrip(m, 22, 5, Tint::red);
    m.softBox({0, 47, 0}, {15, 15, 12}, 3, silver);
    m.rod({-15, 55, 0}, {0, 55, 0}, 4.6f, silver);
    m.rod({-22, 55, 0}, {-14, 55, 0}, 7.6f, silver);
    // The two prongs spread as they bend down, from 2.8 off the middle to about 3.9, and taper
    // from 4.6 to 1.5.
    for (const float z : {-2.8f, 2.8f}) m.curve({4, 56, z}, {19, 58, z}, {24, 44, z * 1.4f}, 4.6f, 1.5f, silver);
}

// The hammer stands aslant on a plank with a nail in it.
void builderPiece(Model& m, int level)
{
    constexpr std::array hammers{&mallet, &clawHammer, &sledgehammer, &proHammer, &megaHammer};
    m.placed({}, 1, 20, [&] {
        m.box({}, {46 + 6.0f * level, 6 + 1.0f * level, 22 + 2.0f * level}, planks);
        // The nail starts at the ground inside the plank. Its head is at 16 + level and the
        // plank's top at 6 + level, so 10 of the nail shows whatever the level.
        m.drum({14 + 2.0f * level, 0, 5}, 1.6f, 16.0f + level, silver);
        m.drum({14 + 2.0f * level, 16.0f + level, 5}, 4, 2, silver);
    });
    // The foot of the hammer is at 6 + level, exactly the top of the plank.
    facingPlayer(m, {-12, 6.0f + level, 12}, 1, [&] { m.tilted({}, {0, 0, 1}, -22, [&] { hammers[level](m); }); });
}

}
