/*
 * Repeats a slide between two iso points, at a speed that suits the distance; SlidingHand calls
 * slide for a new drag and on resume.
 */
#include "tutorials/widgets/iso_tutorial_pointer_hand.h"

#include "world/board_view/iso_2d_tile.h"
#include "world/iso/iso_transform.h"

#include <algorithm>

namespace quarrytide {

void IsoTutorialPointerHand::start()
{
    tile->applyScale();
}

// At 0.125 seconds a unit, 10 units take 1.25 seconds, and anything below 7.2 units takes the
// minimum of 0.9.
void IsoTutorialPointerHand::slide(Vector3 from, Vector3 to)
{
    // The distance counts x and the height, but not z.
    const float seconds = std::max(MIN_SLIDE_DURATION, SECONDS_PER_UNIT * Vector2(to - from).length());

    tile->applyScale();
    UCustomActionExtensions::stopAllActionsByField(tween, node, IsoTransform::MoveTo);
    isoTransform->setPosition(from);
    // The second move takes no time, which makes the hand jump back.
    const auto pass = IsoTransform::MoveTo.createAction(seconds, to)->then(IsoTransform::MoveTo.createAction(0, from));
    tween->runAction(node, UTweenAction::RepeatForever(pass));
}

}
