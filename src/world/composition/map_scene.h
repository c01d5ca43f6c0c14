#pragma once

#include "engine/scene/scenes.h"

namespace quarrytide {

class MergeWorldRoot;
struct MapInfo;

// The scene of an island, which a world scene loads in addition to itself. It is built from the map's layout:
//
//     root                    MergeWorldRoot, Panel; it and all below it lie on the board's layer
//         Backdrop            sea, ground, scenery and resting fog
//         Tiles               Tiles
//             Zone ...        ZoneData, one for the open start and one for each fog zone
//                 Cells       an IsoMergeCell with its collider for each tile
//                 Clouds      CloudsData and CloudWidget, with a CloudItem over each fogged tile
//         CameraBorders       a CameraBorder for each limit
struct MapScene {
    static std::string nameOf(const std::string& tableId) { return "MergeLocation_" + tableId; }
    static void add(const std::string& tableId); // registers the scene of a board's map resource
    static void layOut(Ref<SceneObject> root, Own<const MapInfo> map);
    static void addDebugRenderer(MergeWorldRoot& world); // for a map that no world scene will take over
};

}
