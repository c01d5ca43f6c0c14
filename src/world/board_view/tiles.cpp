/*
 * Collects the tiles below one root by their board points, and builds the map's layout from the
 * zones below the same root. Both results are made on first use and then kept. The layout comes
 * from the zones' own lists of tiles and fog, not from the collected cells, so each can be asked
 * for without the other.
 */
#include "world/board_view/tiles.h"

#include "board/model/map_info.h"
#include "board/view/iso_merge_cell.h"
#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "world/board_view/zone_data.h"

namespace quarrytide {

void Tiles::start()
{
    getMapInfo();
    ensureCells();
}

void Tiles::ensureCells()
{
    // Once filled, the collection isn't refreshed, not even by rebuildMapInfo.
    if (!cells.empty()) return;
    for (const auto& cell : tiles->componentsInChildren<IsoMergeCell>()) {
        const MergePoint point = cell->mergeTableCoordinates();
        if (const auto old = getIsoCell(point)) {
            logError("New Tile: " + cell->object()->text());
            logError("Old Tile: " + old->object()->text());
            throw std::runtime_error("Tile is duplicated " + point.ToString());
        }
        cells.set(point, cell);
    }
}

std::vector<Ref<IsoMergeCell>> Tiles::getCells()
{
    ensureCells();
    std::vector<Ref<IsoMergeCell>> all;
    for (const auto& [point, cell] : cells) all.push_back(cell);
    return all;
}

// Doesn't collect the tiles by itself: before start or getCells has run, it finds nothing.
Ref<IsoMergeCell> Tiles::getIsoCell(MergePoint point) const
{
    const auto* cell = cells.get(point);
    return cell ? *cell : nullptr;
}

Ref<SceneObject> Tiles::getTileTransform(MergePoint point) const
{
    const auto cell = getIsoCell(point);
    return cell ? cell->object() : tiles;
}

std::vector<MapTileInfo> Tiles::getTilesInfo()
{
    std::vector<MapTileInfo> infos;
    for (const auto& cell : getCells()) infos.push_back(cell->getTileInfo());
    return infos;
}

Own<MapInfo> Tiles::getMapInfo()
{
    if (mapInfo) return mapInfo;
    const auto zones = tiles->componentsInChildren<ZoneData>();
    // Has to come before getNewMapInfo, because the zones' getTileInfo and getClouds report what
    // initZone has gathered.
    initZones(zones);
    return mapInfo = getNewMapInfo(zones);
}

Own<MapInfo> Tiles::rebuildMapInfo()
{
    // Dropping the kept layout makes getMapInfo initialise the zones again and build a new one.
    mapInfo.reset();
    return getMapInfo();
}

void Tiles::initZones(const std::vector<Ref<ZoneData>>& zones)
{
    for (const auto& zone : zones) zone->initZone();
}

Own<MapInfo> Tiles::getNewMapInfo(const std::vector<Ref<ZoneData>>& zones) const
{
    const auto info = make<MapInfo>();
    info->mapId = mapId;
    for (const auto& zone : zones) {
        std::ranges::copy(zone->getTileInfo(), std::back_inserter(info->tileInfos));
        std::ranges::copy(zone->getClouds(), std::back_inserter(info->cloudInfos));
    }
    return info;
}

}
