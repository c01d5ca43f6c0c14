/*
 * Hangs a fresh object with a ClipPlayer under the parent, without consulting the template fields.
 */
#include "world/board_view/basic_skeletal_animations.h"

#include "engine/ui/clip.h"

namespace quarrytide {

Ref<ClipPlayer> BasicSkeletalAnimations::InstantiateAnimation(UISkeletalAnimations, Ref<SceneObject> parent) const
{
    return SceneObject::create("ClipPlayer", parent)->addComponent<ClipPlayer>();
}

}
