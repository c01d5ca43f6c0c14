/*
 * Builds item lists from a few small families and checks what the list makes of them: places and
 * worth of levels, values derived for producers, and replacements for old items. The fixture
 * shares one list of three families, while the later tests build their own to see a repeated id
 * and bad data. Lookups are handed the list under test, so the game's own catalogue plays no part
 * in them.
 */
#include "board/model/items_list.h"

#include "catalogue/kit/tables.h"
#include "data/translations/lazy_translation.h"
#include "kit/log_lines.h"

#include <gtest/gtest.h>

namespace quarrytide {
namespace {

// Levels 0 to 2 and nothing more; the others use them as drops.
MergeItemGroup coins()
{
    MergeItemGroup group{.id = "coins"};
    for (const TranslationKey name : {_("Cent"), _("Coin"), _("Purse")}) group.add({.displayName = name});
    return group;
}

// Each level sets up a case: 0 is a gift with a worth, 1 has an unusual worth of its own, 2 is a
// placeholder, 3 a producer with gaps and 4 a deleted level.
MergeItemGroup groves()
{
    MergeItemGroup group{.id = "groves", .itemGroupTableId = ""};
    group.add({.displayName = _("Seed"), .rarity = 2.5f, .giftOnly = true});
    group.add({.displayName = _("Sprout"), .rarity = 400});
    group.add({.displayName = _("Bush"), .electorType = ElectorType::CropsProduct});
    group.add({.displayName = _("Tree"),
        .productionMode = ProductionMode::EnergyProduction,
        .productionRenewals = ProductionRenewals::TimeConstrainedLockedChest,
        .productionLimit = 1,
        .productionItemsInBatch = 2,
        .producedItems = fixed({{"coins", 0}, {"coins", 1}, {"coins", 1}, {"coins", 2}, {"coins", 2}})});
    group.add({.displayName = _("Old Tree"), .deletedItem = true});
    return group;
}

MergeItemGroup oldGroves()
{
    MergeItemGroup group{.id = "old-groves"};
    group.add({.displayName = _("Old Seed"), .rarity = 1, .replaceWithGroupId = "groves", .replaceWithLevel = 1});
    group.add({.displayName = _("Old Sprout"), .replaceWithGroupId = "groves", .replaceWithLevel = 3});
    return group;
}

// The old group stands before the one that replaces it, so a replacement must be found even if its
// family comes later.
constexpr ItemFamily FAMILIES[] = {{&oldGroves, true}, {&groves, false}, {&coins, false}};

class ItemsListTest : public testing::Test {
protected:
    const ItemsList list{FAMILIES};

