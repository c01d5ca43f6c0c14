#pragma once

#include "engine/scene/camera.h"

#include <cstdlib>

namespace quarrytide {

// The camera that draws the island and all that stands on it, below the interface. It draws the layers named here, and
// the interface's camera draws all others. A new object lies on the layer of the parent under which it is created.
struct BoardCamera {
    static LayerMask boardLayer() { return layerNamed("Board"); }
    static LayerMask fullSizeColliders() { return layerNamed("FullSizeColliders"); } // the outlines of the items
    // The board reads a touch's hits from the far end, so the outline of whatever shows in front lies farthest away.
    static float distanceOfOutline(int depth) { return static_cast<float>(100'000 - std::abs(depth)); }
    static LayerMask layers() { return boardLayer() | fullSizeColliders(); }

    // For layouts: a camera for the board, on an object of its own.
    static Ref<Camera> add(const Ref<SceneObject>& parent);
    static Ref<Camera> current() { return Camera::drawing(boardLayer()); } // none outside a world

    static Transform2 toScreen(); // From the island's units to those of the interface, where the island shows.
    static Rect onScreen(const SceneObject& object, const Rect& area); // The area is given in the object's own units.
};

}
