/*
 * Turns a click on the avatar into two signals, first the one that carries the id and then the
 * plain one. The check mark changes only when a caller asks for it.
 */
#include "shell/settings/one_avatar_button.h"

#include "shell/widgets/gg_button.h"

namespace quarrytide {

void OneAvatarButton::start()
{
    avatar->signalOnClick.AddListener(this, &OneAvatarButton::onAvatarClick);
}

void OneAvatarButton::onAvatarClick()
{
    signalOnButtonClick.Invoke(_avatarId);
    signalOnAvatarClick.Invoke();
}

void OneAvatarButton::showChechMark() const
{
    checkMark->object()->setActive(true);
}

void OneAvatarButton::hideChechMark() const
{
    checkMark->object()->setActive(false);
}

}
