#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/stuffs.h"

// The vessels, tools and heaps that resources are handled with. Parts that take no place stand on the origin.
namespace quarrytide::toy {

using Part = void (*)(Model&);
void put(Model& m, Part part, Vector3 at, float scale = 1, float degrees = 0);

// Vessels. The comment tells where the contents lie.
void pail(Model& m, const Stuff& stuff); // 42 wide, filled at a height of 29.
void openSack(Model& m, unsigned rgb); // 50 wide, filled at 32.
void tray(Model& m, Vector3 foot, Vector3 size, const Stuff& wall, const Stuff& filling); // Filled 3 below its rim.
void trough(Model& m, const Stuff& wall, const Stuff& filling); // 78 x 44 on two feet, filled at 32.
void barrow(Model& m, const Stuff& tub); // A wheelbarrow that rolls towards -x. It is filled at 38.
void tub(Model& m, const Stuff& wall, const Stuff& rim); // A mine's cart of 58 x 40 that rolls along x, filled at 40.
void pallet(Model& m, Vector2 ground); // 8 high.

// The vessels in which plants are raised. They are filled with soil, and what build() adds grows in it.
void inPlantingBox(Model& m, const Model::Build& build);
void inPlantingBasket(Model& m, const Model::Build& build);
void inPlantingBarrel(Model& m, const Model::Build& build);

// Tools, from their working end to the end of the handle.
void shovel(Model& m, Vector3 from, Vector3 to);
void pickaxe(Model& m, Vector3 from, Vector3 to);
void axe(Model& m, Vector3 from, Vector3 to);
void pitchfork(Model& m, Vector3 from, Vector3 to);

void heap(Model& m, Vector3 foot, float radius, float height, const Stuff& stuff); // Of something that pours.
void lumps(Model& m, Vector3 foot, float radius, int count, const Stuff& stuff); // A pile of broken stone.
void patch(Model& m, Vector3 centre, float radius, const Stuff& stuff); // A flat blot of bare ground, mud or water.

void toadstool(Model& m); // 18 high.
void hibiscus(Model& m); // A flower on dark leaves, 36 wide.

}
