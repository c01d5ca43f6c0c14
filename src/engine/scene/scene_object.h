#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"
#include "engine/scene/routine.h"

#include <string>
#include <vector>

namespace quarrytide {

// A node of the scene tree: a name, a transform, children and components. The tree owns it. Destroying it makes every
// Ref to it, to its children and to all their components read as none at once; their disabled() and destroyed()
// callbacks and the memory follow at the end of the frame.
class SceneObject final : public Object {
public:
    // Without a parent it stands at the root of the tree, outside any scene.
    static Ref<SceneObject> create(std::string name, Ref<SceneObject> parent = {});
    explicit SceneObject(std::string name);

    const std::string& name() const { return ownName; }
    void setName(std::string name) { ownName = std::move(name); }
    int id() const { return ownId; } // The id doesn't change during a run.
    std::string text() const; // Describes the object for the log.

    Ref<SceneObject> parent() const { return owner; }
    void setParent(Ref<SceneObject> newParent, bool keepWorldPlace = true);
    std::vector<Ref<SceneObject>> children() const;
    size_t childCount() const { return below.size(); }
    Ref<SceneObject> child(size_t index) const;
    // The first descendant with this name, in tree order, active or not.
    Ref<SceneObject> find(const std::string& name) const;
    bool isInside(const SceneObject& other) const; // True for `other` itself and for its descendants.

    bool activeSelf() const { return on; }
    bool active() const { return live; } // True when the object and all its ancestors are active.
    void setActive(bool active);

    void destroy();
    void destroyNow(); // Destroys the object and runs its callbacks inside this call.
    void destroyChildren();
    void surviveSceneChanges(); // Moves the object out of its scene, to the root of the tree.

    // The transform. Angles are in degrees and read as 0 to 360.
    Vector3 localPosition() const { return position; }
    void setLocalPosition(Vector3 value);
    void move(Vector2 to) { setLocalPosition({to.x, to.y, position.z}); }
    Vector3 localScale() const { return scale; }
    void setLocalScale(Vector3 value);
    Vector3 localRotation() const { return rotation; }
    void setLocalRotation(Vector3 degrees);
    Vector3 worldPosition() const;
    void setWorldPosition(Vector3 value);
    Vector3 worldRotation() const;
    void setWorldRotation(Vector3 degrees);
    Vector3 worldScale() const;
    Vector3 toWorld(Vector3 local) const;
    Vector3 toLocal(Vector3 world) const;
    const Transform2& worldTransform() const;
    uint32_t placeVersion() const; // A counter that changes whenever the object's world transform does.

    LayerMask layer() const { return ownLayer; }
    void setLayer(LayerMask layer, bool withChildren = false);

    // Components. A look-up by base class or interface finds the derived component; order is tree order, parent first.
    template <class T, class... Args>
    Ref<T> addComponent(Args&&... args)
    {
        auto component = make<T>(std::forward<Args>(args)...);
        static_cast<Component&>(*component).template describe<T>();
        attach(component);
        return component;
    }
    template <class T>
    Ref<T> component() const;
    template <class T>
    Ref<T> getOrAddComponent();
    template <class T>
    std::vector<Ref<T>> components() const;
    template <class T>
    Ref<T> componentInChildren(bool alsoInactive = false) const;
    template <class T>
    std::vector<Ref<T>> componentsInChildren(bool alsoInactive = false) const;
    template <class T>
    Ref<T> componentInParents() const; // The search starts at this object.

    RunningRoutine startRoutine(Routine routine) { return Routines::start(Ref(this), std::move(routine)); }

private:
    friend class Component;
    friend class SceneTree;
    template <class Visit>
    bool visit(bool alsoInactive, const Visit& found) const; // Walks the subtree until `found` returns true.
    void attach(const Own<Component>& component);
    std::vector<Own<SceneObject>>& siblings() const;
    Own<SceneObject> leaveParent();
    void moved();
    void refreshPlace() const;

    std::string ownName;
    int ownId;
    LayerMask ownLayer = layerNamed("Default");
    Ref<SceneObject> owner;
    std::vector<Own<SceneObject>> below;
    std::vector<Own<Component>> parts;
    bool on = true;
    bool live = false;
    bool held = false; // True while a layout builds the object. It stays inactive until then.

    Vector3 position, rotation, scale{1, 1, 1};
    mutable Transform2 place;
    mutable float placeZ = 0;
    mutable bool placeIsOld = true;
    mutable uint32_t version = 0;
};

template <class T>
Ref<T> SceneObject::component() const
{
    for (const auto& part : parts)
        if (part->exists() || Lives::sweeping)
            if (auto* found = dynamic_cast<T*>(part.get())) return Ref<T>(found);
    return {};
}

template <class T>
Ref<T> SceneObject::getOrAddComponent()
{
    const Ref<T> present = component<T>();
    return present ? present : addComponent<T>();
}

template <class T>
std::vector<Ref<T>> SceneObject::components() const
{
    std::vector<Ref<T>> all;
    for (const auto& part : parts)
        if (part->exists() || Lives::sweeping)
            if (auto* found = dynamic_cast<T*>(part.get())) all.emplace_back(found);
    return all;
}

template <class Visit>
bool SceneObject::visit(bool alsoInactive, const Visit& found) const
{
    if (!alsoInactive && !live) return false;
    if (found(*this)) return true;
    for (const auto& child : below)
        if (child->visit(alsoInactive, found)) return true;
    return false;
}

template <class T>
Ref<T> SceneObject::componentInChildren(bool alsoInactive) const
{
    Ref<T> first;
    visit(alsoInactive, [&](const SceneObject& object) { return static_cast<bool>(first = object.component<T>()); });
    return first;
}

template <class T>
std::vector<Ref<T>> SceneObject::componentsInChildren(bool alsoInactive) const
{
    std::vector<Ref<T>> all;
    visit(alsoInactive, [&](const SceneObject& object) {
        for (const auto& found : object.components<T>()) all.push_back(found);
        return false;
    });
    return all;
}

template <class T>
Ref<T> SceneObject::componentInParents() const
{
    for (const SceneObject* object = this; object; object = object->owner.get())
        if (const Ref<T> found = object->component<T>()) return found;
    return {};
}

}
