/*
 * Builds the objects of the profile pop-up: a name field at the bottom and the avatar in the
 * middle. The buttons and the label go into the component's fields, which init() and
 * updatePlayer() use later.
 */
#include "economy/avatars/player_avatar_auto_update.h"
#include "economy/avatars/player_avatar_viewer.h"
#include "shell/layouts/name_label.h"
#include "shell/layouts/pop_up_frame.h"
#include "social/profile/edit_profile_pop_up.h"
#include "world/art/hud/settings_art.h"

namespace quarrytide {

void EditProfilePopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {820, 680}, _("Edit Profile"));
    const auto popUp = root->addComponent<EditProfilePopUp>();
    Place inside = frame.inside;

    const auto field = inside.bottom(116, 24).inset(24, 0).picture(StockArt::inset(0xfff6e6));
    field->object()->setName("NameButton");
    field->object()->addComponent<Button>();
    // The button sits on the field itself, not on the pencil or the label inside it.
    popUp->playerNameButton = field->object()->addComponent<GGButton>();
    popUp->playerNameButton->onClickSound = "SoundButtonClick";
    Place row = Place::within(field).inset(18, 0);
    row.right(84).picture(SettingsArt::pencilBadge());
    popUp->playerName = layOutNameLabel(row.inset(14, 0), {.size = 48, .color = CandyLabel::LabelColor::EditNameLabel});

    const auto avatar = PlayerAvatarViewer::addTo(inside.middle(330, 330));
    // EditProfilePopUp has no code that refreshes the avatar; that is left to this component.
    avatar->object()->addComponent<PlayerAvatarAutoUpdate>();
    avatar->addPencil();
    popUp->avatarButton = avatar->makeButton();
}

}
