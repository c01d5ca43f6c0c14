#pragma once

#include "engine/ui/child_layout.h"

namespace quarrytide {

// Rows and columns as large as what they hold.
class Table : public ChildLayout {
public:
    Vector2 padding; // around each cell
    Pivot pivot = Pivot::TopLeft;

private:
    void place(const std::vector<Ref<SceneObject>>& children) override;
};

// What the active widgets of a tree cover, in the units of another object; without any it is empty.
Rect boundsOfWidgets(const SceneObject& tree, const SceneObject& inUnitsOf);

}
