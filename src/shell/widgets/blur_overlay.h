#pragma once

#include "runtime/subjects/subject_context.h"
#include "shell/widgets/back_overlay.h"

namespace quarrytide {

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

}
