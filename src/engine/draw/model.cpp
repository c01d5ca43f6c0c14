/*
 * Builds models out of solids and measures them as they appear on the screen. Each shape goes
 * through add(), which gives the solid its stuff and the current placement. within() changes that
 * placement while a build function runs; placed(), tilted(), aimed() and mirrored() all lead to
 * it. Paint goes on the solid that was added last, so it has to follow its shape directly.
 * farthest() is the base of bounds() and outline(), while silhouette() and render() leave the work
 * to a ModelRenderer.
 */
#include "engine/draw/model.h"

#include "engine/core/text.h"
#include "engine/draw/font.h"
#include "engine/draw/hurry.h"
#include "engine/draw/model_renderer.h"
#include "engine/draw/solid.h"

namespace quarrytide {

namespace {
Vector3 raised(Vector3 point, float by)
{
    return point + Vector3{0, by, 0};
}

Vector3 turnedAbout(Vector3 v, Vector3 axis, float angle)
{
    // Rodrigues' rotation, with the angle in radians. The axis must have length 1, which tilted()
    // sees to. The x axis turned by 90 degrees about z becomes y.
    return v * std::cos(angle) + cross(axis, v) * std::sin(angle) + axis * (dot(axis, v) * (1 - std::cos(angle)));
}
}

Solid& Model::add(std::shared_ptr<Solid> solid, const Stuff& stuff)
{
    solid->stuff = stuff;
    solid->placement = placement;
    // The list holds pointers, so the reference stays good when later solids make it grow.
    return *solids.emplace_back(std::move(solid));
}

// ---- Solids -------------------------------------------------------------------------------------------------------

void Model::box(Vector3 foot, Vector3 size, const Stuff& stuff)
{
    // The foot is the middle of the bottom face, but a block is given by its centre and half
    // edges: a height of 2 puts the centre 1 above the foot.
    add(Solid::block(raised(foot, size.y / 2), {size.x / 2, 0, 0}, {0, size.y / 2, 0}, {0, 0, size.z / 2}), stuff);
}

void Model::gable(Vector3 foot, Vector3 size, const Stuff& stuff)
{
    box(foot, size, stuff);
    Solid& solid = *solids.back();
    // Both planes hold the ridge and reach the foot's edges. With width 4 and height 3 the normal
    // is (3, 2), and the plane falls from (0, 3) to (2, 0).
    for (const float way : {-1.0f, 1.0f}) solid.cut({way * size.y, size.x / 2, 0}, raised(foot, size.y));
    // The cuts took the upper corners away, so their reach moves in to the ridge, which runs along
    // z.
    for (Solid::Reach& corner : solid.reach)
        if (corner.centre.y > foot.y + size.y / 2) corner.centre.x = foot.x;
}

void Model::pyramid(Vector3 foot, Vector3 size, const Stuff& stuff, float topShare)
{
    Solid& solid = add(std::make_shared<Solid>(), stuff);
    solid.cut({0, -1, 0}, foot);
    solid.cut({0, 1, 0}, raised(foot, size.y));
    for (const float way : {-1.0f, 1.0f}) {
        // The walls pass through the foot's edges and lean in by what the top lacks. With width 4,
        // height 3 and a top share of 0.5 the normal is (3, 1), and the wall goes from x = 2 at
        // the foot to x = 1 at the top.
        solid.cut({way * size.y, size.x / 2 * (1 - topShare), 0}, foot + Vector3{way * size.x / 2, 0, 0});
        solid.cut({0, size.z / 2 * (1 - topShare), way * size.y}, foot + Vector3{0, 0, way * size.z / 2});
        for (const float other : {-1.0f, 1.0f}) {
            const Vector3 corner{way * size.x / 2, 0, other * size.z / 2};
            solid.reach.push_back({foot + corner});
            // With a share of 0 the four upper corners meet in the tip.
            solid.reach.push_back({raised(foot + corner * topShare, size.y)});
        }
    }
}

void Model::beam(Vector3 from, Vector3 to, float width, float thickness, const Stuff& stuff)
{
    const Vector3 axis = unit(to - from), side = sideOf(axis);
    add(Solid::block((from + to) / 2, (to - from) / 2, cross(axis, side) * (thickness / 2), side * (width / 2)), stuff);
}

// Each face touches a dome of the rock's size, or cuts a little into it.
void Model::rock(Vector3 foot, Vector3 size, int seed, const Stuff& stuff)
{
    constexpr int faces = 17;
    Solid& solid = add(std::make_shared<Solid>(), stuff);
    solid.cut({0, -1, 0}, foot);
    for (int i = 0; i < faces; ++i) {
        // The rise falls from 1, a face on top, to -0.1, one that leans slightly under. The width
        // is what remains for a direction of length 1.
        const float rise = 1 - 1.1f * i / (faces - 1), wide = std::sqrt(1 - rise * rise);
        const float angle = 2.4f * i + seed + 0.6f * scatter(seed, i), depth = 0.8f + 0.14f * scatter(seed, i, 1);
        const Vector3 way{wide * std::cos(angle), rise, wide * std::sin(angle)};
        // On a stretched dome a point is the direction times the half axes, but the normal is the
        // direction divided by them. Using one for both would tilt the faces wrongly on a flat
        // rock.
        solid.cut({way.x * 2 / size.x, way.y / size.y, way.z * 2 / size.z},
            foot + Vector3{way.x * size.x / 2, way.y * size.y, way.z * size.z / 2} * depth);
    }
    // The reach is an estimate from three levels, not from the cut faces. At the foot it extends
    // 0.58 of the size each way, a bit beyond the dome's half.
    const Vector3 x{0.58f * size.x, 0, 0}, z{0, 0, 0.58f * size.z};
    solid.reach = {{foot, {x, z}}, {raised(foot, size.y * 0.55f), {x * 0.92f, z * 0.92f}},
        {raised(foot, size.y * 0.95f), {x * 0.5f, z * 0.5f}}};
}

void Model::crystal(Vector3 from, Vector3 tip, float radius, const Stuff& stuff)
{
    Solid& solid = add(std::make_shared<Solid>(), stuff);
    const Vector3 axis = unit(tip - from), side = sideOf(axis), front = cross(axis, side);
    solid.cut(axis * -1, from);
    for (int i = 0; i < 6; ++i) {
        const Vector3 out = side * std::cos(i * 1.047f + 0.4f) + front * std::sin(i * 1.047f + 0.4f);
        // The sides lean outwards, so that the crystal gets wider towards the tip: 10 units
        // further back it is 0.9 narrower in radius.
        solid.cut(out - axis * 0.09f, tip + out * radius);
        // These six faces meet in the tip. One radius behind it, the point is 0.85 radii wide.
        solid.cut(out + axis * 0.85f, tip);
    }
    // The corners of a hexagon lie 1 / cos(30 degrees), about 1.155 times, as far out as its
    // sides.
    const std::array<Vector3, 3> girth{side * (1.16f * radius), front * (1.16f * radius)};
    solid.reach = {{from, girth}, {tip - axis * radius, girth}, {tip}};
}

void Model::rod(Vector3 from, Vector3 to, float radius, float endRadius, const Stuff& stuff)
{
    add(Solid::rod(from, to, radius, endRadius), stuff);
}

void Model::drum(Vector3 foot, float radius, float height, const Stuff& stuff)
{
    rod(foot, raised(foot, height), radius, stuff);
}

void Model::ball(Vector3 centre, float radius, const Stuff& stuff, float squash)
{
    egg(centre, {radius, radius * squash, radius}, stuff);
}

void Model::egg(Vector3 centre, Vector3 radii, const Stuff& stuff)
{
    Solid& solid = add(Solid::egg(centre, radii), stuff);
    // Cuts at the model's ground, wherever the placement has put the egg. It comes after add(),
    // which sets that placement. farthest() relies on the flag below to leave out what is under
    // the ground.
    solid.cutInModel({0, -1, 0}, {});
    solid.endsAtGround = true;
}

void Model::limb(Vector3 from, Vector3 to, float radius, float endRadius, const Stuff& stuff)
{
    // The rod is a tangent to both balls, and has no bevel, so that no seam shows.
    const Vector3 axis = unit(to - from);
    // Radii 5 and 2 at a distance of 5 give sine 0.6 and cosine 0.8: the rod starts 3 beyond the
    // first centre with radius 4, and ends 1.2 beyond the second with radius 1.6. If one ball
    // holds the other there is no tangent; the clamp then keeps the root real and the cosine above
    // 0.
    const float sine = std::clamp((radius - endRadius) / std::max((to - from).length(), 0.01f), -0.95f, 0.95f);
    const float cosine = std::sqrt(1 - sine * sine);
    ball(from, radius, stuff);
    ball(to, endRadius, stuff);
    rod(from + axis * (radius * sine), to + axis * (endRadius * sine), radius * cosine, endRadius * cosine,
        stuff.rounded(0.01f));
}

void Model::curve(Vector3 from, Vector3 towards, Vector3 to, float radius, float endRadius, const Stuff& stuff)
{
    constexpr int pieces = 8;
    // A quadratic Bézier curve: it is only drawn towards the middle point, which weighs one half
    // at t = 0.5, and the ends a quarter each. Neighbouring limbs share the ball at their joint,
    // so no gap opens in the bend.
    const auto point = [&](float t) { return from * ((1 - t) * (1 - t)) + towards * (2 * t * (1 - t)) + to * (t * t); };
    for (int i = 0; i < pieces; ++i) {
        const float begin = static_cast<float>(i) / pieces, end = static_cast<float>(i + 1) / pieces;
        limb(point(begin), point(end), std::lerp(radius, endRadius, begin), std::lerp(radius, endRadius, end), stuff);
    }
}

void Model::softBox(Vector3 foot, Vector3 size, float cornerRadius, const Stuff& stuff)
{
    add(Solid::softBox(raised(foot, size.y / 2), size / 2, cornerRadius), stuff);
}

void Model::ring(Vector3 centre, Vector3 axis, float radius, float tubeRadius, const Stuff& stuff)
{
    add(Solid::ring(centre, axis, radius, tubeRadius), stuff);
}

void Model::slab(Vector3 at, const Shape& outline, float thickness, const Stuff& stuff)
{
    add(Solid::slab(at, outline, thickness), stuff);
}

void Model::lathe(Vector3 foot, const std::vector<Vector2>& profile, const Stuff& stuff)
{
    add(Solid::lathe(foot, profile), stuff);
}

void Model::glyph(Vector3 foot, float size, std::string_view emoji, bool castsShadow)
{
    const auto pixels = emoji.empty() ? nullptr : Emoji::glyph(characters(emoji).front());
    if (!pixels) return;
    // The longer side gets the full size: 100 by 50 pixels at size 20 make steps of 0.2, and a
    // picture of 20 by 10.
    const float step = size / std::max(pixels->width, pixels->height);
    if (castsShadow) {
        // A flattened ball casts the shadow in place of the flat picture. It isn't seen itself,
        // and farthest() passes over it.
        ball(raised(foot, 0.22f * step * pixels->height), 0.44f * step * pixels->width, {}, 0.7f);
        solids.back()->role = Solid::Role::ShadowOnly;
    }
    // Only the position and scale follow the current placement. The axes are fixed, so the picture
    // faces the same way however the things around it are turned.
    add(Solid::glyph(pixels, step), {}).placement = {
        placement.point(foot), unit({1, 0, -1}), {0, 1, 0}, unit({1, 0, 1}), placement.scale};
}

std::vector<Vector2> smoothed(std::vector<Vector2> points)
{
    // Each pass replaces an inner point by two, a quarter of the way to its neighbours, and keeps
    // the ends. Three points become 4, then 6, then 10; fewer than three stay as they are.
    for (int pass = 0; pass < 3 && points.size() > 2; ++pass) {
        std::vector<Vector2> finer{points.front()};
        for (size_t i = 1; i + 1 < points.size(); ++i)
            for (const Vector2 neighbour : {points[i - 1], points[i + 1]})
                finer.push_back(points[i] * 0.75f + neighbour * 0.25f);
        finer.push_back(points.back());
        points = std::move(finer);
    }
    return points;
}

// ---- Paint --------------------------------------------------------------------------------------------------------

void Model::paint(const Shape& outline, unsigned rgb, From from)
{
    const Rect& box = outline.bounds();
    const Rect near{box.x - 1, box.y - 1, box.width + 2, box.height + 2};
    // Takes a copy of the outline, because the mark outlives this call. Beyond a margin of 1 the
    // distance is at least 1 anyway, so the plain 1 spares the slow measuring and still means
    // outside.
    const auto distance = [=](Vector3 at) {
        const Vector2 flat{from == From::Side ? at.z : at.x, from == From::Top ? at.z : at.y};
        return near.contains(flat) ? outline.distance(flat) : 1.0f;
    };
    // The mark keeps the placement at the time of painting, which may differ from that of its
    // solid.
    solids.back()->marks.push_back({placement, distance, rgb});
}

void Model::band(float fromHeight, float toHeight, unsigned rgb)
{
    // Negative only between both heights: for a band from 2 to 5, a height of 4 gives -1 and a
    // height of 6 gives 1.
    solids.back()->marks.push_back(
        {placement, [=](Vector3 at) { return std::max(fromHeight - at.y, at.y - toHeight); }, rgb});
}

void Model::spot(Vector3 centre, float radius, unsigned rgb)
{
    solids.back()->marks.push_back({placement, [=](Vector3 at) { return (at - centre).length() - radius; }, rgb});
}

// ---- Placing ------------------------------------------------------------------------------------------------------

void Model::within(const Placement& inner, const Build& build)
{
    const Placement outer = placement;
    // The inner placement is expressed in the outer one, so nested builds add up. Axes are turned
    // but not shifted, as they are directions.
    placement = {outer.point(inner.origin), outer.direction(inner.x), outer.direction(inner.y),
        outer.direction(inner.z), outer.scale * inner.scale};
    build();
    placement = outer;
}

void Model::placed(Vector3 at, float scale, float degrees, const Build& build)
{
    const float sine = std::sin(radians(degrees)), cosine = std::cos(radians(degrees));
    within({at, {cosine, 0, -sine}, {0, 1, 0}, {sine, 0, cosine}, scale}, build);
}

void Model::tilted(Vector3 at, Vector3 axis, float degrees, const Build& build)
{
    const auto turned = [&](Vector3 v) { return turnedAbout(v, unit(axis), radians(degrees)); };
    within({at, turned({1, 0, 0}), turned({0, 1, 0}), turned({0, 0, 1})}, build);
}

void Model::aimed(Vector3 from, Vector3 to, const Build& build)
{
    const Vector3 way = unit(to - from);
    // Turns the y axis to the given way, so what is built upwards points from one end to the
    // other. A level way has y = 0 and gives 90 degrees. Rounding may push y just past 1, where
    // acos has no result, hence the clamp.
    tilted(from, sideOf(way), std::acos(std::clamp(way.y, -1.0f, 1.0f)) / radians(1), build);
}

void Model::mirrored(const Build& build)
{
    // The build runs twice, so it must do the same both times. What lies across x = 0 is there
    // double.
    build();
    within({.x = {-1, 0, 0}}, build);
}

void Model::clipped(Vector3 through, Vector3 normal, const Build& build)
{
    // Only solids that this build adds are cut; they are those from this index on. The plane is
    // given in the current placement, and the side to which the normal points goes.
    const size_t first = solids.size();
    build();
    for (size_t i = first; i < solids.size(); ++i)
        solids[i]->cutInModel(placement.direction(normal), placement.point(through));
}

// ---- On the screen ------------------------------------------------------------------------------------------------

Vector2 Model::farthest(Vector2 way, float pitch) const
{
    const ModelRenderer::Gaze gaze(pitch);
    const Vector3 direction = gaze.right * way.x + gaze.up * way.y;
    Vector3 best;
    float bestReach = Solid::missed;
    for (const auto& solid : solids) {
        if (solid->role == Solid::Role::ShadowOnly) continue;
        Vector3 point = solid->farthestInModel(direction);
        if (solid->endsAtGround && point.y < 0) {
            // The cut leaves nothing below the ground, so the point that is farthest along the
            // ground, set at height 0, takes its place. The solid may be widest at another height,
            // so this can err outwards but not inwards.
            point = solid->farthestInModel({direction.x, 0, direction.z});
            point.y = 0;
        }
        if (dot(point, direction) > bestReach) bestReach = dot(point, direction), best = point;
    }
    return Vector2{dot(best, gaze.right), dot(best, gaze.up)} * ModelRenderer::pictureUnitsPerModelUnit;
}

Rect Model::bounds(bool withShadow, float pitch) const
{
    // Each edge has a search of its own, of which only the coordinate along that search counts.
    const Vector2 low =
        Vector2{farthest({-1, 0}, pitch).x, farthest({0, -1}, pitch).y} - (withShadow ? Vector2{8, 10} : Vector2{4, 4});
    const Vector2 high{
        farthest({1, 0}, pitch).x + (withShadow ? ModelRenderer::shadowReach : 4), farthest({0, 1}, pitch).y + 4};
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

std::vector<Vector2> Model::outline() const
{
    constexpr int directions = 16;
    std::vector<Vector2> corners;
    for (int i = 0; i < directions; ++i) {
        const float angle = radians(360.0f * i / directions);
        const Vector2 corner = farthest({std::cos(angle), std::sin(angle)});
        // Several directions often find the same corner. The comparison with the first one matters
        // at the end, when the round comes back to where it began.
        if (corners.empty() || ((corner - corners.back()).length() > 1 && (corner - corners.front()).length() > 1))
            corners.push_back(corner);
    }
    return corners;
}

std::vector<Vector2> Model::silhouette(const Rect& area) const
{
    constexpr float pixelsPerUnit = 0.2f; // Each pixel has two rows of rays. Fewer would miss thin leaves.
    return ModelRenderer(solids, area, pixelsPerUnit, boardPitch).silhouette();
}

Model::Layers Model::render(const Rect& area, float pixelsPerUnit, float pitch) const
{
    // Must come before the renderer is made: on a thread in a hurry it throws, and no work is
    // begun in vain.
    Hurry::refuseSlowWork();
    return ModelRenderer(solids, area, pixelsPerUnit, pitch).render();
}

}
