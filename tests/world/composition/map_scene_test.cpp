/*
 * Checks that map scenes are built from their layouts, that rays find their tiles, and that still
 * scenery is baked. A scene is registered by name first and opened afterwards, and its root then
 * gives access to the tiles and the panels. Baking merges the sprites of some layers into one
 * each, whereas the default layer keeps its sprites and has them sorted.
 */
#include "world/composition/map_scene.h"

#include "board/model/map_info.h"
#include "board/view/iso_merge_cell.h"
#include "data/json/json_resource.h"
#include "data/loading/loading_task_v2.h"
#include "engine/input/collider.h"
#include "engine/ui/sprite.h"
#include "kit/game_test.h"
#include "world/board_view/tiles.h"
#include "world/composition/baked_sprite.h"
#include "world/composition/merge_world_root.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_transform.h"
#include "world/iso/isometric.h"

namespace quarrytide {
namespace {

using MapScenes = GameTest;
using MapLayer = StaticEnvironment::Layer;

TEST_F(MapScenes, HoldAllThatTheirLayoutsSay)
{
    for (const std::string id : {"main", "second"}) {
        // Has to be set before the scene opens, because the root reports itself while it loads. It
        // is used once and cleared, as checked below, so it never outlives the local it refers to.
        Ref<MergeWorldRoot> root;
        *MergeWorldRoot::onLoadCallback = [&root](Ref<MergeWorldRoot> loaded) { root = loaded; };
        MapScene::add(id);
        openScene("MergeLocation_" + id);
        ASSERT_TRUE(root);
        EXPECT_FALSE(*MergeWorldRoot::onLoadCallback);
        const auto layout = JsonResource::readResourceFromFile<MapInfo>("maps/" + id);
        // A round trip: the map information gathered from the scene must give the same text as the
        // layout it was built from.
        EXPECT_EQ(root->rebuildMapInfo()->toJSON().ToString(), layout->toJSON().ToString());
    }
}

TEST_F(MapScenes, ARayFindsTheTileUnderIt)
{
    MapScene::add("main");
    const auto root = openScene("MergeLocation_main")->component<MergeWorldRoot>();
    root->cleanUp();
    // Baking also works without anyone to report progress to.
    forget(root->bakeEnvironment(nullptr));
    step(2);
    const auto camera = BoardCamera::add({});
    camera->orthographicSize = 6;
    const auto tilesAt = [&](float x, float y) {
        std::vector<MergePoint> points;
        // Takes a point of the board to the screen and back along a ray. Every object hit must be
        // a tile, as its component is used unchecked.
        for (const RayHit& hit : rayThrough(*camera, camera->worldToScreen(Isometric::IsoToScreen({x, 0, y}))))
            points.push_back(hit.object->component<IsoMergeCell>()->mergeTableCoordinates());
        return points;
    };
    // Tiles are 2 wide, so the one at 12 ends at 13: 12.9 still belongs to it and 13.1 to the tile
    // at 14.
    EXPECT_THAT(tilesAt(12.9f, -4.9f), testing::ElementsAre(MergePoint(12, -4)));
    EXPECT_THAT(tilesAt(13.1f, -4.9f), testing::ElementsAre(MergePoint(14, -4)));
    EXPECT_THAT(tilesAt(31.1f, 0), testing::IsEmpty());
    EXPECT_EQ(root->tiles->getTileTransform({12, -4})->layer(), BoardCamera::boardLayer());
    // There is no tile at (32, 0), so the common parent of the tiles comes back instead of null.
    EXPECT_EQ(root->tiles->getTileTransform({32, 0}), root->tiles->tiles);
}

TEST_F(MapScenes, TwoTilesOnOnePointAreAnError)
{
    const auto map = make<MapInfo>();
    // Two default entries, both at point (0, 0).
    map->tileInfos.resize(2);
    Scenes::add("Twins", [map](const Ref<SceneObject>& root) { MapScene::layOut(root, map); });
    // Announced before the scene opens, since opening it is what logs them.
    for (const char* line : {"New Tile: ", "Old Tile: ", "Tile is duplicated (0 0)"}) expectError(line);
    openScene("Twins");
    step();
    EXPECT_TRUE(log.has("Tile is duplicated (0 0)"));
}

TEST_F(MapScenes, BakeTheirStillSpritesLayerByLayer)
{
    const auto object = SceneObject::create("Map");
    const auto root = object->addComponent<MergeWorldRoot>();
    root->rootPanel = object->addComponent<Panel>();
    root->rootPanel->depth = 7;
    // Makes a still sprite whose x decides how far back it stands.
    const auto add = [&](const char* name, MapLayer layer, float x) {
        const auto thing = SceneObject::create(name, object);
        const auto sprite = thing->addComponent<Sprite>();
        sprite->picture = Picture::painted(name, {1, 1}, [](Painter&) { });
        thing->addComponent<IsoTransform>()->setPosition({x, 0, 0});
        thing->addComponent<StaticEnvironment>()->mapLayer = layer;
        return sprite;
    };
    const auto front = add("Front", MapLayer::Default, 0), back = add("Back", MapLayer::Default, 4);
    const auto tile = add("Tile", MapLayer::Tiles, 9);
    add("Wave", MapLayer::WaterOcean, 0), add("Wave", MapLayer::WaterOcean, 2);
    // Switched off, so its layer takes no part: the bake reports three steps, not four.
    add("Hidden", MapLayer::OverTilesDecor, 0)->object()->setActive(false);

    struct Progress : ILoadingTaskContext {
        void setProgress(float percents) override { reported.push_back(percents); }
        void markAsDone(const LoadingRequirement&) override { }
        bool isDone(const LoadingRequirement&) const override { return false; }
        std::vector<float> reported;
    };
    const auto progress = make<Progress>();
    const auto baking = root->bakeEnvironment(progress);
    step(2);
    ASSERT_TRUE(baking.done());

    EXPECT_THAT(progress->reported, testing::ElementsAre(1 / 3.0f, 2 / 3.0f, 1));
    // One below the root panel's 7, so the baked scenery lies behind.
    EXPECT_EQ(root->backgroundPanel->depth, 6);
    EXPECT_EQ(find<BakedSprite>("[auto] Static Environment/[baked] [100] Layer_WaterOcean")->count(), 2u);
    EXPECT_EQ(find<BakedSprite>("[baked] [400] Layer_Tiles")->depth, 2);
    EXPECT_FALSE(find("Wave"));
    // The tile's object stays and only its sprite goes into the bake, while the waves vanish as
    // objects too.
    EXPECT_TRUE(find("Tile"));
    EXPECT_FALSE(tile);
    EXPECT_TRUE(find("[5000] Layer_Default/Front"));
    // The depths go on after the tiles' 2. Back has the greater x, so it is drawn first and gets
    // the lower number.
    EXPECT_EQ(std::pair(back->depth, front->depth), std::pair(3, 4));
}

}
}
