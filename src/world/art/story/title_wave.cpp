/*
 * Draws a ribbon of water as a distance field around a string of round beads. The constructor
 * makes the beads first, and both the water shape and the foam are derived from them. For a point
 * to be painted, placeOf finds the nearest stretch of the string and colorAt turns that place into
 * a colour. Nothing changes after construction, so painting can be repeated freely.
 */
#include "world/art/story/title_wave.h"

#include "engine/draw/model_math.h"
#include "world/art/story/stone_letter.h"

namespace quarrytide {

// The beads have to be declared before the two shapes, because the water measures against them and
// foam() walks along them. The water's callback holds this, so the object must stay where it was
// built.
TitleWave::TitleWave()
    : beads(course())
    , water({0, 60, 1500, 260}, [this](Vector2 point) { return placeOf(point).distance; })
    , froth(foam())
{
}

std::vector<TitleWave::Bead> TitleWave::course()
{
    std::vector<Bead> knots{{{74, 236}, 0}, {{77, 216}, 0}, {{83, 190}, 7}, {{102, 152}, 15}, {{136, 122}, 22},
        {{184, 108}, 26}, {{244, 114}, 25}};
    for (float x = 310; x < 1280; x += 60)
        knots.push_back({StoneLetter::arch(x) + Vector2{0, 26 + 13 * std::sin((x - 120) / 66)}, 23});
    for (const Bead& crest : {Bead{{1318, 110}, 26}, {{1364, 112}, 32}, {{1408, 140}, 33}, {{1424, 184}, 27},
             {{1406, 218}, 20}, {{1376, 222}, 14}, {{1356, 204}, 9}, {{1352, 190}, 3}})
        knots.push_back(crest);

    std::vector<Bead> beads;
    constexpr int parts = 8;
    // The first and last knots only steer the bend. With 32 knots there are 29 stretches, or 232
    // beads, ending one eighth short of the last knot but one.
    for (size_t i = 1; i + 2 < knots.size(); ++i)
        for (int part = 0; part < parts; ++part) { // a smooth line through all knots
            const float t = static_cast<float>(part) / parts;
            const Bead &a = knots[i - 1], &b = knots[i], &c = knots[i + 1], &d = knots[i + 2];
            // A Catmull-Rom spline: t = 0 gives exactly b, and t = 1 would give c, where the next
            // stretch begins. The radius goes through the same formula, so the thickness changes
            // smoothly too.
            beads.push_back((b * 2 + (c + a * -1) * t + (a * 2 + b * -5 + c * 4 + d * -1) * (t * t)
                                + (b * 3 + a * -1 + c * -3 + d) * (t * t * t))
                * 0.5f);
        }
    return beads;
}

TitleWave::Place TitleWave::placeOf(Vector2 point) const
{
    Place nearest;
    for (size_t i = 1; i < beads.size(); ++i) {
        const Vector2 way = beads[i].at - beads[i - 1].at, off = point - beads[i - 1].at;
        // Neighbouring beads must lie apart, since this divides by their squared distance. With
        // way {10, 0}, off {5, 8} and radius 20, share is 0.5, distance is -12 and side is 0.4.
        const float share = std::clamp(dot(off, way) / dot(way, way), 0.0f, 1.0f);
        const float radius = std::lerp(beads[i - 1].radius, beads[i].radius, share);
        const Vector2 rest = off - way * share;
        const float away = std::sqrt(dot(rest, rest));
        if (away - radius >= nearest.distance) continue;
        const bool above = way.x * off.y > way.y * off.x;
        nearest = {away - radius, static_cast<float>(i) + share, (above ? 1 : -1) * away / radius};
    }
    return nearest;
}

// It lies in heaps on the water, and breaks with the crest.
Shape TitleWave::foam() const
{
    Shape all = Shape::disc({1346, 178}, 6) | Shape::disc({1353, 192}, 11) | Shape::disc({1364, 206}, 11);
    constexpr std::array heaps{372.0f, 776.0f, 1006.0f};
    float walked = 0;
    for (size_t i = 1; i < beads.size(); ++i) {
        const Vector2 at = beads[i].at, way = at - beads[i - 1].at;
        float heap = 0;
        for (const float middle : heaps) heap = std::max(heap, 1 - std::abs(at.x - middle) / 66);
        const float chance = scatter(static_cast<int>(i), 1);
        walked += way.length();
        // The walked length also grows between heaps, so a new heap gets its first disc at once.
        // Within a heap this keeps the discs from crowding.
        if (heap <= 0 || walked < 9 + 5 * chance) continue;
        walked = 0;
        const Vector2 up = Vector2{-way.y, way.x} / way.length();
        all = all | Shape::disc(at + up * (beads[i].radius - 4), 4 + 6 * heap + 3 * chance);
    }
    return all;
}

void TitleWave::paintShadow(Painter& painter) const
{
    painter.shadow(water, Color::hex(0x14395a, 0.45f), 9, {5, -9});
}

void TitleWave::paint(Painter& painter) const
{
    // The water is cut out of the outline because its body is translucent and the dark colour
    // would show through.
    painter.fill((water.grown(6) - water) | (froth.grown(5) - water), Color::hex(0x12466e));
    painter.fill(water.bounds(), [&](Vector2 point) {
        const Place place = placeOf(point);
        // Softens the edge over one pixel: a point right on the edge is half covered, and one half
        // a pixel outside is not covered at all.
        const float cover = std::clamp(0.5f - place.distance / painter.pixelSize(), 0.0f, 1.0f);
        const Color color = colorAt(place);
        return color.withAlpha(color.a * cover);
    });
    painter.fill(froth, Color::hex(0xd4f4f8));
    // The shifted copy is clipped to the foam itself, so the first colour remains only as a rim on
    // the lower right.
    painter.clip(froth, [&] { painter.fill(froth.moved({-2, 3.5f}), Color{}); });
}

// What stands in the water shines through it.
Color TitleWave::colorAt(const Place& place) const
{
    const auto streak = [&](float side, float width, float wave, float phase) {
        const float off = place.side - side - 0.14f * std::sin(place.along * wave + phase);
        // The second factor breaks the line into dashes: where its sine is below -0.1, nothing of
        // the streak is left.
        return ramp(width, width / 3, std::abs(off)) * ramp(-0.1f, 0.35f, std::sin(place.along * wave * 1.6f + phase));
    };
    Color color = Color::hex(0x1c7ccb)
                      .mixedWith(Color::hex(0x35c8dc), ramp(-1, 0.1f, place.side))
                      .mixedWith(Color::hex(0xa8f6e8), ramp(0, 1, place.side))
                      .mixedWith(Color::hex(0xe4fff8), 0.75f * streak(0.25f, 0.1f, 0.21f, 0))
                      .mixedWith(Color::hex(0x8cecec), 0.6f * streak(-0.4f, 0.09f, 0.17f, 2));
    const float ripples = ramp(190, 180, place.along); // The crest is smooth.
    // The foam's depth below the upper edge. With full ripples it swings between 6 and 10; on the
    // crest it stays at 7. The limits 180 and 190 count beads, so adding or removing knots in
    // course() moves the place where the ripples end.
    const float foam = ramp(2, 12, place.along) * (7 + ripples * (4 * std::abs(std::sin(place.along * 0.36f)) - 1));
    if (place.side > 0)
        color = color.mixedWith(Color::hex(0x6fdde4), 0.8f * ramp(foam + 3.5f, foam + 2.5f, -place.distance))
                    .mixedWith({}, ramp(foam + 0.5f, foam - 0.5f, -place.distance));
    return color.withAlpha(0.85f + 0.15f * ramp(-4, 0, place.distance));
}

}
