#pragma once

#include "engine/input/pointer_listener.h"
#include "runtime/app/signal.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

// A layer over the whole screen, behind a pop-up or another thing that wants attention. It takes the taps that miss
// that thing, and reports them while it is shown.
class BackOverlay : public Component, public PointerListener {
public:
    SignalVoid signalOnClick;
    bool shownOnCreate = false; // When false, the overlay is inactive until the first show().
    Ref<UTweenable> node; // The tween node of the overlay's widget.
    Ref<UTweenManager> tween;
    Ref<BackOverlay> additionalOverlay; // Another overlay that is shown and hidden together with this one.
    bool isShown = false;

    virtual void onAwake();
    virtual void show();
    virtual void hide();
    void onClick();

    void created() override { onAwake(); }
    void clicked() override { onClick(); }

private:
    Ref<UiRect> myRect;
};

}
