#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class ITutorial;

// A set of tools that a tutorial makes at its first use and keeps for the rest of its life.
class ITutorialModule : public virtual Object {
public:
    virtual void init(Ref<ITutorial> parent) = 0; // Called once, right after the module is made.
};

}
