/*
 * Draws the reed models from small part functions, with cattails as the clump that recurs in the
 * planted kits, the pond, the swamp and the lodge. reedSource and reedMine are the way in: they
 * fill a SourceLook or MineLook with function pointers and let its build do the drawing. Below
 * level 6 an even level draws kit level / 2 and an odd one reedPond at size level / 2; from 6 on
 * reedSwamp takes over. The parts keep no state of their own.
 */
#include "world/art/kit/nature.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"

// Reeds stand as cattails in clear ponds and grow wild as plumes in a swamp. Their mine is a great thatched lodge.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr Stuff pondWater{0x48c8e0, Grain::Plain, 0.6f}, cattailHead{0x98582c}, dryReed{0xe8c870, Grain::Straw};

void reedLeaves(Model& m, int count, float height, unsigned rgb)
{
    for (int i = 0; i < count; ++i) {
        const Vector3 foot = spread(i, 3.5f), tip = around(i * 0.382f, height * 0.42f, height * (0.8f - 0.025f * i));
        blade(m, foot, foot + tip, 7, mixed(rgb, 0xc4ec52, 0.35f * scatter(i)));
    }
}

void cattails(Model& m, Vector3 foot, int count, float height)
{
    m.placed(foot, 1, 0, [&] {
        reedLeaves(m, 3 + count, height * 0.85f, 0x30a060);
        for (int i = 0; i < count; ++i) {
            // Each stem is 5.5% of the height shorter than the one before, so more than 19 stems
            // would give a top below the foot. At height 44 the second top is at 41.6.
            const Vector3 root = spread(i, 4), top = root * 3 + Vector3{0, height * (1 - 0.055f * i), 0};
            const Vector3 way = unit(top - root);
            m.rod(root, top + way * 9, 1.8f, 1.1f, {0x98c048});
            // The head ends at top while the stem runs 9 past it, which leaves a bare spike above
            // the head.
            m.limb(top - way * 14, top, 4.3f, cattailHead);
        }
    });
}

void reedSheaf(Model& m)
{
    m.mirrored([&] { m.rod({0, 9, 0}, {22, 9, 0}, 7, 9.5f, dryReed); });
    m.rod({-2.5f, 9, 0}, {2.5f, 9, 0}, 8, {Tint::red});
    for (int i = 0; i < 3; ++i) {
        const Vector3 out{0, 9 + 5 * std::cos(2.1f * i), 5 * std::sin(2.1f * i)};
        // The heads are outside the mirrored call, so they sit at one end and the sheaf reaches
        // from x -33 to 22.
        m.limb(out - Vector3{22, 0, 0}, out - Vector3{33, 0, 0}, 3.8f, cattailHead);
    }
}

void bagOfReeds(Model& m)
{
    m.placed({}, 0.85f, 0, [&] {
        openSack(m, 0xd87858);
        m.ball({0, 30, 0}, 17, soil, 0.2f);
        cattails(m, {0, 26, 0}, 3, 50);
    });
}

void reedForm(Model& m)
{
    tray(m, {}, {64, 16, 50}, wicker, pondWater);
    for (const float x : {-14.0f, 14.0f}) cattails(m, {x, 12, 0}, 2, 44);
}

void reedTrough(Model& m)
{
    trough(m, staves.tinted(0x30b0b8), pondWater);
    for (const float x : {-22.0f, 0.0f, 22.0f}) cattails(m, {x, 30, 0}, 3, x == 0 ? 56 : 46);
}

void waterLily(Model& m)
{
    m.drum({}, 10, 1.5f, leaf.tinted(0x48b848));
    rosette(m, {0, 2, 0}, 6, {7, 7}, 5.5f, 0xffb0d8);
    m.ball({0, 5, 0}, 2.4f, {Tint::yellow});
}

void pond(Model& m, Vector3 centre, float radius, const Stuff& water)
{
    patch(m, centre, radius, {tropicalYard});
    // The water is 5 smaller in radius, so a rim of bank shows, and 1 higher, so the bank does not
    // cover it.
    patch(m, centre + Vector3{0, 1, 0}, radius - 5, water);
}

