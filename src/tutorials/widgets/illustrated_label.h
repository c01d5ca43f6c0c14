#pragma once

#include "shell/text/ui_rich_label.h"

namespace quarrytide {

// A rich text that shows the board's own models where it names an item, as in "Merge :crown: to get :prince:".
class IllustratedLabel final : public UIRichLabel {
public:
    struct Item {
        Own<Picture> picture;
        Rect place; // In the object's own units.
    };

    IllustratedLabel();

    std::vector<Item> items();
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    std::string leaveRoomForItems(const std::string& source); // Large, invisible symbols stand for the items.

    OrderedMap<std::string, Own<Picture>> itemsBySymbol;
};

}
