/*
 * Composes coils, racks and scrap of sheet metal, and a slate hill with a press house for the
 * mine. Coils and leaning sheets are the two shared pieces: one is placed by its centre, the other
 * by its lower edge, and callers work out heights from that. Nested groups do the turning, and
 * their order matters, since an inner tilt happens in the frame the outer one has set. The
 * exported functions pass the scenes to a look and build it for a level.
 */
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/mine_look.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/source_look.h"
#include "world/art/resources/works_parts.h"

// Metal tiles are pressed from rolls, kept in racks and found as rusty scrap. Their mine is a slate hill with a press.
namespace quarrytide::toy {

namespace {
using enum SourceLook::Size;

constexpr Stuff rustySheet{0xc87c50, Grain::Plain, 0.2f}, strapping{0x404868};

// Its axis runs along z.
void coil(Model& m, Vector3 centre, float radius, float length)
{
    const Vector3 half{0, 0, length / 2};
    m.rod(centre - half, centre + half, radius, sheetMetal.tinted(0x80a0d8).rounded(1));
    const auto gleam = [&](float degrees, float width, unsigned rgb) { // A streak of light along the roll.
        const Vector2 out{std::cos(radians(degrees)), std::sin(radians(degrees))};
        // A disc centred on the rim, less the disc of the end face, leaves a crescent. The streak
        // thus lands on the roll's mantle and spares the face but for its outermost 0.6.
        m.paint(Shape::disc(Vector2(centre) + out * radius, radius * width) - Shape::disc(centre, radius - 0.6f), rgb);
    };
    gleam(62, 0.34f, 0xb8d4fc);
    gleam(62, 0.13f, Tint::white);
    gleam(112, 0.08f, 0xd8e8fc);
    for (const float share : {0.9f, 0.76f, 0.62f})
        m.paint(Shape::ring(centre, radius * share, radius * 0.06f), 0xe0ecfc);
    // The dark core has radius 0.46 and the innermost winding ring lies at 0.62, so the two stay
    // apart.
    m.paint(Shape::disc(centre, radius * 0.46f), 0x343c60);
    // The straps come after the painting so that rings and gleams stay on the roll. For length 38
    // they sit 10.45 from the middle and are 2.66 wide, and the extra 0.7 of radius lifts them off
    // the metal.
    for (const float share : {-0.55f, 0.55f})
        m.rod(centre + half * (share - 0.07f), centre + half * (share + 0.07f), radius + 0.7f, strapping);
}

void metalRoll(Model& m)
{
    m.mirrored([&] { m.gable({15, 0, 0}, {12, 9, 38}, pinkRoofing); });
    coil(m, {0, 18, 0}, 18, 38);
}

void largeMetalRoll(Model& m)
{
    pallet(m, {64, 56});
    m.mirrored([&] { m.gable({24, 8, 0}, {14, 12, 46}, pinkRoofing); });
    // The pallet's top is at 8, so radius 26 needs a centre at 34. A new radius must move the
    // centre with it.
    coil(m, {0, 34, 0}, 26, 48);
}

void rollingMachine(Model& m)
{
    const Stuff frame = lacquer(Tint::blue);
    m.box({}, {80, 8, 58}, iron);
    for (const float z : {-25.0f, 25.0f}) {
        m.pyramid({-20, 8, z}, {30, 40, 6}, frame, 0.4f);
        m.box({12, 8, z}, {16, 42, 7}, frame);
    }
    coil(m, {-20, 48, 0}, 22, 42);
    m.rod({-20, 48, -30}, {-20, 48, 30}, 4, gold);
    // The rollers fill 10 to 26 and 30 to 46. The sheet at 27 leaves through the gap between them,
    // close to the coil's underside at 26.
    for (const float y : {18.0f, 38.0f}) m.rod({12, y, -22}, {12, y, 22}, 8, lacquer(Tint::yellow));
    m.placed({26, 27, 0}, 1, 90, [&] { corrugated(m, {38, 38}, pinkRoofing); });
    cogwheel(m, {12, 34, 30}, 13, gold);
}

// It stands on its lower edge, faces z and leans back.
void leaningSheet(Model& m, Vector3 foot, Vector2 size, float lean, const Stuff& stuff)
{
    // The sheet is made lying flat and centred, so it is first moved by half its length to bring
    // its lower edge onto the pivot. Lean 0 would stand it upright; lean 14 tilts it up by 76
    // degrees.
    m.tilted(
        foot, {1, 0, 0}, 90 - lean, [&] { m.placed({0, 0, -size.y / 2}, 1, 0, [&] { corrugated(m, size, stuff); }); });
}

void hexNut(Model& m)
{
    // Alternating radii of 12 and 10.4 on six points give a plain hexagon, since 12 times the
    // cosine of 30 degrees is about 10.4. The tilt lays it flat, and the pivot at 4 is half its
    // thickness of 8.
    m.tilted({0, 4, 0}, {1, 0, 0}, 90,
        [&] { m.slab({}, Shape::star({}, 12, 10.4f, 6, 0.5f) - Shape::disc({}, 5), 8, silver); });
}

void sheetRack(Model& m, int size)
{
    const float width = 46 + 9.0f * size, height = 46 + 18.0f * size;
    patch(m, {}, 37 + 5.0f * size, {0xc8c4c8});
    m.mirrored([&] {
        m.beam({width / 2 + 1, 0, -10}, {width / 2 + 1, height + 8, -24}, 6, 6, timber);
        m.box({width / 2 + 1, 0, 0}, {6, 7, 44 + 6.0f * size}, darkTimber);
    });
    m.box({0, height, -23}, {width + 14, 6, 6}, darkTimber);
    // Each sheet stands 9 further forward and is 15 shorter, so the ones behind stay visible. At
    // size 2 there are four, 78, 63, 48 and 33 long. The length shrinks faster than the rack grows
    // with size, so much larger sizes would run out of height.
    for (int i = 0; i < 2 + size; ++i)
        leaningSheet(
            m, {0, 5, -4 + 9.0f * i}, {width - 6, height - 4 - 15.0f * i}, 14, i % 2 ? pinkRoofing : sheetMetal);
    put(m, &hexNut, {6, 2, 28.0f + 4 * size}, 0.7f);
}

void oilDrum(Model& m)
{
    m.drum({}, 14, 36, lacquer(0x4c90c8));
    m.spot({12, 8, 8}, 9, rustySheet.rgb);
    for (const float y : {10.0f, 23.0f, 34.0f}) m.drum({0, y, 0}, 15, 2.5f, lacquer(0x70a8dc));
    m.spot({5, 36, -3}, 3, Tint::ink);
}

// A sheet that sticks in the heap, turned about the upright and tipped to one side.
void scrapSheet(Model& m, Vector3 foot, Vector2 size, float degrees, float tip, const Stuff& stuff)
{
    // The sheet is tipped sideways first and turned about the upright last, so the foot stays in
    // place and the tip follows the turn.
    m.placed(foot, 1, degrees, [&] { m.tilted({}, {0, 0, 1}, tip, [&] { leaningSheet(m, {}, size, 20, stuff); }); });
}

void scrapHeap(Model& m, int size)
{
    patch(m, {}, 37 + 3.0f * size, {0xa89c98});
    m.rock({-8, 0, -8}, {54, 26 + 5.0f * size, 54}, 6, stone.tinted(0x8088a4));
    scrapSheet(m, {-2, 6, -8}, {40, 54 + 16.0f * size}, 30, -9, sheetMetal);
    scrapSheet(m, {-8, 4, 16}, {32, 44 + 9.0f * size}, 15, 14, rustySheet);
    scrapSheet(m, {12, 3, 28}, {30, 28 + 3.0f * size}, 25, -6, pinkRoofing);
    // The thresholds add up, so the drum stays when the pipes arrive; the cogwheel is kept for the
    // largest size alone.
    if (size >= Medium) put(m, &oilDrum, {31, 2, 2}, 0.88f);
    if (size >= Big) pipework(m, {{12, 10, -26}, {15, 42 + 14.0f * size, -30}, {26, 48 + 14.0f * size, -36}}, 6, iron);
    if (size == Huge) facingPlayer(m, {18, 54, 6}, 1, [&] { cogwheel(m, {}, 19, gold); });
}

void slateHill(Model& m)
{
    const Stuff slate{0x90a4d0, Grain::Rock, 0.4f, 3};
    m.rock({-26, 0, -32}, {120, 112, 110}, 3, slate);
    m.rock({-64, 0, 8}, {50, 56, 54}, 12, slate);
    // A rock 210 high is cut level at 104, which makes a flat top for the roll placed at that
    // height. Both numbers must change together.
    m.clipped({0, 104, 0}, {0, 1, 0}, [&] { m.rock({-28, 0, -34}, {100, 210, 96}, 5, slate); });
    m.placed({-28, 104, -34}, 1.5f, 10, [&] { metalRoll(m); });
    m.box({50, 0, -44}, {56, 62, 64}, sheetMetal.grained(Grain::Staves)); // The press house.
    // The slope of 10 degrees over half the depth of 76 lowers one edge by about 6.6, from 68 to
    // just under the walls' top at 62, so the roof closes the house.
    m.tilted({50, 68, -42}, {1, 0, 0}, 10, [&] { corrugated(m, {66, 76}, pinkRoofing); });
    smokestack(m, {58, 66, -58}, 8, 52, silver, pinkRoofing.rgb);
    cogwheel(m, {44, 34, -9}, 19, gold);
    cogwheel(m, {68, 16, -9}, 12, copper);
    pipework(m, {{-6, 76, -30}, {10, 100, -34}, {32, 100, -40}, {34, 70, -40}}, 6, copper);
}

void shedPortal(Model& m)
{
    m.box({0, 0, -20}, {46, 54, 42}, soot);
    m.mirrored([&] {
        m.box({26, 0, -19}, {8, 54, 44}, sheetMetal.grained(Grain::Staves));
        // One slope is mirrored into two. The turn by 90 degrees lays the 44 side along the slope,
        // and the shift of 21 lets it start one unit past the ridge, so the halves overlap at 72
        // and no slit opens.
        m.tilted({0, 72, -17}, {0, 0, 1}, -26,
            [&] { m.placed({21, 0, 0}, 1, 90, [&] { corrugated(m, {52, 44}, pinkRoofing); }); });
    });
    m.gable({0, 52, -19}, {62, 18, 45}, sheetMetal);
}

void sheetCargo(Model& m)
{
    // Each coil's centre height equals its radius, so both rest on the floor of the load.
    coil(m, {-11, 12, 0}, 12, 30);
    coil(m, {13, 11, 0}, 11, 28);
}
}

void metalTileSource(Model& m, int level)
{
    SourceLook{{&metalRoll, &largeMetalRoll, &rollingMachine}, &sheetRack, &scrapHeap, &weeds, Medium}.build(m, level);
}

void metalTileMine(Model& m, int level)
{
    MineLook{&slateHill, &shedPortal, &sheetCargo, pinkRoofing.rgb, 0xc8c4c8}.build(m, level);
}

}
