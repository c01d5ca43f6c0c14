#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/stuffs.h"

// What houses are made of. Windows, doors and awnings sit on a wall that faces z; Model::placed turns them.
namespace quarrytide::toy {

void window(Model& m, Vector3 at); // 15 x 17, from the middle of its sill.
void door(Model& m, Vector3 at); // 21 x 27, with a round arch.
void awning(Model& m, Vector3 at, float width, unsigned rgb); // From the middle of its upper edge.
void roof(Model& m, Vector3 eaves, Vector3 size, unsigned rgb); // Two shingled slopes. The ridge runs along z.
void chimney(Model& m, Vector3 foot, float height);

// Its gable and door face z. The ground floor is of the wall's stuff. Above a height of 52 it gets a half-timbered
// upper floor.
void house(Model& m, Vector3 size, const Stuff& wall, unsigned roofRgb, bool hasDoor = true);
void signboard(Model& m, Vector3 centre, float radius, const char* emoji); // It is round and faces the player.
void diggings(Model& m, Vector3 size); // Soil, on which a building rises.
void scaffold(Model& m, Vector3 size); // It stands on the two sides that lie behind the building.
void flag(Model& m, Vector3 foot, float height, unsigned rgb);

}
