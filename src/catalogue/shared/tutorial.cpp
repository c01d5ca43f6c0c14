/*
 * Builds the tutorial versions of the wheat crop and the wood source. The helpers take a partly
 * filled MergeItem by value, set the fields that the levels share and return it for group.add.
 * What a helper sets therefore replaces what the caller put in the same field.
 */
#include "catalogue/kit/crop_family.h"

// What the first tutorials put on the board.
namespace quarrytide {

namespace {

// The level must match the position at which the item is added, since it picks the WheatCrops
// level that the discoveries link points to. Nothing here checks this.
MergeItem tutorialWheat(MergeItem item, int level, float rarity, int creationReward)
{
    item.rarity = rarity;
    item.creationExperience = item.creationBanknotes = creationReward;
    item.discoveriesItemLink = MergeItemId{WheatCrops::ID, level};
    return item;
}

PhaseData phase(int amount, int64_t duration, int energy, int experience, MergeProducedItems drops)
{
    // The amount comes first in the parameters but fourth in PhaseData: phase(2, 5000, 2, 10,
    // drops) becomes {5000, 2, 10, minAmount(2), drops}.
    return {duration, energy, experience, ItemDropQuantities::minAmount(amount), std::move(drops)};
}

MergeItem tutorialWood(MergeItem item, std::vector<PhaseData> phases)
{
    item.mergeAbility = MergeAbility::NonMergeable;
    item.productionMode = ProductionMode::WorkerAndEnergy;
    // Must be read before phases is moved from below, or the count could be 0. An obstacle with
    // two phases gets a limit of 2.
    item.productionLimit = static_cast<int>(phases.size());
    item.productionStartEmpty = true;
    item.produceOnDeath = true;
    item.specialItemType = SpecialItemType::Source;
    item.removingPhase = ItemRemovingPhase{std::move(phases)};
    item.allowMoving = false;
    return item;
}

}

MergeItemGroup WheatCropsTutorial::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Wheat Crops")};
    group.add(tutorialWheat({.displayName = _("Wheat Sprout")}, 0, 0.06f, 0));
    group.add(tutorialWheat({.displayName = _("Wheat Stalks")}, 1, 0.19f, 2));
    group.add(tutorialWheat({.displayName = _("Ripened Wheat")}, 2, 0.57f, 3));
    // cropField is given the IDs of the real crop, not of the tutorial group. tutorialWheat then
    // overwrites its rarity, rewards and link.
    group.add(tutorialWheat(cropField(_("Wheat Field"), 6, WheatCrops::ID, WheatCropsSubItems::ID), 3, 1.7f, 5));
    return group;
}

MergeItemGroup WoodSourceTutorial::itemGroup()
{
    const auto pieces = [] { return fixed({{ChickenAnimalFactory::ID, 0}}); };
    const auto drawnPieces = [] { return weighted({{ChickenAnimalFactory::ID, {{0, 1}}}}); };
    const auto woodChest = [] { return fixed({{WoodChest::ID, 0}}); };

    MergeItemGroup group{.id = ID, .displayName = _("Wood Source")};
    // items, time, energy, experience, drops
    group.add(tutorialWood({.displayName = _("Small Wood Obstacle"), .itemPointerYOffset = 15},
        {
            phase(2, 0, 1, 10, pieces()),
        }));
    group.add(tutorialWood({.displayName = _("Medium Wood Obstacle")},
        {
            phase(2, 0, 1, 10, pieces()),
            phase(2, 5000, 2, 10, pieces()),
        }));
    // Reuses the name of the first obstacle but is hidden in discoveries, and its last phase drops
    // a wood chest instead of pieces.
    group.add(tutorialWood({.displayName = _("Small Wood Obstacle"),
                               .rarity = 4,
                               .creationExperience = 4,
                               .itemPointerYOffset = 15,
                               .hideInDiscoveries = true,
                               .discoveriesOrder = 1},
        {
            phase(2, 0, 5, 5, drawnPieces()),
            phase(1, 5000, 5, 10, woodChest()),
        }));
    group.add(tutorialWood(
        {.displayName = _("Medium Wood Obstacle"), .rarity = 12, .creationExperience = 5, .hideInDiscoveries = true},
        {
            phase(2, 0, 5, 5, drawnPieces()),
            phase(2, 0, 5, 10, drawnPieces()),
            phase(1, 10000, 5, 15, woodChest()),
        }));
    return group;
}

}
