/*
 * Pins down how the board's data behaves: the order and stability of a walk over the cells, the
 * geometry of points, and what survives storing, cloning or a change of map. The helpers build
 * maps and contents in memory, and pointsOf reduces cells to their coordinates. ElementsAre then
 * compares the order as well as the members, so a change in the order of iteration fails these
 * tests even when the cells are the same.
 */
#include "board/model/map_info.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "kit/log_lines.h"

#include <gmock/gmock.h>
#include <thread>

namespace quarrytide {
namespace {

using testing::ElementsAre;

std::vector<MergePoint> pointsOf(const MergeTable& table)
{
    std::vector<MergePoint> points;
    for (const auto& [point, cell] : table.cells) points.push_back(point);
    return points;
}
std::vector<MergePoint> pointsOf(const std::vector<Own<MergeCell>>& cells)
{
    std::vector<MergePoint> points;
    for (const auto& cell : cells) points.push_back(cell->coordinates);
    return points;
}

// The third number of a tile is its height, which the table gives back as z.
MapInfo mapOf(std::vector<MergePoint3> tiles)
{
    MapInfo map;
    for (const MergePoint3 tile : tiles) {
        map.tileInfos.emplace_back();
        map.tileInfos.back().coordinates = tile;
    }
    return map;
}

Own<MergeCellContent> contentOf(MergeSize size)
{
    // A content keeps a pointer to its item, so the items live until the program ends. They are
    // held by pointer because a growing vector would move items stored by value and leave earlier
    // contents pointing at nothing.
    static std::vector<std::unique_ptr<MergeItem>> items;
    items.push_back(std::make_unique<MergeItem>());
    items.back()->groupId = "thing";
    items.back()->size = size;
    return make<MergeCellContent>(items.back().get());
}

// Which of two equal cells a rule finds first hangs on this order.
TEST(MergeTable, WalksItsCellsInTheOrderOfTheirSlots)
{
    MergeTable table;
    // The cells 0, 2, 4, 6 and 8 take the slots 0 to 4. Removing 2 and then 6 frees slot 1 and
    // then slot 3, and the slot freed last is filled first: 20 goes to slot 3 and 22 to slot 1.
    // With no gap left, 24 goes to the end.
    for (int x = 0; x < 10; x += 2) table.addCell({x, 0});
    table.removeCell({2, 0});
    table.removeCell({6, 0});
    table.addCell({20, 0});
    EXPECT_THAT(pointsOf(table), ElementsAre(MergePoint(0, 0), MergePoint(4, 0), MergePoint(20, 0), MergePoint(8, 0)));
    table.addCell({22, 0});
    table.addCell({24, 0});
    EXPECT_THAT(pointsOf(table),
        ElementsAre(MergePoint(0, 0), MergePoint(22, 0), MergePoint(4, 0), MergePoint(20, 0), MergePoint(8, 0),
            MergePoint(24, 0)));
    table.removeCell({24, 0});
    // The bound only records how far the table has reached. Removing the outermost cell doesn't
    // draw it back.
    EXPECT_EQ(table.maxX, 24);
}

TEST(MergeTable, MayGrowAndShrinkDuringAWalk)
{
    MergeTable table;
    table.addCell({0, 0});
    int walked = 0;
    for (const auto& [point, cell] : table.cells) {
        // The 99 new cells are added before the first one is removed, so they come after it and
        // the walk meets them all: 100 steps in total.
        if (++walked == 1)
            for (int x = 2; x < 200; x += 2) table.addCell({x, 0});
        table.removeCell(point);
        // Both the point and the cell must still be readable after their entry has left the table.
        EXPECT_EQ(cell->coordinates, point);
    }
    EXPECT_EQ(walked, 100);
    EXPECT_EQ(table.cellsCount(), 0);
}

static_assert(
    !std::copy_constructible<MergeTable> && !std::is_copy_assignable_v<MergeTable>, "A copy would share cells");

TEST(MergeCellContent, HasAnIdOfItsOwnEvenWithoutAnItem)
{
    // Both contents live until the comparison is done, so the ids belong to two objects that exist
    // together.
    EXPECT_NE(make<MergeCellContent>()->id, make<MergeCellContent>()->id);
}

TEST(MergeCellContent, ThrowsWhereItsItemOrDropTableIsAbsent)
{
    // Reading through an absent part has to end in an exception that can be caught. The cases are
    // a content without an item, a key that no item has, an item without a drop table or removing
    // phase, and an empty drop table.
    EXPECT_THROW(make<MergeCellContent>()->item->serializeId(), NothingThere);
    EXPECT_THROW(MergeItemQuantity("never-was:0", 1).item()->serializeId(), NothingThere);
    EXPECT_THROW(contentOf({})->item->producedItems->getNext(0), NothingThere);
    EXPECT_THROW(contentOf({})->item->removingPhase->isLastPhase(0), NothingThere);
    EXPECT_THROW(MergeProducedItems().getNext(0), NothingThere);
}

TEST(MergeTable, JoinsOnlyCellsOfEqualHeight)
{
    // The middle cell (2, 2) has height 0, so (4, 2) and (0, 0) with height 1 are left out. The
    // answer follows fixed directions and not the order of the map, and the diagonal query returns
    // the straight neighbours first.
    const MergeTable table(mapOf({{2, 2, 0}, {4, 2, 1}, {2, 4, 0}, {2, 0, 0}, {0, 2, 0}, {4, 4, 0}, {0, 0, 1}}));
    EXPECT_THAT(
        pointsOf(table.getCellNeighbours({2, 2})), ElementsAre(MergePoint(0, 2), MergePoint(2, 4), MergePoint(2, 0)));
    EXPECT_THAT(pointsOf(table.getDiagonalNeighbours({2, 2})),
        ElementsAre(MergePoint(0, 2), MergePoint(2, 4), MergePoint(2, 0), MergePoint(4, 4)));
}

TEST(MergePoint, KnowsTheCellsThatAnItemCovers)
{
    // A size counts the cells beyond the base, and one cell is two units: {0, 1} adds the cell at
    // y + 2, {1, 0} the one at x + 2. A size of {2, 2} is not spread out and yields the base
    // alone.
    const MergePoint base(4, 6), above(4, 8), beside(6, 6), across(6, 8);
    const auto covered = [&](MergeSize size) { return MergePointExtensions::getPartOfPoints(base, size); };
    EXPECT_THAT(covered({0, 0}), ElementsAre(base));
    EXPECT_THAT(covered({0, 1}), ElementsAre(base, above));
    EXPECT_THAT(covered({1, 0}), ElementsAre(base, beside));
    EXPECT_THAT(covered({1, 1}), ElementsAre(base, above, beside, across));
    EXPECT_THAT(covered({2, 2}), ElementsAre(base));
}

TEST(MergePoint, IsTheNearestToAPlaceAndSeesItsDirection)
{
    EXPECT_EQ(MergePoint(Vector2{2.5f, 3.5f}), MergePoint(2, 4)) << "halves go to the even side";
    // Angles start at the direction of growing y and turn towards growing x. They stay positive,
    // so the opposite side is 270 and not -90.
    EXPECT_FLOAT_EQ(MergePoint(1, 1).getYAxisAngleToPoint({1, 5}), 0);
    EXPECT_FLOAT_EQ(MergePoint(1, 1).getYAxisAngleToPoint({5, 1}), 90);
    EXPECT_FLOAT_EQ(MergePoint(1, 1).getYAxisAngleToPoint({-5, 1}), 270);
}

// The main thread saves a board while a worker surveys the island.
TEST(MergePoint, IsWrittenByAnyThread)
{
    // A jthread joins when it is destroyed, so the writers have finished before the test ends.
    std::vector<std::jthread> writers;
    for (int y = 0; y < 4; ++y)
        writers.emplace_back([y] {
            // Each thread checks its own numbers, so a buffer shared between them could show up as
            // a foreign x.
            for (int x = 0; x < 5000; ++x)
                ASSERT_EQ(JsonForm<MergePoint>::write({x, y}).toObject().getInt("x"), x) << "in the row " << y;
        });
}

TEST(MergeTable, ReadsWhatItCanOfAStoredBoard)
{
    LogLines log;
    MergeTable table;
    // A missing coordinate is read as 0. Of two records for one cell the first wins, hence level 0
    // below. An unknown item leaves its cell on the board but empty, and is dropped from the
    // pending list, where one of two remains.
    table.fromJSON(JSONObject(R"({"cells":[
        {"coordinates":{"x":2},"content":{"item":"wood-chest:0","id":"no id","tag":6}},
        {"coordinates":{"x":2},"content":{"item":"wood-chest:1"}},
        {"coordinates":{"y":4},"content":{"item":"never-was:7"}}],
        "pendingContent":[{"item":"never-was:8"},{"item":"wood-chest:2"}]})"));
    EXPECT_THAT(pointsOf(table), ElementsAre(MergePoint(2, 0), MergePoint(0, 4)));
    const Own<MergeCellContent> content = table.getCell(2, 0)->content();
    EXPECT_EQ(content->item->level, 0);
    EXPECT_TRUE(content->id.isEmpty());
    EXPECT_FALSE(table.getCell(0, 4)->content());
    EXPECT_EQ(table.pendingContent.size(), 1u);
    EXPECT_TRUE(log.has("[MergeCellContent] Find outdated item never-was:7"));

