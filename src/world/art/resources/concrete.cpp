/*
 * Builds concrete as a source and as a chalk quarry mine. The tended side goes from a bag, a pail
 * and a barrow to a yard with mixer and silo; the wild side is rubble made of slabs, lumps and
 * pipes. cementSilo and trafficCone are built once and put into several scenes at different
 * scales. The public functions wrap the local builders in SourceLook and MineLook and pass the
 * level on.
 */
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"
#include "world/art/resources/works_parts.h"

// Concrete comes out of orange mixers and is found as broken slabs and pipes. Its mine is a stepped chalk quarry.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr Stuff wetCement{0xb0b0bc, Grain::Plain, 0.4f}, oldConcrete{0xd0d0dc, Grain::Rock, 0, 3}, rebar{0xb05c38},
    mixerOrange = lacquer(Tint::orange);

void cementBag(Model& m)
{
    const Stuff paper{0xe8d8b8};
    m.placed({}, 1, 20, [&] {
        m.softBox({}, {42, 46, 24}, 10, paper);
        m.band(12, 32, Tint::orange);
        m.paint(Shape::polygon({{-8, 17}, {8, 17}, {0, 28}}, 1), Tint::white);
        // The folded top starts at 43, 3 inside the bag, and follows the band and the sign.
        m.box({0, 43, 0}, {40, 7, 5}, paper);
    });
    // The spilt heap stands outside the turned block, so its place is in the model's own axes.
    heap(m, {-4, 0, 22}, 12, 9, wetCement);
}

void cementPail(Model& m)
{
    m.placed({}, 1.15f, 0, [&] {
        pail(m, mixerOrange);
        m.ball({0, 28, 0}, 19, wetCement, 0.4f);
        // A drip that starts above the filling and runs down the outside of the pail.
        m.limb({6, 30, 18}, {6.5f, 19, 18.5f}, 3, 2.4f, wetCement);
        shovel(m, {0, 24, -2}, {13, 58, -10});
    });
}

void cementBarrow(Model& m)
{
    m.placed({-4, 0, 2}, 1.2f, 58, [&] {
        barrow(m, mixerOrange);
        m.egg({-2, 37, 0}, {26, 9, 19}, wetCement);
        m.egg({-2, 41, 0}, {19, 13, 14}, wetCement);
    });
}

void cementMixer(Model& m)
{
    m.mirrored([&] {
        pipework(m, {{19, 2, 16}, {19, 32, 0}, {19, 8, -14}}, 2.6f, iron);
        // A tyre has its axle along z, so it is turned by 90 to roll along z. Its centre is as
        // high as its radius of 9, so it touches the ground.
        m.placed({21, 9, -14}, 1, 90, [&] { tyre(m, {}, 9, 6); });
    });
    // Inside this block y runs along the axis of the drum, which leans forward by about 43
    // degrees. The three sections overlap by 1: 0 to 12, 11 to 23 and 22 to 39. The distance
    // between the two points is about 41, which is where the dark mouth sits.
    m.aimed({0, 22, -11}, {0, 52, 17}, [&] {
        m.rod({}, {0, 12, 0}, 12, 19, mixerOrange);
        m.drum({0, 11, 0}, 19.5f, 12, mixerOrange);
        m.band(15, 20, Tint::white);
        m.rod({0, 22, 0}, {0, 39, 0}, 19, 12, mixerOrange);
        m.spot({0, 41, 0}, 9.5f, 0x403850);
    });
    m.placed({23, 32, 0}, 1, 90, [&] { spokedWheel(m, {}, 11, 1.8f, silver, silver); });
}

void cementSilo(Model& m)
{
    // The 0.125 turns the four legs onto the diagonals.
    for (int i = 0; i < 4; ++i) m.box(around(i / 4.0f + 0.125f, 20), {4, 44, 4}, iron);
    // The funnel widens from 5 to the drum's radius of 20, and the drum starts 1 below its end so
    // that no gap shows.
    m.rod({0, 20, 0}, {0, 40, 0}, 5, 20, silver);
    m.drum({0, 39, 0}, 20, 48, lacquer(Tint::white));
    m.band(58, 72, Tint::orange);
    m.rod({0, 86, 0}, {0, 98, 0}, 21.5f, 4, mixerOrange);
}

void mixingYard(Model& m, int size)
{
    patch(m, {}, 37 + 5.0f * size, {0xdcd4c8});
    // These two tests exclude each other, so a yard has one silo at most, and the Big one gets the
    // larger scale.
    if (size == Medium) put(m, &cementSilo, {-16, 2, -18}, 0.8f);
    if (size == Big) put(m, &cementSilo, {-16, 2, -20}, 1.15f);
    put(m, &cementMixer, size == Small ? Vector3{0, 2, -2} : Vector3{17, 2, 6}, size == Small ? 1 : 0.95f, 15);
    if (size == Big) put(m, &cementBag, {-20, 2, 22}, 0.58f);
}

void drainPipe(Model& m, Vector3 centre, float radius, float length)
{
    m.rod(centre - Vector3{0, 0, length / 2}, centre + Vector3{0, 0, length / 2}, radius,
        oldConcrete.grained(Grain::Plain));
    // The pipe is solid: a dark disc of 0.68 of its radius on the end makes it look hollow.
    m.paint(Shape::disc(centre, radius * 0.68f), 0x48445c);
}

