/*
 * Keeps the list of enabled cameras and converts points between world, pixels and viewport.
 * enabled() and disabled() maintain the list, and all() filters and sorts it for drawing(). The
 * conversions all go through worldToPixels(), forwards or undone, so they agree with each other.
 */
#include "engine/scene/camera.h"

#include "engine/core/per_run.h"
#include "engine/draw/window.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct ScreenSize {
    int width = 1920, height = 1080;
};
PerRun<ScreenSize> screenSize(
    [] { return Window::isOpen() ? ScreenSize{Window::canvas().width(), Window::canvas().height()} : ScreenSize(); });
PerRun<std::vector<Ref<Camera>>> drawingCameras;
}

int Screen::width()
{
    return screenSize->width;
}
int Screen::height()
{
    return screenSize->height;
}
void Screen::setSize(int width, int height)
{
    *screenSize = {width, height};
}

void Camera::enabled()
{
    drawingCameras->emplace_back(this);
}
void Camera::disabled()
{
    // A destroyed camera gets here at the end of the frame, when its Ref already reads as none, so
    // lingering() has to find it.
    std::erase_if(*drawingCameras, [this](const auto& camera) { return camera.lingering() == this; });
}

std::vector<Ref<Camera>> Camera::all()
{
    std::vector<Ref<Camera>> cameras;
    // Leaves out cameras that were destroyed in this frame and still wait for disabled().
    std::ranges::copy_if(*drawingCameras, std::back_inserter(cameras), [](const auto& camera) { return !!camera; });
    // Stable, so that among cameras of equal order the one enabled later stays on top.
    std::ranges::stable_sort(cameras, {}, [](const auto& camera) { return camera->order; });
    return cameras;
}

Ref<Camera> Camera::drawing(LayerMask layer)
{
    Ref<Camera> last;
    for (const auto& camera : all())
        if (camera->layers & layer) last = camera;
    return last;
}

Rect Camera::pixelRect() const
{
    return {0, 0, static_cast<float>(Screen::width()), static_cast<float>(Screen::height())};
}

Transform2 Camera::worldToPixels() const
{
    // With a height of 1080 and a size of 540 a world unit is 1 pixel; with a size of 270 it is 2.
    const float scale = pixelRect().height / (2 * orthographicSize);
    const Vector2 centre = object()->worldPosition();
    return {{scale, 0}, {0, scale}, pixelRect().centre() - centre * scale};
}

Vector2 Camera::worldToScreen(Vector3 world) const
{
    return worldToPixels().apply(world);
}
Vector3 Camera::screenToWorld(Vector2 screen) const
{
    return worldToPixels().undo(screen);
}

Vector2 Camera::worldToViewport(Vector3 world) const
{
    const Vector2 screen = worldToScreen(world);
    return {screen.x / pixelRect().width, screen.y / pixelRect().height};
}

Vector3 Camera::viewportToWorld(Vector2 viewport) const
{
    return screenToWorld({viewport.x * pixelRect().width, viewport.y * pixelRect().height});
}

}
