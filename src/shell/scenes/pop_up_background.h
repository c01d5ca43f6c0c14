#pragma once

#include "engine/audio/audio.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

// The frame of a pop-up, as its layout made it: background, title, close button. Each part may be missing. Taps on it
// reach nothing that lies behind.
class PopUpBackground : public Component, public PointerListener {
public:
    Ref<CandyLabel> popUpTitle;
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
