#include "world/iso/board_camera.h"

namespace quarrytide {

Ref<Camera> BoardCamera::add(const Ref<SceneObject>& parent)
{
    const auto camera = SceneObject::create("BoardCamera", parent)->addComponent<Camera>();
    camera->layers = layers();
    camera->order = -1;
    camera->clears = false; // the island's backdrop covers the whole view
    return camera;
}

}
