#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// A piece of the HUD that looks different until its feature has opened.
class LockableContent : public Component {
public:
    bool isLocked = false;

    virtual void lockContent() = 0;
    virtual void unlockContent() = 0;
};

}
