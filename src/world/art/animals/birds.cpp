/*
 * Builds ten bird models from eggs, limbs, curves and paint, one for each level that birdChain()
 * is given. It looks the level up in a table and runs that bird's builder inside one scale and
 * turn. Most builders join shared legs, feather fans, a body and a head at positions in one common
 * frame, so a part that moves must take along those that touch it. Head details count from the
 * head's own middle. The callbacks capture locals by reference, so the kit has to run them before
 * its calls return.
 */
#include "world/art/animals/animals.h"
#include "world/art/animals/beast.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/nature.h"

#include <array>

// Birds are built from the side: they look along x and show the wing that faces z.
namespace quarrytide::toy {

namespace {
constexpr unsigned beakDark = 0x484058;

// Builders fill this by position, so the order of the four colors matters in every call to
// birdBody(). In the macaw's {scarlet, scarlet, yellow, blue} the wing is yellow and its long
// feathers are blue.
struct Plumage {
    unsigned back, breast, wing, wingTips;
};

// The body is 44 long and 30 wide. At 0 degrees it lies level, at 90 it stands upright.
void birdBody(Model& m, Vector3 centre, float scale, float degrees, const Plumage& plumage)
{
    m.tilted(centre, {0, 0, 1}, degrees, [&] {
        m.placed({}, scale, 0, [&] {
            m.egg({}, {22, 15.5f, 14.5f}, pelt(plumage.back));
            m.paint(oval({6, -10}, 24, 13), plumage.breast);
            for (const float side : {-1.0f, 1.0f}) {
                // Four long feathers fan out behind each wing. From i = 0 to 3 their tips go from
                // x -31 to -20.5, from y 6 down to -5.4 and from z 7 out to 12.4, so each shows
                // below the one before.
                for (int i = 0; i < 4; ++i)
                    wisp(m, {2, 8 - 3.6f * i, 11 * side}, {-31 + 3.5f * i, 6 - 3.8f * i, (7 + 1.8f * i) * side}, 8,
                        pelt(mixed(plumage.wingTips, Tint::white, 0.12f * (i & 1))), 0.4f);
                m.egg({1, 3, 11 * side}, {14, 10, 6}, pelt(plumage.wing));
            }
        });
    });
}

void birdLegs(Model& m, Vector3 hip, float ground, float radius, unsigned rgb)
{
    for (const float side : {-1.0f, 1.0f}) {
        // The legs stand apart in x as well as z, or the near one would hide the far one. With
        // hip.x 0 the near foot lands at x -6 and the far one at 6. The foot's middle lies one
        // radius above the ground, so its underside just touches it.
        const Vector3 foot{hip.x - 6 * side, ground + radius, 4 * side};
        m.limb(hip + Vector3{-4 * side, 0, 4 * side}, foot, radius, {rgb});
        for (const Vector3 toe : {Vector3{7, 0, -2}, {5, 0, 6}, {-3, 0, 5}})
            m.limb(foot, foot + toe, radius, radius * 0.6f, {rgb});
    }
}

// What build() adds counts from the middle of the head. The head leans back, so that the player sees it from the side.
void birdHeadAt(Model& m, Vector3 centre, const Model::Build& build)
{
    m.tilted(centre, {1, 0, 0}, -20, build);
}

// Cheek and eye scale with the radius: at 12 both sit 3.6 in front of the middle, and the eye gets
// size 3.24. The eye goes on last because it lies over the cheek.
void birdSkull(Model& m, float radius, unsigned rgb, unsigned iris, unsigned cheekRgb)
{
    m.ball({}, radius, bright(rgb));
    m.paint(oval(Vector2{0.3f, 0} * radius, radius * 0.54f, radius * 0.56f), cheekRgb);
    paintEye(m, Vector2{0.3f, 0.1f} * radius, 1.2f + radius * 0.17f, iris);
}

// Feathers that spread from a root, between two angles counterclockwise from the top.
void featherFan(Model& m, Vector3 root, Vector2 angles, int count, Vector2 size, unsigned rgb, unsigned tipRgb)
{
    // Both end angles are included: 105 to 135 with three feathers gives 105, 120 and 135.
    // Dividing by count - 1 means that a fan needs at least two feathers. Angles near 90 point
    // backwards and make a tail, those around 0 point up and make a crest.
    for (int i = 0; i < count; ++i)
        m.tilted(root, {0, 0, 1}, std::lerp(angles.x, angles.y, i / (count - 1.0f)), [&] {
            // The egg's middle lies half a length up, so the feather starts at the root. Odd
            // feathers sit 0.8 further forward, which keeps overlapping neighbors off one surface.
            // For a length of 28 the tip color runs from 21.28 to 29, a little past the end.
            m.egg({0, size.y / 2, 0.8f * (i & 1)}, {size.x / 2, size.y / 2, size.x / 4}, pelt(rgb));
            m.band(size.y * 0.76f, size.y + 1, tipRgb);
        });
}

// The height has to match the ground given to birdLegs(), such as 28 for the macaw and 32 for the
// hornbill, or the bird floats above its perch or sinks into it.
void perch(Model& m, float radius, float height)
{
    m.rod({}, {0, height * 0.4f, 0}, radius * 1.3f, radius, bark);
    m.drum({}, radius, height, bark);
    blossom(m, {-radius * 0.7f, 5, radius * 1.3f}, 7, 0xffa8d0);
}

void kingfisher(Model& m)
{
    m.rock({}, {40, 15, 34}, 3, stone);
    birdLegs(m, {0, 22, 0}, 11, 1.5f, Tint::red);
    featherFan(m, {-6, 25, 0}, {105, 135}, 3, {7, 20}, 0x3060d8, 0x3060d8);
    birdBody(m, {-1, 29, 0}, 0.7f, 48, {0x28b0f0, 0xffa030, 0x28a0f0, 0x3060d8});
    birdHeadAt(m, {4, 47, 0}, [&] {
        birdSkull(m, 12.5f, 0x28a8f0, Tint::ink, 0xffb048);
        m.paint(oval({5, -11}, 10, 4.6f), Tint::white);
        m.limb({10, -1.5f, 0}, {31, -3, 0}, 3.8f, 0.8f, lacquer(0xf84828));
    });
}

void hoopoe(Model& m)
{
    constexpr unsigned buff = 0xf8b068;
    birdLegs(m, {0, 16, 0}, 0, 1.7f, 0x887888);
    featherFan(m, {-12, 24, 0}, {80, 105}, 3, {8, 28}, beakDark, Tint::white);
    birdBody(m, {-2, 27, 0}, 0.88f, 25, {buff, 0xffd8a8, Tint::white, beakDark});
    for (const float x : {-11.0f, -4.0f, 3.0f}) m.paint(Shape::line({x - 2, 40}, {x + 3, 18}, 3.4f), beakDark);
    birdHeadAt(m, {11, 48, 0}, [&] {
        // The crest is rooted 4 above the head's middle, well inside the skull's radius of 12, so
        // the skull hides where the feathers meet.
        featherFan(m, {0, 4, 0}, {-22, 82}, 6, {7.5f, 29}, 0xf88830, beakDark);
        birdSkull(m, 12, buff, Tint::ink, buff);
        m.curve({10, -1, 0}, {24, 0, 0}, {33, -8, 0}, 2.6f, 0.8f, {beakDark});
    });
}

void macaw(Model& m)
{
    constexpr unsigned scarlet = 0xf03830;
    perch(m, 11, 28);
    birdLegs(m, {1, 38, 0}, 28, 2, 0x887888);
    featherFan(m, {-7, 44, 3}, {126, 148}, 3, {9, 52}, scarlet, Tint::blue);
    birdBody(m, {-1, 52, 0}, 0.95f, 60, {scarlet, scarlet, Tint::yellow, Tint::blue});
    // Back and breast are scarlet already, so the band shows on the wing, whose yellow turns red
    // above y 57.
    m.band(57, 80, scarlet);
    birdHeadAt(m, {6, 77, 0}, [&] {
        birdSkull(m, 14, scarlet, 0xf8e070, Tint::white);
        m.ball({13, -6, 0}, 5, {beakDark});
        m.curve({12, 1, 0}, {24, 2, 0}, {21, -12, 0}, 6.4f, 1, lacquer(0xfff0d0));
    });
}

void toucan(Model& m)
{
    constexpr unsigned black = 0x4c4664;
    perch(m, 14, 27);
    birdLegs(m, {-2, 38, 0}, 27, 2.1f, Tint::sky);
    featherFan(m, {-14, 44, 2}, {112, 136}, 3, {11, 36}, black, Tint::red);
    birdBody(m, {-7, 53, 0}, 1.08f, 55, {black, black, 0x504868, black});
    m.egg({3, 66, 2}, {12, 14, 12}, bright(0xffe030));
    m.band(50, 56, Tint::red);
    birdHeadAt(m, {0, 82, 0}, [&] {
        birdSkull(m, 14.5f, black, 0x58c8a0, 0xffe030);
        // The bill is an egg from y -19 to 9, cut flat at y -7 so that the upper part stays. The
        // band up to -4 colors the 3 units above the cut. The red disc around x 52 reaches back to
        // 40 and covers the last 10 of the bill's 50.
        m.clipped({0, -7, 0}, {0, -1, 0}, [&] { m.egg({25, -5, 0}, {25, 14, 7.5f}, bright(0x90dc38)); });
        m.paint(oval({24, -1}, 11, 3.4f), Tint::orange), m.band(-8, -4, 0x48c0e8);
        m.paint(Shape::disc({52, -4}, 12), Tint::red);
    });
}

void crownedPigeon(Model& m)
{
    constexpr unsigned slate = 0x7ca0e4;
    birdLegs(m, {2, 22, 0}, 0, 2.4f, 0xe06878);
    featherFan(m, {-18, 36, 0}, {70, 108}, 4, {12, 36}, 0x5878c0, 0xc8dcff);
    birdBody(m, {-1, 39, 0}, 1.35f, 24, {slate, 0xa04878, 0xc8dcff, 0x5878c0});
    m.limb({14, 50, 0}, {17, 70, 0}, 13, 9, pelt(slate));
    birdHeadAt(m, {18, 76, 0}, [&] {
        for (int i = 0; i < 8; ++i)
            m.tilted({0, 4, 0}, {0, 0, 1}, -32 + 18.0f * i, [&] {
                wisp(m, {}, {0, 30, 0}, 5.4f, pelt(0x98b8f0), 0.5f);
                m.egg({0, 29, 0}, {4.6f, 5.4f, 2}, bright(Tint::white)), m.paint(Shape::disc({0, 28}, 3), 0x5878c0);
            });
        birdSkull(m, 12.5f, slate, Tint::red, 0x405090);
        m.limb({11, -2, 0}, {22, -4, 0}, 3, 1, {0x8890a8});
    });
}

void flamingo(Model& m)
{
    constexpr unsigned rose = 0xff94b4, shank = 0xf0608c;
    m.ball({}, 30, lacquer(0x68d8e8), 0.06f);
    m.paint(Shape::ring({}, 13, 1.8f) | Shape::ring({}, 23, 1.4f), 0xd8fcff, Model::From::Top);
    m.limb({0, 0, 0}, {-2, 52, 0}, 2, {shank}), m.ball({-1, 28, 0}, 3.2f, {shank});
    m.limb({-5, 52, 5}, {-22, 34, 5}, 2, {shank}), m.limb({-22, 34, 5}, {4, 29, 5}, 2, {shank});
    featherFan(m, {-18, 64, 0}, {62, 95}, 3, {10, 24}, rose, shank);
    birdBody(m, {-4, 62, 0}, 1.12f, 4, {rose, 0xffb8cc, 0xffb0c8, shank});
    // The neck is two curves that meet at (19, 90) with the same radius, 4.6. Change both lines
    // together, or the neck shows a step or a gap.
    m.curve({12, 64, 0}, {34, 72, 0}, {19, 90, 0}, 7, 4.6f, pelt(rose));
    m.curve({19, 90, 0}, {5, 106, 0}, {17, 113, 0}, 4.6f, 5, pelt(rose));
    birdHeadAt(m, {20, 113, 0}, [&] {
        birdSkull(m, 10.5f, rose, 0xf8e070, 0xffd0dc);
        m.limb({9, -1, 0}, {17, -3, 0}, 4.6f, 4.2f, bright(Tint::cream));
        m.limb({17.5f, -3.6f, 0}, {20, -13, 0}, 4, 1.2f, {beakDark});
    });
}

void hornbill(Model& m)
{
    constexpr unsigned black = 0x48486c;
    perch(m, 17, 32);
    birdLegs(m, {-2, 46, 0}, 32, 2.6f, 0x988c78);
    featherFan(m, {-16, 52, 4}, {124, 152}, 4, {12, 52}, Tint::white, black);
    birdBody(m, {-8, 63, 0}, 1.35f, 56, {black, Tint::white, 0x4c5080, black});
    m.limb({0, 78, 0}, {1, 96, 0}, 14, 11, pelt(black));
    birdHeadAt(m, {2, 101, 0}, [&] {
        birdSkull(m, 14.5f, black, Tint::red, 0x7078a8);
        m.curve({12, -3, 0}, {34, -1, 0}, {48, -16, 0}, 8, 1.2f, bright(0xfff0b8));
        m.curve({5, 11, 0}, {28, 6, 0}, {35, 21, 0}, 6.5f, 3, lacquer(Tint::orange));
        m.ball({5, 11.4f, 0}, 7, lacquer(Tint::red));
    });
}

// The eagle faces the player with its wings spread.
void harpyEagle(Model& m)
{
    constexpr unsigned slate = 0x646888, ash = 0xc4c8d8;
    m.rock({}, {66, 30, 54}, 7, stone);
    m.mirrored([&] {
        m.limb({9, 42, 4}, {10, 28, 7}, 7, 3.4f, pelt(Tint::white));
        for (const float x : {5.0f, 10.0f, 15.0f}) m.limb({10, 28, 8}, {x, 24, 16}, 2.8f, 2, bright(Tint::yellow));
        m.tilted({12, 70, -4}, {1, 0, 0}, -15, [&] {
            for (int i = 0; i < 7; ++i) { // The quills grow longer towards the wing's tip.
                // The quills turn from 150 to 18 degrees, clockwise from the top, since x takes
                // the sine and y the cosine. The first is 24 long and points down and out, the
                // last is 39.6 long and almost upright. Each root lies 0.4 further forward, so the
                // feathers overlap in order.
                const Vector3 root{2 + 2.8f * i, 4.2f * i - 2, 0.4f * i};
                const Vector3 quill =
                    Vector3{std::sin(radians(150 - 22 * i)), std::cos(radians(150 - 22 * i))} * (24 + 2.6f * i);
                wisp(m, root, root + quill, 10, pelt(i & 1 ? ash : 0xa0a4bc), 0.6f);
                m.spot(root + quill, 8, slate);
            }
            m.limb({0, 2, 3}, {19, 24, 4}, 9, 5.5f, pelt(slate));
        });
    });
    m.egg({0, 60, 0}, {20, 28, 17}, bright(Tint::white));
    m.paint(oval({0, 84}, 26, 17), slate);
    Beast::headAt(m, {0, 98, 5}, 0.88f, 0, [&] {
        featherFan(m, {0, 6, -4}, {-50, 50}, 5, {11, 32}, ash, slate);
        m.ball({}, 20, bright(ash));
        m.paint(withMirrorImage(Shape::disc({8, 0}, 9)), 0xf0f2fa);
        paintEyes(m, {8.6f, 2}, 4, 0xf8c030);
        m.paint(withMirrorImage(Shape::line({3.6f, 5.6f}, {14, 9}, 2.6f)), slate);
        m.curve({0, -2, 17}, {0, -2, 28}, {0, -14, 25}, 5.6f, 1, lacquer(beakDark));
    });
}

void crownedCrane(Model& m)
{
    constexpr unsigned grey = 0xb4bcd0;
    birdLegs(m, {-3, 52, 0}, 0, 1.9f, 0x686080);
    featherFan(m, {-22, 62, 0}, {88, 140}, 5, {12, 34}, 0xf8d068, 0xa85434);
    birdBody(m, {-4, 63, 0}, 1.35f, 18, {grey, 0x98a0b8, Tint::white, 0xa85434});
    m.curve({14, 70, 0}, {27, 84, 0}, {17, 112, 0}, 11, 5, pelt(grey));
    birdHeadAt(m, {18, 117, 0}, [&] {
        featherFan(m, {-3, 5, -1}, {-35, 100}, 12, {5, 27}, 0xffc830, 0xffe890);
        birdSkull(m, 12, beakDark, 0xb8e0f8, Tint::white);
        m.egg({5, -13, 3}, {4.4f, 6.4f, 4}, bright(Tint::red));
        m.limb({10, -2, 0}, {25, -5, 0}, 3.4f, 0.9f, {0x8890a8});
    });
}

void trainFeathers(Model& m, int count, float length, float z, unsigned rgb)
{
    // As in featherFan(), count must be at least two; 15 feathers stand about 14 degrees apart.
    // For a length of 66 the shaft ends at 55.4 and the egg at the tip spans 43 to 67, so the two
    // overlap. The three spots go on from largest to smallest, or the larger would cover the
    // smaller.
    for (int i = 0; i < count; ++i)
        m.tilted({0, 0, z + (i & 1)}, {0, 0, 1}, std::lerp(-100.0f, 100.0f, i / (count - 1.0f)), [&] {
            m.egg({0, length * 0.42f, 0}, {7, length * 0.42f, 2}, pelt(rgb));
            m.egg({0, length - 11, 1}, {8.6f, 12, 2.6f}, pelt(rgb));
            m.paint(oval({0, length - 10}, 6, 7.6f), gold.rgb);
            m.paint(oval({0, length - 10.6f}, 4.2f, 5.2f), 0x38e0e0);
            m.paint(Shape::disc({0, length - 11.4f}, 2.8f), 0x2838b0);
        });
}

// The peacock faces the player in front of his train.
void peafowl(Model& m)
{
    constexpr unsigned royal = 0x2868e8;
    m.tilted({0, 46, -10}, {1, 0, 0}, -16,
        [&] { trainFeathers(m, 15, 66, -4, 0x109078), trainFeathers(m, 10, 46, 0, 0x28b888); });
    // birdLegs() builds for a bird that looks along x, so a quarter turn is needed to point the
    // toes at the player.
    m.placed({0, 0, 6}, 1, -90, [&] { birdLegs(m, {0, 24, 0}, 0, 2.2f, 0xd8b078); });
    m.mirrored([&] { wisp(m, {10, 52, 4}, {20, 24, 2}, 12, pelt(0x58b8f0)); });
    m.egg({0, 38, 6}, {16, 19, 16}, lacquer(royal));
    m.curve({0, 44, 12}, {0, 60, 16}, {0, 76, 13}, 10, 6, pelt(royal));
    Beast::headAt(m, {0, 82, 14}, 0.62f, 0, [&] {
        for (const float x : {-10.0f, 0.0f, 10.0f}) {
            m.rod({x / 4, 16, 0}, {x, 33, 0}, 1.4f, gold);
            m.ball({x, 35, 0}, 4.6f, bright(0x58c8ff));
        }
        m.ball({}, 20, bright(royal));
        m.paint(withMirrorImage(oval({10, 2}, 8.4f, 7.6f)), Tint::white);
        paintEyes(m, {9.4f, 2}, 4.4f, 0x6a3c20);
        m.limb({0, -3, 17}, {0, -11, 28}, 5.4f, 1.2f, bright(0xffc860));
    });
}

struct Bird {
    void (*build)(Model&);
    float scale, degrees;
};
}

void birdChain(Model& m, int level)
{
    // The row number is the level, so the rows are in the order of the chain and level has to be
    // from 0 to 9. The size is written out: with a row too few this would still compile, but the
    // last build would be a null pointer.
    constexpr std::array<Bird, 10> birds{{{&kingfisher, 1, 36}, {&hoopoe, 1, 36}, {&macaw, 1, 36}, {&toucan, 1.02f, 36},
        {&crownedPigeon, 0.96f, 36}, {&flamingo, 1, 36}, {&hornbill, 1, 36}, {&harpyEagle, 1.02f, 40},
        {&crownedCrane, 1, 36}, {&peafowl, 1, 42}}};
    const Bird& bird = birds[level];
    m.placed({}, bird.scale, bird.degrees, [&] { bird.build(m); });
}

}
