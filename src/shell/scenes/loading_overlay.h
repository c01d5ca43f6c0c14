#pragma once

#include "backend/config/i_scene_loading_widget.h"
#include "runtime/routes/subject_locker.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

class BackOverlay;

// The busy sign over a scene: spinning rings on dimmed ground, while any of its callers needs it. Meanwhile the scene's
// queue of flows is held. Calls come in pairs.
class LoadingOverlay : public Component, public ISceneLoadingWidget {
public:
    // Set by the scene's layout.
    Ref<UTweenManager> tween; // The scene's tween runner: it keeps running while the overlay is inactive.
    Ref<UTweenable> loadingInner, loadingOuter; // the rings; the outer one holds the inner one
    Ref<Panel> panel;
    Ref<BackOverlay> overlay;

    void show() override;
    void hide() override;

    void created() override;

private:
    void startRings();
    void coolDown();

    int shown = 0; // The number of show() calls that still wait for their hide().
    SubjectLock currentLock;
};

}
