/*
 * Builds bananas as a source and as a temple mine. A single banana is the base of the hand, which
 * fills the containers and the mine's cargo, while bananaPlant carries its own bunch and serves
 * both the plantation and the wild growth. bananaSource and bananaMine pass these builders on as
 * function pointers, and the look objects build what belongs to the level. Extra plants appear
 * from a given size upwards, which relies on the order of the Size values.
 */
#include "world/art/kit/nature.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"
#include "world/art/resources/works_parts.h"

// Bananas ripen on bright plants and grow wild on dark ones. Their mine is a temple that the jungle has taken.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr Stuff bananaPeel{0xffd830, Grain::Plain, 0.3f}, templeStone{0xc4c4a4, Grain::Blocks};

// It lies in x and y, curves upwards and is 38 long.
void banana(Model& m)
{
    pipework(m, {{-9, 7, 0}, {-3, 5.2f, 0}, {3, 5.2f, 0}, {9, 7, 0}}, 5.2f, bananaPeel);
    // The ends start at x = 9 with the radius of the middle part, so the joint is smooth. The tip
    // and the stem follow outside the mirroring, because they differ.
    m.mirrored([&] { m.limb({9, 7, 0}, {17, 14, 0}, 5.2f, 2.8f, bananaPeel); });
    m.ball({18.5f, 15.6f, 0}, 1.9f, darkTimber);
    m.limb({-17, 14, 0}, {-19, 21, 0}, 2.2f, {0x90a830});
}

void bananaHand(Model& m)
{
    // The hand turns around x = -19, where the stems are: each banana is moved by 19 so that its
    // stem lies on that pivot. The middle one is raised by 2 to lie over its neighbours.
    for (int i = -1; i <= 1; ++i)
        m.placed({-19, 0, 0}, 1, 19.0f * i, [&] { put(m, &banana, {19, -2.0f * std::abs(i) + 2, 0}); });
}

// It hangs from its top.
void bananaBunch(Model& m, Vector3 top, float scale)
{
    m.placed(top, scale, 0, [&] {
        m.rod({}, {0, -32, 0}, 2.4f, leaf);
        for (int tier = 0; tier < 3; ++tier)
            for (int i = 0; i < 6; ++i) {
                // Each tier is turned by half a step against the one above, and is 8 lower and 1.6
                // narrower. Tier 1 has y = -22 and reach = 10.4: its fruit bends at 8.4 from the
                // stalk and points up to a tip at 11.4 and y = -11.
                const float turns = (i + 0.5f * tier) / 6, y = -14 - 8.0f * tier, reach = 12 - 1.6f * tier;
                m.limb(around(turns, 3, y), around(turns, reach - 2, y + 2), 2.6f, 4, bananaPeel);
                m.limb(around(turns, reach - 2, y + 2), around(turns, reach + 1, y + 11), 4, 2, bananaPeel);
                m.spot(around(turns, reach + 1.4f, y + 13), 1.8f, 0x6c5020);
            }
        m.limb({0, -35, 0}, {0, -42, 0}, 4.2f, 1.2f, {0xa03868});
    });
}

// It is 100 high. Its leaves leave the side towards the player open, where the fruit hangs.
void bananaPlant(Model& m, Vector3 foot, float scale, unsigned leaves, bool bears = true)
{
    m.placed(foot, scale, 0, [&] {
        const Vector3 crown{0, 66, 0};
        m.rod({}, crown, 9, 5.5f, {mixed(leaves, 0xd8b060, 0.65f), Grain::Straw});
        for (int i = 0; i < 7; ++i) {
            // The seven leaves go from 0.3 to 0.948 of a turn. That leaves a gap of about 127
            // degrees whose middle is near 0.125, the diagonal between +x and +z. Another count or
            // step would close the gap or turn it away.
            const float turns = 0.3f + 0.108f * i, rise = i % 2 ? 30 : 14;
            const Vector3 bend = crown + around(turns, 22, rise);
            const unsigned tone = mixed(leaves, 0xc4ec52, i % 2 ? 0.3f : 0);
            // A leaf is two blades with a bend. The first runs a quarter past the bend and the
            // second starts at 0.7 of the way to it, so the overlap hides the joint.
            blade(m, crown, crown + (bend - crown) * 1.25f, 17, tone);
            blade(m, crown + (bend - crown) * 0.7f, crown + around(turns, 44, rise - 8), 20, tone);
        }
        // This leaves just the lambda; placed still finishes its work.
        if (!bears) return;
        m.curve(crown, {6, 82, 8}, {12, 70, 15}, 3, 2.4f, leaf);
        // The bunch hangs from the end of the stalk above, so both points must stay equal. At 1.1
        // its lowest part ends near 70 - 46 = 24, clear of the ground.
        bananaBunch(m, {12, 70, 15}, 1.1f);
    });
}

