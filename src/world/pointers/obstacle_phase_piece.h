#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class Sprite;
class UTweenable;

// One segment of a bar of phases.
class ObstaclePhasePiece : public Component {
public:
    Ref<UTweenable> tweenNode;
    Ref<Sprite> sprite;
    int minWidth = 0;
    int depth = 0; // How far the piece lies above the depth of its bar.

    // Also shows the piece and puts it at the origin. Answers 0, or the width it had to take to keep its minimum.
    int setWidth(float targetWidth);
    void reset(); // Shows the piece, white and opaque.
    void setDepth(int newDepth);
    void setName(int phase);
    void flip();
};

}
