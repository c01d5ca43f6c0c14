#pragma once

#include "world/art/resources/yard_parts.h"

namespace quarrytide::toy {

// The models of a resource's mine. All mines share a gallery, rails and a yard, and each has a hill of its own.
//
// Even levels work and odd ones rest behind boards. Each pair of levels adds something to the yard. Level 8 is the
// abandoned mine that the player finds on the map.
struct MineLook {
    static inline const Vector3 mouth{-20, 0, 34}; // The middle of the gallery's sill. It is 44 wide and 50 high.

    Part hill; // It stands behind the mouth and leaves the yard free, where x and z are both above 20.
    Part portal; // What frames the mouth. Its origin is the mouth.
    Part cargo; // A cartload, about 44 by 30.
    unsigned tint; // Of the cart and the flag.
    unsigned yardRgb = 0xe0bc80;

    void build(Model& m, int level) const;
};

inline constexpr unsigned tropicalYard = 0x70c058; // The second island's cells are sand, so its yards are green.

void timberPortal(Model& m);
void archedPortal(Model& m, const Stuff& wall, const Stuff& trim);
void thatchedPortal(Model& m);

}
