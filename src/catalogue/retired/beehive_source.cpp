/*
 * Describes the retired beehive source for buildSource, using the long plan with its own names and
 * pointer offsets.
 */
#include "catalogue/kit/source_family.h"

namespace quarrytide {

namespace {

// Offsets of the item pointer, by level.
constexpr float BEEHIVE_POINTERS[] = {50, 15, 50, 50, 50, 50, 15, 50, 50, 50, 50};

// Eleven names, one for each entry of BEEHIVE_POINTERS. The offset of 15 thus falls on the small
// source at index 1 and the small obstacle at 6.
constexpr TranslationKey BEEHIVE_NAMES[] = {
    _("Box with Sprout"),
    _("Small Beehive Source"),
    _("Basket with Sprout"),
    _("Medium Beehive Source"),
    _("Barrel with Sprout"),
    _("Big Beehive Source"),
    _("Small Beehive Obstacle"),
    _("Medium Beehive Obstacle"),
    _("Big Beehive Obstacle"),
    _("Medium Beehive Obstacle 3min"),
    _("Huge Beehive Obstacle"),
};

}

MergeItemGroup BeehiveSource::itemGroup()
{
    // No order is given, unlike in the sources of the main world, so the default applies.
    return buildSource({.id = ID,
        .displayName = _("Beehive Source"),
        .tab = DiscoveriesTabs::None,
        .showGroupAtGameTest = false,
        .animalFactory = BeeAnimalFactory::ID,
        .chest = BeehiveChest::ID,
        .plan = LONG_SOURCE,
        .pointerOffsets = BEEHIVE_POINTERS,
        .names = BEEHIVE_NAMES});
}

}
