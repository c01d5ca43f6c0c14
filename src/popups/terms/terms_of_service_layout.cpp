#include "popups/terms/terms_of_service_pop_up.h"
#include "shell/layouts/pop_up_frame.h"

namespace quarrytide {

void TermsOfServicePopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1040, 700}, _("Terms of Service"));
    frame.closeButton->object()->destroy();
    const auto popUp = root->addComponent<TermsOfServicePopUp>();
    popUp->hideOnBlackOverlayClick = false;
    Place inside = frame.inside;

    const Place buttons = inside.bottom(118, 16);
    popUp->buttonReject = buttons.column(0, 2).middle(360, 118).button(_("Reject"), {.color = Palette::red});
    popUp->buttonAccept = buttons.column(1, 2).middle(360, 118).button(_("Accept"));
    popUp->buttonReconsider = buttons.middle(420, 118).button(_("Reconsider"), {.color = Palette::blue});

    const auto sorry = inside.label(_("We would love to have you on the island, but nobody can land there without "
                                      "accepting these terms. Would you like to think it over?"),
        {.size = 42});
    const Place links = inside.bottom(84, 10);
    const auto link = [&links](int index, Ref<CandyLabel>& label) {
        label = links.column(index, 2).label("", {.size = 36, .color = CandyLabel::LabelColor::BlueColor});
        label->object()->addComponent<Button>();
        return label->object()->addComponent<GGButton>();
    };
    popUp->linkTermsOfService = link(0, popUp->labelTermsOfService);
    popUp->linkPrivacyPolicy = link(1, popUp->labelPrivacyPolicy);
    const Place picture = inside.left(180, 24);
    const auto scroll = picture.middle(170, 170).emoji("📜");
    const auto text = inside.label(
        _("Welcome ashore! Before you set foot on the island, please read and accept our terms."), {.size = 42});

    popUp->stateLayout = root->addComponent<StateLayout>();
    popUp->stateLayout->add(Mode::Terms,
        {text, scroll, popUp->linkTermsOfService, popUp->linkPrivacyPolicy, popUp->buttonAccept, popUp->buttonReject});
    popUp->stateLayout->add(Mode::Reconsider, {sorry, popUp->buttonReconsider});
}

}
