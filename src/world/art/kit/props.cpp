/*
 * Builds loose objects out of boxes, rods and flat slabs. Round things lie along z with their
 * faces towards it, and nested parts stick out further the smaller they are. Bolt and bow are
 * drawn at a fixed size and scaled as a whole, while the others compute their measures from the
 * arguments.
 */
#include "world/art/kit/props.h"

namespace quarrytide::toy {

void facingPlayer(Model& m, Vector3 foot, float scale, const Model::Build& build)
{
    // The tilt lies inside the turn, so the object leans back along its own facing, not along the
    // world's.
    m.placed(foot, scale, 30, [&] { m.tilted({}, {1, 0, 0}, -18, build); });
}

void crate(Model& m, float side, float height)
{
    m.box({0, 0, 0}, {side, height, side}, planks);
    for (int i = 0; i < 4; ++i)
        m.placed({}, 1, 90.0f * i, [&] {
            m.box({side / 2 - 1, 0, side / 2 - 1}, {6, height + 2, 6}, darkTimber);
            m.box({0, height - 3, side / 2 - 1}, {side, 5, 4.5f}, timber);
        });
}

void barrel(Model& m, float radius, float height)
{
    m.rod({0, 0, 0}, {0, height / 2, 0}, radius * 0.86f, radius, staves);
    m.rod({0, height / 2, 0}, {0, height, 0}, radius, radius * 0.88f, staves);
    // The hoops are wider than the staves at their height: for a radius of 20 they measure 19.9,
    // while the wood there stays below 19.
    for (const float share : {0.18f, 0.72f}) m.drum({0, height * share, 0}, radius * 0.97f + 0.5f, height * 0.1f, iron);
}

void basket(Model& m, float radius, float height)
{
    m.rod({}, {0, height, 0}, radius * 0.76f, radius, wicker);
    m.ring({0, height, 0}, {0, 1, 0}, radius, 1.5f + radius * 0.07f, timber);
}

void sack(Model& m, unsigned rgb)
{
    const Stuff cloth = sacking.tinted(rgb);
    m.lathe({}, smoothed({{19, 0}, {31, 5}, {30, 30}, {11, 44}, {7, 50}}), cloth);
    // Seven folds flare out above the neck, ending by turns at 59 and 61, so the edge looks
    // ruffled. The ring below ties them together.
    for (int i = 0; i < 7; ++i)
        m.limb(around(i / 7.0f, 3, 49), around(i / 7.0f, 11, 59 + 2.0f * (i & 1)), 3.5f, 5.5f, cloth);
    m.ring({0, 48, 0}, {0, 1, 0}, 8.5f, 2.6f, darkTimber);
}

void logs(Model& m, int rows, float length, const Stuff& stuff)
{
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < rows - row; ++i) {
            // Logs of radius 10 touch at a spacing of 20, and each row rests in the gaps below.
            // Three rows put them at -20, 0, 20, then -10, 10, then 0.
            const float x = 20 * (i - (rows - row - 1) / 2.0f), y = 10 + 17.0f * row;
            // Upper rows end 2 further back at the front, so the ends form steps.
            m.rod({x, y, -length / 2}, {x, y, length / 2 - 2 * row}, 10, stuff);
        }
}

void fence(Model& m, Vector3 from, Vector3 to, float height, const Stuff& stuff)
{
    // At least one gap keeps the division below valid and gives a short fence both end posts. A
    // length of 70 makes three gaps and four posts.
    const int gaps = std::max(1, static_cast<int>((to - from).length() / 22));
    for (const float share : {0.35f, 0.75f})
        m.beam(from + Vector3{0, height * share, 0}, to + Vector3{0, height * share, 0}, 2.4f, 3.6f, stuff);
    for (int i = 0; i <= gaps; ++i) m.box(from + (to - from) * i / gaps, {4.4f, height, 4.4f}, stuff);
}

