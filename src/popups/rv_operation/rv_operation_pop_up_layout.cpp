/*
 * Builds the payment pop-up with a card for the icon and text above a strip of buttons, and adds
 * one arrangement of the buttons for each style. The title stays empty here because init sets it.
 */
#include "popups/rv_operation/rv_operation_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void RvOperationPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {858, 620}, "");
    const auto popUp = root->addComponent<RvOperationPopUp>();

    Place inside = frame.inside;
    // Both buttons are made in the same central place, and the states below move them apart.
    const Place place = Place(inside.bottom(120, 24).object("Buttons"), {}).middle(320, 120);
    popUp->adButton = place.videoButton(_("Watch"));
    popUp->crystalsButton = place.crystalsButton();
    popUp->adButton->object()->setName("Video");
    popUp->crystalsButton->object()->setName("Crystals");

    Place card = inside.plate();
    card.left(260).middle(220, 220).picture(Icons::of(Icon::Orders));
    popUp->infoField = card.inset(16).label("", {.size = 40});

    const StateLayoutNode video = popUp->adButton, crystals = popUp->crystalsButton;
    popUp->layout = root->addComponent<StateLayout>();
    popUp->layout->add(RvOperationPopUpStyles::OnlyCrystalsButton, {crystals.at({})});
    // The buttons are 320 wide, so centres at -176 and 176 put their inner edges at -16 and 16, a
    // gap of 32.
    popUp->layout->add(RvOperationPopUpStyles::CrystalsAndAd, {video.at({-176, 0}), crystals.at({176, 0})});
}

}
