/*
 * Fetches an object's context component, so that repeated calls share the same one.
 */
#include "runtime/util/scene_object_extensions.h"

#include "engine/scene/scene_object.h"

namespace quarrytide {

Ref<RootSubjectContext> SceneObjectExtensions::getContext(const Ref<SceneObject>& object)
{
    return object->getOrAddComponent<RootSubjectContext>();
}

}
