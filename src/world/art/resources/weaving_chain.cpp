/*
 * Builds nine models, from stacked ingots to a factory, and picks one by level from the table at
 * the end. The pieces at the top, such as the spool, the loom and the sawtooth hall, return at
 * several levels, and from the handloom on the models stand on a plot laid by onPlot. Paint lands
 * on the solid added last, so the order of calls decides what gets coloured. Openings, banners and
 * chimneys are placed by plain numbers that follow from the foot and size of their hall, and have
 * to move with it.
 */
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From iron ingots to the weaving factory: teal machines, striped cloth, spools and sawtooth roofs.
namespace quarrytide::toy {

namespace {
constexpr Stuff millEnamel = lacquer(0x20b0a0), millWall{0xb4c0dc, Grain::Blocks}, millFloor{0xdcd4e4, Grain::Blocks};
constexpr std::array yarns{Tint::red, Tint::yellow, Tint::sky, Tint::pink, Tint::orange};

void spool(Model& m, Vector3 foot, float radius, unsigned rgb)
{
    const float height = 2.3f * radius;
    m.drum(foot, radius * 0.82f, height, {rgb});
    // The count starts at 1 because a band at 0 would vanish behind the lower flange, which is
    // 0.24 radii thick. With the upper flange on top, a spool is 2.54 radii high.
    for (int i = 1; i < 6; ++i)
        m.band(foot.y + height * i / 6, foot.y + height * (i + 0.16f) / 6, mixed(rgb, Tint::ink, 0.25f));
    for (const float y : {0.0f, height}) m.drum(foot + Vector3{0, y, 0}, radius, radius * 0.24f, timber);
    // The upper flange comes last in the loop above, so the dark hole lands on it and not on the
    // core.
    m.paint(Shape::disc({foot.x, foot.z}, radius * 0.22f), soot.rgb, Model::From::Top);
}

// Paints the solid that was added last with stripes that run along z.
void clothStripes(Model& m, float width)
{
    // A width of 27 gives 3 stripes, 9 apart and 6.3 wide. The shift of 1.3 then splits the spare
    // 2.7 about evenly between the two edges. Below a width of 9 there are no stripes, and the
    // division in the loop is never reached. The stripes are centred on x = 0, so the cloth has to
    // be as well.
    const int stripes = static_cast<int>(width / 9);
    for (int i = 0; i < stripes; ++i)
        m.paint(Shape::box({width * (static_cast<float>(i) / stripes - 0.5f), -200, width / stripes * 0.7f, 400})
                    .moved({1.3f, 0}),
            yarns[i % 3], Model::From::Top);
}

void clothBolts(Model& m)
{
    // The upper bolt lies about 15.3 from the lower two, a little less than two radii of 8, so
    // that no gap shows between them.
    const std::array<Vector3, 3> places{{{-8, 8, 0}, {8, 8, 0}, {0, 21, 0}}};
    for (int i = 0; i < 3; ++i) {
        m.rod(places[i] - Vector3{0, 0, 16}, places[i] + Vector3{0, 0, 16}, 8, {yarns[i]});
        m.paint(Shape::ring(places[i], 5, 1.4f), Tint::white);
    }
}

// It is 56 long and faces z.
void sewingHead(Model& m)
{
    // Subtracting the box opens the throat between needle and column. The head left of it ends at
    // 15, which is 20 in the model, and the needle's upper end at 22 is hidden inside it.
    const Shape arm = Shape::box({-23, 15, 46, 23}, 7) | Shape::box({8, 0, 15, 30}, 3);
    m.box({}, {56, 6, 28}, iron);
    m.box({-12, 6, 4}, {22, 1.5f, 28}, {Tint::pink});
    m.slab({0, 5, 0}, arm - Shape::box({-10, 0, 18, 24}, 6), 15, millEnamel.rounded(5));
    m.paint(Shape::line({-14, 36}, {12, 36}, 2) | Shape::disc({15.5f, 20}, 3.4f), Tint::yellow);
    m.rod({-17, 7, 1}, {-17, 22, 1}, 1.2f, 2.4f, silver);
    m.rod({23, 32, 0}, {28, 32, 0}, 10, silver);
    spool(m, {6, 43, 0}, 5, Tint::red);
}

// An upright loom around z = 0. The cloth grows up the warp from a roll at its foot.
void weavingFrame(Model& m, float width, float height, const Stuff& frame)
{
    // Cloth fills the frame up to fell, and from there to the top bar only bare threads run. A
    // height of 66 puts fell at about 37. The posts are 6 wide around side, which leaves 1 free on
    // either side of the cloth.
    const float side = width / 2 + 4, fell = height * 0.56f;
    m.mirrored([&] {
        m.box({side, 0, 0}, {6, height + 7, 7}, frame);
        m.box({side, 0, 2}, {7, 6, 40}, frame);
        m.beam({side, 4, -16}, {side, height * 0.6f, 0}, 4, 4, frame);
    });
    m.rod({-side - 7, height, 2}, {side + 7, height, 2}, 4.2f, frame);
    // Threads stand 6 apart, starting 4 from the left edge, and the condition keeps them inside
    // the cloth. A width of 46 gives 7 of them, from -19 to 17.
    for (int i = 0; 6 * i + 4 < width; ++i)
        m.drum({6.0f * i + 4 - width / 2, fell, 2}, 1.6f, height - fell, {.rgb = Tint::cream, .glow = 0.4f});
    m.box({0, 14, 3}, {width, fell - 14, 3}, plaster);
    clothStripes(m, width);
    m.rod({-width / 2, 14, 9}, {width / 2, 14, 9}, 8, plaster);
    // The call above reached only the flat cloth. The roll is a new solid and needs its own
    // stripes, which line up because the width is the same.
    clothStripes(m, width);
    m.tilted({3, fell + 3, 7}, {0, 0, 1}, 12, [&] { // The shuttle.
        m.egg({}, {19, 4.4f, 4}, darkTimber);
        m.paint(Shape::box({-7, -2.2f, 14, 4.4f}, 2), Tint::red);
    });
}

// A hall whose roof has teeth along z. Their glass faces the sun.
void sawtoothHall(Model& m, Vector3 foot, Vector3 size, int teeth)
{
    // A depth of 72 with 2 teeth gives a pitch of 36 and a rise of 22.3, so the roof adds that
    // much to size.y. Teeth are laid from the front wall backwards.
    const float pitch = size.z / teeth, rise = pitch * 0.62f;
    m.placed(foot, 1, 0, [&] {
        m.box({}, size, millWall);
        m.box({0, size.y - 3, 0}, {size.x + 4, 4, size.z + 4}, plaster);
        for (int i = 0; i < teeth; ++i) {
            const float front = size.z / 2 - pitch * i;
            const Vector3 crest{0, size.y + rise, front}, valley{0, size.y, front - pitch};
            // The normal points up and back, at right angles to the line from crest to valley. The
            // clip takes away the half of the box above that line and leaves a wedge with its
            // upright side in front.
            m.clipped(crest, {0, pitch, -rise},
                [&] { m.box({0, size.y, front - pitch / 2}, {size.x, rise, pitch}, millWall); });
            shopWindow(m, {0, size.y + 2, front}, {size.x - 6, rise - 4});
            m.beam(
                crest + Vector3{0, 2, 2}, valley + Vector3{0, 1, 0}, size.x + 6, 4, millEnamel.grained(Grain::Staves));
        }
    });
}

// A length of cloth that hangs on a wall from a rail.
void clothBanner(Model& m, Vector3 top, Vector2 size)
{
    // Moving the origin to the top middle also centres the cloth on x = 0, as clothStripes needs.
    // The cloth hangs down by size.y: from 74 with a length of 60 it ends at 14.
    m.placed(top, 1, 0, [&] {
        m.box({0, -size.y, 2}, {size.x, size.y, 2}, plaster);
        clothStripes(m, size.x);
        m.limb({-size.x / 2 - 2, 0, 3}, {size.x / 2 + 2, 0, 3}, 2.4f, gold);
    });
}

void ironIngots(Model& m)
{
    m.placed({}, 1.1f, 0, [&] { stacked(m, &ingot, 2, {24, 12}); });
}

void miniSewingMachine(Model& m)
{
    put(m, &sewingHead, {}, 1, 15);
}

void sewingMachine(Model& m)
{
    m.placed({}, 1, 10, [&] {
        // The mirror doubles the curve in x and the loop doubles it in z, so this one line makes
        // four legs.
        m.mirrored([&] {
            for (const float way : {-1.0f, 1.0f})
                m.curve({27, 2, 17 * way}, {27, 14, 0}, {27, 31, 13 * way}, 3, 2.6f, iron);
        });
        m.box({0, 4, 4}, {54, 3, 14}, iron);
        spokedWheel(m, {14, 18, 15}, 12, 2, gold, iron);
        m.box({0, 31, 0}, {74, 6, 42}, timber);
        m.box({-12, 14, 21.5f}, {22, 23.5f, 2}, {Tint::pink});
        // The table top ends at 37, so the lower half of the head's base, which is 6 high, sinks
        // into it.
        put(m, &sewingHead, {0, 34, 2});
    });
}

void handloom(Model& m)
{
    onPlot(m, {72, 72}, millFloor, [&] {
        m.placed({0, 0, -8}, 1, 0, [&] { weavingFrame(m, 46, 66, timber); });
        spool(m, {8, 0, 25}, 7, Tint::red);
    });
}

void loom(Model& m)
{
    onPlot(m, oneCell, millFloor, [&] {
        m.placed({0, 0, -10}, 1, 0, [&] { weavingFrame(m, 56, 76, millEnamel); });
        // The top bar reaches 76 + 4.2 = 80.2. Spools that start at 79 sink in slightly and don't
        // float above its curve.
        for (int i = 0; i < 3; ++i) spool(m, {20.0f * (i - 1), 79, -8}, 6.5f, yarns[i]);
        onSideWall(m, {39, 34, -10}, [&] { spokedWheel(m, {}, 22, 3, gold, iron); });
        put(m, &clothBolts, {-4, 0, 26}, 0.66f, 90);
    });
}

void largeLoom(Model& m)
{
    onPlot(m, {88, 88}, millFloor, [&] {
        m.box({0, 0, -20}, {76, 82, 38}, millEnamel);
        m.box({0, 80, -20}, {82, 7, 42}, iron);
        for (int i = 0; i < 4; ++i) spool(m, {20 * (i - 1.5f), 87, -20}, 8, yarns[i]);
        m.placed({0, 0, 6}, 1, 0, [&] { weavingFrame(m, 64, 74, silver); });
        m.box({0, 0, 30}, {64, 2, 26}, plaster); // The cloth runs out over the floor.
        clothStripes(m, 64);
        onSideWall(m, {41, 0, -20}, [&] {
            // The centres are about 31 apart while the radii add up to 33, so the teeth overlap by
            // 2 and seem to mesh. Moving or resizing one wheel means adjusting the other.
            cogwheel(m, {-2, 30, 0}, 19, gold);
            cogwheel(m, {6, 60, 0}, 14, copper);
        });
    });
}

void weavingMill(Model& m)
{
    onPlot(m, {88, 88}, millFloor, [&] {
        // The hall's front and right walls both lie at -3 + 72 / 2 = 33, the number that the
        // archway, banner and side windows below use.
        sawtoothHall(m, {-3, 0, -3}, {72, 60, 72}, 2);
        smokestack(m, {32, 0, -34}, 7, 112, iron, millEnamel.rgb);
        archway(m, {14, 0, 33}, {18, 32}, plaster, millEnamel);
        clothBanner(m, {-18, 44, 33}, {27, 38});
        onSideWall(m, {33, 22, 4}, [&] { windowRow(m, {}, 2); });
        spool(m, {-4, 70, 8}, 15, Tint::red);
    });
}

// Its two cells lie along z.
void bigWeavingPlant(Model& m)
{
    onPlot(m, {twoCells.y, twoCells.x}, millFloor, [&] {
        sawtoothHall(m, {-3, 0, -24}, {68, 58, 120}, 3);
        smokestack(m, {30, 0, -74}, 8, 112, iron, millEnamel.rgb);
        onSideWall(m, {31, 20, -14}, [&] { windowRow(m, {}, 4); });
        spool(m, {-4, 68, -26}, 18, Tint::red);
        m.placed({-12, 0, 62}, 0.8f, 0, [&] { weavingFrame(m, 46, 66, timber); });
        put(m, &clothBolts, {28, 0, 66}, 0.72f);
    });
}

void weavingFactory(Model& m)
{
    onPlot(m, fourCells, millFloor, [&] {
        sawtoothHall(m, {-32, 0, -16}, {104, 84, 136}, 3);
        archway(m, {-32, 0, 52}, {28, 44}, plaster, millEnamel);
        roundWindow(m, {-32, 64, 52}, 11);
        for (const float x : {-67.0f, 3.0f}) clothBanner(m, {x, 74, 52}, {27, 60});
        // The tower hides this wall from z = -82 to -14, so the windows sit further forward, at 8
        // and 32.
        onSideWall(m, {20, 52, 20}, [&] { windowRow(m, {}, 2); });
        // The foot at 80 is below the roof's slope, which closes the gap there. The stack ends at
        // 180, and the smoke starts just above, at 182.
        smokestack(m, {-68, 80, -68}, 10, 100, iron, millEnamel.rgb);
        smoke(m, {-68, 182, -68}, 9);
        m.box({52, 0, -48}, {62, 92, 68}, millWall); // The tower, which carries the great spool.
        m.box({52, 90, -48}, {68, 7, 74}, millEnamel);
        for (const float y : {20.0f, 56.0f}) {
            windowRow(m, {52, y, -14}, 2);
            onSideWall(m, {83, y, -48}, [&] { windowRow(m, {}, 2); });
        }
        spool(m, {52, 97, -48}, 29, Tint::red);
        m.limb({70, 104, -14}, {88, 178, -46}, 1.2f, 3.4f, silver);
        m.placed({56, 0, 46}, 0.85f, 0, [&] { weavingFrame(m, 46, 66, timber); });
        put(m, &clothBolts, {8, 0, 72}, 0.8f);
    });
}
}

void weavingChain(Model& m, int level)
{
    // The position in the array is the level, so the order matters and level has to be from 0 to
    // 8.
    constexpr std::array levels{&ironIngots, &miniSewingMachine, &sewingMachine, &handloom, &loom, &largeLoom,
        &weavingMill, &bigWeavingPlant, &weavingFactory};
    levels[level](m);
}

}
