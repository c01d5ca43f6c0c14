#pragma once

#include "engine/scene/component.h"

#include <string>

namespace quarrytide {

class Place;
class StateLayout;
class UTweenable;
class UTweenManager;
struct TableCloudInfo;

// The button on a fog zone. It is only a target for the board's input, which finds it under a tap and reads its zone.
class FogDestructionPointer : public Component {
public:
    enum class ExtraIslandPointerStyle { Crystals = 0, RealMoney = 1 };

    static constexpr float UP_AND_DOWN_TRANSITION = 5; // In seconds.
    static constexpr float LABEL_JIGGLE_TRANSITION = 3;

    // Both fill the place, and their widgets have depth 0. The button suits 260 x 100, the offer 300 x 250.
    static Ref<FogDestructionPointer> addOpenButton(const Place& place);
    static Ref<FogDestructionPointer> addIslandOffer(const Place& place);

    std::string cloudId;
    Ref<StateLayout> pointerStyle; // Only the offer has styles and moving parts.
    Ref<UTweenable> tweenNode, labelRoot;

    void init(const TableCloudInfo& cloudInfo);
    void crystalsStyle();
    void realMoneyStyle();
    void runExtraIslandsPointerAnimation(Ref<UTweenManager> tween); // Only the first call does anything.

private:
    bool animating = false;
};

}
