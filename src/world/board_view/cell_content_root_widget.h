#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class UTweenable;
class UTweenManager;
class Widget;

// The parent of a view's overlays. It jumps and shakes with them, while the view's pointers stay where they are.
class CellContentRootWidget : public Component {
public:
    static constexpr auto TEMPLATE = "CellContentRoot";
    static void layOut(Ref<SceneObject> root);

    Ref<Widget> contentNode;
    Ref<UTweenable> tweenNode;
    Ref<UTweenManager> tween;
};

}
