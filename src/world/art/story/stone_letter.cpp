#include "world/art/story/stone_letter.h"

#include "engine/draw/model_math.h"

namespace quarrytide {

// A letter's shape, and what the work has done to its stone. Units are hundredths of its height.
struct StoneLetter::Cut {
    float gap; // between it and the letter before
    float width;
    Outline outline, hole;
    Outline notches; // points on the edge where a splinter is missing
    Outline crack; // from its wide end to its narrow one
};

const StoneLetter::Cut StoneLetter::cuts[] = {
    // Q: the wave is its tail.
    {0, 86, {{22, 0}, {64, 0}, {86, 23}, {86, 76}, {64, 100}, {24, 100}, {0, 77}, {0, 22}},
        {{34, 24}, {52, 24}, {61, 33}, {61, 67}, {52, 76}, {34, 76}, {25, 67}, {25, 33}}, {{1, 80}, {70, 97}, {2, 18}},
        {{12, 66}, {17, 58}, {11, 50}, {15, 42}}},
    // U
    {11, 78,
        {{20, 0}, {58, 0}, {78, 21}, {78, 95}, {72, 100}, {53, 100}, {53, 34}, {46, 26}, {32, 26}, {25, 34}, {25, 100},
            {0, 100}, {0, 21}},
        {}, {{0, 58}, {54, 100}, {79, 40}}, {{67, 98}, {63, 88}, {68, 80}, {64, 71}}},
    // A
    {10, 88, {{0, 0}, {26, 0}, {31, 17}, {57, 17}, {62, 0}, {88, 0}, {61, 100}, {32, 100}, {27, 95}},
        {{36, 37}, {52, 37}, {46, 74}, {42, 74}}, {{62, 98}, {12, 42}}, {}},
    // R
    {11, 82,
        {{0, 0}, {25, 0}, {25, 30}, {33, 30}, {52, 0}, {82, 0}, {65, 35}, {80, 50}, {80, 82}, {62, 100}, {5, 100},
            {0, 94}},
        {{25, 51}, {47, 51}, {55, 58}, {55, 72}, {48, 79}, {25, 79}}, {{81, 62}, {0, 30}},
        {{42, 101}, {47, 92}, {42, 85}, {46, 80}}},
    // R
    {11, 82, {{0, 0}, {25, 0}, {25, 30}, {33, 30}, {52, 0}, {82, 0}, {65, 35}, {80, 50}, {80, 82}, {62, 100}, {0, 100}},
        {{25, 51}, {47, 51}, {55, 58}, {55, 72}, {48, 79}, {25, 79}}, {{72, 91}, {-1, 44}},
        {{69, 4}, {63, 12}, {65, 20}, {58, 27}}},
    // Y
    {7, 80, {{27, 0}, {53, 0}, {53, 37}, {82, 100}, {54, 100}, {40, 66}, {26, 100}, {-2, 100}, {27, 37}}, {},
        {{80, 96}, {12, 70}}, {}},
    // T
    {7, 76, {{25, 0}, {51, 0}, {51, 75}, {76, 75}, {76, 100}, {0, 100}, {0, 75}, {25, 75}}, {},
        {{0, 78}, {58, 101}, {51, 30}}, {{20, 100}, {24, 92}, {31, 88}, {33, 80}}},
    // I
    {11, 27, {{0, 0}, {27, 0}, {27, 100}, {6, 100}, {0, 95}}, {}, {{28, 60}, {-1, 22}}, {}},
    // D
    {11, 82, {{0, 0}, {58, 0}, {82, 24}, {82, 76}, {58, 100}, {0, 100}},
        {{25, 24}, {47, 24}, {57, 34}, {57, 66}, {47, 76}, {25, 76}}, {{2, 98}, {83, 44}}, {}},
    // E
    {11, 68,
        {{0, 0}, {68, 0}, {68, 23}, {25, 23}, {25, 39}, {60, 39}, {60, 61}, {25, 61}, {25, 77}, {68, 77}, {68, 94},
            {62, 100}, {0, 100}},
        {}, {{61, 42}, {0, 34}, {66, 4}}, {{0, 70}, {9, 66}, {12, 58}, {20, 56}}},
};

namespace {
constexpr Vector2 blockDepth{4, -14}; // the way to the back of a block, which is seen from a little below

// The light comes from the upper left, as it does on the models.
Color sunlit(const Color& stone, Vector3 normal)
{
    static const Vector3 toSun = unit({-0.48f, 0.78f, 0.66f});
    constexpr Color sun{1.08f, 1.04f, 0.97f}, sky{0.82f, 0.66f, 0.66f};
    const Color shade = stone * stone.mixedWith({}, 0.62f) * sky;
    const Color color = shade.mixedWith(stone * sun, ramp(-0.35f, 0.95f, dot(normal, toSun)));
    return {std::min(color.r, 1.0f), std::min(color.g, 1.0f), std::min(color.b, 1.0f)};
}

// A flat place that the chisel has left on a face.
struct Facet {
    float height = 0; // at the point that was asked for
    Vector2 slope;
    float chance = 0; // the same all over the facet
};

// Facets lie around scattered points, and everything belongs to the nearest of them.
Facet facetAt(Vector2 point, int seed)
{
    constexpr float step = 31;
    const int column = below(point.x / step), row = below(point.y / step);
    float nearest = 1e9f;
    Facet facet;
    for (int y = row - 1; y <= row + 1; ++y)
        for (int x = column - 1; x <= column + 1; ++x) {
            const auto chance = [=](int kind) { return scatter(x, y, seed + 20 * kind); };
            const Vector2 way = point - Vector2{x + chance(0), y + chance(1)} * step;
            if (dot(way, way) >= nearest) continue;
            nearest = dot(way, way);
            const Vector2 slope = Vector2{chance(2) - 0.5f, chance(3) - 0.5f} * 0.42f;
            facet = {dot(slope, way), slope, chance(4)};
        }
    return facet;
}

// The way in which the shape's edge is nearest, from inside.
Vector2 wayOut(const Shape& shape, Vector2 point)
{
    constexpr float step = 0.5f;
    const float here = shape.distance(point);
    return Vector2{shape.distance(point + Vector2{step, 0}) - here, shape.distance(point + Vector2{0, step}) - here}
    / step;
}
}

Vector2 StoneLetter::arch(float x)
{
    constexpr float radius = 4000, middle = 690, top = 136;
    return {x, top - radius + std::sqrt(radius * radius - (x - middle) * (x - middle))};
}

std::vector<StoneLetter> StoneLetter::gameName()
{
    constexpr Vector2 unitSize{1.5f, 1.76f};
    std::vector<StoneLetter> letters;
    float x = 40;
    for (const Cut& cut : cuts) {
        const int number = static_cast<int>(letters.size());
        x += (cut.gap + cut.width / 2) * unitSize.x;
        // No two blocks are quite alike, and the outer ones frame the name.
        const bool isOuter = number == 0 || number + 1 == std::size(cuts);
        const float size = (isOuter ? 1.07f : 1) + 0.04f * (scatter(number, 3) - 0.5f);
        const float lean = (arch(x + 1).y - arch(x).y) * 57.3f + 2.4f * (scatter(number, 5) - 0.5f);
        const Transform2 upright{{unitSize.x * size, 0}, {0, unitSize.y * size}, {}};
        letters.push_back(StoneLetter(cut, number, Transform2::turned(lean, arch(x)) * upright));
        x += cut.width / 2 * unitSize.x;
    }
    return letters;
}

StoneLetter::StoneLetter(const Cut& cut, int number, const Transform2& place)
    : cut(cut)
    , number(number)
    , place(place)
    , face(Shape::polygon(placed(cut.outline), 3))
    , contour(face.grown(8))
{
    if (!cut.hole.empty()) {
        const Shape hole = Shape::polygon(placed(cut.hole));
        face = face - hole, contour = contour - hole.grown(-4);
    }
    for (const Vector2 at : placed(cut.notches)) notches.push_back({at, unit(wayOut(face, at))});
}

StoneLetter::Outline StoneLetter::placed(Outline points) const
{
    for (Vector2& point : points) point = place.apply({point.x - cut.width / 2, point.y});
    return points;
}

void StoneLetter::paintShadow(Painter& painter) const
{
    painter.shadow(contour, Color::hex(0x14395a, 0.5f), 16, {10, -28});
}

void StoneLetter::paintContour(Painter& painter) const
{
    for (const float share : {0.0f, 0.5f, 1.0f}) painter.fill(contour.moved(blockDepth * share), Color::hex(0x40200f));
}

void StoneLetter::paint(Painter& painter) const
{
    constexpr int layers = 12;
    for (int layer = layers; layer > 0; --layer) {
        const float share = static_cast<float>(layer) / layers;
        painter.fill(face.moved(blockDepth * share), Color::hex(0xa05c34).mixedWith(Color::hex(0x6a3620), share));
    }
    painter.fill(face.bounds(), [&](Vector2 point) {
        const float cover = 0.5f - face.distance(point) / painter.pixelSize();
        return cover <= 0 ? Color{0, 0, 0, 0} : colorAt(point).withAlpha(std::min(cover, 1.0f));
    });
}

// Of all planes that reach a point, the lowest is the stone's surface: a facet of the face, the bevel along the edge,
// or a side of a notch.
StoneLetter::Surface StoneLetter::surfaceAt(Vector2 point) const
{
    const Facet facet = facetAt(point, number);
    const Vector2 edge = wayOut(face, point);
    const float steep = 0.85f + 0.35f * facet.chance;
    const float bevel = -face.distance(point) * steep, top = 11 + facet.height;
    const float onBevel = ramp(0.7f, -0.7f, bevel - top);
    Surface surface{edge * (steep * onBevel) - facet.slope * (1 - onBevel),
        ramp(1.8f, 0.2f, std::abs(bevel - top)) * ramp(0.1f, 0.9f, dot(edge, Vector2{-0.53f, 0.85f}))};

    float lowest = std::min(top, bevel);
    for (const auto& [at, outwards] : notches) {
        const Vector2 off = point - at, along{-outwards.y, outwards.x};
        const Vector2 down = outwards * 0.8f - along * (dot(off, along) < 0 ? -0.9f : 0.9f);
        const float side = -dot(off, down) - 7;
        if (side >= lowest) continue;
        lowest = side;
        surface.slope = down;
    }
    return surface;
}

// Sandstone lies in layers.
Color StoneLetter::stoneAt(Vector2 inCut) const
{
    const float layers = (inCut.y + 2.5f * std::sin(inCut.x * 0.09f + number)) / 31, inLayer = layers - below(layers);
    return Color::hex(0xfff8ea)
        .mixedWith(Color::hex(0xffd8a6), ramp(95, 0, inCut.y))
        .mixedWith(Color::hex(0xe89c68), 0.16f * ramp(0.6f, 0.64f, inLayer) * ramp(1, 0.96f, inLayer));
}

Color StoneLetter::colorAt(Vector2 point) const
{
    const Color glint = Color::hex(0xfffbe8);
    const Vector2 inCut = place.undo(point) + Vector2{cut.width / 2, 0};
    const Surface surface = surfaceAt(point);
    Color color = sunlit(stoneAt(inCut), unit({surface.slope.x, surface.slope.y, 1}));
    color = color.mixedWith(glint, 0.75f * surface.ridge);
    for (size_t i = 1; i < cut.crack.size(); ++i) { // Its far edge catches the light.
        const Shape part = Shape::line(cut.crack[i - 1], cut.crack[i], 2.2f - 0.55f * i);
        color = color.mixedWith(glint, 0.7f * ramp(0.7f, -0.3f, part.distance(inCut + Vector2{-1.1f, 0.9f})))
                    .mixedWith(Color::hex(0x8a4c34), ramp(0.6f, -0.2f, part.distance(inCut)));
    }
    return color;
}

}
