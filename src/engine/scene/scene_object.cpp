/*
 * Keeps the scene tree's nodes: their components, their place among parents and children, and
 * their transforms. Structural changes move the owning pointer from one list to another and then
 * let SceneTree work out what is active. Destroying takes a thing out of its list, ends its life
 * so that every Ref reads as none, and queues it for its last callbacks. World transforms are
 * computed lazily: setters mark the subtree as old through moved(), and refreshPlace() rebuilds a
 * place when somebody reads it, ancestors first.
 */
#include "engine/scene/scene_object.h"

#include "engine/scene/scene_tree.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
float wrapped(float degrees)
{
    // fmod keeps the sign: 450 gives 90, but -90 stays -90 and becomes 270 below.
    const float rest = std::fmod(degrees, 360.0f);
    return rest < 0 ? rest + 360 : rest;
}
Vector3 wrapped(Vector3 degrees)
{
    return {wrapped(degrees.x), wrapped(degrees.y), wrapped(degrees.z)};
}
}

// ---- Components ---------------------------------------------------------------------------------------------------

void Component::setEnabled(bool enable)
{
    // The flag is stored in any case. Only a real change on an active object wakes or puts to
    // sleep the component.
    if (std::exchange(on, enable) == enable || !exists() || !host || !host->active()) return;
    if (enable)
        SceneTree::wake(*this);
    else
        SceneTree::sleep(*this);
}

void Component::destroy()
{
    if (!exists()) return;
    auto& parts = host->parts;
    const auto place = std::ranges::find_if(parts, [this](const auto& part) { return part.get() == this; });
    // Keeps the component alive past the erase(), which might otherwise drop its last owner while
    // this method runs.
    const Own<Component> self = *place;
    parts.erase(place);
    endLife();
    SceneTree::state().destroyed.push_back({{}, self});
}

void SceneObject::attach(const Own<Component>& component)
{
    // The host and the list entry come before wake(), so that callbacks can use object() and find
    // the component.
    component->host = Ref(this);
    parts.push_back(component);
    SceneTree::enlist(*component);
    if (live) SceneTree::wake(*component);
}

// ---- The tree -----------------------------------------------------------------------------------------------------

SceneObject::SceneObject(std::string name)
    : ownName(std::move(name))
    , ownId(++SceneTree::state().lastId)
{
}

Ref<SceneObject> SceneObject::create(std::string name, Ref<SceneObject> parent)
{
    const auto object = make<SceneObject>(std::move(name));
    object->owner = parent;
    // Inherited only at creation; setParent() leaves the layer as it is.
    if (parent) object->ownLayer = parent->ownLayer;
    (parent ? parent->below : SceneTree::state().roots).push_back(object);
    SceneTree::refreshActive(*object);
    return object;
}

std::string SceneObject::text() const
{
    return fmt::format("{} ({})", ownName, ownId);
}

std::vector<Ref<SceneObject>> SceneObject::children() const
{
    return {below.begin(), below.end()};
}

Ref<SceneObject> SceneObject::child(size_t index) const
{
    return index < below.size() ? Ref<SceneObject>(below[index]) : Ref<SceneObject>();
}

Ref<SceneObject> SceneObject::find(const std::string& name) const
{
    // Goes depth first: a child, then all below it, then the next child. The object itself isn't
    // compared.
    for (const auto& child : below) {
        if (child->ownName == name) return child;
        if (const auto found = child->find(name)) return found;
    }
    return {};
}

bool SceneObject::isInside(const SceneObject& other) const
{
    for (const SceneObject* object = this; object; object = object->owner.get())
        if (object == &other) return true;
    return false;
}

std::vector<Own<SceneObject>>& SceneObject::siblings() const
{
    return owner ? owner->below : SceneTree::state().roots;
}

// Hands the owning pointer to the caller, who must hold it for as long as the object is needed.
// `owner` still names the old parent afterwards.
Own<SceneObject> SceneObject::leaveParent()
{
    auto& all = siblings();
    const auto place = std::ranges::find_if(all, [this](const auto& object) { return object.get() == this; });
    if (place == all.end()) return ownOf(*this); // a template, or still in its builder's hands
    const Own<SceneObject> self = *place;
    all.erase(place);
    return self;
}

void SceneObject::setParent(Ref<SceneObject> newParent, bool keepWorldPlace)
{
    if (!exists()) return;
    // Such a move would cut a ring of objects off from the roots. isInside() counts the object
    // itself, so it can't become its own parent either.
    if (newParent && newParent->isInside(*this)) throw std::logic_error(text() + " can't move into its own child");
    // Read before the move, while `owner` is still the old parent.
    const Vector3 oldPosition = worldPosition(), oldRotation = worldRotation(), oldScale = worldScale();
    const Own<SceneObject> self = leaveParent();
    owner = newParent;
    siblings().push_back(self);
    // The setters below return early if a local value happens to stay the same, yet the world
    // place may differ under the new parent.
    moved();
    if (keepWorldPlace) {
        const Vector3 outer = owner ? owner->worldScale() : Vector3{1, 1, 1};
        // A world scale of 2 under a parent of 4 becomes a local 0.5. Nothing can make up for a
        // parent scale of 0, so the value is then taken as it is.
        const auto ratio = [](float whole, float outer) { return outer == 0 ? whole : whole / outer; };
        setWorldPosition(oldPosition);
        setWorldRotation(oldRotation);
        setLocalScale({ratio(oldScale.x, outer.x), ratio(oldScale.y, outer.y), ratio(oldScale.z, outer.z)});
    }
    // The new ancestors may be active where the old ones weren't, or the other way round.
    SceneTree::refreshActive(*this);
}

