/*
 * Models the vessels, tools and patches of ground that other models are put together from. put()
 * places a plain part, while the planting vessels and tools run a build function in a frame of
 * their own. The planting vessels share growingAt, which heaps the soil and sets the origin for
 * the plant, and the tools share alongTool, which lays the y axis along the handle. Tapered tubs
 * are pyramids turned upside down, closed at the top by a tray.
 */
#include "world/art/resources/yard_parts.h"

#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

namespace quarrytide::toy {

namespace {
constexpr Stuff pottingSoil{0x6e4428}, toolSteel{0xc0cce0, Grain::Plain, 0.8f, 1.2f};

// What build() adds in x and y leans along the tool and shows its flat side to the player.
void alongTool(Model& m, Vector3 from, Vector3 to, const Model::Build& build)
{
    // Inside build(), y = 0 is the working end and y grows towards the handle. Nothing is scaled,
    // so the tools have to work out their own length.
    m.aimed(from, to, [&] { m.placed({}, 1, 30, build); });
}

void growingAt(Model& m, float height, float radius, const Model::Build& build)
{
    // The soil is centred just below the given height and the plant starts 1 above it. Plants
    // therefore stand at 22 in the box, 30 in the basket and 44 in the barrel.
    m.ball({0, height - 1, 0}, radius, pottingSoil, 0.2f);
    m.placed({0, height + 1, 0}, 1, 0, build);
}
}

void put(Model& m, Part part, Vector3 at, float scale, float degrees)
{
    m.placed(at, scale, degrees, [&] { part(m); });
}

// ---- Vessels ------------------------------------------------------------------------------------------------------

void pail(Model& m, const Stuff& stuff)
{
    m.rod({}, {0, 29, 0}, 15.5f, 20.5f, stuff);
    m.band(7, 10, mixed(stuff.rgb, Tint::ink, 0.25f));
    m.ring({0, 29, 0}, {0, 1, 0}, 20.5f, 2.3f, silver);
    m.placed({0, 24, 0}, 1, 40, [&] { // The handle hangs down in front.
        // The two halves of the handle meet at x = 0, where the wooden grip covers the joint.
        m.curve({-21, 0, 2}, {-20, -6, 21}, {0, -8, 22}, 1.5f, 1.5f, iron);
        m.curve({21, 0, 2}, {20, -6, 21}, {0, -8, 22}, 1.5f, 1.5f, iron);
        m.limb({-5, -8, 22}, {5, -8, 22}, 2.6f, timber);
    });
}

void openSack(Model& m, unsigned rgb)
{
    const Stuff cloth = sacking.tinted(rgb), lining = sacking.tinted(mixed(rgb, Tint::white, 0.3f));
    m.lathe({}, smoothed({{21, 0}, {26, 4}, {23, 20}, {17, 30}}), cloth.grained(Grain::Fur));
    const Shape darn = Shape::box({-5, 7, 11, 10}, 1.5f).turned(12);
    m.paint(darn, mixed(rgb, Tint::ink, 0.3f));
    // The smaller, lighter patch goes over the dark one and leaves 1.3 of it visible as a seam, so
    // the order matters.
    m.paint(darn.grown(-1.3f), lining.rgb);
    for (const float turns : {0.36f, 0.88f}) m.limb(around(turns, 16, 9), around(turns, 28, 3), 9, 2.5f, cloth);
    m.ring({0, 26, 0}, {0, 1, 0}, 19.5f, 1.8f, darkTimber);
    // A fold covers 0.8 of its eleventh of the turn and climbs outwards, which leaves small gaps
    // between neighbours.
    for (int i = 0; i < 11; ++i) // The rim is turned over in folds.
        m.limb(around(i / 11.0f, 18.5f, 30), around((i + 0.8f) / 11, 21, 31 + 2 * scatter(i)), 3.2f, 4.2f, lining);
}

void tray(Model& m, Vector3 foot, Vector3 size, const Stuff& wall, const Stuff& filling)
{
    // From the same foot, being 3 lower puts the filling 3 below the rim, so size.y has to exceed
    // 3. It is also 1.5 narrower on each side, and the walls, 4 thick, hide its edges.
    m.box(foot, size - Vector3{3, 3, 3}, filling);
    for (const float way : {-0.5f, 0.5f}) {
        m.box(foot + Vector3{way * (size.x - 4), 0, 0}, {4, size.y, size.z}, wall);
        m.box(foot + Vector3{0, 0, way * (size.z - 4)}, {size.x, size.y, 4}, wall);
    }
}

void trough(Model& m, const Stuff& wall, const Stuff& filling)
{
    m.mirrored([&] { m.box({24, 0, 0}, {9, 9, 44}, darkTimber); });
    // The turn hangs the pyramid from 32 down to 5 with its wide base on top. It ends below the
    // top of the feet, which are 9 high, so it rests in them.
    m.tilted({0, 32, 0}, {1, 0, 0}, 180, [&] { m.pyramid({}, {76, 27, 42}, wall.grained(Grain::Planks), 0.82f); });
    tray(m, {0, 30, 0}, {78, 5.5f, 44}, timber, filling);
}

void barrow(Model& m, const Stuff& tub)
{
    for (const float way : {-1.0f, 1.0f}) {
        m.limb({-32, 13, 6 * way}, {40, 29, 16 * way}, 2.4f, timber);
        // The grip starts on the line of the shaft, which at x = 34 is at a height of 27.7 and
        // 15.2 to the side. If the shaft moves, these numbers have to be worked out again.
        m.limb({34, 27.7f, 15.2f * way}, {44, 30, 16.6f * way}, 3.2f, rubber);
        m.limb({14, 22, 12 * way}, {18, 2, 15 * way}, 2.2f, iron);
    }
    // The hub's height equals the tyre's radius of 13, so the wheel touches the ground. The shafts
    // start at the same point.
    tyre(m, {-32, 13, 3}, 13, 9, Tint::yellow);
    m.tilted({-2, 37, 0}, {1, 0, 0}, 180, [&] { m.pyramid({}, {54, 19, 40}, tub.rounded(4), 0.62f); });
    tray(m, {-2, 35, 0}, {57, 4.5f, 43}, tub.tinted(mixed(tub.rgb, Tint::white, 0.25f)), soot);
}

void tub(Model& m, const Stuff& wall, const Stuff& rim)
{
    m.tilted({0, 38, 0}, {1, 0, 0}, 180, [&] { m.pyramid({}, {55, 28, 38}, wall, 0.8f); });
    tray(m, {0, 36, 0}, {59, 6, 42}, rim, soot);
    for (const float x : {-15.0f, 15.0f}) {
        m.rod({x, 9, -19}, {x, 9, 19}, 9, rubber);
        m.rod({x, 9, -20}, {x, 9, 20}, 4.5f, silver);
    }
}

void pallet(Model& m, Vector2 ground)
{
    // The runners are 7 wide, so they stay under the boards from a width of about 44 on: at 50 the
    // outer ones end at 24.5 of 25.
    for (const float share : {-0.42f, 0.0f, 0.42f}) m.box({ground.x * share, 0, 0}, {7, 5, ground.y}, darkTimber);
    m.box({0, 5, 0}, {ground.x, 3, ground.y}, planks);
}

void inPlantingBox(Model& m, const Model::Build& build)
{
    crate(m, 38, 20);
    // This layer fills the square corners, which the round soil of growingAt doesn't reach.
    m.box({0, 19, 0}, {33, 2, 33}, pottingSoil);
    growingAt(m, 21, 14, build);
}

void inPlantingBasket(Model& m, const Model::Build& build)
{
    basket(m, 27, 28);
    growingAt(m, 29, 24, build);
}

void inPlantingBarrel(Model& m, const Model::Build& build)
{
    barrel(m, 29, 42);
    growingAt(m, 43, 22, build);
}

// ---- Tools --------------------------------------------------------------------------------------------------------

void shovel(Model& m, Vector3 from, Vector3 to)
{
    const float length = (to - from).length();
    alongTool(m, from, to, [&] {
        m.slab({}, Shape::polygon({{-6, 17}, {6, 17}, {6, 5}, {0, 0}, {-6, 5}}, 2), 3, toolSteel);
        // The handle starts at 12, inside the blade that goes up to 17, so the two are joined. Its
        // length is the distance between the given points.
        m.rod({0, 12, 0}, {0, length, 0}, 2.3f, timber);
        m.limb({-5, length, 0}, {5, length, 0}, 2.6f, lacquer(Tint::red));
    });
}

void pickaxe(Model& m, Vector3 from, Vector3 to)
{
    alongTool(m, from, to, [&] {
        m.limb({0, -3, 0}, {0, (to - from).length(), 0}, 2.5f, timber);
        // The tips bend 8 back towards the handle, and the handle sticks out 3 beyond the head.
        m.mirrored([&] { m.curve({}, {11, 0, 0}, {20, 8, 0}, 4, 1, toolSteel); });
    });
}

void axe(Model& m, Vector3 from, Vector3 to)
{
    alongTool(m, from, to, [&] {
        m.limb({0, -3, 0}, {0, (to - from).length(), 0}, 2.4f, 2.9f, timber);
        m.slab({}, Shape::polygon({{-4, 0}, {-4, 8}, {5, 8}, {15, 13}, {16, 4}, {14, -4}, {5, 0}}, 1), 5.5f,
            lacquer(Tint::red));
        // The box is larger than the blade's edge, but paint only shows on the blade, so a bright
        // strip from x = 10 to the edge remains.
        m.paint(Shape::box({10, -8, 10, 24}), 0xe8f0fc);
    });
}

void pitchfork(Model& m, Vector3 from, Vector3 to)
{
    alongTool(m, from, to, [&] {
        m.limb({0, 16, 0}, {0, (to - from).length(), 0}, 2.2f, darkTimber);
        m.limb({-7, 16, 0}, {7, 16, 0}, 2, toolSteel);
        for (const float x : {-7.0f, 0.0f, 7.0f}) m.limb({x, 16, 0}, {x, 0, 0}, 2, 1.1f, toolSteel);
    });
}

// ---- Ground -------------------------------------------------------------------------------------------------------

void heap(Model& m, Vector3 foot, float radius, float height, const Stuff& stuff)
{
    const float top = radius * 0.36f;
    // The ball ends exactly at the given height. The cone stops 0.55 of the ball's radius above
    // its centre, where the ball is about 0.84 of that radius wide, so the slope runs into the
    // round top without a step.
    m.ball(foot + Vector3{0, height - top, 0}, top, stuff);
    m.rod(foot, foot + Vector3{0, height - top * 0.45f, 0}, radius, top * 0.84f, stuff.rounded(0.01f));
}

void lumps(Model& m, Vector3 foot, float radius, int count, const Stuff& stuff)
{
    // The step shrinks with the root of the count, so four times as many stones are half as wide.
    // For a radius of 40 and 16 stones, the step is 7.2 and the width about 19.4.
    const float step = radius * 0.72f / std::sqrt(static_cast<float>(count)), size = 2.7f * step;
    for (int i = 0; i < count; ++i) {
        // The first stone is the highest and later ones get lower: in that example they go from
        // about 35.6 down to 15.
        const float height = size * 0.7f + radius * 0.55f * (1 - static_cast<float>(i) / count);
        m.rock(foot + spread(i, step), {size, height, size}, 3 * i + count,
            stuff.tinted(mixed(stuff.rgb, Tint::white, 0.16f * scatter(i, count))));
    }
}

void patch(Model& m, Vector3 centre, float radius, const Stuff& stuff)
{
    m.drum(centre, radius * 0.8f, 2, stuff.rounded(0.01f));
    for (int i = 0; i < 7; ++i) {
        const float lobe = radius * (0.34f + 0.14f * scatter(i, 5));
        // A lobe's centre moves inwards by its own radius, so lobes of different sizes still reach
        // exactly to the given radius.
        m.drum(centre + around(i / 7.0f, radius - lobe), lobe, 2, stuff.rounded(0.01f));
    }
}

void toadstool(Model& m)
{
    m.rod({}, {0, 11, 0}, 4, 3, plaster);
    m.clipped({0, 9, 0}, {0, -1, 0}, [&] { m.ball({0, 10, 0}, 9.5f, lacquer(Tint::red), 0.8f); });
    // The first spot sits on top of the cap, and the other four stand a quarter turn apart around
    // it.
    for (int i = 0; i < 5; ++i) m.spot(i ? around(i / 4.0f, 7, 15) : Vector3{0, 18, 0}, 2.3f, Tint::white);
}

void hibiscus(Model& m)
{
    rosette(m, {0, 2, 0}, 5, {18, 7}, 11, 0x1c9858);
    blossom(m, {1, 11, 1}, 10, 0xff4858);
}

}
