#include "world/composition/snapshot_panel.h"

#include "engine/core/main_thread.h"
#include "engine/core/waits.h"
#include "engine/draw/window.h"
#include "engine/scene/camera.h"
#include "popups/dialogs/floating_dialog_viewer.h"
#include "shell/layouts/place.h"
#include "shell/scenes/pop_up.h"
#include "shell/tween/tween_manager.h"
#include "world/composition/snapshot_handler.h"

namespace quarrytide {

Ref<SnapshotPanel> SnapshotPanel::addTo(const Ref<SceneObject>& sceneRoot, const Ref<UTweenManager>& tween)
{
    const auto root = SceneObject::create("SnapshotPanel", sceneRoot);
    const auto panel = root->addComponent<SnapshotPanel>();
    panel->tween = tween;
    panel->snapshotPanel = root->addComponent<Panel>(); // Its depth stays 0, below the HUD.
    panel->texture = Place(root, UiScreen::whole()).widget<Sprite>("Snapshot");
    panel->texture->object()->setActive(false);
    return panel;
}

bool SnapshotPanel::canCreateSnapshot() const
{
    return PopUp::PopUpsWithSnapshotsNumber() >= 1 && !isSnapshotCreated;
}

bool SnapshotPanel::canRemoveSnapshot() const
{
    return PopUp::PopUpsWithSnapshotsNumber() == 0 && isSnapshotCreated;
}

void SnapshotPanel::everyFrame()
{
    if (canCreateSnapshot()) {
        if (!isAddSnapshotRunning && snapshotHandler && isWorldPainted()) createSnapshot();
    } else if (canRemoveSnapshot()) {
        forget(removeSnapshotLater());
    }
    wasLastFrameDrawn = Window::isOpen();
}

// A picture that is taken while workers still paint the island would keep its gaps.
bool SnapshotPanel::isWorldPainted() const
{
    return wasLastFrameDrawn && Window::isOpen() && MainThread::underWay(WorkKind::Worker) == 0;
}

void SnapshotPanel::createSnapshot()
{
    isAddSnapshotRunning = true;
    floatingDialogViewer->stopDialogs(0);
    snapshotHandler->takeSnapshot(
        static_cast<float>(Screen::width()), static_cast<float>(Screen::height()), [self = Ref(this)] {
            if (self) self->onSnapshotWasTaken();
        });
}

// The board goes on showing for a moment, in which a worker stretches the picture to the window.
void SnapshotPanel::onSnapshotWasTaken()
{
    texture->picture = snapshotHandler->getRenderedSprite();
    if (texture->picture && Window::isOpen())
        Window::canvas().paintSoon(*texture->picture, Window::canvas().width(), Window::canvas().height());
    tween->delayTime(0.1f, [self = Ref(this)] {
        if (self) forget(self->finishSnapshotAdding());
    });
}

// Shown before the worker is done, the picture would be stretched within a frame. If the last pop-up closes meanwhile,
// the picture is dropped: it would freeze a board on which the player has gone on.
Task<> SnapshotPanel::finishSnapshotAdding()
{
    while (exists() && canCreateSnapshot() && MainThread::underWay(WorkKind::Worker) > 0) co_await nextFrame();
    if (!exists()) co_return;
    isAddSnapshotRunning = false;
    if (!texture->picture || !canCreateSnapshot()) co_return removeSnapshot();
    texture->object()->setActive(true);
    snapshotHandler->configureCameraParams();
    isSnapshotCreated = true;
}

Task<> SnapshotPanel::removeSnapshotLater()
{
    co_await realDelay(300);
    if (exists() && canRemoveSnapshot()) removeSnapshot();
}

void SnapshotPanel::removeSnapshot()
{
    texture->object()->setActive(false);
    texture->picture = nullptr;
    snapshotHandler->returnCameraParams();
    isSnapshotCreated = false;
}

}
