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
    static void startUntilNoneIsLeft(); // also those that a start() has brought to life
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
        Own<SceneObject> object; // with all below it
        Own<Component> component; // or one component alone
    };
    struct State {
        std::vector<Own<SceneObject>> roots;
        std::vector<Ref<Component>> toStart;
        std::array<std::vector<Component*>, 4> everyFrame; // by group
        std::vector<Component*> late, paused, focused;
        std::vector<Destroyed> destroyed;
        std::vector<Destroyed> remains; // told, and freed when no list names them any more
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
    // A tree that sleeps in its builder's hands, until it is adopted.
    static Own<SceneObject> buildHeld(const std::string& name, const std::function<void(Ref<SceneObject>)>& layout);
    static Ref<SceneObject> adopt(const Own<SceneObject>& built, Ref<SceneObject> parent);
};

template <class T>
std::vector<Ref<T>> SceneTree::componentsInScenes(bool alsoInactive)
{
    std::vector<Ref<T>> all;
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
