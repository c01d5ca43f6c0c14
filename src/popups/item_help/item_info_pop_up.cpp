/*
 * Opens an item's description unless the shared reference shows that one is open already. Init
 * sets that reference, fills in the text and fits the patch of cells to the item's size.
 */
#include "popups/item_help/item_info_pop_up.h"

#include "data/translations/translation.h"
#include "popups/item_help/tile_item_viewer.h"
#include "shell/widgets/candy_button.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

namespace {
PerRun<Ref<ItemInfoPopUp>> openItemInfo;
}

void ItemInfoPopUp::createPopUp(Ref<GameScene> parent, const Params& itemInfoPopUpParams, Fill<ItemInfoPopUp> callback)
{
    if (*openItemInfo) return;
    openPopUp<ItemInfoPopUp>(parent, initThen(callback, itemInfoPopUpParams));
}

void ItemInfoPopUp::init(const Params& params)
{
    *openItemInfo = this;
    text->setText(Translation::_(params.text));
    closeButton->signalOnClick.AddListener(this, &PopUp::hide);
    tileItemViewer->init(params.itemSize);
    // Without a sprite the viewer keeps the picture from its layout.
    if (params.itemSprite) tileItemViewer->setSprite(params.itemSprite->sprite);
}

}
