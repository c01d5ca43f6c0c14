/*
 * Builds the grid of the game's avatars and, apart from it, the photo choice, then adds the two
 * arrangements that FacebookLayout switches between. The order in which choices enter allButtons
 * matters, because the pop-up takes each index as the avatar number.
 */
#include "economy/avatars/player_avatar_viewer.h"
#include "popups/profile/player_avatar_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/settings/facebook_layout.h"
#include "shell/settings/one_avatar_button.h"
#include "shell/widgets/state_layout.h"
#include "shell/widgets/web_sprite.h"
#include "world/art/heroes/avatar_art.h"

namespace quarrytide {

namespace {
// Turns an avatar viewer into a choice by adding the button component to the viewer's own object.
// The check mark is placed relative to the viewer's picture, near its lower right corner.
Ref<OneAvatarButton> layOutAvatarChoice(const Place& place, int id)
{
    const auto viewer = PlayerAvatarViewer::addTo(place);
    viewer->object()->setName("Avatar" + std::to_string(id));
    const auto button = viewer->object()->addComponent<OneAvatarButton>();
    button->avatar = viewer->makeButton();
    viewer->setAvatar(AvatarArt::of(id));

    const Place picture = Place::within(viewer->facebookPhoto->showSpriteAt);
    button->checkMark = picture.inset(-28).bottom(104).right(104).picture(StockArt::check());
    button->checkMark->object()->setName("Check");
    return button;
}
}

void PlayerAvatarPopUp::layOut(Ref<SceneObject> root)
{
    constexpr int columns = TOTAL_AVATARS / 2;
    constexpr float gridWidth = 900, gridHeight = 438;
    const PopUpFrame frame(root, {1244, 640}, _("Avatars"));
    const auto popUp = root->addComponent<PlayerAvatarPopUp>();
    Place inside = frame.inside;

    const auto grid = inside.middle(gridWidth, gridHeight).widget<Widget>("Avatars");
    const StateLayoutNode centred = StateLayoutNode(grid).at(inside.area.centre());
    // The centred position has to be read first, because this cut takes the grid's width off
    // inside. What is left of inside becomes the place of the photo.
    const StateLayoutNode aside = StateLayoutNode(grid).at(inside.right(gridWidth, 24).area.centre());

    // The photo must go in before the grid, so that it gets index 0.
    const auto photo = popUp->allButtons.emplace_back(layOutAvatarChoice(inside, 0));
    popUp->facebookPhoto = photo->object()->component<WebSprite>();
    popUp->avatarConnectToFacebook = AvatarArt::connect();
    // The grid's numbers start at 1, after the photo: i = 5 lands in row 1, column 1 and is avatar
    // 6. TOTAL_AVATARS must stay even, as 9 would give four columns and put i = 8 in row 2 of a
    // grid that has only rows 0 and 1.
    for (int i = 0; i < TOTAL_AVATARS; ++i)
        popUp->allButtons.push_back(
            layOutAvatarChoice(Place::within(grid).row(i / columns, 2, 24).column(i % columns, columns), i + 1));

    popUp->facebookLayout = root->addComponent<StateLayout>();
    popUp->facebookLayout->add(FacebookLayout::NoFacebook, {centred});
    popUp->facebookLayout->add(FacebookLayout::WithFacebook, {aside, photo});
}

}
