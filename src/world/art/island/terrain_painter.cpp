#include "world/art/island/terrain_painter.h"

#include "engine/core/numbers.h"
#include "engine/draw/picture.h"
#include "world/art/island/fog_bank.h"
#include "world/art/island/ground_colors.h"
#include "world/art/island/terrain.h"

#include <algorithm>

namespace quarrytide {

TerrainPainter::TerrainPainter(std::shared_ptr<const Terrain> terrain, float pixelsPerUnit)
    : terrain(std::move(terrain))
    , pixelsPerUnit(pixelsPerUnit)
{
}

// The props come first, so that no time goes into ground that they hide.
Pixels TerrainPainter::paint(const PixelBox& part, const FogBank& fog) const
{
    Pixels pixels(part.width, part.height);
    auto ofFog = fog.props().begin();
    for (const Prop& prop : terrain->scenery.standing) {
        while (ofFog != fog.props().end() && ofFog->footY > prop.footY) stamp(pixels, part, *ofFog++);
        stamp(pixels, part, prop);
    }
    while (ofFog != fog.props().end()) stamp(pixels, part, *ofFog++);
    fillInGround(pixels, part);
    return pixels;
}

void TerrainPainter::stamp(Pixels& onto, const PixelBox& part, const Prop& prop) const
{
    const auto pixels = [this](float units) { return roundToInt(units * pixelsPerUnit); };
    const int width = pixels(prop.place.width), height = pixels(prop.place.height);
    const PixelBox place{pixels(prop.place.x) - part.x, -pixels(prop.place.y) - height - part.y, width, height};
    const PixelBox all{0, 0, onto.width, onto.height};
    if (place.sharedWith(all).empty()) return;

    std::unique_lock lock(stampsLock);
    Stamp& own = stamps[prop.picture.get()];
    lock.unlock();
    std::call_once(own.painted, [&] { own.pixels = prop.picture->pixels(width, height); });
    Blitter{onto.data.data(), onto.width, all}.copy(
        {own.pixels.data.data(), width, false}, {0, 0, width, height}, place, prop.tint);
}

// Stamping onto nothing has left the props' colours premultiplied.
void TerrainPainter::fillInGround(Pixels& props, const PixelBox& part) const
{
    const float pixelSize = 1 / pixelsPerUnit;
    const GroundColors ground(terrain->chart, pixelSize);
    for (int y = 0; y < part.height; ++y)
        for (int x = 0; x < part.width; ++x) {
            uint32_t& pixel = props.at(x, y);
            const float shows = 255 - (pixel >> 24);
            if (shows == 0) continue;
            const Color color = ground.at(Vector2{part.x + x + 0.5f, -(part.y + y + 0.5f)} * pixelSize);
            const auto mixed = [&](int shift, float under) {
                const auto added = static_cast<uint32_t>(std::clamp(under, 0.0f, 1.0f) * shows + 0.5f);
                return std::min(255u, (pixel >> shift & 255) + added) << shift;
            };
            pixel = 0xff000000 | mixed(16, color.r) | mixed(8, color.g) | mixed(0, color.b);
        }
}

}
