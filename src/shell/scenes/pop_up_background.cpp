/*
 * Serves as the frame of a pop-up: it passes a click on the close button on as signalOnClose,
 * plays the sounds for opening and closing, and sets the title, each only where the part is
 * present.
 */
#include "shell/scenes/pop_up_background.h"

#include "shell/tools/sound_manager.h"

namespace quarrytide {

void PopUpBackground::start()
{
    if (closeButton) closeButton->signalOnClick.AddListener(signalOnClose);
}

void PopUpBackground::show()
{
    if (soundOnOpen) SoundManager::playEffect(soundOnOpen);
}

void PopUpBackground::hide()
{
    if (soundOnClose) SoundManager::playEffect(soundOnClose);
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
