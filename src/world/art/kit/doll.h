#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/mood.h"
#include "world/art/kit/stuffs.h"

namespace quarrytide::toy {

// A person. The doll stands on the origin, faces z and is 100 high, of which its head takes almost half.
struct Doll {
    static inline const Vector3 headCentre{0, 74, 0}; // The head's radius is 23.
    static inline const Vector3 hand{26, 30, 6}; // The one on the right of the screen.

    unsigned coat = Tint::blue, trousers = 0x44507c, skin = 0xffd0a4, hair = 0x7a4a28;
    Mood mood = Mood::Happy;

    void build(Model& m) const;
    void buildHead(Model& m) const;
    void buildBust(Model& m) const; // Head and shoulders, which begin at a height of 30.
    // What build() adds stands on top of the head, pushed back so that the face shows.
    static void wearing(Model& m, const Model::Build& build);
};

void hardHat(Model& m); // For Doll::wearing.

}
