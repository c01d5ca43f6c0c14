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
    void startToastAnimation(const ToastConfig& config);

    int toastsCount = 0; // The OneAtTime toasts that have been asked for and haven't ended.
    double lastToastEndTime = 0; // The game time, in seconds, before which no further toast starts.
};

}
