/*
 * Lays out the question with a hero, a heart and two buttons.
 */
#include "shell/layouts/hero_message.h"
#include "shell/messages/like_game_pop_up.h"
#include "world/art/hud/settings_art.h"

namespace quarrytide {

void LikeGamePopUp::layOut(Ref<SceneObject> root)
{
    HeroMessage message(root, _("Rate the game"), HeroType::Designer);
    // The buttons go into the fields that MessagePopUp::start() connects, so "No" answers No and
    // "Like" answers Continue.
    message.popUp->noButton = message.buttons.column(0, 2).button(_("No"), {.color = Palette::blue});
    message.popUp->continueButton = message.buttons.column(1, 2).button(_("Like"));
    message.show(SettingsArt::heart());
    message.say(_("Do you like the game? Then tell your friends, and like our page!"));
}

}
