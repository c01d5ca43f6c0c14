#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// A desktop has no advertisements, notifications or store of its own. From this call on the game shows them in its
// window: short films, notes at the upper edge, and a sheet before each purchase. Call it at the start of a run.
void useDeskServices();

// An object above all scenes, on which such things are shown. Whoever makes it destroys it.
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
