#include "shell/scenes/pop_up_background.h"

namespace quarrytide {

void PopUpBackground::start()
{
    if (closeButton) closeButton->signalOnClick.AddListener(signalOnClose);
}

void PopUpBackground::show()
{
    if (soundOnOpen) Audio::play(soundOnOpen);
}

void PopUpBackground::hide()
{
    if (soundOnClose) Audio::play(soundOnClose);
}

void PopUpBackground::setTitle(const std::string& title)
{
    if (popUpTitle) popUpTitle->setText(title);
}

void PopUpBackground::hideCloseButton()
{
    if (const auto button = object()->componentInChildren<GGButton>()) button->object()->setActive(false);
}

}
