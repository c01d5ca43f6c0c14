/*
 * Builds the one-second clip in which the fog of a zone blows away. Each cloud becomes a
 * CloudDeparture, which works out its place, its start and its chance values, and from these come
 * one veil layer and one spark layer. The timings are chosen so that even the last layer ends
 * within the clip.
 */
#include "world/board_view/fog_lifting.h"

#include "engine/draw/model_math.h"
#include "engine/ui/clip.h"
#include "world/art/hud/hud_art.h"
#include "world/art/island/fog_art.h"
#include "world/board_view/cloud_item.h"
#include "world/board_view/cloud_widget.h"
#include "world/iso/iso_transform.h"
#include "world/iso/isometric.h"

#include <algorithm>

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
        // A cloud at {0.3, 0.4} frames is 0.5 away and starts at 0.125 seconds. The cap of 1 holds
        // farther clouds at 0.25, as a later start would run past the end of the clip.
        start = longestHeadStart * std::min(from.length(), 1.0f);
    }
    // With a share of 1, a cloud at {1, 0} ends at {1.55, 0.4}. One at the very centre has no
    // outward part and only gains in y.
    Vector2 placeAfter(float share) const { return from + (from * 0.55f + Vector2{0, 0.4f}) * share; }
    float chance(int draw) const { return scatter(cell.x, cell.y, draw); } // From 0 to 1, and fixed for the cell.

    MergePoint cell;
    Vector2 from;
    float start = 0;
};

Clip::Layer veilLayer(const CloudDeparture& way, const Own<Picture>& picture)
{
    const float reach = 0.7f + 0.5f * way.chance(3);
    // The first two keys hold the cloud still until its start. The latest veil is gone at 0.25 +
    // 0.7 = 0.95 seconds.
    return {picture,
        {{.time = 0, .position = way.from}, {.time = way.start, .position = way.from},
            {.time = way.start + 0.7f, .position = way.placeAfter(reach), .alpha = 0}}};
}

Clip::Layer sparkLayer(const CloudDeparture& way)
{
    // The latest spark starts at 0.25 + 0.3 = 0.55 seconds and has shrunk to nothing at 1, just as
    // the clip ends.
    const float start = way.start + 0.3f * way.chance(1);
    const Vector2 from = way.from + Vector2{0.3f * way.chance(2) - 0.15f, 0};
    return {HudArt::sparkle(),
        {{.time = start, .position = from, .scale = 0},
            {.time = start + 0.15f, .position = from + Vector2{0, 0.12f}, .scale = 0.16f + 0.14f * way.chance(4)},
            {.time = start + 0.45f, .position = from + Vector2{0, 0.3f}, .scale = 0}}};
}
}

Own<const Clip> FogLifting::clipOf(const CloudWidget& zone)
{
    const auto clip = make<Clip>(Clip{.name = "Fog lifting", .length = liftingSeconds});
    for (const auto& cloud : zone.clouds) clip->layers.push_back(veilLayer({*cloud, zone.center}, cloud->lightSprite));
    // A second pass puts all sparks after all veils in the list of layers. A single loop would mix
    // them.
    for (const auto& cloud : zone.clouds) clip->layers.push_back(sparkLayer({*cloud, zone.center}));
    return clip;
}

}
