#pragma once

#include "engine/scene/template.h"

namespace quarrytide {

struct UnknownScene : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A scene on its way. Its objects appear in a later frame than the call that started the load.
class SceneLoad {
public:
    float progress() const; // Stops at 0.9 while activation is held back, and is 1 once the scene is active.
    void allowActivation() const;
    // The scene's root. Fails when nobody knows the name or its layout threw.
    Task<Ref<SceneObject>> done() const;

    struct State;

private:
    friend class Scenes;
    std::shared_ptr<State> state;
};

enum class Activation { AtOnce, Held };

// Scenes by name; several may be loaded at once, each with one root object. Destroying the root unloads the scene.
class Scenes {
public:
    static void add(std::string name, Layout layout);
    static SceneLoad load(const std::string& name, Activation activation = Activation::AtOnce);
    static std::vector<Ref<SceneObject>> loaded(); // The roots of the loaded scenes, in the order of loading.

    static void step(); // Advances the loads and activates the finished scenes. The frame loop calls it.
};

}
