/*
 * Checks that a copier asked again and again for copies of one board keeps giving the same result
 * as a fresh clone. The fixture holds the board, the copier and the latest copy; the tests change
 * the board or a copy, ask again and compare JSON and positions. Older copies that are still held
 * must not change meanwhile.
 */
#include "board/tables/table_copier.h"

#include "board/tables/stored_boards.h"

namespace quarrytide {
namespace {

struct CopiedBoard : StoredBoardTest {
    static constexpr MergePoint wheat{0, 0}, gold{2, 0}, elsewhere{4, 0};

    // Saves as the game does, where each copy is held until the next one has taken its place.
    void expectFaithfulCopies()
    {
        // The first pass meets the change, the other two an unchanged board, so a copy that lags
        // behind by a turn shows up too.
        for (int i = 0; i < 3; ++i) {
            saved = copier.copyOf(*table);
            EXPECT_EQ(saved->toJSON().ToString(), table->clone()->toJSON().ToString());
            EXPECT_EQ(saved->getAllPositions(), table->clone()->getAllPositions());
        }
    }
    // Needs content in the wheat cell, so no change after "item gone" may call it.
    MergeCellContent& onBoard() const { return *table->getCell(wheat)->content(); }

    Own<MergeTable> table = recordWith({{wheat, "wheat-crops:0"}, {gold, "gold-item:1"}})->table;
    TableCopier copier;
    Own<MergeTable> saved;
};

TEST_F(CopiedBoard, FollowsEveryKindOfChange)
{
    // The changes pile up on one board, so their order counts: "round of needs" edits the entry
    // that "needs" added, and "fog" covers the cell that "other cell" added.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"id", [&] { onBoard().updateId(); }},
        {"item", [&] { onBoard().item = item("wheat-crops:1"); }},
        {"stock", [&] { onBoard().remainingProductionLimit += 2; }},
        {"batch", [&] { onBoard().remainingItems += 2; }},
        {"tag", [&] { onBoard().tag = MergeCellContentTag::WorkerAssigned; }},
        {"timer", [&] { onBoard().lastItemRespawn = BackendTime::createFromBackendTime(1000); }},
        {"bubble", [&] { onBoard().blockingLayers = BlockingLayerType::Bubble; }},
        {"needs", [&] { onBoard().requiredItems.emplace_back("gold-item:1", 3, 0); }},
        {"round of needs", [&] { onBoard().requiredItems.front().sequenceId = 1; }},
        {"item gone", [&] { table->getCell(wheat)->setContent({}); }},
        {"pending item", [&] { table->pendingContent.push_back(content("gold-item:1")); }},
        {"merge count", [&] { table->mergesSinceLastBubble = 4; }},
        {"tile", [&] { table->addCellPosition({gold.x, gold.y, 1}); }},
        {"other cell", [&] { table->removeCell(wheat), table->addCell(elsewhere); }},
        {"fog", [&] { table->getCell(elsewhere)->blockedCellType = BlockedCellType::Fog; }},
    };
    expectFaithfulCopies();
    for (const auto& [name, change] : changes) {
        SCOPED_TRACE(name);
        change();
        expectFaithfulCopies();
    }
}

TEST_F(CopiedBoard, StaysAsItWasWhileSomebodyHoldsItOrOneOfItsItems)
{
    const auto held = copier.copyOf(*table);
    const std::string before = held->toJSON().ToString();
    // Keeps the item alone, as the returned table is only a temporary here.
    const auto heldItem = copier.copyOf(*table)->getCell(wheat)->content();

    onBoard().remainingItems = 77;
    expectFaithfulCopies();
    EXPECT_EQ(held->toJSON().ToString(), before);
    EXPECT_NE(heldItem->remainingItems, 77);
}

// Migrations change the stored board itself.
TEST_F(CopiedBoard, MayBeChangedInPlace)
{
    expectFaithfulCopies();
    saved->getCell(wheat)->content()->remainingItems = onBoard().remainingItems = 77;
    // The board still has its gold, so the next copy must bring it back.
    saved->getCell(gold)->setContent({});
    expectFaithfulCopies();
}

TEST_F(CopiedBoard, WritesOnlyChangedCellsAnew)
{
    const auto writtenCells = [&] {
        saved = copier.copyOf(*table);
        return saved->toJSON().getArray("cells");
    };
    const JSONArray first = writtenCells();
    writtenCells();
    onBoard().updateId();
    const JSONArray third = writtenCells();
    // Cell 0 got the new id, cell 1 was left alone.
    EXPECT_FALSE(third.getObject(0) == first.getObject(0));
    EXPECT_TRUE(third.getObject(1) == first.getObject(1));
}

}
}
