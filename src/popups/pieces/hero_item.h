#pragma once

#include "board/controllers/order_status.h"
#include "engine/scene/template.h"

namespace quarrytide {

class GGButton;
class Picture;
class Sprite;
class StateLayout;

// The button of one hero in the orders' strip, with a mark for how the hero's order stands.
class HeroItem : public Component {
public:
    static constexpr auto TEMPLATE = "HeroItem";
    static constexpr Vector2 SIZE{140, 140};
    static void layOut(Ref<SceneObject> root);

    // The callback is kept as long as the button.
    static Ref<HeroItem> instantiateHeroItem(
        const Ref<SceneObject>& parent, Own<Picture> icon, OrderStatus heroLayout, std::function<void()> callback);
    static void instantiateHeroItemHidden(const Ref<SceneObject>& parent); // An empty slot, which keeps the spacing.

    // Set by the layout.
    Ref<Sprite> sprite;
    Ref<StateLayout> layout;
    Ref<GGButton> button;
    Ref<SceneObject> heroSprite, characterWindow;
};

}
