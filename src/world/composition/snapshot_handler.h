#pragma once

#include "engine/core/task.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

#include <array>
#include <optional>

namespace quarrytide {

class Camera;
class Picture;

// Takes pictures with the world's camera, and stops it from drawing while such a picture stands in for the world.
class SnapshotHandler : public Component {
public:
    Ref<Camera> targetCamera; // Set by the layout.

    static std::array<int, 2> getTextureSize(float width, float height); // The longer side is at most 1024.

    // Captures what the camera draws in one of the next frames. The callback follows, and takes it with
    // getRenderedSprite(). There is no picture if the camera did not draw in that frame.
    void takeSnapshot(float width, float height, std::function<void()> callback);
    Own<Picture> getRenderedSprite() { return std::exchange(renderTexture, {}); }

    void configureCameraParams(); // From now on the camera draws nothing but black.
    void returnCameraParams(); // It draws as it did before the first configureCameraParams().

private:
    struct CameraParams {
        Color backgroundColor;
        bool clears = false;
        LayerMask cullingMask = 0;

        void setParams(Camera& camera) const;
    };

    Task<> renderAfterCamera(std::array<int, 2> size, std::function<void()> finalCallback);

    Own<Picture> renderTexture;
    std::optional<CameraParams> cachedParams;
};

}
