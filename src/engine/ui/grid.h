#pragma once

#include "engine/ui/child_layout.h"

namespace quarrytide {

// Cells of one size, filled line by line to the right and down, or column by column.
class Grid : public ChildLayout {
public:
    float cellWidth = 100, cellHeight = 100;
    bool fillsDown = false; // Fills column by column. `columns` then limits the cells of one column.
    // The point of the grid that lies at the object's origin, measured between cell centres.
    Pivot pivot = Pivot::TopLeft;

private:
    void place(const std::vector<Ref<SceneObject>>& children) override;
};

}
