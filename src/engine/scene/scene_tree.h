#pragma once

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

#include <array>
#include <functional>

namespace quarrytide {

// All objects of the run and the order in which their callbacks run. Game code talks to SceneObject; the frame loop
// calls the steps.
class SceneTree {
public:
    static std::vector<Ref<SceneObject>> roots();
    template <class T>
    static std::vector<Ref<T>> componentsInScenes(bool alsoInactive = false);

    static void startPass();
    static void startUntilNoneIsLeft(); // Also starts the components that those start() calls create.
    static void frameCallbacks();
    static void lateCallbacks();
    static void sweep();
    static void pause(bool pause);
    static void focus(bool focus);

private:
    friend class SceneObject;
    friend class Component;
    friend class Scenes;
    friend class Template;

    struct Destroyed {
        Own<SceneObject> object; // A destroyed object with its descendants.
        Own<Component> component; // A component that was destroyed on its own.
    };
    struct State {
        std::vector<Own<SceneObject>> roots;
        std::vector<Ref<Component>> toStart;
        std::array<std::vector<Component*>, 4> everyFrame; // One list for each FrameGroup.
        std::vector<Component*> late, paused, focused;
        std::vector<Destroyed> destroyed;
        std::vector<Destroyed> remains; // Their callbacks have run. They are freed once no list points to them.
        int lastId = 0;
        int lastComponent = 0;
    };
    static State& state();

    static void enlist(Component& component);
    static void refreshActive(SceneObject& object);
    static void wake(SceneObject& object);
    static void wake(Component& component);
    static void sleep(SceneObject& object);
    static void sleep(Component& component);
    static void endLives(SceneObject& object);
    static void tellDestroyed(const Destroyed& destroyed);
    // Runs the layout on a new object outside the tree. The object stays inactive until adopt() puts it into the tree.
    static Own<SceneObject> buildHeld(const std::string& name, const std::function<void(Ref<SceneObject>)>& layout);
    static Ref<SceneObject> adopt(const Own<SceneObject>& built, Ref<SceneObject> parent);
};

template <class T>
std::vector<Ref<T>> SceneTree::componentsInScenes(bool alsoInactive)
{
    std::vector<Ref<T>> all;
    if constexpr (std::is_final_v<T>)
        if (Component::count<T> == 0) return all; // Most searches are for something that isn't there just now.
    for (const auto& root : roots())
        if (root && (alsoInactive || root->active()))
            for (const auto& found : root->template componentsInChildren<T>(alsoInactive)) all.push_back(found);
    return all;
}

// Calls back and logs what is thrown, so that the next one runs.
template <class Callback>
void guarded(const Callback& callback)
{
    try {
        callback();
    } catch (...) {
        logException(std::current_exception());
    }
}

}
