/*
 * Works out the cell of each child from its index and moves it there, counting from the corner
 * cell that the pivot sets.
 */
#include "engine/ui/grid.h"

#include <algorithm>

namespace quarrytide {

void Grid::place(const std::vector<Ref<SceneObject>>& children)
{
    // At least 1, as an empty grid would otherwise divide by zero.
    const int count = static_cast<int>(children.size()), limit = columns > 0 ? columns : std::max(count, 1);
    // Rounds up: 7 children with a limit of 3 make (7 + 2) / 3 = 3 lines.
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

}
