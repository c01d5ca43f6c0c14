#pragma once

#include "engine/audio/audio.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "runtime/app/signal.h"
#include "shell/scenes/buttons.h"

namespace quarrytide {

// The frame of a pop-up, as its layout made it: background, title, close button. Each part may be missing.
class PopUpBackground : public Component {
public:
    Ref<Label> popUpTitle;
    SignalVoid signalOnClose; // the close button was clicked
    AudioClip soundOnOpen, soundOnClose;
    Ref<GGButton> closeButton;
    // What the holder puts on the background for its size.
    Own<Picture> popupBackgroundBig, popupBackgroundSmall, popupBackgroundBigSquare, popupBackgroundSmallRectangle;

    void show();
    void hide();
    void setTitle(const std::string& title);
    void hideCloseButton();

    void start() override;
};

}
