#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class PiggyEventGoal;
class PiggyEventManager;
class ProgressBar;
class Sprite;

// Two bars side by side. The first leads to the minimum goal and carries two small prizes; the second leads on to the
// full bank and carries the third. The marks' positions count from the left end.
class PiggyEventBar final : public Component {
public:
    // Set by the layout.
    Ref<ProgressBar> progressRunnerFirst, progressRunnerSecond;
    Ref<Sprite> progressRunnerFirstUI2DSprite, progressRunnerSecondUI2DSprite; // The bars are as wide as these.
    Ref<PiggyEventGoal> minGoal, maxGoal;
    Ref<SceneObject> freeGoal1, freeGoal2, freeGoal3, miniGoalTransform, maxGoalTransform;

    void init(const PiggyEventManager& manager) const;

private:
    void setGoalPositionsFirstHalf(const PiggyEventManager& manager) const;
    void setGoalPositionsSecondHalf(const PiggyEventManager& manager) const;
};

}
