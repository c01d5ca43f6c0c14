/*
 * Keeps one DeviceInput on a scene object that survives scene changes, created by the first call
 * of Instance, and emits onBackPressed in the frame when Escape goes down.
 */
#include "shell/tools/device_input.h"

#include "engine/core/per_run.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"

namespace quarrytide {

namespace {
PerRun<Ref<DeviceInput>> deviceInput;
}

DeviceInput& DeviceInput::Instance()
{
    if (!*deviceInput) {
        const auto object = SceneObject::create("DeviceInput");
        object->surviveSceneChanges();
        *deviceInput = object->addComponent<DeviceInput>();
    }
    return **deviceInput;
}

void DeviceInput::everyFrame()
{
    if (Input::keyWentDown("Escape")) onBackPressed.emit();
}

}
