#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/stuffs.h"

// Plants, soil and stones. Parts that take no place stand on the origin.
namespace quarrytide::toy {

void foliage(Model& m, Vector3 centre, float radius, unsigned rgb, int seed, int tufts = 26);
void tree(Model& m, unsigned rgb, int seed); // 105 high.
void pine(Model& m, unsigned rgb); // 120 high.
void palm(Model& m, int seed); // 95 high.
// A long leaf that rises from a point and droops. The more it rises, the later it droops.
void frond(Model& m, Vector3 from, float turns, Vector2 lengthAndRise, unsigned rgb, unsigned tipRgb);
void sprout(Model& m, Vector3 at, float height, unsigned rgb = 0x74cc3c); // A tuft of grass.
void blade(Model& m, Vector3 from, Vector3 tip, float width, unsigned rgb); // One leaf, with its face up.
void rosette(Model& m, Vector3 at, int leaves, Vector2 reachAndRise, float width, unsigned rgb);
void blossom(Model& m, Vector3 centre, float radius, unsigned rgb);

void mound(Model& m, float radius); // Of dug soil, a third of its radius high.
void boulders(Model& m, const Stuff& stuff, int count, int seed); // One to five, which fill a cell.
void cluster(Model& m, unsigned rgb, int count, float height); // Of crystals.

}
