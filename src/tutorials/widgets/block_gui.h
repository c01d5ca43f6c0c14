#pragma once

#include "engine/core/object.h"

#include <vector>

namespace quarrytide {

class BoxCollider;
class ISubjectContext;
class SceneObject;

// Switches off every click area below an object until a context ends. The context keeps the blocker alive:
//
//     make<BlockGUI>(context, scene->object())->ignoreLayer(marketButton->object());
class BlockGUI : public Object {
public:
    BlockGUI(Ref<ISubjectContext> context, Ref<SceneObject> parent);
    void made() override;

    void blockLayer(Ref<SceneObject> parent); // Areas that are off already stay off afterwards.
    void ignoreLayer(Ref<SceneObject> layer); // Switches all areas below the object on.
    void unblockGUI();

private:
    Ref<ISubjectContext> context;
    std::vector<Ref<BoxCollider>> colliders;
};

}
