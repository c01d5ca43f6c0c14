/*
 * Fills a row with one friend and passes on the player's taps. The row's button and its check box
 * both lead to onCheckBoxClick, the check box by way of the button's onClick, and
 * signalOnCheckBoxClick then carries the friend.
 */
#include "social/spare/check_box_friend.h"

#include "engine/spare/toggle.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/web_sprite.h"

namespace quarrytide {

void CheckBoxFriend::createCheckBoxFriend(const Params& check_box_info)
{
    _friend = check_box_info.socialFriend;
    prefabPhoto.create<WebSprite>()->setSpriteUrl(_friend->photo);
    playerNameLabel->setText(_friend->firstName);
    checkBox->setValue(check_box_info.is_selected, false);
    // The listeners come after the first setValue, so filling a new row raises no signal.
    button->signalOnClick.AddListener(this, &CheckBoxFriend::onCheckBoxClick);
    checkBox->onChange.AddListener(this, [this] { button->onClick(); });
}

bool CheckBoxFriend::isSelected() const
{
    return checkBox->value();
}

void CheckBoxFriend::select()
{
    checkBox->setValue(true);
}

void CheckBoxFriend::deselect()
{
    checkBox->setValue(false);
}

void CheckBoxFriend::onCheckBoxClick()
{
    if (_friend) signalOnCheckBoxClick.Invoke(_friend);
}

}
