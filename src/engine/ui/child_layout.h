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
    int columns = 0; // The number of columns, or 0 for no limit.

    void reposition();
    void mark();
    static void repositionMarked(); // The frame's layout step calls it.

    void start() override { reposition(); }

protected:
    std::vector<Ref<SceneObject>> sortedChildren() const;
    virtual void place(const std::vector<Ref<SceneObject>>& children) = 0;
};

}
