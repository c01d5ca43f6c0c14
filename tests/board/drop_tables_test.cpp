/*
 * Pins down the random draws of the merge boards and the rules built on them: drop tables, removal
 * phases, requirements, benefits and item lists. A drop table is built by weighted or fixed,
 * completed against an ItemsList and then asked through getNext. Given a content's Guid, getNext
 * repeats the same item for the same index; without one it draws freely. Expected sequences are
 * literal numbers, because a change in the generator or in the seeds would make boards disagree.
 */
#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/model/seeded_random.h"
#include "catalogue/kit/tables.h"
#include "data/translations/lazy_translation.h"
#include "engine/core/random.h"
#include "kit/log_lines.h"

#include <gtest/gtest.h>
#include <map>

namespace quarrytide {
namespace {

// The amounts expected below follow from this value, so changing it means changing them too.
const Guid CONTENT = Guid::parse("12345678-9abc-def0-1122-334455667788");

// Boards of other devices hold the same numbers, so these are fixed for ever.
TEST(SeededRandom, DrawsTheSameNumbersEverywhere)
{
    struct Case {
        int32_t seed;
        int draws[4];
    };
    // INT32_MIN has no positive counterpart in 32 bits; it must draw the same numbers as seed 0.
    const Case cases[] = {
        {0, {726243, 817325, 768022, 558161}},
        {42, {668106, 140907, 125518, 522764}},
        {-1, {248668, 110743, 467010, 771604}},
        {INT32_MIN, {726243, 817325, 768022, 558161}},
        {161803398, {763262, 179859, 788487, 5964}},
    };
    for (const Case& c : cases) {
        SeededRandom random(c.seed);
        for (const int expected : c.draws) EXPECT_EQ(random.next(0, 1000000), expected) << c.seed;
    }
    EXPECT_EQ(SeededRandom::seedOf(CONTENT, 0), -1148680192);
    EXPECT_EQ(SeededRandom::seedOf(Guid::parse("ffffffff-0001-0002-0003-8f00000000ff"), 0), 1895759618);
    // The offset enters the seed squared, so its sign is lost: -7 gives 49.
    EXPECT_EQ(SeededRandom::seedOf(Guid(), -7), 49);
    // 70000 squared is 4,900,000,000; less 2^32, which is 4,294,967,296, that leaves 605,032,704.
    EXPECT_EQ(SeededRandom::seedOf(Guid(), 70000), 605032704) << "large squares wrap around";
}

TEST(ItemDropQuantities, AmountsOfOneContentRepeat)
{
    const auto range = ItemDropQuantities::minAmount(2).maxAmount(4);
    const int expected[] = {4, 3, 4, 2, 3, 4, 2, 3};
    for (int offset = 0; offset < 8; ++offset) {
        EXPECT_EQ(range.getDropAmount(CONTENT, offset), expected[offset]);
        // A negative offset repeats the amount of the positive one, since the seed uses its
        // square.
        EXPECT_EQ(range.getDropAmount(CONTENT, -offset), expected[offset]);
    }
    // Without a content the amounts vary freely. The map is sorted by amount, so its first and
    // last keys show that both limits, 2 and 4, can be drawn.
    std::map<int, int> free;
    for (int i = 0; i < 300; ++i) ++free[range.getDropAmount()];
    EXPECT_EQ(free.size(), 3u);
    EXPECT_EQ(free.begin()->first, 2);
    EXPECT_EQ(free.rbegin()->first, 4);
}

// The items take levels 0 to 3 in the order they are added, which makes "fruits:4" the first level
// that doesn't exist.
MergeItemGroup fruits()
{
    MergeItemGroup group{.id = "fruits"};
    for (const TranslationKey name : {_("Apple"), _("Pear"), _("Plum"), _("Quince")}) group.add({.displayName = name});
    return group;
}

class DropTable : public testing::Test {
protected:
    static constexpr ItemFamily FAMILIES[] = {{&fruits, false}};
    // Draws are compared by address with the items of this list, so the expected item has to be
    // looked up in the same list that completed the table.
    const ItemsList list{FAMILIES};
    const MergeItem* fruit(int level) const { return ItemListBuilder::getItem("fruits", level, list); }

