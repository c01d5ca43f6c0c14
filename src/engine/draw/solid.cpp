/*
 * Builds solids that tell where a ray enters them and how their surface looks there. Makers return
 * a shared solid with its reach set, the points and ellipsoids that farthestInModel searches.
 * entry follows a ray as t falls from near to far and returns the first hit or missed; the
 * versions here don't test the cutting planes, so the range passed in has to respect them. skin
 * then gives colour and normal at the hit. Slabs and lathes need prepare before either call, as it
 * fills their distance grid.
 */
#include "engine/draw/solid.h"

#include <mutex>

namespace quarrytide {

// ---- Flat faces ---------------------------------------------------------------------------------------------------

void Solid::enclose(Vector3 centre, Vector3 halfX, Vector3 halfY, Vector3 halfZ)
{
    planes.reserve(6), reach.reserve(8);
    for (const Vector3 half : {halfX, halfY, halfZ})
        for (const float way : {-1.0f, 1.0f}) cut(half * way, centre + half * way);
    for (int i = 0; i < 8; ++i)
        reach.push_back({centre + halfX * (i & 1 ? 1 : -1) + halfY * (i & 2 ? 1 : -1) + halfZ * (i & 4 ? 1 : -1)});
}

std::shared_ptr<Solid> Solid::block(Vector3 centre, Vector3 halfX, Vector3 halfY, Vector3 halfZ)
{
    auto solid = std::make_shared<Solid>();
    solid->enclose(centre, halfX, halfY, halfZ);
    return solid;
}

void Solid::cutInModel(Vector3 normal, Vector3 through)
{
    // The cut is converted with the placement as it stands now, so the placement has to be set
    // first.
    cut(placement.localDirection(normal), placement.localPoint(through));
}

Vector3 Solid::farthestInModel(Vector3 direction) const
{
    const Vector3 way = placement.localDirection(direction);
    Vector3 best;
    float bestReach = missed;
    for (const auto& [centre, radii] : reach) {
        // An ellipsoid reaches farthest where each radius is weighted by its share in the
        // direction. Radii 3 along x and 4 along y with the way (1, 1, 0) give shares 0.6 and 0.8,
        // and the point (1.8, 3.2, 0).
        const Vector3 shares = unit({dot(radii[0], way), dot(radii[1], way), dot(radii[2], way)});
        const Vector3 point = centre + radii[0] * shares.x + radii[1] * shares.y + radii[2] * shares.z;
        if (dot(point, way) > bestReach) bestReach = dot(point, way), best = point;
    }
    return placement.point(best);
}

Solid::Skin Solid::bevelled(Vector3 at, Vector3 formNormal, float formDistance, Vector3& face) const
{
    Vector3 sum;
    float nearest = missed;
    const auto blend = [&](Vector3 normal, float distance) { // Faces near the point bend its normal.
        // The weight falls from 1 on a face to 0 at the depth of the bevel: with a bevel of 2, a
        // face 0.5 away counts 0.75.
        sum = sum + normal * std::max(0.0f, 1 + distance / stuff.bevel);
        if (distance > nearest) nearest = distance, face = normal;
    };
    for (const auto& [normal, offset] : planes) blend(normal, std::min(0.0f, dot(normal, at) - offset));
    blend(formNormal, std::min(0.0f, formDistance));
    // The small share of the face keeps the sum from vanishing when no weight is above zero.
    const Vector3 normal = unit(sum + face * 0.01f);
    return {{}, normal, ramp(0.99f, 0.85f, dot(normal, face))};
}

Color Solid::flatColor(Vector3 at, Vector3 face) const
{
    if (stuff.grain == Grain::Plain) return Color::hex(stuff.rgb);
    // The pattern is measured in the solid's own space, so the grain stays in place when the solid
    // moves.
    const Vector3 side = sideOf(face);
    return stuff.colorAt({dot(at, side), dot(at, cross(face, side))}, placement.direction(face));
}

Color Solid::roundColor(Vector3 fromOrigin, Vector3 axis, float radius, Vector3 face) const
{
    if (stuff.grain == Grain::Plain) return Color::hex(stuff.rgb);
    const Vector3 side = sideOf(axis);
    // Angle times radius is the length of the arc, as if the surface were unrolled. At radius 10 a
    // quarter turn is 15.7 units, and the seam lies where the value jumps from 31.4 to -31.4.
    const float angle = std::atan2(dot(fromOrigin, side), dot(fromOrigin, cross(side, axis)));
    return stuff.colorAt({angle * radius, dot(fromOrigin, axis)}, placement.direction(face));
}

Solid::Skin Solid::skin(Vector3 at) const
{
    Vector3 face;
    // With missed as its distance, the empty form normal can't become the face, since nearest
    // starts at that same value.
    Skin result = bevelled(at, {}, missed, face);
    result.color = flatColor(at, face);
    return result;
}

// ---- Rods and eggs ------------------------------------------------------------------------------------------------

namespace {
// The entry into a form that is inside where a t^2 + 2 b t + c < 0.
float quadricEntry(float a, float b, float c, float near, float far)
{
    // Without roots the sign never changes: for positive a the ray stays outside, else it is
    // inside all along and enters at near.
    const float square = b * b - a * c;
    if (square < 0) return a > 0 ? Solid::missed : near;
    const float root = std::sqrt(square), leaves = (root - b) / a, enters = (-root - b) / a;
    // As t falls, the ray comes in at the larger root: a = 1, b = 0, c = -4 and a range from 10 to
    // -10 give 2. For negative a the inside lies beyond the roots instead, so a ray that starts
    // between them enters at leaves, the smaller one.
    if (a > 0) far = std::max(far, enters);
    if (a > 0 || near < enters) near = std::min(near, leaves);
    return near > far ? near : Solid::missed;
}

// A round rod whose width changes evenly along its length. The formula in entry describes an
// endless form, so the cuts at both ends have to bound it.
class RodSolid : public Solid {
public:
    // slope is the change of radius per unit of length. The lower limit avoids a division by zero
    // if both ends coincide.
    RodSolid(Vector3 from, Vector3 to, float radius, float endRadius)
        : origin(from)
        , axis(unit(to - from))
        , radius(radius)
        , slope((endRadius - radius) / std::max((to - from).length(), 0.01f))
    {
        cut(axis * -1, from);
        cut(axis, to);
        const Vector3 side = sideOf(axis), front = cross(axis, side);
        reach = {{from, {side * radius, front * radius}}, {to, {side * endRadius, front * endRadius}}};
    }

