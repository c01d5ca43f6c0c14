/*
 * Lets the hand glide from one world point to another, jump back and start over, without end.
 */
#include "tutorials/widgets/tutorial_pointer_hand.h"

#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"

#include <algorithm>

namespace quarrytide {

void TutorialPointerHand::slide(Vector3 fromGlobal, Vector3 toGlobal)
{
    const Vector2 from = object()->parent()->toLocal(fromGlobal), to = object()->parent()->toLocal(toGlobal);
    const float seconds = std::max((to - from).length() / SPEED, MIN_SLIDE_DURATION);

    // The old loop never ends by itself and would pull at the same position.
    tween->stopAllActionsByField(node, UTweenAction::Field::Position);
    node->setPosition(from);
    tween->runAction(
        node, UTweenAction::RepeatForever(UTweenAction::MoveTo(seconds, to)->then(UTweenAction::MoveTo(0, from))));
}

}
