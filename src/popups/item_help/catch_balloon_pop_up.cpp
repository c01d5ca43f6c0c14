/*
 * Fills the balloon hint after the layout has set its fields: init writes the translated text and
 * makes the OK button hide the pop-up.
 */
#include "popups/item_help/catch_balloon_pop_up.h"

#include "data/translations/translation.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

void CatchBalloonPopUp::createPopUp(Ref<GameScene> parent)
{
    openPopUp<CatchBalloonPopUp>(parent, [](Ref<CatchBalloonPopUp> popUp) { popUp->init(); });
}

void CatchBalloonPopUp::init()
{
    infoLabel->setText(Translation::_("Catch flying balloons with bonuses!"));
    okButton->signalOnClick.AddListener(this, &PopUp::hide);
}

}
