#pragma once

#include "engine/audio/audio.h"
#include "engine/ui/button.h"
#include "runtime/app/signal.h"

namespace quarrytide {

// A button of the game: it raises signalOnClick, with a click sound and haptic feedback. The clicks come from
// the engine's Button on the same object.
class GGButton : public Component {
public:
    AudioClip onClickSound; // Without a clip the button is silent.
    SignalVoid signalOnClick;

    Ref<Button> button() const { return object() ? object()->component<Button>() : Ref<Button>(); }
    bool isEnabled() const; // whether it takes clicks
    void setEnabled(bool enable);
    void setBackgroundSprite(const Own<Picture>& sprite); // Uses the picture for all states of the button.

    void onClick();
    void created() override;

private:
    virtual bool takesClick() { return true; } // False: the click makes no sound and calls nobody.
};

}
