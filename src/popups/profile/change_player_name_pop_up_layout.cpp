/*
 * Builds the name pop-up, with OK at the bottom and above it a row with the avatar beside the
 * captioned text field. Each cut takes its strip out of the place that is left, so the order of
 * the cuts shapes the layout.
 */
#include "economy/avatars/player_avatar_auto_update.h"
#include "economy/avatars/player_avatar_viewer.h"
#include "engine/ui/text_input.h"
#include "popups/profile/change_player_name_pop_up.h"
#include "shell/layouts/pop_up_frame.h"

namespace quarrytide {

void ChangePlayerNamePopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1020, 520}, _("Change Name"));
    const auto popUp = root->addComponent<ChangePlayerNamePopUp>();
    Place inside = frame.inside;
    popUp->okButton = inside.bottom(118, 30).middle(340, 118).button(_("OK"));

    Place row = inside.middle(inside.area.width, 170);
    PlayerAvatarViewer::addTo(row.left(170, 28))->object()->addComponent<PlayerAvatarAutoUpdate>();
    popUp->searchInput = row.bottom(100, 8).textField("");
    popUp->searchInput->maxLength = 32;
    popUp->helpTitle = row.inset(8, 0).label("", {.size = 40, .align = TextAlign::Left});
}

}
