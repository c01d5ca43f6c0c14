#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/model/player_merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/table_ids.h"
#include "data/json/json_resource.h"
#include "kit/play_test.h"
#include "shell/startup/loading_scene.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/second_level_scene.h"
#include "world/iso/iso_input.h"
#include "world/iso/isometric.h"
#include "world/overlays/level_overlay_widget.h"
#include "world/pointers/item_pointer.h"

namespace quarrytide {
namespace {

// A board as it lies on the map: columns follow x, and the highest y comes first. Turned to the left by 45 degrees it
// is what the picture shows. '.' is free ground, '+' a cell under the large item to its left or below it, and '~' fog.
struct Island {
    std::string tableId;
    MergePoint corner; // Of the first letter.
    std::vector<std::string> rows;
    std::map<char, std::string> legend;

    char letterAt(MergePoint point) const
    {
        const int column = (point.x - corner.x) / 2, row = (corner.y - point.y) / 2;
        const bool isInside = column >= 0 && row >= 0 && row < std::ssize(rows) && column < std::ssize(rows[row]);
        return isInside ? rows[row][column] : '~';
    }
    bool isOpen(MergePoint point) const { return letterAt(point) != '~'; }
};

const Island TOWN{MAIN_TABLE_ID, {-8, 18},
    {
        ".++.++.++.~~~~~~~~~~",
        ".9+.1+.3+.~~~~~~~~~~",
        "..........~~~~~~~~~~",
        ".++.++.++.~~~~~~~~~~",
        ".O+.G+.V+.~~~~~~~~~~",
        "yyf...............++",
        "www.++.++.++.++...2+",
        "www.D+.W+.C+.S+.....",
        "..................++",
        "sss.++..+..++..++.4+",
        "sss.A+..F..B+..K+...",
        "........e.......d.++",
        "ccc.++....++..+...5+",
        "ccc.R+....H+..P.....",
        "..............p...++",
        "bbb......m......+.6+",
        "bbb.++....u.....L...",
        "....T+.......+..g.++",
        "........hijklz....7+",
        "...............++...",
        ".t.t.t.t.t.....8+...",
    },
    {
        // What the town has built for all
        {'H', "community-buildings:0"},
        {'K', "community-buildings:1"},
        {'F', "community-buildings:2"},
        {'B', "community-buildings:3"},
        {'P', "community-buildings:4"},
        {'S', "community-buildings:5"},
        {'L', "community-buildings:6"},
        // Factories
        {'W', "chicken-animal-factory:6"},
        {'C', "cow-animal-factory:7"},
        {'G', "pig-animal-factory:8"},
        {'O', "sheep-animal-factory:8"},
        {'A', "bakery-animal-factory:6"},
        {'D', "dairy-plant-animal-factory:7"},
        {'R', "fast-food-animal-factory:8"},
        {'V', "weaving-animal-factory:8"},
        {'T', "confectionery-animal-factory:9"},
        // Mines
        {'1', "mine-iron:6"},
        {'2', "mine-brick:6"},
        {'3', "mine-concrete:6"},
        {'4', "mine-glass:6"},
        {'5', "mine-sandstone:6"},
        {'6', "mine-wood:6"},
        {'7', "mine-bamboo:6"},
        {'8', "mine-metal-tile:6"},
        {'9', "mine-hay:6"},
        // Fields, haystacks and trees
        {'w', "wheat-crops:3"},
        {'s', "strawberry-crops:3"},
        {'c', "apple-crops:3"},
        {'b', "carrot-crops:3"},
        {'y', "hay-source:5"},
        {'t', "wood-source:5"},
        // Heroes
        {'m', "mayor-hero:1"},
        {'d', "doctor-hero:3"},
        {'u', "builder-hero:5"},
        {'f', "farmer-hero:7"},
        {'p', "police-hero:8"},
        {'e', "fireman-hero:9"},
        {'g', "designer-hero:9"},
        // All that drives, from the scooter to the bus
        {'h', "population-buildings:0"},
        {'i', "population-buildings:1"},
        {'j', "population-buildings:2"},
        {'k', "population-buildings:3"},
        {'l', "population-buildings:4"},
        {'z', "population-buildings:5"},
    }};

const Island TROPICS{SECOND_TABLE_ID, {-8, 6},
    {
        ".++.++.++.~~~~~",
        ".B+.M+.R+.~~~~~",
        "..........~~~~~",
        "aaa.+..b.b~~~~~",
        "aaa.G.....~~~~~",
        ".......b.b...++",
        "rr.........f.P+",
        "rr..s.o........",
        ".......h.c.f.k.",
        ".+............p",
        ".X..+..........",
        "....Y...t..l..f",
        "..Z............",
        "r..........+.+.",
        "rr.1234567.8.9.",
    },
    {
        // Mines, fields and what grows wild
        {'B', "mine-banana:6"},
        {'M', "mine-milk:6"},
        {'R', "mine-reed:6"},
        {'P', "mine-parrot:6"},
        {'a', "Pineapple-crops:3"},
        {'b', "banana-source:5"},
        {'r', "reed-source:5"},
        {'f', "parrot-source:5"},
        // Heroes
        {'h', "hawaiian-hero:3"},
        {'c', "captain-hero:4"},
        {'s', "surfer-hero:6"},
        {'t', "tourist-hero:7"},
        // Apes, bears and birds
        {'G', "monkey-animal-factory:7"},
        {'o', "monkey-animal-factory:6"},
        {'X', "panda-animal-factory:8"},
        {'Y', "panda-animal-factory:7"},
        {'Z', "panda-animal-factory:6"},
        {'p', "parrot-animal-factory:9"},
        {'k', "parrot-animal-factory:8"},
        {'l', "parrot-animal-factory:5"},
        // All cats, from the kitten to the tiger
        {'1', "cat-animal-factory:0"},
        {'2', "cat-animal-factory:1"},
        {'3', "cat-animal-factory:2"},
        {'4', "cat-animal-factory:3"},
        {'5', "cat-animal-factory:4"},
        {'6', "cat-animal-factory:5"},
        {'7', "cat-animal-factory:6"},
        {'8', "cat-animal-factory:7"},
        {'9', "cat-animal-factory:8"},
    }};

// The README's pictures: both islands as a patient player may lay them out one day, without the HUD and from farther
// away than players can zoom. tools/postcards renews them.
class Postcards : public PlayTest {
public:
    static void settle(MergePlayer& player, const Island& island)
    {
        const auto map = JsonResource::readResourceFromFile<MapInfo>("maps/" + island.tableId);
        auto& openZones = MergeEntitiesExtensions::getOrCreateExperienceLock(player, island.tableId)->unlockedLocks;
        for (const TableCloudInfo& zone : map->cloudInfos)
            if (island.isOpen(zone.blockedPoints.front())) openZones.push_back(zone.cloudId);

        const auto stored = make<PlayerMergeTable>();
        stored->tableId = island.tableId;
        stored->revisionId = newGuid();
        stored->table = make<MergeTable>(*map);
        for (const auto& [point, cell] : stored->table->cells)
            if (const auto entry = island.legend.find(island.letterAt(point)); entry != island.legend.end())
                cell->setContent(finished(entry->second));
        player.mergeTables.push_back(stored);
    }

