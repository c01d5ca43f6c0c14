/*
 * Builds the chests that aren't tied to one animal factory, along with the wood chests of the
 * first tutorials. Each chest is an item plus a list of drop sets, and each drop set has a name, a
 * smallest and largest amount, and groups with pairs of level and weight. Three small helpers hold
 * the sets that recur, so a change in one reaches every chest that calls it. The order of add()
 * gives the levels, which other chests refer to by number.
 */
#include "catalogue/kit/tables.h"

namespace quarrytide {

namespace {

// One entry with weight 1: with nothing to compete against, the weight has no effect and only the
// amount varies between chests.
MergeProducedItems ingredientPieces(int min, int max)
{
    return dropSet(_("Ingredient Pieces"), min, max, {{CropsIngredientElector::ID, {{0, 1}}}});
}

// Takes level 4 of its elector where the other two helpers take level 0, so that group has to keep
// at least five levels.
MergeProducedItems productPieces(int min, int max)
{
    return dropSet(_("Product Pieces"), min, max, {{CropsProductElector::ID, {{4, 1}}}});
}

MergeProducedItems heroPieces(int min, int max)
{
    return dropSet(_("Hero Pieces"), min, max, {{HeroElector::ID, {{0, 1}}}});
}

}

// Three sizes with growing amounts: ingredients 3, then 6 to 8, then 13 to 15. Rewards for
// creating are 3 and 9 for the second and third, and the first sets none.
MergeItemGroup IngredientChest::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Ingredient Chest"),
        .itemDiscoveriesTab = DiscoveriesTabs::Chest,
        .discoveriesGroupsOrder = 11,
        .itemGroupTableId = ""};
    // A minimum of 0 lets the small chest come without product pieces.
    group.add(chest({.displayName = _("Small Ingredient Chest"), .rarity = 6},
        {
            ingredientPieces(3, 3),
            productPieces(0, 1),
        }));
    group.add(chest(
        {.displayName = _("Medium Ingredient Chest"), .rarity = 10, .creationExperience = 3, .creationBanknotes = 3},
        {
            ingredientPieces(6, 8),
            productPieces(1, 2),
        }));
    group.add(chest({.displayName = _("Big Ingredient Chest"),
                        .rarity = 17,
                        .creationExperience = 9,
                        .specialShineItemType = SpecialShineItemType::IngredientChest,
                        .creationBanknotes = 9},
        {
            ingredientPieces(13, 15),
            productPieces(5, 6),
        }));
    return group;
}

// Two chests that share a group without being steps of one chain: the Free Chest is level 0 and
// NonMergeable, so it can't be merged up into the Hero Chest at level 1.
MergeItemGroup SpecialChest::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Special Chest"), .itemGroupTableId = ""};
    // The currency weights 52, 22, 10, 10 and 6 add up to 100, so each reads as a percentage: 74
    // for banknotes, split into 52 at level 0 and 22 at level 1.
    group.add(chest({.displayName = _("Free Chest"),
                        .mergeAbility = MergeAbility::NonMergeable,
                        .specialShineItemType = SpecialShineItemType::WoodChest},
        {
            dropSet(_("Currency Pieces"), 3, 3,
                {
                    {BanknotesItem::ID, {{0, 52}, {1, 22}}},
                    {GoldItem::ID, {{0, 10}}},
                    {BonusWorker::ID, {{0, 10}}},
                    {TapeItem::ID, {{0, 6}}},
                }),
            heroPieces(1, 2),
            productPieces(1, 3),
            ingredientPieces(1, 3),
        }));
    // Weights total 100 again, 40 for banknotes and 20 for each of the other three groups. The
    // bulk is the 10 to 11 hero pieces, against 1 to 2 in the Free Chest.
    group.add(chest(
        {.displayName = _("Hero Chest"), .rarity = 45.5f, .specialShineItemType = SpecialShineItemType::SpecialChest},
        {
            dropSet(_("Currency Pieces"), 3, 4,
                {
                    {BanknotesItem::ID, {{1, 40}}},
                    {BonusWorker::ID, {{0, 10}, {1, 10}}},
                    {GoldItem::ID, {{0, 10}, {1, 10}}},
                    {TapeItem::ID, {{0, 10}, {1, 10}}},
                }),
            heroPieces(10, 11),
        }));
    return group;
}

// Drops keep a fixed level, 3 for banknotes and 2 for GoldItem, so the sizes differ in amounts and
// in whether GoldItem is there at all. Players see it as Crystal.
MergeItemGroup CurrencyChest::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Currency Chest"),
        .itemDiscoveriesTab = DiscoveriesTabs::Chest,
        .discoveriesGroupsOrder = 13,
        .itemGroupTableId = ""};
    group.add(chest({.displayName = _("Small Currency Chest"), .rarity = 10},
        {
            dropSet(_("Banknotes"), 3, 5, {{BanknotesItem::ID, {{3, 1}}}}),
        }));
    group.add(chest(
        {.displayName = _("Medium Currency Chest"), .rarity = 20, .creationExperience = 3, .creationBanknotes = 3},
        {
            dropSet(_("Banknotes"), 1, 3, {{BanknotesItem::ID, {{3, 1}}}}),
            dropSet(_("Crystal"), 1, 2, {{GoldItem::ID, {{2, 1}}}}),
        }));
    // 6 to 7 banknotes and 3 to 5 crystals, so 9 to 12 items in all.
    group.add(chest({.displayName = _("Big Currency Chest"),
                        .rarity = 30,
                        .creationExperience = 9,
                        .specialShineItemType = SpecialShineItemType::SpecialChest,
                        .creationBanknotes = 9},
        {
            dropSet(_("Banknotes"), 6, 7, {{BanknotesItem::ID, {{3, 1}}}}),
            dropSet(_("Crystal"), 3, 5, {{GoldItem::ID, {{2, 1}}}}),
        }));
    return group;
}

