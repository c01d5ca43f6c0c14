#pragma once

#include "engine/scene/template.h"
#include "world/board_view/table_sprite.h"

#include <functional>

namespace quarrytide {

class Picture;
class UTweenManager;

// Lets a picture fly from one object to another, while it grows or shrinks.
struct ItemFlyAnimation {
    static constexpr int DEPTH = 1000;

    struct Params {
        Own<Picture> sprite;
        Ref<SceneObject> flyFrom, flyTo;
        Ref<SceneObject> animationZone; // The parent of the flying picture.
        int startSize = 0;
        float scale = 1; // Its scale at the end.
        std::function<void()> onAnimationEnd = [] { };
        Template prefabTableSprite{TableSprite::TEMPLATE};
        Ref<UTweenManager> tween;
    };

    static void startFly(const Params& params);
    static TableObject createItem(const Params& params);
};

}
