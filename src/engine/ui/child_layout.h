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

}
