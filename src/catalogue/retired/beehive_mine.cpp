/*
 * Describes the retired beehive mine for buildMine, tied by ID to the beehive source and the bee
 * farm.
 */
#include "catalogue/kit/mine_family.h"

namespace quarrytide {

namespace {

// Level and reload names alternate, with the tutorial form last at index 8, so the order must
// stay.
constexpr TranslationKey MINE_BEEHIVE_NAMES[] = {
    _("Beehive Mine L1"),
    _("Beehive Mine reload L1"),
    _("Beehive Mine L2"),
    _("Beehive Mine reload L2"),
    _("Beehive Mine L3"),
    _("Beehive Mine reload 3"),
    _("Beehive Mine L4"),
    _("Beehive Mine reload 4"),
    _("Beehive Mine reload tutorial"),
};

}

MergeItemGroup MineBeehive::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Beehive Mine"),
        .showGroupAtGameTest = false,
        .source = BeehiveSource::ID,
        .animalFactory = BeeAnimalFactory::ID,
        .names = MINE_BEEHIVE_NAMES});
}

}
