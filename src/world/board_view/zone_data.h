#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CloudsData;
class IsoMergeCell;
struct MapTileInfo;
struct TableCloudInfo;

// One zone of a map scene: its tiles, and the fog that lies over them.
class ZoneData : public Component {
public:
    Ref<SceneObject> tilesZone;
    Ref<SceneObject> cloudsZone; // none in a zone that is open from the start; else it carries the CloudsData

    void initZone();
    void setBlockedPoints();
    std::vector<MapTileInfo> getTileInfo() const;
    std::vector<TableCloudInfo> getClouds() const; // one or none

private:
    std::vector<Ref<IsoMergeCell>> cells;
    Ref<CloudsData> cloud;
};

}
