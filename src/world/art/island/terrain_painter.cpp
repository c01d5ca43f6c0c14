/*
 * Paints a rectangular part of the terrain in pixels, with scenery and fog merged by depth and the
 * ground filled in beneath. FinishedPictures is handed a recipe along with the function that
 * paints, so whatever changes the pixels has to show in the recipe. Both go through boxOf, which
 * fixes where a prop lands. The stamps are the only state that painting changes, and a lock and
 * once flags guard them.
 */
#include "world/art/island/terrain_painter.h"

#include "engine/core/numbers.h"
#include "engine/draw/finished_pictures.h"
#include "engine/draw/picture.h"
#include "world/art/island/fog_bank.h"
#include "world/art/island/ground_colors.h"
#include "world/art/island/terrain.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

TerrainPainter::TerrainPainter(std::shared_ptr<const Terrain> terrain, float pixelsPerUnit)
    : terrain(std::move(terrain))
    , pixelsPerUnit(pixelsPerUnit)
{
}

Pixels TerrainPainter::paint(const PixelBox& part, const FogBank& fog) const
{
    return FinishedPictures::get([&] { return recipe(part, fog); }, [&] { return paintAnew(part, fog); });
}

// The layout of the map determines the ground and all that grows there. The names of the props in the fog tell what
// they show.
std::string TerrainPainter::recipe(const PixelBox& part, const FogBank& fog) const
{
    const auto text = [](const PixelBox& box) {
        return fmt::format("{} {} {} {}", box.x, box.y, box.width, box.height);
    };
    std::string recipe = fmt::format("Terrain at {} from {}\n{}", pixelsPerUnit, text(part), terrain->layout);
    for (const Prop& prop : fog.props()) {
        const PixelBox box = boxOf(prop);
        // A prop outside the part can't change its pixels, so fog that lifts elsewhere leaves this
        // recipe as it was.
        if (box.sharedWith(part).empty()) continue;
        const auto& [r, g, b, a] = prop.tint;
        recipe += fmt::format("\n{} at {} {} in {} {} {} {}", prop.picture->name(), text(box), prop.footY, r, g, b, a);
    }
    return recipe;
}

// The props come first, so that no time goes into ground that they hide.
Pixels TerrainPainter::paintAnew(const PixelBox& part, const FogBank& fog) const
{
    Pixels pixels(part.width, part.height);
    // Merges two lists that must both run from the back to the front, since later stamps cover
    // earlier ones. With scenery at 9 and 5 and fog at 7 and 5, the order is 9, 7, the scenery at
    // 5, then the fog at 5.
    auto ofFog = fog.props().begin();
    for (const Prop& prop : terrain->scenery.standing) {
        while (ofFog != fog.props().end() && ofFog->footY > prop.footY) stamp(pixels, part, *ofFog++);
        stamp(pixels, part, prop);
    }
    while (ofFog != fog.props().end()) stamp(pixels, part, *ofFog++);
    fillInGround(pixels, part);
    return pixels;
}

PixelBox TerrainPainter::boxOf(const Prop& prop) const
{
    const auto pixels = [this](float units) { return roundToInt(units * pixelsPerUnit); };
    const int height = pixels(prop.place.height);
    // World y points up and pixel y down, so the box starts at its upper edge: at a scale of 100,
    // a y of 2 and a height of 1.5 give -350. The size is rounded apart from the position, so it
    // is the same wherever the prop stands.
    return {pixels(prop.place.x), -pixels(prop.place.y) - height, pixels(prop.place.width), height};
}

void TerrainPainter::stamp(Pixels& onto, const PixelBox& part, const Prop& prop) const
{
    const auto [x, y, width, height] = boxOf(prop);
    const PixelBox place{x - part.x, y - part.y, width, height}, all{0, 0, onto.width, onto.height};
    if (place.sharedWith(all).empty()) return;

    // The lock covers only the lookup. Entries of a std::map stay in place when others are added,
    // so the reference remains valid, and threads that need the same picture wait in call_once
    // while others go on.
    std::unique_lock lock(stampsLock);
    Stamp& own = stamps[prop.picture.get()];
    lock.unlock();
    // The pixels keep the size of the first prop that needs them, so props sharing a picture must
    // also share its size.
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
                // The ground adds only what the props let through. With 100 of 255 showing, a
                // ground of 0.5 adds 50 to the channel. The cap at 255 keeps a rounding excess
                // from spilling into the next channel.
                const auto added = static_cast<uint32_t>(std::clamp(under, 0.0f, 1.0f) * shows + 0.5f);
                return std::min(255u, (pixel >> shift & 255) + added) << shift;
            };
            pixel = 0xff000000 | mixed(16, color.r) | mixed(8, color.g) | mixed(0, color.b);
        }
}

}
