/*
 * Draws one model for each level of the sheep farm chain; sheepFarmChain picks it from an array.
 * The early levels build on hayRack and looseHay, the later ones on gambrelBarn with doors,
 * windows and a hayLoft placed against it. Those additions use plot coordinates rather than the
 * barn's own, so whoever moves or resizes a barn must move them too. onPlot sets the ground under
 * the models from improvedFeeder on.
 */
#include "world/art/kit/building_parts.h"
#include "world/art/kit/props.h"
#include "world/art/resources/livestock.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From a bale of hay to the wool factory: hay racks, violet barns under thatch, sheep and balls of wool.
namespace quarrytide::toy {

namespace {
constexpr Stuff barnBoards{0xb48cec, Grain::Staves}, barnPaint{0xa474e8}, thatch{0xf4cc58, Grain::Straw, 0, 4},
    pasture{0xb4dc60};

// Turns of yarn around a ball, side by side at right angles to the axis.
void yarnTurns(Model& m, Vector3 centre, Vector3 axis, float radius, int turns, unsigned rgb)
{
    for (int i = 0; i < turns; ++i) {
        // The offset is a share of the radius, and the square root below gives the ball's
        // cross-section there. Five turns lie at -0.48 to 0.48, the outer ones at 0.88 of the
        // radius. More than 9 turns would push an offset past 1 and take the root of a negative
        // number. The axis must have length 1.
        const float along = 0.24f * (i - (turns - 1) / 2.0f);
        const Vector3 middle = centre + axis * (along * radius), half = axis * (radius * 0.105f);
        m.rod(
            middle - half, middle + half, std::sqrt(1 - along * along) * radius, {.rgb = rgb, .bevel = radius * 0.1f});
    }
}

void woolBall(Model& m, Vector3 centre, float radius, unsigned rgb)
{
    // The core is smaller and darker than the yarn, so it shows as shadow between the turns. The
    // second winding is 1.04 times as large and so lies over the first.
    m.ball(centre, radius * 0.94f, {mixed(rgb, Tint::ink, 0.2f)});
    yarnTurns(m, centre, unit({1, 0.5f, -0.6f}), radius, 5, rgb);
    yarnTurns(m, centre, unit({-0.5f, 1, 0.1f}), radius * 1.04f, 3, mixed(rgb, Tint::white, 0.2f));
}

void looseHay(Model& m, Vector3 centre, Vector3 radii)
{
    m.egg(centre, radii, {.rgb = straw.rgb, .grain = Grain::Straw, .glow = 0.25f});
    for (int i = 0; i < 16; ++i) {
        // These points lie close to the upper half of a unit ball, from near the top outwards, and
        // are then stretched by radii onto the egg. Each straw starts at 0.8 of the way, inside
        // the hay, so its root is hidden.
        const Vector3 out = around(i * 0.382f, 0.3f + 0.04f * i, 0.95f - 0.04f * i);
        const Vector3 root{out.x * radii.x, out.y * radii.y, out.z * radii.z};
        m.rod(centre + root * 0.8f, centre + root + around(scatter(i), 10, 4), 1.8f, 0.9f, straw.tinted(0xffe070));
    }
}

// A rack of slats in the shape of a V, along x. It stands on legs of this height.
void hayRack(Model& m, float length, float legs)
{
    // The slats stand between the legs, which is why the loop starts at 1: length 62 gives 5
    // spaces and 4 slats a side, at x -18.6, -6.2, 6.2 and 18.6. A length under 24 gives none.
    const int slats = static_cast<int>(length / 12);
    looseHay(m, {0, legs + 24, 0}, {length / 2 - 1, 20, 16});
    for (const float way : {-1.0f, 1.0f}) {
        m.mirrored([&] {
            // Each leg runs from one side at the foot to the other at the top, so a pair crosses
            // and its upper part forms the V. The spread of the feet grows with the legs to keep
            // the crossing near the lower ends of the slats: for legs of 22 it is about 23 up, and
            // the slats start at 24.
            m.beam({length / 2, 0, -way * (8 + legs * 0.4f)}, {length / 2, legs + 27, way * 19}, 5, 5, barnPaint);
        });
        m.rod({-length / 2 - 3, legs + 25, way * 18}, {length / 2 + 3, legs + 25, way * 18}, 2.8f, barnPaint);
        for (int i = 1; i < slats; ++i) {
            const float x = length * (static_cast<float>(i) / slats - 0.5f);
            m.rod({x, legs + 2, way * 4}, {x, legs + 25, way * 18}, 1.9f, plaster);
        }
    }
}

// Two slopes of thatch over a rack. The ridge runs along x.
void thatchCanopy(Model& m, float length, float height)
{
    // The posts stand in the middle, under the ridge. Both callers make the canopy 8 longer than
    // the rack, so its posts clear the rack's legs by 4 at each end.
    m.mirrored([&] { m.box({length / 2, 0, 0}, {6, height + 8, 6}, barnPaint); });
    for (const float way : {-1.0f, 1.0f}) m.beam({0, height + 13, 0}, {0, height, way * 21}, length + 12, 7, thatch);
    m.limb({-length / 2 - 6, height + 16, 0}, {length / 2 + 6, height + 16, 0}, 3.6f, barnPaint);
}

// Its roof has a knee on each side, and its gable faces z.
void gambrelBarn(Model& m, Vector3 foot, Vector3 size)
{
    // The roof's outline, right half only. For a size of 70 by 42 it runs from the ridge at height
    // 77 to the knee at x 23.1, height 64.4, and then more steeply to the eaves at x 40, height
    // 38, which is 5 outside the wall and 4 below its top.
    const Vector3 eaves{size.x / 2 + 5, size.y - 4, 0}, knee{size.x * 0.33f, size.y + size.x * 0.32f, 0},
        ridge{0, size.y + size.x * 0.5f, 0}, front{0, -4, size.z / 2 + 4};
    m.placed(foot, 1, 0, [&] {
        m.box({}, size, barnBoards);
        // The corners go around the gable in order: along the wall top, up the right side, over
        // the ridge and down the left. Another order would make the outline cross itself.
        m.slab({}, Shape::polygon({{-size.x / 2, size.y}, {size.x / 2, size.y}, knee, ridge, {-knee.x, knee.y}}),
            size.z, barnBoards);
        m.box({0, size.y - 2, 0}, {size.x + 2, 4, size.z + 2}, plaster);
        m.mirrored([&] {
            m.box({size.x / 2, 0, size.z / 2}, {5, size.y, 5}, plaster);
            m.beam(knee, eaves, size.z + 8, 8, thatch.tinted(0xecbc48));
            // The upper slope runs 3 past the knee and is a little longer than the lower one, so
            // the thatch laps over the joint.
            m.beam(ridge, knee + Vector3{3, -1, 0}, size.z + 9, 8, thatch);
            pipework(m, {ridge + front, knee + front, eaves + front}, 2.4f, plaster);
        });
        m.limb(ridge + Vector3{0, 4, -front.z}, ridge + Vector3{0, 4, front.z}, 3.6f, barnPaint);
    });
}

void hayLoft(Model& m, Vector3 sill, float width)
{
    archway(m, sill, {width, width * 1.1f}, plaster);
    looseHay(m, sill + Vector3{0, 2, 3}, {width * 0.5f, 6, 5});
}

void oneBale(Model& m)
{
    put(m, &hayBale, {}, 1.25f);
}

void hayStack(Model& m)
{
    for (int layer = 0; layer < 2; ++layer)
        m.placed({0, 22.0f * layer, 0}, 1.08f, 90.0f * layer + 4, [&] {
            for (const float x : {-13.5f, 13.5f}) put(m, &hayBale, {x, 0, 0});
        });
    looseHay(m, {0, 44, 0}, {19, 13, 19});
    pitchfork(m, {4, 46, -2}, {20, 88, -14});
}

void smallFeeder(Model& m)
{
    hayRack(m, 62, 14);
}

void improvedFeeder(Model& m)
{
    onPlot(m, {80, 72}, pasture, [&] {
        // The rack is moved back to leave room for the water trough in front of it.
        m.placed({0, 0, -10}, 1, 0, [&] { hayRack(m, 66, 22); });
        tray(m, {0, 0, 22}, {60, 13, 20}, planks, glass.tinted(Tint::sky));
    });
}

void highFeeder(Model& m)
{
    onPlot(m, oneCell, pasture, [&] {
        m.placed({0, 0, -8}, 1, 0, [&] { hayRack(m, 60, 22), thatchCanopy(m, 68, 82); });
        tray(m, {0, 0, 27}, {60, 13, 20}, planks, glass.tinted(Tint::sky));
    });
}

void sheepFeeder(Model& m)
{
    onPlot(m, {88, 88}, pasture, [&] {
        m.placed({0, 0, -20}, 1, 0, [&] { hayRack(m, 66, 26), thatchCanopy(m, 74, 88); });
        put(m, &farmSheep, {14, 0, 20}, 1, 35);
        put(m, &farmSheep, {-26, 0, 25}, 0.68f, 5);
    });
}

void sheepBarn(Model& m)
{
    onPlot(m, twoCells, pasture, [&] {
        // The front wall is at z -4 + 62 / 2 = 27, which is where the door and the loft are
        // placed. The loft's sill at 47 is 5 above the wall top, in the gable.
        gambrelBarn(m, {-46, 0, -4}, {70, 42, 62});
        barnDoor(m, {-46, 0, 27}, {34, 34}, 0x7c50c8);
        hayLoft(m, {-46, 47, 27}, 16);
        fence(m, {-6, 0, -36}, {84, 0, -36}, 24, plaster);
        fence(m, {84, 0, -36}, {84, 0, 36}, 18, plaster);
        put(m, &hayBale, {12, 0, -18}, 0.75f);
        put(m, &farmSheep, {44, 0, 6}, 1.05f, 20);
    });
}

void sheepStall(Model& m)
{
    onPlot(m, twoCells, pasture, [&] {
        gambrelBarn(m, {-48, 0, -4}, {72, 68, 64});
        barnDoor(m, {-48, 0, 28}, {38, 38}, 0x7c50c8);
        windowRow(m, {-48, 45, 28}, 2, 28);
        hayLoft(m, {-48, 73, 28}, 17);
        // The back wall runs from x -12 to 84 and so starts right at the barn's side wall, -48 +
        // 72 / 2 = -12.
        m.box({36, 0, -34}, {96, 58, 5}, barnBoards); // The open stalls.
        for (const float x : {36.0f, 82.0f}) {
            m.box({x, 0, -18}, {4, 26, 34}, barnBoards);
            m.box({x, 0, -4}, {5, 56, 5}, plaster);
        }
        // The roof falls towards the front, from 68 at the back to 56, where the front posts carry
        // it.
        m.beam({37, 68, -40}, {37, 56, 0}, 102, 8, thatch);
        put(m, &farmSheep, {14, 0, 12}, 0.9f, 10);
        put(m, &farmSheep, {58, 0, 10}, 0.95f, 15);
    });
}

void woolFactory(Model& m)
{
    onPlot(m, fourCells, pasture, [&] {
        gambrelBarn(m, {-38, 0, -20}, {92, 76, 124});
        barnDoor(m, {-38, 0, 42}, {48, 46}, 0x7c50c8);
        windowRow(m, {-38, 52, 42}, 3, 26);
        hayLoft(m, {-38, 83, 42}, 22);
        // x 8 is the barn's side wall, -38 + 92 / 2.
        onSideWall(m, {8, 36, 12}, [&] { windowRow(m, {}, 2); });
        m.drum({50, 0, -48}, 34, 104, masonry.tinted(0xf4ecdc)); // The tower, which carries the great ball of wool.
        m.drum({50, 100, -48}, 38, 9, barnPaint);
        // The turned frame is centred on the tower, so the door and windows face 35 degrees off
        // the front. Their z of 33 is 1 inside the radius of 34, which sinks them into the curved
        // wall.
        m.placed({50, 0, -48}, 1, 35, [&] {
            door(m, {0, 0, 33});
            for (const float y : {40.0f, 72.0f}) window(m, {0, y, 33});
        });
        // The ball's underside, 138 - 36 = 102, lies below the top of the painted ring at 109, so
        // the ball sits in it rather than on a point.
        woolBall(m, {50, 138, -48}, 36, Tint::pink);
        for (const Vector3 tip : {Vector3{84, 186, -66}, {40, 196, -44}}) {
            // The needles start at the centre of the ball, so just their outer ends show.
            m.rod({50, 138, -48}, tip, 2.6f, silver);
            m.ball(tip, 5, gold);
        }
        fence(m, {84, 0, 0}, {84, 0, 84}, 18, plaster);
        put(m, &farmSheep, {50, 0, 22}, 1, 50);
        put(m, &farmSheep, {26, 0, 64}, 0.9f, 10);
        woolBall(m, {-72, 11, 70}, 12, Tint::sky);
        woolBall(m, {-50, 9, 76}, 10, Tint::red);
    });
}
}

void sheepFarmChain(Model& m, int level)
{
    // The position in the array is the level, so the order is the order of the chain. The level
    // must be 0 to 8, as the index is not checked.
    constexpr std::array levels{&oneBale, &hayStack, &smallFeeder, &improvedFeeder, &highFeeder, &sheepFeeder,
        &sheepBarn, &sheepStall, &woolFactory};
    levels[level](m);
}

}
