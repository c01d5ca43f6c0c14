#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/toasts.h"

namespace quarrytide {

class Panel;
class UTweenManager;

// Shows the short messages that rise from a fixed point of the screen and fade, without blocking play.
class ToastViewer : public Component, public IToastViewer {
public:
    static Ref<ToastViewer> addTo(Ref<SceneObject> sceneRoot);

    Ref<UTweenManager> tween;
    Template prefabToastLabel, prefabImageWithMessage;
    Ref<Panel> panel;
    Ref<SceneObject> toastStartPoint;

    void showToast(const ToastConfig& config) override;

private:
    static constexpr float MOVE_TOAST = 300;
    static constexpr float TOAST_DURATION = 1.25f; // s
    static constexpr double MIN_TIME_BETWEEN_TOASTS = 0.5; // s
    static constexpr int MAX_TOAST_COUNT = 1;

    void startToastAnimation(const ToastConfig& config);

    int toastsCount = 0; // The OneAtTime toasts that have been asked for and haven't ended.
    double lastToastEndTime = 0; // The game time, in seconds, before which no further toast starts.
};

}
