/*
 * Builds the seven bags of a chain, and the entry point picks one by level, enlarges it a little
 * and turns it. The bags share one helper for the body and its straps, and most add pockets, flaps
 * or a bedroll from further helpers. Things that stick out of a bag are made before it, so that
 * its cloth hides their lower ends. Paint for the cloth comes straight after the bag, before
 * another solid takes its place.
 */
#include "world/art/heroes/belongings.h"
#include "world/art/heroes/heroes.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

#include <array>

// The tourist's backpacks. Their pockets face z.
namespace quarrytide::toy {

namespace {
constexpr Stuff strapLeather{0x7c4c2c};

// Paint after it lands on the bag.
void bagWithStraps(Model& m, Vector3 size, float roundness, const Stuff& cloth)
{
    m.mirrored([&] {
        m.curve({size.x * 0.25f, size.y * 0.85f, -size.z / 2}, {size.x * 0.42f, size.y * 0.6f, -size.z * 1.1f},
            {size.x * 0.3f, 5, -size.z * 0.4f}, 2.8f, 2.4f, strapLeather);
    });
    m.ring({0, size.y, -size.z * 0.2f}, {0, 0, 1}, 6, 1.8f, strapLeather);
    // The cloth has to stay the last solid here, because callers paint right after this call;
    // straps added below it would catch their stars and flames.
    m.softBox({}, size, roundness, cloth);
}

void zippedPocket(Model& m, Vector3 foot, Vector2 size, unsigned rgb)
{
    // Callers put the foot on the bag's front face, such as z = 12 for a bag 24 deep. Half of the
    // pocket's depth then sinks into the bag, and the zip's gold pull sits on the front, 6 further
    // out.
    m.softBox(foot, {size.x, size.y, 12}, 4.5f, {rgb});
    m.band(foot.y + size.y * 0.66f, foot.y + size.y * 0.66f + 1.6f, mixed(rgb, Tint::ink, 0.5f));
    m.ball(foot + Vector3{size.x * 0.2f, size.y * 0.58f, 6}, 2, gold);
}

void buckledFlap(Model& m, Vector3 bag, unsigned rgb)
{
    // The flap covers the upper third and ends 2 above the bag: on one 70 high it runs from 46.2
    // to 72. Being wider and deeper than the bag keeps it outside the cloth.
    m.softBox({0, bag.y * 0.66f, 1}, {bag.x + 3, bag.y * 0.34f + 2, bag.z + 4}, 8, {rgb});
    // Straps and buckles share the offset of 0.22 of the width, which is 11 for a bag 50 wide.
    m.paint(withMirrorImage(Shape::box({bag.x * 0.22f - 2.2f, 0, 4.4f, bag.y + 4})), strapLeather.rgb);
    m.mirrored([&] { m.box({bag.x * 0.22f, bag.y * 0.66f, bag.z / 2 + 2}, {7, 6.5f, 3}, gold); });
}

void sidePockets(Model& m, float x, float height, unsigned rgb)
{
    m.mirrored([&] {
        m.softBox({x, 5, 1}, {13, height, 18}, 5, {rgb});
        // The pocket starts at y = 5, so the band's end at height + 6 lies 1 above its top, and
        // the darker lid has no bare edge.
        m.band(height * 0.75f, height + 6, mixed(rgb, Tint::ink, 0.25f));
    });
}

void bedroll(Model& m, Vector3 centre, float length, float radius, unsigned rgb)
{
    m.rod(centre - Vector3{length / 2, 0, 0}, centre + Vector3{length / 2, 0, 0}, radius, Stuff{rgb}.rounded(3));
    m.paint(withMirrorImage(Shape::box({length * 0.22f, centre.y - radius - 1, 4, 2 * radius + 2})), strapLeather.rgb);
    // From the side the coordinates are z and y, hence the swapped centre. The ring suggests the
    // rolled layers on the ends.
    m.paint(Shape::ring({centre.z, centre.y}, radius * 0.6f, 1.5f), mixed(rgb, Tint::ink, 0.4f), Model::From::Side);
}

void childrensBackpack(Model& m)
{
    // The ears are painted here, before the bag exists, or the cream would land on its cloth.
    m.mirrored([&] { m.egg({13, 40, 2}, {7, 7, 4}, {0xf888b8}), m.paint(Shape::disc({13, 41}, 3.8f), Tint::cream); });
    bagWithStraps(m, {36, 40, 22}, 11, {0xf888b8});
    paintEyes(m, {8, 27}, 2.4f, Tint::ink);
    m.egg({0, 17, 10}, {10, 8, 6}, bright(Tint::cream));
    m.paint(oval({0, 21}, 3.2f, 2.2f) | stroke({-4, 17}, {0, 13}, {4, 17}, 1.2f), Tint::ink);
}

void studentBackpack(Model& m)
{
    // The book starts at y = 40 in a bag 50 high, so about half of its 20 shows above the edge.
    m.tilted({-8, 40, 0}, {0, 0, 1}, 12, [&] { m.box({}, {16, 20, 6}, {Tint::red}), m.band(13, 16, Tint::white); });
    m.rod({9, 40, 2}, {13, 60, 2}, 2.6f, {Tint::yellow}), m.rod({13, 60, 2}, {14.2f, 66, 2}, 2.6f, 0.4f, plaster);
    bagWithStraps(m, {42, 50, 24}, 11, {Tint::blue});
    m.paint(Shape::star({0, 36}, 6.5f, 3.4f, 5, 0.6f), Tint::white);
    zippedPocket(m, {0, 4, 12}, {30, 22}, Tint::yellow);
}

void picnicBackpack(Model& m)
{
    m.limb({-12, 44, -2}, {-21, 72, -3}, 5.6f, {0xe8a850});
    // These cuts in the crust need the loaf to be the latest solid, so they come before the
    // basket.
    for (const float y : {58.0f, 65.0f}) m.band(y, y + 2, Tint::cream);
    bagWithStraps(m, {50, 50, 28}, 7, wicker);
    m.softBox({0, 32, 1}, {53, 20, 32}, 7, bright(Tint::white));
    m.paint(chequers({-27, 30, 54, 18}, 6), Tint::red);
    // The cloth is painted twice, from the front and from above, as one view would leave the other
    // face plain.
    m.paint(chequers({-27, -16, 54, 30}, 6), Tint::red, Model::From::Top);
    m.ball({10, 58, 3}, 8, lacquer(0x88d038)), m.rod({10, 64, 3}, {11, 70, 3}, 1.2f, darkTimber);
    m.box({0, 27, 16}, {8, 9, 3}, gold);
}

void motorcyclistsBackpack(Model& m)
{
    bagWithStraps(m, {50, 66, 30}, 15, lacquer(0x5c5878));
    m.paint(Shape::polygon({{-11, 14}, {11, 14}, {17, 40}, {8, 31}, {2, 54}, {-6, 33}, {-14, 44}}, 2), Tint::orange);
    m.paint(Shape::polygon({{-5, 15}, {5, 15}, {1, 34}}, 2), Tint::yellow);
    m.mirrored([&] {
        for (int i = 0; i < 4; ++i) m.ball({21, 18 + 10.0f * i, 10.5f}, 2.2f, silver);
    });
    m.ball({-27, 13, 17}, 16, lacquer(Tint::red)); // The helmet.
    m.paint(Shape::box({-30, 22, 6, 10}), Tint::white);
    m.paint(Shape::box({-38, 10, 22, 11}, 5), 0x9ce0ff);
}

void tentRucksack(Model& m)
{
    // Tent and bag get a placement of their own, so that the bag helpers can go on working around
    // x = 0.
    m.placed({-20, 0, -14}, 1, 0, [&] {
        m.gable({}, {62, 62, 44}, {Tint::orange});
        m.paint(Shape::polygon({{-15, 0}, {11, 0}, {0, 44}}), 0x70382c);
        m.drum({0, 50, 22}, 1.5f, 24, timber);
        m.slab({0, 69, 22}, Shape::polygon({{0, 4}, {-13, 0}, {0, -4}}, 1), 2, {Tint::yellow});
    });
    m.placed({17, 0, 10}, 1, 0, [&] {
        const Vector3 size{44, 68, 28};
        bagWithStraps(m, size, 9, {Tint::teal});
        buckledFlap(m, size, 0x188888), zippedPocket(m, {0, 8, 14}, {30, 26}, Tint::yellow);
        bedroll(m, {0, 79, 0}, 52, 10, Tint::orange);
    });
}

void travelRucksack(Model& m)
{
    const Vector3 size{58, 92, 34};
    // The poles stand just behind the bag, whose back is at z = -17, and rise to 116, past the
    // bedroll's centre at 105.
    m.mirrored([&] { m.limb({26, 2, -18}, {26, 116, -16}, 2.4f, silver); });
    bagWithStraps(m, size, 10, {Tint::red});
    // Both patches stay below the flap, which starts at about 60.7, and must be painted before it
    // is added.
    m.paint(Shape::disc({-14, 51}, 6.5f), Tint::yellow);
    m.paint(Shape::box({6, 45, 16, 11}, 2).turned(12), Tint::sky);
    buckledFlap(m, size, 0xb02c38), sidePockets(m, 33, 42, 0xf0b040);
    zippedPocket(m, {0, 8, 17}, {42, 32}, 0xf0b040);
    bedroll(m, {0, 105, 0}, 72, 12, Tint::blue);
    m.tilted({-6, 21, 24}, {1, 0, 0}, -8, [&] { // A compass.
        m.rod({}, {0, 0, 3}, 9, gold);
        // Leaving the star out of the white disc lets the gold beneath show through as the compass
        // rose.
        m.paint(Shape::disc({}, 6.8f) - Shape::star({}, 6.4f, 2, 4), Tint::white);
    });
    m.drum({-35, 46, 2}, 6, 18, silver), m.drum({-35, 64, 2}, 4, 5, {Tint::teal});
}
}

// This one is outside the unnamed namespace because belongings.h offers it to heroes as well, so a
// change here alters more than the chain.
void walkingRucksack(Model& m)
{
    const Vector3 size{50, 70, 30};
    bagWithStraps(m, size, 10, {0xf0cc88});
    buckledFlap(m, size, 0x9c68e0), sidePockets(m, 28, 30, 0x9c68e0);
    zippedPocket(m, {0, 7, 15}, {34, 26}, 0x9c68e0);
}

void touristPiece(Model& m, int level)
{
    // The order of this list is the order of the chain, and the level must lie from 0 to 6.
    constexpr std::array bags{&childrensBackpack, &studentBackpack, &picnicBackpack, &motorcyclistsBackpack,
        &walkingRucksack, &tentRucksack, &travelRucksack};
    m.placed({}, 1.05f, 26, [&] { bags[level](m); });
}

}
