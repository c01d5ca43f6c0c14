/*
 * Puts a counter on a scene object of its own. The overrides hand out the amount that the test has
 * set and append each number to be displayed to a list.
 */
#pragma once

#include "shell/widgets/consumable_auto_update.h"
#include "world/art/hud/icons.h"
#include "world/feedback/flying_prizes.h"

namespace quarrytide {

// A counter whose real amount the test sets, and which remembers each number that it has shown.
class PlainCounter : public ConsumableAutoUpdate {
public:
    static Ref<PlainCounter> addTo(Ref<SceneObject> parent, Vector2 position)
    {
        const auto object = SceneObject::create("Counter", parent);
        object->move(position);
        object->addComponent<Widget>();
        return object->addComponent<PlainCounter>();
    }

    Template piece = FlyingPrizes::of(Icon::Banknotes);
    std::vector<int> shown;

    // The amount is raised before updateCount() runs, so getCurrentCount() gives the new sum by
    // then.
    void credit(int added) { updateCount(amount += added); }

private:
    Template flyingPrizePrefab() const override { return piece; }
    int getCurrentCount() override { return amount; }
    void updateDisplay(int count) override { shown.push_back(count); }

    int amount = 0;
};

}
