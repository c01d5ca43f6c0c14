/*
 * Sets the flag, the grey of the sprites and the visible parts together, so that a button's look
 * always comes from one state.
 */
#include "tutorials/widgets/lockable_button.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"

namespace quarrytide {

void LockableButton::showLocked(bool locked)
{
    isLocked = locked;
    for (const auto& sprite : paintableSprites) sprite->grey = (locked ? lockedShader : unlockedShader).grey;
    for (const auto& part : activeInUnlockedState) part->setActive(!locked);
    // Runs last, so a part in both lists is shown only while locked.
    for (const auto& part : activeInLockedState) part->setActive(locked);
}

}