    float entry(Vector3 start, Vector3 ray, float near, float far) const override
    {
        const Vector3 from = start - origin;
        // The parts along the axis are taken off, so that the squared distance from the axis is
        // compared with the squared width at that level.
        const float rise = dot(ray, axis), level = dot(from, axis), wide = radius + slope * level;
        return quadricEntry(dot(ray, ray) - (1 + slope * slope) * rise * rise,
            dot(from, ray) - level * rise - wide * slope * rise, dot(from, from) - level * level - wide * wide, near,
            far);
    }

    Skin skin(Vector3 at) const override
    {
        const Vector3 from = at - origin, spoke = from - axis * dot(from, axis);
        const Vector3 outwards = unit(unit(spoke) - axis * slope);
        const float away = std::sqrt(dot(spoke, spoke)), outside = away - radius - slope * dot(from, axis);
        Vector3 face;
        Skin result = bevelled(at, outwards, outside, face);
        // Exact comparison works because bevelled hands back the very normal it was given when the
        // curved side is nearest.
        if (face == outwards)
            result.color = roundColor(from, axis, radius, face);
        else if (stuff.grain == Grain::Bark && outside < -1.8f) // The cut end of a log shows its rings.
            result.color = Color::hex(0xf6d59a) * (0.95f + 0.07f * std::sin(away * 1.5f));
        else
            result.color = flatColor(at, face);
        return result;
    }

private:
    Vector3 origin, axis;
    float radius, slope;
};

// An ellipsoid along the axes, which becomes a unit ball when each coordinate is divided by its
// radius. The ray is divided too but not made unit again, so t keeps its meaning.
class EggSolid : public Solid {
public:
    EggSolid(Vector3 centre, Vector3 radii)
        : centre(centre)
        , inverse{1 / radii.x, 1 / radii.y, 1 / radii.z}
    {
        reach = {{centre, {Vector3{radii.x, 0, 0}, Vector3{0, radii.y, 0}, Vector3{0, 0, radii.z}}}};
    }