// Each size also holds ingredient chests of its own rank: two of level 0, one of level 1, one of
// level 2. These numbers follow the order of add() in IngredientChest::itemGroup(), so reordering
// there changes what is given here.
MergeItemGroup FortuneChest::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Fortune Chest"),
        .itemDiscoveriesTab = DiscoveriesTabs::Chest,
        .discoveriesGroupsOrder = 12};
    group.add(chest({.displayName = _("Small Fortune Chest"), .rarity = 15.8f},
        {
            dropSet(_("Currency Pieces"), 3, 4,
                {
                    {BanknotesItem::ID, {{0, 52}, {1, 22}}},
                    {GoldItem::ID, {{0, 10}}},
                    {BonusWorker::ID, {{0, 10}}},
                    {TapeItem::ID, {{0, 6}}},
                }),
            dropSet(_("Energy Pieces"), 1, 3, {{EnergyItem::ID, {{0, 1}}}}),
            productPieces(1, 2),
            dropSet(_("Ingredient Chest"), 2, 2, {{IngredientChest::ID, {{0, 1}}}}),
        }));
    // The currency weights are those of the small chest with every level raised by one, for
    // instance banknotes {0, 52} to {1, 52}; the amount stays at 3 to 4.
    group.add(chest(
        {.displayName = _("Medium Fortune Chest"), .rarity = 20.7f, .creationExperience = 3, .creationBanknotes = 3},
        {
            dropSet(_("Currency Pieces"), 3, 4,
                {
                    {BanknotesItem::ID, {{1, 52}, {2, 22}}},
                    {GoldItem::ID, {{1, 10}}},
                    {BonusWorker::ID, {{1, 10}}},
                    {TapeItem::ID, {{1, 6}}},
                }),
            dropSet(_("Energy Pieces"), 1, 3, {{EnergyItem::ID, {{1, 1}}}}),
            productPieces(2, 4),
            dropSet(_("Ingredient Chest"), 1, 1, {{IngredientChest::ID, {{1, 1}}}}),
        }));
    // Has its own weights, 30 + 35 + 19 + 10 + 6 = 100, on the same levels as the medium chest. It
    // gains through amounts: 5 to 7 currency pieces where the medium one has 3 to 4, and 4 to 7 of
    // energy in place of 1 to 3.
    group.add(chest({.displayName = _("Big Fortune Chest"),
                        .rarity = 43.3f,
                        .creationExperience = 9,
                        .specialShineItemType = SpecialShineItemType::BrickChest,
                        .creationBanknotes = 9},
        {
            dropSet(_("Currency Pieces"), 5, 7,
                {
                    {BanknotesItem::ID, {{1, 30}, {2, 35}}},
                    {GoldItem::ID, {{1, 19}}},
                    {BonusWorker::ID, {{1, 10}}},
                    {TapeItem::ID, {{1, 6}}},
                }),
            dropSet(_("Energy Pieces"), 4, 7, {{EnergyItem::ID, {{1, 1}}}}),
            productPieces(6, 8),
            dropSet(_("Ingredient Chest"), 1, 1, {{IngredientChest::ID, {{2, 1}}}}),
        }));
    return group;
}

// The first tutorials' own wood chests.
MergeItemGroup WoodChestTutorial::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Wood Chest")};
    // Each amount has equal ends, so this chest holds exactly six items: four wood pieces, one
    // ingredient and one banknote of level 0. The discoveries link points to the regular wood
    // chest of the same level, as in the two below.
    group.add(
        chest({.displayName = _("Small Wood Chest"), .rarity = 6, .discoveriesItemLink = MergeItemId{WoodChest::ID, 0}},
            {
                dropSet(_("Wood Pieces"), 4, 4, {{ChickenAnimalFactory::ID, {{0, 1}}}}),
                ingredientPieces(1, 1),
                dropSet(_("Currency Pieces"), 1, 1, {{BanknotesItem::ID, {{0, 1}}}}),
            }));
    // Wood pieces now spread over levels 0 to 2 with weights 18, 41 and 41, so 82 of 100 are above
    // level 0.
    group.add(chest(
        {.displayName = _("Medium Wood Chest"), .rarity = 17, .discoveriesItemLink = MergeItemId{WoodChest::ID, 1}},
        {
            dropSet(_("Wood Pieces"), 4, 5, {{ChickenAnimalFactory::ID, {{0, 18}, {1, 41}, {2, 41}}}}),
            ingredientPieces(1, 2),
            heroPieces(1, 2),
            dropSet(_("Currency Pieces"), 1, 1, {{BanknotesItem::ID, {{0, 60}, {1, 30}}}, {GoldItem::ID, {{0, 10}}}}),
        }));
    // Same spread of wood with 7 to 10 pieces, and product pieces join in. Banknotes lean to level
    // 1, 50 against 40, where the medium chest has 30 against 60.
    group.add(chest({.displayName = _("Big Wood Chest"),
                        .rarity = 45,
                        .specialShineItemType = SpecialShineItemType::WoodChest,
                        .discoveriesItemLink = MergeItemId{WoodChest::ID, 2}},
        {
            dropSet(_("Wood Pieces"), 7, 10, {{ChickenAnimalFactory::ID, {{0, 18}, {1, 41}, {2, 41}}}}),
            ingredientPieces(2, 3),
            productPieces(1, 2),
            heroPieces(2, 3),
            dropSet(_("Currency Pieces"), 2, 2, {{BanknotesItem::ID, {{0, 40}, {1, 50}}}, {GoldItem::ID, {{0, 10}}}}),
        }));
    return group;
}

}
