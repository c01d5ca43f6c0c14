/*
 * Builds object trees from named layouts, either as a cached prototype that stays held or as a
 * fresh copy that joins the tree. Copies come from running the layout again, so changes to the
 * prototype don't reach them.
 */
#include "engine/scene/template.h"

#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"

#include <map>

namespace quarrytide {

namespace {
PerRun<std::map<std::string, Layout>> templates;
PerRun<std::map<std::string, Own<SceneObject>>> prototypes;
}

void Template::add(std::string name, Layout layout)
{
    (*templates)[std::move(name)] = std::move(layout);
}
Template::operator bool() const
{
    return templates->contains(name);
}

Ref<SceneObject> Template::prototype() const
{
    if (!*this) return {};
    auto& known = (*prototypes)[name];
    // If the layout throws, the entry stays empty and the next call builds again.
    if (!known) known = SceneTree::buildHeld(name, templates->at(name));
    return known;
}

Ref<SceneObject> Template::instantiate(Ref<SceneObject> parent) const
{
    if (!*this) return {};
    const auto copy = SceneTree::buildHeld(name, [&, layout = templates->at(name)](Ref<SceneObject> root) {
        if (parent) root->setLayer(parent->layer()); // as for any new object; the layout may choose another one
        layout(root);
    });
    // Overrides what the layout gave the root; its scale is kept.
    copy->setLocalPosition({});
    copy->setLocalRotation({});
    return SceneTree::adopt(copy, parent);
}

}