    static Own<MergeCellContent> finished(const std::string& key)
    {
        const auto content = MergeRules::createCellContent(ItemListBuilder::getItemBySerializationId(key));
        if (content->item->constructionDuration > 0) content->tag = MergeCellContentTag::ConstructionDone;
        return content;
    }

    // Only a temporary zoom may go beyond the players' widest view, which is 1.
    void takePostcard(const std::string& name, Vector2 middle, float zoomLevel)
    {
        IsoInput& view = *as<MergeWorldSceneBase>(scene())->worldRenderer->isoInput;
        view.setTemporaryZoomLevel(zoomLevel);
        view.setZoomLevel(zoomLevel, false);
        const Vector3 place = Isometric::IsoToScreen({middle.x, 0, middle.y});
        view.setCameraStartPosition({place.x, place.y});

        Camera::drawing(layerNamed("Default"))->cullingMask = 0; // The HUD
        hideAll<CloudInfoWidget>();
        hideAll<ItemPointer>();
        hideAll<LevelOverlayWidget>();
        screenshot(name);
    }

    template <class Sign>
    static void hideAll()
    {
        for (const auto& sign : SceneTree::componentsInScenes<Sign>()) sign->object()->setActive(false);
    }
};

TEST_F(Postcards, ShowBothIslands)
{
    Screen::setSize(1920, 1200);
    enterWorld([](ApiPlayer& player) {
        MergePlayer& merge = *player.mergeData;
        merge.mergeTables.clear();
        settle(merge, TOWN);
        settle(merge, TROPICS);
        merge.experienceInfos = {make<PlayerExperience>()};
        merge.experienceInfos.front()->tableId = MAIN_TABLE_ID;
        merge.experienceInfos.front()->level = 12; // The nearer one of the town's closed zones waits under light fog.
    });
    wait(1.2); // The bus swells and shines in turn. By now it's at rest.
    takePostcard("town", {12.3f, -0.7f}, 3.1f);

    SecondLevelScene::openSceneCustom(make<SecondLevelScene::Params>());
    ASSERT_TRUE(
        waitUntil([] { return as<SecondLevelScene>(scene()) && !LoadingScene::IsInteractiveLoadingActive(); }, 60));
    wait(1);
    takePostcard("tropics", {7.1f, -6.9f}, 2.55f);
}

}
}
