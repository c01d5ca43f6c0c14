#pragma once

#include "engine/scene/component.h"

#include <string>

namespace quarrytide {

class StateLayout;
class UTweenable;
class UTweenManager;
struct TableCloudInfo;

// The button on a fog zone. It is only a target for the board's input, which finds it under a tap and reads its zone.
class FogDestructionPointer final : public Component {
public:
    enum class ExtraIslandPointerStyle { Crystals = 0, RealMoney = 1 };

    static constexpr float UP_AND_DOWN_TRANSITION = 5; // In seconds.
    static constexpr float LABEL_JIGGLE_TRANSITION = 3;

    std::string cloudId;
    Ref<StateLayout> pointerStyle; // Only the offer of an extra island has styles and moving parts.
    Ref<UTweenable> tweenNode, labelRoot;

    bool isSeen() const; // A button that has faded behind a lesson's message takes no taps.
    void init(const TableCloudInfo& cloudInfo);
    void crystalsStyle();
    void realMoneyStyle();
    void runExtraIslandsPointerAnimation(Ref<UTweenManager> tween); // Only the first call does anything.

private:
    bool animating = false;
};

}
