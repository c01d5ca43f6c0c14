#pragma once

#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class Sprite;

// The two badges of an item that takes a worker: one asks for a worker, the other shows one at work.
class WorkerOverlayWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "WorkerOverlay";
    static void layOut(Ref<SceneObject> root);

    Ref<Sprite> workerItem, needWorkerItem;
    Ref<Sprite> energyAnimation; // The glow behind the worker at work.

    void init() { hideAssignedWorker(); }
    void playNeedWorkerAnimation() { showBadges(true, false); }
    void playProduceAnimation() { showBadges(false, false); }
    void playWorkerAnimation() { showBadges(false, true); }
    void hideAssignedWorker();
    void setDepth(int depth) override;

private:
    void showBadges(bool needed, bool assigned);
};

}
