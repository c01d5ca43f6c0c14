#pragma once

#include "engine/input/pointer_listener.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/subject_context.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

// A layer over the whole screen, behind a pop-up or another thing that wants attention. It takes the taps that miss
// that thing, and reports them while it is shown.
class BackOverlay : public Component, public PointerListener {
public:
    SignalVoid signalOnClick;
    bool shownOnCreate = false; // otherwise its object sleeps until the first show()
    Ref<UTweenable> node; // of the layer's widget
    Ref<UTweenManager> tween;
    Ref<BackOverlay> additionalOverlay; // shown and hidden along with it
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

// Dims what lies behind it.
class BlackOverlay : public BackOverlay {
public:
    float targetAlpha = 0.6f;

    void show() override;
    void hide() override;

private:
    void fadeTo(float alpha);
};

// The one behind each pop-up.
class BackgroundOverlay : public BlackOverlay { };

// Blurs what lies behind it.
class BlurOverlay : public BackOverlay {
public:
    Ref<Sprite> sprite; // draws the blurred picture; at first the one on the same object
    Ref<ISubjectContext> context; // its end finishes a running change at once
    float maxBlurValue = 3;
    float showDuration = 0.5f, hideDuration = 0.3f; // in seconds

    void onAwake() override;
    void show() override;
    void hide() override;
    float blur() const { return currentBlurValue; }

private:
    Task<> showUpBlur(float start, float end, float duration);
    float currentBlurValue = 0;
    int ramp = 0; // a new one ends the one before
};

// Dims the scene behind the first generation of tutorials.
class TutorialOverlay : public Component {
public:
    Ref<UTweenable> node; // of the dimming widget
    float targetAlpha = 0.8f; // from the start on, what the layout gave the widget

    void hide();
    void setDepth(int depth);
    Ref<Panel> uipanel() const { return object()->component<Panel>(); }
    Ref<UTweenManager> tween() { return object()->getOrAddComponent<UTweenManager>(); }

    void start() override;
};

}
