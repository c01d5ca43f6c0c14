/*
 * Walks through the built catalogue and checks the rules that its tables must keep together: names
 * that resolve, weights, phases, sizes of families, letters and replaced items. Most tests go
 * through two visitors, one for items and one for their drop tables, and gather exceptions in sets
 * that are compared with a written list. An intended change to the data can therefore need a
 * change to the numbers or names here. The last test compares the video bonuses of the two boards.
 */
#include "board/model/items_list.h"
#include "catalogue/dump.h"
#include "catalogue/fly_bonuses.h"
#include "catalogue/item_groups.h"
#include "kit/log_lines.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <set>

// All item groups of the game, checked against each other.
namespace quarrytide {
namespace {

template <class Visit>
void eachItem(Visit visit)
{
    for (const auto& [id, group] : ItemsList::Instance().itemGroups())
        for (const auto& item : group->records) visit(*item);
}

// Borrows from the catalogue, so it's meant for the length of a visit. The phase is null unless
// the drops belong to a removal phase, which is how visitors tell phases from other tables.
struct Table {
    const MergeItem& item;
    const MergeProducedItems& drops;
    const PhaseData* phase = nullptr;
};

// Calls the visitor once per table, so an item with three phases comes up three times and one
// without drops not at all. A phase must have its drops set, even if they are empty, because
// value() throws otherwise.
template <class Visit>
void eachTable(Visit visit)
{
    eachItem([&](const MergeItem& item) {
        if (item.producedItems) visit(Table{item, *item.producedItems});
        if (item.producedItemsSets)
            for (const MergeProducedItems& set : item.producedItemsSets->producedSets) visit(Table{item, set});
        if (item.removingPhase)
            for (const PhaseData& phase : item.removingPhase->phases)
                visit(Table{item, phase.producedItems.value(), &phase});
    });
}

// Adds up the weights of all groups in the table together: {0:60,1:19,2:5} and {0:1} give 85.
// Fixed items don't count, so a table with nothing else gives 0.
int weightOf(const MergeProducedItems& table)
{
    int sum = 0;
    for (const ProducedGroup& group : table.producedGroups)
        for (const auto& [level, weight] : group.levelProbabilityMap) sum += weight;
    return sum;
}

bool isTutorial(const MergeItem& item)
{
    return item.groupId.ends_with("-tutorial");
}

TEST(Catalogue, BuildsWithoutAComplaint)
{
    // Has to stand before the list, since it's the building of the list that must log nothing.
    const LogLines log;
    const ItemsList list;
    EXPECT_EQ(log.lines(), std::vector<std::string>());
    EXPECT_EQ(list.itemGroups().size(), 122u)
        << "Count a new group here. None may go, because old boards hold them all";
}

TEST(Catalogue, EverythingThatIsNamedExists)
{
    const auto expectItem = [](const MergeItem& by, const std::string& groupId, int level) {
        EXPECT_TRUE(ItemListBuilder::getItem(groupId, level))
            << by.serializeId() << " names " << groupId << ":" << level;
    };
    // An empty id means that nothing is named, and passes.
    const auto expectGroup = [](const std::string& by, const std::string& groupId) {
        EXPECT_TRUE(groupId.empty() || ItemListBuilder::getGroup(groupId)) << by << " names " << groupId;
    };
    eachTable([&](const Table& table) {
        for (const ProducedGroup& group : table.drops.producedGroups)
            for (const auto& [level, weight] : group.levelProbabilityMap)
                if (level >= 0) expectItem(table.item, group.groupId, level);
        for (const ProducedFixedItem& fixed : table.drops.fixedItems)
            expectItem(table.item, fixed.groupId, fixed.level);
    });
    eachItem([&](const MergeItem& item) {
        if (item.createOnRemoveItem) expectItem(item, item.createOnRemoveItem->groupId, item.createOnRemoveItem->level);
        if (item.discoveriesItemLink)
            expectItem(item, item.discoveriesItemLink->groupId, item.discoveriesItemLink->level);
        if (item.requiredItems)
            for (const MergeItemQuantity& needed : item.requiredItems->necessaryItems)
                EXPECT_TRUE(needed.item()) << item.serializeId() << " needs " << needed.mergeItemSerializationId;
        for (const std::string& group :
            {item.mainChestForItemGroup, item.connectedSourceGroupId, item.connectedMineGroupId})
            expectGroup(item.serializeId(), group);
    });
    for (const auto& [id, group] : ItemsList::Instance().itemGroups()) {
        expectGroup(id, group->parentGroupId);
        expectGroup(id, group->linkedSubItemId);
        expectGroup(id, group->linkedMineId);
        for (const std::string& source : group->linkedSourceId) expectGroup(id, source);
    }
}

TEST(Catalogue, WeightsAddUp)
{
    std::map<int, std::set<std::string>> oddSums; // of phases that draw
    eachTable([&](const Table& table) {
        for (const ProducedGroup& group : table.drops.producedGroups)
            for (const auto& [level, weight] : group.levelProbabilityMap) {
                const bool isField = table.item.specialItemType == SpecialItemType::Crops;
                // Works both ways: a crop's weights must not be positive, and those of other items
                // must be.
                EXPECT_EQ(weight > 0, !isField) << table.item.serializeId();
                const bool isSmallChest = table.item.specialItemType == SpecialItemType::Chest && table.item.level == 0;
                EXPECT_GE(level, isSmallChest ? -1 : 0) << table.item.serializeId();
            }
        const int sum = weightOf(table.drops);
        // Sums of 0 are left out because such a phase has only fixed items or nothing. The others
        // should reach 100, and those that don't are collected by their sum.
        if (table.phase && sum > 0 && sum != 100 && !isTutorial(table.item)) oddSums[sum].insert(table.item.groupId);
    });
    ASSERT_EQ(oddSums.size(), 2u);
    EXPECT_EQ(oddSums[106],
        (std::set<std::string>{ConcreteSource::ID, GlassSource::ID, IronSource::ID, SandstoneSource::ID}));
    EXPECT_TRUE(std::ranges::all_of(oddSums[110], [](const auto& id) { return id.starts_with("mine-"); }));
}

TEST(Catalogue, ObstaclesEndAfterTheirLastPhase)
{
    std::set<std::string> longer;
    eachItem([&](const MergeItem& item) {
        if (!item.removingPhase) return;
        const auto& phases = item.removingPhase->phases;
        if (!isTutorial(item)) {
            const PhaseData& last = phases.back();
            // The last phase gives exactly its fixed list: with two fixed items its amount must be
            // 2, and the range may not be open, as 2-4 would be.
            EXPECT_EQ(last.itemQuantity.quantities.first, last.producedItems->getFixedItemsCount())
                << item.serializeId();
            EXPECT_TRUE(last.itemQuantity.isAmountsEqual()) << item.serializeId();
        }
        // The limit normally equals the number of phases. It may be higher only for the items
        // listed below, and never lower.
        if (item.productionLimit != static_cast<int>(phases.size())) {
            EXPECT_GT(item.productionLimit, static_cast<int>(phases.size()));
            longer.insert(item.serializeId());
        }
    });
    EXPECT_EQ(longer,
        (std::set<std::string>{"bamboo-source:9", "banana-source:9", "brick-source:9", "milk-source:9",
            "parrot-source:9", "reed-source:9"}));
}

TEST(Catalogue, FamiliesHaveTheirSize)
{
    struct Size {
        int items = 0, phases = 0, groupsDropped = 0, weights = 0, fixedItems = 0;
        bool operator==(const Size&) const = default;
    };
    // Totals over all levels of a group. The first pass counts items, also those without tables;
    // the second adds up what their tables hold.
    std::map<std::string, Size> sizes;
    eachItem([&](const MergeItem& item) { ++sizes[item.groupId].items; });
    eachTable([&](const Table& table) {
        Size& size = sizes[table.item.groupId];
        // Adds 1 for a phase and 0 for other tables, whose groups and items still count below.
        size.phases += table.phase != nullptr;
        size.groupsDropped += static_cast<int>(table.drops.producedGroups.size());
        size.fixedItems += table.drops.getFixedItemsCount();
        for (const ProducedGroup& group : table.drops.producedGroups)
            size.weights += static_cast<int>(group.levelProbabilityMap.size());
    });
    for (const char* id :
        {WoodSource::ID, MetalTileSource::ID, HaySource::ID, BambooSource::ID, BeehiveSource::ID, ParrotSource::ID})
        EXPECT_EQ(sizes[id], (Size{11, 41, 231, 314, 10})) << id;
    for (const char* id : {ConcreteSource::ID, GlassSource::ID, IronSource::ID, SandstoneSource::ID})
        EXPECT_EQ(sizes[id], (Size{10, 36, 205, 281, 9})) << id;
}

TEST(Catalogue, OnlyTheseTextsHoldCyrillicLetters)
{
    const auto isPlain = [](const std::string& text) {
        // Looks at bytes, which is enough because UTF-8 writes a Cyrillic letter with bytes of 128
        // and above. Without the cast those would be negative where char is signed, and would pass
        // as plain.
        return std::ranges::all_of(text, [](char c) { return static_cast<unsigned char>(c) < 128; });
    };
    std::set<std::string> found;
    eachItem([&](const MergeItem& item) {
        for (const std::string& text : {item.groupId, item.displayName.untranslated(), item.generalName.untranslated(),
                 item.itemInfo.untranslated()})
            if (!isPlain(text)) found.insert(text);
    });
    // The letters look like a Latin C or c, so they are written as escapes to be told apart.
    EXPECT_EQ(found,
        (std::set<std::string>{
            "Bottle \u0421rate", "\u0421ar", "\u0421art with Iron", "\u0421art with sandstone", "\u0441ocktail"}));
}

TEST(Catalogue, GroupsAreBuiltAnewForEachCaller)
{
    for (const ItemFamily& family : ItemsList::allFamilies()) {
        const MergeItemGroup one = family.itemGroup(), other = family.itemGroup();
        EXPECT_EQ(dump(one), dump(other));
        // Compares addresses: two builds must read the same but share no item, or a change to one
        // would reach the other.
        for (const MergeItem* item : one.items) EXPECT_EQ(std::ranges::count(other.items, item), 0) << one.id;
    }
}

TEST(Catalogue, OldBoardsKeepTheirWorth)
{
    const auto nameOf = [](const char* key) { return ItemListBuilder::getItemBySerializationId(key)->displayName; };
    EXPECT_EQ(nameOf("builder-hero:6"), "Builder");
    // Level 6 is gone as a level, yet its key still leads to an item through the renamed ones.
    EXPECT_EQ(ItemListBuilder::getItem(BuilderHero::ID, 6), nullptr);
    EXPECT_EQ(ItemsList::Instance().renamedItems().at("builder-hero:6"), "builder-hero:5");
    // Both keys must lead to the very same object, not just to an equal one.
    for (const auto& [old, current] : ItemsList::Instance().renamedItems())
        EXPECT_EQ(ItemListBuilder::getItemBySerializationId(old), ItemListBuilder::getItemBySerializationId(current));
}

TEST(FlyBonuses, BothBoardsOfferTheSameForAVideo)
{
    const auto& main = FlyRvBonusesMainTableConfig::mainTableFlyRvBonuses();
    const auto& second = FlyRvBonusesSecondTableConfig::secondTableFlyRvBonuses();
    // Stops the test on a wrong size, as the loop reads both lists by one index.
    ASSERT_EQ(main.size(), 5u);
    ASSERT_EQ(second.size(), 5u);
    for (size_t i = 0; i < main.size(); ++i) {
        EXPECT_EQ(main[i].item, second[i].item);
        // Unequal truth values mean that exactly one of the two is set; both or neither fails.
        EXPECT_NE(main[i].item != nullptr, main[i].getItemByElector) << "either an item or an elector";
        EXPECT_EQ(main[i].requiredLevel, 7);
    }
}

}
}
