#pragma once

#include "world/art/resources/yard_parts.h"

#include <array>

namespace quarrytide::toy {

// The models of a resource's source group. Its levels 0, 2 and 4 are kits that merge, 1, 3 and 5 are the tended
// sources that they turn into, and from 6 on they are the wild obstacles of the map.
struct SourceLook {
    enum Size { Small, Medium, Big, Huge };
    using Sized = void (*)(Model&, int size); // Models grow by the number of their Size.

    std::array<Part, 3> kits;
    Sized source; // Up to Big.
    Sized obstacle;
    Part undergrowth; // It grows around every obstacle and tells it from a source.
    Size secondObstacle = Huge; // The size of level 9. Where that isn't Huge, level 10 is.

    void build(Model& m, int level) const;
};

void weeds(Model& m); // The undergrowth of the main island.
void jungleFloor(Model& m); // The undergrowth of the second island.

}
