/*
 * Lays out the pop-up with the drop chances and the two templates that fill it, an item's cell and
 * a set's block. The sizes at the top tie them together: the block's width follows from the cells
 * in a line, and the pop-up sets aside just that width for its list. Cells and blocks get their
 * contents later, when the templates are instantiated.
 */
#include "engine/ui/grid.h"
#include "popups/contents/group_tab.h"
#include "popups/contents/info_content_overview_pop_up.h"
#include "popups/contents/item_tab.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {
constexpr Vector2 chanceCell{150, 184};
constexpr int chancesPerLine = 6;
constexpr float chancesMargin = 14;
// Six cells of 150, each with 4 to spare, and a margin of 14 on both sides make 6 * 154 + 28 =
// 952.
constexpr float chancesWidth = chancesPerLine * (chanceCell.x + 4) + 2 * chancesMargin;
}

void ItemTab::layOut(Ref<SceneObject> root)
{
    const auto tab = root->addComponent<ItemTab>();
    Place cell = Place(root, {}).middle(chanceCell.x, chanceCell.y);
    // GroupTab::init takes the height of a line from this widget, so it is made from the whole
    // cell, before the margin is cut off.
    tab->background = cell.widget<Widget>("Cell");
    cell.bottom(chancesMargin); // It keeps the last line off the rim of its block.
    Place inside = cell.plate(Palette::cream);
    tab->probabilityLabel = inside.bottom(38).label("", {.size = 28});
    tab->itemIcon = ItemViewers::addTo(inside.middle(104, 104));
}

// The block hangs from its origin, so that it can grow downwards.
void GroupTab::layOut(Ref<SceneObject> root)
{
    const auto tab = root->addComponent<GroupTab>();
    tab->anchorWidget = Place(root, {}).picture(StockArt::plate(0xecd0a0));
    tab->anchorWidget->pivot = Pivot::Top;
    const Place title(root, {-chancesWidth / 2, -LABEL_OFFSET, chancesWidth, LABEL_OFFSET});
    tab->groupNameLabel = title.inset(chancesMargin + 10, 4).label("", {.size = 32, .align = TextAlign::Left});

    tab->groupGrid = SceneObject::create("Items", root)->addComponent<Grid>();
    tab->groupGrid->columns = chancesPerLine;
    tab->groupGrid->cellWidth = (chancesWidth - 2 * chancesMargin) / chancesPerLine;
    tab->groupGrid->cellHeight = chanceCell.y + EXTRA_SPACING;
    // The offset is that of the first cell's middle. Across, it is (154 - 952) / 2 + 14 = -385,
    // half a cell in from the margin. Down, it is -56 - 92 = -148, so the first line begins right
    // below the title.
    tab->groupGrid->object()->move(
        {(tab->groupGrid->cellWidth - chancesWidth) / 2 + chancesMargin, -LABEL_OFFSET - chanceCell.y / 2});
}

void InfoContentOverviewPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1410, 860}, "");
    Place inside = frame.inside;
    const auto popUp = root->addComponent<InfoContentOverviewPopUp>();
    popUp->popUpTitleLabel = frame.title;
    popUp->groupTabPrefab = Template(GroupTab::TEMPLATE);
    popUp->itemTabPrefab = Template(ItemTab::TEMPLATE);

    const ListParts list = inside.right(chancesWidth, 16).list();
    popUp->scrollView = list.view;
    popUp->tabsPanel = list.view->panel();
    popUp->contentTable = list.table;
    popUp->contentTable->padding = {0, 14}; // The third block is cut off, which shows that the list goes on.

    Place side = inside.inset(0, 12);
    const Place chest = Showcase::meadow.addTo(side.top(320, 8));
    popUp->chestSprite = ItemViewers::addTo(chest.middle(240, 240));
    side.top(96, 10).label(_("Drop chances"), {.size = 38});
    side.top(230).inset(6, 0).label(_("The number after a name tells how many of these items you get."), {.size = 30});
}

}
