#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CellContentRenderer;
class Sprite;
class UTweenable;
class UTweenManager;

// The bouncing arrow that points at a button or an item. Its tip lies at the object's origin. At angle 0 it points
// down, at 90 to the right. It isn't drawn while a tutorial keeps the player from following it.
class TutorialArrow final : public Component {
public:
    static constexpr auto TEMPLATE = "TutorialArrow";
    static void layOut(Ref<SceneObject> root);

    Ref<Sprite> arrowSprite;
    Ref<UTweenManager> tween;
    Ref<UTweenable> rotate; // The node that takes the angle. It may be missing.
    Ref<UTweenable> move; // The node that bounces.
    Ref<UTweenable> mainNode; // The node of the arrow's own object.
    bool disableAnimation = false;
    float angle = 0;
    float animateAmplitude = 0.25f; // The height of the bounce, as a share of the arrow's width.
    Ref<CellContentRenderer> lastContentRenderer; // The item's view that the arrow belongs to, if any.

    void setSize(int size); // Call it before the arrow starts.
    void setDepth(int newDepth);
    void setAngle(float newAngle);
    void fitSize();

    void created() override;
    void start() override;
    void late() override;

private:
    bool canBeFollowed() const;
    void bounce();
};

}
