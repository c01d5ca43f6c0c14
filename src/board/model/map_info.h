#pragma once

#include "board/model/merge_cell_content.h"
#include "board/model/merge_point.h"

namespace quarrytide {

class CloudsData;

struct MapTileInfo : JSONSupport {
    MergePoint3 coordinates;

    void fields(Fields& f) override { f("coordinates", coordinates); }
};

// A fog zone or an island, with what it takes to open it.
struct TableCloudInfo : JSONSupport {
    std::string cloudId;
    std::vector<std::string> relatedClouds;
    std::vector<std::string> neighbours;
    int level = 0;
    std::string itemGroup;
    int itemLevel = 0;
    int populationCount = 0;
    std::vector<MergePoint> blockedPoints;
    int experienceCount = 0; // The experience that opening the zone gives.
    bool isExtraIsland = false;

    void init(const CloudsData& cloud); // Fills the record from a zone of a map scene.
    bool containsPoint(MergePoint point) const
    {
        return std::ranges::find(blockedPoints, point) != blockedPoints.end();
    }
    const MergeItem* getRequiredItem() const; // The item that opening the zone requires, or null.
    void fields(Fields& f) override;
};

// A vector as the layouts write it.
struct SerObject {
    static JSONObject vector3ToJson(Vector3 vector);
    static Vector3 vector3FromJson(const JSONObject& json);
};

// One limit of the board's camera.
struct SerCameraBorderInfo : JSONSupport {
    int type = 0; // top 0, bottom 1, left 2, right 3
    Vector3 position;

    void fields(Fields& f) override;
};

// The layout of a board.
struct MapInfo : JSONSupport {
    std::vector<MapTileInfo> tileInfos;
    std::string mapId;
    std::vector<SerCameraBorderInfo> cameraBorder;
    std::vector<TableCloudInfo> cloudInfos;

    bool containsCoordinates(MergePoint3 point) const;
    void fields(Fields& f) override;
};

// How the layout numbers what blocks an item at the start.
enum class BlockingLayerTypeTableInfo { None = 0, BlockedVisible = 1, LockedExtraIsland = 2 };

struct WorldItemOnTableInfo : JSONSupport {
    MergePoint point;
    std::string groupId;
    int itemLevel = 0;
    BlockingLayerTypeTableInfo blockingLayerType = BlockingLayerTypeTableInfo::None;

    static BlockingLayerTypeTableInfo convertType(BlockingLayerType type);
    static BlockingLayerType convertType(BlockingLayerTypeTableInfo type);
    static WorldItemOnTableInfo convertInfo(
        MergePoint point, const std::string& groupId, int level, BlockingLayerType blockingLayers);
    void fields(Fields& f) override;
};

// What stands on a board at the start.
struct ItemsOnMapInfo : JSONSupport {
    std::vector<WorldItemOnTableInfo> itemOnTableInfos;
    std::string mapId;

    void fields(Fields& f) override;
};

}
