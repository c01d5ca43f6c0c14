#pragma once

#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class CompositeProgressBar;
class Sprite;
class UTweenManager;
struct MergeCellContent;

// A small bar with the phases that are left of an obstacle.
class PhasesOverlayWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "PhasesOverlay";
    static void layOut(Ref<SceneObject> root);

    Ref<Sprite> onePhaseMain, onePhaseBackGround; // The bar of an obstacle that goes at one stroke.
    Ref<CompositeProgressBar> compositeProgressBar;
    Ref<UTweenManager> tween;

    void updateContent(const MergeCellContent& content); // The blink starts anew only when a phase is done.
    void setDepth(int depth) override;

private:
    int savedRemainingCount = 0;
};

}
