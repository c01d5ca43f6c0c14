/*
 * Builds the about window: it adds the component to the scene's root, and hands it each label and
 * button it places. The four labels start empty, since their texts are not known to the layout.
 */
#include "shell/layouts/pop_up_frame.h"
#include "shell/messages/info_pop_up.h"
#include "world/art/island/postcards.h"

namespace quarrytide {

void InfoPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1060, 900}, _("About"));
    const auto popUp = root->addComponent<InfoPopUp>();
    Place inside = frame.inside;
    const Place buttons = inside.bottom(112, 24);
    popUp->privacyPolicyButton = buttons.column(0, 2).button(_("Privacy Policy"), {.color = Palette::blue, .size = 36});
    popUp->termsOfUseButton = buttons.column(1, 2).button(_("Terms of Use"), {.color = Palette::blue, .size = 36});
    inside.top(230, 8).picture(Postcards::town());
    popUp->labelRightReserved = inside.top(56, 8).label("", {.size = 32});
    Place facts = inside.plate().inset(12, 6);
    popUp->labelGameVersion = facts.top(60).label("", {.size = 34});
    popUp->_labelSubscriptionInfo = facts.bottom(76).label("", {.size = 30});
    // Each row is cut from the plate that holds it, so the player's id comes last and takes what
    // the rows at the top and the bottom have left.
    popUp->labelPlayerID = facts.label("", {.size = 36});
    for (const auto& label : {popUp->_labelSubscriptionInfo, popUp->labelPlayerID})
        label->uilabel()->style.codes = TextCodes::None; // They show ids from outside.
}

}
