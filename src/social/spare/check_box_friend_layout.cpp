/*
 * Builds the row for a friend, with the photo on the left, the check box on the right and a label
 * for the name. addTo creates the object and sets the references that createCheckBoxFriend needs
 * later. layOutPhoto fills the root of a photo with a sprite and the WebSprite that draws into it.
 */
#include "engine/spare/toggle.h"
#include "shell/layouts/name_label.h"
#include "shell/widgets/web_sprite.h"
#include "social/spare/check_box_friend.h"
#include "world/art/heroes/avatar_art.h"

namespace quarrytide {

Ref<CheckBoxFriend> CheckBoxFriend::addTo(const Place& place)
{
    Place inside = place.plate();
    const auto object = inside.parent;
    object->setName("CheckBoxFriend");
    object->addComponent<Button>()->pressedScale = 1;
    const auto row = object->addComponent<CheckBoxFriend>();
    row->button = object->addComponent<GGButton>();
    row->button->onClickSound = "SoundButtonClick";
    row->dragScroll = object->addComponent<DragScroll>();
    // Looked up among the parents, so the row has to be placed inside its ScrollView from the
    // start.
    row->dragScroll->view = object->componentInParents<ScrollView>();

    const float side = inside.area.height, inner = side * AvatarArt::PICTURE_SHARE;
    const Place photo = inside.left(side, 20);
    row->prefabPhoto = {photo.middle(inner, inner).widget<Widget>("Photo"), Template(PHOTO_TEMPLATE)};
    photo.picture(AvatarArt::frame())->depth = 1; // The photo is added later, and has to lie below.

    const auto box = inside.right(84, 12).middle(64, 64).picture(StockArt::inset(0xfff6e6));
    box->object()->setName("CheckBox");
    row->checkBox = box->object()->addComponent<Toggle>();
    // The mark is larger than its box of 64 and stands out by 8 on each side.
    row->checkBox->mark = Place::within(box).middle(80, 80).picture(StockArt::check());
    row->playerNameLabel = layOutNameLabel(inside, {.size = 40, .align = TextAlign::Left});
    return row;
}

void CheckBoxFriend::layOutPhoto(Ref<SceneObject> root)
{
    const auto sprite = root->addComponent<Sprite>();
    sprite->picture = AvatarArt::of(0);
    sprite->fixedAspect = true;
    root->addComponent<WebSprite>()->showSpriteAt = sprite;
}

}
