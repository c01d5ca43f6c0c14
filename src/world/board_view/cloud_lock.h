#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// Stands on what covers a zone while it is locked: its clouds hang below this object.
class CloudLock : public Component {
public:
    void init(int levelRequired) { } // The zone's sign tells the level.
    void unlock() { object()->setActive(false); }
};

}
