/*
 * Sets up the button of a fog zone: it keeps the zone's id, switches between two looks and starts
 * an endless swing of the button with a jiggle of its label. The styles and the motion work
 * through pointerStyle, tweenNode and labelRoot, so these must be set before those calls.
 */
#include "world/board_view/fog_destruction_pointer.h"

#include "board/model/map_info.h"
#include "engine/ui/ui_rect.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

bool FogDestructionPointer::isSeen() const
{
    return object()->componentInParents<UiRect>()->finalAlpha() > 0;
}

void FogDestructionPointer::init(const TableCloudInfo& cloudInfo)
{
    cloudId = cloudInfo.cloudId;
}

void FogDestructionPointer::crystalsStyle()
{
    pointerStyle->setState(ExtraIslandPointerStyle::Crystals);
}

void FogDestructionPointer::realMoneyStyle()
{
    pointerStyle->setState(ExtraIslandPointerStyle::RealMoney);
}

void FogDestructionPointer::runExtraIslandsPointerAnimation(Ref<UTweenManager> tween)
{
    // exchange() raises the flag and returns its former value. A repeated call leaves here, before
    // it could take a place in mid-swing for the rest position.
    if (std::exchange(animating, true)) return;
    tween->stopAllActions(tweenNode);
    tween->stopAllActions(labelRoot);

    const Vector2 rest = tweenNode->getPosition(), swing{0, 10};
    // Both ends are measured from the rest position: with a rest height of 100 the node goes to
    // 110, then to 90, and so on between the two.
    const auto floating = UTweenAction::MoveTo(UP_AND_DOWN_TRANSITION, rest + swing)
                              ->then(UTweenAction::MoveTo(UP_AND_DOWN_TRANSITION, rest - swing));
    const auto jiggle =
        UTweenAction::RotateTo(LABEL_JIGGLE_TRANSITION, 5)->then(UTweenAction::RotateTo(LABEL_JIGGLE_TRANSITION, 0));
    tween->runAction(tweenNode, UTweenAction::RepeatForever(floating));
    tween->runAction(labelRoot, UTweenAction::RepeatForever(jiggle));
}

}
