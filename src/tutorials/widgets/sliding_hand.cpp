/*
 * Remembers the latest drag and leaves the motion itself to the derived slide, so that resume can
 * play the drag from its start after pause has stopped the node.
 */
#include "tutorials/widgets/sliding_hand.h"

#include "engine/ui/sprite.h"
#include "shell/tween/tween_manager.h"

namespace quarrytide {

void SlidingHand::moveBackAndForth(Vector3 fromGlobal, Vector3 toGlobal)
{
    currentState = TutorialHandState::MovingBackAndForth;
    lastFrom = fromGlobal;
    lastTo = toGlobal;
    icon->depth = root->depth;
    slide(fromGlobal, toGlobal);
}

void SlidingHand::pause()
{
    // The state and both ends stay, since resume needs them.
    tween->stopAllActions(node);
}

void SlidingHand::resume()
{
    if (currentState == TutorialHandState::MovingBackAndForth) moveBackAndForth(lastFrom, lastTo);
}

}
