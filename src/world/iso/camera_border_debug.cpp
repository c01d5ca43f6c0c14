/*
 * Gathers the border markers below an object and, at the start, hands them to the camera's input,
 * if one is set, as its new list.
 */
#include "world/iso/camera_border_debug.h"

#include "world/iso/camera_border.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

std::vector<SerCameraBorderInfo> CameraBorderDebug::readCameraBorder(Ref<SceneObject> parent)
{
    std::vector<SerCameraBorderInfo> borders;
    for (const auto& marker : parent->componentsInChildren<CameraBorder>()) {
        const auto place = marker->object()->component<IsoTransform>();
        // Without an IsoTransform a marker has no position, so it gives no border.
        if (!place) continue;
        SerCameraBorderInfo& border = borders.emplace_back();
        border.type = static_cast<int>(marker->BorderType);
        border.position = place->Position();
    }
    return borders;
}

void CameraBorderDebug::start()
{
    if (input) input->setCameraBorders(readCameraBorder(object()));
}

}
