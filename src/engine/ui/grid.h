#pragma once

#include "engine/ui/child_layout.h"

namespace quarrytide {

// Cells of one size, filled line by line to the right and down, or column by column.
class Grid : public ChildLayout {
public:
    float cellWidth = 100, cellHeight = 100;
    bool fillsDown = false; // then "columns" limits the cells of a column
    Pivot pivot = Pivot::TopLeft; // the point of the whole grid that stands on the object; cells count by their centres

private:
    void place(const std::vector<Ref<SceneObject>>& children) override;
};

}
