#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class Sprite;
class UiRoot;

// Makes a centred picture high enough to cover the screen. The sprite's width has to follow its height.
class CenterFillBackground : public Component {
public:
    Ref<Sprite> background;
    Ref<UiRoot> root;

    void refresh();

    void start() override { refresh(); }
};

}
