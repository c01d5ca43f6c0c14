/*
 * Checks how a map becomes a painted island under fog. A MapInfo gives a Terrain with its chart, a
 * TerrainPainter paints a box of it together with a FogBank, and the Backdrop component shows the
 * result in a window and has its tiles painted by workers. The first tests look at the chart, the
 * props in the fog and painted pixels without a window. The Backdrops tests move a camera and read
 * the canvas, holding the workers back where it matters what appears before they are done.
 */
#include "world/art/island/backdrop.h"

#include "board/model/map_info.h"
#include "data/json/json_resource.h"
#include "engine/draw/finished_pictures.h"
#include "engine/draw/window.h"
#include "kit/game_test.h"
#include "world/art/island/fog_bank.h"
#include "world/art/island/ground_math.h"
#include "world/art/island/terrain.h"
#include "world/art/island/terrain_painter.h"

namespace quarrytide {
namespace {

// Each call has to give a map of its own, since tests erase tiles from one copy and compare it
// with another.
Own<MapInfo> mapNamed(const std::string& id)
{
    return JsonResource::readResourceFromFile<MapInfo>("maps/" + id);
}

// The maps of the game, and one of another shape: its zone 3 has sunk into the sea.
std::vector<Own<MapInfo>> mapsToChart()
{
    const auto changed = mapNamed("main");
    // Only the tiles inside the zone go; its cloud entry stays in the map.
    std::erase_if(changed->tileInfos,
        [&](const MapTileInfo& tile) { return changed->cloudInfos[1].containsPoint(tile.coordinates); });
    return {mapNamed("main"), mapNamed("second"), changed};
}

using Islands = GameTest;

TEST_F(Islands, EveryCellLiesOnHighGroundOfItsOwnIslandAndEveryBoatOnWater)
{
    for (const auto& map : mapsToChart()) {
        const Terrain terrain(*map);
        const IslandChart& chart = terrain.chart;
        for (const MapTileInfo& tile : map->tileInfos)
            for (const Vector2 corner : {Vector2{-0.99f, -0.99f}, {-0.99f, 0.99f}, {0.99f, -0.99f}, {0.99f, 0.99f}}) {
                const Vector2 flat = flatOfBoard(Vector2(MergePoint(tile.coordinates)) + corner);
                // The rim's value is negative on the high ground and positive beyond it, the
                // pond's is positive outside the pond. The margin of 0.2 keeps cells from lying
                // right at either edge.
                ASSERT_LT(chart.rimAt(flat), -0.2f) << tile.coordinates.ToString();
                ASSERT_GT(chart.coastAt(flat).pond, 0.2f) << tile.coordinates.ToString();
                ASSERT_EQ(chart.distanceToCells(flat), 0) << tile.coordinates.ToString();
            }
        for (const auto& island : chart.islands())
            for (const auto& [feature, flat] : island.features)
                if (feature->kind == CoastFeature::Kind::Afloat)
                    EXPECT_GT(std::min(chart.coastAt(flat).shore, chart.rimAt(flat - Vector2{0, 3})), 0.8f)
                        << map->mapId << " at " << feature->bearing;
    }
}

TEST_F(Islands, HeavyFogLetsNoGroundShowThrough)
{
    const auto map = mapNamed("second");
    std::set<std::string> all;
    for (const TableCloudInfo& zone : map->cloudInfos) all.insert(zone.cloudId);
    constexpr float scale = 20;
    const Vector2 middle = worldOfBoard({11, -8}) * scale;
    // A box of 200 by 120 pixels around the middle. The y is negated because rows of pixels count
    // downwards while the world's y goes up.
    const Pixels seen = TerrainPainter(std::make_shared<const Terrain>(*map), scale)
                            .paint({below(middle.x) - 100, -below(middle.y) - 60, 200, 120}, FogBank(*map, all));
    // A pixel counts as ground showing through if its third byte exceeds its lowest by more than
    // 6: with 200 in the lowest, 206 still passes as fog and 207 doesn't.
    const auto isSandy = [](uint32_t pixel) { return (pixel & 255) + 6 < (pixel >> 16 & 255); };
    EXPECT_EQ(std::ranges::count_if(seen.data, isSandy), 0);
}

TEST_F(Islands, BuildingsAndMinesShowInTheirFogUnlessTheyWouldHideOpenGround)
{
    const auto map = mapNamed("main");
    const auto sunken = SunkenItem::allOn(*map);
    // Measured from the foot of the item's picture, at the middle of its width, since a tall
    // picture has its centre far above the cell it stands on.
    const auto distance = [](const SunkenItem& item, Vector2 board) {
        return (Vector2{item.inFog.place.centre().x, item.inFog.footY} - worldOfBoard(board)).length();
    };
    const auto standingAt = [&](Vector2 board) {
        return std::ranges::min(sunken, {}, [&](const SunkenItem& item) { return distance(item, board); });
    };
    const Vector2 bamboo{22, 0};
    // The nearest item in the list is more than 1 away, so the obstacle at this place isn't in it.
    EXPECT_GT(distance(standingAt(bamboo), bamboo), 1) << "An obstacle's tip would look like a scrap";
    const SunkenItem townHall = standingAt({9, -15}), woodMine = standingAt({9, -3});
    // Everything below relies on these zones, so the test stops here if the map has changed.
    ASSERT_EQ(townHall.zoneId, "Fog-Zone-4");
    ASSERT_EQ(woodMine.zoneId, "Fog-Zone-5");

    std::set<std::string> heavy;
    for (const TableCloudInfo& zone : map->cloudInfos) heavy.insert(zone.cloudId);
    // Reads heavy by reference, so taking a zone out of it further down changes what the later
    // calls build.
    const auto holds = [&](const std::set<std::string>& veiled, const Prop& prop) {
        return std::ranges::count(FogBank(*map, heavy, sunken, veiled).props(), prop) > 0;
    };
    EXPECT_TRUE(holds({}, townHall.inFog));
    EXPECT_FALSE(holds({}, woodMine.inFog)); // It stands right before the open start.

    // With its zone no longer heavy, the town hall has a different picture under a veil, and none
    // at all in the fog bank if there is no veil either.
    heavy.erase("Fog-Zone-4");
    EXPECT_TRUE(holds({"Fog-Zone-4"}, townHall.underVeil));
    EXPECT_FALSE(holds({"Fog-Zone-4"}, townHall.inFog));
    EXPECT_FALSE(holds({}, townHall.underVeil) || holds({}, townHall.inFog));
}

// What tests share under a recipe has to look the same wherever it is painted.
TEST_F(Islands, PartsShareARecipeOnlyIfNothingInThemDiffers)
{
    const auto map = mapNamed("main"), changedMap = mapNamed("main");
    const std::string zone = "Fog-Zone-4";
    const Vector2 townHall = worldOfBoard({9, -15});
    // Takes away the ground around the town hall at y -15, so that this map differs within the
    // painted part.
    std::erase_if(changedMap->tileInfos, [](const MapTileInfo& tile) { return tile.coordinates.y < -12; });
    using Zones = std::set<std::string>;

    std::vector<std::string> recipes;
    // This keeper stores nothing: it notes each recipe and paints anew, so equal pixels below are
    // really painted twice. The former keeper is held in usual and has to be put back before the
    // checks.
    auto usual = FinishedPictures::useKeeper([&recipes](const std::string& recipe, const auto& paint) {
        recipes.push_back(recipe);
        return paint();
    });
    const auto paint = [&](const Own<MapInfo>& map, float scale, float right, const Zones& heavy, const Zones& veiled) {
        const auto terrain = std::make_shared<const Terrain>(*map);
        // A part of 160 by 160 pixels around the town hall; right moves it sideways by whole
        // pixels.
        const PixelBox part{below(townHall.x * scale + right) - 80, -below(townHall.y * scale) - 80, 160, 160};
        return TerrainPainter(terrain, scale).paint(part, FogBank(*map, heavy, terrain->sunkenItems, veiled)).data;
    };
    // Each look after the first changes one thing: the tiles, the scale, the position by one
    // pixel, the heavy fog or the veil. The list is worked out from left to right, so the first
    // recipe belongs to the first look.
    const std::vector looks{
        paint(map, 20, 0, {}, {}),
        paint(changedMap, 20, 0, {}, {}),
        paint(map, 21, 0, {}, {}),
        paint(map, 20, 1, {}, {}),
        paint(map, 20, 0, {zone}, {}),
        paint(map, 20, 0, {}, {zone}),
    };
    const auto again = paint(mapNamed("main"), 20, 0, {}, {"Fog-Zone-16"}); // The veil lies elsewhere.
    FinishedPictures::useKeeper(std::move(usual));

    EXPECT_EQ(std::set(looks.begin(), looks.end()).size(), looks.size()); // Otherwise the cases below show nothing.
    // The seven paintings have to give six recipes, because the last one shares that of the first,
    // though its map was read afresh.
    EXPECT_EQ(std::set(recipes.begin(), recipes.end()).size(), looks.size());
    EXPECT_EQ(recipes.back(), recipes.front());
    EXPECT_EQ(again, looks.front());
}

class Backdrops : public GameTest {
protected:
    Backdrops()
    {
        Screen::setSize(480, 270);
        camera->orthographicSize = 3;
        camera->object()->move(worldOfBoard({16, 4})); // the middle of the second zone
    }
    // The window is shared by the whole program, so it is closed here lest the next test start
    // with one.
    ~Backdrops() override { Window::close(); }
    static void openWindow() { Window::open({.width = 480, .height = 270, .headless = true}); }
    // The centre of the 480 by 270 canvas, and so the point the camera looks at.
    static Color middle() { return Window::canvas().read().color(240, 135); }
    // Grass is strong in green and weak in blue; the fog is told from it by its blue, which is
    // above 0.9.
    static bool isGrass(const Color& color) { return color.g > 0.7f && color.b < 0.45f; }

