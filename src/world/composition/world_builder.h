#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class IMergeWorldController;

// The composition roots of the two worlds. Each call makes a new world around the controllers that the managers hold,
// and has the managers make those that are still missing.

struct MainWorldBuilder {
    static Own<IMergeWorldController> createWorld();
};

struct SecondWorldBuilder {
    static Own<IMergeWorldController> createWorld();
};

}
