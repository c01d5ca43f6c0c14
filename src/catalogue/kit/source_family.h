#pragma once

#include "catalogue/kit/tables.h"

#include <span>

// Sources: crates that merge, and sources and obstacles that are worked phase by phase. All of them draw their
// materials by the same weights.
namespace quarrytide {

// Weights of the seven groups that a phase draws from, for levels 0, 1, 2; 0 leaves the level out.
struct SourceWeights {
    int factory[3];
    int own;
    int banknotes[2];
    int hero;
    int bonusWorker;
    int ingredient;
    int tape;
};

//                                       factory     own banknotes hero worker ingredient tape
inline constexpr SourceWeights WEIGHTS_1{{60, 19, 5}, 1, {3, 0}, 5, 1, 5, 1};
inline constexpr SourceWeights WEIGHTS_2{{57, 19, 5}, 1, {3, 0}, 7, 1, 5, 2};
inline constexpr SourceWeights WEIGHTS_3{{44, 20, 10}, 1, {5, 1}, 10, 2, 5, 2};
inline constexpr SourceWeights WEIGHTS_4{{40, 20, 12}, 1, {5, 1}, 10, 2, 6, 3};
inline constexpr SourceWeights WEIGHTS_5{{33, 20, 15}, 1, {5, 2}, 10, 5, 6, 3};
inline constexpr SourceWeights WEIGHTS_6{{27, 22, 17}, 1, {5, 2}, 10, 5, 7, 4};
inline constexpr SourceWeights WEIGHTS_7{{13, 25, 25}, 2, {5, 2}, 10, 5, 8, 5};

// A phase that draws its items: how many, the energy it costs, the experience it pays, and the weights.
struct DrawRow {
    int min, max;
    int energy, experience;
    const SourceWeights& weights;
    bool banknotesTwice = false; // a second entry of banknotes behind the bonus workers
};

enum class SourceRole { Crate, Source, Obstacle };

struct SourceLevel {
    SourceRole role;
    float rarity; // 0: left to the catalogue
    int creationExperience, creationBanknotes;
    int removingExperience; // crates
    int productionLimit; // sources and obstacles
};

// How a source or obstacle is worked: draw rows in this order (1 is the first row), then a closing phase that leaves
// the next crate, if any, and a chest.
struct SourcePhases {
    static constexpr int NONE = -1;

    int level;
    const char* drawRows;
    int64_t closingDuration;
    int closingEnergy, closingExperience;
    int crate, chest; // levels
};

// A source chain of a world that has several like it: what its levels are worth and how they are worked.
struct SourcePlan {
    std::span<const SourceLevel> levels;
    std::span<const SourcePhases> phases;
    std::span<const DrawRow> drawRows;
};

// Chains that stand in more than one world, or in one world and among the retired groups.
extern const SourcePlan LONG_SOURCE; // eleven levels, the ninth and the eleventh with long waits
extern const SourcePlan TWIN_SOURCE; // eleven levels, two of them big obstacles

struct SourceGroup {
    const char* id;
    TranslationKey displayName;
    DiscoveriesTabs tab = DiscoveriesTabs::Sources;
    int order = 0;
    const char* tableId = "main";
    bool showGroupAtGameTest = true;
    const char* animalFactory;
    const char* chest;
    SourcePlan plan;
    std::span<const float> pointerOffsets; // of the item pointer, by level
    std::span<const TranslationKey> names; // by level
};

MergeItemGroup buildSource(const SourceGroup& source);

}
