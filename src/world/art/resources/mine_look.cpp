/*
 * Puts a mine together from the parts that a MineLook holds, and offers three portals for looks to
 * use. build first turns the level into a state, working, resting or abandoned, and then draws the
 * ground, the hill, the mouth and the yard in that order. What belongs to the mouth is drawn in a
 * frame moved there, while the hill, the yard and the overgrowth use the model's own frame.
 */
#include "world/art/resources/mine_look.h"

#include "world/art/kit/building_parts.h"
#include "world/art/kit/nature.h"
#include "world/art/kit/props.h"
#include "world/art/resources/works_parts.h"

namespace quarrytide::toy {

namespace {
constexpr int abandonedLevel = 8;

// The rails, the cart, the boards and the sign have their origin in the mine's mouth.
void rails(Model& m)
{
    for (int i = 0; i < 5; ++i) m.box({0, 2, 5 + 12.0f * i}, {40, 3, 6}, darkTimber);
    // The rails lie on the sleepers' tops at y 5 and run from z -2, inside the mouth, to 56, where
    // the last sleeper ends.
    m.mirrored([&] { m.box({11, 5, 27}, {3, 3, 58}, silver); });
}

void loadedCart(Model& m, const MineLook& look)
{
    m.placed({0, 7, 38}, 0.66f, 90, [&] {
        tub(m, iron.tinted(0x78849c), lacquer(look.tint));
        // The cargo is scaled twice, by 1.05 here and by 0.66 with the cart, so a load 44 wide
        // ends up about 30 wide.
        put(m, look.cargo, {0, 39, 0}, 1.05f);
    });
}

void boardsAcross(Model& m)
{
    m.beam({-28, 12, 7}, {28, 36, 7}, 3, 9, timber);
    m.beam({-28, 37, 9}, {28, 11, 9}, 3, 9, timber.tinted(0xf0bc74));
}

void hourglassSign(Model& m)
{
    // The box keeps the lower half of the ellipse, a bulb with its tip at the origin and its wide
    // end at y 8.
    const Shape upper = Shape::ellipse({-6, 0, 12, 16}) & Shape::box({-6, 0, 12, 8});
    m.placed({0, 26, 13}, 1.1f, 15, [&] {
        m.rod({0, 0, -3}, {}, 15, {.rgb = Tint::orange, .glow = 0.4f});
        m.paint(Shape::disc({}, 12.8f), Tint::cream);
        m.paint(upper.moved({0, -0.6f}), Tint::sky);
        // Turning about y 0.3 puts this tip at 0.6, while the other bulb's tip was moved to -0.6.
        // The overlap of 1.2 joins them in a neck.
        m.paint(upper.turned(180, {0, 0.3f}), Tint::orange);
        m.paint(Shape::line({-6, 8}, {6, 8}, 2.6f) | Shape::line({-6, -8}, {6, -8}, 2.6f), 0x6c4428);
    });
}

void lanternPost(Model& m, bool lit)
{
    m.box({}, {6, 58, 6}, darkTimber);
    m.box({7, 52, 0}, {20, 4.5f, 4.5f}, darkTimber);
    m.box({13, 33, 0}, {10, 13, 10}, lit ? lamp : glass.tinted(0x8898b8));
    m.pyramid({13, 45, 0}, {14, 7, 14}, iron);
    m.box({13, 31, 0}, {12, 3, 12}, iron);
}

void hoist(Model& m, unsigned tint)
{
    m.box({}, {18, 6, 18}, masonry);
    m.box({}, {8, 96, 8}, timber);
    m.beam({0, 90, -10}, {0, 90, 44}, 7, 7, timber);
    m.beam({0, 62, 0}, {0, 88, 26}, 5, 5, darkTimber);
    m.rod({0, 88, 39}, {0, 66, 39}, 1.4f, iron);
    // The ring's top, at about 66.5, meets the lower end of the rope at 66.
    m.ring({0, 62, 39}, {1, 0, 0}, 4.5f, 1.8f, gold);
    flag(m, {0, 94, 0}, 28, tint);
}

// A resting mine keeps its pallets, but they are empty.
void stockPallet(Model& m, Vector3 foot, const MineLook& look, bool works)
{
    m.placed(foot, 0.9f, 0, [&] {
        pallet(m, {48, 36});
        if (works) put(m, look.cargo, {0, 8, 0});
    });
}

void yard(Model& m, const MineLook& look, int grade, bool works)
{
    stockPallet(m, {30, 2, 68}, look, works);
    // Grades add up: grade 3 has everything from the lower grades and the hoist. A resting mine
    // keeps the same things, with its lantern dark.
    if (grade >= 1) {
        m.placed({-76, 0, 54}, 1.1f, 0, [&] { lanternPost(m, works); });
        m.placed({73, 0, 68}, 1, 0, [&] { barrel(m, 10, 23); });
    }
    if (grade >= 2) stockPallet(m, {66, 2, 28}, look, works);
    if (grade >= 3) m.placed({84, 0, -4}, 1, 0, [&] { hoist(m, look.tint); });
}

void overgrowth(Model& m)
{
    for (const Vector3 at : {Vector3{-44, 2, 72}, {6, 2, 80}, {26, 2, 44}, {68, 2, 40}}) sprout(m, at, 20, 0x4ca838);
    m.rock({46, 0, 62}, {32, 20, 30}, 2, stone);
    m.rock({-16, 4, 72}, {22, 15, 20}, 7, stone);
    put(m, &toadstool, {66, 2, 66});
}
}

void MineLook::build(Model& m, int level) const
{
    // Level 8 is even, so it has to be ruled out before the parity is tested. Level 6 works and
    // level 7 rests, and both have yard grade 3.
    const bool abandoned = level == abandonedLevel, works = !abandoned && level % 2 == 0;
    patch(m, {-22, 0, 44}, 48, {yardRgb});
    patch(m, {42, 0, 44}, 49, {yardRgb});
    hill(m);
    m.placed(mouth, 1, 0, [&] {
        portal(m);
        rails(m);
        // This leaves the lambda, not build, so the boards and the sign are skipped but the yard
        // is still drawn.
        if (works) return loadedCart(m, *this);
        boardsAcross(m);
        hourglassSign(m);
    });
    abandoned ? overgrowth(m) : yard(m, *this, level / 2, works);
}

void timberPortal(Model& m)
{
    // The gallery is not hollow: a dark box stands for its depth, and the posts and lintel hide
    // its edges.
    m.box({0, 0, -20}, {46, 52, 42}, soot);
    m.mirrored([&] {
        m.box({26, 0, -18}, {7, 52, 38}, planks.tinted(0xb87840));
        m.box({26, 0, 1}, {10, 54, 9}, timber);
    });
    m.box({0, 52, -20}, {62, 6, 40}, staves.tinted(0xc88c50));
    m.box({0, 50, 1}, {72, 11, 10}, timber);
}

void archedPortal(Model& m, const Stuff& wall, const Stuff& trim)
{
    m.box({0, 0, -21}, {68, 62, 42}, wall);
    m.box({0, 60, -21}, {73, 6, 47}, trim);
    // The wall's face is at z 0, so an arch at the origin frames the mouth at its full 44 by 50.
    archway(m, {}, {44, 50}, trim);
}

void thatchedPortal(Model& m)
{
    m.box({0, 0, -20}, {48, 54, 42}, soot);
    m.gable({0, 54, -20}, {52, 22, 42}, wicker);
    m.mirrored([&] {
        m.box({25, 0, -20}, {5, 54, 40}, wicker);
        m.drum({26, 0, 1}, 5, 56, bark);
        m.beam({0, 80, -20}, {38, 50, -20}, 52, 8, straw.tinted(0xe8c060).rounded(4));
        // The pole starts beyond the middle, at x -7, so it and its mirror image cross above the
        // ridge at a height of about 84.
        m.limb({-7, 90, 7}, {34, 54, 7}, 2.6f, darkTimber);
    });
}

}
