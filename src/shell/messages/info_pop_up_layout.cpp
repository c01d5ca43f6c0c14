#include "shell/layouts/pop_up_frame.h"
#include "shell/messages/info_pop_up.h"

namespace quarrytide {

void InfoPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {858, 840}, _("About"));
    const auto popUp = root->addComponent<InfoPopUp>();
    Place inside = frame.inside;
    const Place buttons = inside.bottom(112, 24);
    popUp->privacyPolicyButton = buttons.column(0, 2).button(_("Privacy Policy"), {.color = Palette::blue, .size = 36});
    popUp->termsOfUseButton = buttons.column(1, 2).button(_("Terms of Use"), {.color = Palette::blue, .size = 36});
    inside.top(170, 12).emoji("🏝");
    popUp->labelRightReserved = inside.top(64, 8).label("", {.size = 32});
    popUp->labelGameVersion = inside.top(56, 16).label("", {.size = 34});
    popUp->_labelSubscriptionInfo = inside.bottom(76, 8).label("", {.size = 30});
    popUp->labelPlayerID = inside.label("", {.size = 36});
}

}
