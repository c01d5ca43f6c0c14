#pragma once

#include "engine/draw/canvas.h"
#include "engine/scene/component.h"

namespace quarrytide {

// The time of a frame, at the top of the screen. It hides when it starts; a developer activates its object.
class FPSDisplay : public Component {
public:
    float deltaTime = 0; // smoothed, in seconds

    void start() override;
    void everyFrame() override;

private:
    void draw(Canvas& canvas) const;
};

}
