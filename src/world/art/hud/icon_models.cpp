/*
 * Builds the 3D model behind an Icon from rods, balls, boxes and slabs. iconModel looks the icon
 * up in the iconModels table and runs its function on the given model. Solid things are built
 * directly, flat signs go through symbol, which turns them, and models borrowed from the item
 * families go through item. Marks made with paint or band come after the part they decorate, so
 * the order of calls inside a function matters.
 */
#include "world/art/hud/icon_models.h"

#include "world/art/families/families.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/doll.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

#include <array>

namespace quarrytide::toy {

namespace {
// Flat symbols are built in x and y around the origin, about 90 across. This shows them almost from the front.
template <void (*build)(Model&)>
void symbol(Model& m)
{
    m.placed({0, 80, 0}, 1, 31, [&] { m.tilted({}, {1, 0, 0}, -27, [&] { build(m); }); });
}

// Binds the level at compile time, since the table takes plain functions that have only the model
// as a parameter.
template <void (*family)(Model&, int), int level>
void item(Model& m)
{
    family(m, level);
}

Vector2 onCircle(float degrees, float radius)
{
    return Vector2{std::cos(radians(degrees)), std::sin(radians(degrees))} * radius;
}

// The disc is centred on z = 0, so its front is at half the thickness: a plate 10 thick carries
// things from z = 5 on.
void plate(Model& m, Vector2 centre, float radius, float thickness, const Stuff& stuff)
{
    m.rod({centre.x, centre.y, -thickness / 2}, {centre.x, centre.y, thickness / 2}, radius, stuff);
}

// The first corner is at 0 degrees, which makes the triangle point right. The rounding grows with
// it: a size of 16 gives 3.2.
Shape playSign(Vector2 centre, float size)
{
    return Shape::polygon(
        {centre + onCircle(0, size), centre + onCircle(120, size), centre + onCircle(240, size)}, size * 0.2f);
}

// ---- Currencies ---------------------------------------------------------------------------------------------------

void crystalSign(Model& m)
{
    cluster(m, 0x30b0ff, 3, 70);
}

void starSign(Model& m)
{
    star(m, {}, 46);
}

void people(Model& m)
{
    m.placed({-25, 0, 9}, 0.86f, 35, [&] { Doll{.coat = Tint::sky, .skin = 0xc88c5c, .hair = 0x33242a}.buildBust(m); });
    m.placed({9, 0, -25}, 0.86f, 52, [&] { Doll{.coat = Tint::green, .hair = 0xf0b030}.buildBust(m); });
    m.placed({14, -6, 14}, 1, 42, [&] { Doll{.coat = Tint::red, .hair = 0x9a5428}.buildBust(m); });
}

// He wears a vest with light stripes over a blue shirt, holds on to it, and ends flat below his elbows: pop-ups show
// him large.
void worker(Model& m)
{
    const Doll doll{.coat = Tint::orange, .girth = 1.15f};
    const Stuff shirt{0x58a8e8}, skin{doll.skin, Grain::Plain, 0, 2, 0.25f};
    m.placed({}, 1, 40, [&] {
        // Cuts the arms and the torso off at y = 30, below the elbows at 38. The head is built
        // outside, as it needs no cut.
        m.clipped({0, 30, 0}, {0, -1, 0}, [&] {
            m.mirrored([&] {
                // The two limbs share the elbow point and its radius of 5.4, so that no step shows
                // at the joint.
                m.limb({13, 48, 0}, {26, 38, 4}, 6, 5.4f, shirt);
                m.limb({26, 38, 4}, {18, 40, 15}, 5.4f, 4.8f, shirt);
                m.ball({12.5f, 41.5f, 19}, 5, skin);
                m.limb({12, 44, 20}, {9.5f, 48, 19}, 2, skin);
            });
            doll.buildTorso(m);
            m.band(31, 35, 0xf4f8c8);
            m.paint(withMirrorImage(Shape::line({11, 34}, {9, 56}, 3.4f)), 0xf4f8c8);
        });
        doll.buildHead(m);
        Doll::onHead(m, [&] { doll.shortHair(m), doll.fringe(m, -7); });
        Doll::wearing(m, [&] { hardHat(m); });
    });
}

void ingredients(Model& m)
{
    m.placed({-12, 8, -8}, 0.8f, 0, [&] { crop(m, Crop::Wheat, 4); });
    basket(m, 36, 28);
    m.placed({14, 22, -10}, 0.62f, 0, [&] { crop(m, Crop::Carrot, 4); });
    m.placed({0, 22, 20}, 0.46f, 0, [&] { crop(m, Crop::Strawberry, 4); });
    m.placed({22, 27, 10}, 0.46f, 0, [&] { crop(m, Crop::Blueberry, 4); });
}

void passMedal(Model& m)
{
    m.slab({}, Shape::star({}, 42, 35, 10, 3), 8, gold.rounded(3));
    plate(m, {}, 31, 12, lacquer(Tint::violet).rounded(3));
    star(m, {0, 0, 7}, 22, lacquer(Tint::cream));
}

void paymentCard(Model& m)
{
    m.tilted({}, {0, 0, 1}, 12, [&] {
        m.slab({}, Shape::box({-44, -29, 88, 58}, 8), 5, lacquer(Tint::orange));
        m.band(10, 20, 0x7a3c18);
        m.paint(Shape::box({-35, -11, 18, 14}, 3), 0xffe680);
        m.paint(Shape::line({-33, -20}, {2, -20}, 4) | Shape::disc({29, -15}, 8), Tint::cream);
    });
}

// ---- Buttons ------------------------------------------------------------------------------------------------------

void orderSheet(Model& m)
{
    m.tilted({}, {0, 0, 1}, 7, [&] {
        m.slab({}, Shape::box({-34, -44, 68, 84}, 7), 6, {0xc07c40});
        m.box({0, -38, 3.5f}, {56, 70, 2}, {Tint::cream});
        for (const float y : {15.0f, -4.0f, -23.0f}) {
            m.paint(Shape::line({-22, y}, {-17, y - 5}, 4.4f) | Shape::line({-17, y - 5}, {-8, y + 6}, 4.4f),
                y > -10 ? 0x38a830 : 0xd8c8a8);
            m.paint(Shape::line({-1, y}, {20, y}, 4), 0x9c8468);
        }
        m.softBox({0, 28, 5}, {32, 13, 8}, 4, silver);
        m.ring({0, 43, 4}, {0, 0, 1}, 5, 2.4f, silver);
    });
}

void stall(Model& m)
{
    m.placed({}, 1, 26, [&] {
        m.box({}, {68, 28, 34}, planks);
        m.box({0, 27, 0}, {74, 5, 40}, timber);
        m.mirrored([&] { m.box({31, 30, -12}, {5, 52, 5}, darkTimber); });
        for (int i = 0; i < 3; ++i)
            m.ball({20.0f * (i - 1), 38, 8}, 9, lacquer(std::array{Tint::red, Tint::yellow, Tint::green}[i]));
        // The cloths are 16 apart but 16.2 wide, so they overlap slightly and no gap shows.
        // Counting from 0, the odd ones are white, which leaves blue at both ends.
        for (int i = 0; i < 5; ++i) {
            const Stuff cloth{i & 1 ? Tint::white : 0x38a8f0};
            const float x = 16.0f * (i - 2);
            m.beam({x, 92, -22}, {x, 74, 6}, 16.2f, 4, cloth);
            m.rod({x, 72, 4}, {x, 72, 8}, 8, cloth);
        }
    });
}

void compass(Model& m)
{
    m.ring({0, 46, 0}, {0, 0, 1}, 7, 3, gold);
    plate(m, {}, 38, 8, {Tint::cream});
    m.paint(Shape::star({}, 31, 7, 4), 0x90c8f0);
    m.ring({0, 0, 2}, {0, 0, 1}, 37, 6, gold);
    m.slab({0, 0, 6}, Shape::polygon({{0, 29}, {8, 0}, {0, -29}, {-8, 0}}, 1).turned(-42), 5, lacquer(0x4060b8));
    // Colors the half of the needle that starts at y = 0. The angle must match the needle's -42;
    // this box is not centred on the origin, so the pivot is given.
    m.paint(Shape::box({-12, 0, 24, 34}).turned(-42, {}), Tint::red);
    m.ball({0, 0, 8}, 4.5f, gold);
}

void openBook(Model& m)
{
    m.box({12, -43, 0}, {9, 14, 2}, {Tint::yellow});
    m.mirrored([&] {
        m.placed({}, 1, -12, [&] {
            m.softBox({23, -34, -4}, {48, 68, 5}, 2.5f, lacquer(Tint::red));
            m.softBox({21, -30, 3}, {42, 62, 12}, 5, {Tint::cream});
            m.paint(Shape::star({21, 11}, 14, 7, 5, 1), 0xffb41e);
            for (const float y : {-10.0f, -19.0f}) m.paint(Shape::line({9, y}, {33, y}, 3), 0xa89478);
        });
    });
}

void target(Model& m)
{
    plate(m, {}, 42, 10, lacquer(Tint::red).rounded(4));
    m.paint(Shape::ring({}, 32, 9) | Shape::ring({}, 15, 8), Tint::white);
    const Vector3 tail{34, 30, 40};
    m.rod({0, 0, 5}, tail, 2.6f, timber);
    // The feathers widen from 0.68 of the tail to 1.05, just past the end of the shaft. Moving
    // tail moves both.
    m.rod(tail * 0.68f, tail * 1.05f, 2.6f, 9, lacquer(Tint::sky));
}

void piggyBank(Model& m)
{
    const Stuff pink{0xffa0b8, Grain::Plain, 0.7f};
    m.placed({}, 1, 12, [&] {
        m.egg({0, 38, 0}, {35, 32, 40}, pink);
        m.mirrored([&] { m.paint(Shape::ellipse({10, 50, 6.5f, 8}), Tint::ink); });
        m.mirrored([&] {
            for (const float z : {-18.0f, 20.0f}) m.limb({18, 7, z}, {16, 22, z}, 7.5f, 10, pink);
            m.limb({18, 62, 16}, {27, 77, 20}, 8, 2.5f, pink.tinted(0xf880a0));
        });
        m.softBox({0, 28, 38}, {27, 20, 18}, 8, pink.tinted(0xf880a0));
        m.paint(Shape::disc({-5.5f, 39}, 2.8f) | Shape::disc({5.5f, 39}, 2.8f), 0xb04868);
        m.placed({0, 78, -8}, 1, 20, [&] { coin(m, {}, 16); });
    });
}

void trophy(Model& m)
{
    m.placed({}, 1, 38, [&] {
        m.softBox({}, {40, 13, 34}, 3, darkTimber);
        // The outline is pairs of radius and height. It starts on top of the base at 13 and ends
        // at 13 + 68 = 81, where the dark surface and the ring of the rim are set.
        m.lathe({0, 13, 0}, smoothed({{15, 0}, {4, 6}, {4, 20}, {25, 30}, {28, 68}}), gold);
        m.spot({0, 81, 0}, 24, 0xc87810);
        m.ring({0, 81, 0}, {0, 1, 0}, 26, 2.8f, gold);
        m.mirrored([&] { m.curve({26, 72, 0}, {62, 76, 0}, {18, 42, 0}, 3.6f, 3, gold); });
        star(m, {0, 61, 26}, 11, lacquer(Tint::white));
    });
}

void ticket(Model& m)
{
    m.tilted({}, {0, 0, 1}, 22, [&] {
        m.slab({}, Shape::box({-46, -26, 92, 52}, 5) - Shape::disc({-47, 0}, 9) - Shape::disc({47, 0}, 9), 5, gold);
        m.paint(Shape::box({-32, -19, 64, 38}, 4), 0xf09018);
        star(m, {0, -1, 3}, 18, lacquer(Tint::cream));
    });
}

void fortuneWheel(Model& m)
{
    constexpr std::array colors{Tint::red, Tint::yellow, Tint::sky, Tint::green};
    plate(m, {}, 38, 6, {Tint::cream});
    // The sectors reach to 50 so that their straight outer edges, about 46 from the centre at
    // their middle, stay outside the plate of radius 38. Eight sectors are twice the four colors,
    // so no neighbors match, not even the last and the first.
    for (int i = 0; i < 8; ++i)
        m.paint(Shape::polygon({{}, onCircle(45.0f * i, 50), onCircle(45.0f * i + 45, 50)}), colors[i % 4]);
    m.ring({0, 0, 1}, {0, 0, 1}, 38, 5.5f, gold);
    for (int i = 0; i < 8; ++i)
        m.ball(Vector3(onCircle(45.0f * i, 38)) + Vector3{0, 0, 6}, 2.6f, lamp.tinted(Tint::white));
    m.ball({0, 0, 3}, 8, gold);
    m.slab({0, 0, 9}, Shape::polygon({{-7, 47}, {7, 47}, {0, 30}}, 2), 5, lacquer(Tint::pink));
}

void clapperboard(Model& m)
{
    // A bar has its left end at the origin, so that it can be turned around that end like a hinge.
    // The stripes run from -3 to 17, past its height of 14, to reach both edges.
    const auto bar = [&] {
        m.softBox({40, 0, 0}, {82, 14, 10}, 2.5f, lacquer(0x40386c));
        for (int i = 0; i < 3; ++i) m.paint(Shape::line({10 + 25.0f * i, -3}, {22 + 25.0f * i, 17}, 10), Tint::white);
    };
    m.softBox({0, -40, 0}, {80, 50, 9}, 4, lacquer(0x40386c)); // It is dark, to show on violet buttons.
    m.paint(playSign({-2, -16}, 16), Tint::white);
    m.placed({-40, 8, 0}, 1, 0, bar);
    m.tilted({-40, 22, 0}, {0, 0, 1}, 16, bar);
}

void bin(Model& m)
{
    m.rod({}, {0, 60, 0}, 23, 29, {0xb4c4dc, Grain::Staves, 0.7f});
    m.ring({0, 3, 0}, {0, 1, 0}, 23, 3, silver);
    m.drum({0, 58, 0}, 33, 7, silver);
    m.ball({0, 64, 0}, 28, silver, 0.28f);
    m.ring({0, 71, 0}, {1, 0, 1}, 9, 2.8f, iron);
}

void cogwheel(Model& m)
{
    Shape outline = Shape::disc({}, 33);
    // Each bar crosses the centre and makes two opposite teeth, so four give eight. They reach 44,
    // which is 11 past the disc. The hole is cut afterwards, since the bars would cover it.
    for (int i = 0; i < 4; ++i) outline = outline | Shape::box({-9, -44, 18, 88}, 4).turned(45.0f * i + 10);
    m.slab({}, outline - Shape::disc({}, 14), 14, silver.rounded(4));
    m.paint(Shape::disc({}, 23), 0x94a8cc);
}

// ---- Pointers and tasks -------------------------------------------------------------------------------------------

void padlock(Model& m)
{
    // Both boxes start at y = -10, so the bow is open below, and the body, which reaches up to 12,
    // hides its ends. The bow is 11 thick at the sides and on top.
    m.slab({}, Shape::box({-24, -10, 48, 56}, 24) - Shape::box({-13, -10, 26, 45}, 13), 11, silver.rounded(5));
    m.softBox({0, -42, 0}, {70, 54, 24}, 10, gold);
    m.paint(Shape::disc({0, -10}, 7.5f) | Shape::line({0, -10}, {0, -27}, 6.5f), 0x7a3f0c);
}

void hourglass(Model& m)
{
    // From -38 the profile rises 76 units, which puts the waist at y = 0.
    m.lathe(
        {0, -38, 0}, smoothed({{20, 0}, {25, 18}, {-1, 38}, {25, 58}, {20, 76}}), {0xc8ecff, Grain::Plain, 1, 2, 0.3f});
    m.band(-38, -21, 0xffb838), m.band(-2, 17, 0xffb838);
    for (const float y : {-44.0f, 36.0f}) m.drum({0, y, 0}, 30, 9, {0xc07c40, Grain::Plain, 0.4f, 4});
}

void hammerSign(Model& m)
{
    m.tilted({}, {0, 0, 1}, 38, [&] {
        m.limb({0, -46, 0}, {0, 34, 0}, 6.5f, 5.5f, timber);
        m.limb({0, -44, 0}, {0, -18, 0}, 7.5f, lacquer(Tint::red));
        m.softBox({0, 17, 0}, {54, 26, 24}, 5, silver.tinted(0xa8b8d4));
    });
}

void pickaxe(Model& m)
{
    m.tilted({}, {0, 0, 1}, 38, [&] {
        m.limb({0, -48, 0}, {0, 38, 0}, 6, 5, timber);
        m.mirrored([&] { m.curve({0, 29, 0}, {24, 29, 0}, {43, 12, 0}, 8.5f, 1.5f, silver); });
        m.softBox({0, 18, 0}, {17, 21, 19}, 3, iron);
    });
}

void sickle(Model& m)
{
    m.tilted({}, {0, 0, 1}, -24, [&] {
        // The cutting disc is shifted left. On the right it leaves a blade about 33 - 17 = 16
        // wide; on the left it reaches -41, past the blade's -33, and so opens the curve.
        m.slab({}, Shape::disc({0, 16}, 33) - Shape::disc({-12, 13}, 29), 6, silver.rounded(3));
        m.limb({0, -14, 0}, {0, -46, 0}, 5.5f, 7, timber);
        m.drum({0, -19, 0}, 7, 6, gold);
    });
}

void chestSign(Model& m)
{
    chest(m, Chest::Special, 2);
}

void puzzlePiece(Model& m)
{
    // The body is centred at (-5, -5), which puts the knobs and hollows in the middle of its
    // sides. The knobs of radius 12 are added first and the hollows of radius 11 cut last.
    const Shape outline = (Shape::box({-34, -34, 58, 58}, 6) | Shape::disc({-5, 32}, 12) | Shape::disc({32, -5}, 12))
        - Shape::disc({-26, -5}, 11) - Shape::disc({-5, -26}, 11);
    m.tilted({}, {0, 0, 1}, 14, [&] { m.slab({}, outline, 13, lacquer(0x70cc38).rounded(5)); });
}

void cloud(Model& m)
{
    // The third number is the radius, not a depth: all puffs lie at z = 0.
    for (const Vector3 puff : {Vector3{-28, -8, 17}, {28, -8, 17}, {-10, 10, 23}, {15, 6, 19}, {0, -9, 20}})
        m.ball({puff.x, puff.y, 0}, puff.z, {0xf0f4ff, Grain::Plain, 0, 2, 0.3f});
}

// ---- Gifts --------------------------------------------------------------------------------------------------------

// It is 58 wide and, with its bow, 70 high.
void gift(Model& m)
{
    giftBox(m, Tint::red, Tint::yellow);
}

void parcel(Model& m)
{
    m.box({}, {66, 48, 56}, {0xe0a860, Grain::Plain, 0, 3});
    m.paint(Shape::box({-40, -6, 80, 12}), 0xfff0c8, Model::From::Top);
    m.paint(Shape::box({-24, 12, 34, 24}, 2), Tint::white);
    m.paint(Shape::line({-19, 29}, {4, 29}, 2.4f) | Shape::line({-19, 23}, {-2, 23}, 2.4f), 0x7888b8);
    m.placed({0, 57, 0}, 1, 45, [&] { bow(m, {}, 50, Tint::red); });
}

void balloon(Model& m)
{
    m.placed({}, 0.56f, 0, [&] { giftBox(m, Tint::green, Tint::yellow); });
    envelope(m, Tint::red);
}

void videoBalloon(Model& m)
{
    m.placed({}, 1, 30, [&] {
        m.softBox({}, {42, 34, 30}, 7, lacquer(Tint::violet));
        m.paint(playSign({-1, 16}, 10), Tint::white);
    });
    envelope(m, Tint::violet);
}

void saleBalloon(Model& m)
{
    basket(m, 19, 20);
    m.placed({0, 16, 0}, 0.42f, 0, [&] { crystals(m, 2); });
    envelope(m, Tint::orange);
}

// Rows may be in any order, as the lookup compares icons and not positions. A flat sign needs
// symbol around its function.
constexpr struct {
    Icon icon;
    void (*build)(Model&);
} iconModels[] = {
    {Icon::Banknotes, &item<banknotes, 3>},
    {Icon::Crystals, &crystalSign},
    {Icon::Energy, &item<energy, 1>},
    {Icon::SecondEnergy, &item<tropicalEnergy, 1>},
    {Icon::UnlimitedEnergy, &item<unlimitedEnergy, 0>},
    {Icon::Experience, &symbol<starSign>},
    {Icon::Population, &people},
    {Icon::Worker, &worker},
    {Icon::TemporaryWorker, &item<bonusWorker, 4>},
    {Icon::Ingredients, &ingredients},
    {Icon::RealMoney, &symbol<paymentCard>},
    {Icon::BattlePassPoint, &symbol<passMedal>},
    {Icon::Orders, &symbol<orderSheet>},
    {Icon::Market, &stall},
    {Icon::Travel, &symbol<compass>},
    {Icon::Discoveries, &symbol<openBook>},
    {Icon::Objectives, &symbol<target>},
    {Icon::PiggyBank, &piggyBank},
    {Icon::Tournament, &trophy},
    {Icon::BattlePass, &symbol<ticket>},
    {Icon::Wheel, &symbol<fortuneWheel>},
    {Icon::Video, &symbol<clapperboard>},
    {Icon::RemoveTool, &bin},
    {Icon::Settings, &symbol<cogwheel>},
    {Icon::Vip, &item<crown, 2>},
    {Icon::Locked, &symbol<padlock>},
    {Icon::Timer, &symbol<hourglass>},
    {Icon::Hammer, &symbol<hammerSign>},
    {Icon::Pickaxe, &symbol<pickaxe>},
    {Icon::Sickle, &symbol<sickle>},
    {Icon::Chest, &chestSign},
    {Icon::Merge, &symbol<puzzlePiece>},
    {Icon::Fog, &symbol<cloud>},
    {Icon::Gift, &gift},
    {Icon::Parcel, &parcel},
    {Icon::Balloon, &balloon},
    {Icon::VideoBalloon, &videoBalloon},
    {Icon::SaleBalloon, &saleBalloon},
};
// A new value before Count fails to compile until a row is added. The check compares counts, so
// give each icon just one row, and keep Count as the last value.
static_assert(std::size(iconModels) == static_cast<size_t>(Icon::Count));
}

// What hangs below must suit the ropes, which begin 17 from the axis at y = 22 and narrow to 13 at
// y = 66, just inside the cone that opens from y = 62.
void envelope(Model& m, unsigned rgb)
{
    for (int i = 0; i < 4; ++i)
        m.rod(around(i / 4.0f + 0.125f, 17, 22), around(i / 4.0f + 0.125f, 13, 66), 1, darkTimber);
    m.rod({0, 62, 0}, {0, 92, 0}, 11, 31, lacquer(rgb));
    // Ten stretched balls form the balloon; an even number keeps the two colors alternating all
    // the way round.
    for (int i = 0; i < 10; ++i) m.ball(around(i / 10.0f, 13, 112), 31, lacquer(i & 1 ? Tint::cream : rgb), 1.2f);
    m.ring({0, 63, 0}, {0, 1, 0}, 12, 3, gold);
}

void giftBox(Model& m, unsigned paper, unsigned ribbon)
{
    const Shape bands = Shape::box({-6, -40, 12, 80}) | Shape::box({-40, -6, 80, 12});
    m.box({}, {52, 38, 52}, lacquer(paper));
    m.paint(bands, ribbon, Model::From::Top);
    // The lid starts at 36, 2 units below the top of the box, so no gap shows between them.
    m.box({0, 36, 0}, {59, 13, 59}, lacquer(mixed(paper, Tint::white, 0.12f)));
    // The lid covers the first bands, so the ribbon is painted again on it.
    m.paint(bands, ribbon, Model::From::Top);
    m.placed({0, 59, 0}, 1, 45, [&] { bow(m, {}, 58, ribbon); });
}

void lockedParcel(Model& m)
{
    const Shape strings = Shape::box({-2.5f, -40, 5, 80}) | Shape::box({-40, -2.5f, 80, 5});
    m.softBox({}, {66, 44, 60}, 4, {0xe4cfae});
    m.paint(strings, 0xa88a68, Model::From::Top);
    m.placed({0, 46, 0}, 1, 45, [&] { bow(m, {}, 46, 0xb89a78); });
    // The padlock is a flat sign 88 high, so 0.4 makes it about 35. It is placed by facingPlayer
    // here and not by symbol.
    facingPlayer(m, {30, 20, 34}, 0.4f, [&] { padlock(m); });
}

void iconModel(Model& m, Icon icon)
{
    // Every matching row is built, and an icon without a row leaves the model as it is.
    for (const auto& entry : iconModels)
        if (entry.icon == icon) entry.build(m);
}

}
