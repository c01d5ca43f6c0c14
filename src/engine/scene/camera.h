#pragma once

#include "engine/scene/scene_object.h"

namespace quarrytide {

// The drawable size in pixels, fixed after the start. Pixels count from the bottom left, y up.
struct Screen {
    static int width();
    static int height();
    static float aspect() { return static_cast<float>(width()) / static_cast<float>(height()); }
    static void setSize(int width, int height);
};

// Looks straight at the scene. Screen points are pixels, viewport points run from 0 to 1.
class Camera : public Component {
public:
    float orthographicSize = 540; // Half the height of the view, in world units.
    LayerMask layers = allLayers;
    LayerMask cullingMask = allLayers; // Of its layers it draws only these. Presses and rays still meet them all.
    int order = 0; // A camera with a higher order draws over those with a lower one.
    Color clearColor{0, 0, 0, 1};
    bool clears = false; // Clears the screen with clearColor, but only if this camera draws first.
    bool isMain = false;

    Rect pixelRect() const;
    Vector3 screenToWorld(Vector2 screen) const;
    Vector2 worldToScreen(Vector3 world) const;
    Vector2 worldToViewport(Vector3 world) const;
    Vector3 viewportToWorld(Vector2 viewport) const;
    Transform2 worldToPixels() const;

    static std::vector<Ref<Camera>> all(); // The enabled cameras, in drawing order.
    static Ref<Camera> drawing(LayerMask layer); // The topmost camera that draws this layer.

    void enabled() override;
    void disabled() override;

private:
    friend class UiFrame;
    float drawnSize = 0; // The orthographic size in the last frame. A different one now means that the camera zooms.
};

}
