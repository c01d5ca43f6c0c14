#pragma once

#include "board/model/merge_point.h"
#include "engine/core/ordered_map.h"
#include "engine/scene/component.h"

namespace quarrytide {

class IsoMergeCell;
class ZoneData;
struct MapInfo;
struct MapTileInfo;

// The tiles of a map scene, by their board points. It can also tell the map's layout from the zones of the scene.
class Tiles : public Component {
public:
    Ref<SceneObject> tiles; // all tiles and zones lie below it
    std::string mapId;

    std::vector<Ref<IsoMergeCell>> getCells(); // in scene order; throws when two tiles lie on one point
    Ref<IsoMergeCell> getIsoCell(MergePoint point) const;
    Ref<SceneObject> getTileTransform(MergePoint point) const; // the tiles' root where there is no tile
    std::vector<MapTileInfo> getTilesInfo();

    Own<MapInfo> getMapInfo();
    Own<MapInfo> rebuildMapInfo();
    static void initZones(const std::vector<Ref<ZoneData>>& zones);
    Own<MapInfo> getNewMapInfo(const std::vector<Ref<ZoneData>>& zones) const;

    void start() override;

private:
    void ensureCells();

    Own<MapInfo> mapInfo;
    OrderedMap<MergePoint, Ref<IsoMergeCell>> cells;
};

}
