#pragma once

#include "engine/scene/scene_object.h"

#include <functional>

namespace quarrytide {

// Builds the objects below a root and fills their components' fields. The root is inactive until the function returns.
using Layout = std::function<void(Ref<SceneObject> root)>;

// An object tree that can be made again and again. Its prototype never runs, but its components can be read.
class Template {
public:
    Template() = default; // An empty template, which instantiates nothing.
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
