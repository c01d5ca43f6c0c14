#include "catalogue/kit/source_family.h"

namespace quarrytide {

namespace {

using enum SourceRole;
constexpr int NONE = SourcePhases::NONE;

// items, energy, experience, weights
constexpr DrawRow DRAW_ROWS[] = {
    {2, 4, 5, 5, WEIGHTS_1},
    {3, 5, 7, 7, WEIGHTS_2},
    {3, 5, 10, 10, WEIGHTS_3},
    {4, 6, 12, 12, WEIGHTS_4},
    {4, 6, 15, 15, WEIGHTS_5},
    {5, 7, 17, 17, WEIGHTS_5},
    {6, 8, 20, 20, WEIGHTS_6},
    {7, 9, 25, 25, WEIGHTS_7},
};

// name, role, rarity, experience and banknotes for creating, experience for removing, phases, pointer offset
constexpr SourceLevel WOOD[] = {
    {_("Box with Sprout"), Crate, 4, 0, 0, 1},
    {_("Small Wood Source"), Source, 4, 1, 1, 0, 2, 15},
    {_("Basket with Sprout"), Crate, 12, 2, 2, 2},
    {_("Medium Wood Source"), Source, 12, 3, 3, 0, 4},
    {_("Barrel with Sprout"), Crate, 36, 4, 4, 4},
    {_("Big Wood Source"), Source, 36, 5, 5, 0, 6},
    {_("Small Wood Obstacle"), Obstacle, 0, 4, 0, 0, 4, 15},
    {_("Medium Wood Obstacle"), Obstacle, 0, 5, 0, 0, 5},
    {_("Big Wood Obstacle"), Obstacle, 0, 6, 0, 0, 6},
    {_("Medium Wood Obstacle 3min"), Obstacle, 0, 5, 0, 0, 5},
    {_("Huge Wood Obstacle"), Obstacle, 0, 7, 0, 0, 9},
};

// level, draw rows; the closing phase's time, energy, experience, crate and chest
constexpr SourcePhases WOOD_PHASES[] = {
    {1, "1", 15000, 7, 7, 2, 0},
    {3, "123", 60000, 12, 12, 4, 1},
    {5, "12345", 300000, 17, 17, NONE, 2},
    {6, "123", 30000, 12, 12, NONE, 0},
    {7, "1234", 300000, 15, 15, NONE, 1},
    {8, "12345", 300000, 17, 17, NONE, 2},
    {9, "1113", 120000, 12, 15, NONE, 1},
    {10, "12345678", 2400000, 30, 30, NONE, 2},
};

}

MergeItemGroup WoodSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Wood Source"),
        .order = 1,
        .animalFactory = ChickenAnimalFactory::ID,
        .chest = WoodChest::ID,
        .levels = WOOD,
        .phases = WOOD_PHASES,
        .drawRows = DRAW_ROWS});
}

}
