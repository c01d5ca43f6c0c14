/*
 * Builds the mine's card from the shared obstacle card and lays a second caption over the button's
 * own, leaving initContent() to choose which one shows.
 */
#include "data/translations/translation.h"
#include "features/mines/obstacle_item_mine_pointer.h"
#include "world/pointers/pointer_layout.h"

namespace quarrytide {

void ObstacleItemMinePointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<ObstacleItemMinePointer>();
    const auto card = PointerLayout::obstacleCard(*pointer, _("Start"));
    pointer->obstacleItemBase = card.base;
    pointer->energyIcon = card.button.energyIcon;

    const auto start = pointer->buttonTextMineStart = card.button.button->label;
    const auto dig = pointer->buttonTextMine =
        SceneObject::create("Dig", card.button.button->object())->addComponent<Label>();
    // Place, size and style are copied from the first caption, so the button looks the same when
    // the captions swap.
    dig->object()->setLocalPosition(start->object()->localPosition());
    dig->setSize(start->width, start->height);
    dig->style = start->style;
    dig->text = Translation::_("Dig");
}

}