    const MergeItem* item(const char* group, int level) const { return ItemListBuilder::getItem(group, level, list); }
    const MergeItem* byKey(const char* key) const { return ItemListBuilder::getItemBySerializationId(key, list); }
};

TEST_F(ItemsListTest, LevelsKnowTheirPlaceAndWorth)
{
    EXPECT_EQ(item("coins", 2)->serializeId(), "coins:2");
    EXPECT_EQ(item("groves", 0)->rarity, 2.5f);
    EXPECT_EQ(item("groves", 1)->rarity, 400);
    EXPECT_EQ(item("groves", 2)->rarity, 0) << "a placeholder has no worth of its own";
    // 2.5 cubed is 15.625, and times 2.5 that makes 39.0625. The 400 of level 1 has no influence.
    EXPECT_EQ(item("groves", 3)->rarity, 39.0625f) << "2.5 to the power of the level, times the first level's";
    EXPECT_EQ(byKey("old-groves:1")->rarity, 39.0625f);
}

TEST_F(ItemsListTest, DerivesWhatAProducerLeavesOpen)
{
    const MergeItem* tree = item("groves", 3);
    // The table says 1 for the limit and 2 for the batch; both give way to the five fixed items.
    EXPECT_EQ(tree->productionLimit, 5) << "the length of the fixed list";
    EXPECT_EQ(tree->productionItemsInBatch, 5) << "a locked chest opens whole";
    EXPECT_EQ(tree->minBatchSize, 3);
    EXPECT_TRUE(tree->allowSellingIfNotLast);
    EXPECT_TRUE(ItemListBuilder::getGroup("groves", list)->isGeneratorGroup);
    EXPECT_TRUE(item("groves", 0)->prohibitSelling) << "a gift can't be sold";
    EXPECT_FALSE(item("groves", 1)->prohibitSelling);
}

TEST_F(ItemsListTest, OldBoardsGetWhatReplacedTheirItems)
{
    EXPECT_EQ(byKey("old-groves:0"), item("groves", 1));
    // The old level itself yields the replacement, and only originalItems still knows the old one.
    EXPECT_EQ(item("old-groves", 0), item("groves", 1));
    EXPECT_EQ(ItemListBuilder::getGroup("old-groves", list)->originalItems[0]->displayName, "Old Seed");

    EXPECT_EQ(byKey("groves:4"), item("groves", 3)) << "a deleted level counts as the top level";
    // Unlike the key, the plain level number isn't led on to the top level.
    EXPECT_EQ(item("groves", 4), nullptr);
    EXPECT_EQ(list.renamedItems().at("groves:4"), "groves:3");
    EXPECT_EQ(list.renamedItems().at("old-groves:1"), "groves:3");
}

TEST_F(ItemsListTest, UnknownThingsAreNone)
{
    EXPECT_EQ(ItemListBuilder::getGroup("grove", list), nullptr);
    EXPECT_EQ(item("grove", 0), nullptr);
    // Coins have levels 0 to 2, so -1 and 3 lie just outside.
    EXPECT_EQ(item("coins", -1), nullptr);
    EXPECT_EQ(item("coins", 3), nullptr);
    EXPECT_EQ(byKey("coins:03"), nullptr);
    EXPECT_EQ(ItemListBuilder::getItem(std::nullopt, list), nullptr);
    EXPECT_EQ(ItemListBuilder::getItemGroupTableId("groves", "second", list), "second");
    EXPECT_EQ(ItemListBuilder::getItemGroupTableId("coins", "second", list), "main");
}

TEST(ItemsList, ASecondGroupOfAnIdTakesThePlaceOfTheFirst)
{
    const ItemFamily families[] = {{&groves, false}, {&coins, false},
        {[] {
             MergeItemGroup group{.id = "groves"};
             group.add({.displayName = _("New Seed")});
             return group;
         },
            false}};
    const ItemsList list(families);
    EXPECT_EQ(list.itemGroups().size(), 2u);
    // The new group also stands where the first one stood, before the coins.
    EXPECT_EQ(list.itemGroups().begin()->second->items[0]->displayName, "New Seed");
    EXPECT_EQ(ItemListBuilder::getItemBySerializationId("groves:0", list)->displayName, "New Seed");
    // The second group has no level 1, so this key still finds the item of the first.
    EXPECT_EQ(ItemListBuilder::getItemBySerializationId("groves:1", list)->displayName, "Sprout");
}

// A family is a plain function, so the item under test stands here.
using MakeItem = MergeItem (*)();
// Read when badGroup() runs, so it must be set before a list is built.
MakeItem badItem;

// The good item takes level 0, which is why the messages speak of bad:1.
MergeItemGroup badGroup()
{
    MergeItemGroup group{.id = "bad"};
    group.add({.displayName = _("Good")});
    group.add(badItem());
    return group;
}

TEST(ItemsList, BadDataStopsTheStartAndTheItemIsNamed)
{
    // Gives the message of the error, or "none" if the list could be built. An exception of
    // another kind isn't caught and fails the test.
    const auto errorOf = [](MakeItem item) -> std::string {
        badItem = item;
        const ItemFamily families[] = {{&coins, false}, {&badGroup, false}};
        try {
            const ItemsList list(families);
            return "none";
        } catch (const std::runtime_error& error) {
            return error.what();
        }
    };
    // Four places that can name a group: weighted drops, a fixed list, a chest's set and the needs
    // of a building.
    const MakeItem withUnknownDrops[] = {
        [] { return MergeItem{.producedItems = weighted({{"gems", {{0, 1}}}})}; },
        [] { return MergeItem{.producedItems = fixed({{"gems", 0}})}; },
        [] { return chest({}, {dropSet(_("Gems"), 1, 1, {{"gems", {{0, 1}}}})}); },
        [] { return MergeItem{.requiredItems = MergeRequiredItems{.possibleItems = {{"gems", {{0, 1}}}}}}; },
    };
    for (const auto item : withUnknownDrops) {
        // A new log for each item, so that a line from the one before can't satisfy the check.
        const LogLines log;
        EXPECT_EQ(errorOf(item), "GroupId: gems is not found");
        EXPECT_TRUE(log.has("The drops of bad:1 can't be completed"));
    }
    // Here the group exists but ends at level 2, so the message names the item and its missing
    // target.
    EXPECT_EQ(errorOf([] { return MergeItem{.replaceWithGroupId = "coins", .replaceWithLevel = 9}; }),
        "bad:1 is to be replaced by coins:9, which doesn't exist");
}

}
}
