/*
 * Paints the pictures of heavy fog, light fog and clouds out of heaps of overlapping round
 * billows, each heap shaded as one surface. A cell's coordinates choose one of a few variants, and
 * a picture is registered under a name the first time it is asked for, so cells with the same
 * variant and height share it. Shapes come from scatter with fixed seeds, never from a running
 * random state, so a variant looks the same whenever it is painted.
 */
#include "world/art/island/fog_art.h"

#include "engine/draw/art.h"
#include "world/art/island/ground_math.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
constexpr int fogVariants = 6;
// The middle is {200, 160}, and y grows upwards. The highest heap, with a rise of 144, is 88 + 144
// * 0.58 = 171.5 wide to each side; strayed 20 to the left it begins at x = 8.5, and its top stays
// below 304. Larger numbers in paintHeavyFog soon run over the frame.
constexpr Vector2 fogFrame{FogArt::width, FogArt::height};

// A heap of round billows. It is crisp on top and hazy below, and lit like the models: warm from the upper left, and
// lilac in the shade.
class CloudHeap {
public:
    CloudHeap(Vector2 foot, Vector2 radii, int seed)
        : low(foot.y - 0.5f * radii.x)
        , top(foot.y + radii.y)
        , area{foot.x - radii.x - 2, low - 0.25f * radii.x, 2 * radii.x + 4, radii.y + 0.75f * radii.x + 2}
    {
        // Higher heaps need more billows to keep their outline closed: 6 up to a height of 66, 7
        // up to 110, then 8.
        const int scallops = 6 + (radii.y > 66) + (radii.y > 110);
        for (int i = 0; i < scallops; ++i) {
            // The billows follow an arc from -0.1 to 3.24, a little more than a half circle, so
            // the outline dips below the foot at both ends. At a scatter of 0.5 the jitter cancels
            // out.
            const float angle = -0.1f + 3.34f * (i + 0.4f * scatter(seed, i, 1) - 0.2f) / (scallops - 1);
            const float size = radii.x * (0.15f + 0.14f * scatter(seed, i, 2) + 0.11f * std::sin(angle));
            // Taking the billow's own size off the radii keeps its outer edge on the ellipse of
            // the heap, and so within the painted area.
            const Vector2 reach{std::cos(angle) * (radii.x - size), std::sin(angle) * (radii.y - size)};
            billows.push_back({foot + reach, size});
        }
        // Three large billows fill the body, which the arc alone would leave hollow. The lowest
        // reaches 0.73 of the horizontal radius below the foot, less 0.2 of the height; the area
        // allows 0.75.
        for (const float x : {-0.45f, 0.45f, 0.0f})
            billows.push_back(
                {foot + Vector2{x * radii.x, 0.2f * radii.y - 0.25f * radii.x}, radii.x * (x == 0 ? 0.48f : 0.37f)});
    }

    // The haze is the width over which its underside fades out.
    void paint(Painter& painter, unsigned shade, float haze, float alpha = 1) const
    {
        // The soft rim widens with the pixel, so that the outline stays smooth in coarse
        // paintings.
        const float edge = 1.8f + painter.pixelSize();
        painter.fill(area, [&](Vector2 point) {
            const auto [depth, sunny] = surfaceAt(point);
            if (depth <= 0) return Color{0, 0, 0, 0};
            const float height = (point.y - low) / (top - low);
            const float light = 0.84f * ramp(0.1f, 0.98f, height) + 0.4f * sunny * ramp(0.2f, 0.75f, height);
            const Color color = Color::hex(shade)
                                    .mixedWith(Color::hex(0xeef1ff), ramp(-0.25f, 0.78f, light))
                                    .mixedWith(Color::hex(0xfffefc), ramp(0.6f, 1.05f, light));
            // The haze acts at the bottom only: none above 0.66 of the height, all of it below
            // 0.2. With a haze of 30 and a pixel of 1, alpha rises over 2.8 units at the top and
            // over 32.8 at the underside.
            return color.withAlpha(alpha * ramp(0, edge + haze * ramp(0.66f, 0.2f, height), depth));
        });
    }

private:
    struct Billow {
        Vector2 centre;
        float radius;
    };
    struct Surface {
        float depth = 0; // how far inside the heap a point lies
        float sunny = 0; // from -1 to 1
    };

    // Each billow has the say where it is thickest.
    Surface surfaceAt(Vector2 point) const
    {
        Surface surface;
        // Starts above zero so that a point outside all billows gives 0 instead of dividing by
        // zero.
        float weights = 1e-6f;
        for (const auto& [centre, radius] : billows) {
            const Vector2 off = point - centre;
            if (off.x * off.x + off.y * off.y >= radius * radius) continue;
            const float depth = radius - quickLength(off), weight = depth * depth + 1e-3f;
            surface.depth = std::max(surface.depth, depth);
            // The offset is measured along {-0.6, 0.8}, a unit vector to the upper left. Dividing
            // by the radius makes billows of every size equally bright on their sunny side.
            surface.sunny += weight * (0.8f * off.y - 0.6f * off.x) / radius;
            weights += weight;
        }
        surface.sunny /= weights;
        return surface;
    }

    float low, top;
    Rect area;
    std::vector<Billow> billows;
};

