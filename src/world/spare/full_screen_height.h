#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class Sprite;
class Widget;

// Keeps a background as high as another widget.
class FullScreenHeight : public Component {
public:
    // Set by the layout.
    Ref<Sprite> background;
    Ref<Widget> parentToAdjust;

    void created() override;
    void start() override { adjust(); }
    void everyFrame() override { adjust(); }

private:
    void adjust();

    int lastHeightAdjusted = -1;
};

}