    float entry(Vector3 start, Vector3 direction, float near, float far) const override
    {
        const Vector3 from = shrunk(start - centre), ray = shrunk(direction);
        return quadricEntry(dot(ray, ray), dot(from, ray), dot(from, from) - 1, near, far);
    }

    Skin skin(Vector3 at) const override
    {
        const Vector3 onBall = shrunk(at - centre), gradient = shrunk(onBall);
        // Dividing by the slope gives units: at radius 10, a point 9.9 from the centre gets
        // -0.0199 / 0.198, about -0.1. The tiny summand avoids dividing by zero at the centre.
        const float outside = (dot(onBall, onBall) - 1) / (2 * std::sqrt(dot(gradient, gradient)) + 1e-6f);
        Vector3 face;
        Skin result = bevelled(at, unit(gradient), outside, face);
        result.color = roundColor(at - centre, {0, 1, 0}, 1 / inverse.x, face);
        return result;
    }

private:
    Vector3 shrunk(Vector3 v) const { return {v.x * inverse.x, v.y * inverse.y, v.z * inverse.z}; }
    Vector3 centre, inverse;
};
}

std::shared_ptr<Solid> Solid::rod(Vector3 from, Vector3 to, float radius, float endRadius)
{
    return std::make_shared<RodSolid>(from, to, radius, endRadius);
}

std::shared_ptr<Solid> Solid::egg(Vector3 centre, Vector3 radii)
{
    return std::make_shared<EggSolid>(centre, radii);
}

// ---- Soft solids --------------------------------------------------------------------------------------------------

namespace {
float magnitude(float a, float b, float c = 0)
{
    return std::sqrt(a * a + b * b + c * c);
}

// A solid that knows how far any point lies outside it. Rays step towards it by that distance.
class SoftSolid : public Solid {
public:
    float entry(Vector3 from, Vector3 ray, float near, float far) const override
    {
        // Gaps are in units and t in ray lengths, so this converts: with a ray of length 2, a gap
        // of 3 lowers t by 1.5. Distances that are too large would let rays jump through the
        // surface.
        const float stride = 1 / std::sqrt(dot(ray, ray));
        for (float t = near; t > far;) {
            const float gap = distance(from + ray * t);
            if (gap < 0.06f) return t;
            // The least step keeps grazing rays from crawling. It lands at most about 0.06 inside,
            // well above the -0.5 by which skin recognises a cut.
            t -= std::max(gap, 0.12f) * stride;
        }
        return missed;
    }

