/*
 * Converts the layout of a board, its fog zones and its starting items to and from JSON, and fills
 * a zone record from the component in a scene. Each fields method serves both reading and writing,
 * so its key strings are the stored format, and changing one cuts off existing layouts.
 */
#include "board/model/map_info.h"

#include "board/model/clouds_data.h"
#include "board/model/items_list.h"

namespace quarrytide {

const MergeItem* TableCloudInfo::getRequiredItem() const
{
    // Null means either that the zone asks for no item or that the registry doesn't know the one
    // it names.
    return itemGroup.empty() ? nullptr : ItemListBuilder::getItem(itemGroup, itemLevel);
}

// Assigns every field, so nothing of an earlier zone remains in a record that is filled again. A
// new field has to be added here and in fields.
void TableCloudInfo::init(const CloudsData& cloud)
{
    cloudId = cloud.cloudId;
    relatedClouds = cloud.connectedClouds;
    neighbours = cloud.neighbouringZones;
    level = cloud.minLevel;
    itemGroup = cloud.requiredItemGroup;
    itemLevel = cloud.requiredItemLevel;
    populationCount = cloud.populationCount;
    blockedPoints = cloud.blockedPoints;
    experienceCount = cloud.experienceForCloud;
    isExtraIsland = cloud.isExtraIsland;
}

void TableCloudInfo::fields(Fields& f)
{
    f("cloudId", cloudId);
    f("relatedClouds", relatedClouds);
    f("neighbours", neighbours);
    f("level", level);
    f("itemGroup", itemGroup);
    f("itemLevel", itemLevel);
    f("populationCount", populationCount);
    f("blockedPoints", blockedPoints);
    f("experienceCount", experienceCount);
    f("isExtraIsland", isExtraIsland);
}

JSONObject SerObject::vector3ToJson(Vector3 vector)
{
    JSONObject json;
    json.set("x", vector.x);
    json.set("y", vector.y);
    json.set("z", vector.z);
    return json;
}

Vector3 SerObject::vector3FromJson(const JSONObject& json)
{
    // A missing object gives a default vector instead of an error.
    return json ? Vector3{json.getFloat("x"), json.getFloat("y"), json.getFloat("z")} : Vector3();
}

void SerCameraBorderInfo::fields(Fields& f)
{
    f("t", type);
    // The vector passes through a JSON object in both directions. When writing, point carries the
    // position out and the last line sets it to the same values; when reading, f fills point and
    // the last line takes the position from it.
    JSONObject point = SerObject::vector3ToJson(position);
    f("p", point);
    position = SerObject::vector3FromJson(point);
}

bool MapInfo::containsCoordinates(MergePoint3 point) const
{
    // Walks the tiles one by one, so the cost of a call grows with the size of the layout.
    return std::ranges::any_of(tileInfos, [&](const MapTileInfo& tile) { return tile.coordinates == point; });
}

void MapInfo::fields(Fields& f)
{
    f("tileInfos", tileInfos);
    f("mapId", mapId);
    f("camera", cameraBorder);
    f("cloudInfos", cloudInfos);
}

// The two enums number the same state differently, so a cast won't do: LockedExtraIsland is 6 on a
// content and 2 in a layout. A layer that layouts can't express, such as Bubble, becomes None, and
// converting back doesn't restore it.
BlockingLayerTypeTableInfo WorldItemOnTableInfo::convertType(BlockingLayerType type)
{
    switch (type) {
    case BlockingLayerType::BlockedVisible:
        return BlockingLayerTypeTableInfo::BlockedVisible;
    case BlockingLayerType::LockedExtraIsland:
        return BlockingLayerTypeTableInfo::LockedExtraIsland;
    default:
        return BlockingLayerTypeTableInfo::None;
    }
}

BlockingLayerType WorldItemOnTableInfo::convertType(BlockingLayerTypeTableInfo type)
{
    switch (type) {
    case BlockingLayerTypeTableInfo::BlockedVisible:
        return BlockingLayerType::BlockedVisible;
    case BlockingLayerTypeTableInfo::LockedExtraIsland:
        return BlockingLayerType::LockedExtraIsland;
    default:
        return BlockingLayerType::None;
    }
}

WorldItemOnTableInfo WorldItemOnTableInfo::convertInfo(
    MergePoint point, const std::string& groupId, int level, BlockingLayerType blockingLayers)
{
    WorldItemOnTableInfo info;
    info.point = point;
    info.groupId = groupId;
    info.itemLevel = level;
    info.blockingLayerType = convertType(blockingLayers);
    return info;
}

void WorldItemOnTableInfo::fields(Fields& f)
{
    // The point is stored as two plain numbers beside the other keys, not as an object of its own.
    f("pointX", point.x);
    f("pointY", point.y);
    f("groupId", groupId);
    f("itemLevel", itemLevel);
    f("blockingLayerType", blockingLayerType);
}

void ItemsOnMapInfo::fields(Fields& f)
{
    f("itemOnTableInfos", itemOnTableInfos);
    f("mapId", mapId);
}

}
