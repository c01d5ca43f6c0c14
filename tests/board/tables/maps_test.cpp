// What tutorials, tasks and the map checker expect of the islands. Whoever edits a map learns here what must stay.

#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "data/json/json_resource.h"

#include <gmock/gmock.h>

#include <climits>
#include <set>

namespace quarrytide {

// GoogleTest finds this by argument-dependent lookup, so it stands in the namespace of the entry
// type; inside the unnamed namespace below it wouldn't be found. Failures then read like
// "gold-item:0 at" and the point.
void PrintTo(const WorldItemOnTableInfo& entry, std::ostream* stream)
{
    *stream << entry.groupId << ':' << entry.itemLevel << " at " << entry.point.ToString();
}

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::PrintToString;
using testing::SizeIs;

// Reads the two map files directly, without a log-in or a table builder, and answers questions
// about zones and items. The tests below work on this view.
struct Island {
    // Lies below index 0, so the land that is open from the start sorts before every cloud zone.
    // It is no index into cloudInfos.
    static constexpr int START = -1;

    explicit Island(const std::string& id)
        : id(id)
        , map(*JsonResource::readResourceFromFile<MapInfo>("maps/" + id))
        , items(JsonResource::readResourceFromFile<ItemsOnMapInfo>("maps/" + id + "TableItemsInfo")->itemOnTableInfos)
    {
        // Every tile begins as START before the clouds claim theirs; the other way round this loop
        // would wipe out their numbers. at() throws when a cloud covers a point that has no tile.
        for (const MapTileInfo& tile : map.tileInfos) zones[tile.coordinates] = START;
        for (int i = 0; i < std::ssize(map.cloudInfos); ++i)
            for (const MergePoint point : map.cloudInfos[i].blockedPoints) zones.at(point) = i;
    }

    static ItemRef itemOf(const WorldItemOnTableInfo& entry)
    {
        // The list may answer with another item than the entry names, as it does for a retired
        // one. That is why pointsOf compares the key of the item found and not the entry's own
        // text.
        return ItemListBuilder::getItem(entry.groupId, entry.itemLevel);
    }
    static std::vector<MergePoint> around(MergePoint p)
    {
        // Neighbouring tiles are 2 apart on one axis: {14, -4} has {12, -4}, {16, -4}, {14, -6}
        // and {14, -2}. Some of these may lie off the map.
        return {{p.x - 2, p.y}, {p.x + 2, p.y}, {p.x, p.y - 2}, {p.x, p.y + 2}};
    }

    // Zones are numbered in the order in which they open.
    int zoneAt(MergePoint point) const { return zones.at(point); }
    int zone(const std::string& cloudId) const
    {
        // An unknown id records a failure and still returns a number, the size of cloudInfos,
        // which at() then refuses.
        const auto found = std::ranges::find(map.cloudInfos, cloudId, &TableCloudInfo::cloudId);
        EXPECT_NE(found, map.cloudInfos.end()) << cloudId;
        return static_cast<int>(found - map.cloudInfos.begin());
    }
    bool isForSale(MergePoint point) const
    {
        // START must be ruled out first, as it would index before the first element.
        return zoneAt(point) != START && map.cloudInfos[zoneAt(point)].isExtraIsland;
    }

    ItemRef itemAt(MergePoint point) const
    {
        // Compares with the entry's own point, so the other cells that a large item covers count
        // as having no item.
        const auto found = std::ranges::find(items, point, &WorldItemOnTableInfo::point);
        return found == items.end() ? ItemRef() : itemOf(*found);
    }
    std::vector<MergePoint> pointsOf(const std::string& key) const
    {
        std::vector<MergePoint> points;
        for (const auto& entry : items)
            if (itemOf(entry)->serializeId() == key) points.push_back(entry.point);
        return points;
    }
    int firstZoneOf(const std::string& groupId, int lowestLevel = 0) const
    {
        // The first match is also the earliest zone, as long as the list is sorted by opening,
        // which ListsTilesAndItemsInTheOrderOfOpening checks. The group must match in full:
        // "wood-source" doesn't find "wood-source-tutorial".
        for (const auto& entry : items)
            if (entry.groupId == groupId && entry.itemLevel >= lowestLevel) return zoneAt(entry.point);
        ADD_FAILURE() << "There is no " << groupId;
        return START;
    }
    // How many of this item hang together with the one at the point.
    int joined(const std::string& key, MergePoint point) const
    {
        // Spreads out from the point over equal items. A point moves from left to figure as it is
        // reached, so it can't be counted twice. If the item isn't at the point, the answer is 0.
        std::vector<MergePoint> left = pointsOf(key), figure;
        if (std::erase(left, point)) figure.push_back(point);
        // The figure grows during the walk and is its own queue, hence the index: push_back could
        // invalidate an iterator. From mayor-hero:0 at {18, -10} this reaches 2 cells but not the
        // one at {20, -8}, which is only diagonal to it.
        for (size_t i = 0; i < figure.size(); ++i)
            for (const MergePoint next : around(figure[i]))
                if (std::erase(left, next)) figure.push_back(next);
        return static_cast<int>(figure.size());
    }

