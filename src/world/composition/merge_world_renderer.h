#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class IsoInput;
class IsoMergeBasicAnimation;
class MergeUserInput;
class SnapshotHandler;

// The root of the template that shows a board and lets the player handle it.
class MergeWorldRenderer : public Component {
public:
    static constexpr auto TEMPLATE = "MergeWorldRenderer";
    static void layOut(Ref<SceneObject> root);

    Ref<IsoMergeBasicAnimation> mergeAnimation;
    Ref<MergeUserInput> userInput;
    Ref<IsoInput> isoInput;
    Ref<SnapshotHandler> snapshotHandler;
};

}
