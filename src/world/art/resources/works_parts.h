#pragma once

#include "world/art/resources/yard_parts.h"

// What workshops and factories are made of. Whatever sits on a wall faces z, like the kit's windows and doors.
namespace quarrytide::toy {

// The ground of a building of one, two or four cells. The building stands on it at a height of 0 for build().
void onPlot(Model& m, Vector2 ground, const Stuff& stuff, const Model::Build& build);
inline constexpr Vector2 oneCell{82, 82}, twoCells{180, 84}, fourCells{180, 180};

// What build() adds sits on the wall that faces x. Its origin is the given point of that wall.
void onSideWall(Model& m, Vector3 at, const Model::Build& build);

void windowRow(Model& m, Vector3 middle, int count, float spacing = 24);
void shopWindow(Model& m, Vector3 sill, Vector2 size, unsigned frameRgb = Tint::white);
void roundWindow(Model& m, Vector3 centre, float radius, unsigned frameRgb = Tint::white);
void barnDoor(Model& m, Vector3 sill, Vector2 size, unsigned rgb); // With a white cross brace.
void archway(Model& m, Vector3 sill, Vector2 size, const Stuff& frame, const Stuff& inside = soot);
void fireMouth(Model& m, Vector3 sill, Vector2 size); // An archway with flames in it.

// A hipped roof whose corners turn up.
void pagodaRoof(Model& m, Vector3 eaves, Vector3 size, unsigned rgb);

void smokestack(Model& m, Vector3 foot, float radius, float height, const Stuff& wall, unsigned bandRgb);
void smoke(Model& m, Vector3 from, float radius); // Three puffs that rise by four times the radius.
void conveyor(Model& m, Vector3 foot, float length, unsigned rgb); // Along x, 26 wide. Goods ride at a height of 20.
void cogwheel(Model& m, Vector3 centre, float radius, const Stuff& stuff);
void pipework(Model& m, const std::vector<Vector3>& points, float radius, const Stuff& stuff);
void corrugated(Model& m, Vector2 size, const Stuff& stuff); // A level sheet around the origin. Its ribs run along z.

}
