/*
 * Describes the four mines of the "second" table and passes them to buildMine(). Each names a
 * source and an animal factory by id, the same pair that the source's own group links, and all
 * four reload for the same 3 banknotes.
 */
#include "catalogue/kit/mine_family.h"

namespace quarrytide {

namespace {

// Names alternate between a mine and its reload for L1 to L4, so L3 is at index 4 and its reload
// at 5; the tutorial's reload closes the list at 8. The four tables keep this order.
constexpr TranslationKey MINE_BANANA_NAMES[] = {
    _("Banana Mine L1"),
    _("Banana Mine reload L1"),
    _("Banana Mine L2"),
    _("Banana Mine reload L2"),
    _("Banana Mine L3"),
    _("Banana Mine reload 3"),
    _("Banana Mine L4"),
    _("Banana Mine reload 4"),
    _("Banana Mine reload tutorial"),
};

// In all four tables "reload 3" and "reload 4" go without the L that the first two have. The
// strings are translation keys, so rewording one here changes what is looked up.
constexpr TranslationKey MINE_REED_NAMES[] = {
    _("Reed Mine L1"),
    _("Reed Mine reload L1"),
    _("Reed Mine L2"),
    _("Reed Mine reload L2"),
    _("Reed Mine L3"),
    _("Reed Mine reload 3"),
    _("Reed Mine L4"),
    _("Reed Mine reload 4"),
    _("Reed Mine reload tutorial"),
};

constexpr TranslationKey MINE_MILK_NAMES[] = {
    _("Milk Mine L1"),
    _("Milk Mine reload L1"),
    _("Milk Mine L2"),
    _("Milk Mine reload L2"),
    _("Milk Mine L3"),
    _("Milk Mine reload 3"),
    _("Milk Mine L4"),
    _("Milk Mine reload 4"),
    _("Milk Mine reload tutorial"),
};

// This mine is called Parrot for players too, unlike the source, whose names speak of Magnolia.
constexpr TranslationKey MINE_PARROT_NAMES[] = {
    _("Parrot Mine L1"),
    _("Parrot Mine reload L1"),
    _("Parrot Mine L2"),
    _("Parrot Mine reload L2"),
    _("Parrot Mine L3"),
    _("Parrot Mine reload 3"),
    _("Parrot Mine L4"),
    _("Parrot Mine reload 4"),
    _("Parrot Mine reload tutorial"),
};

}

MergeItemGroup MineBanana::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Banana Mine"),
        .tableId = "second",
        .source = BananaSource::ID,
        .animalFactory = MonkeyAnimalFactory::ID,
        .reloadBanknotes = 3,
        .names = MINE_BANANA_NAMES});
}

MergeItemGroup MineReed::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Reed Mine"),
        .tableId = "second",
        .source = ReedSource::ID,
        .animalFactory = PandaAnimalFactory::ID,
        .reloadBanknotes = 3,
        .names = MINE_REED_NAMES});
}

MergeItemGroup MineMilk::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Milk Mine"),
        .tableId = "second",
        .source = MilkSource::ID,
        .animalFactory = CatAnimalFactory::ID,
        .reloadBanknotes = 3,
        .names = MINE_MILK_NAMES});
}

MergeItemGroup MineParrot::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Parrot Mine"),
        .tableId = "second",
        .source = ParrotSource::ID,
        .animalFactory = ParrotAnimalFactory::ID,
        .reloadBanknotes = 3,
        .names = MINE_PARROT_NAMES});
}

}
