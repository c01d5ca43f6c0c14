/*
 * Draws the model for a given level of the furniture series, with furnitureChain picking a builder
 * by index and running it on the caller's Model. Three workshops share logHouse for the walls and
 * roof, and sawBlade recurs as both a working tool and a gable sign. Stand-alone pieces such as
 * the chair and the board stack are models in their own right that larger scenes place again at a
 * smaller scale. Many coordinates depend on each other, such as a log's height on the table or
 * belt under it, so parts that touch have to be moved together.
 */
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"
#include "world/art/resources/materials.h"
#include "world/art/resources/resources.h"
#include "world/art/resources/works_parts.h"

#include <array>

// From a stump to the furniture factory: log walls, blue shingles and saw blades.
namespace quarrytide::toy {

namespace {
constexpr unsigned carpenterBlue = 0x3fa8e0;
constexpr Stuff sawdustFloor{0xf0d49c, Grain::Planks};

void boardStack(Model& m)
{
    // Each layer is turned by 90 degrees against the one below, and the spacing of 7.5 leaves a
    // gap of 0.5 between boards 7 thick.
    for (int layer = 0; layer < 5; ++layer)
        m.placed({0, 7.5f * layer, 0}, 1, 90.0f * layer, [&] {
            // Odd layers step by 2 and get boards at -20 and 20 only; even layers also get the
            // middle one. Five layers make 3 + 2 + 3 + 2 + 3 = 13 boards.
            for (int i = -1; i <= 1; i += layer % 2 ? 2 : 1) {
                m.box({20.0f * i, 0, 3 * scatter(layer, i)}, {17, 7, 68},
                    timber.tinted(mixed(0xe8ae62, 0xffdca0, scatter(i, layer))));
                const Vector2 knot{20.0f * i + 2, 14.0f * i - 6};
                // Painted inside the loop, straight after its own board. From the top the
                // coordinates are x and z, so the knot follows the board's 20 * i.
                m.paint(Shape::line(knot - Vector2{5, 14}, knot + Vector2{-5, 16}, 1) | Shape::disc(knot, 1.8f),
                    0xc88848, Model::From::Top);
            }
        });
}

void sawBlade(Model& m, Vector3 centre, float radius)
{
    constexpr Stuff steel{.rgb = 0xdce6f4, .gloss = 1, .bevel = 0.6f, .glow = 0.3f};
    // A square with this side has its corners exactly at radius. For a radius of 20 the side is
    // about 28.3, and turning it by 0, 30 and 60 degrees gives 12 evenly spaced teeth.
    const float side = radius * std::sqrt(2.0f);
    for (int i = 0; i < 3; ++i) // The corners of three squares are its teeth.
        m.tilted(centre, {0, 0, 1}, 30.0f * i, [&] { m.box({0, -side / 2, 0}, {side, side, 2}, steel); });
    // The disc is thicker than the squares, 3 against 2, so it covers their crossing edges, and at
    // 0.74 of the radius it stays inside the notches between the teeth.
    m.rod(centre - Vector3{0, 0, 1.5f}, centre + Vector3{0, 0, 1.5f}, radius * 0.74f, steel);
    m.paint(Shape::ring(centre, radius * 0.6f, 1.4f), 0x98a8c8);
    m.rod(centre - Vector3{0, 0, 3}, centre + Vector3{0, 0, 3}, radius * 0.24f, lacquer(Tint::red));
}

void woodenChair(Model& m)
{
    m.mirrored([&] {
        m.box({9, 0, 9}, {4.5f, 16, 4.5f}, darkTimber);
        // The back legs run on up to 42 and carry the two slats, while the front ones stop inside
        // the seat.
        m.box({9, 0, -9}, {4.5f, 42, 4.5f}, darkTimber);
    });
    m.box({0, 14, 0}, {24, 4, 24}, timber);
    m.box({0, 18, 1}, {19, 3, 19}, lacquer(Tint::red));
    for (const float y : {25.0f, 34.0f}) m.box({0, y, -9}, {22, 6, 3.5f}, timber);
}

void armchair(Model& m)
{
    const Stuff velvet{0xf04c48};
    m.mirrored([&] {
        for (const float z : {-13.0f, 13.0f}) m.rod({16, 0, z}, {16, 8, z}, 2.5f, 4, gold);
        m.box({18, 7, 1}, {8, 18, 32}, velvet);
        m.limb({19, 26, -10}, {19, 26, 13}, 6, velvet);
    });
    m.softBox({0, 7, -13}, {38, 46, 11}, 5.5f, velvet);
    // The buttons mark the back rest, so they have to be painted before the seat is added.
    for (const Vector2 button : {Vector2{-8, 42}, {8, 42}, {0, 33}}) m.paint(Shape::disc(button, 1.8f), Tint::yellow);
    m.box({0, 7, 1}, {32, 8, 32}, velvet);
    m.softBox({0, 14, 3}, {28, 8, 29}, 4, {0xff8c74});
}

void dresser(Model& m)
{
    m.box({}, {26, 30, 17}, timber);
    for (const float y : {3.0f, 12.0f, 21.0f}) {
        m.box({0, y, 8}, {21, 7.4f, 3}, {carpenterBlue});
        // The knob sits at half the drawer's height of 7.4.
        m.paint(Shape::disc({0, y + 3.7f}, 1.6f), Tint::white);
    }
    m.box({0, 30, 0}, {30, 3, 21}, darkTimber);
}

// A house of stacked logs, with its gable towards z. The caller adds doors and windows.
void logHouse(Model& m, Vector3 foot, Vector3 size)
{
    constexpr float radius = 5;
    const Stuff peeled = bark.tinted(0xcc8c4c);
    const Vector3 top{size.x, size.x * 0.42f, size.z};
    m.placed(foot, 1, 0, [&] {
        m.box({}, size - Vector3{6, 0, 6}, darkTimber);
        // Logs 10 thick are laid 9 apart, so they overlap and leave no gaps. The top log ends
        // level with the wall when the height is a multiple of 9 plus 1, as with 46, 73 and 82,
        // which give 5, 8 and 9 logs. Other heights would leave a step under the roof.
        for (float y = radius; y < size.y; y += 1.8f * radius) {
            const float x = size.x / 2 - radius, z = size.z / 2 - radius;
            m.rod({-x - 9, y, z}, {x + 9, y, z}, radius, peeled);
            // Raised by 2 so that the crossing ends at the corner are staggered. Full logs cover
            // only the +z and +x walls, and the other two show the plain box, so doors and windows
            // belong on those two.
            m.rod({x, y + 2, -z - 9}, {x, y + 2, z + 9}, radius, peeled);
            m.rod({-x, y + 2, z}, {-x, y + 2, z + 9}, radius, peeled); // Only the end of this wall shows.
        }
        // The gable's height is 0.42 of the width: a house 76 wide and 46 high has its ridge at
        // about 78. Signs and round windows above the wall have to fit in that triangle.
        m.gable({0, size.y, 0}, top, staves.tinted(0xf8d494));
        roof(m, {0, size.y, 0}, top, carpenterBlue);
    });
}

void smallStump(Model& m)
{
    rootedStump(m);
    m.rod({9, 18, -11}, {14, 33, -16}, 1.8f, leaf);
    for (const float turns : {0.4f, 0.9f})
        blade(m, {14, 32, -16}, Vector3{14, 38, -16} + around(turns, 13), 9, 0x78d038);
}

void singleLog(Model& m)
{
    // The centre is as high as the radius, so the log rests on the ground.
    m.rod({0, 18, -34}, {0, 18, 34}, 18, bark);
    m.rod({4, 28, -8}, {13, 45, -14}, 7, 5.5f, bark);
    blade(m, {-2, 35, 8}, {-12, 46, 20}, 11, 0x78d038);
    blade(m, {-2, 35, 8}, {-4, 52, 2}, 9, 0x58b838);
}

void sawmill(Model& m)
{
    onPlot(m, oneCell, sawdustFloor, [&] {
        m.mirrored([&] {
            m.box({32, 0, -34}, {6, 70, 6}, darkTimber);
            m.beam({32, 44, -34}, {32, 64, -14}, 4, 4, darkTimber);
            for (const float z : {3.0f, 25.0f}) m.box({28, 0, z}, {6, 20, 6}, darkTimber);
        });
        m.box({0, 0, -35}, {62, 62, 3}, staves);
        m.beam({0, 74, -42}, {0, 64, -10}, 80, 5, {carpenterBlue, Grain::Shingles});
        m.placed({0, 0, -20}, 0.66f, 90, [&] { logs(m, 2, 96); });
        m.box({0, 18, 14}, {76, 6, 32}, timber);
        // The table top is at 18 + 6 = 24, so a log of radius 10 lies at 34. Its end at x = -8
        // reaches past the blade's edge at 8 - 23 = -15, which makes the saw look as if it were
        // cutting.
        m.rod({-42, 34, 14}, {-8, 34, 14}, 10, bark);
        sawBlade(m, {8, 27, 14}, 23);
        heap(m, {2, 0, 33}, 10, 9, {0xffe8b0});
    });
}

void carpentryWorkshop(Model& m)
{
    onPlot(m, twoCells, sawdustFloor, [&] {
        logHouse(m, {-42, 0, -3}, {76, 46, 62});
        door(m, {-56, 0, 29});
        window(m, {-28, 15, 29});
        sawBlade(m, {-42, 57, 32}, 13);
        // Starts at 54, below the roof surface at this spot, so no gap shows under the chimney on
        // the slope.
        chimney(m, {-22, 54, -18}, 26);
        // The bench has its own frame, with its top at 21 + 7 = 28, where the board lies; the red
        // block rests on that board at 32.
        m.placed({46, 0, -16}, 1, 0, [&] { // The workbench.
            m.mirrored([&] { m.box({24, 0, 0}, {6, 22, 24}, darkTimber); });
            m.box({0, 21, 0}, {66, 7, 32}, timber);
            m.box({-6, 28, 2}, {46, 4, 14}, {0xffe0a8});
            m.box({-10, 32, 2}, {17, 7, 8}, lacquer(Tint::red));
            axe(m, {14, 39, -2}, {36, 54, -18});
        });
        put(m, &woodenChair, {24, 0, 24}, 0.85f, 15);
        put(m, &boardStack, {64, 0, 22}, 0.42f);
    });
}

void carpentersConveyor(Model& m)
{
    onPlot(m, twoCells, sawdustFloor, [&] {
        logHouse(m, {-50, 0, -3}, {66, 73, 62});
        barnDoor(m, {-50, 0, 28}, {30, 32}, carpenterBlue);
        windowRow(m, {-50, 46, 29}, 2, 22);
        roundWindow(m, {-50, 84, 28}, 7);
        onSideWall(m, {-17, 12, 6}, [&] { archway(m, {}, {28, 40}, timber); });
        conveyor(m, {36, 0, 6}, 104, carpenterBlue);
        // The belt is at 20, so a log of radius 8 lies at 28. It starts just outside the house
        // wall at x = -17 and ends at 12, inside the reach of the blade, whose edge is at 26 - 20
        // = 6.
        m.rod({-16, 28, 6}, {12, 28, 6}, 8, bark);
        // The posts stand 19 to either side of the belt's middle at z = 6, and the block above
        // them bridges both.
        for (const float z : {-13.0f, 25.0f}) m.box({26, 0, z}, {10, 62, 7}, lacquer(carpenterBlue));
        m.box({26, 58, 6}, {24, 13, 48}, lacquer(carpenterBlue));
        sawBlade(m, {26, 42, 6}, 20);
        cogwheel(m, {26, 62, 32}, 13, gold);
        put(m, &woodenChair, {66, 20, 6}, 0.9f, 10);
        put(m, &boardStack, {70, 0, -26}, 0.38f);
    });
}

void furnitureFactory(Model& m)
{
    onPlot(m, fourCells, paving, [&] {
        smokestack(m, {-68, 0, -70}, 11, 168, masonry, carpenterBlue);
        smoke(m, {-68, 170, -70}, 10);
        logHouse(m, {-38, 0, 0}, {90, 82, 116});
        barnDoor(m, {-38, 0, 58}, {44, 40}, carpenterBlue);
        windowRow(m, {-38, 54, 59}, 3, 22);
        sawBlade(m, {-38, 97, 62}, 17);
        m.box({44, 0, -44}, {76, 96, 76}, planks.tinted(0xf0c480)); // The showroom, which carries the armchair.
        for (const float y : {46.0f, 94.0f}) m.box({44, y, -44}, {82, 6, 82}, lacquer(carpenterBlue));
        shopWindow(m, {48, 58, -6}, {56, 28});
        archway(m, {48, 0, -6}, {30, 42}, timber);
        onSideWall(m, {82, 0, -44}, [&] {
            for (const float y : {12.0f, 58.0f}) shopWindow(m, {0, y, 0}, {58, 28});
        });
        // The upper slab ends at 94 + 6 = 100, which is where the armchair stands.
        put(m, &armchair, {44, 100, -44}, 1.45f, 25);
        // The quarter turn runs the belt along z. With a length of 88 around z = 38 it begins at
        // -6, the front of the showroom, right at the archway.
        m.placed({48, 0, 38}, 1, 90, [&] { conveyor(m, {}, 88, carpenterBlue); });
        put(m, &dresser, {48, 20, 22}, 0.85f);
        put(m, &woodenChair, {48, 20, 62}, 0.85f);
        m.placed({-68, 0, 76}, 0.55f, 90, [&] { logs(m, 2, 60); });
        put(m, &boardStack, {8, 0, 74}, 0.36f);
    });
}
}

void furnitureChain(Model& m, int level)
{
    // The array index is the level, so valid levels are 0 to 6 and reordering entries changes what
    // a level looks like.
    constexpr std::array levels{
        &smallStump, &singleLog, &boardStack, &sawmill, &carpentryWorkshop, &carpentersConveyor, &furnitureFactory};
    levels[level](m);
}

}
