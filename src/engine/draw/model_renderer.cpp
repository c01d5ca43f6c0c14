/*
 * Turns a list of solids into a picture and a ground shadow, or into an outline polygon. A full
 * rendering aims the sun's rays, traces the solids from the eye and from the sun into depth maps,
 * derives the darkening of the ground from both and only then picks colors, so each step relies on
 * what the earlier ones stored. The outline needs just the eye's pass. Depths count along the ray
 * towards the viewer: a larger one is nearer.
 */
#include "engine/draw/model_renderer.h"

namespace quarrytide {

namespace {
// Shades faces by their angle only; cast shadows follow toShadowSun.
const Vector3 toSun = unit({-0.22f, 1, 0.62f});
const Vector3 toShadowSun = unit({-0.2f, 1, 0.3f}); // It stands higher, so that shadows stay on their own cell.
// Halfway between the eye and a light, so normals close to it shine. {1, 1, 1} is where the eye
// stands at the board's pitch; the glint does not follow other pitches.
const Vector3 toGlint = unit(unit({1, 1, 1}) + unit({-0.4f, 0.8f, 0.9f}));
constexpr Color sunColor{1.13f, 1.08f, 0.97f}, skyColor{0.68f, 0.66f, 0.81f};

// Keeps a running sum of 2 * radius + 1 values, so the cost does not grow with the radius. The sum
// starts one step left of the row, and places beyond an end repeat the end's value.
void blurRows(const std::vector<float>& from, std::vector<float>& to, int width, int height, int radius)
{
    const float share = 1.0f / (2 * radius + 1);
    for (int y = 0; y < height; ++y) {
        const auto at = [row = &from[y * width], width](int x) { return row[std::clamp(x, 0, width - 1)]; };
        float sum = 0;
        for (int x = -radius - 1; x < radius; ++x) sum += at(x);
        for (int x = 0; x < width; ++x) {
            sum += at(x + radius) - at(x - radius - 1);
            to[y * width + x] = sum * share;
        }
    }
}

// All columns go down side by side, so that the memory is read in its own order.
void blurColumns(const std::vector<float>& from, std::vector<float>& to, int width, int height, int radius)
{
    const float share = 1.0f / (2 * radius + 1);
    const auto row = [&](int y) { return &from[std::clamp(y, 0, height - 1) * width]; };
    std::vector<float> sums(width);
    for (int y = -radius - 1; y < radius; ++y)
        for (int x = 0; x < width; ++x) sums[x] += row(y)[x];
    for (int y = 0; y < height; ++y) {
        const float *entering = row(y + radius), *leaving = row(y - radius - 1);
        for (int x = 0; x < width; ++x) {
            sums[x] += entering[x] - leaving[x];
            to[y * width + x] = sums[x] * share;
        }
    }
}

// Two passes turn the flat box into a tent, which looks softer. The result ends up in values
// again.
void boxBlur(std::vector<float>& values, int width, int height, int radius)
{
    std::vector<float> halfway(values.size());
    for (int pass = 0; pass < 2; ++pass) {
        blurRows(values, halfway, width, height, radius);
        blurColumns(halfway, values, width, height, radius);
    }
}
}

// ---- Rays ---------------------------------------------------------------------------------------------------------

void ModelRenderer::View::clear()
{
    depth.assign(width * height, Solid::missed);
    solid.assign(width * height, 0);
}

// The inverse of start(): whole numbers are the borders of samples, and their centres lie at 0.5.
// Depth along the ray has no influence.
Vector2 ModelRenderer::View::sample(Vector3 at) const
{
    return Vector2{dot(at, right) - topLeft.x, topLeft.y - dot(at, up)} * (1 / step);
}

void ModelRenderer::View::trace(const Solid& traced, uint16_t number)
{
    const auto reach = [&](Vector3 direction) { return sample(traced.farthestInModel(direction)); };
    const int left = std::max(0, below(reach(right * -1).x) - 1), top = std::max(0, below(reach(up).y) - 1);
    const int count = std::min(width, below(reach(right).x) + 2) - left;
    const int bottom = std::min(height, below(reach(up * -1).y) + 2);
    // A solid beside the view gives a negative count, which must not become a vector's size.
    if (count <= 0) return;

    const Placement& placement = traced.placement;
    const Vector3 along = placement.localDirection(right) * (step / placement.scale);
    // Divided by the scale, one unit along the local ray is still one unit of the model, so depths
    // of differently scaled solids can be compared.
    const Vector3 ray = placement.localDirection(toward) / placement.scale;
    std::vector<float> nears(count), fars(count);
    for (int y = top; y < bottom; ++y) {
        const Vector3 first = placement.localPoint(start(left + 0.5f, y + 0.5f));
        const int row = y * width + left;
        std::ranges::fill(nears, 1e4f);
        // What is already stored serves as the far limit, so hidden parts drop out before the
        // costly entry().
        for (int i = 0; i < count; ++i) fars[i] = std::max(depth[row + i], -1e4f);
        for (const auto& [normal, offset] : traced.planes) {
            // A ray parallel to a plane gets a tiny slant instead of a division by zero. If it
            // runs 2 units inside, begin is 200000 and limits nothing; 2 units outside, it is
            // -200000 and the ray misses.
            const float slant = dot(normal, ray), facing = std::abs(slant) < 1e-5f ? 1e-5f : slant;
            const float begin = (offset - dot(normal, first)) / facing, change = -dot(normal, along) / facing;
            if (facing > 0)
                for (int i = 0; i < count; ++i) nears[i] = std::min(nears[i], begin + change * i);
            else
                for (int i = 0; i < count; ++i) fars[i] = std::max(fars[i], begin + change * i);
        }
        for (int i = 0; i < count; ++i) {
            if (nears[i] <= fars[i]) continue;
            const float entry = traced.entry(first + along * i, ray, nears[i], fars[i]);
            // Nothing compares depths here, so entry() has to stay within the limits it was given.
            if (entry != Solid::missed) depth[row + i] = entry, solid[row + i] = number;
        }
    }
}

ModelRenderer::Gaze::Gaze(float pitch)
    : right(unit({1, 0, -1}))
{
    // At 35.26439 degrees toEye is {1, 1, 1} / 1.732, and up times pictureUnitsPerModelUnit gives
    // the factors of Model::onScreen: 0.8165 * 1.41421 = 1.1547 for y.
    const Vector3 level = unit({1, 0, 1}), upright{0, 1, 0};
    const float sine = std::sin(radians(pitch)), cosine = std::cos(radians(pitch));
    up = upright * cosine - level * sine;
    toEye = level * cosine + upright * sine;
}

ModelRenderer::ModelRenderer(
    std::span<const std::shared_ptr<Solid>> solids, const Rect& area, float pixelsPerUnit, float pitch)
    : solids(solids)
    , pixelsPerUnit(pixelsPerUnit)
    , width(std::lround(area.width * pixelsPerUnit))
    , height(std::lround(area.height * pixelsPerUnit))
{
    const Gaze gaze(pitch);
    // A step is half a pixel in model units. With 2 pixels per unit, an area 200 wide has 400
    // pixels and 800 samples of 0.1768, which is 141.4 model units.
    eye = {gaze.right, gaze.up, gaze.toEye, Vector2{area.x, area.y + area.height} / pictureUnitsPerModelUnit,
        0.5f / (pixelsPerUnit * pictureUnitsPerModelUnit), 2 * width, 2 * height};
}

// The sun's view covers just the model.
void ModelRenderer::aimSun()
{
    const auto reach = [&](Vector3 direction) {
        float farthest = 0;
        for (const auto& solid : solids)
            farthest = std::max(farthest, dot(solid->farthestInModel(direction), direction));
        // The margin keeps the neighbours that sunlight() reads inside the view.
        return farthest + 3;
    };
    const Vector3 right = sideOf(toShadowSun), up = cross(toShadowSun, right);
    const Vector2 topLeft{-reach(right * -1), reach(up)};
    // Two pixels wide, but at most 0.9: at 1 pixel per unit 1.41 is cut to 0.9, at 4 it is 0.35.
    const float step = std::min(0.9f, 4 * eye.step);
    sun = {right, up, toShadowSun, topLeft, step, below((reach(right) - topLeft.x) / step),
        below((topLeft.y + reach(up * -1)) / step)};
}

Model::Layers ModelRenderer::render()
{
    if (width <= 0 || height <= 0) return {};
    aimSun();
    traceSolids(eye, Solid::Role::ShadowOnly);
    traceSolids(sun, Solid::Role::Glyph);
    measureGround();
    return {shadow(), body()};
}

void ModelRenderer::traceSolids(View& view, Solid::Role unseen)
{
    view.clear();
    // A solid that only equals the stored depth is skipped, so the one added later wins a tie.
    // Numbers stop at 1 because 0 means empty.
    for (size_t number = solids.size(); number > 0; --number) { // Later solids mostly lie in front and save work.
        Solid& solid = *solids[number - 1];
        solid.prepare();
        if (solid.role != unseen) view.trace(solid, number);
    }
}

// It goes down the left edge and up the right one.
std::vector<Vector2> ModelRenderer::silhouette()
{
    traceSolids(eye, Solid::Role::ShadowOnly);
    const auto onScreen = [this](int column, int row) {
        return (eye.topLeft + Vector2{column * eye.step, row * -eye.step}) * pictureUnitsPerModelUnit;
    };
    std::vector<Vector2> left, right;
    for (int row = 0; row < eye.height; ++row) {
        const uint16_t* samples = &eye.solid[row * eye.width];
        int first = 0, end = eye.width;
        while (first < end && samples[first] == 0) ++first;
        // Besides skipping empty rows, this guarantees that the next loop finds a sample to stop
        // at.
        if (first == end) continue;
        while (samples[end - 1] == 0) --end;
        // Both borders of the row are added, so the polygon has steps and covers whole samples.
        // Gaps within a row are filled.
        for (const int edge : {row, row + 1}) {
            left.push_back(onScreen(first, edge));
            right.push_back(onScreen(end, edge));
        }
    }
    left.insert(left.end(), right.rbegin(), right.rend());
    return left;
}

// ---- Light --------------------------------------------------------------------------------------------------------

// The ground gets dark under the model's shadow and around its foot.
void ModelRenderer::measureGround()
{
    surroundings.resize(width * height);
    groundShade.resize(width * height);
    for (int y = 0, i = 0; y < height; ++y)
        for (int x = 0; x < width; ++x, ++i) {
            const Vector3 start = eye.start(2 * x + 1, 2 * y + 1);
            // The ray's depth where it meets y = 0. The eye must look down, or toward.y would not
            // be positive.
            const float ground = -start.y / eye.toward.y, depth = eye.depth[2 * y * eye.width + 2 * x];
            const Vector3 floor = start + eye.toward * ground;
            const Vector2 place = sun.sample(floor);
            const bool inView = place.x >= 0 && place.y >= 0 && place.x < sun.width && place.y < sun.height;
            const float cover =
                inView ? sun.depth[below(place.y) * sun.width + below(place.x)] - dot(floor, toShadowSun) : 0;
            // Full up to 4 units in front of the ground, half at 15, none from 26 on. It arises on
            // the solid's own pixels; the blur carries it onto the ground beside them.
            const float contact = depth == Solid::missed ? 0 : ramp(26, 4, depth - ground);
            surroundings[i] = std::max(depth, ground);
            groundShade[i] = (cover > 0 ? 0.12f + 0.28f * ramp(130, 20, cover) : 0) + 0.42f * contact;
        }
    const int radius = std::lround(3.5f * pixelsPerUnit);
    boxBlur(surroundings, width, height, radius);
    boxBlur(groundShade, width, height, radius);
}

float ModelRenderer::sunlight(Vector3 at) const
{
    const Vector2 place = sun.sample(at) - Vector2{0.5f, 0.5f};
    const int x = below(place.x), y = below(place.y);
    if (x < 0 || y < 0 || x + 1 >= sun.width || y + 1 >= sun.height) return 1;
    const float own = dot(at, toShadowSun);
    // A blocker up to 1 unit nearer to the sun is ignored, or surfaces would shade themselves. At
    // 2 units 0.6 of the light is left, at 3.5 none. Mixing these shares rather than the depths
    // keeps shadow edges soft.
    const auto open = [&](int index) { return std::clamp(1.4f - (sun.depth[index] - own) * 0.4f, 0.0f, 1.0f); };
    const auto line = [&](int first) { return open(first) + (open(first + 1) - open(first)) * (place.x - x); };
    const float upper = line(y * sun.width + x);
    return upper + (line((y + 1) * sun.width + x) - upper) * (place.y - y);
}

// A point that is sunk below its surroundings lies in a crease and gets dark.
Color ModelRenderer::lit(const Solid& solid, Vector3 at, float sunk) const
{
    const Solid::Skin skin = solid.skin(solid.placement.localPoint(at));
    Color color = skin.color;
    if (solid.role == Solid::Role::Glyph) return color;
    for (const auto& [placement, distance, rgb] : solid.marks) {
        // The distance in pixels, shifted by half: a mark covers 0.5 on its edge and everything
        // from half a pixel inside. Later marks cover earlier ones.
        const float inside = 0.5f - distance(placement.localPoint(at)) * placement.scale / (2 * eye.step);
        if (inside > 0) color = color.mixedWith(Color::hex(rgb), std::min(inside, 1.0f));
    }

    const Vector3 normal = solid.placement.direction(skin.normal);
    // Light reaches a little past the edge of the lit side, and a quarter of it remains in full
    // shadow. Starting 1.6 units off the surface avoids its own shadow.
    const float direct = ramp(-0.35f, 0.95f, dot(normal, toSun)) * (0.25f + 0.75f * sunlight(at + normal * 1.6f));
    const float open = (1 - 0.36f * ramp(0.5f, 10, sunk)) * (0.86f + 0.14f * ramp(0, 20, at.y));
    const Color shade = color * color.mixedWith({}, 0.62f) * skyColor; // Shade is cool and saturated, never grey.
    const Color matt = shade.mixedWith(color * sunColor, direct * open) * (0.45f + 0.55f * open);

    const float rim = ramp(0.5f, 0.05f, dot(normal, eye.toward)) * ramp(-0.3f, 0.6f, dot(normal, eye.up));
    const float glint = 0.2f * skin.edge * ramp(-0.1f, 0.6f, normal.y) + 0.22f * rim
        + solid.stuff.gloss * 0.6f * ramp(0.93f, 0.985f, dot(normal, toGlint));
    // Glow comes last and leads back to the plain color, undoing light and shade alike.
    return matt.mixedWith(Color::hex(0xfffbe8), std::min(glint * open, 1.0f)).mixedWith(color, solid.stuff.glow);
}

// The shadow fades out towards the picture's edges, so that no cut shows.
Pixels ModelRenderer::shadow() const
{
    const Color color = Color::hex(0x16402e);
    const float fade = shadowReach * pixelsPerUnit;
    Pixels pixels(width, height);
    for (int y = 0, i = 0; y < height; ++y)
        for (int x = 0; x < width; ++x, ++i) {
            if (groundShade[i] < 0.004f) continue;
            // The right edge, where the shadow falls, fades over the full reach, the others over a
            // quarter of it.
            const float inside = ramp(0, fade, width - x) * ramp(0, fade / 4, std::min({x, y, height - y}));
            pixels.data[i] = packed(color * (groundShade[i] * inside));
        }
    return pixels;
}

Pixels ModelRenderer::body() const
{
    Pixels pixels(width, height);
    for (int y = 0, i = 0; y < height; ++y)
        for (int x = 0; x < width; ++x, ++i) {
            Color sum{0, 0, 0, 0}, last;
            uint16_t lastSolid = 0;
            for (int part = 0; part < 4; ++part) { // Samples of one solid share their color.
                const int column = 2 * x + (part & 1), row = 2 * y + part / 2, index = row * eye.width + column;
                const uint16_t number = eye.solid[index];
                if (number == 0) continue;
                if (number != lastSolid) {
                    const float depth = eye.depth[index];
                    // The same sample centre as in trace(), so that the point lies on the surface
                    // that was hit.
                    const Vector3 at = eye.start(column + 0.5f, row + 0.5f) + eye.toward * depth;
                    const Color color = lit(*solids[number - 1], at, surroundings[i] - depth);
                    last = {std::min(color.r, 1.0f), std::min(color.g, 1.0f), std::min(color.b, 1.0f), 1};
                }
                lastSolid = number;
                // Empty samples add nothing, so two hits out of four give an opacity of 0.5 with
                // the color already multiplied by it.
                sum = sum + last * 0.25f;
            }
            if (lastSolid) pixels.data[i] = packed(sum);
        }
    return pixels;
}

}