    Skin skin(Vector3 at) const override
    {
        const auto slope = [&](Vector3 step) { return distance(at + step) - distance(at - step); };
        const Vector3 normal = unit({slope({0.7f, 0, 0}), slope({0, 0.7f, 0}), slope({0, 0, 0.7f})});
        if (distance(at) < -0.5f) return Solid::skin(at); // The point lies on a cut.
        return {color(at, normal), normal};
    }

protected:
    // The box around it is a little too large, so that rays begin outside.
    void encloseUpright(Vector3 centre, Vector3 half)
    {
        enclose(centre, {half.x + 0.2f, 0, 0}, {0, half.y + 0.2f, 0}, {0, 0, half.z + 0.2f});
    }

private:
    virtual float distance(Vector3 at) const = 0;
    virtual Color color(Vector3 at, Vector3 normal) const
    {
        // The axis closest to the normal chooses the plane of the pattern. Signs are dropped, so
        // opposite sides share one.
        const float x = std::abs(normal.x), y = std::abs(normal.y), z = std::abs(normal.z);
        return flatColor(at, y > x && y > z ? Vector3{0, 1, 0} : x > z ? Vector3{1, 0, 0} : Vector3{0, 0, 1});
    }
};

// A box with rounded edges: a smaller core box, widened on all sides by the corner radius.
class SoftBoxSolid : public SoftSolid {
public:
    SoftBoxSolid(Vector3 centre, Vector3 half, float cornerRadius)
        : centre(centre)
        , radius(std::min({cornerRadius, half.x, half.y, half.z}))
        , core(half - Vector3{radius, radius, radius})
    {
        encloseUpright(centre, half);
        // Balls at the corners of the core replace the corners that encloseUpright has just set.
        // With half 5 and radius 2, the corner at 5.2 becomes a ball centred at 3 that ends at 5.
        for (Reach& corner : reach) {
            const Vector3 out = corner.centre - centre;
            const Vector3 inner{
                std::copysign(core.x, out.x), std::copysign(core.y, out.y), std::copysign(core.z, out.z)};
            corner = {centre + inner, {Vector3{radius, 0, 0}, Vector3{0, radius, 0}, Vector3{0, 0, radius}}};
        }
    }

private:
    float distance(Vector3 at) const override
    {
        const Vector3 from = at - centre, out = Vector3{std::abs(from.x), std::abs(from.y), std::abs(from.z)} - core;
        return magnitude(std::max(out.x, 0.0f), std::max(out.y, 0.0f), std::max(out.z, 0.0f))
            + std::min(std::max({out.x, out.y, out.z}), 0.0f) - radius;
    }

    Vector3 centre;
    // It has to be declared before core, whose initialiser reads it.
    float radius;
    Vector3 core;
};

class RingSolid : public SoftSolid {
public:
    RingSolid(Vector3 centre, Vector3 axis, float radius, float tubeRadius)
        : centre(centre)
        , axis(axis)
        , radius(radius)
        , tubeRadius(tubeRadius)
    {
        const float outer = radius + tubeRadius + 0.2f;
        const Vector3 side = sideOf(axis) * outer, front = cross(axis, side), up = axis * (tubeRadius + 0.2f);
        enclose(centre, side, up, front);
        reach = {{centre - up, {side, front}}, {centre + up, {side, front}}};
    }

private:
    float distance(Vector3 at) const override
    {
        const Vector3 from = at - centre;
        // Rounding can push the difference just below zero, where the root would not be a number.
        const float level = dot(from, axis), away = std::sqrt(std::max(0.0f, dot(from, from) - level * level));
        // Across the tube this is a circle: with radius 10 and tube 2, a point 13 out and 4 up
        // gives 5 - 2 = 3.
        return magnitude(away - radius, level) - tubeRadius;
    }
    Color color(Vector3 at, Vector3 normal) const override { return roundColor(at - centre, axis, radius, normal); }

    Vector3 centre, axis;
    float radius, tubeRadius;
};

// The distances of an outline, measured once on a grid. Asking the outline itself for each step of a ray is too slow.
class DistanceGrid {
public:
    explicit DistanceGrid(Shape outline)
        : outline(std::move(outline))
    {
    }

