/*
 * Builds the ten steps of the confectionery chain, from rough sandstone to a factory shaped like a
 * cake. confectioneryChain picks the builder by level. The later steps are put together from
 * ovenTunnel, cakeTier, candyStack and sweetsBelt, which take their measures as parameters, and
 * from small sweets that are built around the origin. Tunnels and belts run along z, so a builder
 * that wants one along x turns it by 90. Stacked parts sink into each other a little to hide their
 * joints.
 */
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From sandstone to the confectionery factory: tunnel ovens, walls like sponge cake, icing and candy.
namespace quarrytide::toy {

namespace {
// The cream names its members because it skips the grain, which keeps its default.
constexpr Stuff icing = lacquer(0xff94c0), whippedCream{.rgb = 0xfffaf0, .gloss = 0.3f, .glow = 0.2f},
                chocolate = lacquer(0x985634), waferFloor{0xfce8d8, Grain::Blocks};

void cherry(Model& m, Vector3 centre, float radius)
{
    m.ball(centre, radius, lacquer(0xe82848));
    // The stalk starts in the centre, so half of its rise is hidden in the fruit: with radius 5 it
    // climbs 10 and shows above the first 5.
    m.limb(centre, centre + Vector3{0.5f, 2, -0.5f} * radius, radius * 0.18f, leaf);
}

// It is 40 wide and 48 high.
void cupcake(Model& m)
{
    m.rod({}, {0, 17, 0}, 13, 18, {0x58c8e8, Grain::Stripes});
    // Each layer is 7.5 higher and 5.5 smaller than the last, but rounder: the radii are 20, 14.5
    // and 9.
    for (int i = 0; i < 3; ++i)
        m.ball({0, 21 + 7.5f * i, 0}, 20 - 5.5f * i, i == 1 ? whippedCream : icing, 0.4f + 0.14f * i);
    cherry(m, {0, 44, 0}, 5);
}

void doughnut(Model& m)
{
    m.ring({0, 7, 0}, {0, 1, 0}, 13, 7, {0xe8a858});
    // The ring lies flat between 0 and 14, so the icing covers its upper half.
    m.band(7, 15, icing.rgb);
    // The sprinkles alternate between 11 and 15 from the axis, 2 to either side of the ring's
    // crest at 13. There the surface is at about 13.7, so they sit right on it.
    for (int i = 0; i < 8; ++i)
        m.spot(around(i / 8.0f, 11 + 4.0f * (i % 2), 13.6f), 1.6f, i % 2 ? Tint::white : Tint::sky);
}

void biscuit(Model& m)
{
    m.drum({}, 9, 4, {0xe8a858});
    for (int i = 0; i < 4; ++i) m.spot(spread(i, 3.4f, 4), 1.6f, chocolate.rgb);
}

void lollipop(Model& m, Vector3 foot, float height, unsigned rgb)
{
    // The head grows with the stick: a height of 34 gives about 10.4 and 66 about 15.6. It is
    // centred on the stick's end, so the whole is higher than height.
    const float radius = 5 + height * 0.16f;
    m.drum(foot, 2, height, whippedCream);
    facingPlayer(m, foot + Vector3{0, height, 0}, 1, [&] {
        m.rod({0, 0, -3.5f}, {0, 0, 3.5f}, radius, lacquer(rgb).rounded(3));
        m.paint(Shape::ring({}, radius * 0.76f, radius * 0.2f) | Shape::disc({}, radius * 0.28f), Tint::white);
    });
}

void candyStack(Model& m, Vector3 foot, float radius, float height)
{
    m.drum(foot, radius, height, whippedCream);
    // A stripe is half as high as the step, so red and white are equally wide. With foot.y = 42,
    // radius 6 and height 24 the stripes start at 46 and 59.2. The radius must be above 0, or y
    // wouldn't advance; a height of 10 or less gives no stripes.
    for (float y = foot.y + 4; y < foot.y + height - 6; y += 2.2f * radius) m.band(y, y + 1.1f * radius, Tint::red);
    m.drum(foot + Vector3{0, height - 2, 0}, radius + 2, 5, icing);
    m.paint(Shape::disc({foot.x, foot.z}, radius * 0.7f), chocolate.rgb, Model::From::Top);
}

// A vault of sandstone whose axis runs along z. Its mouth glows.
void ovenTunnel(Model& m, Vector3 foot, float radius, float length, const Stuff& roofing)
{
    const float walls = radius * 0.85f;
    const Vector3 axis = foot + Vector3{0, walls, 0}, half{0, 0, length / 2};
    m.box(foot, {2 * radius, walls, length}, sandstoneBlocks);
    m.box(axis - Vector3{0, 2, 0}, {2 * radius + 7, 4, length - 3}, whippedCream);
    // The clip keeps the upper half of the cylinders, which rests on walls of 0.85 of the radius.
    // For a radius of 24 the walls end at 20.4 and the roofing at 20.4 + 26.5 = 46.9, a number
    // that chimneys on top depend on.
    m.clipped(axis, {0, -1, 0}, [&] {
        m.rod(axis - half, axis + half, radius, sandstoneBlocks);
        // The roofing is shorter than the vault, more so in front, so the stone shows around the
        // mouth.
        m.rod(axis - half * 0.9f, axis + half * 0.84f, radius + 2.5f, roofing);
        // Seen from the side, a shape's first coordinate is z. A length of 64 gives ribs at -20,
        // -8, 4 and 16.
        for (float z = 12 - length / 2; z < length / 2 - 8; z += 12)
            m.paint(Shape::box({foot.z + z, foot.y, 2.2f, 3 * radius}), whippedCream.rgb, Model::From::Side);
    });
    fireMouth(m, foot + half + Vector3{0, radius * 0.2f, 0}, {radius * 1.05f, radius * 1.15f});
}

// A round tier of cake with icing that runs down, and windows towards the player.
void cakeTier(Model& m, Vector3 foot, float radius, float height, const Stuff& topping, int windows)
{
    m.placed(foot, 1, 0, [&] {
        m.drum({}, radius, height, sandstoneBlocks.tinted(0xfcd898));
        m.drum({0, height - 7, 0}, radius + 2.5f, 9, topping.rounded(4));
        // The count grows with the radius, so the drops stay about 7.5 apart on any tier. They
        // fill 0.6 of a turn, from -0.17 on, which is the side that the player sees.
        const int drops = static_cast<int>(radius * 0.5f);
        for (int i = 0; i < drops; ++i) {
            const Vector3 rim = around(0.6f * i / drops - 0.17f, radius - 0.5f, height - 5);
            m.limb(rim, rim - Vector3{0, 3 + 5.0f * (i % 2) + 2 * scatter(i), 0}, 3.4f, topping);
        }
        for (int i = 0; i < windows; ++i)
            m.placed({}, 1, 45 + (i - (windows - 1) / 2.0f) * 1500 / radius,
                [&] { archway(m, {0, height * 0.2f, radius - 2}, {10, height * 0.36f}, whippedCream, glass); });
    });
}

void creamDollops(Model& m, Vector3 centre, float radius, int count)
{
    for (int i = 0; i < count; ++i) {
        // The cast keeps the division from dropping its fraction, which would put all dollops in
        // one spot.
        const Vector3 at = centre + around(static_cast<float>(i) / count, radius, 2);
        m.ball(at, 5.5f, whippedCream);
        m.ball(at + Vector3{0, 6, 0}, 3, lacquer(0xe82848));
    }
}

// A belt along z that carries sweets.
void sweetsBelt(Model& m, Vector3 foot, float length, Part sweet, float scale)
{
    m.placed(foot, 1, 90, [&] {
        conveyor(m, {}, length, icing.rgb);
        // The belt is laid along x here and turned as a whole by the 90 above. The sweets keep off
        // both ends: a length of 88 gives four, at -33, -11, 11 and 33.
        for (float x = 11 - length / 2; x < length / 2 - 8; x += 22) put(m, sweet, {x, 20, 0}, scale);
    });
}

void oneSandstone(Model& m)
{
    const auto roughStone = [&](Vector3 foot, Vector3 size, int seed) {
        m.rock(foot, size, seed, {0xfad08c, Grain::Rock, 0, 3});
        for (const float y : {6.0f, 19.0f}) m.band(y, y + 4.5f, 0xe8a05c);
    };
    roughStone({-2, 0, -2}, {56, 40, 52}, 2);
    roughStone({-4, 0, 24}, {24, 17, 22}, 7);
}

void someSandstone(Model& m)
{
    m.placed({}, 1.15f, 0, [&] { stacked(m, &sandstoneBlock, 2, {27, 22}); });
}

void sandstoneMasonry(Model& m)
{
    m.box({}, {78, 5, 40}, waferFloor);
    m.mirrored([&] {
        for (const float y : {5.0f, 20.0f}) put(m, &sandstoneBlock, {25, y, 0}, 0.68f);
    });
    for (int i = 0; i < 7; ++i)
        m.tilted({0, 35, 0}, {0, 0, 1}, 25.7f * (i - 3), [&] {
            const Stuff wedge = i == 3 ? icing : Stuff{mixed(0xfad08c, 0xeeb070, i % 2)};
            // The wedge is turned over so that its narrow end points to the centre. It reaches
            // from 33 in to 15; the keystone starts at 37 and so stands out by 4.
            m.tilted({0, i == 3 ? 37.0f : 33.0f, 0}, {1, 0, 0}, 180, [&] { m.pyramid({}, {15, 18, 27}, wedge, 0.7f); });
        });
}

void tunnelFurnace(Model& m)
{
    onPlot(m, {70, 78}, waferFloor, [&] {
        ovenTunnel(m, {0, 0, -3}, 24, 64, chocolate);
        // The stack starts at 42, below the roofing's top at 46.9, so its foot is hidden.
        candyStack(m, {0, 42, -16}, 6, 24);
    });
}

void bigTunnelFurnace(Model& m)
{
    onPlot(m, oneCell, waferFloor, [&] {
        ovenTunnel(m, {0, 0, -7}, 33, 62, chocolate);
        for (const float z : {-24.0f, 6.0f}) candyStack(m, {0, 58, z}, 6.5f, z < 0 ? 34 : 24);
        m.box({0, 0, 32}, {46, 6, 16}, silver);
        for (const float x : {-14.0f, 0.0f, 14.0f}) put(m, &biscuit, {x, 6, 33}, 0.7f);
    });
}

void confectioneryTunnel(Model& m)
{
    onPlot(m, oneCell, waferFloor, [&] {
        ovenTunnel(m, {0, 0, -14}, 34, 50, chocolate);
        candyStack(m, {24, 30, -28}, 6, 56);
        m.placed({0, 0, 27}, 0.7f, 0, [&] { sweetsBelt(m, {}, 44, &biscuit, 1.1f); });
        // The doughnut lies flat, so the tilt turns its icing to the front. Its centre is 7 high
        // and would end up 7 too far forward, which the -7 takes back.
        facingPlayer(m, {-2, 84, -10}, 1.15f, [&] { m.tilted({0, 0, -7}, {1, 0, 0}, 90, [&] { doughnut(m); }); });
        lollipop(m, {-32, 0, 30}, 34, Tint::sky);
    });
}

void confectioneryConveyor(Model& m)
{
    onPlot(m, {88, 88}, waferFloor, [&] {
        cakeTier(m, {-8, 0, -12}, 32, 62, icing, 0);
        // The mouth is turned on the tier's own axis and set at 30, 2 inside the wall of radius
        // 32, so it follows the curve.
        m.placed({-8, 0, -12}, 1, 20, [&] { fireMouth(m, {0, 18, 30}, {20, 24}); });
        put(m, &cupcake, {-8, 63, -12}, 1.2f);
        candyStack(m, {32, 0, -28}, 7, 84);
        // Together with the turn inside sweetsBelt this makes 180, so the belt runs along x.
        m.placed({0, 0, 30}, 0.95f, 90, [&] { sweetsBelt(m, {}, 88, &cupcake, 0.44f); });
    });
}

void confectioneryMill(Model& m)
{
    onPlot(m, twoCells, waferFloor, [&] {
        cakeTier(m, {-50, 0, -4}, 34, 88, icing, 0);
        archway(m, {-50, 0, 29}, {18, 30}, whippedCream, chocolate);
        m.rod({-50, 89, -4}, {-50, 124, -4}, 27, 2, {0xe8a858, Grain::Weave});
        cherry(m, {-50, 125, -4}, 6);
        m.placed({-36, 78, 36}, 1, 22, [&] { // The sails are striped like candy.
            for (int i = 0; i < 4; ++i)
                m.tilted({}, {0, 0, 1}, 90.0f * i + 40, [&] {
                    m.box({}, {4, 42, 4}, chocolate);
                    m.box({8, 12, 0}, {16, 32, 3}, whippedCream);
                    for (const float y : {16.0f, 26.0f, 36.0f}) m.band(y, y + 4.5f, Tint::sky);
                });
            m.ball({0, 0, 2}, 6, icing);
        });
        m.placed({8, 0, 0}, 1, 90, [&] { ovenTunnel(m, {}, 28, 54, chocolate); });
        m.placed({60, 0, 0}, 1, 90, [&] { sweetsBelt(m, {}, 50, &doughnut, 0.52f); });
        lollipop(m, {70, 0, -30}, 54, Tint::sky);
    });
}

void confectioneryPlant(Model& m)
{
    onPlot(m, twoCells, waferFloor, [&] {
        cakeTier(m, {-48, 0, -2}, 37, 54, icing, 3);
        // The icing of a tier ends 2 above its height. The lower one reaches 56 and this one
        // starts at 55; it reaches 97 in turn, and the cupcake starts at 96.
        cakeTier(m, {-48, 55, -2}, 27, 40, chocolate, 2);
        put(m, &cupcake, {-48, 96, -2}, 0.85f);
        candyStack(m, {0, 0, -30}, 7, 112);
        cakeTier(m, {52, 0, -14}, 26, 66, chocolate, 0);
        m.placed({52, 0, -14}, 1, 30, [&] { roundWindow(m, {0, 44, 25}, 8); });
        facingPlayer(m, {52, 88, -14}, 1.15f, [&] { m.tilted({0, 0, -7}, {1, 0, 0}, 90, [&] { doughnut(m); }); });
        m.placed({4, 0, -6}, 1, 90, [&] { ovenTunnel(m, {}, 24, 50, icing); });
        m.placed({36, 0, 27}, 1, 90, [&] { sweetsBelt(m, {}, 92, &cupcake, 0.44f); });
    });
}

void confectioneryFactory(Model& m)
{
    onPlot(m, fourCells, waferFloor, [&] {
        const Vector3 cake{-20, 0, -20};
        cakeTier(m, cake, 64, 62, icing, 5);
        // The dollops stand on the icing at 62 + 2 = 64, in the ring left free by the next tier:
        // 57 lies between its radius of 46 and the 64 below. The second ring follows the same rule
        // with 63 + 50 + 2 = 115.
        creamDollops(m, cake + Vector3{0, 64, 0}, 57, 16);
        cakeTier(m, cake + Vector3{0, 63, 0}, 46, 50, chocolate, 3);
        creamDollops(m, cake + Vector3{0, 115, 0}, 39, 12);
        cakeTier(m, cake + Vector3{0, 114, 0}, 29, 42, whippedCream, 2);
        put(m, &cupcake, cake + Vector3{0, 157, 0}, 1.2f);
        // The door faces 45 degrees, as does the middle one of the five windows. It stands 2
        // further out and is larger, so it covers that window.
        m.placed(cake, 1, 45, [&] { archway(m, {0, 0, 64}, {24, 38}, whippedCream, chocolate); });
        candyStack(m, {62, 0, -68}, 11, 140);
        smoke(m, {62, 142, -68}, 10);
        ovenTunnel(m, {62, 0, -20}, 23, 56, icing);
        sweetsBelt(m, {62, 0, 46}, 72, &doughnut, 0.52f);
        lollipop(m, {-72, 0, 62}, 66, Tint::sky);
        lollipop(m, {-46, 0, 74}, 40, Tint::red);
        put(m, &cupcake, {4, 0, 72}, 0.62f);
    });
}
}

void confectioneryChain(Model& m, int level)
{
    // The level is the index and must be from 0 to 9, as operator[] doesn't check it. The entries
    // share one signature, which lets the array deduce its type and size.
    constexpr std::array levels{&oneSandstone, &someSandstone, &sandstoneMasonry, &tunnelFurnace, &bigTunnelFurnace,
        &confectioneryTunnel, &confectioneryConveyor, &confectioneryMill, &confectioneryPlant, &confectioneryFactory};
    levels[level](m);
}

}