void bagOfBananas(Model& m)
{
    m.placed({}, 0.9f, 0, [&] {
        openSack(m, 0x28a888);
        m.ball({0, 29, 0}, 17, bananaPeel.tinted(0xc89820), 0.3f);
        put(m, &bananaHand, {0, 31, 0}, 1, 40);
    });
}

void bananaForm(Model& m)
{
    tray(m, {}, {68, 18, 52}, planks, {0x189878});
    for (const float x : {-15.0f, 15.0f}) put(m, &bananaHand, {x, 15, 0}, 1, 75);
}

void bananaTrough(Model& m)
{
    trough(m, staves.tinted(0x28a888), bananaPeel.tinted(0xc89820));
    for (const float x : {-20.0f, 20.0f}) put(m, &bananaHand, {x, 32, 0}, 0.95f, 70);
    put(m, &bananaHand, {0, 42, 0}, 1.1f, 40);
}

void plantation(Model& m, int size)
{
    mound(m, 30 + 7.0f * size);
    bananaPlant(m, {-4, 3, -4}, 0.8f + 0.2f * size, 0x48b838);
    if (size >= Medium) put(m, &bananaHand, {-4, 6, 28}, 0.75f, 30);
    if (size >= Big) bananaPlant(m, {22, 3, -6}, 0.62f, 0x70c838);
}

void wildBananas(Model& m, int size)
{
    constexpr unsigned jungleGreen = 0x14905c;
    m.rock({-2, 0, -2}, {66 + 4.0f * size, 20 + 4.0f * size, 66 + 4.0f * size}, 6, lavaRock);
    // The foot stays 8 + size below the full height of the rock, so the plant rises with it and
    // its base is sunk in.
    bananaPlant(m, {-6, 12 + 3.0f * size, -6}, 0.7f + 0.14f * size, jungleGreen);
    // The second plant bears fruit at the largest size alone.
    if (size >= Medium) bananaPlant(m, {20, 6, -8}, 0.45f + 0.07f * size, jungleGreen, size == Huge);
    if (size >= Big) bananaPlant(m, {-12, 6, 19}, 0.45f + 0.07f * size, jungleGreen);
    rosette(m, {22, 4, 22}, 7, {19, 16}, 9, 0x20a868);
}

void jungleTemple(Model& m)
{
    for (int i = 0; i < 3; ++i) {
        // The steps stand on each other at 0, 32 and 64, and each is 26 narrower and less deep
        // than the one below, which leaves the ledges. The green band runs from 4 below a step's
        // top to 1 above it.
        m.pyramid({-22, 32.0f * i, -30}, {118 - 26.0f * i, 32, 112 - 26.0f * i}, templeStone, 0.88f);
        m.band(32.0f * i + 28, 32.0f * i + 33, 0x68b050);
    }
    m.box({-22, 96, -30}, {34, 12, 34}, templeStone);
    // The altar ends at 96 + 12 = 108, so the great banana is sunk in by 2 and doesn't seem to
    // float.
    m.placed({-22, 106, -30}, 2.3f, 40, [&] { banana(m); });
    bananaPlant(m, {54, 0, -46}, 1.25f, 0x38ac48);
    bananaPlant(m, {-70, 30, 10}, 0.8f, 0x58c040);
    put(m, &hibiscus, {40, 0, 6}, 1.1f);
}

void idolPortal(Model& m)
{
    m.box({0, 0, -20}, {68, 74, 42}, templeStone.tinted(0xdcd8b4));
    m.box({0, 72, -20}, {74, 7, 48}, {0x68b050});
    // The stone ends at z = 1 and this dark panel at 2. It has to stand out that little, or the
    // stone would cover the doorway.
    m.box({0, 0, 0}, {44, 46, 4}, soot);
    m.box({0, 45, 2}, {56, 6, 8}, lacquer(0x189878));
    m.mirrored([&] {
        m.rod({16, 61, 0}, {16, 61, 4}, 8, gold);
        m.paint(Shape::disc({16, 61}, 3.6f), Tint::ink);
        // The teeth start at 38 and reach up to 46, 1 into the lintel. Mirroring makes four of
        // them, all within the 44 of the doorway.
        for (const float x : {6.0f, 17.0f}) m.box({x, 38, 3}, {8, 8, 4}, plaster);
    });
}

void bananaCargo(Model& m)
{
    for (const float x : {-11.0f, 11.0f}) put(m, &bananaHand, {x, 0, 0}, 0.8f, 80);
    put(m, &bananaHand, {0, 8, 0}, 0.9f, 10);
}
}

void bananaSource(Model& m, int level)
{
    SourceLook{{&bagOfBananas, &bananaForm, &bananaTrough}, &plantation, &wildBananas, &jungleFloor}.build(m, level);
}

void bananaMine(Model& m, int level)
{
    MineLook{&jungleTemple, &idolPortal, &bananaCargo, 0x189878, tropicalYard}.build(m, level);
}

}
