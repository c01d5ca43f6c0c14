/*
 * Builds a row of the book for one item group, and works out the height by which rows are stacked.
 */
#include "popups/discoveries/discoveries_items_group.h"

#include "engine/scene/template.h"
#include "engine/ui/grid.h"
#include "popups/discoveries/discoveries_piece.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

std::vector<Ref<DiscoveriesPiece>> DiscoveriesItemsGroup::instantiateDiscoveries(const Template& discoveriesItemsGroup,
    Ref<SceneObject> parent, const std::vector<DiscoveriesPieceParams>& params, const std::string& labelText,
    const Own<IDiscoveriesRouting>& routing, int prevHeight)
{
    const auto row = discoveriesItemsGroup.instantiate<DiscoveriesItemsGroup>(parent);
    row->object()->move({0, -static_cast<float>(prevHeight)});
    // calculateHeight counts the name's strip too, but the ground starts below it.
    row->uiWidget->height = calculateHeight(params.size()) - LINE_TEXT_HEIGH;
    row->label->setText(labelText);
    const auto pieces =
        DiscoveriesPiece::instantiateDiscoveries(row->discoveriesPiece, params, row->container->object(), routing);
    row->container->reposition();
    return pieces;
}

int DiscoveriesItemsGroup::calculateHeight(size_t itemCount)
{
    // The division rounds up: 6 items take one line and 7 take two, which makes 680 units with the
    // name. No items leave only the strip of 80.
    const int lines = (static_cast<int>(itemCount) + ITEMS_IN_LINE - 1) / ITEMS_IN_LINE;
    return lines * ITEMS_CELL_HEIGH + LINE_TEXT_HEIGH;
}

}
