/*
 * Builds the six cocktails, one function for each level. Most start with filledGlass, which turns
 * a profile of radius and height into a glass with its drink, and then add fruit, straws and
 * leaves at heights that suit that glass. The coconut makes its own vessel. Since the decorations
 * have fixed positions, a change to a glass's rim means moving what stands in it.
 */
#include "world/art/families/families.h"
#include "world/art/kit/nature.h"

#include <array>

// The drinks are built with x to the right of the screen and z towards the player.
namespace quarrytide::toy {

namespace {
constexpr Stuff tumblerGlass{0xdcf6ff, Grain::Plain, 1.2f, 2, 0.25f};

// A glass that is filled from a height up. The drink's color runs from the first at the bottom to the second.
void filledGlass(Model& m, const std::vector<Vector2>& profile, float from, unsigned lower, unsigned upper)
{
    // The last point of the profile is taken as the rim, so the profile must not be empty and must
    // run from the bottom up.
    const auto [radius, top] = profile.back();
    m.lathe({}, profile, tumblerGlass);
    // Each band goes up to the same height and the next one covers all but its lowest part, which
    // leaves eight steps of colour. For the blue lagoon they start at 5 and are 6.4 apart, and the
    // last, at 49.6, has the pure upper colour.
    for (int i = 0; i < 8; ++i) m.band(from + (top - 4 - from) * i / 8, top - 4, mixed(lower, upper, i / 7.0f));
    m.spot({0, top, 0}, radius - 1.5f, mixed(upper, Tint::white, 0.2f));
    m.ring({0, top, 0}, {0, 1, 0}, radius - 0.6f, 1.5f, tumblerGlass);
}

void drinkingStraw(Model& m, Vector3 foot, float height, unsigned rgb)
{
    const Vector3 knee = foot + Vector3{height * 0.22f, height, 0};
    m.rod(foot, knee, 2, lacquer(rgb));
    for (float y = foot.y + 3; y < knee.y - 3; y += 8) m.band(y, y + 3.5f, Tint::white);
    m.limb(knee, knee + Vector3{11, 4, 0}, 2, lacquer(rgb));
}

void citrusSlice(Model& m, Vector3 centre, float radius, unsigned rgb)
{
    m.tilted(centre, {1, 0, 0}, -20, [&] {
        m.rod({0, 0, -1.5f}, {0, 0, 1.5f}, radius, {rgb, Grain::Plain, 0, 1, 0.3f});
        m.paint(Shape::ring({}, radius * 0.86f, radius * 0.12f) | Shape::star({}, radius * 0.8f, radius * 0.12f, 7),
            Tint::cream);
    });
}

void parasol(Model& m, Vector3 foot, Vector3 tip, float radius, unsigned rgb)
{
    m.rod(foot, tip, 1.1f, timber);
    // The canopy is a cone half as high as its radius, measured back from the tip along the stick,
    // so it stays square to a leaning stick.
    m.rod(tip - unit(tip - foot) * (radius * 0.5f), tip, radius, 0.5f, {rgb, Grain::Stripes, 0, 1});
}

void berries(Model& m, Vector3 centre, int count, float radius, unsigned rgb)
{
    for (int i = 0; i < count; ++i)
        m.ball(centre + spread(i, radius * 0.9f, -0.25f * radius * i), radius, lacquer(rgb));
}

void raspberryPunch(Model& m)
{
    filledGlass(m, smoothed({{11, 0}, {19, 6}, {19, 30}}), 3, 0xd82860, 0xff6890);
    m.ring({20, 17, 0}, {0, 0, 1}, 8, 2.2f, tumblerGlass);
    berries(m, {-4, 37, 0}, 7, 3.2f, 0xd81848);
    blade(m, {-2, 34, -3}, {10, 45, -6}, 8, Tint::green);
}

void cherrySunrise(Model& m)
{
    // The drink starts at 24, just above the end of the thin stem at 22, which therefore stays
    // clear.
    filledGlass(m, {{14, 0}, {14, 2}, {2.4f, 5}, {2.4f, 22}, {25, 50}}, 24, 0xf03838, 0xffb428);
    m.ball({8, 54, 4}, 6, lacquer(0xd81838));
    m.curve({8, 58, 4}, {8, 68, 4}, {16, 72, 2}, 1, 1, leaf);
}

void blueLagoon(Model& m)
{
    filledGlass(m, {{15, 0}, {19, 60}}, 5, 0x2070f0, 0x48e0f0);
    drinkingStraw(m, {4, 58, -3}, 26, Tint::pink);
    citrusSlice(m, {-17, 62, 4}, 13, Tint::yellow);
}

void julep(Model& m)
{
    filledGlass(m, {{19, 0}, {19, 4}, {16, 7}, {24, 56}}, 7, 0x38b848, 0xc4f060);
    // The ice stands at 53 and is 10 high, so it rises 7 above the rim at 56.
    for (int i = 0; i < 3; ++i)
        m.placed(around(i / 3.0f, 10, 53), 1, 35.0f * i, [&] { m.box({}, {11, 10, 11}, tumblerGlass); });
    rosette(m, {-6, 64, -4}, 5, {19, 16}, 13, 0x2ca048);
    drinkingStraw(m, {9, 56, -4}, 36, Tint::green);
    citrusSlice(m, {23, 54, 10}, 12, 0x84d030);
}

void berryCocktail(Model& m)
{
    std::vector<Vector2> profile = smoothed({{3, 14}, {27, 24}, {26, 44}, {17, 58}, {23, 74}});
    // Foot and stem are put in front only after the bowl has been smoothed, so they keep their
    // sharp corners. The rim at 74 remains the last point, as filledGlass needs.
    profile.insert(profile.begin(), {{19, 0}, {19, 2}, {3, 6}});
    filledGlass(m, profile, 17, 0x7030c8, 0xf868c0);
    m.ball({0, 74, 0}, 17, {Tint::cream}, 0.6f);
    berries(m, {2, 87, 4}, 4, 5, 0x5058d8);
    drinkingStraw(m, {10, 74, -6}, 30, Tint::sky);
    parasol(m, {-6, 74, -4}, {-24, 106, -4}, 20, Tint::orange);
}

void coconutCocktail(Model& m)
{
    // The cut at 54 opens the shell to a radius of about 31.6. The white ring, 28 plus 3.8, covers
    // that edge.
    m.clipped({0, 54, 0}, {0, 1, 0}, [&] { m.ball({0, 33, 0}, 39, {0x96603a, Grain::Straw}, 0.92f); });
    m.ring({0, 54, 0}, {0, 1, 0}, 28, 3.8f, {Tint::white});
    m.drum({0, 53, 0}, 27, 2, {.rgb = 0xffe8a8, .glow = 0.6f});
    drinkingStraw(m, {10, 54, -6}, 42, Tint::red);
    parasol(m, {-4, 54, -8}, {-24, 108, -12}, 30, Tint::teal);
    citrusSlice(m, {31, 60, 8}, 15, Tint::orange);
    blade(m, {-18, 52, 28}, {-42, 48, 24}, 14, Tint::green);
    blossom(m, {-15, 55, 30}, 15, Tint::pink);
}
}

void cocktail(Model& m, int level)
{
    // The level is the index, so it must be from 0 to 5.
    constexpr std::array drinks{&raspberryPunch, &cherrySunrise, &blueLagoon, &julep, &berryCocktail, &coconutCocktail};
    m.placed({}, 1.05f, 40, [&] { drinks[level](m); });
}

}
