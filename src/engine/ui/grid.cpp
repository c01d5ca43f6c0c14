#include "engine/ui/grid.h"

#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"

#include <algorithm>
#include <optional>

namespace quarrytide {

namespace {
PerRun<std::vector<Ref<ChildLayout>>> markedLayouts;
}

std::vector<Ref<SceneObject>> ChildLayout::sortedChildren() const
{
    auto children = object()->children();
    std::erase_if(children, [](const auto& child) { return !child->activeSelf(); });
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
    for (const auto& layout : std::exchange(*markedLayouts, {}))
        if (layout) guarded([&] { layout->reposition(); });
}

// ---- Grid ---------------------------------------------------------------------------------------------------------

void Grid::place(const std::vector<Ref<SceneObject>>& children)
{
    const int count = static_cast<int>(children.size()), limit = columns > 0 ? columns : std::max(count, 1);
    const int longest = std::min(count, limit), lines = (count + limit - 1) / limit;
    const int across = fillsDown ? lines : longest, down = fillsDown ? longest : lines;
    const Vector2 share = shareOf(pivot);
    const Vector2 first{-share.x * static_cast<float>(across - 1) * cellWidth,
        (1 - share.y) * static_cast<float>(down - 1) * cellHeight};
    for (int i = 0; i < count; ++i) {
        const int column = fillsDown ? i / limit : i % limit, row = fillsDown ? i % limit : i / limit;
        children[static_cast<size_t>(i)]->move(
            {first.x + static_cast<float>(column) * cellWidth, first.y - static_cast<float>(row) * cellHeight});
    }
}

// ---- Table --------------------------------------------------------------------------------------------------------

namespace {
void addBounds(
    const SceneObject& tree, const SceneObject& inUnitsOf, std::optional<std::pair<Vector2, Vector2>>& bounds)
{
    if (!tree.activeSelf()) return;
    for (const auto& widget : tree.components<Widget>()) {
        if (!widget->isEnabled()) continue;
        widget->layOut(); // labels may follow their text
        for (const Vector2 corner : widget->worldCorners()) {
            const Vector2 point = inUnitsOf.toLocal(corner);
            if (!bounds) bounds.emplace(point, point);
            auto& [low, high] = *bounds;
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
    }
    for (const auto& child : tree.children()) addBounds(*child, inUnitsOf, bounds);
}
}

Rect boundsOfWidgets(const SceneObject& tree, const SceneObject& inUnitsOf)
{
    std::optional<std::pair<Vector2, Vector2>> bounds;
    addBounds(tree, inUnitsOf, bounds);
    if (!bounds) return {};
    const auto& [low, high] = *bounds;
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Table::place(const std::vector<Ref<SceneObject>>& children)
{
    const size_t across = columns > 0 ? static_cast<size_t>(columns) : std::max<size_t>(children.size(), 1);
    std::vector<Rect> cells;
    std::vector<float> widths(across), heights((children.size() + across - 1) / across);
    for (size_t i = 0; i < children.size(); ++i) {
        const Rect cell = boundsOfWidgets(*children[i], *object());
        cells.push_back(cell);
        widths[i % across] = std::max(widths[i % across], cell.width + 2 * padding.x);
        heights[i / across] = std::max(heights[i / across], cell.height + 2 * padding.y);
    }
    float width = 0, height = 0;
    for (const float part : widths) width += part;
    for (const float part : heights) height += part;

    const Vector2 share = shareOf(pivot);
    float top = height * (1 - share.y);
    for (size_t row = 0; row < heights.size(); ++row) {
        float left = -width * share.x;
        for (size_t i = row * across; i < std::min(children.size(), (row + 1) * across); ++i) {
            const Vector2 middle{left + widths[i % across] / 2, top - heights[row] / 2};
            const Vector2 position = children[i]->localPosition();
            children[i]->move(position + middle - cells[i].centre());
            left += widths[i % across];
        }
        top -= heights[row];
    }
}

}
