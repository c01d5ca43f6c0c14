/*
 * Resets the group's world position and local scale on start, and deactivates a group marked
 * doNotSaveGroup.
 */
#include "world/spare/objects_group.h"

#include "engine/scene/scene_object.h"

namespace quarrytide {

void ObjectsGroup::start()
{
    object()->setWorldPosition({});
    object()->setLocalScale({1, 1, 1});
    if (doNotSaveGroup) object()->setActive(false);
}

}