    // Works on its own copy of the table. The pairs must be generated before anything is drawn,
    // because only the list can turn a group and level into an item.
    MergeProducedItems finished(MergeProducedItems table) const
    {
        table.generateProbabilityPairs(list);
        return table;
    }
};

TEST_F(DropTable, DrawsByWeight)
{
    const auto table = finished(weighted({{"fruits", {{0, 65}, {1, 35}, {2, 0}}}}));
    EXPECT_EQ(table.totalProbability, 100);
    // Percentage and weight are equal only because the weights add up to 100.
    for (const ItemProbabilityPair& pair : table.probabilityPairs)
        EXPECT_FLOAT_EQ(pair.percentage, static_cast<float>(pair.probability));

    std::map<const MergeItem*, int> seeded, free;
    for (int i = 0; i < 2000; ++i) {
        ++seeded[table.getNext(i, nullptr, CONTENT).item];
        ++free[table.getNext(i).item];
    }
    for (auto& drawn : {seeded, free}) {
        // The third fruit has weight 0 and must never turn up.
        EXPECT_EQ(drawn.size(), 2u);
        // 65 of 100 over 2000 draws gives 1300. The standard deviation is about 21, so a margin of
        // 120 leaves room for chance but not for wrong weights.
        EXPECT_NEAR(drawn.at(fruit(0)), 1300, 120);
    }
}

TEST_F(DropTable, OneContentDrawsTheSameAgainAndAnotherSomethingElse)
{
    const auto table = finished(weighted({{"fruits", {{0, 1}, {1, 1}, {2, 1}, {3, 1}}}}));
    const auto batch = [&](const Guid& id) {
        std::vector<const MergeItem*> drops;
        for (int i = 0; i < 20; ++i) drops.push_back(table.getNext(i, nullptr, id).item);
        return drops;
    };
    EXPECT_EQ(batch(CONTENT), batch(CONTENT));
    const Guid other = Guid::parse("87654321-0fed-cba9-2211-887766554433"); // some random pairs draw alike
    EXPECT_NE(batch(CONTENT), batch(other));
}

TEST_F(DropTable, APreferredItemIsTakenIfTheTableHoldsIt)
{
    const auto table = finished(weighted({{"fruits", {{0, 1000}, {1, 1}}}}));
    // This pear is another object than the one in the list, so a preference is matched by group
    // and level, not by address. The quince isn't in the table, and the draw then goes on as if
    // nothing had been preferred.
    const MergeItem samePear{.level = 1, .groupId = "fruits"}, quince{.level = 3, .groupId = "fruits"};
    for (int i = 0; i < 10; ++i) {
        EXPECT_EQ(table.getNext(i, &samePear, CONTENT).item, fruit(1));
        EXPECT_EQ(table.getNext(i, &quince, CONTENT).item, table.getNext(i, nullptr, CONTENT).item);
    }
}

TEST_F(DropTable, AFixedListPaysInItsOrder)
{
    const auto table = finished(fixed({{"fruits", 2}, {"fruits", 0}}));
    // Expected levels for the indexes -1 to 3, hence the shift by one below. An index before the
    // list gives the first entry, and one past its end repeats the last.
    const int expected[] = {2, 2, 0, 0, 0};
    for (int index = -1; index < 4; ++index) {
        EXPECT_EQ(table.getNext(index).item, fruit(expected[index + 1]));
        EXPECT_EQ(table.getNext(index, fruit(1), CONTENT).item, fruit(expected[index + 1]));
    }
}

TEST_F(DropTable, ABlankDrawsNothingAndATableWithoutWeightsItsFirstItem)
{
    // Level -1 stands for a blank, which comes out as a Dull item rather than as null.
    const auto blank = finished(weighted({{"fruits", {{-1, 1}}}}));
    EXPECT_EQ(blank.getNext(0).item->specialItemType, SpecialItemType::Dull);
    // With a total weight of 0 there is nothing to draw by, so the first item is taken with or
    // without a seed.
    const auto weightless = finished(weighted({{"fruits", {{3, 0}}}}));
    EXPECT_EQ(weightless.getNext(5, nullptr, CONTENT).item, fruit(3));
    EXPECT_EQ(weightless.getNext(5).item, fruit(3));
}

TEST_F(DropTable, ForetellsTheRarestDropOfABatch)
{
    const auto table = finished(weighted({{"fruits", {{0, 90}, {1, 9}, {2, 1}}}}));
    MergeCellContent content;
    content.id = CONTENT;
    // The forecast covers the indexes 0 to 199, the same range the loop below walks through.
    content.remainingItems = 200;
    const auto [item, index] = table.getRarestDrop(content);
    ASSERT_TRUE(item);
    EXPECT_EQ(table.getNext(index, nullptr, CONTENT).item, item);
    for (int earlier = 0; earlier < 200; ++earlier) {
        const int level = table.getNext(earlier, nullptr, CONTENT).item->level;
        // Weights fall as levels rise here, 90, 9 and 1, so a higher level always means a rarer
        // item.
        EXPECT_LE(level, item->level);
        if (earlier < index) EXPECT_LT(level, item->level) << "the first of equals counts";
    }

    const MergeItem withoutBatch;
    content.item = &withoutBatch;
    // With no items remaining there is nothing to foretell, and the answer is a null item at index
    // 0.
    content.remainingItems = 0;
    EXPECT_EQ(table.getRarestDrop(content), std::pair(ItemRef(), 0));
}

TEST_F(DropTable, ALevelThatDoesNotExistIsLoggedAndDrawsNothing)
{
    // The log has to listen before the table is finished, since the missing level is noticed while
    // the pairs are generated.
    LogLines log;
    const auto table = finished(fixed({{"fruits", 4}}));
    EXPECT_TRUE(log.has("A drop table names fruits:4, which doesn't exist"));
    EXPECT_EQ(table.getNext(0).item, &MergeItem::DullItem);
}

TEST(ItemRemovingPhase, AnswersTheNearestPhase)
{
    LogLines log;
    // Valid indexes are 0 to 2. Those outside are drawn to the nearest end, and anything past the
    // last phase also counts as the last.
    const ItemRemovingPhase removing{{{.energyCount = 1}, {.energyCount = 2}, {.energyCount = 3}}};
    EXPECT_EQ(removing.getPhaseData(-1).energyCount, 1);
    EXPECT_EQ(removing.getPhaseData(2).energyCount, 3);
    EXPECT_EQ(removing.getPhaseData(5).energyCount, 3);
    EXPECT_TRUE(log.has("There is no phase with index: 5"));
    EXPECT_FALSE(removing.isLastPhase(1));
    EXPECT_TRUE(removing.isLastPhase(7));
}

TEST(MergeItemRequirement, DeliveriesCountOnTheFirstOfAnItem)
{
    const MergeItem brick{.level = 1, .groupId = "bricks"}, wood{.level = 0, .groupId = "wood"};
    std::vector<MergeItemRequirement> needed = {{"bricks:1", 2, 0}, {"bricks:1", 5, 0}};
    EXPECT_FALSE(MergeItemRequirementExtensions::atLeastOneItem(needed));
    EXPECT_TRUE(MergeItemRequirementExtensions::addOneItem(needed, brick));
    EXPECT_TRUE(MergeItemRequirementExtensions::addOneItem(needed, brick));
    // The first entry is full after two bricks. The third is refused although the second entry for
    // the same item still needs five.
    EXPECT_FALSE(MergeItemRequirementExtensions::addOneItem(needed, brick));
    EXPECT_FALSE(MergeItemRequirementExtensions::addOneItem(needed, wood));
    EXPECT_TRUE(needed[0].isRequirementComplete());
    EXPECT_EQ(needed[1].currentAmount, 0);
    EXPECT_FALSE(MergeItemRequirementExtensions::isRequirementComplete(needed));
    // A list without requirements counts as complete.
    EXPECT_TRUE(MergeItemRequirementExtensions::isRequirementComplete({}));
    EXPECT_EQ(needed[0].toJSON().ToString(), R"({"m":"bricks:1","a":2,"currentAmount":2,"sequenceId":0})");
}

TEST(MergeRequiredItems, AsksStepByStep)
{
    MergeRequiredItems required{.maxDifferentItems = 2,
        .possibleItems = {{"fruits", {{0, 5}, {1, 5}}}},
        .firstRequirements = {{{"fruits", 3}}, {{"fruits", 2}, {"fruits", 1}}}};
    const ItemFamily families[] = {{&fruits, false}};
    const ItemsList list(families);
    required.getProbabilityPairs(list);

    MergeCellContent building;
    std::vector<MergeItemRequirement>& needed = building.requiredItems;
    // needed refers to the building's own list, so storing the answer here is what moves the
    // sequence on: the next call continues from the sequenceId it finds there.
    needed = required.getItemsToCharge(building);
    ASSERT_EQ(needed.size(), 1u);
    EXPECT_EQ(needed[0].mergeItemSerializationId, "fruits:3");
    needed = required.getItemsToCharge(building);
    ASSERT_EQ(needed.size(), 2u);
    EXPECT_EQ(needed[1].mergeItemSerializationId, "fruits:1");
    EXPECT_EQ(needed[1].sequenceId, 2);
    size_t most = 0;
    // The answers aren't stored, so each call starts from the same step, with both first
    // requirements used up. The items are then drawn from possibleItems, at most two and never the
    // same one twice.
    for (int i = 0; i < 50; ++i) {
        const auto random = required.getItemsToCharge(building);
        most = std::max(most, random.size());
        if (random.size() == 2) EXPECT_NE(random[0], random[1]);
    }
    EXPECT_EQ(most, 2u);

    // Necessary items replace the random choice, and the sequence number stays at 2.
    required.necessaryItems = {{"fruits:0", 4}};
    needed = required.getItemsToCharge(building);
    ASSERT_EQ(needed.size(), 1u);
    EXPECT_EQ(needed[0].amount, 4);
    EXPECT_EQ(needed[0].sequenceId, 2);
}

TEST(MergeItemBenefit, AMissingTableIsWrittenAsNull)
{
    MergeItemBenefit benefit("banknotes-item:0", 3);
    EXPECT_EQ(benefit.toJSON().ToString(), R"({"m":"banknotes-item:0","a":3,"tableId":null})");
    MergeItemBenefit read;
    read.fromJSON(benefit.toJSON());
    EXPECT_EQ(read, benefit);
    benefit.tableId = "second";
    // The table id takes part in the comparison, so a benefit with one differs from a benefit
    // without.
    EXPECT_NE(read, benefit);
}

TEST(MergeItems, StandOnceEachInTheOrderOfGroupAndLevel)
{
    const MergeItem a1{.level = 1, .groupId = "a"}, b0{.level = 0, .groupId = "B"}, again{.level = 1, .groupId = "a"},
        a2{.level = 2, .groupId = "a"};
    const std::vector<const MergeItem*> items = {&a2, &b0, &a1, &again};
    // Of two items equal in group and level the first is kept, and the order given is preserved.
    EXPECT_EQ(getUniqueMergeItems(items), (std::vector<const MergeItem*>{&a2, &b0, &a1}));
    // Sorting keeps the doubles. Compared byte by byte, "B" would come before "a".
    EXPECT_EQ(toMergeItemsOrderedList(items), (std::vector<const MergeItem*>{&a1, &again, &a2, &b0}))
        << "capital letters count like small ones";
}

}
}
