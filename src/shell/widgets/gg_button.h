#pragma once

#include "engine/audio/audio.h"
#include "engine/ui/button.h"
#include "runtime/app/signal.h"

namespace quarrytide {

// A button of the game: it tells of its clicks, with a sound and a touch that the player feels. The clicks come from
// the toolkit's button on the same object.
class GGButton : public Component {
public:
    AudioClip onClickSound; // none: silent
    SignalVoid signalOnClick;

    Ref<Button> button() const { return object() ? object()->component<Button>() : Ref<Button>(); }
    bool isEnabled() const; // whether it takes clicks
    void setEnabled(bool enable);
    void setBackgroundSprite(const Own<Picture>& sprite); // in all states

    void onClick();
    void created() override;
};

}
