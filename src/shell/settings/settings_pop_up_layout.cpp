/*
 * Builds the settings pop-up in three bands, from the top down: the profile, the switches with the
 * social button, and the menu. The helpers cut pieces off a Place, put widgets there and store
 * them in the pop-up, whose init() connects most of the buttons afterwards. The StateLayout made
 * here holds the widgets and positions for each social look, and
 * SettingsPopUp::refreshSocialButton() later picks one of them.
 */
#include "economy/avatars/player_avatar_auto_update.h"
#include "economy/avatars/player_avatar_viewer.h"
#include "shell/layouts/name_label.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/settings/facebook_layout.h"
#include "shell/settings/settings_button.h"
#include "shell/settings/settings_pop_up.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/settings_art.h"

namespace quarrytide {

namespace {
// Used both for the block of switches and for the strip that is cut for it on the left, so that
// the block fits the strip exactly.
constexpr float switchesWidth = 660;

void layOutProfileRow(const Place& place, const Ref<SettingsPopUp>& popUp)
{
    // Each cut makes the row smaller: the picture takes its share on the left, the button on the
    // right, and the name gets what remains. So the name has to be laid out last.
    Place row = place.plate().inset(10, 0);
    const Place picture = row.left(156, 34).middle(156, 156);
    const auto avatar = PlayerAvatarViewer::addTo(picture);
    avatar->object()->addComponent<PlayerAvatarAutoUpdate>();
    avatar->addPencil();
    popUp->editProfileButton = avatar->makeButton();
    popUp->editProfileButton->signalOnClick.AddListener(popUp, [popUp] { popUp->onEditButtonClicked(); });

    // The cuts are made on a copy, which leaves the picture's own place whole. They put the icon
    // into the avatar's top left corner, 56 by 56.
    popUp->facebookIcon = Place(picture).top(56).left(56).picture(Icons::of(Icon::Population))->object();
    popUp->changeNameButton = row.right(310, 20).middle(310, 100).button(_("Change Name"), {.size = 36});
    popUp->nameLabel = layOutNameLabel(row, {.size = 50, .align = TextAlign::Left});
}

void layOutSwitch(Place place, SettingsButton::Mode mode, SettingsArt::Sign sign, TranslationKey caption)
{
    // The caption is cut off the bottom first, so the icon is centred in the space above it and
    // not in the whole column.
    place.bottom(44).label(caption, {.size = 32});
    // The icon starts with the picture for "on", which also becomes spriteOn below.
    // SettingsButton::start() then replaces it if the setting is off.
    const auto icon = place.middle(132, 132).picture(SettingsArt::toggle(sign, true));
    const auto object = icon->object();
    object->setName(enumName(mode));
    object->addComponent<Button>();

    const auto toggle = object->addComponent<SettingsButton>();
    // The mode, the icon, both pictures and the button have to be set before
    // SettingsButton::start(), which uses them all.
    toggle->mode = mode;
    toggle->icon = icon;
    toggle->spriteOn = icon->picture;
    toggle->spriteOff = SettingsArt::toggle(sign, false);
    toggle->button = object->addComponent<GGButton>();
    toggle->button->onClickSound = "SoundButtonClick";
}

Ref<Widget> layOutSwitches(const Place& place)
{
    using Mode = SettingsButton::Mode;
    using Sign = SettingsArt::Sign;
    // One widget holds the three switches, so a single position is enough to move them together.
    const auto switches = place.middle(switchesWidth, place.area.height).widget<Widget>("Switches");
    const Place row = Place::within(switches);
    layOutSwitch(row.column(0, 3), Mode::Music, Sign::Music, _("Music"));
    layOutSwitch(row.column(1, 3), Mode::Sound, Sign::Sound, _("Sound"));
    layOutSwitch(row.column(2, 3), Mode::Vibration, Sign::Vibration, _("Vibration"));
    return switches;
}

// The switches move aside when there is a social button.
void layOutSwitchRow(Place row, const Ref<SettingsPopUp>& popUp)
{
    const StateLayoutNode switches = layOutSwitches(row);
    // The centre of the whole row has to be read before left() cuts it. In a row from 0 to 1000,
    // centred lies at 500 and aside at 330, and the social button goes into what is left on the
    // right.
    const StateLayoutNode centred = switches.at(row.area.centre());
    const StateLayoutNode aside = switches.at(row.left(switchesWidth).area.centre());
    const Place social = row.middle(310, 104);
    // Both buttons take the same spot, as no look lists the two together.
    popUp->socialLogInButton = social.button(_("Log In"), {.color = Palette::blue, .size = 38});
    popUp->socialLogOutButton = social.button(_("Log Out"), {.color = Palette::grey, .size = 38});

    const auto looks = popUp->facebookMode = popUp->object()->addComponent<StateLayout>();
    // NoFacebookOrRate gets no entry, and socialLook() doesn't return it. Any further look that it
    // returns needs its widgets listed here.
    looks->add(FacebookLayout::WithFacebookСonnected, {aside, popUp->socialLogOutButton, popUp->facebookIcon});
    looks->add(FacebookLayout::NoFacebook, {centred});
    looks->add(FacebookLayout::WithFacebook, {aside, popUp->socialLogInButton});
}

void layOutMenu(const Place& place, SettingsPopUp& popUp)
{
    // Rows and columns are taken by number and place isn't cut, so the order of the calls below
    // doesn't matter.
    const auto button = [&place](int row, int column, TranslationKey caption, unsigned color = Palette::blue) {
        return place.row(row, 3, 12).column(column, 2).button(caption, {.color = color, .size = 38});
    };
    popUp.languageButton = button(0, 0, _("Language"));
    popUp.supportButton = button(0, 1, _("Support"));
    popUp.rateUsButton = button(1, 0, _("Rate us"));
    popUp.infoButton = button(1, 1, _("About"));
    popUp.restorePurchaseButton = button(2, 0, _("Restore Purchases"));
    // The button labelled "Delete Account" is the one that runs onResetProgressButtonClicked().
    popUp.resetProgressButton = button(2, 1, _("Delete Account"), Palette::red);
}
}

void SettingsPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1140, 920}, _("Settings"));
    const auto popUp = root->addComponent<SettingsPopUp>();
    Place inside = frame.inside;
    // The order of the cuts is the order on the screen. The first two bands use up 196 + 20 + 182
    // + 24 = 422 of the height with their gaps, and the menu shares the rest among its three rows.
    layOutProfileRow(inside.top(196, 20), popUp);
    layOutSwitchRow(inside.top(182, 24), popUp);
    layOutMenu(inside, *popUp);
}

}
