/*
 * Models the nine bears of the chain, one function for each level. Each function describes a coat
 * as a Beast, lets one of its poses build the body, and puts a head where the pose answers that it
 * belongs. Arms that a pose leaves out, and things such as a fish or a honey pot, are then added
 * in the same space. The outer scale grows with the level, from 0.7 to 1.44. Paint lands on the
 * part built just before it, so the order of the calls matters throughout.
 */
#include "world/art/animals/animals.h"
#include "world/art/animals/beast.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/nature.h"

#include <array>
#include <optional>

namespace quarrytide::toy {

namespace {
struct BearHead {
    // Later fields take their defaults from earlier ones, so this order must stay. Whoever makes a
    // head names at least fur and muzzle.
    unsigned fur, muzzle, ears = fur;
    float earRadius = 7.5f, snout = 1;
    std::optional<Shape> mask; // The markings of the right half of the face.
    unsigned maskRgb = muzzle;
    unsigned earLining = mixed(ears, muzzle, 0.4f);
    bool asleep = false;
};

void bearHead(Model& m, const BearHead& head)
{
    m.mirrored([&] {
        m.egg({15, 15.5f, -1}, {head.earRadius, head.earRadius, 4.4f}, pelt(head.ears));
        m.paint(Shape::disc({15, 16}, head.earRadius * 0.52f), head.earLining);
    });
    // The skull comes after the ears, and the markings and eyes come before the muzzle, because
    // each of them must be painted on its own part.
    m.egg({}, {21.5f, 19, 18.5f}, bright(head.fur));
    // The markings go on first, so that the eyes stay visible on top of them.
    if (head.mask) m.paint(withMirrorImage(*head.mask), head.maskRgb);
    if (head.asleep) {
        // The stroke sags from 4.4 to 0.6 between its ends, which reads as a closed lid.
        m.paint(withMirrorImage(stroke({5.4f, 4.4f}, {9, 0.6f}, {12.6f, 4.4f}, 1.6f)), Tint::ink);
    } else {
        m.paint(withMirrorImage(Shape::disc({8.8f, 3.6f}, 4.1f)), Tint::white);
        paintEyes(m, {8.5f, 3.5f}, 2.8f, 0x6a3c20);
    }
    // Nose, mouth and tongue are built in the muzzle's space, so they all grow with the snout.
    m.placed({0, -5.5f, 13.5f}, head.snout, 0, [&] {
        m.egg({}, {9.5f, 7.4f, 8}, bright(head.muzzle));
        m.paint(oval({0, -3.8f}, 2.2f, 2.4f), 0xe86878);
        m.paint(withMirrorImage(stroke({0, -0.6f}, {2.4f, -4}, {5.2f, -1.2f}, 1.1f)), Tint::ink);
        // The nose is a part of its own and comes last, or the mouth would be painted on it.
        m.egg({0, 2.4f, 7}, {4, 2.8f, 2.4f}, lacquer(0x382c38));
    });
}

void addBearHead(Model& m, Vector3 at, float scale, float degrees, const BearHead& head)
{
    // Heads that need more than BearHead offers, such as pointed ears or a ruff, call headAt()
    // themselves and add the extras in the head's space.
    Beast::headAt(m, at, scale, degrees, [&] { bearHead(m, head); });
}

Shape pandaPatch()
{
    // The oval is larger than the white of the eye, whose radius is 4.1, so the patch shows all
    // around it.
    return oval({9.6f, 2.6f}, 5.8f, 7.6f).turned(28);
}

void bambooShoot(Model& m, Vector3 from, Vector3 to)
{
    m.aimed(from, to, [&] {
        const float length = (to - from).length();
        m.drum({}, 3, length, {0x98d840});
        // Inside aimed() the y axis runs along the shoot. One that is 61.6 long gets rings at 8,
        // 19, 30, 41 and 52.
        for (float y = 8; y < length; y += 11) m.band(y, y + 1.6f, 0x488828);
    });
    // The leaves are built outside aimed(), so their offsets follow the caller's axes and not the
    // slant of the shoot.
    for (const Vector3 tip : {Vector3{-15, 6, 4}, {-5, 17, 2}, {10, 11, 2}}) wisp(m, to, to + tip, 6, {0x48a830}, 0.7f);
}

void honeyPot(Model& m, Vector3 foot)
{
    m.lathe(foot, smoothed({{7, 0}, {13, 4}, {13, 14}, {8, 17}, {10, 20}}), {0xe07c48});
    // Two drips run down from the rim at 20, one to 10 and one to 14. They must be painted before
    // the honey is added, or they would land on that.
    m.paint(Shape::line(foot + Vector3{-3, 20}, foot + Vector3{-3, 10}, 5)
            | Shape::line(foot + Vector3{3, 20}, foot + Vector3{3, 14}, 4),
        gold.rgb);
    m.ball(foot + Vector3{0, 20, 0}, 9, gold, 0.35f);
}

void salmon(Model& m, Vector3 centre)
{
    m.tilted(centre, {0, 0, 1}, 12, [&] {
        m.egg({}, {17, 6.4f, 4.4f}, lacquer(0xf88078));
        m.band(2.4f, 8, 0x78a8d0);
        paintEye(m, {-11, 0.6f}, 1.3f, Tint::ink);
        m.slab({14, 0, 0}, Shape::polygon({{0, 0}, {10, 7}, {7, 0}, {10, -7}}, 1), 2.6f, {0x78a8d0});
    });
}

void redPanda(Model& m)
{
    const Beast bear{.fur = 0xe86c2c, .belly = 0x583430, .legs = 0x583430};
    m.placed({}, 0.7f, 36, [&] {
        bear.tail(m, {-8, 8, -8}, {-46, 6, -6}, {-37, 42, -2}, {6, 9.5f}, 0xffd8a8, 4);
        Beast::headAt(m, bear.sit(m), 1.14f, 0, [&] {
            m.mirrored([&] {
                const Shape ear = Shape::polygon({{8, 14}, {19, 7}, {22, 24}}, 3);
                // The ear is painted before its mirror image or anything else is built. Shrinking
                // the outline by 3 leaves a white rim.
                m.slab({}, ear, 6, bright(Tint::white)), m.paint(ear.grown(-3), bear.legs);
            });
            bearHead(m,
                {.fur = bear.fur,
                    .muzzle = Tint::white,
                    .earRadius = 1,
                    .snout = 0.85f,
                    .mask = oval({16.5f, -5}, 4.6f, 6.4f) | oval({6.4f, 10.6f}, 2.8f, 1.9f)});
        });
    });
}

void pandaCub(Model& m)
{
    constexpr unsigned black = 0x403a50;
    const Beast bear{.fur = Tint::white, .legs = black, .bulk = 0.92f};
    m.placed({}, 0.8f, 36, [&] {
        m.tilted({}, {0, 0, 1}, 9, [&] { // It is about to topple over.
            addBearHead(m, bear.slump(m), 1.14f, 0,
                {.fur = Tint::white,
                    .muzzle = Tint::white,
                    .ears = black,
                    .snout = 0.85f,
                    .mask = pandaPatch(),
                    .maskRgb = black});
            // slump() builds no arms, so these two are thrown up here.
            m.mirrored([&] { bear.leg(m, {14, 34, 2}, {24, 33, 7}, {32, 41, 10}, 5.6f); });
        });
    });
}

void brownPanda(Model& m)
{
    constexpr unsigned brown = 0x9a603c, cream = 0xfcecd0;
    const Beast bear{.fur = cream, .legs = brown, .bulk = 1.04f};
    m.placed({}, 0.94f, 36, [&] {
        addBearHead(m, bear.slump(m), 1.05f, 0,
            {.fur = cream, .muzzle = 0xfff8ec, .ears = brown, .snout = 0.9f, .mask = pandaPatch(), .maskRgb = brown});
        bear.leg(m, {-15, 36, 3}, {-25, 30, 12}, {-21, 35, 21}, 6);
        bear.leg(m, {15, 36, 3}, {20, 26, 14}, {8, 25, 21}, 6);
        // Halfway along, the shoot is at (-21, 36, 20.5), almost the middle of the first paw
        // above. Move the paw and the shoot together.
        bambooShoot(m, {-9, 8, 25}, {-33, 64, 16});
    });
}

void sunBear(Model& m)
{
    const Beast bear{.fur = 0x5c5470, .paws = 0x787090, .bulk = 0.98f};
    m.placed({}, 0.98f, 36, [&] {
        const Vector3 neck = bear.rear(m);
        // The collar must follow rear() directly, while the trunk is still the last part. The
        // smaller oval sits 4 higher and reaches 71, above the larger one's 70, so the crescent is
        // open at the top.
        m.paint(oval({0, 57}, 13, 13) - oval({0, 61}, 8.5f, 10), 0xffb838);
        addBearHead(m, neck, 1, 0,
            {.fur = bear.fur,
                .muzzle = 0xf0c890,
                .earRadius = 5.4f,
                .mask = oval({6, -1}, 9, 11),
                .maskRgb = 0xc8a078});
        bear.leg(m, {15, 57, 2}, {27, 58, 6}, {33, 71, 8}, 5.6f);
        bear.leg(m, {-15, 57, 2}, {-25, 45, 6}, {-24, 35, 16}, 5.6f);
        honeyPot(m, {-25, 37, 20});
    });
}

void spectacledBear(Model& m)
{
    constexpr unsigned cream = 0xf8e4b8;
    const Beast bear{.fur = 0x745450, .paws = 0x947068, .bulk = 1.25f};
    m.placed({}, 1.08f, 28, [&] {
        // The ring has the same middle as the white of the eye, and the oval adds a pale throat.
        addBearHead(m, bear.leap(m, 30) + Vector3{0, 2, 4}, 1.08f, 10,
            {.fur = bear.fur, .muzzle = cream, .mask = Shape::ring({8.8f, 3.6f}, 8.8f, 2.8f) | oval({0, -14}, 10, 9)});
        m.ball({-33, 38, 0}, 5.6f, pelt(bear.fur));
        for (int i = 0; i < 3; ++i) // Streaks of wind show its speed.
            m.limb({-30 - 5.0f * i, 68 - 10.0f * i, -4}, {-48 - 2.0f * i, 65 - 10.0f * i, -4}, 2.4f, 1.4f,
                bright(Tint::white));
    });
}

void slothBear(Model& m)
{
    const Beast bear{.fur = 0x5c5c80, .paws = 0x8888a8, .bulk = 1.3f};
    m.placed({-4, 0, -4}, 1.2f, 34, [&] {
        // The offset lowers the head from the pose's usual place and brings it forward, down
        // towards the paws.
        Beast::headAt(m, bear.lie(m, 34) + Vector3{-2, -5, 6}, 1.04f, 12, [&] {
            // The locks start at 16, inside the skull, and end at 25, so their roots stay hidden.
            ruff(m, {0, 0, -4}, {16, 25}, {62, 150}, 5, 14, bear.fur);
            bearHead(m,
                {.fur = bear.fur,
                    .muzzle = 0xe8e0d8,
                    .snout = 1.12f,
                    .mask = oval({6.5f, 0}, 9, 9),
                    .maskRgb = 0xb0a8b8,
                    .asleep = true});
        });
        const Shape letter = Shape::line({-5, 5}, {5, 5}, 3.4f) | Shape::line({5, 5}, {-5, -5}, 3.4f)
            | Shape::line({-5, -5}, {5, -5}, 3.4f);
        for (const Vector3 snore : {Vector3{-3, 62, 0.8f}, {-16, 77, 1.15f}}) // The third number is its size.
            m.placed({snore.x, snore.y, 0}, snore.z, 16, [&] { m.slab({}, letter, 3, bright(0xd8f0ff)); });
    });
}

void brownBear(Model& m)
{
    const Beast bear{.fur = 0xb87440, .belly = 0xe0b078, .paws = 0x84502c, .bulk = 1.3f};
    m.placed({}, 1.22f, 36, [&] {
        addBearHead(m, bear.rear(m) + Vector3{0, 1, 3}, 1.04f, 0, {.fur = bear.fur, .muzzle = 0xf0cc98, .snout = 1.1f});
        // The paws end on both sides of the salmon, at 20 to the left and right and a little below
        // its middle.
        m.mirrored([&] { bear.leg(m, {19, 57, 2}, {30, 47, 10}, {20, 40, 23}, 7); });
        salmon(m, {-1, 46, 27});
    });
}

void grizzly(Model& m)
{
    const Beast bear{.fur = 0x9c7050, .legs = 0x845a3c, .paws = 0x684430, .bulk = 1.55f};
    // The log stands outside the bear's placed() block, so the bear's scale and turn leave it
    // alone.
    m.rod({-72, 10, 33}, {-14, 10, 33}, 10, bark);
    m.egg({-54, 16, 34}, {14, 6, 9}, {0x3c9848}); // Moss and toadstools grow on the log.
    for (const Vector3 cap : {Vector3{-60, 31, 34}, {-44, 27, 36}}) {
        m.drum(cap - Vector3{0, 12, 0}, 2.6f, 12, plaster);
        m.clipped(cap, {0, -1, 0}, [&] { m.ball(cap, 8, lacquer(Tint::red), 0.8f); });
        // At 5.6 from the middle, a dome of radius 8 flattened to 0.8 is about 4.6 high, so dots
        // centred at 4.4 lie at its surface.
        for (int i = 0; i < 5; ++i) m.spot(cap + around(i / 5.0f, 5.6f, 4.4f), 1.8f, Tint::white);
    }
    m.placed({6, 0, -6}, 1.38f, 6, [&] {
        const Vector3 neck = bear.stand(m, 42);
        // The back is about 67 high here and the hump reaches 76.
        bear.lump(m, {8, 55, 0}, {25, 21, 20}, 0xb48c68); // The hump.
        m.ball({-44, 50, 0}, 6, pelt(bear.fur));
        addBearHead(m, neck + Vector3{0, -2, 2}, 1.2f, 28,
            {.fur = 0xac805c,
                .muzzle = 0xecd0a4,
                .earRadius = 6.6f,
                .snout = 1.22f,
                .mask = Shape::line({4.5f, 8.8f}, {12.5f, 10.2f}, 2.4f),
                .maskRgb = 0x503020});
    });
}

void polarBear(Model& m)
{
    const Beast bear{.fur = 0xe8e8ec, .paws = 0xd8dce8, .bulk = 1.5f};
    const Shape floe = Shape::polygon(
        {{-88, -8}, {-76, -40}, {-20, -33}, {8, -42}, {66, -36}, {88, -6}, {72, 30}, {10, 38}, {-66, 32}}, 3);
    // The outline is drawn in x and y and then laid flat. The paler top must be painted before
    // anything else is built.
    m.tilted({0, 6, 0}, {1, 0, 0}, -90, [&] {
        m.slab({}, floe, 12, {0x88d8f8, Grain::Plain, 0.5f, 3, 0.3f});
        m.paint(floe.grown(-3), 0xccf0fc);
    });
    m.placed({-72, 10, 28}, 1, 0, [&] { cluster(m, 0x90dcfc, 3, 36); });
    m.placed({4, 11, -3}, 1.44f, 6, [&] {
        addBearHead(m, bear.stand(m, 48) + Vector3{0, 2, 0}, 1.1f, 30,
            {.fur = 0xf4f0ec, .muzzle = 0xfff8e8, .earRadius = 6, .snout = 1.22f, .earLining = 0xb0a8c8});
        m.ball({-46, 50, 0}, 5.6f, pelt(bear.fur));
    });
}
}

void bearChain(Model& m, int level)
{
    // The order is the order of the levels. The index is not checked, so the caller must keep the
    // level between 0 and 8.
    constexpr std::array bears{
        &redPanda, &pandaCub, &brownPanda, &sunBear, &spectacledBear, &slothBear, &brownBear, &grizzly, &polarBear};
    bears[level](m);
}

}
