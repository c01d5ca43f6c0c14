/*
 * Lays out the request for a rating with one button, which answers Continue. The stars are mere
 * pictures, so they choose nothing.
 */
#include "shell/layouts/hero_message.h"
#include "shell/messages/rate_game_pop_up.h"
#include "world/art/hud/hud_art.h"

namespace quarrytide {

void RateGamePopUp::layOut(Ref<SceneObject> root)
{
    HeroMessage message(root, _("Rate the game"), HeroType::Mayor);
    message.popUp->continueButton = message.buttons.middle(380, 118).button(_("Rate"));

    constexpr int stars = 5;
    const Place row = message.room.top(190).middle(600, 120);
    // Five columns share a row 600 wide, so each has about 120, which is also the row's height.
    for (int i = 0; i < stars; ++i) row.column(i, stars, 4).picture(HudArt::star(true));
    message.say(_("Do you enjoy your time on our island? A few stars in the store would make our day!"));
}

}
