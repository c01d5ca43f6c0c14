/*
 * Builds furry bodies out of eggs, balls and rods, and paints the coat on them. The poses place
 * legs, trunk and belly through a few shared parts, and answer where the head goes; the caller
 * then passes that point to headAt(). Paint reaches only the part added last, so the helpers
 * repeat the markings after each piece they build. The upright poses finish with the trunk, so a
 * caller can go on painting the chest right after them.
 */
#include "world/art/animals/beast.h"

#include "world/art/kit/body_parts.h"

namespace quarrytide::toy {

namespace {
const Rect wholeCoat{-200, -200, 400, 400};

// Dots in staggered rows, each a little out of place. A hole makes a rosette of a dot.
Shape dappled(float step, float radius, float hole)
{
    return {wholeCoat, [=](Vector2 point) {
                const int row = below(point.y / step);
                // Odd rows shift by half a step. With a step of 8, y = 12 falls in row 1 and
                // shifts by 4, while y = 20 falls in row 2 and does not.
                const float x = point.x / step + 0.5f * (row & 1);
                const Vector2 middle{0.42f + 0.16f * scatter(below(x), row), 0.42f + 0.16f * scatter(row, below(x), 1)};
                const float away = (Vector2{x - below(x), point.y / step - row} - middle).length() * step;
                // Negative values are inside the shape. A hole of -1 never wins and gives full
                // dots, while 1.2 leaves the middle of each dot bare.
                return std::max(away - radius * (0.8f + 0.3f * scatter(below(x), row, 2)), hole - away);
            }};
}

// Upright stripes that waver, swell and break off.
Shape striped(float step)
{
    return {wholeCoat, [=](Vector2 point) {
                const float x = point.x / step + 0.13f * std::sin(point.y * 0.22f);
                // Half the stripe's width, from -0.03 to 0.23 of a step. Where it is negative no
                // point is inside, and the stripe breaks off. The term with below(x) makes
                // neighbours break at different heights.
                const float swell = 0.1f + 0.13f * std::sin(point.y * 0.13f + 2.4f * below(x));
                return (std::abs(x - below(x) - 0.5f) - swell) * step;
            }};
}
}

// ---- Parts --------------------------------------------------------------------------------------------------------

// Dots are painted from where the player looks, so that they stay round on the back.
void Beast::mark(Model& m) const
{
    if (markings == Markings::None) return;
    if (markings == Markings::Stripes) return m.paint(striped(10), markingRgb);
    m.tilted({}, {1, 0, 0}, -35,
        [&] { m.paint(markings == Markings::Spots ? dappled(8, 1.7f, -1) : dappled(9, 3.2f, 1.2f), markingRgb); });
}

void Beast::lump(Model& m, Vector3 centre, Vector3 radii, unsigned rgb) const
{
    m.egg(centre, radii, pelt(rgb));
    mark(m);
}

void Beast::bone(Model& m, Vector3 from, Vector3 to, float radius, float endRadius) const
{
    // The ball has the radius of the rod's start and fills the bend where two bones meet.
    lump(m, from, Vector3{1, 1, 1} * radius, legs);
    m.rod(from, to, radius, endRadius, pelt(legs).rounded(0.01f));
    mark(m);
}

void Beast::leg(Model& m, Vector3 top, Vector3 joint, Vector3 paw, float radius) const
{
    bone(m, top, joint, radius * 1.3f, radius);
    // The lower bone starts with the radius at which the upper one ends, so the joint shows no
    // step.
    bone(m, joint, paw, radius, radius * 0.92f);
    m.egg(paw + Vector3{0.1f, 0, 0.2f} * radius, Vector3{1.2f, 0.95f, 1.25f} * radius, pelt(paws));
    // Two lines part the toes. They lie around 0.125 of the radius, close to the paw's own shift
    // of 0.1, and are drawn in x and y, so they show towards z.
    for (const float side : {-0.25f, 0.5f}) {
        const Vector2 toe{paw.x + side * radius, paw.y};
        m.paint(Shape::line(toe + Vector2{0, 0.2f} * radius, toe - Vector2{0, radius}, 0.9f),
            mixed(paws, Tint::ink, 0.45f));
    }
}

// Every other piece at its end has the rings' color.
void Beast::tail(Model& m, Vector3 root, Vector3 towards, Vector3 tip, Vector2 radii, unsigned ringRgb, int rings) const
{
    constexpr int pieces = 10;
    const auto point = [&](float t) {
        // A quadratic curve: it starts at the root and ends at the tip, but is only drawn towards
        // the middle point and need not touch it.
        return root * ((1 - t) * (1 - t)) + towards * (2 * t * (1 - t)) + tip * (t * t);
    };
    for (int i = 0; i < pieces; ++i) {
        const float begin = static_cast<float>(i) / pieces, end = static_cast<float>(i + 1) / pieces;
        // With 4 rings, the odd pieces from 10 - 8 = 2 on are 3, 5, 7 and 9. With none, no piece
        // qualifies.
        const bool ringed = (i & 1) && i >= pieces - 2 * rings;
        m.limb(point(begin), point(end), std::lerp(radii.x, radii.y, begin), std::lerp(radii.x, radii.y, end),
            pelt(ringed ? ringRgb : fur));
    }
}

void Beast::barrelBody(Model& m, Vector3 centre, float length) const
{
    const float radius = 15 * bulk;
    const Vector3 half{length / 2, 0, 0};
    // The belly is painted after each of the three pieces, and after their markings, which it
    // covers. With a bulk of 1 and a centre at 37, it reaches up to 37 - 6.75 = 30.25.
    const auto paintBelly = [&] { m.band(0, centre.y - radius * 0.45f, belly); };
    lump(m, centre - half, Vector3{1, 1, 1} * radius, fur), paintBelly();
    lump(m, centre + half, Vector3{1, 1, 1} * (radius * 1.08f), fur), paintBelly();
    m.rod(centre - half, centre + half, radius, radius * 1.08f, pelt(fur).rounded(0.01f));
    mark(m), paintBelly();
}

void Beast::headAt(Model& m, Vector3 centre, float scale, float degrees, const Model::Build& build)
{
    // The tilt is the inner step, so a head tips back about its own axis, whichever way it is then
    // turned.
    m.placed(centre, scale, degrees, [&] { m.tilted({}, {1, 0, 0}, -22, build); });
}

// ---- Poses --------------------------------------------------------------------------------------------------------

Vector3 Beast::sit(Model& m) const
{
    m.mirrored([&] {
        lump(m, {12 * bulk, 11, -3}, {9 * bulk, 12, 13}, fur);
        m.egg({16 * bulk, 3, 8}, {5.4f * bulk, 4.4f, 8}, pelt(paws));
        leg(m, {7 * bulk, 32, 6}, {6.5f * bulk, 18, 10}, {6 * bulk, 4, 12}, 4.5f * bulk);
    });
    // Bulk widens the trunk but leaves its height alone, so the head can have a fixed place.
    lump(m, {0, 23, -1}, {15 * bulk, 25, 14 * bulk}, fur);
    m.paint(oval({0, 28}, 6.5f * bulk, 19), belly);
    return {0, 55, 5};
}

Vector3 Beast::slump(Model& m) const
{
    m.mirrored([&] {
        bone(m, {10 * bulk, 9, 4}, {18 * bulk, 8, 21}, 9, 7.5f);
        // The foot is built in its own tilted space, where the sole faces z and the pads can be
        // painted straight on.
        m.tilted({19 * bulk, 10, 23}, {1, 0.4f, 0.5f}, -24, [&] {
            const unsigned pad = mixed(paws, 0xffc8b8, 0.65f);
            m.egg({}, {8, 10, 5.5f}, pelt(paws));
            m.paint(oval({0, -2}, 4.2f, 3.8f) | Shape::disc({0, 5.6f}, 1.6f)
                    | withMirrorImage(Shape::disc({3.8f, 4}, 1.5f)),
                pad);
        });
    });
    lump(m, {0, 21, 0}, {21 * bulk, 26, 18 * bulk}, fur);
    m.paint(oval({0, 20}, 13 * bulk, 16), belly);
    return {0, 57, 4};
}

Vector3 Beast::rear(Model& m) const
{
    m.mirrored([&] { leg(m, {10 * bulk, 26, 0}, {12 * bulk, 15, 2}, {12 * bulk, 5, 3}, 6.4f * bulk); });
    lump(m, {0, 42, 0}, {19 * bulk, 29, 16 * bulk}, fur);
    m.paint(oval({0, 40}, 11.5f * bulk, 18), belly);
    return {0, 80, 4};
}

Vector3 Beast::stand(Model& m, float length) const
{
    const float height = 24 + 13 * bulk, half = length / 2;
    for (const float side : {-1.0f, 1.0f}) {
        // The stride has opposite signs for the two sides, and for front and hind legs, so
        // diagonal pairs step together.
        const float z = 9 * bulk * side, stride = 5 * side;
        leg(m, {-half - 1, height - 4, z}, {-half - 3 + stride, 17, z}, {-half - 1 + stride, 4.5f, z}, 5.8f * bulk);
        leg(m, {half, height - 4, z}, {half - stride / 2, 17, z}, {half + 2 - stride, 4.5f, z}, 5.6f * bulk);
    }
    barrelBody(m, {0, height, 0}, length);
    // A bulk of 1.5 and a length of 48 give a height of 43.5 and put the head at (40.5, 64.5, 9).
    return {half + 11 * bulk, height + 21, 6 * bulk};
}

Vector3 Beast::leap(Model& m, float length) const
{
    const float half = length / 2;
    for (const float side : {-1.0f, 1.0f}) {
        const float z = 8 * bulk * side;
        leg(m, {-half, 28, z}, {-half - 3 - 3 * side, 15, z}, {-half - 11 - 4 * side, 4.5f, z}, 5.6f * bulk);
        leg(m, {half, 40, z}, {half + 11, 29 - 2 * side, z}, {half + 22, 25 - 4 * side, z}, 5.2f * bulk);
    }
    // The body leans about its own middle. barrelBody() paints the belly from y = 0 upward and so
    // must be told the real height of 38, which the inner shift takes back.
    m.tilted(
        {0, 38, 0}, {0, 0, 1}, 16, [&] { m.placed({0, -38, 0}, 1, 0, [&] { barrelBody(m, {0, 38, 0}, length); }); });
    return {half + 9, 61, 6};
}

Vector3 Beast::lie(Model& m, float length) const
{
    const float half = length / 2, wide = 13 * bulk;
    // The centre is 13 * bulk high but the radius is 15 * bulk, so the body sinks a little into
    // the ground and looks heavy.
    barrelBody(m, {0, 13 * bulk, 0}, length);
    lump(m, {-half + 2, 11 * bulk, wide * 0.7f}, Vector3{13, 12, 8} * bulk, fur);
    // Only the hind leg on the player's side is built, and then both forelegs, stretched out ahead
    // of the chest.
    leg(m, {-half, 6, wide}, {-half + 6, 5, wide + 5}, {-half + 15, 5, wide + 8}, 5 * bulk);
    leg(m, {half - 3, 12, wide * 0.6f}, {half + 2, 6, wide + 3}, {half + 12, 5, wide + 13}, 5.6f * bulk);
    leg(m, {half + 6, 12, -3}, {half + 17, 6, 1}, {half + 29, 5, 11}, 5.6f * bulk);
    return {half + 8, 22 + 17 * bulk, 7};
}

void ruff(Model& m, Vector3 centre, Vector2 radii, Vector2 angles, int count, float width, unsigned rgb)
{
    m.mirrored([&] {
        for (int i = 0; i < count; ++i) {
            // Five locks between 62 and 150 degrees stand at 62, 84, 106, 128 and 150. The count
            // must be at least 2, or this divides by zero.
            const float angle = radians(std::lerp(angles.x, angles.y, i / (count - 1.0f)));
            const Vector3 way{std::sin(angle), std::cos(angle), 0};
            // Tips sag more the further they point sideways: a lock 14 wide drops by 4.2 at 90
            // degrees, and not at all at the top.
            const Vector3 tip = centre + way * radii.y + Vector3{0, -0.3f * width * way.x, 0};
            m.limb(centre + way * radii.x, tip, width / 2, width / 5, pelt(mixed(rgb, Tint::cream, 0.1f * (i & 1))));
        }
    });
}

}
