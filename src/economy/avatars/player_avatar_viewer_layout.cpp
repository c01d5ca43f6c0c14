/*
 * Builds the avatar widget: a picture, its frame, and on request a button and a pencil badge.
 * addTo() comes first, since it creates the viewer and the web sprite that the other two use.
 */
#include "economy/avatars/player_avatar_viewer.h"
#include "shell/layouts/place.h"
#include "shell/widgets/web_sprite.h"
#include "world/art/heroes/avatar_art.h"
#include "world/art/hud/settings_art.h"

namespace quarrytide {

Ref<PlayerAvatarViewer> PlayerAvatarViewer::addTo(const Place& place)
{
    const float side = std::min(place.area.width, place.area.height), inner = side * AvatarArt::PICTURE_SHARE;
    const auto picture = place.middle(inner, inner).picture(AvatarArt::of(0));
    Place::within(picture).middle(side, side).picture(AvatarArt::frame());

    const auto object = picture->object();
    object->setName("Avatar");
    const auto viewer = object->addComponent<PlayerAvatarViewer>();
    viewer->facebookPhoto = object->addComponent<WebSprite>();
    // addPencil() also measures this picture, so it must be set before the badge is added.
    viewer->facebookPhoto->showSpriteAt = picture;
    return viewer;
}

Ref<GGButton> PlayerAvatarViewer::makeButton()
{
    facebookPhoto->button = object()->addComponent<Button>();
    const auto clickable = object()->addComponent<GGButton>();
    clickable->onClickSound = "SoundButtonClick";
    return clickable;
}

void PlayerAvatarViewer::addPencil() const
{
    const Place picture = Place::within(facebookPhoto->showSpriteAt);
    // For a picture 100 wide, the badge is 40 + 16 = 56 in size and reaches 16.8 beyond the
    // corner.
    const float size = 40 + picture.area.width * 0.16f;
    picture.inset(-size * 0.3f).bottom(size).right(size).picture(SettingsArt::pencilBadge());
}

}
