#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class Label;

// A badge with a number of requests. Each update of the player record clears it.
class CounterRequests : public Component {
public:
    // Set by the layout.
    Ref<SceneObject> counterParent;
    Ref<Label> counterLabel;

    void setCount(int count); // The badge hides below 1.

    void created() override { setCount(0); }
    void enabled() override;
    void disabled() override;
};

}
