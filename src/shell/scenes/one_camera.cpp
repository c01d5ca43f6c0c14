/*
 * Gives a scene its camera for the interface, and removes every camera that isn't a main one when
 * the launcher has cameras disabled.
 */
#include "shell/scenes/one_camera.h"

#include "shell/startup/launcher.h"
#include "world/iso/board_camera.h"

namespace quarrytide {

void OneCamera::created()
{
    if (!mainCamera && Launcher::disableCameras()) object()->destroy();
}

Ref<Camera> OneCamera::add(const Ref<SceneObject>& root, bool main)
{
    const auto object = SceneObject::create("Camera", root);
    object->addComponent<OneCamera>()->mainCamera = main;
    const auto camera = object->addComponent<Camera>();
    // The complement of the board's layers: those are left to BoardCamera.
    camera->layers = ~BoardCamera::layers();
    camera->clears = true;
    camera->clearColor = Color::hex(0x3f86a8);
    camera->isMain = main;
    return camera;
}

}