void SceneObject::surviveSceneChanges()
{
    if (owner) setParent({});
}

void SceneObject::setActive(bool active)
{
    // `on` is the object's own wish; `live` also depends on its ancestors and is left to
    // refreshActive().
    on = active;
    SceneTree::refreshActive(*this);
}

void SceneObject::destroy()
{
    if (!exists()) return;
    const Own<SceneObject> self = leaveParent();
    SceneTree::endLives(*this);
    SceneTree::state().destroyed.push_back({self, {}});
}

void SceneObject::destroyNow()
{
    if (!exists()) return;
    const SceneTree::Destroyed self{leaveParent(), {}};
    SceneTree::endLives(*this);
    SceneTree::tellDestroyed(self);
    // Not freed here, because a caller further up may be one of the object's own methods.
    SceneTree::state().remains.push_back(self);
}

void SceneObject::destroyChildren()
{
    // Loops over a copy, since each destroy() takes the child out of `below`.
    for (const auto& child : std::vector(below)) child->destroy();
}

void SceneObject::setLayer(LayerMask layer, bool withChildren)
{
    ownLayer = layer;
    if (withChildren)
        for (const auto& child : below) child->setLayer(layer, true);
}

// ---- The place ----------------------------------------------------------------------------------------------------

void SceneObject::moved()
{
    // This holds because refreshPlace() brings the ancestors up to date before the object itself.
    if (placeIsOld) return; // then all below it are old, too
    placeIsOld = true;
    for (const auto& child : below) child->moved();
}

void SceneObject::refreshPlace() const
{
    if (!placeIsOld) return;
    // A turn about the x or y axis foreshortens what stands on the object.
    const float width = scale.x * std::cos(radians(rotation.y)), height = scale.y * std::cos(radians(rotation.x));
    // With scale.x at 2, a rotation.y of 60 gives a width of 1, and one of 180 gives -2, which
    // mirrors the object.
    place = Transform2::turned(rotation.z, position);
    place.right = place.right * width;
    place.up = place.up * height;
    placeZ = position.z;
    if (owner) {
        // worldTransform() refreshes the owner, so it must come before the next line reads the
        // owner's placeZ.
        place = owner->worldTransform() * place;
        placeZ = owner->placeZ + position.z * owner->worldScale().z;
    }
    placeIsOld = false;
    // Counts refreshes, not setter calls: three moves between two reads raise it by one.
    ++version;
}

const Transform2& SceneObject::worldTransform() const
{
    refreshPlace();
    // Refers to the cached place, whose content changes when a later read refreshes it.
    return place;
}

uint32_t SceneObject::placeVersion() const
{
    refreshPlace();
    return version;
}

void SceneObject::setLocalPosition(Vector3 value)
{
    // An unchanged value keeps the subtree's cached places and their versions.
    if (position == value) return;
    position = value;
    moved();
}

void SceneObject::setLocalScale(Vector3 value)
{
    if (scale == value) return;
    scale = value;
    moved();
}

void SceneObject::setLocalRotation(Vector3 degrees)
{
    // Compares wrapped angles, so that 370 on an object at 10 changes nothing.
    if (rotation == wrapped(degrees)) return;
    rotation = wrapped(degrees);
    moved();
}

Vector3 SceneObject::worldPosition() const
{
    refreshPlace();
    return {place.origin.x, place.origin.y, placeZ};
}

void SceneObject::setWorldPosition(Vector3 value)
{
    setLocalPosition(owner ? owner->toLocal(value) : value);
}

Vector3 SceneObject::worldRotation() const
{
    // Adds the angles axis by axis: 20 inside an owner at 350 reads as 10.
    return owner ? wrapped(owner->worldRotation() + rotation) : rotation;
}

void SceneObject::setWorldRotation(Vector3 degrees)
{
    // May be negative, which setLocalRotation() wraps: 10 inside an owner at 350 gives -340,
    // stored as 20.
    setLocalRotation(owner ? degrees - owner->worldRotation() : degrees);
}

Vector3 SceneObject::worldScale() const
{
    if (!owner) return scale;
    const Vector3 outer = owner->worldScale();
    // Plain products per axis; the foreshortening by rotation shows only in worldTransform().
    return {outer.x * scale.x, outer.y * scale.y, outer.z * scale.z};
}

Vector3 SceneObject::toWorld(Vector3 local) const
{
    const Vector2 flat = worldTransform().apply(local);
    // placeZ is current here because worldTransform() has just refreshed it.
    return {flat.x, flat.y, placeZ + local.z * worldScale().z};
}

Vector3 SceneObject::toLocal(Vector3 world) const
{
    const Vector2 flat = worldTransform().undo(world);
    const float depth = worldScale().z;
    // With placeZ at 10 and a depth of 2, a world z of 16 gives 3. A flattened object has no
    // inverse, so it answers 0 instead of dividing by zero.
    return {flat.x, flat.y, depth == 0 ? 0 : (world.z - placeZ) / depth};
}

}
