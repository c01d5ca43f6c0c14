#pragma once

#include "engine/core/engine_event.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/widget.h"

namespace quarrytide {

// A switch with a check mark.
class Toggle : public Component, public PointerListener {
public:
    EngineEvent<> onChange;
    Ref<Widget> mark; // The check mark. It is visible while the toggle is on.

    bool value() const { return on; }
    void setValue(bool value, bool notify = true); // raises onChange only on a change

    void created() override;
    void clicked() override { setValue(!on); }

private:
    bool on = false;
};

}
