/*
 * Hands the turning to an endless tween, so nothing has to be done per frame. Missing tween
 * components are added first.
 */
#include "shell/spare/rotate_forever.h"

#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

void RotateForever::start()
{
    object()->getOrAddComponent<UTweenManager>()->runAction(
        object()->getOrAddComponent<UTweenable>(), UTweenAction::RepeatForever(UTweenAction::RotateBy(4, 360)));
}

}