    Ref<Camera> camera = SceneObject::create("Camera")->addComponent<Camera>();
    Ref<Backdrop> backdrop = SceneObject::create("Backdrop")->addComponent<Backdrop>(mapNamed("main"));
};

TEST_F(Backdrops, DoNoWorkWithoutAWindow)
{
    // Work that is held back would stay under way and be counted, so the 0 below means that none
    // was handed out.
    holdBack(WorkKind::Worker);
    backdrop->setFogResting("Fog-Zone-2", true);
    step(3);
    EXPECT_EQ(MainThread::underWay(WorkKind::Worker), 0);
    // Without a window there is nothing to sharpen, and whoever waits for it must not be kept
    // waiting. The resting fog is recorded all the same.
    EXPECT_TRUE(backdrop->whenSharp().done());
    EXPECT_TRUE(backdrop->isUnderRestingFog({16, 4}));
    EXPECT_FALSE(backdrop->isUnderRestingFog({16, -4}));
}

TEST_F(Backdrops, LiftedFogFadesAway)
{
    openWindow();
    backdrop->setFogResting("Fog-Zone-2", true);
    // Only now does the canvas show the finished fog, so that the fading starts from its true
    // colour.
    ASSERT_TRUE(waitUntil([&] { return backdrop->isSharp(); }));
    float haze = middle().b;
    EXPECT_GT(haze, 0.9f);

    backdrop->setFogResting("Fog-Zone-2", false);
    for (int frame = 0; frame < 45; ++frame) {
        step();
        // before gets the last frame's blue and haze the new one. The blue may fall by less than
        // 0.1 a frame and hardly rise, so the way from above 0.9 to below 0.45 takes at least five
        // frames and has no jump.
        const float before = std::exchange(haze, middle().b);
        EXPECT_THAT(before - haze, testing::AllOf(testing::Gt(-0.01f), testing::Lt(0.1f))) << frame;
    }
    EXPECT_TRUE(isGrass(middle()));
}

TEST_F(Backdrops, OldTilesStandInWithoutSeamsWhileTheWorkersAreBehind)
{
    openWindow();
    // Being sharp isn't enough: a job still under way could deliver a tile later and hide what is
    // tested here.
    ASSERT_TRUE(waitUntil([&] { return backdrop->isSharp() && MainThread::underWay(WorkKind::Worker) == 0; }));
    holdBack(WorkKind::Worker);
    for (int frame = 0; frame < 30; ++frame) {
        // Growing by 3.7 percent a frame, the view is almost three times as large after 30 frames,
        // while the camera also drifts sideways and down. The tiles at hand have to fill all of
        // it.
        camera->orthographicSize *= 1.037f;
        camera->object()->move(Vector2(camera->object()->localPosition()) + Vector2{0.31f, -0.2f});
        // Magenta doesn't occur in the picture, so a pixel that no tile has covered is found by
        // its value below.
        Window::canvas().clear({1, 0, 1, 1});
        step();
        const Pixels seen = Window::canvas().read();
        ASSERT_EQ(std::ranges::count(seen.data, 0xffff00ff), 0) << frame;
        ASSERT_TRUE(isGrass(middle())) << frame;
    }
    // The tiles for the new view can't be ready while the workers are held back. Released, they
    // have to catch up.
    EXPECT_FALSE(backdrop->isSharp());
    release(WorkKind::Worker);
    EXPECT_TRUE(waitUntil([&] { return backdrop->isSharp(); }));
}

}
}
