/*
 * Builds the merge item groups for currencies, experience, infinity energy and two booster chains.
 * Most levels come from small constexpr tables, and the order of the rows is the order in which
 * levels are added. The two currency groups share addCurrency. The two booster groups loop over a
 * table and then add their top level by hand, because it sets fields for which the table has no
 * column. The functions change no shared state, so they can be called in any order.
 */
#include "catalogue/kit/tables.h"

namespace quarrytide {

namespace {

struct CurrencyLevel {
    TranslationKey displayName;
    int amount;
    SpecialShineItemType shine = SpecialShineItemType::None;
};

// After the first row each amount is at least three times the one before: 2, 6, 20, 60, 180. Keep
// the row worth 0 first, because addCurrency finds the lowest level by position and not by amount.
constexpr CurrencyLevel CRYSTALS[] = {
    {_("Crystal Dust"), 0},
    {_("2 Crystal"), 2},
    {_("6 Crystal"), 6},
    {_("20 Crystal"), 20},
    {_("60 Crystal"), 60},
    {_("180 Crystal"), 180, SpecialShineItemType::Gold},
};

constexpr CurrencyLevel BANKNOTES[] = {
    {_("Cent"), 0},
    {_("1 Banknotes"), 1},
    {_("3 Banknotes"), 3},
    {_("10 Banknotes"), 10},
    {_("30 Banknotes"), 30},
    {_("90 Banknotes"), 90},
    {_("270 Banknotes"), 270},
    {_("810 Banknotes"), 810, SpecialShineItemType::Banknotes},
};

// The lowest level is worth nothing until it is merged.
void addCurrency(
    MergeItemGroup& group, TranslationKey generalName, MergeConsumableType type, std::span<const CurrencyLevel> levels)
{
    // The index has two uses: it marks the first row and it is the creation experience. "Crystal
    // Dust" gets 0 and "180 Crystal", the sixth row, gets 5, so inserting a row raises the
    // experience of every row after it.
    int level = 0;
    for (const CurrencyLevel& row : levels) {
        group.add({.displayName = row.displayName,
            .generalName = level > 0 ? generalName : TranslationKey(),
            .prohibitSelling = true,
            .prohibitAdvertising = true,
            .creationExperience = level,
            .specialShineItemType = row.shine,
            .collectableRequiresHigherLevel = level == 0,
            .mergeConsumableType = type,
            .consumableAmount = row.amount});
        ++level;
    }
}

struct ExperienceLevel {
    TranslationKey displayName;
    int experience;
    float rarity = 0;
};

// The table is constexpr, so dollarRarity must stay usable in a constant expression. Only the
// first row calls it; the others keep the rarity of 0 from ExperienceLevel.
constexpr ExperienceLevel EXPERIENCE[] = {
    {_("XP 1"), 1, MergeItem::dollarRarity(0.2f)},
    {_("XP 3"), 3},
    {_("XP 8"), 8},
    {_("XP 20"), 20},
    {_("XP 50"), 50},
};

// Serves both crowns and spanners. creationReward is written to two fields of the item, so a level
// whose experience and banknotes differ needs another column.
struct BoosterLevel {
    TranslationKey displayName;
    float rarity;
    int creationReward; // experience and banknotes
    int removingExperience;
};

constexpr BoosterLevel CROWNS[] = {
    {_("Diadem"), 4, 0, 1},
    {_("Tiara"), 11, 5, 5},
    {_("Crown"), 33, 10, 10},
};

constexpr BoosterLevel SPANNERS[] = {
    {_("Mini Spanner"), 0.5f, 0, 1},
    {_("Medium Spanner"), 1.5f, 1, 2},
    {_("Large Spanner"), 4, 2, 3},
    {_("Professional Spanner"), 12.5f, 3, 4},
};

}

MergeItemGroup GoldItem::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Crystal"),
        .itemDiscoveriesTab = DiscoveriesTabs::SpecialItem,
        .discoveriesGroupsOrder = 2,
        .itemGroupTableId = ""};
    // The class is called GoldItem, but what it hands out is counted as Crystals. Banknotes are
    // likewise counted as Coins.
    addCurrency(group, _("Crystal"), MergeConsumableType::Crystals, CRYSTALS);
    return group;
}

MergeItemGroup BanknotesItem::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Banknotes"),
        .itemDiscoveriesTab = DiscoveriesTabs::SpecialItem,
        .discoveriesGroupsOrder = 1,
        .itemGroupTableId = ""};
    addCurrency(group, _("Banknotes"), MergeConsumableType::Coins, BANKNOTES);
    return group;
}

MergeItemGroup XPItem::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Experience")};
    for (const ExperienceLevel& row : EXPERIENCE)
        group.add({.displayName = row.displayName,
            .rarity = row.rarity,
            .prohibitAdvertising = true,
            .mergeConsumableType = MergeConsumableType::Experience,
            .consumableAmount = row.experience});
    return group;
}

MergeItemGroup InfinityEnergyItem::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Infinity Energy")};
    // The only level of its group. It sets no consumable type or amount, so those stay at the
    // defaults of MergeItem.
    group.add({.displayName = _("Infinity"), .prohibitAdvertising = true, .hideInDiscoveries = true});
    return group;
}

MergeItemGroup TapeItem::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Super Crown"),
        .itemDiscoveriesTab = DiscoveriesTabs::SpecialItem,
        .discoveriesGroupsOrder = 4,
        .itemGroupTableId = ""};
    // A Tiara gives 5 experience and 5 banknotes when created, and 5 experience when removed.
    for (const BoosterLevel& row : CROWNS)
        group.add({.displayName = row.displayName,
            .rarity = row.rarity,
            .creationExperience = row.creationReward,
            .removingExperience = row.removingExperience,
            .allowSelling = true,
            .creationBanknotes = row.creationReward});
    // Comes after the three table rows and so becomes level 3. It alone in this group carries the
    // Tape type. Its reward of 15 is written out twice and has to be changed in both places.
    group.add({.displayName = _("Super Crown"),
        .rarity = 45,
        .creationExperience = 15,
        .specialItemType = SpecialItemType::Tape,
        .specialShineItemType = SpecialShineItemType::Tape,
        .showInfo = true,
        .itemInfo = _("The Super Crown booster upgrade x2 items to the next item in chain"),
        .creationBanknotes = 15});
    return group;
}

MergeItemGroup BonusWorker::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Bonus Worker"),
        .itemDiscoveriesTab = DiscoveriesTabs::SpecialItem,
        .discoveriesGroupsOrder = 5,
        .itemGroupTableId = ""};
    // Every spanner already has the BonusWorker type, so that type alone does not tell a spanner
    // from the finished worker.
    for (const BoosterLevel& row : SPANNERS)
        group.add({.displayName = row.displayName,
            .rarity = row.rarity,
            .prohibitSelling = true,
            .prohibitAdvertising = true,
            .creationExperience = row.creationReward,
            .removingExperience = row.removingExperience,
            .specialItemType = SpecialItemType::BonusWorker,
            .allowSelling = true,
            .creationBanknotes = row.creationReward});
    // Level 4, after the four spanners. Its reward of 4 continues their 0, 1, 2, 3, and only this
    // level allows the speed-up.
    group.add({.displayName = _("Bonus Worker"),
        .rarity = 37.5f,
        .prohibitSelling = true,
        .prohibitAdvertising = true,
        .creationExperience = 4,
        .specialItemType = SpecialItemType::BonusWorker,
        .itemPointerYOffset = 60,
        .allowSpeedUpBonusWorker = true,
        .creationBanknotes = 4});
    return group;
}

}
