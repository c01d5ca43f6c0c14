#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

class Picture;
class Sprite;

// Covers the whole screen with a picture that keeps its proportions. What sticks out is cut off.
class FullScreenBackground : public Component {
public:
    Ref<Sprite> background; // Its centre has to lie in the middle of the screen.

    void setBackground(const Own<Picture>& sprite);
    void refresh();

    void start() override { refresh(); }
    void everyFrame() override { refresh(); }

private:
    Vector2 lastScreenSize;
};

}
