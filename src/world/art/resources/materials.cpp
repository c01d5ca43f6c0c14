/*
 * Holds the pieces that several resources share, each drawn around the origin so that callers can
 * place, turn and scale it. Stacked solids overlap by about one unit to avoid gaps. Paint, spots
 * and bands follow the solid they mark. Poles, leaves and panes take measures from the caller, and
 * one function piles up whatever piece it is given.
 */
#include "world/art/resources/materials.h"

#include "world/art/kit/nature.h"

namespace quarrytide::toy {

void rootedStump(Model& m)
{
    m.rod({}, {0, 25, 0}, 20, 17, bark);
    for (int i = 0; i < 5; ++i)
        m.limb(
            around(i / 5.0f + 0.05f, 13, 8), around(i / 5.0f + 0.05f, 26, 1), 7.5f, 3.5f, bark.grained(Grain::Plain));
}

void brick(Model& m)
{
    m.box({}, {20, 13, 36}, firedClay);
    for (const float z : {-10.0f, 0.0f, 10.0f}) m.spot({0, 14, z}, 3.4f, 0x98341c);
}

void bambooPole(Model& m, Vector3 from, Vector3 to, float radius, unsigned rgb)
{
    const float length = (to - from).length();
    // Spacing grows with thickness and at least two joints remain on a short pole. Length 100 with
    // radius 5 gives 5 joints, at 10, 30, 50, 70 and 90.
    const int joints = std::max(2, static_cast<int>(length / (10 + 2 * radius)));
    const Stuff skin{rgb, Grain::Plain, 0.5f, 1.2f}, node{mixed(rgb, 0xfff8c0, 0.55f), Grain::Plain, 0, 1};
    // The pole is built upright from its start and aimed as a whole, so the two ends must differ
    // to give it a direction.
    m.aimed(from, to, [&] {
        m.drum({}, radius, length, skin);
        for (const float y : {0.0f, length}) {
            m.spot({0, y, 0}, radius * 0.92f, 0xfff0b8);
            m.spot({0, y, 0}, radius * 0.6f, mixed(rgb, 0x40300c, 0.65f));
        }
        for (int i = 0; i < joints; ++i) m.drum({0, length * (i + 0.5f) / joints - 1, 0}, radius * 1.16f, 2.4f, node);
    });
}

void bambooLeaves(Model& m, Vector3 at, float turns, float length, unsigned rgb)
{
    for (int i = -1; i <= 1; ++i)
        blade(m, at, at + around(turns + 0.1f * i, length, length * (i ? 0.1f + 0.2f * i : 0.55f)), length * 0.32f,
            mixed(rgb, 0xc4ec52, 0.15f * (i + 1)));
}

void glassPane(Model& m, const Shape& outline, unsigned rgb)
{
    m.slab({}, outline, 6, {.rgb = rgb, .gloss = 0.5f, .bevel = 1.5f, .glow = 0.5f});
    // Shrinking the outline by 2.5 leaves a rim in the darker base colour around the lighter face.
    const Shape face = outline.grown(-2.5f);
    const Vector2 centre = outline.bounds().centre(), slope{40, 56};
    m.paint(face, mixed(rgb, Tint::white, 0.35f));
    // The two slanted gleams are placed from the centre of the outline's bounds and cut to the
    // face, so they fit irregular panes. They span 80 by 112; a larger pane would show their ends.
    for (const Vector2 offsetAndWidth : {Vector2{-5, 6}, {5, 2.5f}}) {
        const Vector2 through = centre + Vector2{offsetAndWidth.x, 0};
        m.paint(face & Shape::line(through - slope, through + slope, offsetAndWidth.y), Tint::white);
    }
}

void milkBottle(Model& m)
{
    const Stuff milk = lacquer(Tint::white);
    m.drum({}, 11, 24, milk);
    m.band(8, 17, Tint::sky);
    m.rod({0, 23, 0}, {0, 33, 0}, 10.8f, 6, milk.rounded(0.01f));
    m.drum({0, 32, 0}, 6, 7, milk);
    m.drum({0, 38, 0}, 7.4f, 4.5f, lacquer(Tint::blue));
}

void milkCan(Model& m)
{
    m.drum({}, 14, 26, silver);
    m.band(9, 17, Tint::blue);
    m.rod({0, 25, 0}, {0, 33, 0}, 14, 8.5f, silver);
    m.drum({0, 32, 0}, 8.5f, 6, silver);
    m.drum({0, 37, 0}, 10.5f, 4, silver);
    m.ball({0, 42, 0}, 3, lacquer(Tint::blue));
    // The 45 degree turn wraps the mirror, so the two handles stay opposite each other on a
    // diagonal.
    m.placed({}, 1, 45, [&] { m.mirrored([&] { m.curve({8, 35, 0}, {21, 36, 0}, {13, 24, 0}, 1.6f, 1.6f, iron); }); });
}

void hollowBlock(Model& m)
{
    // The core is 12 high and the walls around it 20, which leaves two hollows 8 deep between the
    // three cross walls.
    m.box({}, {22, 12, 40}, cement.tinted(0x74748c));
    m.mirrored([&] { m.box({9.5f, 0, 0}, {5, 20, 42}, cement.rounded(1)); });
    for (const float z : {-18.5f, 0.0f, 18.5f}) m.box({0, 0, z}, {24, 20, 5}, cement.rounded(1));
}

void hayBale(Model& m)
{
    m.box({}, {26, 21, 40}, straw.rounded(5));
    for (const float z : {-10.0f, 10.0f}) m.paint(Shape::box({-20, z - 1.3f, 40, 2.6f}), 0xc05830, Model::From::Top);
}

void roundBale(Model& m)
{
    m.rod({0, 20, -15}, {0, 20, 15}, 20, straw.rounded(5));
    for (const float radius : {15.5f, 10.5f, 5.5f}) m.paint(Shape::ring({0, 20}, radius, 1.5f), 0xc88c20);
}

void ingot(Model& m)
{
    m.pyramid({}, {21, 12, 42}, pigIron.rounded(1.6f), 0.76f);
    m.paint(Shape::box({-3.5f, -10, 7, 20}, 2), 0xd4e0f8, Model::From::Top);
}

void sandstoneBlock(Model& m)
{
    m.box({}, {26, 22, 36}, {0xfad08c, Grain::Plain, 0, 3});
    m.band(4, 8, 0xe8a05c);
    m.band(12, 14, 0xeeb070);
}

// Row 0 has the most pieces and each higher row one fewer, centred on x 0. Three rows with step 20
// put pieces at -20, 0 and 20, then -10 and 10, then 0. Zero rows draw nothing.
void stacked(Model& m, Part piece, int rows, Vector2 step)
{
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < rows - row; ++i)
            put(m, piece, {step.x * (i - (rows - row - 1) / 2.0f), step.y * row, 0}, 1, 6 * scatter(row, i) - 3);
}

}
