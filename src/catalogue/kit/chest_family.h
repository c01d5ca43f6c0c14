#pragma once

#include "catalogue/kit/tables.h"

#include <span>

// Material chests: a small, a medium and a big one that a tap opens. They give pieces of their animal factory's chain,
// crops, parts of heroes and, from the medium one on, currencies.
namespace quarrytide {

struct ItemRange {
    int min = 0, max = 0;
};

struct ChestLevel {
    float rarity;
    int creationReward; // experience and banknotes
    ItemRange material;
    int materialWeights[3]; // of the factory's levels 0, 1, 2
    ItemRange ingredients;
    int blankIngredientPercent; // draws that yield nothing
    ItemRange products, heroes, currencies; // none when the maximum is 0
    int banknotes[2], gold, bonusWorker, tape; // weights among the currencies
};

struct ChestGroup {
    const char* id;
    TranslationKey displayName;
    DiscoveriesTabs tab = DiscoveriesTabs::Chest;
    int order = 0;
    const char* tableId = "main";
    bool showGroupAtGameTest = true;
    TranslationKey names[3];
    const char* animalFactory;
    TranslationKey materialAlias;
    SpecialShineItemType bigShine;
    std::span<const ChestLevel, 3> levels;
};

extern const std::span<const ChestLevel, 3> MATERIAL_CHEST;

MergeItemGroup buildChest(const ChestGroup& chest);

}
