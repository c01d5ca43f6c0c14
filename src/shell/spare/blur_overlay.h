#pragma once

#include "runtime/subjects/subject_context.h"
#include "shell/widgets/back_overlay.h"

namespace quarrytide {

// Blurs what lies behind it.
class BlurOverlay : public BackOverlay {
public:
    Ref<Sprite> sprite; // Draws the blurred picture. It defaults to the sprite on the same object.
    Ref<ISubjectContext> context; // When this context ends, a running fade jumps to its end.
    float maxBlurValue = 3;
    float showDuration = 0.5f, hideDuration = 0.3f; // in seconds

    void onAwake() override;
    void show() override;
    void hide() override;
    float blur() const { return currentBlurValue; }

private:
    Task<> showUpBlur(float start, float end, float duration);
    float currentBlurValue = 0;
    int ramp = 0; // Counts the fades, so that a new one stops the one before it.
};

}
