#include "world/board_view/fog_lifting.h"

#include "engine/draw/model_math.h"
#include "engine/ui/clip.h"
#include "world/art/hud/hud_art.h"
#include "world/art/island/fog_art.h"
#include "world/board_view/cloud_item.h"
#include "world/board_view/cloud_widget.h"
#include "world/iso/iso_transform.h"
#include "world/iso/isometric.h"

namespace quarrytide {

namespace {
constexpr float liftingSeconds = 1; // The zone's objects are destroyed a second after the lifting has begun.
constexpr float longestHeadStart = 0.25f; // The middle goes so many seconds before the rim.

// How one cloud leaves. Places count in the frames of a cloud's picture, from the zone's centre.
struct CloudDeparture {
    CloudDeparture(const CloudItem& cloud, Vector3 centre)
        : cell(cloud.mergePointPos())
    {
        const Vector2 offset = Isometric::IsoToScreen(cloud.position() - centre) / IsoTransform::ScaleCoeff;
        from = {offset.x / FogArt::width, offset.y / FogArt::height};
        start = longestHeadStart * std::min(from.length(), 1.0f);
    }
    Vector2 placeAfter(float share) const { return from + (from * 0.55f + Vector2{0, 0.4f}) * share; }
    float chance(int draw) const { return scatter(cell.x, cell.y, draw); } // From 0 to 1, and fixed for the cell.

    MergePoint cell;
    Vector2 from;
    float start = 0;
};

Clip::Layer veilLayer(const CloudDeparture& way, const Own<Picture>& picture)
{
    return {picture,
        {{.time = 0, .position = way.from}, {.time = way.start, .position = way.from},
            {.time = way.start + 0.45f, .position = way.placeAfter(0.4f), .alpha = 0}}};
}

Clip::Layer billowLayer(const CloudDeparture& way)
{
    const Vector2 stray = Vector2{way.chance(3) - 0.5f, way.chance(4) - 0.5f} * 0.3f;
    const float size = 0.8f + 0.4f * way.chance(5);
    return {FogArt::heavy(way.cell, FogArt::Height::Middle),
        {{.time = way.start, .position = way.from + stray, .scale = 0.5f * size, .alpha = 0},
            {.time = way.start + 0.2f, .position = way.placeAfter(0.25f) + stray, .scale = size, .alpha = 0.95f},
            {.time = way.start + 0.75f, .position = way.placeAfter(1) + stray, .scale = 1.15f * size, .alpha = 0}}};
}

Clip::Layer sparkLayer(const CloudDeparture& way)
{
    const float start = way.start + 0.15f + 0.15f * way.chance(1);
    const Vector2 from = way.from + Vector2{0.3f * way.chance(2) - 0.15f, 0};
    return {HudArt::sparkle(),
        {{.time = start, .position = from, .scale = 0},
            {.time = start + 0.15f, .position = from + Vector2{0, 0.12f}, .scale = 0.26f},
            {.time = start + 0.45f, .position = from + Vector2{0, 0.3f}, .scale = 0}}};
}
}

Own<const Clip> FogLifting::clipOf(const CloudWidget& zone)
{
    const auto clip = make<Clip>(Clip{.name = "Fog lifting", .length = liftingSeconds});
    std::vector<Clip::Layer> billows, sparks;
    for (const auto& cloud : zone.clouds) {
        const CloudDeparture way(*cloud, zone.center);
        clip->layers.push_back(veilLayer(way, cloud->lightSprite));
        // Every other cell is enough to fill the air.
        if ((way.cell.x + way.cell.y) % 4 == 0)
            billows.push_back(billowLayer(way));
        else
            sparks.push_back(sparkLayer(way));
    }
    const auto height = [](const Clip::Layer& layer) { return layer.keys.front().position.y; };
    std::ranges::sort(billows, std::ranges::greater(), height); // From the back to the front.
    clip->layers.insert(clip->layers.end(), billows.begin(), billows.end());
    clip->layers.insert(clip->layers.end(), sparks.begin(), sparks.end());
    return clip;
}

}
