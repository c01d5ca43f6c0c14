/*
 * Puts together seven public buildings from boxes, rods, roofs and painted shapes, and picks one
 * by number in communityBuilding(). Each building first lays a paved square whose top is at y 5,
 * then stacks walls, roof and trimmings on it. Shared helpers such as wing(), hipRoof() and
 * columns() make the parts that recur. Heights are plain numbers that depend on one another, so a
 * change to a helper's size has to be carried through to the buildings that stack things on it.
 */
#include "world/art/families/families.h"
#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

#include <array>

// The town's public buildings. Their fronts face z.
namespace quarrytide::toy {

namespace {
constexpr Stuff marble{0xfff8ec}, sandstoneWall{0xf8e0b4, Grain::Blocks};
// A wing's cornice ends 8 above its top floor, so two floors make 68. From a foot at y 5 that
// gives the 73 at which the roofs below are placed; they must move if this changes.
constexpr float floorHeight = 30;

void square(Model& m, float depth)
{
    m.box({}, {180, 5, depth}, paving);
}

// A block with a cornice, and rows of windows on the two sides that show. The middle of the front may stay blank.
void wing(Model& m, Vector3 foot, Vector2 ground, int floors, const Stuff& wall, float blankWidth = 0)
{
    const float height = floorHeight * floors + 6;
    m.placed(foot, 1, 0, [&] {
        m.box({}, {ground.x, height, ground.y}, wall);
        m.box({}, {ground.x + 3, 6, ground.y + 3}, masonry);
        m.box({0, height - 3, 0}, {ground.x + 6, 5, ground.y + 6}, marble);
        // One loop serves both sides. The front runs along x and lies half the depth out; the
        // other side is the same wall turned by 90 degrees, so width and depth swap.
        for (const bool front : {true, false}) {
            const float length = front ? ground.x : ground.y, out = (front ? ground.y : ground.x) / 2;
            // Rounded down: a front of 152 gets 6 bays. A side shorter than 24 gets none, and then
            // the loop below does not run, so nothing is divided by zero.
            const int bays = static_cast<int>(length / 24);
            m.placed({}, 1, front ? 0 : 90, [&] {
                for (int i = 0; i < bays * floors; ++i) {
                    // The middle of a bay, measured from the middle of the wall. With 6 bays on
                    // 152 they lie at about -63, -38, -13, 13, 38 and 63.
                    const float x = length * ((i % bays + 0.5f) / bays - 0.5f);
                    // A blank width of 44 drops the windows at -13 and 13 and keeps those at -38
                    // and 38. With 0 none are dropped.
                    if (!front || std::abs(x) >= blankWidth / 2) window(m, {x, 12 + floorHeight * (i / bays), out});
                }
            });
        }
    });
}

void hipRoof(Model& m, Vector3 eaves, Vector3 size, unsigned rgb, float topShare = 0.55f)
{
    // topShare is the part of the width and depth left at the top, so the roof ends flat. The
    // paler slab covers that flat with a rim of 1.5 and sinks 1 into it.
    m.pyramid(eaves, size, {rgb, Grain::Shingles}, topShare);
    m.box(eaves + Vector3{0, size.y - 1, 0}, {size.x * topShare + 3, 3, size.z * topShare + 3},
        {mixed(rgb, Tint::white, 0.25f)});
}

void steps(Model& m, Vector3 foot, float width, int count)
{
    // The boxes share one foot and sit inside each other: the first is the highest and narrowest,
    // each next one 3.5 lower and 12 deeper. Half of that depth comes out in front as a tread of
    // 6.
    for (int i = 0; i < count; ++i)
        m.box(foot, {width + 6.0f * i, 3.5f * (count - i), 12 + 12.0f * i}, masonry.tinted(0xe0dcd8));
}

void columns(Model& m, Vector3 centre, int count, float spacing, float height)
{
    for (int i = 0; i < count; ++i) {
        // Centres the row: 4 columns 28 apart stand at -42, -14, 14 and 42.
        const Vector3 foot = centre + Vector3{spacing * (i - (count - 1) / 2.0f), 0, 0};
        m.rod(foot, foot + Vector3{0, height, 0}, 5.6f, 4.8f, marble);
        // The upper block ends exactly at height, so a beam can be laid at foot plus height.
        for (const float y : {0.0f, height - 4}) m.box(foot + Vector3{0, y, 0}, {13, 4, 13}, marble);
    }
}

void clockFace(Model& m, Vector3 centre, float radius)
{
    // Goes from back to front: a gold disc 4 thick as the rim, then the white face, then the hands
    // on it.
    m.rod(centre - Vector3{0, 0, 2}, centre + Vector3{0, 0, 2}, radius, gold);
    m.paint(Shape::disc(centre, radius * 0.8f), Tint::white);
    const Vector2 hub = centre;
    m.paint(Shape::line(hub, hub + Vector2{0, radius * 0.6f}, 2)
            | Shape::line(hub, hub + Vector2{radius * 0.4f, -radius * 0.15f}, 2),
        Tint::ink);
}

void bell(Model& m, Vector3 mouth, float radius)
{
    // The profile is drawn for a radius of 10 and scaled from there, so the height of 18 grows
    // along with the mouth.
    m.placed(mouth, radius / 10, 0, [&] { m.lathe({}, smoothed({{11, 0}, {7, 5}, {7, 16}, {0, 18}}), gold); });
}

// An open tower top with a bell in it. It is 26 high below its roof.
void belfry(Model& m, Vector3 foot, float side, unsigned roofRgb)
{
    m.box(foot, {side + 5, 4, side + 5}, marble);
    // The extra eighth of a turn puts the posts on the corners. For a side of 34 they stand about
    // 15 out along x and z, which keeps them on the slab.
    for (int i = 0; i < 4; ++i) m.box(foot + around(i / 4.0f + 0.125f, side * 0.62f), {4, 32, 4}, marble);
    bell(m, foot + Vector3{3, 7, 3}, side * 0.3f);
    m.pyramid(foot + Vector3{0, 32, 0}, {side + 8, side * 0.8f, side + 8}, {roofRgb, Grain::Shingles});
    // The roof is side * 0.8 high and starts at 32, so the ball's centre is 1 above its tip.
    m.ball(foot + Vector3{0, 33 + side * 0.8f, 0}, 3, gold);
}

void shrub(Model& m, Vector3 foot, float radius)
{
    m.box(foot, {radius * 1.5f, 7, radius * 1.5f}, marble);
    // The leaves are centred 0.7 of their radius above y 6, less than a full radius, so they reach
    // into the pot and leave no gap.
    foliage(m, foot + Vector3{0, 6 + radius * 0.7f, 0}, radius, 0x50b43c, 3, 14);
}

void streetLamp(Model& m, Vector3 foot, unsigned light = lamp.rgb)
{
    m.rod(foot, foot + Vector3{0, 34, 0}, 2.4f, 1.5f, iron);
    m.ball(foot + Vector3{0, 38, 0}, 5.5f, lamp.tinted(light));
}

void roofVent(Model& m, Vector3 foot)
{
    m.box(foot, {20, 10, 20}, silver);
    // Painting from the top works in x and z. There is no placed() around it, so the foot's own
    // place has to be given here.
    m.paint(
        Shape::disc({foot.x, foot.z}, 7) - Shape::star({foot.x, foot.z}, 6.5f, 1.5f, 4), iron.rgb, Model::From::Top);
}

void townHall(Model& m)
{
    square(m, 180);
    // The blank 44 lies behind the tower, which is 48 wide and stands 18 out from this front.
    wing(m, {0, 5, -30}, {152, 84}, 2, sandstoneWall, 44);
    hipRoof(m, {0, 73, -30}, {164, 32, 96}, 0x28b09c);
    m.box({0, 5, 6}, {48, 142, 48}, sandstoneWall.tinted(0xfff0d0));
    for (const float y : {48.0f, 98.0f}) m.box({0, y, 6}, {53, 5, 53}, marble);
    // Turns about the tower's axis at z 6. The face is 24 out, half the tower's width, so both
    // clocks lie on its walls.
    for (const float degrees : {0.0f, 90.0f}) m.placed({0, 0, 6}, 1, degrees, [&] { clockFace(m, {0, 123, 24}, 17); });
    m.box({0, 144, 6}, {56, 6, 56}, marble);
    m.pyramid({0, 150, 6}, {60, 52, 60}, {0x28b09c, Grain::Shingles});
    flag(m, {0, 198, 6}, 34, Tint::red);
    m.placed({0, 60, 30}, 1.5f, 0, [&] { window(m, {}); });
    m.placed({0, 10, 30}, 1.3f, 0, [&] { door(m, {}); });
    steps(m, {0, 5, 34}, 36, 3);
    m.mirrored([&] { shrub(m, {66, 5, 42}, 15), streetLamp(m, {36, 5, 72}); });
}

void hospital(Model& m)
{
    // Centred on 0, so that the same cross serves for the upright sign and, shrunk by 1 and moved,
    // for the marking on the low roof.
    const Shape cross = Shape::box({-16, -5.5f, 32, 11}, 1) | Shape::box({-5.5f, -16, 11, 32}, 1);
    const Stuff wall{0xf4fbff}, trim{0x58c8e0};
    square(m, 180);
    // Four floors end at 5 + 128 = 133, where the trim goes; the trim is 3 thick, so the vents and
    // the sign start at 136.
    wing(m, {-30, 5, -28}, {100, 100}, 4, wall, 0);
    m.box({-30, 133, -28}, {98, 3, 98}, trim);
    roofVent(m, {-4, 136, -56}), roofVent(m, {-32, 136, -56});
    m.placed({-30, 136, 8}, 1, 0, [&] {
        m.softBox({0, 0, 0}, {48, 46, 8}, 4, lacquer(Tint::red));
        m.slab({0, 23, 4}, cross, 5, {.rgb = Tint::white, .glow = 0.5f});
    });
    wing(m, {52, 5, -22}, {60, 112}, 2, wall);
    m.box({52, 73, -22}, {58, 3, 110}, trim);
    m.paint(Shape::ring({52, -22}, 24, 3) | cross.grown(-1).moved({52, -22}), Tint::white, Model::From::Top);
    m.box({-30, 5, 24}, {48, 32, 6}, glass.grained(Grain::Staves));
    m.box({-30, 37, 38}, {62, 6, 34}, lacquer(Tint::red));
    for (const float x : {-56.0f, -4.0f}) m.drum({x, 5, 50}, 2.5f, 33, marble);
    m.placed({46, 5, 63}, 1, 0, [&] { // An ambulance.
        m.softBox({0, 5, 0}, {58, 28, 28}, 6, lacquer(Tint::white));
        m.band(11, 15, Tint::red);
        m.paint(Shape::box({12, 19, 11, 9}, 2), glass.rgb);
        m.paint(Shape::box({-9, 19, 18, 9}, 2), glass.rgb, Model::From::Side);
        m.paint(Shape::box({-15, 21.5f, 12, 4}) | Shape::box({-11, 17.5f, 4, 12}), Tint::teal);
        m.ball({14, 34, 0}, 4, lamp.tinted(Tint::sky));
        // Wheels go on the front side alone, at z 13 of a body that reaches to 14.
        for (const float x : {-16.0f, 16.0f}) tyre(m, {x, 6.5f, 13}, 6.5f, 5);
    });
    shrub(m, {-74, 5, 70}, 12);
}

void fireStation(Model& m)
{
    const Stuff wall = brickwork.tinted(0xe04838);
    square(m, 84);
    // The blank is wider than the wing, so the front gets no windows and leaves its place to the
    // gates.
    wing(m, {20, 5, -6}, {116, 58}, 2, wall, 200);
    hipRoof(m, {20, 73, -6}, {126, 20, 68}, 0x586488);
    for (const float x : {-6.0f, 46.0f})
        m.placed({x, 5, 23}, 1, 0, [&] {
            // A box rounded at all corners, of which the part below y 0 is cut off. What stays is
            // an arch 44 high with a straight foot.
            const Shape gate = Shape::box({-19, -20, 38, 64}, 17) - Shape::box({-30, -30, 60, 30});
            // Growing the arch for its frame also pushes it below the ground, so the same cut is
            // needed again.
            m.slab({}, gate.grown(3.5f) - Shape::box({-30, -30, 60, 30}), 4, marble);
            m.slab({0, 0, 1}, gate, 4, {0xffc838, Grain::Planks});
            m.paint(Shape::box({-13, 25, 11, 8}, 1) | Shape::box({2, 25, 11, 8}, 1), 0x4c8cd0);
        });
    m.box({-58, 5, -2}, {40, 80, 44}, wall);
    door(m, {-58, 5, 20});
    window(m, {-58, 52, 20});
    belfry(m, {-58, 84, -2}, 34, Tint::red);
    signboard(m, {20, 66, 26}, 15, "🔥");
    m.limb({82, 6, 33}, {82, 20, 33}, 4.5f, lacquer(Tint::red)); // A hydrant.
    m.rod({82, 17, 26}, {82, 17, 40}, 2.6f, silver);
}

void bank(Model& m)
{
    square(m, 180);
    // Raises the bank by another 10, which is why its wing, door and columns start at y 15.
    m.box({0, 5, -6}, {142, 10, 144}, masonry.tinted(0xe0dcd8));
    wing(m, {0, 15, -24}, {126, 98}, 2, {0xe8ecf4, Grain::Blocks}, 40);
    // The larger top share leaves a broad flat for the drum under the dome.
    hipRoof(m, {0, 83, -24}, {134, 14, 106}, 0x4a68d8, 0.7f);
    m.drum({0, 96, -30}, 34, 16, marble);
    // Centred on the drum's upper edge and 1 narrower than the drum, so just the upper half shows,
    // as a dome.
    m.ball({0, 112, -30}, 33, gold.grained(Grain::Staves));
    m.limb({0, 144, -30}, {0, 158, -30}, 5, 2, gold);
    m.placed({0, 15, 25}, 1.5f, 0, [&] { door(m, {}); });
    columns(m, {0, 15, 55}, 4, 28, 58);
    m.box({0, 73, 42}, {104, 8, 42}, marble);
    m.gable({0, 81, 32}, {100, 28, 58}, marble);
    roof(m, {0, 81, 26}, {100, 28, 58}, 0x4a68d8);
    coin(m, {0, 89, 64}, 14);
    steps(m, {0, 5, 66}, 76, 3);
    m.mirrored([&] { shrub(m, {74, 5, 76}, 11); });
}

void policeOffice(Model& m)
{
    const Stuff wall{0xdcecff, Grain::Blocks}, navy = lacquer(0x3058c0);
    square(m, 84);
    wing(m, {-28, 5, -6}, {104, 58}, 2, wall, 30);
    m.box({-28, 73, -6}, {104, 7, 58}, navy);
    // Leaves a navy border of 5: the slab runs from -80 to 24 in x, the paint from -75 to 19.
    m.paint(Shape::box({-75, -30, 94, 48}), 0x88a8e8, Model::From::Top);
    roofVent(m, {-24, 80, -18});
    m.box({-28, 5, 24}, {34, 86, 8}, navy);
    m.box({-28, 5, 27}, {22, 28, 4}, glass.grained(Grain::Staves));
    m.box({-28, 36, 32}, {42, 4, 16}, marble);
    m.rod({-28, 84, 20}, {-28, 84, 28}, 21, navy);
    star(m, {-28, 80, 31}, 18);
    for (const float x : {-62.0f, 6.0f})
        m.limb({x, 80, 10}, {x, 87, 10}, 6, lamp.tinted(x < 0 ? Tint::red : Tint::sky));
    m.placed({56, 5, 2}, 1, 0, [&] { // A patrol car.
        m.softBox({0, 5, 0}, {34, 17, 66}, 7, navy);
        m.paint(Shape::box({-14, 0, 26, 21}), Tint::white, Model::From::Side);
        m.softBox({0, 14, -4}, {30, 23, 38}, 8, lacquer(Tint::white));
        m.paint(Shape::box({-10, 24, 20, 8}, 2), 0x5cb0e8);
        m.paint(Shape::box({-16, 24, 24, 8}, 2), 0x5cb0e8, Model::From::Side);
        for (const float x : {-5.0f, 5.0f}) m.ball({x, 38, -4}, 4.4f, lamp.tinted(x < 0 ? Tint::red : Tint::sky));
        for (const float x : {-10.0f, 10.0f}) m.ball({x, 15, 31}, 3.6f, lamp);
        // tyre() faces the front, so the quarter turn brings the wheels to the side of the car.
        m.placed({}, 1, 90, [&] { tyre(m, {-19, 8, 16}, 8, 6), tyre(m, {19, 8, 16}, 8, 6); });
    });
    streetLamp(m, {-78, 5, 33}, 0x78c0ff);
}

void school(Model& m)
{
    const Stuff wall{0xffd460, Grain::Planks};
    square(m, 180);
    wing(m, {0, 5, -42}, {156, 72}, 2, wall, 50);
    // A gable faces the front and its ridge runs along z. Turned by 90 degrees, the ridge follows
    // the 156 of the wing.
    m.placed({0, 73, -42}, 1, 90, [&] {
        m.gable({}, {72, 30, 156}, plaster);
        roof(m, {}, {72, 30, 156}, Tint::red);
    });
    m.box({0, 5, -14}, {56, 72, 56}, wall.tinted(0xffe490));
    m.gable({0, 77, -14}, {56, 28, 56}, plaster);
    roof(m, {0, 77, -18}, {56, 28, 60}, Tint::red);
    clockFace(m, {0, 68, 15}, 14);
    m.placed({0, 9, 14}, 1.4f, 0, [&] { door(m, {}); });
    steps(m, {0, 5, 18}, 34, 2);
    belfry(m, {0, 106, -38}, 28, Tint::red);
    m.placed({-62, 5, 52}, 0.62f, 0, [&] { tree(m, 0x58b838, 2); });
    m.box({54, 5, 54}, {60, 1.5f, 56}, leaf.tinted(0x84cc48));
    m.placed({54, 6, 52}, 1, 0, [&] { // A swing.
        // Makes one leg pair and one rope, and mirrors them. The ropes end 5 forward, as does the
        // seat, so the swing is caught in motion.
        m.mirrored([&] {
            for (const float z : {-13.0f, 13.0f}) m.rod({22, 0, z}, {20, 42, 0}, 2.2f, lacquer(Tint::sky));
            m.rod({7, 42, 0}, {7, 13, 5}, 0.9f, iron);
        });
        m.limb({-21, 42, 0}, {21, 42, 0}, 2.6f, lacquer(Tint::red));
        m.box({0, 11, 5}, {20, 3, 10}, lacquer(Tint::orange));
    });
}

void book(Model& m, Vector3 foot, float degrees, unsigned cover)
{
    m.placed(foot, 1, degrees, [&] {
        // The pages reach 0.5 into both covers. A book is 10 high in all, which is the step of the
        // pile beside the library.
        m.box({0, 1.5f, 0}, {28, 7, 22}, {Tint::cream});
        for (const float y : {0.0f, 8.0f}) m.box({0, y, 0}, {31, 2, 25}, {cover});
        m.box({-15, 0, 0}, {3, 10, 25}, {cover});
    });
}

void library(Model& m)
{
    square(m, 84);
    wing(m, {-14, 5, -10}, {136, 52}, 2, brickwork.tinted(0xd89868), 50);
    hipRoof(m, {-14, 73, -10}, {146, 22, 62}, Tint::violet);
    m.placed({-14, 5, 16}, 1.3f, 0, [&] { door(m, {}); });
    columns(m, {-14, 5, 30}, 2, 42, 54);
    m.box({-14, 58, 22}, {60, 7, 30}, marble);
    m.placed({-14, 66, 28}, 1, 0, [&] { // An open book crowns the porch.
        m.tilted({}, {1, 0, 0}, -16, [&] {
            m.mirrored([&] {
                // Each half turns by 14 degrees about the spine, so the two open into a shallow V.
                m.placed({}, 1, -14, [&] {
                    m.box({14, 0, -3}, {28, 36, 3}, {Tint::red});
                    m.softBox({12.5f, 2, 1}, {25, 32, 6}, 2.5f, {Tint::white});
                    for (int line = 0; line < 4; ++line) m.paint(Shape::box({5, 9.0f + 6 * line, 15, 1.6f}), 0x8890b0);
                });
            });
        });
    });
    constexpr std::array covers{Tint::blue, Tint::red, Tint::green};
    for (int i = 0; i < 3; ++i) book(m, {73, 5 + 10.0f * i, 20}, 70 + 22.0f * i, covers[i]);
    shrub(m, {-70, 5, 30}, 10);
}
}

void communityBuilding(Model& m, int level)
{
    // The level is used as the index as it comes, so it must be from 0 to 6. It names a building
    // here, not a stage of one, and changing the order changes what each number shows.
    constexpr std::array buildings{&townHall, &hospital, &fireStation, &bank, &policeOffice, &school, &library};
    buildings[level](m);
}

}
