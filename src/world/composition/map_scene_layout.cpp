/*
 * Builds an island's scene from its map data. The builder that add() registers reads the map's
 * JSON resource and calls layOut(), which sets up the root, the backdrop, the tiles and the camera
 * borders in that order. The backdrop has to exist before the tiles, because the fog of each zone
 * is handed a reference to it. Tiles are sorted into zones by the blocked points of the cloud
 * records; those that no record blocks form the open start.
 */
#include "world/composition/map_scene.h"

#include "board/model/clouds_data.h"
#include "board/model/map_info.h"
#include "board/view/iso_merge_cell.h"
#include "data/json/json_resource.h"
#include "engine/input/collider.h"
#include "shell/startup/launcher.h"
#include "world/art/island/backdrop.h"
#include "world/board_view/cloud_widget.h"
#include "world/board_view/tiles.h"
#include "world/board_view/zone_data.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_root.h"
#include "world/iso/board_camera.h"
#include "world/iso/camera_border.h"
#include "world/iso/iso_transform.h"

#include <unordered_map>

namespace quarrytide {

namespace {
constexpr int mapPanelDepth = 1; // the baked background gets 0, below the board's four zones

Ref<IsoTransform> addIsoObject(const std::string& name, const Ref<SceneObject>& parent, Vector3 position, Vector3 size)
{
    const auto place = SceneObject::create(name, parent)->addComponent<IsoTransform>();
    place->setInitialPositionAndSize(position, size);
    return place;
}

// The second and third components change places between board and iso space: a board vector (3, 5,
// 1) becomes (3, 1, 5).
Vector3 isoPositionOfTile(MergePoint3 tile)
{
    const Vector3 board = tile;
    return {board.x, board.z, board.y};
}

void addTileCell(const Ref<SceneObject>& cells, MergePoint3 tile)
{
    // A cell covers 2 by 2 units and has no height, so the bottom face chosen for the collider is
    // the whole cell.
    const auto place = addIsoObject("Tile", cells, isoPositionOfTile(tile), {2, 0, 2});
    place->colliderType = ColliderType::BottomOfCube;
    place->updateCollider();
    place->object()->addComponent<IsoMergeCell>();
}

// A sign stands in the middle of its zone, unless it would be cut in two, or lie half behind the HUD, where a player
// first sees an island or lifts its first fog.
Vector2 signOffsetOf(const std::string& zoneId)
{
    static const std::unordered_map<std::string, Vector2> offsets{
        {"Fog-Zone-2", {-2, -2}},
        {"Fog-Zone-3", {-2.5f, 2.5f}},
        {"Fog-Zone-6", {1.4f, 1.85f}},
        {"Fog-Zone-12", {-0.55f, -0.55f}},
        {"Fog-Zone-14", {-0.55f, -0.55f}},
        {"Tropical-Fog-Zone-1", {-2, -2}},
        {"Tropical-Fog-Zone-2", {-0.6f, -0.85f}},
    };
    const auto found = offsets.find(zoneId);
    // Only the exceptions need an entry; a zone that isn't listed gets the default offset.
    return found == offsets.end() ? Vector2() : found->second;
}

// Copies the cloud record into a CloudsData component and has CloudWidget cover the same tiles
// that the zone's cells stand on. The object returned becomes the zone's cloudsZone.
Ref<SceneObject> addZoneFog(const Ref<SceneObject>& zone, const TableCloudInfo& info,
    const std::vector<MergePoint3>& tiles, const Ref<Backdrop>& backdrop)
{
    const auto fog = SceneObject::create("Clouds", zone);
    const auto data = fog->addComponent<CloudsData>();
    data->cloudId = info.cloudId;
    data->minLevel = info.level;
    data->isExtraIsland = info.isExtraIsland;
    data->requiredItemGroup = info.itemGroup;
    data->requiredItemLevel = info.itemLevel;
    data->populationCount = info.populationCount;
    data->connectedClouds = info.relatedClouds;
    data->neighbouringZones = info.neighbours;
    data->experienceForCloud = info.experienceCount;

    std::vector<Vector3> places;
    for (const MergePoint3 tile : tiles) places.push_back(isoPositionOfTile(tile));
    CloudWidget::addTo(fog, info, places, backdrop)->centerOffset = signOffsetOf(info.cloudId);
    return fog;
}

// The open start is the zone without a record.
void addMapZone(const Ref<SceneObject>& parent, const TableCloudInfo* info, const std::vector<MergePoint3>& tiles,
    const Ref<Backdrop>& backdrop)
{
    const auto object = SceneObject::create("Zone " + (info ? info->cloudId : "Start"), parent);
    const auto zone = object->addComponent<ZoneData>();
    zone->tilesZone = SceneObject::create("Cells", object);
    // MergeWorldRoot groups static scenery by this marker. The Tiles layer matters because
    // getDestroyMode() spares the objects of that layer when it is baked, and the cells are needed
    // during play.
    zone->tilesZone->addComponent<StaticEnvironment>()->mapLayer = StaticEnvironment::Layer::Tiles;
    for (const MergePoint3 tile : tiles) addTileCell(zone->tilesZone, tile);
    if (info) zone->cloudsZone = addZoneFog(object, *info, tiles, backdrop);
}

Ref<Tiles> addMapTiles(const Ref<SceneObject>& root, const MapInfo& map, const Ref<Backdrop>& backdrop)
{
    // The maps are keyed by the addresses of the records in map.cloudInfos, so the loops must go
    // over references. A copied record would have another address, and its tiles would not be
    // found.
    std::unordered_map<MergePoint, const TableCloudInfo*> zoneAt;
    // emplace() keeps an existing entry, so a point that two zones block belongs to the zone that
    // comes first in cloudInfos.
    for (const TableCloudInfo& zone : map.cloudInfos)
        for (const MergePoint point : zone.blockedPoints) zoneAt.emplace(point, &zone);
    std::unordered_map<const TableCloudInfo*, std::vector<MergePoint3>> tilesOf;
    // For a point that no zone blocks, the lookup yields a null pointer, and null is the key of
    // the open start. If only zone A exists and blocks (4, 2), the tile there goes to A and the
    // one at (5, 2) goes to the start.
    for (const MapTileInfo& tile : map.tileInfos) tilesOf[zoneAt[tile.coordinates]].push_back(tile.coordinates);

    const auto object = SceneObject::create("Tiles", root);
    // The start is added even if each tile is fogged; the lookup then creates an empty list for
    // it.
    addMapZone(object, nullptr, tilesOf[nullptr], backdrop);
    for (const TableCloudInfo& zone : map.cloudInfos) addMapZone(object, &zone, tilesOf[&zone], backdrop);

    const auto tiles = object->addComponent<Tiles>();
    tiles->tiles = object;
    tiles->mapId = map.mapId;
    return tiles;
}

// Turns each border record into a marker object. CameraBorderDebug::readCameraBorder() later reads
// the limits back from these markers, so the scene itself carries them.
Ref<SceneObject> addCameraBorders(const Ref<SceneObject>& root, const MapInfo& map)
{
    const auto markers = SceneObject::create("CameraBorders", root);
    for (const SerCameraBorderInfo& border : map.cameraBorder) {
        const auto marker = addIsoObject("Border", markers, border.position, {1, 1, 1})->object();
        // The type is cast without translation, so the numbers in the map data must match the
        // values of the enum.
        marker->addComponent<CameraBorder>()->BorderType = static_cast<IsoInput::CameraBorder>(border.type);
    }
    return markers;
}
}

void MapScene::add(const std::string& tableId)
{
    // The id is captured by value, because the builder runs after add() has returned and the
    // caller's string may be gone by then.
    Scenes::add(nameOf(tableId), [tableId](const Ref<SceneObject>& root) {
        layOut(root, JsonResource::readResourceFromFile<MapInfo>("maps/" + tableId));
        if (!Launcher::disableCameras()) addDebugRenderer(*root->component<MergeWorldRoot>()); // outside the game
    });
}

// Sets the root's debugRenderer, which attachToCamera() gets its input from in created() and which
// cleanUp() destroys.
void MapScene::addDebugRenderer(MergeWorldRoot& world)
{
    const auto object = SceneObject::create("DebugRenderer", world.object());
    MergeWorldRenderer::layOut(object);
    world.debugRenderer = object->component<MergeWorldRenderer>();
}

void MapScene::layOut(Ref<SceneObject> root, Own<const MapInfo> map)
{
    root->setLayer(BoardCamera::boardLayer());
    const auto world = root->addComponent<MergeWorldRoot>();
    world->rootPanel = root->addComponent<Panel>();
    world->rootPanel->depth = mapPanelDepth;

    const auto background = SceneObject::create("Backdrop", root);
    background->addComponent<StaticEnvironment>();
    world->backdrop = background->addComponent<Backdrop>(map);
    // No int is lower, so no other widget can sort behind the backdrop.
    world->backdrop->depth = std::numeric_limits<int>::min();

    world->tiles = addMapTiles(root, *map, world->backdrop);
    world->cameraRoot = addCameraBorders(root, *map);
}

}
