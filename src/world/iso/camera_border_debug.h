#pragma once

#include "board/model/map_info.h"
#include "engine/scene/component.h"

namespace quarrytide {

class IsoInput;

// Gives a camera the borders that are marked below this object, so that a map can be looked at on its own.
class CameraBorderDebug : public Component {
public:
    Ref<IsoInput> input;

    static std::vector<SerCameraBorderInfo> readCameraBorder(Ref<SceneObject> parent);

    void start() override;
};

}
