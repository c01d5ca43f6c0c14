#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Groups objects of a map scene without moving or scaling them, wherever the group itself was put.
class ObjectsGroup : public Component {
public:
    bool doNotSaveGroup = false; // The group only serves whoever lays the map out, and is hidden in the game.

    void start() override;
};

}
