/*
 * Works out which objects are live, runs component callbacks in a fixed order and frees what was
 * destroyed. refreshActive() decides and hands over to wake() or sleep(), which descend the tree;
 * wake() queues components for startPass(), and frame and late callbacks pass over those not yet
 * started. A callback can change the tree while it is being walked, so the walks use copies or
 * indexes and test again before they call. The callback lists hold raw pointers, so sweep() must
 * drop dead entries before it releases the owners.
 */
#include "engine/scene/scene_tree.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"

#include <algorithm>

namespace quarrytide {

SceneTree::State& SceneTree::state()
{
    static PerRun<State> tree;
    return *tree;
}

std::vector<Ref<SceneObject>> SceneTree::roots()
{
    return {state().roots.begin(), state().roots.end()};
}

void SceneTree::enlist(Component& component)
{
    // Numbers rise in the order of enlisting, and startPass() sorts by them.
    component.number = ++state().lastComponent;
    const auto has = [&](Component::Callback callback) { return (component.callbacks & callback) != 0; };
    if (has(Component::Frame)) state().everyFrame[static_cast<size_t>(component.group)].push_back(&component);
    if (has(Component::Late)) state().late.push_back(&component);
    if (has(Component::Paused)) state().paused.push_back(&component);
    if (has(Component::Focused)) state().focused.push_back(&component);
}

// ---- Activation ---------------------------------------------------------------------------------------------------

void SceneTree::refreshActive(SceneObject& object)
{
    const bool parentLives = object.owner ? object.owner->live : true;
    // An object without an owner counts as having a live parent. An unchanged result returns
    // early, so calling this again doesn't repeat enabled() or disabled().
    const bool live = parentLives && object.on && !object.held && object.exists();
    if (live == object.live) return;
    if (live)
        wake(object);
    else
        sleep(object);
}

void SceneTree::wake(SceneObject& object)
{
    // Set before the parts wake, because wake(Component&) refuses a component whose host isn't
    // live. The lists are copied since a callback may change them. It may also put this object to
    // sleep or move a child elsewhere, hence the tests in each turn.
    object.live = true;
    for (const auto& part : std::vector(object.parts))
        if (object.live && object.exists()) wake(*part);
    for (const auto& child : std::vector(object.below))
        if (object.live && object.exists() && child->owner.get() == &object) refreshActive(*child);
}

void SceneTree::wake(Component& component)
{
    if (!component.exists()) return;
    // created() runs once, even for a component that is switched off. It may destroy, disable or
    // already wake its own component, so the conditions are tested after it.
    if (!std::exchange(component.wasCreated, true)) guarded([&] { component.created(); });
    if (!component.exists() || component.live || !component.on || !component.host || !component.host->live) return;
    component.live = true;
    // A component that sleeps and wakes again before its first start is queued twice; startPass()
    // drops the second entry.
    if (!component.wasStarted) state().toStart.emplace_back(&component);
    guarded([&] { component.enabled(); });
}

void SceneTree::sleep(SceneObject& object)
{
    // Cleared first, so that refreshActive() finds each child's parent no longer live and sends
    // the child to sleep too.
    object.live = false;
    Routines::stopAllOf(object);
    for (const auto& part : std::vector(object.parts)) sleep(*part);
    for (const auto& child : std::vector(object.below)) refreshActive(*child);
}

void SceneTree::sleep(Component& component)
{
    if (std::exchange(component.live, false)) guarded([&] { component.disabled(); });
}

// ---- Steps of a frame ---------------------------------------------------------------------------------------------

void SceneTree::startPass()
{
    // Takes the whole queue, so components that a start() wakes wait for the next pass.
    auto newcomers = std::exchange(state().toStart, {});
    // Empty references must go before the sort, whose projection dereferences them.
    std::erase_if(newcomers, [](const auto& component) { return !component; });
    std::ranges::sort(newcomers, {}, [](const auto& component) { return component->number; });
    for (const auto& component : newcomers) {
        // wasStarted is set last in this test: a component that sleeps now keeps it false, and its
        // next wake() queues it again.
        if (!component || !component->live || std::exchange(component->wasStarted, true)) continue;
        guarded([&] { component->start(); });
    }
}

void SceneTree::startUntilNoneIsLeft()
{
    while (!state().toStart.empty()) startPass();
}

void SceneTree::frameCallbacks()
{
    for (auto& group : state().everyFrame) {
        const size_t count = group.size(); // those that join now have their first callback in the next frame
        // An index stays valid when a callback makes the list grow and reallocate; an iterator
        // would not.
        for (size_t i = 0; i < count; ++i) {
            Component& component = *group[i];
            if (component.live && component.wasStarted && component.exists()) guarded([&] { component.everyFrame(); });
        }
    }
}

void SceneTree::lateCallbacks()
{
    const size_t count = state().late.size();
    for (size_t i = 0; i < count; ++i) {
        Component& component = *state().late[i];
        if (component.live && component.wasStarted && component.exists()) guarded([&] { component.late(); });
    }
}

void SceneTree::pause(bool pause)
{
    static constexpr PauseRole onPause[] = {PauseRole::Ticker, PauseRole::Usual, PauseRole::TimeTracker};
    // Resuming isn't the reverse of pausing: TimeTracker moves from last to first, while Ticker
    // stays ahead of Usual.
    static constexpr PauseRole onResume[] = {PauseRole::TimeTracker, PauseRole::Ticker, PauseRole::Usual};
    for (const PauseRole role : pause ? onPause : onResume) {
        const size_t count = state().paused.size();
        for (size_t i = 0; i < count; ++i) {
            Component& component = *state().paused[i];
            if (component.role == role && component.live && component.exists())
                guarded([&] { component.paused(pause); });
        }
    }
}

void SceneTree::focus(bool focus)
{
    const size_t count = state().focused.size();
    for (size_t i = 0; i < count; ++i) {
        Component& component = *state().focused[i];
        if (component.live && component.exists()) guarded([&] { component.focused(focus); });
    }
}

// ---- Destruction --------------------------------------------------------------------------------------------------

void SceneTree::endLives(SceneObject& object)
{
    object.endLife();
    for (const auto& part : object.parts) part->endLife();
    for (const auto& child : object.below) endLives(*child);
}

void SceneTree::tellDestroyed(const Destroyed& destroyed)
{
    // Owning copies, gathered before the first callback, keep the components alive and the
    // selection fixed.
    std::vector<Own<Component>> all;
    const auto collect = [&all](const SceneObject& object, const auto& self) -> void {
        all.insert(all.end(), object.parts.begin(), object.parts.end());
        for (const auto& child : object.below) self(*child, self);
    };
    if (destroyed.object)
        collect(*destroyed.object, collect);
    else
        all.push_back(destroyed.component);

    const bool outer = std::exchange(Lives::sweeping, true);
    // A separate loop, so that every disabled() of the group comes before its first destroyed().
    for (const auto& component : all) sleep(*component);
    for (const auto& component : all)
        if (component->wasCreated) guarded([&] { component->destroyed(); });
    Lives::sweeping = outer;
}

void SceneTree::sweep()
{
    // Repeats because a callback may destroy further objects, which land in the emptied list.
    while (!state().destroyed.empty())
        for (auto& destroyed : std::exchange(state().destroyed, {})) {
            tellDestroyed(destroyed);
            state().remains.push_back(std::move(destroyed));
        }
    if (state().remains.empty()) return;

    const auto forget = [](auto& list) {
        std::erase_if(list, [](Component* component) { return !component->exists(); });
    };
    for (auto& group : state().everyFrame) forget(group);
    forget(state().late);
    forget(state().paused);
    forget(state().focused);
    // Taken out of the state first, so remains is already empty when the owners are released at
    // the end of the scope.
    const auto freed = std::exchange(state().remains, {});
}

// ---- Building -----------------------------------------------------------------------------------------------------

Own<SceneObject> SceneTree::buildHeld(const std::string& name, const std::function<void(Ref<SceneObject>)>& layout)
{
    auto object = make<SceneObject>(name);
    object->held = true;
    try {
        layout(object);
    } catch (...) {
        object->destroy(); // the lists of callbacks name its components already
        throw;
    }
    return object;
}

Ref<SceneObject> SceneTree::adopt(const Own<SceneObject>& built, Ref<SceneObject> parent)
{
    built->owner = parent;
    built->siblings().push_back(built);
    built->moved();
    // Must come before refreshActive(), which keeps a held object from becoming live.
    built->held = false;
    refreshActive(*built);
    return built;
}

}
