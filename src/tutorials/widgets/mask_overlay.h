#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "runtime/app/signal.h"

#include <array>

namespace quarrytide {

class BoxCollider;
class DimMask;
class ISubjectContext;
class Picture;
class UTweenable;
class UTweenManager;
class Widget;

enum class MaskingMode { Disabled = 0, SolidMask = 1, TextureClip = 2 };

// Dims the board or the HUD except for a window. The overlay takes the touches around the window, and those inside it
// only while the click eater is on. A new overlay has no window.
class MaskOverlay final : public Component {
public:
    static constexpr auto TEMPLATE = "MaskOverlay";
    static void layOut(Ref<SceneObject> root);

    Ref<Widget> maskWidget; // The window.
    Ref<BoxCollider> maskWidgetCollider;
    Ref<DimMask> maskRenderer;
    Own<Picture> maskTexture; // The window's shape: clear in the middle and opaque at the edges.
    Ref<SceneObject> clickEater;
    Ref<UTweenManager> tween;
    Ref<UTweenable> node;
    MaskingMode mode = MaskingMode::TextureClip;

    SignalVoid signalOnClick;

    void setOverlayPosition(Vector3 worldPosition);
    void setWidgetPositionAndSize(
        Vector3 worldPosition, std::array<int, 2> size); // The size is in the overlay's units.
    void setDepth(int newDepth);
    void smoothBlend(float delay, float seconds); // Fades the overlay in.
    void activateClickEater(Ref<ISubjectContext> context); // It stays on until the context ends.
    void onClick() { signalOnClick.Invoke(); }
    void updateMask(); // Hands the mode and the window to the dimming widget.

    void start() override { updateMask(); }
    void late() override { updateMask(); }
};

}