void brokenSlab(Model& m, Vector3 foot, float height, float lean)
{
    // The foot is the pivot and becomes the origin inside. The negative angle leans the top back,
    // away from the front.
    m.tilted(foot, {1, 0, 0}, -lean, [&] {
        // The bars start at height - 16, the lowest point of the broken edge, so their ends are
        // hidden in the slab wherever the edge runs.
        for (const float x : {-14.0f, 0.0f, 14.0f})
            pipework(m, {{x, height - 16, 0}, {x, height + 4, 0}, {x + 5, height + 11, 3}}, 1.9f, rebar);

        m.slab({},
            Shape::polygon({{-24, 0}, {24, 0}, {24, height - 16}, {12, height - 6}, {5, height - 12}, {-10, height},
                {-24, height - 5}}),
            14, oldConcrete.grained(Grain::Plain));
        m.paint(Shape::box({-30, height * 0.42f, 60, 7}), Tint::orange);
        // The crack starts in the notch of the outline at {5, height - 12}. Whoever moves that
        // corner must move this point too.
        m.paint(Shape::line({5, height - 12}, {-2, height - 24}, 1.6f)
                | Shape::line({-2, height - 24}, {5, height - 34}, 1.4f),
            0x686478);
    });
}

void trafficCone(Model& m)
{
    m.box({}, {20, 3, 20}, mixerOrange);
    m.rod({0, 3, 0}, {0, 28, 0}, 8, 2.2f, mixerOrange);
    m.band(12, 18, Tint::white);
}

void rubble(Model& m, int size)
{
    // The second slab is turned by 80, so it stands nearly at right angles to the other.
    if (size >= Big) m.placed({-22, 0, -2}, 1, 80, [&] { brokenSlab(m, {}, 40 + 18.0f * size, 2); });
    brokenSlab(m, {2, 0, -16}, 56 + 14.0f * size, 10);
    lumps(m, {-8, 0, 12}, 22, 4, oldConcrete);
    if (size >= Medium) drainPipe(m, {24, 16, 12}, 16, 42);
    if (size == Huge) drainPipe(m, {-4, 28, 14}, 14, 40);
    put(m, &trafficCone, size == Small ? Vector3{20, 0, 14} : Vector3{2, 0, 36});
}

void quarryBench(Model& m, Vector3 foot, Vector3 size)
{
    m.pyramid(foot, size, {0xe4e0dc, Grain::Plain, 0, 3.5f}, 0.9f);
    // The layers are shares of the height, so benches of different height look cut from the same
    // ground. On the bench of 46 the lower one runs from 11.5 to 19.3.
    m.band(foot.y + size.y * 0.25f, foot.y + size.y * 0.42f, 0xc4c0c8);
    m.band(foot.y + size.y * 0.66f, foot.y + size.y * 0.72f, 0xc4c0c8);
}

void chalkQuarry(Model& m)
{
    // Each bench stands on the one before: 46, then 46 + 38 = 84, then 84 + 34 = 118, where the
    // lumps lie. The cone, the sprouts and the beam use these heights as well.
    quarryBench(m, {-26, 0, -30}, {122, 46, 112});
    quarryBench(m, {-36, 46, -42}, {90, 38, 78});
    quarryBench(m, {-46, 84, -52}, {58, 34, 48});
    lumps(m, {-46, 118, -52}, 19, 4, oldConcrete.tinted(0xd8d4d4));
    put(m, &cementSilo, {56, 0, -52}, 1.5f);
    m.beam({2, 84, -50}, {40, 128, -52}, 14, 5, mixerOrange);
    put(m, &trafficCone, {18, 46, 8});
    sprout(m, {-70, 46, 10}, 16);
    sprout(m, {-8, 84, -16}, 16);
}

void bunkerPortal(Model& m)
{
    m.box({0, 0, -20}, {46, 52, 42}, soot);
    m.mirrored([&] { m.box({28, 0, -18}, {12, 52, 44}, cement.tinted(0xb4b4c0)); });
    m.box({0, 50, -18}, {72, 13, 47}, cement.tinted(0xb4b4c0));
    // The yellow plate ends at z = 6.5, 1 in front of the beam behind it, so it isn't swallowed.
    m.box({0, 51, 5}, {70, 11, 3}, {Tint::yellow});
    // The stripes run from 49 to 64, past both edges of the plate at 51 and 62, so their slanted
    // ends don't show on it.
    for (int i = -2; i <= 2; ++i) m.paint(Shape::line({14.0f * i - 5, 49}, {14.0f * i + 5, 64}, 6), Tint::ink);
}

void blockCargo(Model& m)
{
    m.placed({}, 0.78f, 0, [&] { stacked(m, &hollowBlock, 2, {26, 20}); });
}
}

void concreteSource(Model& m, int level)
{
    SourceLook{{&cementBag, &cementPail, &cementBarrow}, &mixingYard, &rubble, &weeds}.build(m, level);
}

void concreteMine(Model& m, int level)
{
    MineLook{&chalkQuarry, &bunkerPortal, &blockCargo, Tint::orange, 0xd8ccb8}.build(m, level);
}

}
