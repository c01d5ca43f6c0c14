/*
 * Takes a reduced picture of what the target camera draws, and can blank that camera.
 * takeSnapshot() starts a coroutine: a worker prepares memory, the view is copied after the camera
 * has drawn, a worker shrinks it, and the callback can then collect the result.
 */
#include "world/composition/snapshot_handler.h"

#include "engine/core/main_thread.h"
#include "engine/core/waits.h"
#include "engine/draw/window.h"
#include "engine/scene/camera.h"
#include "engine/ui/ui_frame.h"

#include <memory>

namespace quarrytide {

// Shrinks but never enlarges, and keeps the proportions: 1920 x 1080 becomes 1024 x 576, while 800
// x 600 stays as it is, since the divisor is then 1024 too.
std::array<int, 2> SnapshotHandler::getTextureSize(float width, float height)
{
    constexpr double longestSide = 1024;
    const double longer = std::max<double>({width, height, longestSide});
    return {static_cast<int>(width * longestSide / longer), static_cast<int>(height * longestSide / longer)};
}

void SnapshotHandler::takeSnapshot(float width, float height, std::function<void()> callback)
{
    forget(renderAfterCamera(getTextureSize(width, height), std::move(callback)));
}

// The frame only copies what the camera has drawn anyway. Clearing fresh memory for that takes longer than the copying,
// so a worker does it before, and another one shrinks the view afterwards.
Task<> SnapshotHandler::renderAfterCamera(std::array<int, 2> size, std::function<void()> finalCallback)
{
    const auto drawnSize = Window::isOpen() ? std::array{Window::canvas().width(), Window::canvas().height()} : size;
    const Own<Pixels> view =
        co_await onWorker([drawnSize] { return make<Pixels>(drawnSize[0], drawnSize[1], 0xff000000); });
    // The component may have been destroyed during the wait. Then nothing more is touched and the
    // callback doesn't run.
    if (!exists()) co_return;
    // Shared and captured by value, since the hook may outlast this coroutine if the camera
    // doesn't draw in time.
    const auto wasDrawn = std::make_shared<bool>(false);
    UiFrame::onceAfter(targetCamera, [view, wasDrawn] {
        Window::readInto(*view);
        *wasDrawn = true;
    });
    co_await endOfFrame();

    if (*wasDrawn) {
        const Own<Pixels> shrunk =
            co_await onWorker([view, size] { return make<Pixels>(std::exchange(*view, {}).scaled(size[0], size[1])); });
        renderTexture = Picture::of("Snapshot", std::move(*shrunk));
    }
    if (exists()) finalCallback();
}

void SnapshotHandler::CameraParams::setParams(Camera& camera) const
{
    camera.clearColor = backgroundColor;
    camera.clears = clears;
    camera.cullingMask = cullingMask;
}

void SnapshotHandler::configureCameraParams()
{
    // Kept from the first call only, so that a second call doesn't store the black settings as the
    // originals.
    if (!cachedParams)
        cachedParams = CameraParams{targetCamera->clearColor, targetCamera->clears, targetCamera->cullingMask};
    CameraParams{.backgroundColor = Color::hex(0x000000), .clears = true, .cullingMask = 0}.setParams(*targetCamera);
}

void SnapshotHandler::returnCameraParams()
{
    // Has no effect before the first blanking, which SnapshotPanel relies on when it drops a
    // picture early.
    if (cachedParams) cachedParams->setParams(*targetCamera);
}

}
