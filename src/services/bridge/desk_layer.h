#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// An object above all scenes, on which the desktop shows what a phone would, such as an advertisement. Whoever makes it
// destroys it.
Ref<SceneObject> createDeskLayer(const std::string& name, int depth);

// A widget on such a layer, or on another widget there.
template <class T>
Ref<T> putOnDesk(const Ref<SceneObject>& parent, const std::string& name, Vector2 at, Vector2 size, int depth)
{
    const auto object = SceneObject::create(name, parent);
    object->setLayer(parent->layer());
    object->move(at);
    const auto widget = object->addComponent<T>();
    widget->setSize(static_cast<int>(size.x), static_cast<int>(size.y));
    widget->depth = depth;
    return widget;
}

}
