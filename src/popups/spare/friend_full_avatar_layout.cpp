/*
 * Builds a friend's avatar as a square in the middle of the given place, with a level star at the
 * lower left and the online dot at the upper right.
 */
#include "economy/avatars/player_avatar_viewer.h"
#include "popups/spare/friend_full_avatar.h"
#include "shell/layouts/place.h"
#include "world/art/hud/hud_art.h"

namespace quarrytide {

Ref<FriendFullAvatar> FriendFullAvatar::addTo(const Place& place)
{
    // The shorter side sets the scale of all the parts: a place of 200 by 100 gives a side of 100,
    // a star of 42 and digits of size 16.
    const float side = std::min(place.area.width, place.area.height);
    const auto whole = place.middle(side, side).widget<Widget>("Friend");
    const auto avatar = whole->object()->addComponent<FriendFullAvatar>();
    const Place inside = Place::within(whole);
    avatar->avatarViewer = PlayerAvatarViewer::addTo(inside.inset(side * 0.06f));

    // The cuts are made on a copy, so the dot below still measures from the whole square.
    const auto star = Place(inside).bottom(side * 0.42f).left(side * 0.42f).picture(HudArt::levelStar());
    const TextLook digits{.size = side * 0.16f, .color = CandyLabel::LabelColor::SceneLabelColor};
    avatar->levelLabel = Place::within(star).inset(side * 0.08f).label("", digits)->uilabel();

    const Place corner = Place(inside).top(side * 0.24f).right(side * 0.24f);
    avatar->onlineSticker = corner.picture(StockArt::roundButton(Palette::green));
    return avatar;
}

}
