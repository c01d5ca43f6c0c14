#pragma once

#include "engine/scene/component.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

// The device's way back: its back button, or Escape. Made at its first use; it outlasts all scenes.
class DeviceInput : public Component {
public:
    static DeviceInput& Instance();
    Subject<> onBackPressed; // once a press

    void everyFrame() override;
};

}
