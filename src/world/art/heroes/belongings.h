#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/stuffs.h"

// Things that are pieces of a hero's chain and that the hero wears or carries too. They face z.
namespace quarrytide::toy {

// Hats stand on the origin and fit a doll.
void topHat(Model& m);
void peakedCap(Model& m, unsigned crownRgb, unsigned bandRgb, float height);
void captainsCap(Model& m);

// These stand on the origin.
void clawHammer(Model& m); // 62 high.
void waterExtinguisher(Model& m, float radius, float height);
void paintbrush(Model& m, const Stuff& handle, unsigned paintRgb, float width); // 70 high, bristles up.
void shortboard(Model& m); // 80 high.
void walkingRucksack(Model& m);

Shape chequers(Rect place, float side); // The dark squares of a taxi's band.
Shape medicalCross(Vector2 centre, float radius);
Shape shieldOutline(Vector2 centre, float halfWidth);

}
