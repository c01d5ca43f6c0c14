/*
 * Builds the plants, stones and shells of the landscape out of simple solids, straight into the
 * Model that the caller passes in. The public functions choose proportions and colours, and the
 * helpers before them repeat shapes such as crowns, fir tiers, grass and blossoms. Variety comes
 * from the seed: it sets size and turn through inSize, or the number, height or places of the
 * parts, and it often feeds scatter too. No state is kept here between calls.
 */
#include "world/art/island/wild_plants.h"

#include "engine/draw/model.h"
#include "world/art/kit/nature.h"

namespace quarrytide {

namespace {
constexpr Stuff wildBark{0xa06a40, Grain::Bark};

// Leaves keep their own hue: the sun makes it warmer, and the shade deeper.
unsigned sunlit(unsigned rgb, float share)
{
    const Color color = Color::hex(rgb);
    // The mask leaves just the 24 bits of RGB, so the result can go back in as a colour, as in
    // shaded(sunlit(...)).
    return packed(color.mixedWith(color * Color{1.5f, 1.35f, 1.05f} + Color{0.3f, 0.2f, 0.1f}, share)) & 0xffffff;
}

// Squaring a channel between 0 and 1 lowers weak ones most in proportion, which deepens the hue:
// 0.8 aims for 0.64 and 0.4 for 0.16, before the bluish tint.
unsigned shaded(unsigned rgb, float share)
{
    const Color color = Color::hex(rgb);
    return packed(color.mixedWith(color * color * Color{0.5f, 0.6f, 0.9f}, share)) & 0xffffff;
}

// Seeds 0, 1 and 2 give scales of 0.85, 1.05 and 1.25 and turns of 0, 110 and 220. The builds
// passed in capture by reference, so they may run only while their caller does.
void inSize(Model& m, int seed, const Model::Build& build)
{
    m.placed({}, 0.85f + 0.2f * seed, 110.0f * seed, build);
}

// A crown of leafy tufts, which are lighter towards its top.
void leafyCrown(Model& m, Vector3 centre, Vector2 radii, unsigned rgb, int seed, int tufts)
{
    // This darker core shows wherever the tufts leave gaps.
    m.egg(centre, Vector3{radii.x, radii.y, radii.x} * 0.84f, {shaded(rgb, 0.3f)});
    for (int i = 0; i < tufts; ++i) {
        // With 28 tufts, rise falls from 0.97 to -0.42. So the underside gets no tufts, and the
        // root below has no negative argument.
        const float rise = 1 - 1.45f * (i + 0.5f) / tufts, chance = scatter(seed, i);
        const Vector3 at = around(i * 0.382f + seed * 0.1f, std::sqrt(1 - rise * rise) * radii.x, rise * radii.y);
        // Under the centre rise is negative and so is the share, so only the tufts above it are
        // mixed towards the light.
        const unsigned tone = sunlit(rgb, 0.42f * rise * (0.6f + 0.4f * chance));
        // The height limits the tufts of a flat crown: radii of 32 and 17 give 22.1 as the base,
        // not 32.
        m.ball(centre + at * 0.72f, std::min(radii.x, radii.y * 1.3f) * (0.3f + 0.1f * chance), {tone}, 0.88f);
    }
}

void archedFrond(Model& m, Vector3 from, float turns, float length, float rise, unsigned rgb)
{
    toy::frond(m, from, turns, {length, rise}, rgb, sunlit(rgb, 0.25f));
}

void firTiers(Model& m, unsigned needles, bool snowy)
{
    m.rod({0, 0, 0}, {0, 26, 0}, 8, 6, wildBark);
    // Tiers start 22 apart but are 38 high, so each one hides the open top of the one below.
    for (int tier = 0; tier < 4; ++tier) {
        const float low = 17 + 22 * tier, radius = 33 - 6.8f * tier;
        const Stuff stuff{mixed(needles, 0xc4ec72, 0.09f * tier), Grain::Plain, 0, 4};
        m.rod({0, low, 0}, {0, low + 38, 0}, radius - 2, 1, stuff);
        // A band is given heights and a colour but no shape, so keep each one right after the rod
        // that it belongs to.
        if (snowy) m.band(low + 8, low + 40, 0xf8fcff);
        for (int i = 0, count = 11 - tier; i < count; ++i) {
            // Half a step per tier turns the tips, so that they don't line up from tier to tier.
            const Vector3 tip = around((i + 0.5f * tier) / count, radius - 6, low - 1);
            m.rod(tip, {0, low + 34, 0}, 8 - tier * 0.8f, 1, stuff);
            if (snowy) m.band(low + 3 + 5 * scatter(tier, i), low + 40, 0xf8fcff);
        }
    }
}

void grassBlades(Model& m, unsigned rgb, int seed, int count, float height)
{
    for (int i = 0; i < count; ++i) {
        const Vector3 foot = spread(i, 3.2f);
        // Scaling the foot by 2.3 makes each blade lean outwards, more so the farther it starts
        // from the middle.
        const Vector3 tip = foot * 2.3f + Vector3{0, height * (0.6f + 0.4f * scatter(seed, i)), 0};
        m.rod(foot, tip, 2.2f, 0.3f, {sunlit(rgb, 0.3f * scatter(i, seed))});
    }
}

void fivePetals(Model& m, Vector3 centre, float radius, unsigned rgb)
{
    // Neighbouring petals are about 1.18 radii apart and 1.6 wide, so they close into one blossom.
    for (int petal = 0; petal < 5; ++petal) m.ball(centre + around(petal / 5.0f, radius), radius * 0.8f, {rgb}, 0.6f);
    m.ball(centre + Vector3{0, radius * 0.45f, 0}, radius * 0.58f, {0xffc62a});
}
}

// ---- Trees --------------------------------------------------------------------------------------------------------

void WildPlants::broadleaf(Model& m, unsigned leaves, int seed)
{
    inSize(m, seed, [&] {
        m.rod({0, 0, 0}, {0, 10, 0}, 12, 7.5f, wildBark);
        m.rod({0, 8, 0}, {0, 52, 0}, 7.8f, 6, wildBark);
        // The crown reaches down to 68 - 35 = 33, so the trunk's end at 52 is hidden in it.
        leafyCrown(m, {0, 68, 0}, {40, 35}, shaded(sunlit(leaves, 0.1f), 0.11f * seed), seed, 28);
    });
}

void WildPlants::birch(Model& m, unsigned leaves, int seed)
{
    inSize(m, seed, [&] {
        m.rod({0, 0, 0}, {2, 60, 0}, 5.5f, 3.5f, {0xf8f4ec});
        for (const float height : {9.0f, 21.0f, 31.0f}) m.band(height, height + 2.5f, 0x5c5058);
        leafyCrown(m, {2, 78, 0}, {27, 44}, leaves, seed, 32);
    });
}

void WildPlants::fir(Model& m, unsigned needles, int seed)
{
    inSize(m, seed, [&] { firTiers(m, shaded(needles, 0.12f * seed), false); });
}

void WildPlants::snowyFir(Model& m, unsigned needles, int seed)
{
    inSize(m, seed, [&] { firTiers(m, needles, true); });
}

void WildPlants::palm(Model& m, unsigned fronds, int seed)
{
    inSize(m, seed, [&] {
        const auto trunk = [](int i) { return Vector3{0.5f * i * i, 14.0f * i, -0.2f * i * i}; };
        // Each piece is wider at its top than the next one is at its foot (6.8 against 5.15),
        // which gives the trunk its rings.
        for (int i = 0; i < 7; ++i) m.rod(trunk(i), trunk(i + 1), 5.4f - 0.25f * i, 6.8f - 0.3f * i, {0xc08a50});
        for (int i = 0; i < 3; ++i) m.ball(trunk(7) + around(i / 3.0f, 6, -5), 4.8f, {0x7a4c28});
        for (int i = 0; i < 7; ++i) archedFrond(m, trunk(7), i / 7.0f, 52, 0.13f, shaded(fronds, 0.2f));
        for (int i = 0; i < 5; ++i) archedFrond(m, trunk(7), i / 5.0f + 0.07f, 42, 0.24f, fronds);
    });
}

void WildPlants::jungleTree(Model& m, unsigned leaves, int seed)
{
    inSize(m, seed, [&] {
        m.rod({0, 0, 0}, {0, 34, 0}, 10, 6, wildBark);
        for (int bough = 0; bough < 3; ++bough) {
            const Vector3 tip = around(bough / 3.0f, 22, 52 + 14.0f * bough);
            m.rod({0, 28, 0}, tip, 5, 3, wildBark);
            // Boughs rise with their index, and the shade falls from 0.22 to 0.02, so the top
            // crown is the lightest.
            leafyCrown(m, tip, {32, 17}, shaded(leaves, 0.22f - 0.1f * bough), seed + bough, 20);
        }
    });
}

// ---- Undergrowth --------------------------------------------------------------------------------------------------

void WildPlants::bush(Model& m, unsigned leaves, int seed)
{
    inSize(m, seed, [&] {
        leafyCrown(m, {-7, 9, 4}, {19, 17}, leaves, seed, 14);
        // The other seed keeps this crown from repeating the tufts of the first.
        leafyCrown(m, {13, 6, -4}, {14, 12}, sunlit(leaves, 0.14f), seed + 1, 10);
    });
}

void WildPlants::floweringBush(Model& m, unsigned blossoms, int seed)
{
    inSize(m, seed, [&] {
        leafyCrown(m, {0, 8, 0}, {20, 17}, 0x3ca44c, seed, 14);
        for (int i = 0; i < 9; ++i) fivePetals(m, spread(i, 7, 28 - 1.7f * i), 2.6f, blossoms);
    });
}

void WildPlants::flowers(Model& m, unsigned petals, int seed)
{
    // The seed adds flowers here instead of enlarging them.
    for (int i = 0; i < 4 + seed; ++i) {
        const Vector3 foot = spread(i + seed, 10), head = foot + Vector3{0, 9 + 6 * scatter(seed, i), 0};
        m.rod(foot, head, 1, {0x4ca43c});
        for (const float turns : {0.1f, 0.6f}) m.egg(foot + around(turns + 0.2f * i, 4, 2), {4, 1.6f, 3}, {0x58b440});
        fivePetals(m, head, 3.2f, petals);
    }
}

void WildPlants::fern(Model& m, unsigned fronds, int seed)
{
    inSize(m, seed, [&] {
        for (int i = 0; i < 7; ++i) archedFrond(m, {}, i / 7.0f, 27, 0.27f, shaded(fronds, 0.2f));
        for (int i = 0; i < 4; ++i) archedFrond(m, {}, i / 4.0f + 0.1f, 19, 0.42f, fronds);
    });
}

void WildPlants::toadstools(Model& m, unsigned caps, int seed)
{
    for (int i = 0; i < 3; ++i)
        m.placed(spread(i + seed, 10), 1 - 0.22f * i, 0, [&] {
            m.rod({}, {0, 11, 0}, 3.4f, 2.6f, {0xfaf0dc});
            m.ball({0, 11, 0}, 8.5f, {caps}, 0.62f);
            // The cap's top is at 11 + 8.5 * 0.62 = 16.27, so the dots start there and step down
            // its side.
            for (int dot = 0; dot < 5; ++dot) m.spot(spread(dot, 3.4f, 16.2f - 0.7f * dot), 1.7f, 0xffffff);
        });
}

void WildPlants::reeds(Model& m, unsigned blades, int seed)
{
    grassBlades(m, blades, seed, 9, 28);
    for (int i = 0; i < 3; ++i) {
        const Vector3 head = around(i / 3.0f + seed * 0.2f, 6, 27 + 4.0f * i);
        m.rod({}, head, 0.9f, {blades});
        // The stem starts at the origin, so scaling its end by 1.2 continues it in the same line.
        m.limb(head, head * 1.2f, 2.2f, {0x84502c});
    }
}

void WildPlants::snowDrift(Model& m, unsigned snow, int seed)
{
    for (int i = 0; i < 3; ++i) m.ball(spread(i + seed, 10, 2), 16 - 3.5f * i, {snow}, 0.6f);
}

// ---- On the shore -------------------------------------------------------------------------------------------------

void WildPlants::duneGrass(Model& m, unsigned blades, int seed)
{
    grassBlades(m, blades, seed, 9 + 3 * seed, 20 + 3.0f * seed);
}

void WildPlants::shells(Model& m, unsigned starfish, int seed)
{
    m.placed({}, 1, 130.0f * seed, [&] {
        for (int arm = 0; arm < 5; ++arm) m.limb({0, 2, 0}, around(arm / 5.0f, 10, 1), 3.4f, 1.3f, {starfish});
        for (int rib = 0; rib < 5; ++rib)
            m.limb({20, 1, 8}, Vector3{20, 2, 8} + around(rib * 0.06f, 8), 1, 2, {0xfff0ec});
    });
}

void WildPlants::stones(Model& m, unsigned rock, int seed)
{
    const Stuff stuff{mixed(rock, 0xb4b8cc, 0.65f), Grain::Rock, 0, 4};
    for (int i = 0; i < 2 + seed; ++i) {
        const float size = (40 + 5.0f * seed) / (1 + 0.6f * i);
        // The largest stone lies in the middle and the others around it. At most four stones for
        // seeds 0 to 2 keep seed * 5 + i different for every stone.
        m.rock(around(0.36f + 0.5f * i + 0.04f * i * i, i == 0 ? 0 : 17 + 4.0f * i), {size, size * 0.7f, size},
            seed * 5 + i, stuff);
    }
}

}
