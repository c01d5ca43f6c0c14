#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/stuffs.h"

// Things that many families share. Parts that take no place stand on the origin.
namespace quarrytide::toy {

// What build() adds in x and y is turned and leant back, so that it faces the player and catches the sun.
void facingPlayer(Model& m, Vector3 foot, float scale, const Model::Build& build);

void crate(Model& m, float side, float height);
void barrel(Model& m, float radius, float height);
void basket(Model& m, float radius, float height); // Its contents lie at its height.
void sack(Model& m, unsigned rgb); // Tied at the neck, 56 wide and 66 high.
void logs(Model& m, int rows, float length, const Stuff& stuff = bark); // A pile that lies along z.
void fence(Model& m, Vector3 from, Vector3 to, float height, const Stuff& stuff = timber);

// Wheels roll along x: their axle is z.
void tyre(Model& m, Vector3 centre, float radius, float width, unsigned hubRgb = 0xe8eef6);
void spokedWheel(Model& m, Vector3 centre, float radius, float rimRadius, const Stuff& rim, const Stuff& spokes);

// These lie in x and y around their centre and face z.
void star(Model& m, Vector3 centre, float radius, const Stuff& stuff = gold); // A plump one.
void bolt(Model& m, Vector3 centre, float height); // The lightning that stands for energy.
void coin(Model& m, Vector3 centre, float radius, const Stuff& stuff = gold);
void gem(Model& m, Vector3 centre, float radius, unsigned rgb); // In a golden setting.
void bow(Model& m, Vector3 centre, float width, unsigned rgb); // Of ribbon.

}
