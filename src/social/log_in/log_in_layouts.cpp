/*
 * Builds two pop-ups, the choice between two profiles and the offer to log in. Each layout adds
 * the pop-up's component to the root and fills in the references that its code uses later. The
 * profile choice consists of two equal cards made by layOutProfile.
 */
#include "shell/layouts/glyphs.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/speaker_frame.h"
#include "social/log_in/merge_profile_info_viewer.h"
#include "social/log_in/merge_profiles_pop_up.h"
#include "social/log_in/social_log_in_pop_up.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {
// Builds one card and returns its viewer with button and amounts set, which
// MergeProfileInfoViewer::init relies on.
Ref<MergeProfileInfoViewer> layOutProfile(const Place& place, const std::string& name, TranslationKey heading)
{
    const auto whole = place.widget<Widget>(name);
    // The viewer sits on the object of the whole card. MergeProfilesPopUp::offer switches that
    // object off when a profile is missing, so the heading, the amounts and the button vanish
    // together.
    const auto viewer = whole->object()->addComponent<MergeProfileInfoViewer>();
    Place card = Place::within(whole).plate().inset(8);
    card.top(64, 8).label(heading, {.size = 40});
    viewer->buttonLoad = card.bottom(108, 18).middle(300, 108).button(_("Load"));
    viewer->buttonLoad->mustBeSeen = true;
    // Puts a counter into one of three equal rows and returns only its amount label, the part that
    // init writes to. A fourth amount would need the row count raised to 4.
    const auto amount = [&card](int row, const char* glyph) {
        return card.row(row, 3).middle(280, 64).counter(glyph).amount;
    };
    viewer->labelLevels = amount(0, Glyphs::experience);
    viewer->labelCoins = amount(1, Glyphs::coins);
    viewer->labelCrystals = amount(2, Glyphs::crystals);
    return viewer;
}
}

void MergeProfilesPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1080, 900}, _("Attention"));
    const auto popUp = root->addComponent<MergeProfilesPopUp>();
    Place inside = frame.inside;
    inside.top(120, 16).label(
        _("Your account already has an island. Which one shall go on? The other will be lost."), {.size = 38});
    // The sides must match the data: offer() puts the profile of this device into currentPlayer
    // and the one found in the account into previousPlayer. Swapped, the headings would name the
    // wrong island, and the player would lose the one meant to be kept.
    popUp->currentPlayer = layOutProfile(inside.column(0, 2), "Current", _("On this device"));
    popUp->previousPlayer = layOutProfile(inside.column(1, 2), "Previous", _("In your account"));
}

void SocialLogInPopUp::layOut(Ref<SceneObject> root)
{
    SpeakerFrame offer(root, _("Log In"), HeroType::Police);
    const auto popUp = root->addComponent<SocialLogInPopUp>();
    // Two equal columns: putting it off is on the left, logging in on the right.
    popUp->skipButton = offer.buttons.column(0, 2).button(_("Later"), {.color = Palette::blue});
    popUp->logInButton = offer.buttons.column(1, 2).button(_("Log In"));
    offer.show(Icons::of(Icon::Population));
    offer.addText(_("Log in to keep your island safe and to find your friends."));
}

}