    // Has to run before at, which reads the values. Through call_once several threads may ask for
    // it, and the later ones wait until the grid is full.
    void measure()
    {
        std::call_once(measured, [this] {
            const Rect& box = outline.bounds();
            // A box of 40 by 24 gets the step 0.5. With a margin of 2 on each side, that is 44 /
            // 0.5 = 88 cells across, plus two columns.
            step = std::clamp(std::max(box.width, box.height) / 80, 0.3f, 1.2f);
            corner = {box.x - 2, box.y - 2};
            columns = below((box.width + 4) / step) + 2, rows = below((box.height + 4) / step) + 2;
            for (int row = 0; row < rows; ++row)
                for (int column = 0; column < columns; ++column)
                    values.push_back(outline.distance(corner + Vector2{column * step, row * step}));
        });
    }

    float at(float x, float y) const
    {
        // The limit leaves a right neighbour to mix with: of 90 columns, 88.999 uses 88 and 89.
        // Points beyond the grid get the value at its edge.
        const float across = std::clamp((x - corner.x) / step, 0.0f, columns - 1.001f);
        const float up = std::clamp((y - corner.y) / step, 0.0f, rows - 1.001f);
        const int column = static_cast<int>(across), row = static_cast<int>(up);
        const float* low = &values[row * columns + column];
        const float* high = low + columns;
        const float right = across - column, first = low[0] + (low[1] - low[0]) * right;
        return first + (high[0] + (high[1] - high[0]) * right - first) * (up - row);
    }

private:
    Shape outline;
    std::once_flag measured;
    Vector2 corner;
    float step = 1;
    int columns = 0, rows = 0;
    std::vector<float> values;
};

class SlabSolid : public SoftSolid {
public:
    SlabSolid(Vector3 at, const Shape& outline, float thickness)
        : origin(at)
        , half(thickness / 2)
        , grid(outline)
    {
        const Rect& box = outline.bounds();
        encloseUpright(at + Vector3(box.centre()), {box.width / 2, box.height / 2, half});
    }
    void prepare() override { grid.measure(); }

private:
    float distance(Vector3 at) const override
    {
        const Vector3 from = at - origin;
        // Both distances are enlarged by the rounding, which is taken off again at the end. With
        // half 3 and round 1, a point at z = 3 over the middle has through 1 and ends at 1 - 1 =
        // 0, on the surface.
        const float round = std::min(stuff.bevel, half);
        const float across = grid.at(from.x, from.y) + round, through = std::abs(from.z) - half + round;
        return magnitude(std::max(across, 0.0f), std::max(through, 0.0f)) + std::min(std::max(across, through), 0.0f)
            - round;
    }

    Vector3 origin;
    float half;
    DistanceGrid grid;
};

// A form turned about the upright axis through foot. The profile holds radius and height, and has
// to run from one end to the other, since section closes it at the heights of its first and last
// points.
class LatheSolid : public SoftSolid {
public:
    LatheSolid(Vector3 foot, const std::vector<Vector2>& profile)
        : foot(foot)
        , grid(section(profile))
    {
        float low = profile.front().y, high = low;
        for (const Vector2 point : profile)
            radius = std::max(radius, point.x), low = std::min(low, point.y), high = std::max(high, point.y);
        encloseUpright(foot + Vector3{0, (low + high) / 2, 0}, {radius, (high - low) / 2, radius});
        reach.clear();
        for (const auto [wide, height] : profile)
            reach.push_back({foot + Vector3{0, height, 0}, {Vector3{wide, 0, 0}, Vector3{0, 0, wide}}});
    }
    void prepare() override { grid.measure(); }

private:
    static Shape section(std::vector<Vector2> profile) // It reaches past the axis, so that no seam shows there.
    {
        const float low = profile.front().y, high = profile.back().y;
        profile.push_back({-4, high});
        profile.push_back({-4, low});
        return Shape::polygon(std::move(profile));
    }
    float distance(Vector3 at) const override
    {
        // The distance from the axis and the height place the point in the plane of the profile,
        // so one flat grid serves all directions.
        return grid.at(magnitude(at.x - foot.x, at.z - foot.z), at.y - foot.y);
    }
    Color color(Vector3 at, Vector3 normal) const override { return roundColor(at - foot, {0, 1, 0}, radius, normal); }

