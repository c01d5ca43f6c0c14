#pragma once

#include "engine/scene/component.h"
#include "popups/discoveries/discoveries_item_state.h"

namespace quarrytide {

class GGButton;
class Picture;
class Sprite;
class StateLayout;
class Widget;

// A hero's portrait in the book: one of the tiles that choose a hero, or the large picture of the chosen one.
class DiscoveriesHeroPiece : public Component {
public:
    static constexpr auto TEMPLATE = "DiscoveriesHeroPiece";
    static constexpr int baseSize = 140, selectedSize = 200; // The widths of a tile.
    static void layOut(Ref<SceneObject> root);

    struct Params {
        std::string itemID; // The key of the hero's top item. An empty place has none.
        DiscoveriesItemState itemState = DiscoveriesItemState::Hide;
        Own<Picture> mainHeroSprite;
    };

    // Set by the layout.
    Ref<Sprite> heroSprite;
    Ref<Sprite> heroSpriteBlur; // The shadow of a hero who is still unknown.
    Ref<StateLayout> tabsLayout; // It has a state for each DiscoveriesItemState.
    // Only tiles have these.
    Ref<Widget> heroUIWidget;
    Ref<GGButton> heroButton;
    Ref<SceneObject> attentionHeroIcon, selectionFrame;

    const Params& currentParams() const { return params; }
    void assignParams(const Params& newParams);
    bool isCurrentHero(const std::string& currentHero) const { return params.itemID == currentHero; }
    void changeHeroVisual(const std::string& currentHero);
    void updateAttentionIconState(bool hasItemToCollect);

private:
    Params params;
};

}
