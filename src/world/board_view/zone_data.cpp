/*
 * Gathers a zone's tiles and works out which board points its fog covers. initZone has to run
 * first, since the other methods read the tiles and the fog that it finds.
 */
#include "world/board_view/zone_data.h"

#include "board/model/clouds_data.h"
#include "board/model/map_info.h"
#include "board/view/iso_merge_cell.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {
MergePoint groundPointOf(const Ref<IsoTransform>& place)
{
    // Height is left out, so a fog piece at (4, 2, 7) matches a tile at (4, 0, 7).
    return MergePoint(Vector2{place->Position().x, place->Position().z});
}
}

void ZoneData::initZone()
{
    cells = tilesZone->componentsInChildren<IsoMergeCell>();
    if (!cloudsZone) return;
    cloud = cloudsZone->component<CloudsData>();
    setBlockedPoints();
}

void ZoneData::setBlockedPoints()
{
    std::vector<MergePoint> places;
    for (const auto& cell : cells) places.push_back(groundPointOf(cell->isoTransform()));
    // Cleared so that a second initZone doesn't add the points again.
    cloud->blockedPoints.clear();
    // places runs parallel to cells, so the index of a match also finds its tile. A piece with no
    // tile under it adds nothing.
    for (const auto& piece : cloudsZone->componentsInChildren<IsoTransform>())
        if (const auto under = std::ranges::find(places, groundPointOf(piece)); under != places.end())
            cloud->blockedPoints.push_back(cells[static_cast<size_t>(under - places.begin())]->mergeTableCoordinates());
}

std::vector<MapTileInfo> ZoneData::getTileInfo() const
{
    std::vector<MapTileInfo> infos;
    for (const auto& cell : cells) infos.push_back(cell->getTileInfo());
    return infos;
}

std::vector<TableCloudInfo> ZoneData::getClouds() const
{
    if (!cloud) return {};
    TableCloudInfo info;
    info.init(*cloud);
    return {info};
}

}
