#pragma once

#include "engine/draw/model.h"

// The models of the families that both islands share, and of the main island's town. Levels count from 0.
namespace quarrytide::toy {

// A crop's levels are a sprout, a plant, a ripe plant, the field and its harvest.
enum class Crop { Wheat, Strawberry, Blueberry, Carrot, Pineapple };
void crop(Model& m, Crop kind, int level);
void growingField(Model& m, Crop kind);
void witheredField(Model& m, Crop kind);

void banknotes(Model& m, int level);
void crystals(Model& m, int level);
void experience(Model& m, int level);
void energy(Model& m, int level);
void tropicalEnergy(Model& m, int level);
void unlimitedEnergy(Model& m, int level);
void crown(Model& m, int level);
void bonusWorker(Model& m, int level);
void cocktail(Model& m, int level);

// clang-format off
enum class Chest {
    Wood, Brick, Bamboo, Glass, MetalTile, Concrete, Hay, Iron, Sandstone, Banana, Reed, Milk, Magnolia, Beehive,
    GrandBeehive, Ingredient, Special, Currency, Fortune, Unknown
};
// clang-format on
void chest(Model& m, Chest kind, int level);

void vehicle(Model& m, int level);
void communityBuilding(Model& m, int level);
void beehive(Model& m, int level);
void bee(Model& m, Vector3 centre, float scale);

// One emoji that grows with the level, for retired groups and placeholders. The last levels get a base.
void glyphItem(Model& m, std::string_view emoji, int level, int levels);

}
