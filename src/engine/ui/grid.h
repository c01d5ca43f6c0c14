#pragma once

#include "engine/core/engine_event.h"
#include "engine/ui/widget.h"

namespace quarrytide {

// Lays out the active children of its object: when it starts, at reposition(), and after a mark() in the layout step.
class ChildLayout : public Component {
public:
    enum class Order { OfChildren, ByName };

    EngineEvent<> onReposition;
    Order order = Order::OfChildren;
    int columns = 0; // 0: no limit

    void reposition();
    void mark();
    static void repositionMarked(); // the layout step's

    void start() override { reposition(); }

protected:
    std::vector<Ref<SceneObject>> sortedChildren() const;
    virtual void place(const std::vector<Ref<SceneObject>>& children) = 0;
};

// Cells of one size, filled line by line to the right and down, or column by column.
class Grid : public ChildLayout {
public:
    float cellWidth = 100, cellHeight = 100;
    bool fillsDown = false; // then "columns" limits the cells of a column
    Pivot pivot = Pivot::TopLeft; // the point of the whole grid that stands on the object; cells count by their centres

private:
    void place(const std::vector<Ref<SceneObject>>& children) override;
};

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