void paintHeavyFog(Painter& painter, FogArt::Height puffHeight, int variant)
{
    // Hem must not come here, as its value 3 lies past the end of the arrays; heavy() sends it to
    // paintFogHem. The seed differs for every pair of height and variant, from 0 to 17.
    const int storey = static_cast<int>(puffHeight), seed = storey * fogVariants + variant;
    const float rise = std::array{50, 74, 108}[storey] + std::array{12, 20, 36}[storey] * scatter(seed, 1);
    const float wide = 88 + rise * 0.58f, stray = std::array{24, 50, 40}[storey];
    const Vector2 foot = fogFrame / 2 + Vector2{stray * (scatter(seed, 2) - 0.5f), -stray * scatter(seed, 3) / 3};

    painter.shadow(
        Shape::ellipse({foot.x - wide + 26, foot.y - 74, 2 * wide - 36, 100}), Color::hex(0x28486a, 0.2f), 20);
    // The haze under the heap leaves no gap between neighbours.
    const Vector2 middle = fogFrame / 2;
    painter.shadow(Shape::ellipse({middle.x - 104, middle.y - 66, 208, 104}), Color::hex(0xc4cef4), 12);
    CloudHeap(foot, {wide, rise}, seed).paint(painter, 0xb4c0f0, 30);
    if (puffHeight == FogArt::Height::Tall)
        CloudHeap(foot + Vector2{variant % 2 ? 42.0f : -42.0f, -14}, {104, 66}, seed + 9).paint(painter, 0xbcc6f2, 30);
    if (puffHeight == FogArt::Height::Low) // It shows where the fog ends towards the coast.
        CloudHeap(middle + Vector2{variant % 2 ? 16.0f : -16.0f, -30}, {86, 34}, seed + 5).paint(painter, 0xc4cef4, 12);
}

// Crisp heaps along the two near edges of the cell, which throw a shadow on the ground before them.
void paintFogHem(Painter& painter, int variant)
{
    const Vector2 middle = fogFrame / 2;
    painter.shadow(Shape::ellipse({middle.x - 104, middle.y - 78, 220, 110}), Color::hex(0x28486a, 0.24f), 14);
    CloudHeap(middle + Vector2{0, 24}, {108, 50}, variant).paint(painter, 0xc4cef4, 20);
    int heap = 0;
    for (const Vector2 place : {Vector2{-56, 2}, {56, 2}, {0, -22}}) {
        // The counter rises before it is used, so the heaps have seeds 5, 10 and 15 above the
        // variant. The lowest heap is painted last because it stands in front.
        const Vector2 radii = Vector2{68, 38} * (0.9f + 0.2f * scatter(variant, ++heap, 4));
        CloudHeap(middle + place, radii, variant + 5 * heap).paint(painter, 0xd0d8f8, 2);
    }
}

void paintLightFog(Painter& painter, int variant)
{
    const Vector2 middle = fogFrame / 2;
    painter.shadow(Shape::ellipse({middle.x - 102, middle.y - 52, 204, 116}), Color::hex(0xf0f8ff, 0.4f), 26);
    // Variants 0 and 1 remain a bare veil. The wisp of the others grows with the number: 1.36
    // times the base size for 2, and 1.9 times for 5.
    if (variant < 2) return;
    const Vector2 foot = middle + Vector2{50 * scatter(variant, 1) - 25, 30 * scatter(variant, 2) - 20};
    CloudHeap(foot, Vector2{52, 27} * (1 + 0.18f * variant), variant).paint(painter, 0xe8f2ff, 7, 0.6f);
}

void paintCloud(Painter& painter, int variant)
{
    const auto heap = [&](int number, Vector2 place, Vector2 radii) {
        const Vector2 stray{40 * scatter(variant, number, 1) - 20, 10 * scatter(variant, number, 2)};
        CloudHeap(
            fogFrame / 2 + place + stray, radii * (0.8f + 0.3f * scatter(variant, number, 5)), 7 * variant + number)
            .paint(painter, 0xc4dcf8, 34);
    };
    heap(0, {-84, -34}, {74, 38});
    heap(1, {80, -38}, {74, 38});
    heap(2, {-6, -24}, {96, 70});
}

int fogVariantOn(MergePoint cell)
{
    // Depends on nothing but the cell, so its fog keeps its shape when the bank is built again. A
    // scatter of 0.5 gives variant 3.
    return static_cast<int>(scatter(cell.x, cell.y, 3) * fogVariants);
}

Own<Picture> fogPicture(const std::string& name, Picture::Paint paint)
{
    // A name that exists wins and the new paint function is dropped. So the name has to hold
    // everything that the painting depends on.
    if (!Art::find(name)) Art::add(name, fogFrame, std::move(paint));
    return Art::find(name);
}
}

Own<Picture> FogArt::heavy(MergePoint cell, Height puffHeight)
{
    const int variant = fogVariantOn(cell);
    return fogPicture(fmt::format("Heavy fog {}.{}", static_cast<int>(puffHeight), variant), [=](Painter& painter) {
        puffHeight == Height::Hem ? paintFogHem(painter, variant) : paintHeavyFog(painter, puffHeight, variant);
    });
}

Own<Picture> FogArt::cloud(int variant)
{
    return fogPicture(fmt::format("Cloud {}", variant), [=](Painter& painter) { paintCloud(painter, variant); });
}

Own<Picture> FogArt::light(MergePoint cell)
{
    const int variant = fogVariantOn(cell);
    return fogPicture(fmt::format("Light fog {}", variant), [=](Painter& painter) { paintLightFog(painter, variant); });
}

}
