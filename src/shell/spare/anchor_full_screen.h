#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Stretches the widget on its object over another object, or over the whole scene.
class AnchorFullScreen : public Component {
public:
    static constexpr float PADDING = 5;

    bool usePadding = false; // The widget reaches PADDING beyond each edge.

    void AttachTo(Ref<SceneObject> target);
    void AttachToRoot();
};

}
