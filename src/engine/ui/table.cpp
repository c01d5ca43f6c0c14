/*
 * Measures what widgets cover and arranges children in a grid by these measurements.
 * Table::place() gets the bounds of each child in the table's own units, finds the widest cell of
 * each column and the highest of each row, and then moves the children to the middle of their
 * cells. The bounds come from a walk through the tree that collects the corners of enabled
 * widgets.
 */
#include "engine/ui/table.h"

#include <algorithm>
#include <optional>

namespace quarrytide {

namespace {
// An inactive object hides its whole subtree, while a disabled widget leaves out only itself. The
// bounds stay unset until the first corner, so the origin is not included by mistake.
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
    // Without a column count everything goes into one row. The minimum of 1 prevents a division by
    // zero when there are no children.
    const size_t across = columns > 0 ? static_cast<size_t>(columns) : std::max<size_t>(children.size(), 1);
    std::vector<Rect> cells;
    // The number of rows is rounded up: 7 children in 3 columns need (7 + 2) / 3 = 3.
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
    // Rows go down from here, as y grows upwards. With a share of {0, 1} the table starts at its
    // origin and extends to the right and down.
    float top = height * (1 - share.y);
    for (size_t row = 0; row < heights.size(); ++row) {
        float left = -width * share.x;
        for (size_t i = row * across; i < std::min(children.size(), (row + 1) * across); ++i) {
            const Vector2 middle{left + widths[i % across] / 2, top - heights[row] / 2};
            const Vector2 position = children[i]->localPosition();
            // The centre of the bounds can lie away from the child's origin, so the child moves by
            // the difference between the two middles.
            children[i]->move(position + middle - cells[i].centre());
            left += widths[i % across];
        }
        top -= heights[row];
    }
}

}