void tyre(Model& m, Vector3 centre, float radius, float width, unsigned hubRgb)
{
    const auto disc = [&](float share, float out, const Stuff& stuff) {
        const Vector3 half{0, 0, width / 2 + out};
        m.rod(centre - half, centre + half, radius * share, stuff);
    };
    disc(1, 0, rubber.rounded(3));
    // Each inner disc stands out further on both sides, or the rubber would hide it.
    disc(0.56f, 0.6f, lacquer(hubRgb));
    disc(0.2f, 1.4f, iron);
}

void spokedWheel(Model& m, Vector3 centre, float radius, float rimRadius, const Stuff& rim, const Stuff& spokes)
{
    // The ring's middle line lies one rim radius inside, so the outer edge meets the given radius.
    m.ring(centre, {0, 0, 1}, radius - rimRadius, rimRadius, rim);
    for (int i = 0; i < 4; ++i) {
        const Vector3 out =
            Vector3{std::cos(radians(45 * i + 12)), std::sin(radians(45 * i + 12))} * (radius - rimRadius);
        // A rod runs right through the centre, so four make eight spokes.
        m.rod(centre - out, centre + out, rimRadius * 0.36f, spokes);
    }
    m.ball(centre, rimRadius * 1.2f, spokes);
}

void star(Model& m, Vector3 centre, float radius, const Stuff& stuff)
{
    const Shape outline = Shape::star({}, radius, radius * 0.6f, 5, radius * 0.13f);
    m.slab(centre, outline, radius * 0.44f, stuff.rounded(radius * 0.2f));
    // The outline lies around the origin; the slab is given its centre, but the paint must be
    // moved there.
    m.paint(outline.grown(-radius * 0.2f).moved(centre), mixed(stuff.rgb, 0xfffcc0, 0.4f));
}

void bolt(Model& m, Vector3 centre, float height)
{
    // The outline is about 57 high before rounding, and is scaled as if it were 60. Slab and paint
    // share this space, so neither needs the centre.
    m.placed(centre, height / 60, 0, [&] {
        const Shape outline =
            Shape::polygon({{-3, 28}, {13, 28}, {4, 8}, {16, 8}, {-9, -29}, {-3, -3}, {-15, -3}}, 2.5f);
        m.slab({}, outline, 9, {0xffc41e, Grain::Plain, 0.6f, 3, 0.3f});
        m.paint(outline.grown(-3), 0xffec5c);
    });
}

void coin(Model& m, Vector3 centre, float radius, const Stuff& stuff)
{
    const Vector3 half{0, 0, radius * 0.13f};
    m.rod(centre - half, centre + half, radius, stuff.rounded(1.6f));
    // The star is cut out of the darker disc, so it keeps the coin's own colour.
    m.paint(Shape::disc(centre, radius * 0.78f) - Shape::star(centre, radius * 0.6f, radius * 0.3f, 5, radius * 0.05f),
        mixed(stuff.rgb, 0xb04a10, 0.36f));
}

void gem(Model& m, Vector3 centre, float radius, unsigned rgb)
{
    m.egg(centre, {radius * 1.28f, radius * 1.28f, radius * 0.45f}, gold);
    // The stone reaches 0.9 of the radius forwards, the gold 0.45, so the setting shows as a rim
    // around it.
    m.egg(
        centre + Vector3{0, 0, radius * 0.25f}, {radius, radius, radius * 0.65f}, {rgb, Grain::Plain, 1.5f, 2, 0.25f});
}

void bow(Model& m, Vector3 centre, float width, unsigned rgb)
{
    m.placed(centre, width / 40, 0, [&] {
        m.mirrored([&] {
            m.limb({2, 0, 0}, {13, 4, 0}, 3, 7.5f, lacquer(rgb));
            m.spot({10, 4, 6}, 3.4f, mixed(rgb, Tint::ink, 0.35f));
            m.limb({1, -1, 0}, {9, -14, 1}, 2.2f, 3.4f, lacquer(rgb));
        });
        // The knot is added outside the mirroring, so there is one, and it hides where the halves
        // meet.
        m.ball({0, 0, 2.5f}, 4.6f, lacquer(rgb));
    });
}

}
