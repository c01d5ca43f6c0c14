#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

class Camera;
class GGButton;
class IsoInput;
class IsoTransform;
class Label;
class UTweenable;
class UTweenManager;
class Widget;
struct SerDialog;
struct SerDialogPhrase;

// A speech bubble that follows something on the board. It shows each phrase whole, for a time that grows with its
// length. A tap on it moves on at once.
class FloatingDialogViewer : public Component {
public:
    static constexpr float SMOOTH_HIDING_DURATION = 0.2f; // In seconds.

    // The tween runner must stand on an object that stays active.
    static Ref<FloatingDialogViewer> addTo(const Ref<SceneObject>& sceneRoot, const Ref<UTweenManager>& tween);

    // Set by the layout.
    Ref<Widget> dialogBackground; // The bubble.
    Ref<Label> dialogTextLabel;
    Ref<Widget> dialogAllowedZone; // The bubble never leaves it. Its origin is its lower left corner.
    Ref<GGButton> skipButton;
    Ref<UTweenManager> tween;
    Ref<UTweenable> panel;

    Ref<IsoInput> input; // The scene sets it when its board exists.

    SignalVoid signalOnDialogStarted, signalOnDialogFinished;

    // The callback gets true when the dialog has ended or was stopped, and false when another one replaces it or the
    // viewer is destroyed.
    void startDialog(Own<SerDialog> dialog, Ref<IsoTransform> follow, CallbackSuccess callback);
    void stopDialogs(float hideDuration); // The duration is in seconds.
    void onSkip();
    void setDepth(int depth);

    void start() override;
    void late() override { updatePosition(); }
    void destroyed() override { tellCallback(false); }

private:
    void after(float seconds, void (FloatingDialogViewer::*step)());
    void startAnimation();
    void showNextPhrase();
    void showPhrase(const SerDialogPhrase& phrase);
    void hide(float duration);
    void onHidden();
    void tellCallback(bool success);
    void updatePosition();
    void placeBubble() const;

    Ref<Camera> dialogCamera;
    Own<SerDialog> activeDialog;
    size_t activePhrase = 0; // The index of the next phrase.
    CallbackSuccess dialogCallback;
    Ref<IsoTransform> followTransform;
    bool isShown = false; // It is still set while the bubble fades out.
    bool isHiding = false;
    int stage = 0; // It changes with each dialog, phrase and end, which outdates the timers that run.
};

}
