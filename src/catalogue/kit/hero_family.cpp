/*
 * Builds a hero's merge group: an item for each component, then the hero on top, whose level
 * equals the number of components. That number is also the experience and the banknotes for
 * creating the hero.
 */
#include "catalogue/kit/hero_family.h"

namespace quarrytide {

MergeItemGroup buildHero(const HeroGroup& hero)
{
    MergeItemGroup group{.id = hero.id,
        .displayName = hero.displayName,
        .itemDiscoveriesTab = DiscoveriesTabs::Hero,
        .discoveriesGroupsOrder = hero.order,
        .itemGroupTableId = hero.tableId};
    int level = 0;
    for (const HeroComponent& component : hero.components) {
        // The first component has rarity 2.5 whatever its row says, as the base from which
        // addGroup derives the rarities left at 0.
        MergeItem& item = group.add({.displayName = component.displayName,
            .rarity = level == 0 ? 2.5f : component.rarity,
            .creationExperience = level,
            .producedItems = weighted({{BanknotesItem::ID, {{component.banknotes, 1}}}}),
            .hideInDiscoveries = hero.hideComponents,
            .creationBanknotes = level});
        // Tests whether a value is present, so an offset of 0 counts too.
        if (component.extraObjectOffsetY) {
            item.useAsExtraObject = true;
            item.extraObjectOffsetY = *component.extraObjectOffsetY;
        }
        ++level;
    }
    group.add({.displayName = hero.heroName,
        .creationExperience = level,
        .specialItemType = SpecialItemType::Hero,
        .heroType = hero.heroType,
        .itemPointerYOffset = 90,
        .complexity = hero.complexity,
        .heroDescription = hero.heroDescription,
        .itemCenterPoint = hero.itemCenterPoint,
        .creationBanknotes = level});
    return group;
}

}
