#pragma once

#include "engine/scene/component.h"
#include "shell/tween/tween_action.h"

#include <vector>

namespace quarrytide {

// Runs steps, once a frame. There is no global runner: whoever animates holds one. While the runner's object is
// inactive its steps stand still and report nothing, so put it on an object that stays active.
class UTweenManager : public Component {
public:
    using Step = UTweenAction::Step;
    static constexpr FrameGroup frameGroup = FrameGroup::Tweens;

    void runAction(Ref<UTweenable> node, const Step& action, int actionTag = 0);
    void delayTime(float delay, std::function<void()> callback); // The delay is in seconds.
    void stopAction(const Step& action, Ref<UTweenable> node);
    void stopAllActions(Ref<UTweenable> node);
    void stopAllActionsByTag(Ref<UTweenable> node, int actionTag);
    void stopAllActionsByField(Ref<UTweenable> node, int field);
    void stopAllActionsByField(Ref<UTweenable> node, UTweenAction::Field field)
    {
        stopAllActionsByField(node, static_cast<int>(field));
    }

    void everyFrame() override;

private:
    template <class Matches>
    void stopMatching(Ref<UTweenable> node, const Matches& matches);
    void runStep(Ref<UTweenable> node, Step action);
    void finishTask(const Step& action);

    std::vector<Step> _running; // in the order of starting
    std::vector<std::function<void()>> callbacks; // The callbacks that are due in the current frame.
};

}
