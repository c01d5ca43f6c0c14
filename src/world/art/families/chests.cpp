/*
 * Builds a chest from one row of chestLooks. chest finds the row by kind, picks the fitting by
 * level and calls the function for the row's form, which draws body and lid and answers a height.
 * The row's sample is then placed at that height, so a sample needs no knowledge of the chest
 * below it. A new kind needs a row of its own, and a new form needs the same position in Form and
 * in the array of functions.
 */
#include "world/art/families/families.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"

#include <array>

// Each kind of chest has its own form and carries a sample of what is inside, so that color isn't needed to tell them
// apart. The levels differ in size and in their fittings: wood, silver, gold.
namespace quarrytide::toy {

namespace {
// ---- Samples: about 34 wide, on the origin -------------------------------------------------------------------------

void logSample(Model& m)
{
    m.placed({}, 0.62f, 0, [&] { logs(m, 2, 44); });
}

void brickSample(Model& m)
{
    for (const Vector3 at : {Vector3{-7.5f, 0, 0}, {7.5f, 0, 0}, {0, 10, 0}}) m.box(at, {14, 9.6f, 25}, {0xe4603c});
}

void bambooSample(Model& m)
{
    for (int i = 0; i < 3; ++i) {
        const Vector3 foot{10.0f * (i - 1), -4, 0};
        const float height = i == 1 ? 36 : 26 + 2.0f * i;
        m.drum(foot, 4.6f, height, lacquer(0x8cd03c));
        for (const float y : {7.0f, 18.0f}) m.band(y, y + 2, 0xf0f0a0);
    }
    blade(m, {3, 24, 2}, {22, 34, -4}, 8, Tint::green);
}

void glassSample(Model& m)
{
    cluster(m, 0x6ce8dc, 3, 34);
}

void metalTileSample(Model& m)
{
    // 14.7 is 0.866 of 17, which gives the star straight sides and makes it a six-sided nut.
    facingPlayer(
        m, {}, 1, [&] { m.slab({0, 14, 0}, Shape::star({}, 17, 14.7f, 6, 0.5f) - Shape::disc({}, 7), 10, silver); });
}

void concreteSample(Model& m)
{
    m.slab({}, Shape::box({-18, 0, 36, 20}, 1) - Shape::box({-13, 5, 10, 10}, 2) - Shape::box({3, 5, 10, 10}, 2), 16,
        {0xd8d4d0});
}

void haySample(Model& m)
{
    m.rod({0, 12, -11}, {0, 12, 11}, 14, straw.rounded(4));
    m.paint(Shape::ring({0, 12}, 10, 1.4f) | Shape::ring({0, 12}, 5, 1.4f), 0xc88c20);
}

void ironSample(Model& m)
{
    const Shape horn =
        Shape::polygon({{-21, 20}, {16, 21}, {16, 14}, {6, 11}, {6, 6}, {12, 0}, {-10, 0}, {-4, 6}, {-4, 11}}, 1);
    m.slab({}, horn, 13, silver.tinted(0x9ca8c4));
}

void sandstoneSample(Model& m)
{
    m.pyramid({0, -1, 0}, {32, 28, 32}, {0xfcd48c, Grain::Planks});
}

void bananaSample(Model& m)
{
    facingPlayer(m, {}, 1, [&] {
        for (int i = 0; i < 3; ++i) {
            // All three bananas start at one stalk. With each i the belly rises by 5 and the tip
            // by 8, while both move back by 4, so the bunch fans out.
            const Vector3 stalk{-13, 28, 0}, belly{-9.0f + i, 4.0f + 5 * i, 5.0f - 4 * i},
                tip{17, 5.0f + 8 * i, 5.0f - 4 * i};
            m.curve(stalk, (stalk + belly) / 2 - Vector3{4, 2, 0}, belly + Vector3{4, 2, 0}, 2, 5.2f, {Tint::yellow});
            // This half starts at the point and with the thickness of 5.2 at which the first one
            // ends, so the two must be changed together.
            m.curve(belly + Vector3{4, 2, 0}, (belly + tip) / 2 - Vector3{0, 3, 0}, tip, 5.2f, 2.2f, {Tint::yellow});
        }
        m.ball({-13, 28, 0}, 3, darkTimber);
    });
}

void reedSample(Model& m)
{
    rosette(m, {}, 5, {14, 20}, 5, 0x48b060);
    for (int i = -1; i <= 1; ++i) {
        const Vector3 top{9.0f * i, i ? 30.0f : 38.0f, -9.0f * i};
        // The stem goes on to 1.15 of the top, so it sticks out of the head, which covers 0.68 to
        // 1. The middle head ends at 38 and its stem at 43.7.
        m.rod({}, top * 1.15f, 1.2f, leaf);
        m.limb(top * 0.68f, top, 3.6f, darkTimber);
    }
}

void milkSample(Model& m)
{
    m.lathe({}, smoothed({{10, 0}, {11, 3}, {11, 19}, {6, 24}, {6, 32}}), lacquer(Tint::white));
    m.band(7, 14, Tint::sky);
    m.drum({0, 30, 0}, 7.4f, 4, lacquer(Tint::blue));
}

void magnoliaSample(Model& m)
{
    rosette(m, {}, 4, {22, 3}, 12, Tint::green);
    for (int i = 0; i < 6; ++i) blade(m, {0, 2, 0}, around(i / 6.0f, 20, 13), 13, 0xff9cc8);
    for (int i = 0; i < 4; ++i) blade(m, {0, 2, 0}, around(i / 4.0f, 9, 24), 11, 0xffdcec);
}

void beeSample(Model& m)
{
    bee(m, {0, 11, 0}, 1.3f);
}

void wheatSample(Model& m)
{
    m.placed({-9, 0, 5}, 0.3f, 0, [&] { crop(m, Crop::Strawberry, 4); });
    m.placed({6, -2, -5}, 0.44f, 0, [&] { crop(m, Crop::Wheat, 4); });
}

void starSample(Model& m)
{
    facingPlayer(m, {}, 1, [&] { star(m, {0, 15, 0}, 19); });
}

void moneySample(Model& m)
{
    m.placed({}, 0.55f, 0, [&] { banknotes(m, 3); });
    m.placed({8, 6, -6}, 0.42f, 0, [&] { crystals(m, 1); });
}

void cloverSample(Model& m)
{
    const Shape heart =
        Shape::disc({-4, 11}, 5.4f) | Shape::disc({4, 11}, 5.4f) | Shape::polygon({{-7, 8}, {7, 8}, {0, 1}});
    facingPlayer(m, {}, 1, [&] {
        // The heart's point is close to the origin, about which it is turned, so the four leaves
        // meet in the middle.
        for (int i = 0; i < 4; ++i) m.slab({0, 18, 0}, heart.turned(45 + 90.0f * i, {}), 5, lacquer(0x28b848));
        m.limb({0, 18, -1}, {1, 0, -1}, 2, leaf);
    });
}

void questionSample(Model& m)
{
    // The box opens the lower left quarter of the ring. The stem is joined after the cut, because
    // it reaches from -3.25 to 3.25 and the box, which ends at x = -1, would take a slice off it.
    const Shape hook =
        (Shape::ring({0, 27}, 11, 6.5f) - Shape::box({-12, 12, 11, 15})) | Shape::line({0, 19}, {0, 14}, 6.5f);
    facingPlayer(m, {}, 1, [&] { m.slab({}, hook | Shape::disc({0, 4}, 4), 7, gold); });
}

// ---- Forms --------------------------------------------------------------------------------------------------------

enum class Form { Trunk, Coffer, Hipped, Round, Casket };

// The body is a whole material, but the lid is only a colour, because each form gives its lid a
// grain or lacquer of its own.
struct ChestLook {
    Chest kind;
    Form form;
    Stuff body;
    unsigned lid;
    void (*sample)(Model&);
};

constexpr ChestLook chestLooks[] = {
    {Chest::Wood, Form::Trunk, planks, 0x3fa8e0, &logSample},
    {Chest::Brick, Form::Coffer, brickwork, 0x58b8d0, &brickSample},
    {Chest::Bamboo, Form::Round, {0xc4d858, Grain::Staves}, 0xe04c3c, &bambooSample},
    {Chest::Glass, Form::Casket, lacquer(0x58d0dc), 0x4a68d8, &glassSample},
    {Chest::MetalTile, Form::Hipped, {0x8ea4c4, Grain::Staves, 0.6f}, 0xf07f9c, &metalTileSample},
    {Chest::Concrete, Form::Coffer, {0xb4b4bc, Grain::Blocks}, 0x5a6484, &concreteSample},
    {Chest::Hay, Form::Round, wicker, 0x9a63e0, &haySample},
    {Chest::Iron, Form::Trunk, {0x5c6484, Grain::Plain, 0.5f}, 0x20b0a0, &ironSample},
    {Chest::Sandstone, Form::Hipped, {0xf0bc74, Grain::Blocks}, 0x3868d8, &sandstoneSample},
    {Chest::Banana, Form::Trunk, planks, 0x189878, &bananaSample},
    {Chest::Reed, Form::Round, wicker, 0x28b0b8, &reedSample},
    {Chest::Milk, Form::Coffer, {0xf4f8ff, Grain::Planks}, 0x58a0f0, &milkSample},
    {Chest::Magnolia, Form::Hipped, {0xffe8f0, Grain::Staves}, 0xb058c8, &magnoliaSample},
    {Chest::Beehive, Form::Round, {0xffc030, Grain::Planks}, 0x9a5fc0, &beeSample},
    {Chest::GrandBeehive, Form::Casket, lacquer(0xffb020), 0xe05f9a, &beeSample},
    {Chest::Ingredient, Form::Coffer, wicker, 0xfff0d8, &wheatSample},
    {Chest::Special, Form::Casket, lacquer(0x7a48d0), 0xa870f8, &starSample},
    {Chest::Currency, Form::Trunk, lacquer(0xc83440), 0xe8483c, &moneySample},
    {Chest::Fortune, Form::Hipped, lacquer(0x188868), 0xfff0c0, &cloverSample},
    {Chest::Unknown, Form::Trunk, {0x8890a8, Grain::Planks}, 0xa8b0c8, &questionSample},
};

// The lower part that trunk, coffer and hipped share. The fittings stand out by 1.5 on each side
// of the body. The upper band ends at 23 + 4.5 = 27.5, the height at which the lids of coffer and
// hipped begin, so a change here must be carried over to them.
void squareBody(Model& m, const Stuff& body, const Stuff& fitting)
{
    m.box({}, {56, 26, 40}, body);
    for (const float y : {0.0f, 23.0f}) m.box({0, y, 0}, {59, 4.5f, 43}, fitting);
    m.mirrored([&] {
        for (const float z : {-18.5f, 18.5f}) m.box({26.5f, 0, z}, {7, 27, 7}, fitting);
    });
}

// Each answers the height at which the sample stands.
float trunk(Model& m, const ChestLook& look, const Stuff& fitting)
{
    squareBody(m, look.body, fitting);
    // The lid is a lying cylinder of which only the part above 27 is kept. Its top is at 24 + 20 =
    // 44, so a sample at 43 sinks in by 1 and doesn't balance on the curve.
    m.clipped({0, 27, 0}, {0, -1, 0}, [&] {
        m.rod({-28, 24, 0}, {28, 24, 0}, 20, {look.lid, Grain::Staves});
        m.mirrored([&] { m.rod({23, 24, 0}, {29.5f, 24, 0}, 21.6f, fitting); });
    });
    return 43;
}

float coffer(Model& m, const ChestLook& look, const Stuff& fitting)
{
    squareBody(m, look.body, fitting);
    m.box({0, 27.5f, 0}, {62, 10, 46}, {look.lid, Grain::Plain, 0.3f, 3});
    m.mirrored([&] { m.box({22, 27, 0}, {6, 11.6f, 48}, fitting); });
    return 37.5f;
}

float hipped(Model& m, const ChestLook& look, const Stuff& fitting)
{
    squareBody(m, look.body, fitting);
    m.pyramid({0, 27.5f, 0}, {56, 15, 41}, lacquer(look.lid).rounded(4), 0.7f);
    m.mirrored([&] {
        // The two cuts leave a strip from x = 11 to 18 of a slightly larger pyramid, which shows
        // as a strap lying on the lid. The mirror adds the other strap.
        m.clipped({11, 0, 0}, {-1, 0, 0}, [&] {
            m.clipped({18, 0, 0}, {1, 0, 0}, [&] { m.pyramid({0, 27.5f, 0}, {58, 16.5f, 44}, fitting, 0.7f); });
        });
    });
    return 42.5f;
}

float roundBox(Model& m, const ChestLook& look, const Stuff& fitting)
{
    // The barrel stands 7 further back than the square bodies. That puts its front at about 23,
    // where the lock, which all forms share and which reaches from 19 to 25, still fits.
    m.rod({0, 0, -7}, {0, 28, -7}, 29, 30, look.body);
    for (const float y : {2.5f, 28.0f}) m.ring({0, y, -7}, {0, 1, 0}, 29.5f, 2.8f, fitting);
    m.ball({0, 29, -7}, 29, {look.lid, Grain::Staves, 0.5f}, 0.5f);
    return 41;
}

float casket(Model& m, const ChestLook& look, const Stuff& fitting)
{
    m.mirrored([&] {
        for (const float z : {-15.0f, 15.0f}) m.ball({22, 4, z}, 6, fitting);
    });
    m.softBox({0, 5, 0}, {58, 26, 42}, 9, look.body);
    m.softBox({0, 23, 0}, {62, 5, 45}, 2.5f, fitting);
    m.softBox({0, 22, 0}, {57, 21, 41}, 10, lacquer(look.lid));
    return 42;
}

void chestLock(Model& m, const Stuff& fitting, int level)
{
    // At level 0 the fitting is wood, so the lock takes iron instead.
    m.softBox({0, 12, 22}, {16, 19, 6}, 3, level == 0 ? iron.tinted(0x98a0b4) : fitting);
    if (level < 2) return m.paint(Shape::disc({0, 23}, 2.8f) | Shape::line({0, 23}, {0, 17}, 2.4f), Tint::ink);
    gem(m, {0, 21, 25}, 6.5f, 0xff3c64);
}
}

void chest(Model& m, Chest kind, int level)
{
    // The order must be that of Form, whose value is the index.
    constexpr std::array forms{&trunk, &coffer, &hipped, &roundBox, &casket};
    // The result is used without a test, so the kind must have a row in the table.
    const ChestLook& look = *std::ranges::find(chestLooks, kind, &ChestLook::kind);
    const Stuff fitting = std::array{darkTimber, silver, gold}[level];
    m.placed({}, 0.9f + 0.16f * level, 10, [&] {
        const float top = forms[static_cast<int>(look.form)](m, look, fitting);
        chestLock(m, fitting, level);
        // The turn of -10 takes back the chest's own, so the sample faces as it would alone. For
        // Round it follows the barrel back by 7. The scales multiply: at level 2 the sample has
        // 1.22 * 1.08, about 1.32.
        m.placed({0, top, look.form == Form::Round ? -7.0f : 0}, 1.08f, -10, [&] { look.sample(m); });
    });
}

}