    // The NeedReload tag matters only to the running game and must not appear in the stored text.
    content->tag = MergeCellContentTag::NeedReload;
    EXPECT_EQ(content->toJSON().ToString(), R"({"item":"wood-chest:0","id":"00000000-0000-0000-0000-000000000000"})");
    EXPECT_EQ(table.getCell(0, 4)->toJSON().ToString(), R"({"coordinates":{"x":0,"y":4}})");
}

TEST(MergeTable, CopiesItselfWithoutTheFog)
{
    MergeTable table(mapOf({{0, 0, 0}, {2, 0, 3}, {4, 0, 0}}));
    table.getCell(0, 0)->setContent(contentOf({1, 0}));
    table.getCell(2, 0)->partOf = table.getCell(0, 0);
    table.getCell(4, 0)->blockedCellType = BlockedCellType::Fog;
    table.mergesSinceLastBubble = 5;
    // The copy has contents of its own with the same ids, so changing one board leaves the other
    // alone while items can still be matched. The cell under fog is missing from it, and the
    // heights and the merge counter carry over.
    const Own<MergeTable> copy = table.clone();
    EXPECT_THAT(pointsOf(*copy), ElementsAre(MergePoint(0, 0), MergePoint(2, 0)));
    EXPECT_EQ(copy->getCell(0, 0)->content()->id, table.getCell(0, 0)->content()->id);
    EXPECT_NE(copy->getCell(0, 0)->content(), table.getCell(0, 0)->content());
    EXPECT_FALSE(copy->getCell(2, 0)->content());
    EXPECT_EQ(copy->getCellPosition(2, 0)->z, 3);
    EXPECT_EQ(copy->mergesSinceLastBubble, 5);
}

TEST(MergeTable, BlocksExactlyTheCellsOfABlockedItem)
{
    MergeTable table(mapOf({{0, 0, 0}, {2, 0, 0}, {4, 0, 0}, {6, 0, 0}}));
    table.getCell(0, 0)->setContent(contentOf({1, 0}));
    table.getCell(0, 0)->content()->blockingLayers = BlockingLayerType::BlockedVisible;
    table.getCell(2, 0)->partOf = table.getCell(0, 0);
    table.getCell(4, 0)->setContent(contentOf({}));
    // (2, 0) has no content and is blocked through its base cell. (4, 0) holds an item without a
    // lock and (6, 0) is empty, so neither is listed.
    EXPECT_THAT(table.getBlockedCells(), ElementsAre(MergePoint(0, 0), MergePoint(2, 0)));
}

TEST(MergeTable, LosesWhatANewMapHasNoRoomFor)
{
    MergeTable table;
    for (const MergePoint point : {MergePoint(0, 0), {2, 0}, {4, 0}, {6, 0}, {20, 0}}) table.addCell(point);
    const auto crossing = contentOf({1, 0}), single = contentOf({0, 0}), wide = contentOf({1, 0}),
               outside = contentOf({});
    table.getCell(0, 0)->setContent(crossing);
    table.getCell(2, 0)->setContent(single);
    table.getCell(4, 0)->setContent(wide);
    table.getCell(20, 0)->setContent(outside);
    // The new map drops (20, 0) and adds (8, 0). The item at (0, 0) needs (2, 0), which is taken,
    // so it is lost, while the one at (4, 0) finds (6, 0) free and stays. The content of the
    // dropped cell comes first in the list.
    table.refreshTable(mapOf({{0, 0, 0}, {2, 0, 0}, {4, 0, 0}, {6, 0, 0}, {8, 0, 1}}));
    EXPECT_THAT(table.getLostContent(), ElementsAre(outside, crossing));
    EXPECT_EQ(table.getCell(2, 0)->content(), single);
    EXPECT_EQ(table.getCell(4, 0)->content(), wide);
    EXPECT_EQ(table.getCellPosition(8, 0)->z, 1);
    EXPECT_EQ(table.cellsCount(), 5);
}

}
}
