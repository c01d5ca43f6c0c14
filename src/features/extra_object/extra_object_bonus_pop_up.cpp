/*
 * Opens the pop-up and fills in its texts and item, while a click on the button is only passed on
 * through onCrystalClick.
 */
#include "features/extra_object/extra_object_bonus_pop_up.h"

#include "board/model/merge_item.h"
#include "shell/widgets/candy_button.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

Task<bool> ExtraObjectBonusPopUp::createPopUp(
    Ref<GameScene> parent, Params params, Fill<ExtraObjectBonusPopUp> callback)
{
    return show<ExtraObjectBonusPopUp>(parent, initThen(callback, params));
}

void ExtraObjectBonusPopUp::init(const Params& params)
{
    setTitle(params.popUpTitle);
    infoField->setText(params.infoText);
    // The item is dereferenced, so the params must name one.
    ItemViewers::show(*centerRvItemSpriteViewer, *params.extraObjectItem);
    crystalsButton->signalOnClick.AddListener(onCrystalClick);
}

}
