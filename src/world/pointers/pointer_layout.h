#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

class ItemPointer;
class ObstacleItemBase;
class PointerButtonClickHandler;

// The pieces that the templates of all pointers are made of. A widget that is a direct child of the pointer gets its
// depth from ItemPointer. One that lies deeper, such as a button's caption, gets it from the pointer's own setDepth().
//
//     const auto pointer = root->addComponent<BuildItemPointer>();
//     Place inside = PointerLayout::bubble(*pointer, 240, 130);
//     pointer->buttonBuild = PointerLayout::mainButton(*pointer, inside.bottom(76), _("Build"));
struct PointerLayout {
    // A button with a caption on the left, and a price in energy on the right.
    struct PriceButton {
        Ref<CandyButton> button;
        Ref<Sprite> energyIcon;
        Ref<CandyLabel> price;
    };
    struct ObstacleCard {
        Ref<ObstacleItemBase> base;
        PriceButton button;
    };

    // Gives the pointer its frame around a room of this size, and returns the room. The frame's pivot is at its tip, so
    // a state may resize it: see frameAround().
    static Place bubble(ItemPointer& pointer, float width, float height);
    static std::array<int, 2> frameAround(float width, float height);

    // Buttons on the board are no listeners, because the board's input has to see every press. It finds the
    // PointerButtonClickHandler on the button's object.
    static Ref<CandyButton> button(const Place& place, const LayoutText& caption, unsigned color = Palette::green);
    static Ref<PointerButtonClickHandler> makeTappable(const Ref<Widget>& widget);
    // The button whose tap the pointer reports, and at which tutorials point.
    static Ref<CandyButton> mainButton(
        ItemPointer& pointer, const Place& place, const LayoutText& caption, unsigned color = Palette::green);
    static PriceButton priceButton(ItemPointer& pointer, const Place& place, const LayoutText& caption);

    static ObstacleCard obstacleCard(ItemPointer& pointer, const LayoutText& caption); // The whole bubble.
};

}
