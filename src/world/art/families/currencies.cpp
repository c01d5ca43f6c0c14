/*
 * Builds the pictures for banknotes, crystals, experience and three kinds of energy, mostly with a
 * larger or richer model for a higher level. Money is made of notes() and bundle(), from a single
 * note up to a full case. The two bottled energies share energyBottles() and differ in the colour
 * of the juice.
 */
#include "world/art/families/families.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

namespace quarrytide::toy {

// ---- Banknotes ----------------------------------------------------------------------------------------------------

namespace {
constexpr unsigned notePaper = 0xe0f8d0, notePrint = 0x209858;

// A note, or a pile of them, lies along x and is 60 x 34.
void notes(Model& m, Vector3 foot, float degrees, int count = 1)
{
    m.placed(foot, 1, degrees, [&] {
        // Counting from the top makes the uppermost note pale whatever the count, and the ones
        // below alternate. The step of 2.4 leaves a gap of 0.2 between notes.
        for (int i = 0; i < count; ++i)
            m.box({0, 2.4f * i, 0}, {60, 2.2f, 34}, {(count - i) & 1 ? notePaper : 0x58b878u, Grain::Plain, 0, 0.8f});
        const Shape corners = Shape::disc({-27, -14}, 6) | Shape::disc({27, -14}, 6) | Shape::disc({-27, 14}, 6)
            | Shape::disc({27, 14}, 6);
        m.paint(Shape::box({-26.5f, -13.5f, 53, 27}) - corners, notePrint, Model::From::Top);
        m.paint(
            Shape::disc({}, 10.5f) | Shape::disc({-18, 0}, 3) | Shape::disc({18, 0}, 3), 0xc8f4b8, Model::From::Top);
        // Seen from the top, the second axis is z and runs towards the front, so the star is
        // turned by half to point away from it.
        m.paint(Shape::star({}, 8.5f, 4, 5, 0.5f).turned(180, {}), notePrint, Model::From::Top);
    });
}

// It is 13 high.
void bundle(Model& m, Vector3 foot, float degrees)
{
    notes(m, foot, degrees, 5);
    // Five notes are 11.8 high and 34 deep; the wrapper stands out a little on each of the sides
    // it goes around.
    m.placed(foot, 1, degrees, [&] { m.box({-18, 0, 0}, {10, 12.8f, 35.4f}, {0xffd84a, Grain::Plain, 0.3f, 1}); });
}

void moneyBag(Model& m)
{
    m.placed({-8, 0, -8}, 1.32f, 0, [&] {
        sack(m, 0xe8b870);
        m.placed(
            {}, 1, 38, [&] { m.tilted({0, 24, 28}, {1, 0, 0}, -14, [&] { coin(m, {}, 12, lacquer(0x58d088)); }); });
        for (const float lean : {-24.0f, 22.0f})
            facingPlayer(m, {0, 58, 0}, 0.46f, [&] {
                m.tilted({}, {0, 0, 1}, 90 + lean,
                    [&] { m.tilted({20, 0, lean / 8}, {1, 0, 0}, 90, [&] { notes(m, {}, 0); }); });
            });
    });
    m.placed({-8, 0, 36}, 0.66f, 0, [&] { bundle(m, {}, -8); });
    m.placed({36, 0, -4}, 0.66f, 0, [&] { bundle(m, {}, 90), bundle(m, {0, 13, 0}, 80); });
}

void moneyCase(Model& m)
{
    const Stuff leather = lacquer(0x7a48c8);
    m.placed({0, 0, 6}, 1, 8, [&] {
        m.softBox({}, {84, 22, 62}, 5, leather);
        m.band(17, 23, gold.rgb);
        // The hinge is the case's upper back edge, so the lid leans back from there.
        m.tilted({0, 21, -31}, {1, 0, 0}, -14, [&] {
            m.softBox({0, 0, -3}, {84, 60, 10}, 5, gold);
            m.paint(Shape::box({-36, 6, 72, 48}, 4), 0x8a58d8);
            star(m, {0, 39, 3}, 12);
        });
        for (int i = 0; i < 3; ++i) m.placed({25.0f * (i - 1), 20, 2}, 0.72f, 0, [&] { bundle(m, {}, 90); });
        // The second layer lies in the gaps of the first. A bundle is 13 * 0.72 = 9.4 high here,
        // which puts it at 20 + 9.4.
        for (const float x : {-13.0f, 13.0f}) m.placed({x, 29.4f, 0}, 0.72f, 0, [&] { bundle(m, {}, 90 + x / 2); });
        m.mirrored([&] { m.box({25, 9, 31}, {9, 11, 3}, gold); });
        m.curve({-11, 12, 31}, {0, 2, 48}, {11, 12, 31}, 2.6f, 2.6f, gold);
    });
}
}

void banknotes(Model& m, int level)
{
    switch (level) {
    case 0:
        return facingPlayer(m, {4, 0, 4}, 1, [&] { coin(m, {0, 21, 0}, 21, copper); });
    case 1:
        return m.placed({0, 12, 0}, 1, 25, [&] { m.tilted({}, {1, 0, 0}, 32, [&] { notes(m, {}, 8); }); });
    case 2:
        return m.placed({0, 17, 0}, 1.02f, 25, [&] {
            m.tilted({-20, 0, 4}, {1, 0, 0}, 28, [&] {
                for (int i = 0; i < 3; ++i)
                    m.placed({0, 2.6f * i, 0}, 1, 42 - 24.0f * i, [&] { notes(m, {22, 0, 0}, 0); });
            });
        });
    case 3:
        return m.placed({}, 1.14f, 0, [&] { notes(m, {0, 0, 1}, -8), bundle(m, {0, 2.4f, 0}, 12); });
    case 4:
        bundle(m, {0, 0, -19}, 0), bundle(m, {2, 0, 18}, 0);
        return bundle(m, {0, 13, 0}, 24);
    case 5:
        for (int layer = 0; layer < 3; ++layer)
            m.placed({0, 13.0f * layer, 0}, 1, 90.0f * layer + 4 * layer,
                [&] { bundle(m, {0, 0, -18}, 0), bundle(m, {0, 0, 18}, 0); });
        return bundle(m, {0, 39, 0}, 28);
    case 6:
        return moneyBag(m);
    default:
        moneyCase(m);
    }
}

// ---- Crystals -----------------------------------------------------------------------------------------------------

void crystals(Model& m, int level)
{
    if (level == 0) {
        m.ball({}, 22, {0xa8e0ff, Grain::Fur, 0.5f}, 0.4f);
        for (int i = 0; i < 6; ++i)
            m.crystal(spread(i, 7, 2), spread(i, 11, 31 - 3.4f * i), 5.5f - 0.4f * i, jewel(0x56c4ff));
        return;
    }
    if (level == 1) m.crystal({6, 0, -6}, {20, 36, -18}, 8, jewel(0x30b0ff));
    // The rock is 15 high, and the cluster is raised by just 6 further down, so its crystals are
    // rooted in the stone.
    if (level >= 3)
        m.rock({}, {50 + 8.0f * level, 15, 50 + 8.0f * level}, level, level == 5 ? gold : stone.tinted(0x8884b0));
    const unsigned rgb = level == 5 ? 0x8a62ff : level == 4 ? 0x3a84ff : 0x30b0ff;
    // The count is 1, 3, 4, 6 and 7 for levels 1 to 5, and the size goes from 56 to 104.
    m.placed({0, level >= 3 ? 6.0f : 0, 0}, 1, 0, [&] { cluster(m, rgb, level + level / 2, 44 + 12.0f * level); });
}

// ---- Experience ---------------------------------------------------------------------------------------------------

void experience(Model& m, int level)
{
    // Takes the foot and lifts the centre by 0.9 of the radius, so stars of different sizes rest
    // at the height given. The lean turns about that centre.
    const auto standingStar = [&](Vector3 foot, float radius, float lean) {
        facingPlayer(
            m, foot, 1, [&] { m.tilted({0, radius * 0.9f, 0}, {0, 0, 1}, lean, [&] { star(m, {}, radius); }); });
    };
    switch (level) {
    case 0:
        return standingStar({4, 0, 4}, 24, 0);
    case 1:
        standingStar({10, 6, -18}, 21, -16);
        return standingStar({0, 0, 12}, 27, 8);
    case 2:
        standingStar({-24, 14, 14}, 20, 20), standingStar({14, 14, -24}, 20, -20);
        return standingStar({8, 0, 8}, 33, 0);
    case 3:
        m.lathe({}, {{28, 0}, {28, 7}, {21, 9}, {19, 16}}, lacquer(Tint::sky));
        m.band(5, 8, Tint::white);
        return standingStar({4, 13, 4}, 40, 0);
    default:
        m.lathe({}, {{36, 0}, {36, 8}, {28, 10}, {24, 22}}, lacquer(Tint::violet));
        m.band(5, 9, gold.rgb);
        facingPlayer(m, {-2, 20, -2}, 1, [&] {
            // A star with 14 points, larger than the gold one and behind it, so its tips show all
            // around as rays.
            m.slab({0, 42, -4}, Shape::star({}, 50, 41, 14, 2), 5, lacquer(Tint::sky));
            star(m, {0, 42, 5}, 43);
        });
    }
}

// ---- Energy -------------------------------------------------------------------------------------------------------

namespace {
// A round flask with a bolt on its belly. At a scale of 1 it is 46 wide and 64 high.
void energyBottle(Model& m, Vector3 foot, float scale, unsigned juice, const Stuff& stopper = timber)
{
    m.placed(foot, scale, 36, [&] {
        m.lathe({}, smoothed({{13, 0}, {25, 7}, {25, 31}, {8, 41}, {8, 53}}), {0xd8f6ff, Grain::Plain, 1.2f, 2, 0.2f});
        // Fills the flask up to 39; the paler strip at the top of it, painted afterwards, marks
        // the surface.
        m.band(-1, 39, juice);
        m.band(37, 39, mixed(juice, Tint::white, 0.45f));
        m.ring({0, 52, 0}, {0, 1, 0}, 8.5f, 2.6f, glass.tinted(0xe4f8ff));
        m.rod({0, 52, 0}, {0, 63, 0}, 6, 7.5f, stopper);
        m.tilted({1, 31, 23}, {1, 0, 0}, -24, [&] { bolt(m, {}, 33); });
    });
}

void energyBottles(Model& m, int level, unsigned juice)
{
    switch (level) {
    case 0:
        return energyBottle(m, {}, 0.8f, juice);
    case 1:
        return energyBottle(m, {}, 1.14f, juice);
    case 2:
        energyBottle(m, {-24, 0, 12}, 0.86f, juice), energyBottle(m, {12, 0, -24}, 0.86f, juice);
        return energyBottle(m, {15, 0, 15}, 0.92f, juice);
    default:
        m.lathe({}, {{34, 0}, {34, 5}, {27, 8}, {30, 14}}, gold);
        // Set at 8 in a stand that is 14 high, so the flask sits in it and not on it.
        energyBottle(m, {0, 8, 0}, 1.56f, juice, gold);
    }
}
}

void energy(Model& m, int level)
{
    energyBottles(m, level, 0x10c890);
}

void tropicalEnergy(Model& m, int level)
{
    energyBottles(m, level, 0xff5c48);
}

// The level has no name because the picture is the same for each.
void unlimitedEnergy(Model& m, int)
{
    facingPlayer(m, {2, 0, 2}, 1, [&] {
        bolt(m, {0, 46, -6}, 88);
        const auto onLoop = [](int step) {
            const float angle = radians(10.0f * step);
            // A lying figure of eight: y swings twice while x swings once. The strands cross at x
            // 0 and y 36, where z is 14 for one and 6 for the other, so they pass in front of each
            // other.
            return Vector3{38 * std::cos(angle), 36 + 15 * std::sin(2 * angle), 10 + 4 * std::sin(angle)};
        };
        // 36 steps of 10 degrees make a full turn, so the last piece ends where the first began.
        for (int step = 0; step < 36; ++step) m.limb(onLoop(step), onLoop(step + 1), 6, lacquer(0x20c4b0));
    });
}

}
