/*
 * Draws foam, boats and gulls on the sea as a function of the time alone. The constructor paints a
 * small set of pictures, then walks a grid over the chart and stores ripples, with their drift,
 * period and phase, where the water is open. Drawing changes no state: it works out the age of the
 * ripples near the view from the seconds, then adds the boats with their wakes and gulls. The
 * pictures have to exist before the grid is walked, because the ripples pick from them.
 */
#include "world/art/island/sea_life.h"

#include "engine/draw/canvas.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/terrain.h"

namespace quarrytide {

namespace {
constexpr int crestVariants = 3, surfDirections = 16, wingBeats = 8;
constexpr float rippleSpacing = 1.3f, fullTurn = radians(360);

// The pictures of the sea count in world units.
Own<Picture> foamPicture(Vector2 size, std::function<float(Vector2 fromMiddle)> distance)
{
    return Picture::painted("Foam", size, [size, distance = std::move(distance)](Painter& painter) {
        // Distances are below zero inside the foam. Alpha rises from none at one pixel outside the
        // line to full at one pixel inside, which smooths the edge at any scale.
        const float edge = painter.pixelSize();
        painter.fill(painter.box(),
            [&](Vector2 point) { return Color().withAlpha(ramp(edge, -edge, distance(point - size / 2))); });
    });
}

Own<Picture> crestPicture(int variant)
{
    const float half = 0.75f + 0.17f * variant;
    return foamPicture({2 * half, 0.4f}, [half](Vector2 at) {
        // The taper falls from 1 in the middle to 0 at both ends, where the added 0.01 leaves no
        // foam, so the line thins out before the picture ends.
        const float taper = 1 - at.x * at.x / (half * half);
        return std::abs(at.y - 0.06f + 0.13f * std::abs(std::sin(at.x * 5.2f))) - 0.045f * taper + 0.01f;
    });
}

// A bow of foam that runs in a direction on the ground.
Own<Picture> surfPicture(float turns)
{
    const Vector2 ahead{std::cos(turns * fullTurn), std::sin(turns * fullTurn)};
    return foamPicture({2.2f, 1.3f}, [ahead](Vector2 at) {
        // The bow is shaped in ground coordinates, so it lies flat on the water. Its ends trail
        // behind its middle, and it has thinned to nothing by 1 unit aside.
        const Vector2 flat = flatOfWorld(at);
        const float along = flat.x * ahead.x + flat.y * ahead.y, aside = flat.y * ahead.x - flat.x * ahead.y;
        return std::abs(along + 0.16f * aside * aside + 0.03f * std::sin(aside * 8)) - 0.085f * (1 - aside * aside)
            + 0.01f;
    });
}

Own<Picture> gullPicture(float beat)
{
    return Picture::painted("Gull", {0.8f, 0.5f}, [lift = std::sin(beat * fullTurn)](Painter& painter) {
        const Vector2 body{0.4f, 0.22f};
        for (const float side : {-1.0f, 1.0f}) {
            const Vector2 elbow = body + Vector2{0.15f * side, 0.07f + 0.05f * lift};
            // The tip swings by 0.16 and the elbow by 0.05, so the wing bends as it beats: the tip
            // goes from 0.2 above the body to 0.12 below it.
            const Vector2 tip = body + Vector2{0.35f * side, 0.04f + 0.16f * lift};
            painter.fill(Shape::polygon({elbow + Vector2{0, 0.03f}, tip, elbow - Vector2{0, 0.04f}}, 0.008f),
                Color::hex(0xdce4f4));
            painter.fill(Shape::line(body, elbow, 0.07f), Color());
        }
        painter.fill(Shape::ellipse({body.x - 0.05f, body.y - 0.07f, 0.1f, 0.12f}), Color());
        painter.fill(Shape::disc(body - Vector2{0, 0.065f}, 0.018f), Color::hex(0xffa020));
    });
}

// The point is the one on the screen, not the one at the level of the cells.
bool isOpenWater(const Terrain& terrain, Vector2 flat)
{
    // A cliff covers the screen below its rim. Looking for a rim at the point, and at half and all
    // of the cliff's height above it, keeps ripples off the cliff's face too.
    const float cliffHeight = terrain.chart.sea().cliffHeight;
    for (const float up : {0.0f, cliffHeight / 2, cliffHeight})
        if (terrain.chart.rimAt(flat + Vector2{0, up}) < 1.1f) return false;
    // This far out the scan of all standing props is skipped, which relies on the scenery staying
    // closer to the shore.
    if (terrain.chart.coastAt(flat).shore > 12) return true;
    const Vector2 world = worldOfFlat(flat);
    const Rect reach{world.x - 0.6f, world.y - 0.35f, 1.2f, 0.7f};
    return std::ranges::none_of(terrain.scenery.standing, [&](const Prop& prop) { return overlap(prop.place, reach); });
}

float distanceToShore(const Terrain& terrain, Vector2 flat)
{
    return terrain.chart.coastAt(flat + Vector2{0, terrain.chart.sea().cliffHeight}).shore;
}

float shareOfPeriod(double seconds, float period, float phase)
{
    // The fraction is taken as a double, so that long times keep their precision. For 10 seconds,
    // a period of 4 and a phase of 0.75, it is that of 3.25, so 0.25. A negative phase could give
    // a negative share, hence the std::abs in the callers.
    return static_cast<float>(std::fmod(seconds / period + phase, 1.0));
}

void drawAround(Canvas& canvas, const Transform2& toPixels, Picture& picture, Vector2 middle, float alpha)
{
    const Vector2 size = picture.size(), corner = middle - size / 2;
    canvas.draw(picture, {corner.x, corner.y, size.x, size.y}, toPixels, {.color = {1, 1, 1, alpha}});
}
}

// The glint is a star with four points: along an axis the root reaches 0.42 at 0.176, just inside
// the picture's half width of 0.18.
SeaLife::SeaLife(const Terrain& terrain)
    : glint(foamPicture({0.36f, 0.36f},
          [](Vector2 at) { return (std::sqrt(std::abs(at.x)) + std::sqrt(std::abs(at.y)) - 0.42f) * 0.2f; }))
    , wake(foamPicture({2.4f, 1.4f}, [](Vector2 at) { return std::abs(quickLength(flatOfWorld(at)) - 1.05f) - 0.04f; }))
    , boats(terrain.scenery.afloat)
{
    for (int i = 0; i < crestVariants; ++i) crests.push_back(crestPicture(i));
    for (int i = 0; i < surfDirections; ++i) surf.push_back(surfPicture(static_cast<float>(i) / surfDirections));
    for (int i = 0; i < wingBeats; ++i) gulls.push_back(gullPicture(static_cast<float>(i) / wingBeats));
    for (int row = 0; row < terrain.chart.area().height / rippleSpacing; ++row)
        for (int column = 0; column < terrain.chart.area().width / rippleSpacing; ++column)
            addRipplesAt(terrain, column, row);
}

// Along the shore there is surf. Further out, glints and crests lie scattered.
void SeaLife::addRipplesAt(const Terrain& terrain, int column, int row)
{
    const Rect& area = terrain.chart.area();
    // Each choice has its own number. The surf, glint and crest branches may reuse one, since a
    // cell takes only one of them.
    const auto dice = [&](int which) { return scatter(column, row, 40 + which); };
    const Vector2 flat =
        Vector2{area.x, area.y} + Vector2{column + 0.7f * dice(1), row + 0.7f * dice(2)} * rippleSpacing;
    const float shore = distanceToShore(terrain, flat);

    if (shore > 1.3f && shore < 2.1f) return addSurfAt(terrain, flat, shore, 0.2f * dice(3));
    // Between the surf and 2.6 the water stays empty. The test for open water comes last because
    // it may scan all the props.
    if (shore <= 2.6f || dice(3) >= 0.16f || !isOpenWater(terrain, flat)) return;
    // A roll of 0.9 picks crest 2, the whole part of 2.7, so rolls must stay below 1.
    if (dice(4) < 0.35f)
        ripples.push_back({glint, worldOfFlat(flat), {}, 1.8f + 2 * dice(5), dice(6)});
    else
        ripples.push_back(
            {crests[below(dice(5) * crestVariants)], worldOfFlat(flat), {0.55f, -0.12f}, 4 + 2 * dice(7), dice(6)});
}

// Surf runs towards the shore.
void SeaLife::addSurfAt(const Terrain& terrain, Vector2 flat, float toShore, float delay)
{
    const auto shoreAt = [&](Vector2 offset) { return distanceToShore(terrain, flat + offset); };
    // These differences across one unit point to where the shore gets closer. Near a single shore
    // their length is about 1, while two opposite shores cancel each other out.
    const Vector2 slope{shoreAt({-0.5f, 0}) - shoreAt({0.5f, 0}), shoreAt({0, -0.5f}) - shoreAt({0, 0.5f})};
    if (quickLength(slope) < 0.5f) return; // between two shores
    // The drift ends 0.35 short of the shore: from 1.6 away it is 1.25 long.
    const Vector2 drift = slope * ((toShore - 0.35f) / quickLength(slope));
    if (!isOpenWater(terrain, flat) || !isOpenWater(terrain, flat + drift * 0.6f)) return;
    // Rounds to the nearest of 16 directions. Adding 16 keeps the number positive for the
    // remainder: a slope straight down gives -4 + 16.5 = 12.5, so picture 12, which was painted
    // for 270 degrees.
    const int direction = below(std::atan2(slope.y, slope.x) / fullTurn * surfDirections + surfDirections + 0.5f);
    ripples.push_back(
        {surf[direction % surfDirections], worldOfFlat(flat), worldOfFlat(drift), 4.2f, hills(flat * 0.15f) + delay});
}

void SeaLife::draw(Canvas& canvas, const Transform2& toPixels, const Rect& view, double seconds) const
{
    // Ripples are tested by their starting point alone, so the margin has to cover their drift and
    // half their picture.
    const Rect near{view.x - 4, view.y - 4, view.width + 8, view.height + 8};
    for (const auto& [picture, from, drift, period, phase] : ripples) {
        if (!near.contains(from)) continue;
        // The squared sine is 0 at both ends of a period, which hides the jump from the end of the
        // drift back to its start.
        const float age = shareOfPeriod(seconds, period, phase), swell = std::sin(age * fullTurn / 2);
        drawAround(canvas, toPixels, *picture, from + drift * age, 0.62f * swell * swell);
    }
    for (const Prop& boat : boats) {
        const Vector2 foot{boat.place.x + boat.place.width * 0.4f, boat.footY};
        const float rocking = std::sin(shareOfPeriod(seconds, 3.4f, std::abs(foot.x)) * fullTurn);
        // The wake is strongest, at 0.45, when the boat is lowest, and falls to 0.05 when it is
        // highest.
        drawAround(canvas, toPixels, *wake, foot, 0.25f - 0.2f * rocking);
        Rect place = boat.place;
        place.y += 0.045f * rocking;
        canvas.draw(*boat.picture, place, toPixels);
        drawGulls(canvas, toPixels, foot, seconds);
    }
}

// Two gulls circle over each boat. They glide, and now and then beat their wings.
void SeaLife::drawGulls(Canvas& canvas, const Transform2& toPixels, Vector2 boat, double seconds) const
{
    for (const float period : {11.0f, 15.0f}) {
        const float angle = shareOfPeriod(seconds, period, std::abs(boat.y) * period) * fullTurn;
        const Vector2 place = boat + Vector2{std::cos(angle) * period / 7, 1.9f + std::sin(angle) * period / 20};
        const bool glides = shareOfPeriod(seconds, 3.2f, period / 2.5f) < 0.5f;
        // The cast to float can round a share up to 1, which would give 8. The remainder brings
        // that back to picture 0.
        const int beat = glides ? 0 : below(shareOfPeriod(seconds, 0.8f, 0) * wingBeats) % wingBeats;
        drawAround(canvas, toPixels, *gulls[beat], place, 1);
    }
}

}
