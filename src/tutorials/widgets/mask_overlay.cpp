/*
 * Places a dimming layer and its window, and passes their state to the renderer. The setters for
 * the window and the public mode only change fields; updateMask carries them over at the start and
 * again in each late step, so a change needs no call of its own.
 */
#include "tutorials/widgets/mask_overlay.h"

#include "engine/input/collider.h"
#include "engine/ui/dim_mask.h"
#include "runtime/subjects/subject_context.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

void MaskOverlay::setOverlayPosition(Vector3 worldPosition)
{
    object()->setWorldPosition(worldPosition);
}

void MaskOverlay::setWidgetPositionAndSize(Vector3 worldPosition, std::array<int, 2> size)
{
    const auto [width, height] = size;
    maskWidget->object()->setWorldPosition(worldPosition);
    maskWidget->setSize(width, height);
    // The collider has to match the window, or touches and the visible opening would disagree.
    maskWidgetCollider->size = {static_cast<float>(width), static_cast<float>(height)};
}

void MaskOverlay::setDepth(int newDepth)
{
    maskRenderer->depth = newDepth;
}

void MaskOverlay::smoothBlend(float delay, float seconds)
{
    // The alpha set before the call is the goal of the fade, so set it first and don't call again
    // while a fade is running.
    const float opacity = std::exchange(maskRenderer->alpha, 0.0f);
    tween->runAction(node, UTweenAction::DelayTime(delay)->then(UTweenAction::FadeToWidget(seconds, opacity)));
}

void MaskOverlay::activateClickEater(Ref<ISubjectContext> context)
{
    clickEater->setActive(true);
    lifetime(context).registerSubscription([eater = clickEater] {
        // The overlay may be gone before the context ends.
        if (eater) eater->setActive(false);
    });
}

void MaskOverlay::updateMask()
{
    if (!maskRenderer) return;
    // A window without a width or height can't be cut out, so TextureClip with a size of 0 by 0
    // dims everything, just as SolidMask does.
    const bool hasWindow = mode == MaskingMode::TextureClip && maskWidget->width > 0 && maskWidget->height > 0;
    maskRenderer->mode = mode == MaskingMode::Disabled ? DimMask::Mode::Off
        : hasWindow                                    ? DimMask::Mode::WithWindow
                                                       : DimMask::Mode::Solid;
    maskRenderer->window = maskWidget;
    maskRenderer->shape = maskTexture;
}

}
