/*
 * Describes the chests of the "second" table, one for each of its animal factories, and passes
 * each to buildChest(). They differ in names, ids, order and shine, while MATERIAL_CHEST gives all
 * four the same levels.
 */
#include "catalogue/kit/chest_family.h"

namespace quarrytide {

// The three names go from small to big. The link to the animal factory is by id, and BananaSource
// names this chest in turn.
MergeItemGroup BananaChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Banana Chest"),
        .order = 1,
        .tableId = "second",
        .names = {_("Small Banana Chest"), _("Medium Banana Chest"), _("Big Banana Chest")},
        .animalFactory = MonkeyAnimalFactory::ID,
        .materialAlias = _("Banana Pieces"),
        .bigShine = SpecialShineItemType::WoodChest,
        .levels = MATERIAL_CHEST});
}

MergeItemGroup ReedChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Reed Chest"),
        .order = 2,
        .tableId = "second",
        .names = {_("Small Reed Chest"), _("Medium Reed Chest"), _("Big Reed Chest")},
        .animalFactory = PandaAnimalFactory::ID,
        .materialAlias = _("Reed Pieces"),
        .bigShine = SpecialShineItemType::WoodChest,
        .levels = MATERIAL_CHEST});
}

MergeItemGroup MilkChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Milk Chest"),
        .order = 3,
        .tableId = "second",
        .names = {_("Small Milk Chest"), _("Medium Milk Chest"), _("Big Milk Chest")},
        .animalFactory = CatAnimalFactory::ID,
        .materialAlias = _("Milk Pieces"),
        .bigShine = SpecialShineItemType::WoodChest,
        .levels = MATERIAL_CHEST});
}

// Players read Magnolia while the ids say Parrot. This is also the one chest here with the bamboo
// shine; the others use wood.
MergeItemGroup ParrotChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Magnolia Chest"),
        .order = 4,
        .tableId = "second",
        .names = {_("Small Magnolia Chest"), _("Medium Magnolia Chest"), _("Big Magnolia Chest")},
        .animalFactory = ParrotAnimalFactory::ID,
        .materialAlias = _("Magnolia Pieces"),
        .bigShine = SpecialShineItemType::BambooChest,
        .levels = MATERIAL_CHEST});
}

}