void reedPond(Model& m, int size)
{
    pond(m, {}, 37 + 5.0f * size, pondWater);
    cattails(m, {-6, 2, -6}, 4 + 2 * size, 62 + 18.0f * size);
    if (size >= Medium) cattails(m, {20, 2, -12}, 3, 38 + 10.0f * size);
    if (size >= Big) cattails(m, {-16, 2, 20}, 3, 54);
    put(m, &waterLily, {14.0f + 2 * size, 3, 15.0f + 2 * size});
}

void plumes(Model& m, Vector3 foot, int count, float height)
{
    m.placed(foot, 1, 0, [&] {
        reedLeaves(m, 6 + count, height * 0.8f, 0x1c8858);
        for (int i = 0; i < count; ++i) {
            const Vector3 root = spread(i, 4), top = root * 3.2f + Vector3{0, height * (0.8f - 0.04f * i), 0};
            m.rod(root, top, 1.8f, {0xb8a850});
            // The plume leans the way its stem does, plus a fixed push of 3 and -3 that tilts the
            // whole clump to one side. Its egg starts 6 behind the stem's top and so hides the
            // joint.
            m.aimed(top, top + Vector3{root.x + 3, 24, root.z - 3},
                [&] { m.egg({0, 9, 0}, {5.5f, 15, 5.5f}, {mixed(0xf8e4c0, 0xd8a878, scatter(i)), Grain::Straw}); });
        }
    });
}

void reedSwamp(Model& m, int size)
{
    patch(m, {}, 38 + 3.0f * size, soil.tinted(0x8c7048));
    patch(m, {2, 1, 2}, 30 + 3.0f * size, pondWater.tinted(0x389890));
    plumes(m, {-8, 2, -8}, 4 + size, 70 + 17.0f * size);
    if (size >= Medium) plumes(m, {18, 2, -12}, 3, 44 + 12.0f * size);
    if (size >= Big) plumes(m, {-16, 2, 17}, 3, 40 + 12.0f * size);
    cattails(m, {16, 2, 16}, 2, 32 + 4.0f * size);
}

void reedLodge(Model& m)
{
    pond(m, {48, 0, -40}, 44, pondWater);
    m.drum({-24, 0, -28}, 54, 62, wicker);
    for (int i = 0; i < 3; ++i) {
        // Each tier is 42 tall but starts 30 above the last, so it overlaps the one below by 12.
        // The lowest is 10 wider than the wall and starts 6 below its top, as eaves.
        m.rod({-24, 56 + 30.0f * i, -28}, {-24, 98 + 30.0f * i, -28}, 64 - 19.0f * i, 34 - 15.0f * i,
            dryReed.tinted(mixed(0xd8b058, 0xf8e090, 0.5f * i)));
        m.band(60 + 30.0f * i, 65 + 30.0f * i, 0x28b0b8);
    }
    cattails(m, {-24, 150, -28}, 3, 36);
    cattails(m, {52, 2, -54}, 7, 112);
    cattails(m, {-72, 0, 22}, 4, 74);
    put(m, &waterLily, {56, 3, -16}, 1.2f);
}

void reedCargo(Model& m)
{
    // The shift of 4 makes up for the heads at one end: at 0.85 a sheaf then spans about -24 to
    // 23.
    for (const Vector3 at : {Vector3{4, 0, -8}, {4, 0, 8}, {4, 12, 0}}) put(m, &reedSheaf, at, 0.85f);
}
}

void reedSource(Model& m, int level)
{
    SourceLook{{&bagOfReeds, &reedForm, &reedTrough}, &reedPond, &reedSwamp, &jungleFloor}.build(m, level);
}

void reedMine(Model& m, int level)
{
    MineLook{&reedLodge, &thatchedPortal, &reedCargo, 0x28b0b8, tropicalYard}.build(m, level);
}

}
