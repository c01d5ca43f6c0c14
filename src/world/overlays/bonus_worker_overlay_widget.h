#pragma once

#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class ProgressBar;
class Sprite;
class UTweenManager;
struct MergeCellContent;

// A blinking bar with the time that a bonus worker has left. It is full at one hour.
class BonusWorkerOverlayWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "BonusWorkerOverlay";
    static void layOut(Ref<SceneObject> root);

    Ref<Sprite> onePhaseMain, onePhaseBackGround;
    Ref<ProgressBar> progressBar; // It may be missing.
    int offsetY = 130;
    Ref<UTweenManager> tween;

    void updateContent(const MergeCellContent& content); // The blink starts anew only when the time has changed.
    void setDepth(int depth) override;

private:
    int64_t savedBonusWorkerDuration = 0; // In seconds.
};

}
