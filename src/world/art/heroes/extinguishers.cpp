/*
 * Builds the pieces of the fireman's chain, from a bell up to a cart with a large bottle, and
 * firemanPiece picks one by level. The bottles share pressureBottle for the body and add their own
 * sign, hose or horn and gauge. A sign has to be painted right after its bottle, before another
 * solid is built. waterExtinguisher stands outside the unnamed namespace, since the fireman's
 * figure carries one too. The level must be 0 to 8, as it indexes the array directly.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <array>

// The fireman's bell and extinguishers. Their labels face z, and their hoses hang on the left.
namespace quarrytide::toy {

namespace {
constexpr Stuff fireRed = lacquer(0xec3c34);

// Paint after it lands on the bottle's side.
void pressureBottle(Model& m, float radius, float height, const Stuff& shell, unsigned labelRgb)
{
    // The dome is a ball flattened to 0.8 and centred here, so its top comes out exactly at
    // height. For a radius of 12.5 and a height of 42 the shoulder is at 32, and the dome rises
    // the last 10.
    const float shoulder = height - radius * 0.8f;
    m.drum({}, radius + 0.8f, 4, rubber);
    m.ball({0, shoulder, 0}, radius, shell, 0.8f);
    m.drum({0, height - 2, 0}, 4, 9, gold);
    m.limb({-4, height + 6, 0}, {14, height + 4, 0}, 2.2f, rubber);
    m.limb({-3, height + 8, 0}, {14, height + 13, 0}, 2.2f, silver);
    // The body is built after the foot, dome, valve and levers, so that the band below and the
    // sign of the caller go on it and not on one of those.
    m.rod({0, 1, 0}, {0, shoulder, 0}, radius, shell.rounded(0.01f));
    m.band(height * 0.2f, height * 0.62f, labelRgb);
}

void hose(Model& m, float radius, float height)
{
    m.curve({-3, height + 3, 0}, {-radius - 13, height + 6, 0}, {-radius - 6, height * 0.45f, 3}, 2.2f, 2.2f, rubber);
    // The nozzle starts at 0.47 of the height, a little above the end of the tube at 0.45, so that
    // the two overlap and no gap shows between them.
    m.rod({-radius - 6, height * 0.47f, 3}, {-radius - 5, height * 0.22f, 4}, 2.8f, 4, gold);
}

void horn(Model& m, Vector3 from, Vector3 mouth, float radius)
{
    m.rod(from, mouth, 2.8f, radius, rubber);
    // The dark spot is 2 smaller than the mouth, which leaves a rubber rim around it.
    m.spot(mouth, radius - 2, Tint::ink);
}

void pressureGauge(Model& m, Vector3 centre)
{
    m.rod(centre, centre + Vector3{0, 1.5f, 4}, 6, silver);
    m.paint(Shape::disc(centre + Vector3{0, 1.5f}, 4.4f), Tint::white);
    m.paint(Shape::line(centre + Vector3{0, 1.5f}, centre + Vector3{2.4f, 4}, 1.3f), Tint::red);
}

void puffs(Model& m, Vector3 centre, int count, float radius, unsigned rgb)
{
    // Each puff is 7% of the radius smaller than the one before: of 7 puffs with radius 8.5 the
    // last has about 4.9. The count must not exceed 15, or the radius would fall below zero.
    for (int i = 0; i < count; ++i)
        m.ball(centre + spread(i, radius * 0.75f, i ? 0 : radius * 0.7f), radius * (1 - 0.07f * i), bright(rgb));
}

Shape snowflakeSign(Vector2 centre, float radius)
{
    // The bar reaches both ways from the centre, so three bars at 0, 60 and 120 degrees make six
    // arms.
    const Shape arm = Shape::line(centre - Vector2{0, radius}, centre + Vector2{0, radius}, radius * 0.3f);
    return arm | arm.turned(60) | arm.turned(120);
}

void paintFlask(Model& m, Vector2 centre, float radius)
{
    // The flask is drawn in units of its radius around the centre. With centre {0, 38} and radius
    // 14, at(0.8, -0.85) is {11.2, 26.1}.
    const auto at = [&](float x, float y) { return centre + Vector2{x, y} * radius; };
    const Shape flask = Shape::polygon(
        {at(-0.2f, 1), at(0.2f, 1), at(0.2f, 0.3f), at(0.8f, -0.85f), at(-0.8f, -0.85f), at(-0.2f, 0.3f)}, 1);
    m.paint(flask, Tint::ink);
    // The liquid is the flask shrunk by 1.4, which keeps an ink outline, and cut by a disc that
    // sits one radius lower. The top of that disc is at the centre, so the flask looks filled to
    // there.
    m.paint(flask.grown(-1.4f) & Shape::disc(at(0, -1), radius), 0x70e848);
}

void trolley(Model& m, float halfWidth, float height, float wheel)
{
    m.box({0, 6, 0}, {2 * halfWidth, 4, 34}, iron);
    m.mirrored([&] {
        m.limb({halfWidth - 4, 8, -18}, {halfWidth - 4, height, -24}, 2.4f, silver);
        m.placed({halfWidth + 3, 0, -4}, 1, 90, [&] { tyre(m, {0, wheel, 0}, wheel, 8, Tint::yellow); });
    });
    m.limb({4 - halfWidth, height, -24}, {halfWidth - 4, height, -24}, 3.2f, rubber);
}

void fireBell(Model& m)
{
    m.box({0, 0, -2}, {46, 5, 18}, fireRed);
    m.mirrored([&] { m.curve({19, 4, -3}, {23, 54, -3}, {0, 52, -3}, 2.8f, 2.8f, fireRed); });
    m.ball({2, 14, 2}, 4, iron);
    // The turning point is at the crown of the bell, 34 above its mouth, so the bell swings from
    // the top and its mouth moves.
    m.tilted({0, 50, -2}, {1, 0, 0}, -12,
        [&] { m.lathe({0, -34, 0}, smoothed({{16, 0}, {15, 3}, {10, 9}, {10, 26}, {2, 29}, {2, 34}}), gold); });
}

void smallWaterExtinguisher(Model& m)
{
    // The array in firemanPiece holds functions that take just a Model, so the sizes are fixed
    // here.
    waterExtinguisher(m, 12.5f, 42);
}

void bigWaterExtinguisher(Model& m)
{
    waterExtinguisher(m, 17, 58);
    pressureGauge(m, {0, 60, 5});
    m.drum({-22, 0, 16}, 15, 1.5f, bright(Tint::sky)); // A puddle, and the drop that feeds it.
    m.limb({-22, 6, 14}, {-22, 13, 10}, 4.2f, 1, bright(Tint::sky));
}

void foamExtinguisher(Model& m)
{
    pressureBottle(m, 18, 64, fireRed, 0xfff0b8);
    m.paint(Shape::ring({-4, 24}, 6.5f, 2) | Shape::ring({6, 31}, 4.5f, 1.8f) | Shape::disc({7, 20}, 2.6f), Tint::sky);
    hose(m, 18, 64);
    puffs(m, {-24, 4, 14}, 7, 8.5f, Tint::white);
}

void powderExtinguisher(Model& m)
{
    pressureBottle(m, 22, 68, fireRed, Tint::blue);
    for (int i = 0; i < 9; ++i) {
        const Vector3 grain = spread(i, 3.8f);
        // The grains are spread over x and z, and z serves as the height on the label, around 28.
        m.paint(Shape::disc({grain.x, 28 + grain.z}, 2), Tint::white);
    }
    hose(m, 22, 68), pressureGauge(m, {0, 70, 5});
    m.limb({25, 16, 4}, {25, 46, 4}, 6, silver); // The cartridge of gas.
    m.rod({-27, 0, 17}, {-27, 15, 17}, 15, 1, bright(0xd8e8ff));
}

void gasExtinguisher(Model& m)
{
    pressureBottle(m, 19, 86, fireRed, 0x38344c);
    m.paint(snowflakeSign({0, 36}, 11), 0xb8f0ff);
    m.curve({-3, 89, 0}, {-20, 94, 0}, {-23, 80, 3}, 2.4f, 2.4f, silver);
    horn(m, {-23, 82, 3}, {-36, 44, 12}, 11);
    pressureGauge(m, {0, 88, 5});
    puffs(m, {-36, 27, 16}, 4, 7, 0xd8f4ff);
}

void gasExtinguisherCart(Model& m)
{
    trolley(m, 29, 92, 14);
    // The deck is 4 thick and begins at height 6, so the bottles stand on it at 10. Each snowflake
    // is painted inside the loop, before the next bottle is built.
    for (const float x : {-14.0f, 14.0f})
        m.placed({x, 10, 0}, 1, 0, [&] {
            pressureBottle(m, 13.5f, 74, fireRed, 0x38344c);
            m.paint(snowflakeSign({0, 31}, 8.5f), 0xb8f0ff);
        });
    // The tube leaves the valve of the left bottle: x is -14 - 3, and y is 10 for the deck, 74 for
    // the bottle and 3 more, which gives 87. A change to the bottle or the deck must be carried
    // over here.
    m.curve({-17, 87, 0}, {-36, 94, 0}, {-36, 76, 5}, 2.4f, 2.4f, rubber);
    horn(m, {-36, 78, 5}, {-42, 44, 14}, 10);
}

void chemicalExtinguisher(Model& m)
{
    pressureBottle(m, 27, 92, silver, Tint::yellow);
    paintFlask(m, {0, 38}, 14);
    for (const float y : {12.0f, 58.0f}) m.drum({0, y, 0}, 28.2f, 7, fireRed);
    hose(m, 27, 92), pressureGauge(m, {0, 94, 6});
    m.limb({30, 26, 6}, {30, 56, 6}, 6, {0x70e848, Grain::Plain, 1, 2, 0.4f});
}

void chemicalExtinguisherCart(Model& m)
{
    trolley(m, 31, 108, 19);
    m.placed({0, 10, 0}, 1, 0, [&] {
        pressureBottle(m, 28, 96, gold, Tint::white);
        paintFlask(m, {0, 40}, 15);
        for (const float y : {12.0f, 60.0f}) m.drum({0, y, 0}, 29.2f, 7, fireRed);
        pressureGauge(m, {0, 98, 6});
    });
    // The start follows the same sum as on the smaller cart, 10 + 96 + 3 = 109.
    m.curve({-3, 109, 0}, {-36, 114, 0}, {-37, 80, 8}, 2.6f, 2.6f, rubber);
    for (const float radius : {6.0f, 11.0f, 16.0f}) m.ring({-35, 62, 14}, {-0.4f, 0.1f, 1}, radius, 2.9f, fireRed);
    m.ball({-35, 62, 15}, 4.6f, gold);
}
}

void waterExtinguisher(Model& m, float radius, float height)
{
    pressureBottle(m, radius, height, fireRed, Tint::white);
    // The sign scales with the bottle, so that it stays inside the label, which spans 0.2 to 0.62
    // of the height. At a height of 42 the label runs from 8.4 to 26, and the drop from about 10.9
    // to 23.9.
    const float size = height * 0.1f;
    const Vector2 at{0, height * 0.36f};
    m.paint(Shape::disc(at, size)
            | Shape::polygon(
                {at + Vector2{-0.85f, 0.5f} * size, at + Vector2{0.85f, 0.5f} * size, at + Vector2{0, 2.1f} * size}),
        Tint::sky);
    hose(m, radius, height);
}

void firemanPiece(Model& m, int level)
{
    constexpr std::array pieces{&fireBell, &smallWaterExtinguisher, &bigWaterExtinguisher, &foamExtinguisher,
        &powderExtinguisher, &gasExtinguisher, &gasExtinguisherCart, &chemicalExtinguisher, &chemicalExtinguisherCart};
    // The small water extinguisher at level 1 is enlarged by 12%, while the other pieces keep
    // their size.
    m.placed({}, level == 1 ? 1.12f : 1, 30, [&] { pieces[level](m); });
}

}
