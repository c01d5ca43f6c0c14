/*
 * Switches objects between named states. rebuildCache() works out which objects each variant has
 * to hide and where to find it by name. setState() stores the name, and refreshActiveStateView()
 * hides and shows the objects once start() has run. After a change to the variants, rebuildCache()
 * must run before the next switch.
 */
#include "shell/widgets/state_layout.h"

#include "engine/core/log.h"

#include <algorithm>

namespace quarrytide {

StateLayoutNode StateLayoutNode::at(Vector2 position) const
{
    // Works on a copy, so calls can be chained and a node can serve several states with different
    // changes.
    StateLayoutNode changed = *this;
    changed.changePosition = true;
    changed.localPosition = position;
    return changed;
}

StateLayoutNode StateLayoutNode::sized(int width, int height) const
{
    StateLayoutNode changed = *this;
    changed.changeSize = true;
    changed.size = {width, height};
    return changed;
}

StateLayoutNode StateLayoutNode::with(const Own<Picture>& picture) const
{
    StateLayoutNode changed = *this;
    changed.changeSprite = true;
    changed.sprite = picture;
    return changed;
}

void StateLayout::rebuildCache()
{
    variantsCache.clear();
    OrderedMap<int, Ref<SceneObject>> all;
    for (size_t i = 0; i < variants.size(); ++i) {
        StateLayoutVariant& variant = variants[i];
        // An index stays valid when the vector grows, where a pointer would not. If two variants
        // share a name, the later one is found.
        variantsCache[variant.id] = i;
        variant.visibleTransformIds.clear();
        variant.hideNodes.clear();
        for (const auto& node : variant.visibleNodes) {
            if (!node.transform) continue;
            variant.visibleTransformIds.push_back(node.transform->id());
            all.set(node.transform->id(), node.transform);
        }
    }
    // This needs the complete list, hence the second pass. If Full shows icon and label, and Timer
    // shows clock and label, Full hides the clock, Timer hides the icon, and neither hides the
    // label.
    for (StateLayoutVariant& variant : variants)
        for (const auto& [id, shownElsewhere] : all)
            if (std::ranges::find(variant.visibleTransformIds, id) == variant.visibleTransformIds.end())
                variant.hideNodes.push_back(shownElsewhere);
}

void StateLayout::setState(const std::string& name)
{
    // Setting the same state again does nothing; flush() applies it anew.
    if (name == active) return;
    active = name;
    if (isStartCalled) refreshActiveStateView();
}

void StateLayout::start()
{
    isStartCalled = true;
    refreshActiveStateView();
}

namespace {
void showNode(const StateLayoutNode& node, bool onlyVisibility)
{
    node.transform->setActive(true);
    if (onlyVisibility) return;
    // Nothing is put back on leaving a state. A label that one state moves to (20, 0) stays there
    // in the next, unless that one gives it a position too.
    if (node.changePosition) node.transform->setLocalPosition(node.localPosition);
    if (node.changeSize)
        if (const auto widget = node.transform->component<Widget>()) widget->setSize(node.size[0], node.size[1]);
    if (node.changeSprite)
        if (const auto sprite = node.transform->component<Sprite>()) sprite->picture = node.sprite;
}
}

void StateLayout::refreshActiveStateView() const
{
    // Without a state, the objects stay as they are.
    if (active.empty()) return;
    const auto found = variantsCache.find(active);
    if (found == variantsCache.end()) return logError("Missing layout state " + active);
    const StateLayoutVariant state = variants[found->second]; // waking objects may change the variants
    for (const auto& object : state.hideNodes)
        if (object) object->setActive(false);
    for (const auto& node : state.visibleNodes)
        if (node.transform) showNode(node, debugOnlyVisibility);
}

}
