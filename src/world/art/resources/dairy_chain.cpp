/*
 * Turns a level number into a small model: dairyChain looks the level up in a table of builder
 * functions and runs that builder on the Model it was given. The small goods are drawn around
 * their own origin, so larger builders can reuse them through put with a position and a scale. The
 * buildings share vaultedHall and milkTank, then add fronts, goods and pipes at coordinates that
 * follow from the sizes passed to those two. Calls to band, spot and paint come straight after the
 * part they mark, so the order inside a builder matters.
 */
#include "world/art/kit/building_parts.h"
#include "world/art/kit/props.h"
#include "world/art/resources/livestock.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From a pane of glass to the dairy plant: white walls, vaulted glass roofs, steel tanks and milk bottles.
namespace quarrytide::toy {

namespace {
constexpr unsigned dairyBlue = 0x4a78e0;
constexpr Stuff dairyTiles{0xe4f0fc, Grain::Blocks}, butter{0xffe468, Grain::Plain, 0.4f};

void cheeseWedge(Model& m)
{
    // A clip keeps the side its normal points away from. The two together leave the points whose x
    // is within half of z + 16 on either side, a slice of about 53 degrees with its tip on the
    // drum's axis and its rind towards +z.
    m.clipped({0, 0, -16}, {1, 0, -0.5f},
        [&] { m.clipped({0, 0, -16}, {-1, 0, -0.5f}, [&] { m.drum({0, 0, -16}, 34, 16, butter.tinted(0xffcc38)); }); });
    // The holes must lie on surfaces that the cuts leave: two on the top at y = 16, two on the
    // rind about 34 from the axis, and one on a cut face, where z = 4 gives a half width of 10.
    for (const Vector3 hole : {Vector3{-4, 16, 8}, {3, 16, -1}, {5, 8, 17}, {-7, 6, 17}, {10, 7, 4}})
        m.spot(hole, 3.2f, 0xe09820);
}

void butterDish(Model& m)
{
    m.drum({}, 15, 3, lacquer(Tint::white));
    m.box({0, 3, 0}, {19, 10, 12}, butter);
}

// A white hall under a glass vault, whose axis runs along z.
void vaultedHall(Model& m, Vector3 foot, Vector3 size)
{
    const float radius = size.x / 2;
    const Vector3 eaves{0, size.y, 0};
    m.placed(foot, 1, 0, [&] {
        m.box({}, size, {.rgb = Tint::white, .glow = 0.2f});
        m.band(10, 13, 0x98c0f8);
        m.box({}, {size.x + 3, 7, size.z + 3}, {dairyBlue});
        m.box(eaves - Vector3{0, 2, 0}, {size.x + 6, 5, size.z + 6}, lacquer(dairyBlue));
        // The clip at the eaves removes the lower part of the cylinder, which would otherwise fill
        // the hall. With the axis a quarter radius below the eaves, the vault rises three quarters
        // of a radius: a hall 64 wide and 50 high has its crown at 42 + 32 = 74. Callers set their
        // rooftop bottle slightly below the crown, at 72 in that case, so that it sinks into the
        // glass.
        m.clipped(eaves, {0, -1, 0}, [&] {
            const Vector3 axis = eaves - Vector3{0, radius * 0.25f, 0};
            m.rod(axis - Vector3{0, 0, size.z / 2}, axis + Vector3{0, 0, size.z / 2}, radius,
                bottleGlass.tinted(0x78e0e8));
            // Rounds down to whole bays of at least 22, with a rib at both ends: a depth of 56
            // gives 2 bays and 3 ribs. The depth must be 22 or more, because bays is a divisor
            // below.
            const int bays = static_cast<int>(size.z / 22);
            for (int i = 0; i <= bays; ++i) {
                const Vector3 rib = axis + Vector3{0, 0, size.z * (static_cast<float>(i) / bays - 0.5f)};
                m.rod(rib - Vector3{0, 0, 2}, rib + Vector3{0, 0, 2}, radius + 1.8f, lacquer(Tint::white).rounded(1));
            }
            // The last rib is a solid white disc that closes the front end. Leaving the thin
            // six-pointed star out of the blue lets that white show as glazing bars between the
            // panes.
            m.paint(Shape::disc(axis, radius - 3) - Shape::star(axis, 2 * radius, 1.5f, 6), 0x68d0e8);
        });
    });
}

void milkTank(Model& m, Vector3 foot, float radius, float height)
{
    m.drum(foot, radius + 2, 7, iron);
    m.drum(foot, radius, height, silver.tinted(0xe4ecf8).rounded(0.01f));
    // Band heights are measured from the model's origin and not from the tank, so foot.y has to be
    // added.
    m.band(foot.y + height * 0.6f, foot.y + height * 0.78f, dairyBlue);
    m.ball(foot + Vector3{0, height, 0}, radius, silver.tinted(0xe4ecf8), 0.55f);
    // The dome rises 0.55 of the radius, so this cap always ends 3 above it. A tank of radius 21
    // and height 66 ends at about 80.6, which hides a pipe end placed at 76.
    m.drum(foot + Vector3{0, height, 0}, radius * 0.3f, radius * 0.55f + 3, lacquer(dairyBlue));
}

void glassSheet(Model& m)
{
    m.placed({}, 1, 15, [&] {
        m.mirrored([&] { m.box({13, 0, 0}, {6, 6, 22}, timber); });
        m.tilted({0, 3, 3}, {1, 0, 0}, -14, [&] { glassPane(m, Shape::box({-23, 0, 46, 46}, 2)); });
    });
}

void bigBottle(Model& m)
{
    m.lathe({}, smoothed({{17, 0}, {20, 3}, {20, 42}, {8, 52}, {8, 70}}), bottleGlass);
    // The milk comes first and the label second, since the two bands overlap between 12 and 25 and
    // the blue has to win there.
    m.band(0, 34, Tint::white);
    m.band(12, 25, dairyBlue);
    m.spot({11, 18.5f, 16.5f}, 5, Tint::white);
    m.drum({0, 66, 0}, 10, 5, bottleGlass);
    m.rod({0, 70, 0}, {0, 79, 0}, 6, 7.2f, timber);
}

void bottleCrate(Model& m)
{
    tray(m, {}, {74, 24, 54}, lacquer(dairyBlue), soot);
    m.paint(Shape::box({-10, 13, 20, 6}, 3), 0x283878);
    // Column is i % 3 and row is i < 3. At this scale a bottle is 21.6 wide, so it just fits the
    // spacing of 22.
    for (int i = 0; i < 6; ++i) put(m, &bigBottle, {22.0f * (i % 3 - 1), 14, i < 3 ? -12.0f : 12.0f}, 0.54f);
}

void butterChurn(Model& m)
{
    onPlot(m, {70, 70}, dairyTiles, [&] {
        m.rod({-4, 0, -6}, {-4, 54, -6}, 25, 18, staves.tinted(0xe8b068));
        for (const float y : {7.0f, 38.0f}) m.band(y, y + 6, dairyBlue);
        m.drum({-4, 53, -6}, 20, 5, lacquer(Tint::white));
        // White runs down from the lid. The value turns sets both the place on the rim and the
        // length: 0.05 ends at y = 47.5 and 0.2 at y = 40.
        for (const float turns : {0.05f, 0.2f})
            m.limb(Vector3{-4, 54, -6} + around(turns, 19), Vector3{-4, 50 - 50 * turns, -6} + around(turns, 20), 3,
                lacquer(Tint::white));
        m.drum({-4, 56, -6}, 3, 32, darkTimber);
        m.limb({-12, 88, 2}, {4, 88, -14}, 3.4f, lacquer(dairyBlue));
        put(m, &butterDish, {18, 0, 22}, 0.85f);
        put(m, &milkBottle, {-22, 0, 25}, 0.65f);
    });
}

void bigButterChurn(Model& m)
{
    onPlot(m, oneCell, dairyTiles, [&] {
        // The tilt lays the standing barrel along z, and starting it at -30 centres its length of
        // 60 on the pivot. The quarter turn then points it along x, between the two pairs of legs.
        m.placed({0, 52, -6}, 1, 90, [&] { m.tilted({0, 0, -30}, {1, 0, 0}, 90, [&] { barrel(m, 29, 60); }); });
        m.mirrored([&] {
            for (const float z : {-30.0f, 18.0f}) m.beam({34, 0, z}, {34, 54, -6}, 6, 6, lacquer(dairyBlue));
        });
        m.box({0, 77, -6}, {24, 7, 20}, lacquer(dairyBlue));
        m.box({0, 84, -6}, {17, 8, 12}, butter);
        onSideWall(m, {39, 52, -6}, [&] {
            spokedWheel(m, {}, 19, 2.8f, lacquer(Tint::red), silver);
            m.limb({-11, 11, 0}, {-11, 11, 9}, 3, timber);
        });
        put(m, &milkCan, {-20, 0, 29}, 0.75f);
        put(m, &butterDish, {10, 0, 28}, 0.8f);
    });
}

void dairyShop(Model& m)
{
    onPlot(m, oneCell, dairyTiles, [&] {
        vaultedHall(m, {0, 0, -8}, {64, 50, 56});
        m.box({0, 14, 20}, {50, 24, 4}, soot.tinted(0x384878));
        m.box({0, 0, 29}, {54, 15, 16}, lacquer(Tint::white));
        awning(m, {0, 47, 20}, 54, dairyBlue);
        // The counter is 15 high, so the goods on it stand at y = 15.
        put(m, &cheeseWedge, {-13, 15, 30}, 0.5f);
        for (const float x : {7.0f, 19.0f}) put(m, &milkBottle, {x, 15, 32}, 0.42f);
        onSideWall(m, {32, 18, -8}, [&] { shopWindow(m, {}, {30, 20}, dairyBlue); });
        put(m, &milkBottle, {0, 72, -6}, 0.85f);
    });
}

void smallDairyPlant(Model& m)
{
    onPlot(m, twoCells, dairyTiles, [&] {
        m.placed({-32, 0, -6}, 1, 90, [&] { vaultedHall(m, {}, {60, 54, 104}); });
        archway(m, {-10, 0, 24}, {22, 36}, lacquer(dairyBlue), bottleGlass);
        shopWindow(m, {-52, 16, 24}, {42, 24}, dairyBlue);
        put(m, &milkBottle, {-32, 74, -6}, 1.05f);
        milkTank(m, {62, 0, -16}, 21, 66);
        // The pipe starts 2 inside the hall's end wall at x = 20 and finishes inside the tank's
        // cap, so neither open end shows. Moving the hall or the tank means moving these points
        // too.
        pipework(m, {{18, 62, -12}, {34, 62, -12}, {34, 86, -14}, {62, 86, -16}, {62, 76, -16}}, 3.4f, copper);
        put(m, &farmCow, {44, 0, 22}, 0.75f, 5);
        put(m, &milkCan, {-76, 0, 33}, 0.55f);
    });
}

void dairyPlant(Model& m)
{
    onPlot(m, fourCells, dairyTiles, [&] {
        vaultedHall(m, {-42, 0, -14}, {86, 78, 132});
        archway(m, {-42, 0, 52}, {32, 42}, lacquer(dairyBlue), bottleGlass);
        shopWindow(m, {-38, 52, 52}, {56, 19}, dairyBlue);
        onSideWall(m, {1, 38, 22}, [&] { shopWindow(m, {}, {44, 26}, dairyBlue); });
        put(m, &milkBottle, {-42, 106, -14}, 2);
        milkTank(m, {62, 0, -62}, 23, 118);
        milkTank(m, {30, 0, -26}, 21, 70);
        pipework(m, {{44, 104, -56}, {30, 104, -26}, {30, 82, -26}}, 4, copper);
        conveyor(m, {44, 0, 16}, 86, dairyBlue);
        // The bottles stand on the belt, whose top is at 20.
        for (const float x : {22.0f, 40.0f, 58.0f, 76.0f}) put(m, &milkBottle, {x, 20, 16}, 0.58f);
        put(m, &farmCow, {44, 0, 60}, 1, 85);
        put(m, &cheeseWedge, {-14, 0, 72}, 0.8f);
        put(m, &milkCan, {-74, 0, 70}, 0.75f);
    });
}
}

void dairyChain(Model& m, int level)
{
    // The position in this table is the level, so level must be 0 to 7 and a new builder shifts
    // those after it.
    constexpr std::array levels{&glassSheet, &bigBottle, &bottleCrate, &butterChurn, &bigButterChurn, &dairyShop,
        &smallDairyPlant, &dairyPlant};
    levels[level](m);
}

}
