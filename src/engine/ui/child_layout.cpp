/*
 * Hands the active children, in the chosen order, to the subclass's place() and then raises
 * onReposition. mark() gathers layouts without duplicates, so several marks cost one pass in
 * repositionMarked().
 */
#include "engine/ui/child_layout.h"

#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"

#include <algorithm>

namespace quarrytide {

namespace {
PerRun<std::vector<Ref<ChildLayout>>> markedLayouts;
}

std::vector<Ref<SceneObject>> ChildLayout::sortedChildren() const
{
    auto children = object()->children();
    std::erase_if(children, [](const auto& child) { return !child->activeSelf(); });
    // The stable sort keeps children of equal name in their original order.
    if (order == Order::ByName) std::ranges::stable_sort(children, {}, [](const auto& child) { return child->name(); });
    return children;
}

void ChildLayout::reposition()
{
    place(sortedChildren());
    onReposition.Invoke();
}

void ChildLayout::mark()
{
    if (std::ranges::find(*markedLayouts, Ref(this)) == markedLayouts->end()) markedLayouts->emplace_back(this);
}

void ChildLayout::repositionMarked()
{
    // The list is emptied first, so marks made during this pass wait for the next one.
    for (const auto& layout : std::exchange(*markedLayouts, {}))
        if (layout) guarded([&] { layout->reposition(); });
}

}
