/*
 * Fills the pop-up from its params and forwards taps on the two buttons to the pop-up's own
 * signals, so a route can listen without touching the buttons.
 */
#include "popups/rv_operation/rv_operation_pop_up.h"

#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

Task<bool> RvOperationPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<RvOperationPopUp> callback)
{
    return show<RvOperationPopUp>(parent, initThen(callback, params));
}

void RvOperationPopUp::init(const Params& params)
{
    layout->setState(params.style);
    setTitle(params.popUpTitle);
    infoField->setText(params.infoText);
    crystalsButton->signalOnClick.AddListener(onCrystalClick);
    adButton->signalOnClick.AddListener(onAdClick);
}

}
