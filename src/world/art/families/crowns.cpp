/*
 * Builds four crowns, one for each level, out of the same pointed plates and ringed bands. The two
 * simpler ones are open half bands made by headband(); the royal one is a full circle, and
 * superCrown() sets that one on fur and adds arches and a star. crown() turns the finished model
 * as a whole, so the parts are drawn as seen straight from the front.
 */
#include "world/art/families/families.h"
#include "world/art/kit/props.h"

namespace quarrytide::toy {

namespace {
// A point of a crown stands on the circlet at this angle from the front, and leans outwards.
void crownPoint(Model& m, float degrees, float radius, Vector2 size, const Stuff& metal, unsigned pearl)
{
    m.placed({}, 1, degrees, [&] {
        // Leans about the plate's own foot, which is set 1 into the circlet so that no gap opens.
        m.tilted({0, 6, radius - 1}, {1, 0, 0}, 10, [&] {
            const float half = size.x / 2;
            m.slab({},
                Shape::polygon(
                    {{-half, 0}, {half, 0}, {half * 0.45f, size.y * 0.5f}, {0, size.y}, {-half * 0.45f, size.y * 0.5f}},
                    1),
                3.6f, {.rgb = metal.rgb, .gloss = 1, .glow = 0.35f});
            m.ball({0, size.y + 1, 0}, 2 + size.x * 0.09f, lacquer(pearl));
        });
    });
}

void circlet(Model& m, float radius, float height, const Stuff& metal)
{
    // Rings 3.5 apart, starting at 3: a height of 7 gives two and 11 gives three.
    for (float y = 3; y < height; y += 3.5f) m.ring({0, y, 0}, {0, 1, 0}, radius, 3, metal);
}

// Half a circlet, which is propped up so that its front shows.
void headband(Model& m, float radius, float height, const Stuff& metal, const Model::Build& ornaments)
{
    m.tilted({0, 3, -8}, {1, 0, 0}, -14, [&] {
        m.clipped({0, 0, -6}, {0, 0, -1}, [&] { circlet(m, radius, height, metal); });
        // Covers the cut ends. At z -6 a ring of radius 31 is 30.4 wide to each side, which is the
        // radius less 0.6.
        m.mirrored([&] { m.ball({radius - 0.6f, height / 2 + 1, -6}, height / 2 + 1.5f, metal); });
        // Inside the tilt but outside the cut, so the ornaments lean along and stay whole.
        ornaments();
    });
}

void diadem(Model& m)
{
    headband(m, 26, 7, silver, [&] {
        crownPoint(m, 0, 26, {28, 27}, silver, Tint::white);
        gem(m, {0, 13, 29}, 6.5f, Tint::sky);
    });
}

void tiara(Model& m)
{
    headband(m, 31, 7, gold, [&] {
        // The heights are 20, 29, 38, 29 and 20.
        for (int i = -2; i <= 2; ++i) crownPoint(m, 32.0f * i, 31, {21, 38 - 9.0f * std::abs(i)}, gold, Tint::white);
        gem(m, {0, 15, 34}, 7.5f, Tint::pink);
    });
}

void royalCrown(Model& m, unsigned velvet)
{
    m.ball({0, 14, 0}, 27, {velvet}, 0.9f);
    circlet(m, 29, 11, gold);
    for (int i = 0; i < 8; ++i) {
        crownPoint(m, 45.0f * i, 29, {22, i & 1 ? 22.0f : 29.0f}, gold, gold.rgb);
        m.placed({}, 1, 45.0f * i, [&] { gem(m, {0, 9, 32}, i & 1 ? 3.4f : 5, i & 1 ? Tint::green : Tint::sky); });
    }
}

void superCrown(Model& m)
{
    m.ring({0, 6, 0}, {0, 1, 0}, 35, 7, {Tint::white, Grain::Fur});
    for (int i = 0; i < 12; ++i) m.spot(around(i / 12.0f, 40.5f, 10), 2.2f, Tint::ink);
    m.placed({0, 10, 0}, 1.14f, 0, [&] {
        royalCrown(m, 0x8a48e0);
        m.ball({0, 26, 0}, 26, {0x8a48e0}, 0.85f);
        for (int i = 0; i < 4; ++i)
            m.curve(around(i / 4.0f + 0.125f, 29, 24), around(i / 4.0f + 0.125f, 28, 56), {0, 49, 0}, 3, 3, gold);
        m.tilted({0, 66, 0}, {1, 0, 0}, -15, [&] { star(m, {}, 15); });
    });
}
}

void crown(Model& m, int level)
{
    m.placed({}, 1.05f, 38, [&] {
        if (level == 0) diadem(m);
        if (level == 1) tiara(m);
        if (level == 2) royalCrown(m, 0xd83048);
        if (level == 3) superCrown(m);
    });
}

}
