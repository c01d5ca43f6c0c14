/*
 * Builds eight monkeys and apes, one for each level that monkeyChain() is given. Most builders let
 * a Beast pose make the body and put the head at the point it returns; the gibbon and the gorilla
 * are assembled from single lumps and legs, with a fixed place for the head. A head is a skull and
 * then a face, in that order, because the face is painted onto the skull. The two steps are
 * separate functions so that a builder can paint something between them or make a face of its own.
 */
#include "world/art/animals/animals.h"
#include "world/art/animals/beast.h"
#include "world/art/kit/body_parts.h"

#include <array>

namespace quarrytide::toy {

namespace {
struct MonkeyHead {
    // A muzzle that isn't given takes the color of the face, as with the capuchin. That works
    // because face is declared first and so is already set when muzzle's default is read.
    unsigned fur, face, muzzle = face;
    float ears = 6, jaw = 1;
    unsigned brow = 0; // The color of a heavy brow, if it has one.
    bool calling = false;
};

void monkeySkull(Model& m, const MonkeyHead& head)
{
    m.mirrored([&] {
        // The ears move outwards as they grow, but slower than their size. At 8 an ear spans x
        // 14.8 to 30.8 and stands out about 10 from the skull's 20.5. At 1 it ends at 19.6, inside
        // the skull, which is how the gibbon and others go without visible ears.
        m.egg({18 + head.ears * 0.6f, 1, 0}, {head.ears, head.ears * 1.1f, 3}, bright(head.face));
        m.paint(Shape::disc({19 + head.ears * 0.6f, 1}, head.ears * 0.55f), mixed(head.face, 0x984838, 0.35f));
        if (head.brow) m.limb({1.5f, 8.4f, 17}, {12, 9.6f, 13}, 2.8f, 2.4f, bright(head.brow));
    });
    m.egg({}, {20.5f, 20, 18.5f}, bright(head.fur));
}

void monkeyFace(Model& m, const MonkeyHead& head)
{
    m.paint(withMirrorImage(oval({6.8f, 3}, 8.4f, 9.4f)) | oval({0, -7}, 14.5f, 10), head.face);
    m.paint(withMirrorImage(Shape::disc({7.2f, 3.4f}, 4.2f)), Tint::white);
    paintEyes(m, {6.9f, 3.2f}, 2.8f, 0x8a4c20);
    m.placed({0, -8, 11}, head.jaw, 0, [&] {
        m.egg({}, {11.5f, 8, 8.5f}, bright(head.muzzle));
        m.paint(withMirrorImage(oval({2, 4.2f}, 1, 1.2f)), 0x4a2c30);
        // A closed mouth is one line, and the callback ends here. A calling monkey gets an open
        // mouth instead, with the tongue painted last over its lower part.
        if (!head.calling) return m.paint(stroke({-7, 0.6f}, {0, -6}, {7, 0.6f}, 1.3f), 0x4a2c30);
        m.paint(oval({0, -1.8f}, 4.6f, 4.4f), 0x84242c);
        m.paint(oval({0, -4.2f}, 2.8f, 1.8f), 0xf4747c);
    });
}

void monkeyHead(Model& m, const MonkeyHead& head)
{
    monkeySkull(m, head), monkeyFace(m, head);
}

void peeledBanana(Model& m, Vector3 foot)
{
    // The foot is where the pale fruit starts. The peel begins 6 below it and closes around the
    // fruit up to 8 above, where two strips start, bend outwards and hang down to 4 above the
    // foot.
    m.curve(foot, foot + Vector3{-3, 10, 0}, foot + Vector3{2, 23, 0}, 3.6f, 2.8f, bright(0xfff4c8));
    m.limb(foot - Vector3{-2, 6, 0}, foot + Vector3{-1, 8, 0}, 2.4f, 4.4f, bright(Tint::yellow));
    for (const float side : {-1.0f, 1.0f})
        m.curve(foot + Vector3{-1, 8, 1}, foot + Vector3{8 * side - 1, 15, 2}, foot + Vector3{10 * side - 1, 4, 2},
            2.8f, 1.4f, bright(Tint::yellow));
}

void curledTail(Model& m, const Beast& monkey, Vector3 root, Vector3 curl, float radius)
{
    // Three curves join end to end with one radius, so each start must repeat the end before it.
    // For the capuchin, with root (6, 6) and curl (38, 40), the tail runs out low towards x 28,
    // rises to (29, 40), goes over the top to (40, 51) and winds in to (39, 41).
    m.curve(root, {curl.x - 10, root.y, curl.z}, curl - Vector3{9, 0, 0}, radius, radius, pelt(monkey.fur));
    m.curve(
        curl - Vector3{9, 0, 0}, curl + Vector3{-8, 14, 0}, curl + Vector3{2, 11, 0}, radius, radius, pelt(monkey.fur));
    m.curve(
        curl + Vector3{2, 11, 0}, curl + Vector3{9, 6, 0}, curl + Vector3{1, 1, 0}, radius, radius, pelt(monkey.fur));
}

void loris(Model& m)
{
    const Beast monkey{.fur = 0xd8a870, .belly = 0xfcecd0, .legs = 0xc89460, .paws = 0xa87448, .bulk = 0.82f};
    m.placed({}, 0.72f, 36, [&] {
        Beast::headAt(m, monkey.slump(m) - Vector3{0, 3, 0}, 1.2f, 0, [&] {
            // The loris has a face of its own, so monkeyFace() is left out and the face color
            // given here shows on the ears alone. The pale mask, the dark patches and the eyes
            // follow from the largest to the smallest, each on top of the last.
            monkeySkull(m, {.fur = monkey.fur, .face = 0xb88050, .ears = 4});
            m.paint(oval({0, -3}, 18, 15), monkey.belly);
            m.paint(withMirrorImage(Shape::disc({9, 0}, 8) | Shape::polygon({{3, 4}, {12, 7}, {4, 16}})), 0x8a5434);
            paintEyes(m, {8.8f, 0.4f}, 5.8f, 0xffa828);
            m.paint(stroke({-3.5f, -11}, {0, -14}, {3.5f, -11}, 1.1f), 0x4a2c30);
            m.egg({0, -7, 17}, {2.8f, 2, 2.2f}, bright(0xd87878));
        });
        // Both arms end 10 from the middle, about 10.2 from the berry's center. With the arm's
        // radius of 4.2 and the berry's of 7.5 they touch.
        m.mirrored([&] { monkey.leg(m, {13, 32, 3}, {18, 25, 12}, {10, 29, 19}, 4.2f); });
        m.ball({0, 30, 21}, 7.5f, lacquer(Tint::red)); // It clutches a berry.
        wisp(m, {0, 36, 23}, {7, 41, 24}, 4.4f, leaf, 0.6f);
    });
}

void capuchin(Model& m)
{
    const Beast monkey{.fur = 0x8c5c3c, .belly = 0xfce8c0, .paws = 0xb07c54, .bulk = 0.8f};
    m.placed({4, 0, -2}, 0.84f, 36, [&] {
        curledTail(m, monkey, {6, 6, -10}, {38, 40, -10}, 2.8f);
        Beast::headAt(m, monkey.slump(m), 1.02f, 0, [&] {
            const MonkeyHead head{.fur = monkey.belly, .face = 0xf8bc98};
            // The dark cap is painted between skull and face, so that the face stays on top where
            // they meet.
            monkeySkull(m, head), m.paint(oval({0, 21}, 17, 9), monkey.fur), monkeyFace(m, head);
        });
        monkey.leg(m, {-12, 35, 2}, {-25, 30, 8}, {-32, 40, 14}, 4);
        monkey.leg(m, {12, 35, 2}, {22, 27, 4}, {28, 17, 8}, 4);
        peeledBanana(m, {-33, 43, 17});
    });
}

void goldenTamarin(Model& m)
{
    const Beast monkey{.fur = 0xfca028, .belly = 0xffc858, .paws = 0xc87030, .bulk = 0.95f};
    m.placed({}, 0.98f, 36, [&] {
        monkey.tail(m, {-8, 5, -10}, {-50, 2, -4}, {-38, 44, -4}, {3.4f, 4.4f}, monkey.fur, 0);
        Beast::headAt(m, monkey.sit(m) + Vector3{0, 2, 2}, 0.86f, 0, [&] {
            ruff(m, {0, 0, -2}, {16, 28}, {0, 160}, 9, 15, 0xf88c18);
            monkeyHead(m, {.fur = 0xffb438, .face = 0xc89480, .ears = 1, .jaw = 0.85f});
        });
    });
}

// The gibbon hangs from a branch by one long arm, and calls.
void gibbon(Model& m)
{
    const Beast monkey{.fur = 0xf0d498, .belly = 0xfcf0d4, .paws = 0x887884};
    m.placed({}, 1, 38, [&] {
        m.rod({-30, 0, -8}, {-30, 12, -8}, 10, 6, bark);
        m.curve({-30, 6, -8}, {-42, 112, -6}, {26, 104, -2}, 6, 3.2f, darkTimber);
        for (const Vector3 tip : {Vector3{44, 112, 0}, {41, 94, 2}, {26, 122, -2}})
            wisp(m, {24, 104, -1}, tip, 10, {0x2c9448}, 0.7f);
        // This is the arm that carries him. Its hand at (-7, 101) has to stay on the bough, so
        // move the two together.
        monkey.leg(m, {-4, 54, 2}, {-19, 78, 2}, {-7, 101, 1}, 3.8f);
        monkey.leg(m, {14, 52, 2}, {31, 44, 6}, {42, 58, 10}, 3.8f);
        monkey.leg(m, {1, 30, 3}, {-9, 25, 12}, {-5, 13, 10}, 4.2f);
        monkey.leg(m, {11, 30, 3}, {20, 24, 12}, {17, 12, 10}, 4.2f);
        monkey.lump(m, {5, 42, 2}, {13, 19, 12}, monkey.fur);
        m.paint(oval({5, 40}, 8, 12), monkey.belly);
        Beast::headAt(m, {9, 72, 8}, 0.88f, 0, [&] {
            const MonkeyHead head{.fur = monkey.fur, .face = 0x887884, .muzzle = 0xa898a0, .ears = 1, .calling = true};
            monkeySkull(m, head);
            // These ovals are 3 to 3.5 larger than the ones monkeyFace() uses, 11.4 against 8.4
            // for instance. The face then covers the middle and leaves a white rim.
            m.paint(withMirrorImage(oval({6.8f, 3}, 11.4f, 12.4f)) | oval({0, -7}, 18, 13), Tint::white);
            monkeyFace(m, head);
        });
    });
}

void openBook(Model& m, Vector3 spine)
{
    m.tilted(spine, {1, 0, 0}, 14, [&] {
        m.mirrored([&] {
            // Each half is built to the right of the spine and turned about it by 24 degrees. The
            // cover is 18 wide with its middle at 9, so its inner edge lies on the spine and the
            // mirrored halves meet there. The pages lie behind it, on the reader's side.
            m.placed({}, 1, 24, [&] {
                m.box({8.5f, 1, -2.4f}, {16, 21, 3}, bright(Tint::white));
                m.box({9, 0, 0}, {18, 22, 2}, {Tint::teal});
                m.paint(Shape::box({4, 12, 10, 5}, 1), gold.rgb);
            });
        });
    });
}

void chimpanzee(Model& m)
{
    const Beast monkey{.fur = 0x68545c, .belly = 0x907880, .paws = 0xd0a078};
    m.placed({}, 1.14f, 36, [&] {
        Beast::headAt(m, monkey.slump(m) + Vector3{0, 2, 0}, 1, 0, [&] {
            monkeyHead(m, {.fur = monkey.fur, .face = 0xf0bc90, .muzzle = 0xfcd8b0, .ears = 8, .jaw = 1.1f});
            // The rings sit in front of the eyes that monkeyFace() paints at (6.9, 3.2), so they
            // have to move if the eyes do.
            m.mirrored([&] { m.ring({7.2f, 3.6f, 18.4f}, {0.25f, 0, 1}, 6.2f, 0.9f, lacquer(Tint::red)); });
            for (const float x : {-4.0f, 1.0f, 6.0f}) m.limb({x / 2, 18, 2}, {x, 26, 2}, 3, 0.8f, pelt(monkey.fur));
        });
        m.mirrored([&] { monkey.leg(m, {15, 36, 2}, {25, 25, 10}, {17, 25, 22}, 4.8f); });
        openBook(m, {0, 14, 27});
    });
}

void mandrill(Model& m)
{
    const Beast monkey{.fur = 0x9c8450, .belly = 0xe8e0c8, .paws = 0x585060, .bulk = 1.2f};
    m.placed({}, 1.18f, 26, [&] {
        const Vector3 neck = monkey.stand(m, 28);
        monkey.lump(m, {10, 48, 0}, {21, 22, 20}, 0xac945c);
        m.ball({-25, 41, 1}, 11, bright(0x9878e8)), m.spot({-34, 38, 4}, 8, 0xf86888);
        monkey.tail(m, {-24, 52, 0}, {-32, 60, 0}, {-28, 68, 0}, {3, 2.4f}, monkey.fur, 0);
        Beast::headAt(m, neck + Vector3{0, 4, 5}, 1, 12, [&] {
            const MonkeyHead head{
                .fur = monkey.fur, .face = 0x686078, .muzzle = Tint::cream, .ears = 4, .brow = 0x585060};
            ruff(m, {0, -3, 5}, {12, 20}, {120, 180}, 4, 12, 0xffc030);
            m.limb({0, 14, 0}, {0, 27, 0}, 8, 1.5f, pelt(monkey.fur));
            monkeyHead(m, head);
            m.mirrored([&] {
                wisp(m, {7.5f, 0, 16}, {3, -8, 21.5f}, 8.5f, bright(0x48a8f8));
                m.ball({2, -6.5f, 22}, 2.6f, bright(Tint::red));
            });
            // The red stripe lies on the mirror axis, so it stays outside mirrored(), which would
            // build it twice.
            m.limb({0, 3, 18}, {0, -5, 22.5f}, 1.8f, 2.4f, bright(Tint::red));
        });
    });
}

void orangutan(Model& m)
{
    const Beast monkey{.fur = 0xec8034, .belly = 0xf8b070, .paws = 0xa08484, .bulk = 1.18f};
    m.placed({}, 1.32f, 36, [&] {
        Beast::headAt(m, monkey.slump(m) + Vector3{0, 5, 4}, 1, 0, [&] {
            for (const float x : {-7.0f, 0.0f, 7.0f})
                m.curve({x, 16, 2}, {x, 28, 2}, {1.3f * x + 7, 26, 2}, 5, 1.4f, pelt(monkey.fur));
            ruff(m, {0, -4, 7}, {12, 19}, {140, 180}, 3, 11, 0xf89848);
            m.egg({0, -1, -2}, {27, 22, 14}, pelt(monkey.fur));
            m.egg({0, -2, 7}, {23.5f, 18, 9}, bright(0x94747c)); // The pads of his cheeks.
            // The skull takes the color of the cheek pads instead of the fur, so that it blends
            // into them. That leaves the crown bare, and the egg after it puts the hair back on
            // top.
            monkeyHead(m, {.fur = 0x94747c, .face = 0xc09c94, .muzzle = 0xf0c8a8, .ears = 1, .jaw = 1.1f});
            m.egg({0, 15, 3}, {15, 7, 14}, pelt(monkey.fur));
        });
        monkey.leg(m, {18, 38, 0}, {31, 25, 2}, {32, 6, 8}, 6);
        monkey.leg(m, {-18, 38, 0}, {-32, 27, 8}, {-29, 38, 20}, 6);
        m.ball({-29, 48, 23}, 7.5f, bright(0xffc058)), m.spot({-25, 46, 28}, 5, 0xff9068); // An apricot.
        wisp(m, {-29, 54, 23}, {-38, 60, 23}, 5, leaf, 0.6f);
    });
}

void gorilla(Model& m)
{
    const Beast monkey{.fur = 0x5c5878, .paws = 0x8c84a0};
    m.placed({4, 0, 0}, 1.56f, 10, [&] {
        for (const float side : {-1.0f, 1.0f}) {
            // The side shifts the feet in opposite steps, so that he is caught walking: the hind
            // feet stand at x -40 and -32, the front ones at 36 and 18.
            monkey.leg(m, {-32, 30, 10 * side}, {-27, 17, 14 * side}, {-36 + 4 * side, 6, 14 * side}, 8.5f);
            monkey.leg(m, {15, 55, 16 * side}, {15 - 6 * side, 31, 20 * side}, {27 - 9 * side, 8, 18 * side}, 10);
        }
        monkey.lump(m, {-31, 37, 0}, {17, 17, 18}, monkey.fur);
        // The band counts in the tilted frame, so the silver follows the slope of the back. It
        // starts 3 below the middle of the lump and runs past its top at 21.
        m.tilted({-11, 44, 0}, {0, 0, 1}, 20,
            [&] { monkey.lump(m, {}, {31, 21, 21}, monkey.fur), m.band(-3, 30, 0xa8acc8); }); // His silver back.
        monkey.lump(m, {12, 53, 0}, {23, 25, 24}, monkey.fur);
        m.egg({27, 45, 2}, {11, 15, 15}, pelt(monkey.paws));
        Beast::headAt(m, {34, 70, 9}, 0.98f, 26, [&] {
            m.egg({0, 9, -4}, {16, 18, 15}, bright(monkey.fur));
            monkeyHead(m,
                {.fur = monkey.fur,
                    .face = 0x9c94b0,
                    .muzzle = 0xb8b0c8,
                    .ears = 3.6f,
                    .jaw = 1.25f,
                    .brow = 0x787094});
        });
    });
}
}

void monkeyChain(Model& m, int level)
{
    // The order is the order of the chain, and level has to be from 0 to 7, as it is used as the
    // index unchanged.
    constexpr std::array monkeys{
        &loris, &capuchin, &goldenTamarin, &gibbon, &chimpanzee, &mandrill, &orangutan, &gorilla};
    monkeys[level](m);
}

}
