#pragma once

#include "engine/scene/component.h"
#include "engine/scene/template.h"

#include <vector>

namespace quarrytide {

class CandyLabel;
class DiscoveriesPiece;
class Grid;
class IDiscoveriesRouting;
class Widget;
struct DiscoveriesPieceParams;

// One item group in the book: its name over the lines of its cards. The row hangs from its origin.
class DiscoveriesItemsGroup : public Component {
public:
    static constexpr auto TEMPLATE = "DiscoveriesItemsGroup";
    static constexpr int ITEMS_IN_LINE = 6;
    static constexpr int ITEMS_CELL_HEIGH = 300;
    static constexpr int LINE_TEXT_HEIGH = 80;
    static void layOut(Ref<SceneObject> root);

    // Adds a row below the rows that take prevHeight, and returns its cards.
    static std::vector<Ref<DiscoveriesPiece>> instantiateDiscoveries(const Template& discoveriesItemsGroup,
        Ref<SceneObject> parent, const std::vector<DiscoveriesPieceParams>& params, const std::string& labelText,
        const Own<IDiscoveriesRouting>& routing, int prevHeight);
    static int calculateHeight(size_t itemCount); // The room that a row takes, together with its name.

    // Set by the layout.
    Ref<Grid> container;
    Ref<Widget> uiWidget; // The ground behind the cards.
    Ref<CandyLabel> label;
    Template discoveriesPiece;
};

}