    Vector3 foot;
    float radius = 0;
    DistanceGrid grid;
};
}

std::shared_ptr<Solid> Solid::softBox(Vector3 centre, Vector3 half, float cornerRadius)
{
    return std::make_shared<SoftBoxSolid>(centre, half, cornerRadius);
}

std::shared_ptr<Solid> Solid::ring(Vector3 centre, Vector3 axis, float radius, float tubeRadius)
{
    return std::make_shared<RingSolid>(centre, unit(axis), radius, tubeRadius);
}

std::shared_ptr<Solid> Solid::slab(Vector3 at, const Shape& outline, float thickness)
{
    return std::make_shared<SlabSolid>(at, outline, thickness);
}

std::shared_ptr<Solid> Solid::lathe(Vector3 foot, const std::vector<Vector2>& profile)
{
    return std::make_shared<LatheSolid>(foot, profile);
}

// ---- Glyphs -------------------------------------------------------------------------------------------------------

namespace {
// An upright card. It is taller than its picture by as much as the view from above shortens it.
class GlyphSolid : public Solid {
public:
    // At one unit per pixel, a picture 100 pixels high becomes about 122.5 units tall. It stands
    // on y = 0 with its middle at x = 0.
    GlyphSolid(std::shared_ptr<const Pixels> picture, float unitsPerPixel)
        : pixels(std::move(picture))
        , step{unitsPerPixel, unitsPerPixel / 0.8165f}
    {
        role = Role::Glyph;
        const float right = step.x * pixels->width / 2, top = step.y * pixels->height;
        reach = {{{-right, 0, 0}}, {{right, 0, 0}}, {{-right, top, 0}}, {{right, top, 0}}};
    }

    float entry(Vector3 from, Vector3 ray, float near, float far) const override
    {
        // The card lies in the plane z = 0, so there is one candidate. A ray along the card gives
        // infinity or no number here, which the comparisons turn into missed.
        const float t = -from.z / ray.z;
        return t <= near && t > far && sampled(from + ray * t).a >= 0.5f ? t : missed;
    }

    Skin skin(Vector3 at) const override
    {
        const Color color = sampled(at);
        // Dividing by alpha takes back the premultiplication, and the limit keeps the divisor
        // above zero.
        return {color * ((1.02f - 0.14f * ramp(22, 0, at.y)) / std::max(color.a, 0.01f)), {0, 0, 1}};
    }

private:
    Color sampled(Vector3 at) const // It is premultiplied, and mixed from the four nearest pixels.
    {
        // Colours belong to pixel centres, hence the half pixel, and y is turned over because the
        // top row comes first. At width 10, x = 0 gives 4.5, midway between columns 4 and 5.
        const float x = at.x / step.x + pixels->width / 2.0f - 0.5f, y = pixels->height - at.y / step.y - 0.5f;
        const int left = below(x), top = below(y);
        const auto pixel = [&](int column, int row) {
            if (column < 0 || row < 0 || column >= pixels->width || row >= pixels->height) return Color{0, 0, 0, 0};
            return Color::hex(pixels->at(column, row), (pixels->at(column, row) >> 24) / 255.0f);
        };
        const auto line = [&](int row) { return pixel(left, row).mixedWith(pixel(left + 1, row), x - left); };
        return line(top).mixedWith(line(top + 1), y - top);
    }

    // The picture is shared with its other owners, not copied, and has to exist.
    std::shared_ptr<const Pixels> pixels;
    Vector2 step;
};
}

std::shared_ptr<Solid> Solid::glyph(std::shared_ptr<const Pixels> pixels, float unitsPerPixel)
{
    return std::make_shared<GlyphSolid>(std::move(pixels), unitsPerPixel);
}

}
