#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <string>

namespace quarrytide {

class CellContentWidget;
class IRenderingApi;
class SceneObject;
class UTweenable;
class UTweenManager;

// Carries something over the board that belongs to no cell, such as a balloon or a parcel. Positions are on the board.
class FloatingNode {
public:
    static constexpr float DESTROY_DURATION = 0.3f; // In seconds.

    Vector3 currentPosition() const;
    // Each node bobs at a pace of its own. Nothing happens once it is gone, since a finger may still hold the view.
    void startBobbing();

protected:
    FloatingNode(const IRenderingApi& api, Ref<SceneObject> parent, const std::string& name);

    Ref<SceneObject> contentObject() const; // What the node carries lies below it.
    void shrinkAway(Ref<UTweenable> shrinking); // The whole node is destroyed at the end.

    const Ref<UTweenManager> tween;
    const Ref<CellContentWidget> isoTransformWidget;
};

}