    std::string id;
    MapInfo map;
    std::vector<WorldItemOnTableInfo> items;
    std::unordered_map<MergePoint, int> zones;
};

struct EveryIsland : testing::TestWithParam<const char*> {
    // The parameter is set before the fixture is constructed, so it can be used in this
    // initialiser. Each test reads its island afresh.
    const Island island{GetParam()};
};
INSTANTIATE_TEST_SUITE_P(Maps, EveryIsland, testing::Values("main", "second"), [](auto info) { return info.param; });

TEST_P(EveryIsland, HoldsKnownItemsThatFitTheirZonesAndLeaveRoom)
{
    // A copy, from which each item takes the cells it covers. What remains at the end is the free
    // room of each zone.
    auto freeCells = island.zones;
    for (const auto& entry : island.items) {
        SCOPED_TRACE(PrintToString(entry));
        const ItemRef item = Island::itemOf(entry);
        ASSERT_TRUE(item);
        EXPECT_EQ(item->serializeId(), (MergeItemId{entry.groupId, entry.itemLevel}.serializeId())) << "It is retired";
        EXPECT_EQ(ItemListBuilder::getItemGroupTableId(entry.groupId, island.id), island.id);
        EXPECT_NE(entry.groupId, "Pineapple-crops") << "No order asks for pineapples";
        for (const MergePoint point : MergePointExtensions::getPartOfPoints(entry.point, item->size)) {
            // Erasing fails both for a cell that an earlier item took and for one that was never
            // land. The test must stop here, since zoneAt would throw for the latter.
            ASSERT_TRUE(freeCells.erase(point)) << point.ToString() << " is taken or missing";
            EXPECT_EQ(island.zoneAt(point), island.zoneAt(entry.point));
        }
    }
    // std::ssize is signed. Compared with size(), the -1 of START would turn into a huge number
    // and the loop wouldn't run at all.
    for (int zone = Island::START; zone < std::ssize(island.map.cloudInfos); ++zone)
        EXPECT_GE(std::ranges::count_if(freeCells, [&](auto cell) { return cell.second == zone; }), 7) << zone;
}

// Searches take the first item of a group, also under fog.
TEST_P(EveryIsland, ListsTilesAndItemsInTheOrderOfOpening)
{
    // Only the zone numbers are compared, so entries of one zone may stand in any order.
    EXPECT_TRUE(
        std::ranges::is_sorted(island.items, {}, [&](const auto& entry) { return island.zoneAt(entry.point); }));
    EXPECT_TRUE(std::ranges::is_sorted(
        island.map.tileInfos, {}, [&](const auto& tile) { return island.zoneAt(tile.coordinates); }));
}

TEST_P(EveryIsland, OpensZoneAfterZoneAtRisingCost)
{
    const auto& zones = island.map.cloudInfos;
    for (size_t i = 0; i < zones.size(); ++i) {
        const TableCloudInfo& zone = zones[i];
        SCOPED_TRACE(zone.cloudId);
        // Islands for sale stand outside the chain. Each other zone names exactly its predecessor
        // in relatedClouds, and its level and population may equal those of the predecessor but
        // not fall below them.
        if (zone.isExtraIsland) continue;
        EXPECT_THAT(zone.neighbours, testing::Not(IsEmpty())) << "A zone without neighbours doesn't answer taps";
        EXPECT_EQ(zone.getRequiredItem() != nullptr, !zone.itemGroup.empty());
        EXPECT_NE(zone.itemGroup, "designer-hero") << "Nothing drops her pieces";
        if (i == 0) continue;
        EXPECT_FALSE(zones[i - 1].isExtraIsland) << "Islands for sale come last";
        EXPECT_THAT(zone.relatedClouds, ElementsAre(zones[i - 1].cloudId));
        EXPECT_GE(zone.level, zones[i - 1].level);
        EXPECT_GE(zone.populationCount, zones[i - 1].populationCount);
    }
}

// The fog brings its items back at each load, and the map checker turns spare hero pieces into coins.
TEST_P(EveryIsland, HidesNoHeroesOrInhabitantsUnderFog)
{
    for (const auto& entry : island.items) {
        if (island.zoneAt(entry.point) == Island::START) continue;
        EXPECT_FALSE(entry.groupId.ends_with("-hero")) << PrintToString(entry);
        EXPECT_NE(Island::itemOf(entry)->mergeConsumableType, MergeConsumableType::Population) << PrintToString(entry);
    }
}

// Any free or movable neighbour would open the lock at once.
TEST_P(EveryIsland, LocksItemsOnlyBehindObstaclesOfTheirZone)
{
    for (const auto& entry : island.items) {
        if (entry.blockingLayerType == BlockingLayerTypeTableInfo::None) continue;
        SCOPED_TRACE(PrintToString(entry));
        EXPECT_EQ(entry.blockingLayerType, BlockingLayerTypeTableInfo::BlockedVisible);
        for (const MergePoint next : Island::around(entry.point)) {
            // The coast is no gap: where there is no land, nothing can open the lock.
            if (!island.zones.contains(next)) continue;
            // This mirrors canUnblockCell, where an empty cell or a movable item lifts
            // BlockedVisible and an obstacle doesn't. The obstacle needs an entry at exactly this
            // point, as itemAt doesn't see the further cells of a large one.
            EXPECT_TRUE(island.itemAt(next) && !island.itemAt(next)->allowMoving);
            EXPECT_EQ(island.zoneAt(next), island.zoneAt(entry.point));
        }
    }
}

// Adaptive chests go through the resources in this order.
TEST_P(EveryIsland, BringsItsResourcesInOrderWithOneMineEach)
{
    const auto resources = island.id == "main" ? std::vector<std::string>{"wood", "brick", "bamboo", "glass",
                                                     "metal-tile", "concrete", "hay", "iron", "sandstone"}
                                               : std::vector<std::string>{"banana", "reed", "milk", "parrot"};
    // Both lists hold zone numbers in the order of resources, so sorted means that no resource
    // comes before its predecessor. Ties are allowed, except between the first two mines.
    std::vector<int> sources, mines;
    for (const std::string& resource : resources) {
        const auto points = island.pointsOf("mine-" + resource + ":8");
        ASSERT_THAT(points, SizeIs(1)) << resource;
        EXPECT_FALSE(island.isForSale(points[0])) << resource;
        mines.push_back(island.zoneAt(points[0]));
        sources.push_back(island.firstZoneOf(resource + "-source"));
    }
    EXPECT_TRUE(std::ranges::is_sorted(sources));
    EXPECT_TRUE(std::ranges::is_sorted(mines));
    EXPECT_LT(mines[0], mines[1]) << "The first mine has the tutorial";
}

TEST(MainIsland, HasEachCommunityBuildingOnce)
{
    const Island island("main");
    for (int level = 0; level <= 6; ++level) {
        const auto points = island.pointsOf("community-buildings:" + std::to_string(level));
        ASSERT_THAT(points, SizeIs(1)) << level;
        EXPECT_FALSE(island.isForSale(points[0])) << level;
    }
}

TEST(MainIsland, HasWhatTheTutorialsLookFor)
{
    const Island island("main");
    // joined counts the equal items that touch, with the one at the point included, and a null
    // zone means open from the start. The first two rows describe one lesson: two mayor-hero:0
    // side by side and a third one apart from them.
    const struct {
        const char* key;
        MergePoint point;
        int joined;
        const char* zone;
    } lessons[] = {
        {"mayor-hero:0", {18, -10}, 2, nullptr},
        {"mayor-hero:0", {20, -8}, 1, nullptr},
        {"wheat-crops-tutorial:0", {16, -4}, 3, nullptr},
        {"wheat-crops-tutorial:1", {14, -4}, 2, nullptr},
        {"wheat-crops-tutorial:2", {12, -6}, 2, nullptr},
        {"wood-source-tutorial:0", {14, 0}, 1, "Fog-Zone-2"},
        {"wood-source-tutorial:1", {20, 2}, 1, "Fog-Zone-2"},
        {"wood-source-tutorial:3", {16, -16}, 1, "Fog-Zone-3"},
        {"wood-source-tutorial:2", {12, -22}, 1, "Fog-Zone-3"},
        {"chicken-animal-factory:0", {2, -20}, 5, "Fog-Zone-4"},
        {"wood-chest:1", {8, -20}, 1, "Fog-Zone-4"},
        {"tape-item:2", {2, -6}, 3, "Fog-Zone-5"},
        {"gold-item:0", {6, -4}, 2, "Fog-Zone-5"},
        {"mine-wood:8", {8, -4}, 1, "Fog-Zone-5"},
        {"bonus-worker:3", {-4, 6}, 3, "Fog-Zone-7"},
        {"chicken-animal-factory:3", {-4, 8}, 1, "Fog-Zone-7"},
    };
    for (const auto& [key, point, joined, zone] : lessons) {
        EXPECT_EQ(island.joined(key, point), joined) << key;
        EXPECT_EQ(island.zoneAt(point), zone ? island.zone(zone) : Island::START) << key;
    }
    EXPECT_EQ(island.zoneAt({16, 4}), island.zone("Fog-Zone-2")) << "The camera shows the first fog here";
    // A greater number means a later opening, so this zone is still closed when the bonus worker's
    // zone opens.
    EXPECT_GT(island.zone("Fog-Zone-15"), island.zoneAt({-4, 6})) << "The bonus worker's lesson needs it locked";
}

// The first tutorials count every production, and pay for exactly these zones.
TEST(MainIsland, KeepsItsFirstZonesForTheTutorials)
{
    const Island island("main");
    for (const auto& entry : island.items) {
        // Leaves the land open from the start and the zones before Fog-Zone-4. In these only
        // groups ending in "-tutorial" may produce.
        if (island.zoneAt(entry.point) >= island.zone("Fog-Zone-4") || entry.groupId.ends_with("-tutorial")) continue;
        EXPECT_EQ(Island::itemOf(entry)->productionMode, ProductionMode::NoProduction) << PrintToString(entry);
    }
    const auto zone = [&](const char* id) { return island.map.cloudInfos.at(island.zone(id)); };
    EXPECT_EQ(zone("Fog-Zone-2").populationCount, 1);
    EXPECT_EQ(zone("Fog-Zone-2").experienceCount, 80);
    EXPECT_EQ(zone("Fog-Zone-3").populationCount, 1);
    EXPECT_LE(zone("Fog-Zone-4").populationCount, 2);
}

TEST(MainIsland, GrowsEachCropBeforeOrdersAskForIt)
{
    const Island island("main");
    // Looks for the crop from level 2 upwards. For strawberries the zone must open at level 4 or
    // lower, as orders ask for them at 5. The crop must lie in a cloud zone, because at() throws
    // for START.
    for (const auto& [crop, level] : {std::pair{"strawberry-crops", 5}, {"carrot-crops", 8}, {"apple-crops", 9}})
        EXPECT_LT(island.map.cloudInfos.at(island.firstZoneOf(crop, 2)).level, level) << crop;
}

TEST(MainIsland, HasEightSmallIslandsForSaleFarFromItsCoast)
{
    const Island island("main");
    std::set<std::string> ids;
    for (const TableCloudInfo& zone : island.map.cloudInfos) {
        if (!zone.isExtraIsland) continue;
        SCOPED_TRACE(zone.cloudId);
        ids.insert(zone.cloudId);
        EXPECT_TRUE(zone.relatedClouds.empty() && zone.neighbours.empty());
        EXPECT_EQ(zone.level + zone.populationCount + zone.experienceCount, 0);
        // The smallest distance from this island to land that isn't for sale, measured along the
        // longer axis; 16 is eight tiles. Other islands for sale are left out, so they may lie
        // closer.
        int gap = INT_MAX;
        for (const auto& [land, number] : island.zones)
            for (const MergePoint point : zone.blockedPoints)
                if (!island.isForSale(land))
                    gap = std::min(gap, std::max(std::abs(point.x - land.x), std::abs(point.y - land.y)));
        EXPECT_GE(gap, 16);
    }
    // The set is sorted, so the names stand here in alphabetical order, whatever their order in
    // the map.
    EXPECT_THAT(ids,
        ElementsAre("Fog-AsphaltIsland", "Fog-BetonIsland", "Fog-CenteredIsland", "Fog-ElDoradoIsland",
            "Fog-ForgottenIsland", "Fog-PavingIsland", "Fog-SapphireIsland", "Fog-WildBeachIsland"));
    EXPECT_EQ(island.zoneAt({14, -44}), island.zone("Fog-PavingIsland"));
    EXPECT_TRUE(island.itemAt({14, -44})) << "A tutorial points at the middle of this island";
}

TEST(SecondIsland, OpensItsFirstZoneForOneCocktail)
{
    const Island island("second");
    EXPECT_THAT(island.pointsOf("сocktail:0"), ElementsAre(MergePoint(-4, -8)));
    EXPECT_THAT(island.pointsOf("hawaiian-hero:3"), SizeIs(1));
    // Zones are listed as they open, so the front one is the first that a player can reach.
    const TableCloudInfo& first = island.map.cloudInfos.front();
    EXPECT_EQ(first.cloudId, "Tropical-Fog-Zone-1");
    EXPECT_EQ(first.level, 1);
    EXPECT_EQ(first.populationCount, 1);
    EXPECT_TRUE(island.zones.contains({20, -4})) << "Flying bonuses pass at x = 15.5";
}

}
}
