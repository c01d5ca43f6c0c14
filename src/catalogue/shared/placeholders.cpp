#include "catalogue/kit/tables.h"

// Items that stand for others: the electors choose a real one when they are dropped.
namespace quarrytide {

MergeItemGroup HeroElector::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Hero Elector")};
    group.add({.displayName = _("Hero Component"), .electorType = ElectorType::HeroComponent});
    return group;
}

MergeItemGroup HeroOrderElector::itemGroup()
{
    MergeItemGroup group{.id = ID};
    group.add({.electorType = ElectorType::HeroOrdersElector});
    return group;
}

MergeItemGroup CropsIngredientElector::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Crops Ingredient Elector")};
    group.add({.displayName = _("Crops Ingredient"), .electorType = ElectorType::CropsIngredient});
    return group;
}

// One level for each level of a crop.
MergeItemGroup CropsProductElector::itemGroup()
{
    MergeItemGroup group{.id = ID};
    for (int level = 0; level < 5; ++level) group.add({.electorType = ElectorType::CropsProduct});
    return group;
}

MergeItemGroup AdaptiveChest::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Adaptive Chest")};
    for (TranslationKey name : {_("Adaptive Chest Tier 1"), _("Adaptive Chest Tier 2"), _("Adaptive Chest Tier 3")})
        group.add({.displayName = name,
            .prohibitAdvertising = true,
            .electorType = ElectorType::AdaptiveChest,
            .hideInDiscoveries = true});
    return group;
}

// The sectors of the daily wheel. They never lie on a board.
MergeItemGroup FortuneWheelItem::itemGroup()
{
    MergeItemGroup group{.id = ID};
    for (int sector = 0; sector < 8; ++sector) group.add({.specialItemType = SpecialItemType::Dull});
    return group;
}

}
