/*
 * Lays out the terms as a welcome from a speaker, with two faces in one frame: the terms with
 * their links, and a plea to think again. The StateLayout swaps the faces, and the buttons that do
 * so get their actions in TermsOfServicePopUp::init.
 */
#include "popups/terms/terms_of_service_pop_up.h"
#include "shell/layouts/speaker_frame.h"
#include "world/art/island/postcards.h"

namespace quarrytide {

void TermsOfServicePopUp::layOut(Ref<SceneObject> root)
{
    SpeakerFrame welcome(root, _("Terms of Service"), HeroType::Mayor);
    // With the close button gone and taps on the dimming ignored, the player can go on only
    // through the buttons below.
    welcome.frame.closeButton->object()->destroy();
    const auto popUp = root->addComponent<TermsOfServicePopUp>();
    popUp->hideOnBlackOverlayClick = false;

    popUp->buttonReject = welcome.buttons.column(0, 2).button(_("Reject"), {.color = Palette::red});
    popUp->buttonAccept = welcome.buttons.column(1, 2).button(_("Accept"));
    // It overlaps the two buttons above, which is fine as they belong to the other mode.
    popUp->buttonReconsider = welcome.buttons.middle(420, 118).button(_("Reconsider"), {.color = Palette::blue});

    welcome.show(Postcards::town());
    // Added before the strip of the links is cut from the room, because the links aren't shown
    // with this text. The welcome text comes after the cut and so keeps clear of them.
    const auto sorry = welcome.addText(_("We would love to have you on the island, but nobody can land there without "
                                         "accepting these terms. Would you like to think it over?"));
    const Place links = welcome.room.bottom(76);
    // Fills the label's field through the reference and returns the button on the same object. The
    // label starts empty, and init writes its text.
    const auto link = [&links](int index, Ref<CandyLabel>& label) {
        label = links.column(index, 2).label("", {.size = 32, .color = CandyLabel::LabelColor::BlueColor});
        label->object()->addComponent<Button>();
        return label->object()->addComponent<GGButton>();
    };
    popUp->linkTermsOfService = link(0, popUp->labelTermsOfService);
    popUp->linkPrivacyPolicy = link(1, popUp->labelPrivacyPolicy);
    const auto text =
        welcome.addText(_("Welcome ashore! Before you set foot on the island, please read and accept our terms."));

    popUp->stateLayout = root->addComponent<StateLayout>();
    popUp->stateLayout->add(Mode::Terms,
        {text, popUp->linkTermsOfService, popUp->linkPrivacyPolicy, popUp->buttonAccept, popUp->buttonReject});
    popUp->stateLayout->add(Mode::Reconsider, {sorry, popUp->buttonReconsider});
}

}
