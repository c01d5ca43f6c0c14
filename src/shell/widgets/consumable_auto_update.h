#pragma once

#include "engine/audio/audio.h"
#include "engine/scene/scenes.h"
#include "engine/ui/clip.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

// One of the pieces in which a reward flies to its counter.
class IConsumablePrizeFlyingPiece : public virtual Object {
public:
    virtual void onAnimationStarted() = 0;
    virtual void onAnimationFinished() = 0;
    virtual Ref<SceneObject> sceneObject() const = 0;
    virtual Ref<UTweenable> tweenNode() const = 0;
};

class ConsumablePrizeFlyingPiece : public Component, public IConsumablePrizeFlyingPiece {
public:
    Ref<UTweenable> _tweenNode;
    Ref<ClipPlayer> animationViewer; // plays the clip for as long as the piece flies
    Own<const Clip> animationClip;
    AudioClip sound; // Played when the piece lands.

    void onAnimationStarted() override;
    void onAnimationFinished() override;
    Ref<SceneObject> sceneObject() const override { return object(); }
    Ref<UTweenable> tweenNode() const override { return _tweenNode; }
};

// What a flight of rewards asks of the counter that it goes to.
class IConsumableAutoUpdate : public virtual Object {
public:
    virtual void enableAnimationMode() = 0;
    virtual void disableAnimationMode() = 0;
    virtual void subtractCount(int count) = 0;
    virtual void addCount(int count) = 0;
    virtual Ref<IConsumablePrizeFlyingPiece> createPrizePiece() = 0; // may be none

    // Leaves out an amount that the player owns already and is still to see arrive, until it is let go.
    virtual void holdBack(int count) = 0;
    virtual void letGo(int count) = 0;
};

// A counter that keeps in step with what it counts. While flights hold it, between enableAnimationMode() and
// disableAnimationMode(), only they move the number; when the last one lets go, the real amount shows again, less what
// is held back.
class ConsumableAutoUpdate : public Component, public IConsumableAutoUpdate {
public:
    Ref<UTweenable> tweenNode; // pulses when something lands
    Ref<UTweenManager> tween;
    int displayedCount = -1; // The number on display, or -1 before the first one.
    bool customCalculation = false; // When set, the subclass works out the number to display.
    int subtractCustom = 0; // The amount that flights have asked to subtract, for a subclass with customCalculation.

    void refresh();
    void updateCount(int count); // Call it whenever the real amount changes.
    void refreshDisplay();
    void showPulseAnimation();

    void enableAnimationMode() override;
    void disableAnimationMode() override;
    void subtractCount(int count) override;
    void addCount(int count) override;
    Ref<IConsumablePrizeFlyingPiece> createPrizePiece() override;
    void holdBack(int count) override;
    void letGo(int count) override { holdBack(-count); }

    void start() override { refresh(); }

protected:
    virtual Template flyingPrizePrefab() const = 0;
    virtual int getCurrentCount() = 0; // the real amount
    virtual void updateDisplay(int count) = 0;

private:
    int animationModeRequests = 0;
    int heldBack = 0;
};

}
