#pragma once

#include "world/art/resources/yard_parts.h"

// The materials that both a resource's building chain and its sources show. Each stands on the origin.
namespace quarrytide::toy {

inline constexpr Stuff firedClay{0xe4603c}, cement{0xdcdce4}, sheetMetal{0xb4cbf0, Grain::Plain, 0.7f},
    sandstoneBlocks{0xf6c880, Grain::Blocks}, bottleGlass{0x6ce0d8, Grain::Plain, 1.2f},
    pigIron{0x98a8cc, Grain::Plain, 0.9f}, lavaRock{0x7c7490, Grain::Rock, 0, 3.5f};
inline constexpr Stuff pinkRoofing{0xec6490, Grain::Plain, 0.6f};
inline constexpr unsigned freshBamboo = 0x9cd43c, driedBamboo = 0xecd078;

void rootedStump(Model& m); // 56 wide and 25 high.
void brick(Model& m); // 20 x 36 and 13 high, with three holes.
void bambooPole(Model& m, Vector3 from, Vector3 to, float radius, unsigned rgb); // Hollow, with nodes.
void bambooLeaves(Model& m, Vector3 at, float turns, float length, unsigned rgb = 0x48b040);
void glassPane(Model& m, const Shape& outline, unsigned rgb = bottleGlass.rgb); // It stands in x and y.
void milkBottle(Model& m); // 22 wide and 42 high.
void milkCan(Model& m); // 28 wide and 44 high.
void hollowBlock(Model& m); // Of concrete, 24 x 42 and 20 high.
void hayBale(Model& m); // 26 x 40 and 21 high.
void roundBale(Model& m); // 40 high. Its face looks along z.
void ingot(Model& m); // 20 x 40 and 12 high.
void sandstoneBlock(Model& m); // 26 x 36 and 22 high.

// A pyramid of pieces that lie along z, with this many in its lowest row.
void stacked(Model& m, Part piece, int rows, Vector2 step);

}
