#pragma once

#include "engine/scene/camera.h"

namespace quarrytide {

// Stands beside every camera. Each scene brings one, so that it can be seen alone; in the running game only the main
// ones stay.
class OneCamera : public Component {
public:
    bool mainCamera = false;

    void created() override;
    // For layouts: a camera for the interface, on an object of its own.
    static Ref<Camera> add(const Ref<SceneObject>& root, bool main = false);
};

}
