/*
 * Builds a person in parts from the fields of a Doll: limbs, torso and head, then hair and things
 * worn or held. Mood selects the face and the free arm, while girth widens the waist and moves the
 * resting arm outwards. Head parts share the tilted space of onHead. Paint lands on the solid
 * added last, so each part must be painted before the next solid follows.
 */
#include "world/art/kit/doll.h"

#include "world/art/kit/body_parts.h"

namespace quarrytide::toy {

namespace {
constexpr unsigned lashColor = 0x3a2028, mouthColor = 0x84242c, tongueColor = 0xf4747c;

// Both the arm that reaches here and the origin of held things use this point, so a tool stays in
// the hand when it is changed.
const Vector3 toolHand{-29, 39, 13};

Stuff hairOf(const Doll& doll)
{
    return {doll.hair, Grain::Plain, 0.22f, 2, 0.12f};
}

// A surprised eye is wide open around a small iris. The lid of a worried one sinks towards the temple.
void paintDollEye(Model& m, const Doll& doll, float side)
{
    const bool surprised = doll.pose.mood == Mood::Surprised;
    const Vector2 centre{9 * side, 1.5f};
    Shape opening = surprised ? oval(centre, 4.8f, 5.8f) : oval(centre, 4.4f, 5.1f);
    // A thick line is cut from the top of the eye. Its axis falls from 12.5 near the nose to 6 at
    // the temple, and side mirrors it for the other eye.
    if (doll.pose.mood == Mood::Worried) opening = opening - Shape::line({2 * side, 12.5f}, {18 * side, 6}, 8);
    const Vector2 gaze = centre + Vector2{-0.6f * side, surprised ? 0 : -0.3f};
    const float iris = surprised ? 2.7f : 3.5f;

    // The second outline is shifted up and outwards, which makes the rim heavier along the upper
    // lid. The white painted later leaves just this rim.
    m.paint(opening.grown(0.35f) | opening.grown(0.3f).moved({0.2f * side, doll.lashes ? 1.2f : 0.7f}), lashColor);
    // Lashes start inside the eye, where the white will cover their roots. They must therefore
    // come before it.
    if (doll.lashes)
        for (const Vector2 tip : {Vector2{15.2f, 5.2f}, Vector2{13.8f, 7.2f}})
            m.paint(Shape::line(centre + Vector2{0, 2}, {tip.x * side, tip.y}, 1.1f), lashColor);
    m.paint(opening, Tint::white);
    // Iris and pupil are cut to the opening, so a lowered lid hides part of them.
    m.paint(oval(gaze, iris, iris * 1.15f) & opening, doll.eyes);
    m.paint(oval(gaze + Vector2{0, 0.3f}, iris * 0.64f, iris * 0.74f) & opening, Tint::ink);
    // These offsets ignore side, unlike the gaze, so both eyes catch the light from the same
    // direction.
    m.paint(Shape::disc(gaze + Vector2{-0.35f, 0.42f} * iris, iris * 0.34f), Tint::white);
    m.paint(Shape::disc(gaze + Vector2{0.4f, -0.48f} * iris, iris * 0.15f), Tint::white);
}

Shape browOf(Mood mood, float thickness)
{
    // Gives the brow at positive x; buildHead mirrors it. Surprised takes the return after the
    // switch, and mouthOf does the same.
    switch (mood) {
    case Mood::Happy:
        return stroke({5.5f, 10}, {9.5f, 12}, {13, 9.4f}, thickness);
    case Mood::Worried:
        return stroke({4, 11.6f}, {7.5f, 8.6f}, {13.5f, 7.8f}, thickness);
    case Mood::Surprised:
        break;
    }
    return stroke({5, 11.6f}, {9, 14.6f}, {12.6f, 11.2f}, thickness);
}

Shape mouthOf(Mood mood)
{
    switch (mood) {
    case Mood::Happy:
        // A wider oval cuts away the top and leaves a smile: in the middle it spans -8.6 to -14.1,
        // before it grows by 0.5.
        return (oval({0, -7.5f}, 6.6f, 6.6f) - oval({0, -1}, 14, 7.6f)).grown(0.5f);
    case Mood::Worried:
        return stroke({-4.4f, -12.6f}, {0, -8.6f}, {4.4f, -12.6f}, 1.7f);
    case Mood::Surprised:
        break;
    }
    return oval({0, -12}, 3.6f, 4.3f);
}

void paintMouth(Model& m, const Doll& doll)
{
    // Shrinking by the same 0.5 leaves a dark edge around tongue and teeth.
    const Shape mouth = mouthOf(doll.pose.mood), inside = mouth.grown(-0.5f);
    if (doll.lashes) m.paint(mouth.grown(0.7f), 0xe8506c);
    m.paint(mouth, mouthColor);
    // A worried mouth is a closed stroke and has no room for a tongue.
    if (doll.pose.mood == Mood::Worried) return;
    m.paint(inside & oval({0, -15}, 4.4f, 2.9f), tongueColor);
    if (doll.pose.mood == Mood::Happy) m.paint(inside & oval({0, -2.4f}, 14, 7.9f), Tint::white);
}

void paintCheeks(Model& m, const Doll& doll)
{
    for (int step = 0; step < 5; ++step) // The blush deepens towards its middle.
        m.paint(withMirrorImage(oval({14, -6}, 5.4f - 0.7f * step, 4.2f - 0.55f * step)),
            mixed(doll.skin, 0xff5a68, 0.07f * (step + 1)));
    if (!doll.freckles) return;
    for (const Vector2 at : {Vector2{10.5f, -5.6f}, Vector2{13.5f, -4.8f}, Vector2{12.8f, -7.4f}})
        m.paint(withMirrorImage(Shape::disc(at, 0.6f)), mixed(doll.skin, 0x8a4018, 0.6f));
}

struct ArmPose {
    Vector3 elbow, hand;
    bool open = false;
};

ArmPose freeArmOf(const Doll& doll)
{
    // Mood goes before gesture, so a worried or surprised doll does not wave.
    if (doll.pose.mood == Mood::Worried) return {{23, 39, 12}, {16, 54, 19}};
    if (doll.pose.mood == Mood::Surprised) return {{26, 42, 6}, {33, 54, 14}, true};
    if (doll.gesture == Doll::Gesture::Waving) return {{28, 48, 3}, {36, 62, 6}, true};
    // Elbow and hand move out with the waist: at a girth of 1 the hand is at 20 and the waist at
    // 17.5, at 1.5 they are at 29 and 26.25.
    return {{12 + 16 * doll.girth, 39, 0}, {2 + 18 * doll.girth, 30, 7}};
}

void dollArm(Model& m, const Doll& doll, float side, const ArmPose& pose)
{
    // The points in the pose already carry their sign; side mirrors just the shoulder, thumb and
    // fingers. Elbow and hand must differ, or the forearm has no direction.
    const Vector3 shoulder{13 * side, 48, 0}, way = unit(pose.hand - pose.elbow);
    const Stuff skin = bright(doll.skin);
    m.limb(shoulder, pose.elbow, 5.8f, 5.2f, {doll.sleeves});
    if (doll.shortSleeves)
        m.limb(pose.elbow + way * 1.5f, pose.hand, 4.4f, 3.8f, skin);
    else
        m.rod(pose.elbow, pose.hand - way * 3.5f, 5.2f, {doll.sleeves});
    // Here y continues the forearm, so the fingers point along it in every pose.
    m.aimed(pose.hand, pose.hand + way, [&] {
        m.ball({}, 5.2f, skin);
        m.limb({-2 * side, 0, 2}, {-5.5f * side, 2.5f, 2.5f}, 2, skin);
        if (pose.open)
            for (const float x : {-2.6f, 0.4f, 3.2f}) m.limb({x * side, 2, 0}, {1.5f * x * side, 8.6f, 0}, 1.9f, skin);
    });
}
}

// ---- The body -----------------------------------------------------------------------------------------------------

void Doll::buildLimbs(Model& m) const
{
    m.mirrored([&] {
        m.placed({8.5f, 0, 1}, 1, 14, [&] {
            // Shoes in the skin's colour make bare feet, which lose the value of 0.5 that other
            // shoes get.
            m.egg({0, 2.5f, 3.5f}, {6.6f, 6, 10}, {shoes, Grain::Plain, shoes == skin ? 0 : 0.5f});
            m.drum({0, 4, 0}, 4.6f, 12, bright(skin));
        });
        // The bare shin spans heights 4 to 16. Short trousers end at 14 and let it show; long ones
        // come down to 6.
        m.rod({8.5f, shortTrousers ? 14.0f : 6.0f, 1}, {7, 27, 0}, 6.4f, 8.4f, {trousers});
    });
    // Short stumps replace both arms, and the gesture has no effect.
    if (pose.armless) return m.mirrored([&] { m.limb({13, 48, 0}, {20, 40, 0}, 6.4f, {sleeves}); });
    dollArm(m, *this, -1, {{-24, 38, 2}, toolHand});
    dollArm(m, *this, 1, freeArmOf(*this));
}

void Doll::buildTorso(Model& m) const
{
    const float waist = 17.5f * girth;
    // Points are radius and height. Girth alters the waist alone; shoulders and neck keep their
    // size, so the arms still fit.
    m.lathe({}, smoothed({{waist - 5, 20}, {waist, 21}, {waist + 0.5f, 34}, {15, 51}, {5, 56}}),
        {coat, Grain::Plain, 0, 2, 0.15f});
}

void Doll::buildHead(Model& m) const
{
    onHead(m, [&] {
        m.mirrored([&] {
            m.egg({23, -2, 1}, {4.4f, 5.2f, 3.4f}, bright(skin));
            m.paint(oval({24.2f, -2}, 1.7f, 2.7f), mixed(skin, 0xd85848, 0.35f));
        });
        m.egg({0, -3.4f, 21}, {nose * 1.1f, nose * 0.9f, nose}, bright(mixed(skin, 0xff7860, 0.22f)));
        // The skull comes after ears and nose, because the cheeks, eyes, brows and mouth below are
        // painted on the last solid.
        m.egg({}, {23.5f, 22, 21.5f}, {skin, Grain::Plain, 0, 2, 0.45f});
        paintCheeks(m, *this);
        for (const float side : {-1.0f, 1.0f}) paintDollEye(m, *this, side);
        m.paint(withMirrorImage(browOf(pose.mood, brows)), mixed(hair, 0x5a3020, 0.42f));
        paintMouth(m, *this);
    });
}

void Doll::buildBust(Model& m) const
{
    m.egg({0, 44, 0}, {27, 15, 18}, {coat});
    buildHead(m);
    // From here on the hair is the last solid, so paint for the face can no longer follow.
    onHead(m, [&] { shortHair(m), fringe(m, -7); });
}

// ---- Hair ---------------------------------------------------------------------------------------------------------

void Doll::shortHair(Model& m) const
{
    // The hair is larger than the skull but set back: its front ends at z = 17.5, behind the face
    // at 21.5.
    m.egg({0, 4, -4.5f}, {24.6f, 22, 22}, hairOf(*this));
    m.mirrored([&] { wisp(m, {18, 16, 5}, {22, -3, 7}, 6.5f, hairOf(*this)); });
}

void Doll::fringe(Model& m, float parting) const
{
    for (const float side : {-1.0f, 1.0f}) {
        // Each sweep starts beyond the parting, on the other side, so the two cross and leave no
        // bald gap.
        wisp(m, {parting - 3 * side, 21, 12}, {22 * side, 9, 10}, 10, hairOf(*this));
        wisp(m, {parting - 2 * side, 24, 6}, {25 * side, 8, 3}, 12, hairOf(*this));
    }
}

void Doll::moustache(Model& m, float width, float droop) const
{
    m.mirrored([&] {
        // Starting at -0.5 makes the mirrored halves overlap under the nose.
        wisp(m, {-0.5f, -5.8f, 21.5f}, {width, -6 - droop, 18.5f}, width * 0.4f, bright(hair));
        m.curve({width * 0.6f, -6.4f - droop * 0.6f, 20}, {width + 1, -7.5f - droop, 19},
            {width + 2.5f, -4 - droop, 17.5f}, width * 0.17f, 0.6f, bright(hair));
    });
}

// Curls run from ear to ear, and leave the mouth free.
void Doll::beard(Model& m, float length) const
{
    m.egg({0, -17, 6}, {17, 4 + length * 0.7f, 8}, bright(hair));
    m.mirrored([&] {
        for (int i = 0; i < 5; ++i) {
            // Angles run from 10 degrees at the chin to 78 by the ear, while the curls shorten: a
            // length of 10 gives 10, 8, 6, 4 and 2.
            const float angle = radians(10 + 17 * i), hang = length * (1 - i / 5.0f);
            const Vector3 root{20.5f * std::sin(angle), -17.5f * std::cos(angle) - 1, 12.5f - 0.9f * i};
            m.limb(root, root + Vector3{-0.2f * root.x * hang / 10, -hang - 2, 3}, 5.6f - 0.3f * i, 2.6f, bright(hair));
        }
    });
}

// ---- Places -------------------------------------------------------------------------------------------------------

// The face is tipped up, since the player looks from above.
void Doll::onHead(Model& m, const Model::Build& build)
{
    m.tilted({0, 75, 1}, {1, 0, 0}, -20, build);
}

void Doll::wearing(Model& m, const Model::Build& build)
{
    // The two tilts add up, so a hat leans back 30 degrees in all.
    onHead(m, [&] { m.tilted({0, 15, -3}, {1, 0, 0}, -10, build); });
}

void Doll::holding(Model& m, float scale, float lean, const Model::Build& build) const
{
    // The lean turns about the hand, and the scale applies inside it, so the grip stays put. An
    // armless doll skips build altogether.
    if (!pose.armless) m.tilted(toolHand, {0, 0, 1}, lean, [&] { m.placed({}, scale, 0, build); });
}

void hardHat(Model& m)
{
    const Stuff shell = lacquer(0xffcc26);
    m.egg({0, 0.5f, 3}, {26, 2.6f, 27}, shell);
    // The plane's normal points at the half that is removed, so the dome keeps what lies above the
    // brim. The narrow egg rises out of it as a ridge.
    m.clipped({}, {0, -1, 0}, [&] {
        m.ball({}, 22.5f, shell, 0.88f);
        m.egg({}, {7, 22.5f, 24.5f}, shell);
    });
}

}
