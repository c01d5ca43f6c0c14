#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"

namespace quarrytide {

class FloatingDialogViewer;
class Panel;
class SnapshotHandler;
class Sprite;
class UTweenManager;

// While pop-ups cover the world, one still picture stands in for it and the board isn't drawn. The picture outlasts
// the last pop-up by a moment, so that a pop-up that follows can use it too.
class SnapshotPanel : public Component {
public:
    static Ref<SnapshotPanel> addTo(const Ref<SceneObject>& sceneRoot, const Ref<UTweenManager>& tween);

    // Set by the layout.
    Ref<Panel> snapshotPanel;
    Ref<Sprite> texture;
    Ref<UTweenManager> tween;
    Ref<FloatingDialogViewer> floatingDialogViewer;

    Ref<SnapshotHandler> snapshotHandler; // The scene sets it when its board exists.

    bool canCreateSnapshot() const;
    bool canRemoveSnapshot() const;

    void everyFrame() override;

private:
    bool isWorldPainted() const;
    void createSnapshot();
    void onSnapshotWasTaken();
    Task<> finishSnapshotAdding();
    Task<> removeSnapshotLater();
    void removeSnapshot();

    bool isSnapshotCreated = false;
    bool isAddSnapshotRunning = false;
    bool wasLastFrameDrawn = false;
};

}
