#include "world/art/island/tile_sheet.h"

#include "engine/core/main_thread.h"
#include "engine/draw/canvas.h"
#include "world/art/island/fog_bank.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/terrain_painter.h"

namespace quarrytide {

namespace {
constexpr int tilePixels = 192;
constexpr int mostTileOrders = 16; // at a time, so that other pictures get their turn
constexpr int tilesKeptAround = 4;
}

// The job shares the painter and the fog, so they live as long as it does, but holds the sheet
// weakly, so a dropped sheet isn't kept alive. The sheet must belong to a shared_ptr, or the job
// would find no owner. As finish() changes the tiles without a lock, it must not run while another
// thread uses the sheet.
struct TileSheet::PaintJob final : Job {
    PaintJob(TileSheet& sheet, Index index)
        : sheet(sheet.weak_from_this())
        , painter(sheet.painter)
        , fog(sheet.fog)
        , index(index)
    {
    }
    void work() override
    {
        if (sheet.expired()) return;
        const auto [column, row] = index;
        // Rows count upwards and pixels downwards: row 0 covers the pixels from -192 to 0, and row
        // -1 those from 0 to 192.
        pixels = painter->paint({column * tilePixels, -(row + 1) * tilePixels, tilePixels, tilePixels}, *fog);
    }
    void finish() override
    {
        const auto owner = sheet.lock();
        if (!owner) return;
        // Replacing the whole tile also clears isOrdered.
        owner->tiles[index] = {Picture::ready("Backdrop tile", std::move(pixels)), true};
        --owner->ordersOut;
    }

    std::weak_ptr<TileSheet> sheet;
    std::shared_ptr<const TerrainPainter> painter;
    std::shared_ptr<const FogBank> fog;
    Index index;
    Pixels pixels;
};

TileSheet::TileSheet(std::shared_ptr<const TerrainPainter> painter, std::shared_ptr<const FogBank> fog)
    : painter(std::move(painter))
    , fog(std::move(fog))
{
}

float TileSheet::scale() const
{
    return painter->scale();
}

std::shared_ptr<TileSheet> TileSheet::withFog(std::shared_ptr<const FogBank> newFog) const
{
    // The comparison has to come before newFog is moved into the new sheet.
    const auto changes = fog->placesThatDifferIn(*newFog);
    const auto sheet = std::make_shared<TileSheet>(painter, std::move(newFog));
    for (const auto& [index, tile] : tiles) {
        const bool changed = std::ranges::any_of(changes, std::bind_front(overlap, areaOf(index)));
        // isOrdered isn't taken over, because jobs under way deliver to the old sheet and the new
        // one has to place its own orders.
        sheet->tiles[index] = {tile.picture, tile.isCurrent && !changed};
    }
    return sheet;
}

std::vector<TileSheet::Index> TileSheet::indicesIn(const Rect& area, int margin) const
{
    // Rounding down also suits negative places. At a scale of 96 a tile is 2 points wide, so an
    // area from -1 to 3 takes columns -1 to 1.
    const auto index = [this](float at) { return below(at * scale() / tilePixels); };
    std::vector<Index> indices;
    for (int row = index(area.y) - margin; row <= index(area.y + area.height) + margin; ++row)
        for (int column = index(area.x) - margin; column <= index(area.x + area.width) + margin; ++column)
            indices.emplace_back(column, row);
    return indices;
}

Rect TileSheet::areaOf(Index index) const
{
    const float side = tilePixels / scale();
    return {index.first * side, index.second * side, side, side};
}

const TileSheet::Tile& TileSheet::tileAt(Index index) const
{
    static const Tile missing;
    const auto found = tiles.find(index);
    return found == tiles.end() ? missing : found->second;
}

void TileSheet::order(const Rect& area, int margin)
{
    for (const Index& index : indicesIn(area, margin))
        if (ordersOut < mostTileOrders) orderTile(index);
}

void TileSheet::orderAll(const Rect& area)
{
    // There is no limit here, so ordersOut may pass mostTileOrders, and order() then starts
    // nothing until it has fallen below that.
    for (const Index& index : indicesIn(area)) orderTile(index);
}

void TileSheet::orderTile(Index index)
{
    Tile& tile = tiles[index];
    // The exchange marks the tile as it checks it, so a tile has one job at a time and ordersOut
    // matches the jobs.
    if (tile.isCurrent || std::exchange(tile.isOrdered, true)) return;
    ++ordersOut;
    Workers::startPainting(std::make_unique<PaintJob>(*this, index));
}

bool TileSheet::isComplete(const Rect& area) const
{
    return std::ranges::all_of(indicesIn(area), [this](Index index) { return tileAt(index).isCurrent; });
}

bool TileSheet::covers(const Rect& area) const
{
    return std::ranges::all_of(indicesIn(area), [this](Index index) { return !!tileAt(index).picture; });
}

void TileSheet::forgetFarFrom(const Rect& area)
{
    const float margin = tilesKeptAround * tilePixels / scale();
    const Rect near{area.x - margin, area.y - margin, area.width + 2 * margin, area.height + 2 * margin};
    // Ordered tiles stay, since without their mark the same tile could be ordered twice.
    std::erase_if(
        tiles, [&](const auto& tile) { return !tile.second.isOrdered && !overlap(near, areaOf(tile.first)); });
}

void TileSheet::draw(Canvas& canvas, const Transform2& toPixels, const Rect& view, const Layering& layering) const
{
    // In 64ths of a pixel the sums below are exact, so that neighbours agree on the edge between them.
    const auto lengthAt = [this](float pixelsPerUnit) {
        // For example, 100.6 pixels become 6438 / 64 = 100.59375. Only right.x and up.y are used,
        // so the view must not be rotated.
        return std::round(pixelsPerUnit / scale() * tilePixels * 64) / 64;
    };
    const Vector2 side{lengthAt(toPixels.right.x), lengthAt(toPixels.up.y)};
    for (const Index& index : indicesIn(view)) {
        const auto& picture = tileAt(index).picture;
        if (!picture || (layering.sameAs && layering.sameAs->tileAt(index).picture == picture)) continue;
        // Only the visible part of a tile has to be covered for it to be left out.
        if (layering.hiddenBy && layering.hiddenBy->covers(sharedPart(areaOf(index), view))) continue;
        const Vector2 corner = toPixels.origin + Vector2{index.first * side.x, index.second * side.y};
        canvas.draw(
            *picture, {corner.x, corner.y, side.x, side.y}, {.color = {1, 1, 1, layering.alpha}, .seamless = true});
    }
}

}
