#pragma once

#include "engine/scene/scene_object.h"

#include <functional>

namespace quarrytide {

// Builds the tree below an object that sleeps until the function returns, and fills the components' fields.
using Layout = std::function<void(Ref<SceneObject> root)>;

struct UnknownScene : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A scene on its way. Its objects appear in a later frame than the call that started the load.
class SceneLoad {
public:
    float progress() const; // up to 0.9 while activation is held back, 1 when the scene is alive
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
    static bool knows(const std::string& name);
    static SceneLoad load(const std::string& name, Activation activation = Activation::AtOnce);
    static std::vector<Ref<SceneObject>> loaded(); // in the order of loading

    static void step(); // the frame loop's: advances the loads and brings allowed ones to life
};

// An object tree that can be made again and again. Its prototype never runs, but its components can be read.
class Template {
public:
    Template() = default; // none
    Template(std::string name)
        : name(std::move(name))
    {
    }
    static void add(std::string name, Layout layout);

    explicit operator bool() const;
    Ref<SceneObject> prototype() const;
    template <class T>
    Ref<T> component() const
    {
        const auto object = prototype();
        return object ? object->component<T>() : Ref<T>();
    }
    // A living copy below the parent, at its origin; none when nobody knows the template.
    Ref<SceneObject> instantiate(Ref<SceneObject> parent) const;
    template <class T>
    Ref<T> instantiate(Ref<SceneObject> parent) const
    {
        const auto object = instantiate(parent);
        return object ? object->component<T>() : Ref<T>();
    }
    friend bool operator==(const Template&, const Template&) = default;

private:
    std::string name;
};

}
