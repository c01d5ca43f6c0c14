/*
 * Describes the four sources of the "second" table and passes them to buildSource(). A SourcePlan
 * joins three tables: what each level is, the phases that a level goes through, and the draws that
 * those phases refer to. Names and pointer offsets are separate lists matched by position, so a
 * level added to one has to be added to the others. Banana and milk share one plan, reed has its
 * own, and the parrot's comes from the kit.
 */
#include "catalogue/kit/source_family.h"

namespace quarrytide {

namespace {

using enum SourceRole;
// Short name for the phase table below, where it marks a closing phase without a crate.
constexpr int NONE = SourcePhases::NONE;

// items, energy, experience, weights
constexpr DrawRow SECOND_DRAW_ROWS[] = {
    {2, 4, 3, 3, WEIGHTS_1},
    {3, 5, 5, 5, WEIGHTS_2},
    {3, 5, 7, 7, WEIGHTS_3},
    {4, 6, 10, 10, WEIGHTS_4},
    {4, 6, 12, 12, WEIGHTS_5},
};

// role, rarity, experience and banknotes for creating, experience for removing, phases
constexpr SourceLevel SECOND_LEVELS[] = {
    {Crate, 4, 0, 0, 1, 0},
    {Source, 4, 1, 1, 0, 2},
    {Crate, 12, 2, 2, 2, 0},
    {Source, 12, 3, 0, 0, 4},
    {Crate, 36, 4, 4, 4, 0},
    {Source, 36, 5, 5, 0, 6},
    {Obstacle, 0, 4, 4, 0, 4},
    {Obstacle, 0, 5, 5, 0, 5},
    {Obstacle, 0, 6, 6, 0, 6},
    {Obstacle, 0, 7, 7, 0, 9},
};

// Equal to SECOND_LEVELS except at level 3, where creating gives 3 banknotes and not 0. Other
// changes have to be made in both tables to keep them alike.
constexpr SourceLevel REED_LEVELS[] = {
    {Crate, 4, 0, 0, 1, 0},
    {Source, 4, 1, 1, 0, 2},
    {Crate, 12, 2, 2, 2, 0},
    {Source, 12, 3, 3, 0, 4},
    {Crate, 36, 4, 4, 4, 0},
    {Source, 36, 5, 5, 0, 6},
    {Obstacle, 0, 4, 4, 0, 4},
    {Obstacle, 0, 5, 5, 0, 5},
    {Obstacle, 0, 6, 6, 0, 6},
    {Obstacle, 0, 7, 7, 0, 9},
};

// level, draw rows; the closing phase's time, energy, experience, crate and chest
constexpr SourcePhases SECOND_PHASES[] = {
    {1, "1", 30000, 5, 5, 2, 0},
    {3, "123", 40000, 10, 10, 4, 1},
    {5, "12345", 300000, 15, 15, NONE, 2},
    {6, "123", 45000, 10, 10, NONE, 0},
    {7, "1234", 300000, 12, 12, NONE, 1},
    {8, "12345", 900000, 15, 15, NONE, 2},
    {9, "12345", 900000, 15, 15, NONE, 2},
};

// A level's phase count covers its draw rows and the closing phase. Level 3 draws "123", three
// rows counted from 1 in SECOND_DRAW_ROWS, and closes with a fourth, which is the 4 in its row of
// SECOND_LEVELS; level 7 likewise has "1234" and 5.
const SourcePlan SECOND_SOURCE{SECOND_LEVELS, SECOND_PHASES, SECOND_DRAW_ROWS};
// Takes the phases and draws of SECOND_SOURCE, so changing those tables changes reed as well.
const SourcePlan REED_SOURCE{REED_LEVELS, SECOND_PHASES, SECOND_DRAW_ROWS};

// Offsets of the item pointer, by level.
constexpr float SECOND_POINTERS[] = {50, 15, 50, 15, 50, 15, 15, 15, 15, 15};
// Eleven offsets for eleven names, one more than the sources that use SECOND_POINTERS.
constexpr float PARROT_POINTERS[] = {50, 15, 50, 50, 50, 50, 15, 50, 50, 50, 50};

// Levels 0 to 5 alternate between crate and source, as in SECOND_LEVELS, and 6 to 9 are obstacles.
constexpr TranslationKey BANANA_NAMES[] = {
    _("Bag of Bananas"),
    _("Small Banana Source"),
    _("Form for Banana"),
    _("Medium Banana Source"),
    _("Trough with Banana"),
    _("Big Banana Source"),
    _("Small Banana Obstacle"),
    _("Medium Banana Obstacle"),
    _("Big Banana Obstacle"),
    _("Huge Banana Obstacle"),
};

constexpr TranslationKey REED_NAMES[] = {
    _("Bag of Reeds"),
    _("Small Reed Source"),
    _("Form for Reed"),
    _("Medium Reed Source"),
    _("Trough with Reed"),
    _("Big Reed Source"),
    _("Small Reed Obstacle"),
    _("Medium Reed Obstacle"),
    _("Big Reed Obstacle"),
    _("Huge Reed Obstacle"),
};

constexpr TranslationKey MILK_NAMES[] = {
    _("Bag of Milks"),
    _("Small Milk Source"),
    _("Form for Milk"),
    _("Medium Milk Source"),
    _("Trough with Milk"),
    _("Big Milk Source"),
    _("Small Milk Obstacle"),
    _("Medium Milk Obstacle"),
    _("Big Milk Obstacle"),
    _("Huge Milk Obstacle"),
};

// Has to stay as long as PARROT_POINTERS. The ids say Parrot, but the player reads Magnolia, as on
// its chest.
constexpr TranslationKey PARROT_NAMES[] = {
    _("Box with Magnolia"),
    _("Small Magnolia Source"),
    _("Basket with Magnolia"),
    _("Medium Magnolia Source"),
    _("Barrel with Magnolia"),
    _("Big Magnolia Source"),
    _("Small Magnolia Obstacle"),
    _("Medium Magnolia Obstacle"),
    _("Big Magnolia Obstacle"),
    _("Big Magnolia Obstacle"),
    _("Huge Magnolia Obstacle"),
};

}

MergeItemGroup BananaSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Banana Source"),
        .order = 1,
        .tableId = "second",
        .animalFactory = MonkeyAnimalFactory::ID,
        .chest = BananaChest::ID,
        .plan = SECOND_SOURCE,
        .pointerOffsets = SECOND_POINTERS,
        .names = BANANA_NAMES});
}

MergeItemGroup ReedSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Reed Source"),
        .order = 1,
        .tableId = "second",
        .animalFactory = PandaAnimalFactory::ID,
        .chest = ReedChest::ID,
        .plan = REED_SOURCE,
        .pointerOffsets = SECOND_POINTERS,
        .names = REED_NAMES});
}

MergeItemGroup MilkSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Milk Source"),
        .order = 3,
        .tableId = "second",
        .animalFactory = CatAnimalFactory::ID,
        .chest = MilkChest::ID,
        .plan = SECOND_SOURCE,
        .pointerOffsets = SECOND_POINTERS,
        .names = MILK_NAMES});
}

// Uses the shared TWIN_SOURCE, so edits to the SECOND tables don't reach it.
MergeItemGroup ParrotSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Magnolia Source"),
        .order = 4,
        .tableId = "second",
        .animalFactory = ParrotAnimalFactory::ID,
        .chest = ParrotChest::ID,
        .plan = TWIN_SOURCE,
        .pointerOffsets = PARROT_POINTERS,
        .names = PARROT_NAMES});
}

}
