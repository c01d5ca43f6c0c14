/*
 * Builds nine cats, one for each level that catChain() is given. A builder describes the coat in a
 * Beast and lets one of its poses, such as sit() or stand(), make the body. The pose returns the
 * point where the head belongs, so it has to run before the head is placed. The head comes from
 * catHead(), which reads the coat from the Beast and the features from a CatHead. Tails and props
 * are added by hand, in coordinates that fit the pose.
 */
#include "world/art/animals/animals.h"
#include "world/art/animals/beast.h"
#include "world/art/kit/body_parts.h"

#include <array>

namespace quarrytide::toy {

namespace {
using Markings = Beast::Markings;

// Builders name just the fields in which a cat differs from these defaults. The three lengths
// count in the head's own units, before addCatHead() scales it, while muzzle is a factor.
struct CatHead {
    unsigned eyes = 0x78c838, nose = 0xf07888;
    float pointedEars = 0; // Their height. At 0 the ears are round.
    float earTufts = 0, cheekFur = 0, muzzle = 1;
    bool stern = false;
};

void catEar(Model& m, const Beast& cat, const CatHead& head)
{
    const unsigned lining = mixed(cat.belly, 0xf88890, 0.55f), rim = head.earTufts > 0 ? cat.markingRgb : cat.fur;
    m.tilted({12, 11, 0}, {0, 0, 1}, -22, [&] {
        // Round ears end here, so earTufts does nothing unless pointedEars is above 0.
        if (head.pointedEars == 0) {
            m.egg({1, 6, 0}, {7, 7.5f, 3.6f}, pelt(cat.fur));
            return m.paint(Shape::disc({1, 7}, 4), lining);
        }
        const Shape outline = Shape::polygon({{-7, 0}, {7, 0}, {0, head.pointedEars}}, 2);
        m.slab({}, outline, 6, pelt(cat.fur));
        // An ear 22 high gets its rim color from 16.5 upwards; 40 is simply beyond the tallest
        // ear. The lining goes on afterwards, 3 inside the outline, which leaves the rim as an
        // edge. Without tufts the rim is the fur color and the band doesn't show.
        m.band(head.pointedEars * 0.75f, 40, rim);
        m.paint(outline.grown(-3), lining);
        if (head.earTufts > 0)
            m.limb({0, head.pointedEars, 0}, {1.5f, head.pointedEars + head.earTufts, 0}, 1.9f, 0.7f, pelt(rim));
    });
}

void paintCatFace(Model& m, const Beast& cat)
{
    if (cat.markings == Markings::Stripes) {
        const Shape brow = Shape::polygon({{3.6f, 19}, {7.6f, 18}, {4.6f, 10.5f}});
        const Shape cheek =
            Shape::polygon({{23, 3}, {23, -1}, {15.5f, 1}}) | Shape::polygon({{22, -4}, {21, -8}, {14, -4}});
        m.paint(withMirrorImage(brow | cheek) | Shape::polygon({{-2, 19}, {2, 19}, {0, 7}}), cat.markingRgb);
    } else if (cat.markings != Markings::None) {
        // Spots and rosettes share these freckles. The first lies on the mirror axis and stays
        // single, so six positions give eleven dots.
        for (const Vector2 at : {Vector2{0, 10}, {3.5f, 14}, {9, 12.5f}, {17.5f, 1}, {15.5f, -4.5f}, {16, 7}})
            m.paint(withMirrorImage(Shape::disc(at, 1.3f)), cat.markingRgb);
    }
}

void catHead(Model& m, const Beast& cat, const CatHead& head)
{
    m.mirrored([&] { catEar(m, cat, head); });
    // A cheekFur of 6 makes the outer reach 25, which is past the skull's half-width of 21.5.
    // Shorter fur would mostly vanish inside the head.
    if (head.cheekFur > 0) ruff(m, {0, -2, 1}, {15, 19 + head.cheekFur}, {96, 140}, 4, 13, cat.belly);
    m.egg({}, {21.5f, 18.5f, 18}, bright(cat.fur));
    m.paint(oval({0, -14}, 16, 10.5f) | withMirrorImage(oval({9, 1.6f}, 6, 6.2f)), cat.belly);
    paintCatFace(m, cat);
    paintEyes(m, {9, 2.4f}, 4.2f, head.eyes);
    if (head.stern) { // Its lids sink towards the nose.
        m.paint(withMirrorImage(Shape::line({4, 7}, {14, 9.4f}, 4.6f)), cat.fur);
        // The ink line runs about 2.5 below the middle of the lid and draws its edge. Both have to
        // follow paintEyes(), because they cover the upper part of the eyes.
        m.paint(withMirrorImage(Shape::line({4.4f, 4.6f}, {14, 6.9f}, 1.3f)), Tint::ink);
    }
    // Chin, pads and nose share this frame, so head.muzzle enlarges them together without moving
    // them apart.
    m.placed({0, -4, 14}, head.muzzle, 0, [&] {
        m.egg({0, -6.4f, 0}, {4.4f, 3.6f, 4}, bright(cat.belly));
        m.paint(oval({0, -6}, 2.2f, 2), 0xe0606c);
        m.mirrored([&] {
            m.egg({3.8f, -2.6f, 2}, {5, 3.9f, 4}, bright(cat.belly));
            m.paint(
                Shape::disc({4.4f, -2}, 0.5f) | Shape::disc({6.2f, -3.2f}, 0.5f), mixed(cat.belly, Tint::ink, 0.5f));
        });
        m.slab({0, 0, 5}, Shape::polygon({{-2, 1.2f}, {2, 1.2f}, {0, -0.8f}}, 1.2f), 3.4f, bright(head.nose));
    });
}

// The head can turn further than the body, so that a cat seen from the side still looks towards
// the player: the house cat has 36 degrees for its body and 0 for its head, the puma 26 and 12,
// the white tiger 10 and 30.
void addCatHead(Model& m, Vector3 at, float scale, float degrees, const Beast& cat, const CatHead& head)
{
    Beast::headAt(m, at, scale, degrees, [&] { catHead(m, cat, head); });
}

void houseCat(Model& m)
{
    // Designated initializers must keep the order in which Beast declares its fields, or this
    // won't compile.
    const Beast cat{
        .fur = 0xf8a040, .belly = 0xfff4e0, .paws = 0xfff4e0, .markings = Markings::Stripes, .markingRgb = 0xdc7020};
    m.placed({}, 0.74f, 36, [&] {
        addCatHead(m, cat.sit(m), 1.12f, 0, cat, {.pointedEars = 14});
        cat.tail(m, {-8, 5, -10}, {-40, 6, -6}, {-31, 34, -2}, {4, 4.6f}, cat.belly, 1);
        m.ring({0, 38, 3}, {0, 1, 0.3f}, 12, 2.4f, {Tint::sky});
        m.ball({0, 32, 16.5f}, 3.8f, gold);
    });
}

void wildCat(Model& m)
{
    const Beast cat{
        .fur = 0xbcb0a4, .belly = 0xf0e8dc, .bulk = 0.92f, .markings = Markings::Stripes, .markingRgb = 0x5c5058};
    m.placed({}, 0.84f, 32, [&] {
        addCatHead(m, cat.stand(m, 28), 1.05f, 10, cat, {.eyes = 0xe0d030, .pointedEars = 14});
        cat.tail(m, {-24, 40, 0}, {-44, 46, 0}, {-36, 72, 0}, {4, 6}, cat.markingRgb, 4);
    });
}

void caracal(Model& m)
{
    // No markings are chosen here, yet markingRgb matters: catEar() uses it for the rims and tufts
    // of the ears.
    const Beast cat{.fur = 0xe09450, .belly = 0xfff0dc, .bulk = 0.95f, .markingRgb = 0x382c34};
    m.placed({}, 0.95f, 36, [&] {
        addCatHead(
            m, cat.sit(m), 0.92f, 0, cat, {.eyes = 0x98d8b0, .nose = 0x6a3c3c, .pointedEars = 22, .earTufts = 11});
        cat.tail(m, {-8, 4, -10}, {-38, 4, -2}, {-24, 4, 20}, {3.8f, 3.2f}, cat.fur, 0);
    });
}

void friskyLynx(Model& m)
{
    const Beast cat{
        .fur = 0xe8b878, .belly = 0xfff6e8, .paws = 0xfff6e8, .markings = Markings::Spots, .markingRgb = 0x6a4430};
    m.placed({}, 0.95f, 32, [&] {
        addCatHead(m, cat.rear(m) - Vector3{0, 3, 0}, 0.98f, 0, cat,
            {.eyes = 0xf0b030, .pointedEars = 15, .earTufts = 8, .cheekFur = 6});
        // The forelegs are posed by hand. This one reaches up to (-33, 72), just below the
        // butterfly, and the next is bent in front of the chest.
        cat.leg(m, {-14, 56, 3}, {-27, 58, 10}, {-33, 72, 12}, 5);
        cat.leg(m, {14, 56, 3}, {22, 46, 12}, {12, 48, 21}, 5);
        cat.tail(m, {-8, 24, -10}, {-22, 22, -12}, {-27, 30, -10}, {4, 4.4f}, cat.markingRgb, 1);
        m.egg({-39, 88, 12}, {3, 3, 2}, {Tint::ink}); // It swipes at a butterfly.
        // This moves the mirror axis to the butterfly's middle. Without it the second pair of
        // wings would appear on the other side of the cat.
        m.placed({-39, 88, 12}, 1, 0, [&] {
            m.mirrored([&] {
                wisp(m, {}, {10, 8, 0}, 8, bright(Tint::sky), 0.7f),
                    wisp(m, {}, {7, -6, 0}, 6, bright(Tint::pink), 0.7f);
            });
        });
    });
}

void canadaLynx(Model& m)
{
    const Beast cat{.fur = 0xb8b8c8,
        .belly = 0xfafaff,
        .paws = 0xfafaff,
        .bulk = 1.28f,
        .markings = Markings::Spots,
        .markingRgb = 0x585468};
    m.placed({}, 1.18f, 36, [&] {
        addCatHead(m, cat.sit(m) + Vector3{0, 3, 2}, 0.98f, 0, cat,
            {.eyes = 0xf8d040, .nose = 0x9a5858, .pointedEars = 15, .earTufts = 9, .cheekFur = 8});
        cat.tail(m, {-14, 6, -10}, {-30, 6, -10}, {-33, 16, -8}, {4.6f, 5}, cat.markingRgb, 1);
    });
}

void leopard(Model& m)
{
    const Beast cat{.fur = 0xfcc444, .belly = 0xfff4dc, .paws = 0xfff4dc, .markings = Markings::Rosettes};
    m.placed({}, 1.12f, 28, [&] {
        addCatHead(m, cat.leap(m, 40), 0.9f, 10, cat, {.nose = 0xc86860, .muzzle = 1.1f});
        cat.tail(m, {-31, 36, 0}, {-58, 48, 0}, {-38, 74, 0}, {3.6f, 3.8f}, cat.markingRgb, 4);
    });
}

void puma(Model& m)
{
    const Beast cat{.fur = 0xd8a068, .belly = 0xfcecd8, .paws = 0xfcecd8, .bulk = 1.12f};
    m.rock({-2, 0, -2}, {92, 24, 70}, 4, stone);
    m.placed({0, 17, 0}, 1.12f, 26, [&] {
        addCatHead(m, cat.stand(m, 38), 0.95f, 12, cat,
            {.eyes = 0xd8c850, .nose = 0xb86058, .pointedEars = 10, .muzzle = 1.25f, .stern = true});
        cat.tail(m, {-33, 43, 0}, {-54, 44, 0}, {-44, 72, 0}, {4.2f, 4.2f}, 0x4a3028, 1);
    });
}

void lion(Model& m)
{
    constexpr unsigned mane = 0xb85824;
    const Beast cat{.fur = 0xf4b850, .belly = 0xfff0cc, .bulk = 1.12f};
    m.placed({0, 0, 0}, 1.5f, 10, [&] {
        Beast::headAt(m, cat.stand(m, 50) + Vector3{0, 6, 3}, 0.98f, 30, [&] {
            // The mane needs the head's frame, so the lion calls headAt() itself instead of
            // addCatHead(). The darker ruff reaches 38 and lies 7 behind the lighter one, which
            // reaches 31, so both show. The face moves 3 forward to stay clear of the hair.
            m.egg({0, -3, -10}, {28, 30, 15}, pelt(mane));
            ruff(m, {0, -2, -9}, {24, 38}, {10, 170}, 8, 17, mixed(mane, Tint::ink, 0.15f));
            ruff(m, {0, -1, -2}, {18, 31}, {0, 180}, 8, 14, mane);
            m.placed({0, 0, 3}, 1, 0, [&] { catHead(m, cat, {.eyes = 0xd08828, .nose = 0x7a4038, .muzzle = 1.35f}); });
        });
        cat.tail(m, {-39, 44, 0}, {-62, 40, 0}, {-56, 64, 0}, {3.2f, 2.4f}, cat.fur, 0);
        // The tuft starts exactly where the tail ends, so the two points have to change together.
        m.limb({-56, 64, 0}, {-53, 75, 0}, 5.6f, 1.5f, pelt(mane));
    });
}

void whiteTiger(Model& m)
{
    const Beast cat{
        .fur = 0xe8ecf8, .belly = Tint::white, .bulk = 1.25f, .markings = Markings::Stripes, .markingRgb = 0x3c3850};
    m.placed({2, 0, 0}, 1.6f, 10, [&] {
        addCatHead(
            m, cat.stand(m, 54) + Vector3{0, 5, 0}, 1.14f, 30, cat, {.eyes = 0x40b8f8, .cheekFur = 4, .muzzle = 1.25f});
        cat.tail(m, {-42, 46, 0}, {-70, 38, 0}, {-60, 64, 0}, {4, 4}, cat.markingRgb, 5);
    });
}
}

void catChain(Model& m, int level)
{
    // The position in this list is the level, from 0 to 8. The array takes its size from the list,
    // so a new cat needs just one more entry.
    constexpr std::array cats{
        &houseCat, &wildCat, &caracal, &friskyLynx, &canadaLynx, &leopard, &puma, &lion, &whiteTiger};
    cats[level](m);
}

}
