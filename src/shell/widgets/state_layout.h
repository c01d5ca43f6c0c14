#pragma once

#include "engine/core/enum_name.h"
#include "engine/core/ordered_map.h"
#include "engine/ui/sprite.h"

#include <map>

namespace quarrytide {

// An object that a state shows, and what the state changes about it.
struct StateLayoutNode {
    Ref<SceneObject> transform;
    bool changePosition = false;
    Vector3 localPosition;
    bool changeSize = false;
    std::array<int, 2> size{}; // width and height
    bool changeSprite = false;
    Own<Picture> sprite;

    StateLayoutNode(Ref<SceneObject> shown)
        : transform(std::move(shown))
    {
    }
    template <std::derived_from<Component> T>
    StateLayoutNode(const Ref<T>& part)
        : StateLayoutNode(part->object())
    {
    }
    StateLayoutNode at(Vector2 position) const;
    StateLayoutNode sized(int width, int height) const;
    StateLayoutNode with(const Own<Picture>& picture) const;
};

struct StateLayoutVariant {
    std::string id;
    std::vector<StateLayoutNode> visibleNodes;
    std::vector<Ref<SceneObject>> hideNodes; // The objects that only other states show. rebuildCache() fills the list.
    std::vector<int> visibleTransformIds;
};

// Switches a piece of interface between named looks. Each state shows its own objects and hides those of all others;
// objects that no state names are left alone. States are named after the members of an enumeration:
//
//     states->add(EnergyState::Full, {fullIcon, label});
//     states->add(EnergyState::Timer, {clock, StateLayoutNode(label).at({20, 0})});
//     ...
//     states->setState(EnergyState::Timer);
class StateLayout : public Component {
public:
    std::vector<StateLayoutVariant> variants;
    bool debugOnlyVisibility = false; // When set, states only show and hide objects, and change nothing else.

    template <class E>
        requires std::is_enum_v<E>
    void add(E state, std::vector<StateLayoutNode> shown)
    {
        variants.push_back({enumName(state), std::move(shown), {}, {}});
    }

    void setState(const std::string& name); // A state that is set before start() is applied at start().
    template <class E>
        requires std::is_enum_v<E>
    void setState(E state) // A value that is no member of the enumeration selects no state.
    {
        const std::string name = enumName(state);
        setState(enumValue<E>(name) ? name : "");
    }
    const std::string& activeState() const { return active; }
    void flush() { refreshActiveStateView(); }
    void rebuildCache(); // Call it after changing the variants.

    void created() override { rebuildCache(); }
    void start() override;

private:
    void refreshActiveStateView() const;

    std::string active;
    std::map<std::string, size_t> variantsCache; // The index of each variant, by its name.
    bool isStartCalled = false;
};

}
