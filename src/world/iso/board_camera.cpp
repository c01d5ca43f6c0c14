/*
 * Sets up the camera that draws the board and converts places on the board into interface units.
 * The conversion reads the camera as it is now, so a result holds only until that camera moves or
 * zooms.
 */
#include "world/iso/board_camera.h"

#include "engine/ui/ui_screen.h"

namespace quarrytide {

Ref<Camera> BoardCamera::add(const Ref<SceneObject>& parent)
{
    const auto camera = SceneObject::create("BoardCamera", parent)->addComponent<Camera>();
    camera->layers = layers();
    camera->order = -1;
    camera->clears = false; // the island's backdrop covers the whole view
    return camera;
}

Transform2 BoardCamera::toScreen()
{
    const auto camera = current();
    if (!camera) return {};
    const float zoom = UiScreen::height / 2 / camera->orthographicSize;
    // The camera's own position lands on the origin. With a height of 1080 and a size of 12, one
    // unit becomes 45.
    return {{zoom, 0}, {0, zoom}, Vector2(camera->object()->worldPosition()) * -zoom};
}

Rect BoardCamera::onScreen(const SceneObject& object, const Rect& area)
{
    const Transform2 place = toScreen() * object.worldTransform();
    const Vector2 corner = place.apply({area.x, area.y}), size = place.direction({area.width, area.height});
    return {corner.x, corner.y, size.x, size.y};
}

}
